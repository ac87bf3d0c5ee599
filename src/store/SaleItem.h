#pragma once
#include "engine/core/Component.h"

class Image;
class Label;
class SaleTimer;
struct SalesInfoDefinition;
struct StoreItemDefinition;

// A small sale on the first page of the store. A tap tells more, or leads to its page.
class SaleItem : public Component
{
public:
    void Setup(const std::shared_ptr<const StoreItemDefinition>& good);
    void Press();
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    std::shared_ptr<const StoreItemDefinition> m_good;
    std::shared_ptr<const SalesInfoDefinition> m_sale;
    Ref<Image> m_picture;
    Ref<Label> m_name;
    Ref<SaleTimer> m_timer;
};
