#pragma once
#include "engine/core/Component.h"

#include <memory>

class Label;
struct SalesInfoDefinition;

// Counts down what is left of a sale. Hidden where there is none, and for one without an end.
class SaleTimer : public Component
{
public:
    void Show(std::shared_ptr<const SalesInfoDefinition> sale);
    void Update() override;
    static std::span<const Field> Fields();

private:
    std::shared_ptr<const SalesInfoDefinition> m_sale;
    std::string m_term; // around the time; none: the time alone
    Ref<Label> m_text;
};
