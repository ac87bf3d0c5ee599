/*
 * Small windows that change the running world: rain and volcano, the speed of time, and island
 * events. The weather sliders hold a draft until Apply, whereas the speed slider acts at once.
 * Both event windows end in the same event call, one with an identifier from the data, the other
 * with typed text.
 */
#include "devtools/windows/WorldCheats.h"

#include "data/DataStorage.h"
#include "data/IslandEventDefinition.h"
#include "devtools/toolkit/Controls.h"
#include "engine/core/Log.h"
#include "engine/text/PlainText.h"
#include "engine/time/Time.h"
#include "foundation/events/IslandEvents.h"
#include "foundation/Utils.h"
#include "persistence/GameSaveIsland.h"
#include "world/MapEffectsController.h"
#include "world/VolcanoController.h"

REGISTER_COMPONENT(WeatherEditor);
REGISTER_COMPONENT(SpeedEditor);
REGISTER_COMPONENT(IslandEventTrigger);
REGISTER_COMPONENT(IslandEventTest);

// ---- Weather

void WeatherEditor::Refresh()
{
    // Assigning a fresh value also clears the updated flag, so the slider follows the world again.
    m_rain = {GameSave::IslandRainIntensity()};
    m_volcano = {MapEffectsController::VolcanoAmount()};
}

void WeatherEditor::Apply()
{
    // Only sliders that were moved are written, so applying the rain leaves a volcano that changed
    // meanwhile alone.
    if (m_rain.updated)
        GameSave::SetIslandRainIntensity(m_rain.value);
    if (m_volcano.updated)
        MapEffectsController::SetVolcanoAmount(m_volcano.value);
    Refresh();
}

void WeatherEditor::DrawContent()
{
    // Until it is touched, a slider shows the live value in each frame; once moved, it keeps the
    // user's value.
    if (!m_rain.updated)
        m_rain.value = GameSave::IslandRainIntensity();
    if (!m_volcano.updated)
        m_volcano.value = MapEffectsController::VolcanoAmount();
    m_rain.updated |= Controls::Slide("Rain", fmt::format("Rain: {}%", m_rain.value), m_rain.value, 0, 1);
    m_volcano.updated |= Controls::Slide("Volcano", fmt::format("Volcano: {}%", m_volcano.value), m_volcano.value, 0, 1);
    if (Controls::Button("Apply"))
        Apply();
    Controls::SameLine();
    if (Controls::Button("Let the volcano erupt"))
        VolcanoController::DoChapter2Explode();
}

// ---- Speed

namespace
{
constexpr float slowest = 0.1f, fastest = 10;

float PositionOf(float value)
{
    return std::clamp((value - slowest) / (fastest - slowest), 0.0f, 1.0f);
}
}

void SpeedEditor::HandlePercentage(float position)
{
    m_position = std::clamp(position, 0.0f, 1.0f);
    // Squaring gives finer control at the slow end. Position 0.5 gives 5.05, squared about 25.5:
    // that is kept as the chosen speed, while the time scale stops at 10. Position 0 gives 0.01.
    const float value = slowest + (fastest - slowest) * m_position;
    m_speedVal = value * value;
    Time::SetScale(std::min(fastest, m_speedVal));
}

void SpeedEditor::ResetSpeed()
{
    HandlePercentage(PositionOf(1));
}

std::string SpeedEditor::Label() const
{
    std::string label = fmt::format("Speed: {:.2f}x", Time::Scale());
    // The second figure appears when the chosen speed is above the scale in force, as it is past
    // the limit: "Speed: 10.00x Time: 25.50x".
    if (m_speedVal > Time::Scale())
        label += fmt::format(" Time: {:.2f}x", m_speedVal);
    return label;
}

void SpeedEditor::HandleOpening()
{
    // The root undoes the squaring in HandlePercentage: a scale of 4 gives 2, and so position 1.9
    // / 9.9, about 0.19.
    m_position = PositionOf(std::sqrt(Time::Scale()));
}

void SpeedEditor::DrawContent()
{
    Controls::Text(Label());
    if (Controls::Slide("Speed of the game", "Slower, faster", m_position, 0, 1))
        HandlePercentage(m_position);
    if (Controls::Button("Reset"))
        ResetSpeed();
}

// ---- Island events

void IslandEventTrigger::HandleOpening()
{
    m_ids.clear();
    // This entry has no identifier, so option n belongs to m_ids[n - 1]; HandlePick relies on that
    // and ignores option 0.
    m_options = {"Select..."};
    for (const auto& event : DataStorage::IslandEvents())
    {
        // The title's key is the identifier without spaces: "Big Wave" gives "BigWave_title".
        const std::string key = ReplaceAll(event->id, " ", "") + "_title";
        m_options.push_back(fmt::format("{:02}.{} ({})", m_ids.size(), Utils::Localize(key), key));
        m_ids.push_back(event->id);
    }
}

void IslandEventTrigger::HandlePick(int index)
{
    if (index < 1 || index > static_cast<int>(m_ids.size()))
        return;
    EventManager::Game::OnIslandEventTriggered(m_ids[static_cast<size_t>(index) - 1]);
    SetShowing(false);
}

void IslandEventTrigger::DrawContent()
{
    int picked = 0;
    if (Controls::Choice("Event", picked, m_options))
        HandlePick(picked);
}

void IslandEventTest::OnButtonPressed()
{
    Log::Info("island event id is {}", m_input);
    EventManager::Game::OnIslandEventTriggered(m_input);
}

void IslandEventTest::DrawContent()
{
    Controls::Field("Event", m_input);
    if (Controls::Button("Trigger"))
        OnButtonPressed();
}
