#pragma once
#include "engine/core/Component.h"
#include "screen/CountUp.h"

class Image;
class Label;

// A row of the summary: counts up what the lemur has gathered.
class LemurStatHolder : public Component
{
public:
    // Seconds before the count, and for it.
    void Setup(float animationIn, float animationTime, const std::string& name, int count, const std::string& spriteId);

    void Update() override;
    static std::span<const Field> Fields();

private:
    void ShowCount(int count);

    Ref<Image> m_resource;
    Ref<Label> m_name;
    CountUp m_countUp;
    int m_count = 0;
    int m_countLength = 0; // digits
    std::string m_nameString;
};
