/*
 * Setup stores the name and the count of the row and starts the count-up; Update then rewrites the
 * number and scales the label while that runs, in unscaled time.
 */
#include "screen/LemurStatHolder.h"

#include "engine/time/Time.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/OptionalParts.h"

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
    // The width of the final number, so the text keeps its length while it grows: a count of 120
    // starts as 000 and passes 045.
    m_countLength = static_cast<int>(std::to_string(count).size());
    m_countUp.Begin(animationIn, count > 0 ? animationTime : 0);
    // With nothing gathered the row shows the bare name, without a zero.
    if (count > 0)
        ShowCount(0);
    else if (m_name)
        m_name->SetText(name);
}

void LemurStatHolder::ShowCount(int count)
{
    SetText(m_name, fmt::format("{:0{}} {}", count, m_countLength, m_nameString));
}

void LemurStatHolder::Update()
{
    if (!m_countUp.Step(Time::UnscaledDeltaTime()))
        return;
    ShowCount(static_cast<int>(std::lround(m_countUp.Part() * static_cast<float>(m_count))));
    if (m_name)
        m_name->Object().SetLocalScale({m_countUp.Scale(), m_countUp.Scale(), 1});
}
