#include "screen/LemurStatHolder.h"

#include "engine/time/Time.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

#include <numbers>

REGISTER_COMPONENT(LemurStatHolder);

std::span<const Field> LemurStatHolder::Fields()
{
    static constexpr Field fields[] = {FIELD(LemurStatHolder, "resource", m_resource), FIELD(LemurStatHolder, "name", m_name)};
    return fields;
}

void LemurStatHolder::Setup(float animationIn, float animationTime, const std::string& name, int count, const std::string& spriteId)
{
    if (m_resource)
        m_resource->SetSprite(spriteId);
    m_nameString = name;
    m_count = count;
    m_animationTotalTime = 0;
    if (count <= 0)
    {
        if (m_name)
            m_name->SetText(name);
        return;
    }
    m_countLength = static_cast<int>(std::to_string(count).size());
    m_animateIn = animationIn;
    m_animationTotalTime = animationTime;
    m_animationTime = m_animationScale = 0;
    ShowCount(0);
}

void LemurStatHolder::ShowCount(int count)
{
    if (m_name)
        m_name->SetText(fmt::format("{:0{}} {}", count, m_countLength, m_nameString));
}

void LemurStatHolder::SetScale(float scale)
{
    if (m_name)
        m_name->Object().SetLocalScale({scale, scale, scale});
}

void LemurStatHolder::Update()
{
    if (m_animationTotalTime <= 0)
        return;
    const float delta = Time::UnscaledDeltaTime();
    if (m_animateIn > 0)
    {
        m_animateIn = std::max(m_animateIn - delta, 0.0f);
        return;
    }
    if (m_animationTime < m_animationTotalTime)
    {
        m_animationTime = std::min(m_animationTime + delta, m_animationTotalTime);
        m_animationScale = std::fmod(m_animationScale + delta, 1.0f);
        ShowCount(static_cast<int>(std::lround(m_animationTime / m_animationTotalTime * static_cast<float>(m_count))));
    }
    else if (m_animationScale > 0)
    {
        // The last swelling ends whole.
        m_animationScale += delta;
        if (m_animationScale >= 1)
            m_animationScale = 0;
    }
    else
        m_animationTotalTime = 0;
    SetScale(1 + 0.125f * std::sin(2 * std::numbers::pi_v<float> * m_animationScale));
}
