#pragma once
#include "engine/core/Component.h"

class Image;
class Label;

// A row of the summary: counts up what the lemur has gathered, swelling once a second.
class LemurStatHolder : public Component
{
public:
    // Seconds before the count, and for it.
    void Setup(float animationIn, float animationTime, const std::string& name, int count, const std::string& spriteId);

    void Update() override;
    static std::span<const Field> Fields();

private:
    void ShowCount(int count);
    void SetScale(float scale);

    Ref<Image> m_resource;
    Ref<Label> m_name;
    float m_animateIn = 0;
    float m_animationTime = 0;
    float m_animationTotalTime = 0; // 0: at rest
    float m_animationScale = 0;     // phase of the swelling, 0 to 1
    int m_count = 0;
    int m_countLength = 0; // digits
    std::string m_nameString;
};
