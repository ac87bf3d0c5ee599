/*
 * Offers an advert in exchange for a faster game and runs the boost. A tap, or a villager brought
 * here, leads to Offer; after the player's yes and the advert, BeginSpeedUp sets the goal and the
 * time. From then on Update eases the global time scale, counts down in real time and moves the
 * shadow. m_changesSpeed stays true from the start until the scale is back at its goal, and
 * without it Update leaves the scale alone.
 */
#include "store/EagleOfSpeedPerch.h"

#include "engine/core/SceneObject.h"
#include "engine/time/Time.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/GameInputControl.h"
#include "foundation/Utils.h"
#include "foundation/VillageInPlay.h"
#include "liveops/GameSwrveBridge.h"
#include "liveops/VoskoAdSystem.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveTutorials.h"
#include "presentation/TutorialController.h"
#include "screen/AlertPop.h"
#include "screen/GameController.h"
#include "store/EagleOfSpeed.h"
#include "villagers/People.h"
#include "villagers/PeopleAtWork.h"

#include <numbers>

REGISTER_COMPONENT(EagleOfSpeedPerch);

namespace
{
constexpr float fast = 2;

float Length() { return GameSwrveBridge::eagleRes.durationOfBoost; }
}

std::span<const Field> EagleOfSpeedPerch::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(EagleOfSpeedPerch, "eagleShadow", eagleShadow),
        FIELD(EagleOfSpeedPerch, "eagleCenterAround", eagleCenterAround),
    };
    return fields;
}

void EagleOfSpeedPerch::OnSetup()
{
    s_instance = this;
}

float EagleOfSpeedTimeLeft()
{
    const EagleOfSpeedPerch* perch = EagleOfSpeedPerch::Instance();
    return perch ? perch->TimeLeft() : 0;
}

// No tutorial may be running, and the named one must be completed unless tutorials are disabled.
bool EagleOfSpeedPerch::IsAvailable(const char* tutorial)
{
    return !Tutorial::TutorialController::AnyTutorialActive()
        && (GameSave::HasTriggeredOnce("TutorialDisable") || GameSave::TutorialCompleted(tutorial));
}

// ---- The offer

bool EagleOfSpeedPerch::MeetsRequirement(Villager*, std::string& failure, bool)
{
    failure.clear();
    return true;
}

void EagleOfSpeedPerch::TouchStart(GameInputControl* handler)
{
    WhenTapped([this] { Offer(); });
    handler->SkipThisObject();
}

bool EagleOfSpeedPerch::InteractWithObject(Vector3, InteractiveObject* other, bool)
{
    if (SpeedUpActivated())
    {
        Think(AsVillager(other), "eagleinuse");
        ShowBubble(AsVillager(other), "clock");
    }
    else
        Offer();
    return false;
}

void EagleOfSpeedPerch::Offer()
{
    if (SpeedUpActivated() || !IsAvailable("CraftingItem"))
        return;
    // The perch may be gone before the answer or the end of the advert, so both closures hold a
    // reference and check it.
    const Ref<EagleOfSpeedPerch> perch = *this;
    const auto answer = [perch](const std::string&, int button) {
        if (button != 0 || !perch)
            return;
        VoskoAdSystem::PlayAd("ADC005", [perch](bool) {
            if (perch)
                perch->BeginSpeedUp();
        });
    };
    // Three significant digits: 300 seconds read "5", 150 read "2.5".
    const std::string length = fmt::format("{:.3g}", Length() / 60);
    AlertPop::ShowYesNo("speedup", "AP_EagleOfSpeed_Title", Utils::Localize("AP_EagleOfSpeed_Msg", {length}), "AP_EagleOfSpeed_Yes", answer);
}

// ---- The flight

void EagleOfSpeedPerch::BeginSpeedUp()
{
    currentSpeed = fast;
    speedUpDuration = Length();
    m_changesSpeed = true;
}

void EagleOfSpeedPerch::OnDisable()
{
    // The scale is global and would outlast the perch. It is reset only if the boost was changing
    // it, so that a scale set elsewhere isn't overwritten.
    if (std::exchange(m_changesSpeed, false))
        Time::SetScale(1);
    currentSpeed = 1;
    speedUpDuration = 0;
}

void EagleOfSpeedPerch::Update()
{
    // A scale of 0 means that the game stands still; easing would set it going again. The
    // remaining seconds don't run meanwhile either.
    if (!m_changesSpeed || !GameController::Ready() || VillageInPlay::closing || Time::Scale() == 0)
        return;
    // Easing comes before the countdown. The other way round, the frame in which the time ends
    // would find the scale at its old goal of 2, clear m_changesSpeed and leave the game fast.
    EaseSpeed();
    speedUpDuration = std::max(0.0f, speedUpDuration - Time::UnscaledDeltaTime());
    if (!SpeedUpActivated())
        currentSpeed = 1;
    SetShown(eagleShadow, SpeedUpActivated());
    if (eagleShadow && SpeedUpActivated())
        PlaceShadow();
}

// The scale moves by 0.2 per real second, so going from 1 to 2 takes 5 seconds. The min and max
// land exactly on the goal, which is why the comparison of floats below can end the change.
void EagleOfSpeedPerch::EaseSpeed()
{
    const float step = 0.2f * Time::UnscaledDeltaTime();
    const float now = Time::Scale();
    Time::SetScale(now < currentSpeed ? std::min(now + step, currentSpeed) : std::max(now - step, currentSpeed));
    m_changesSpeed = SpeedUpActivated() || Time::Scale() != currentSpeed;
}

// The share left falls from 1 to 0, so the angle runs from 5π to -5π: five rounds. The height of
// the ellipse shrinks from 768 towards 256, then grows again in the last two seconds. Both
// formulas for widening give 2 / Length() at 2 seconds, so the path has no jump.
void EagleOfSpeedPerch::PlaceShadow()
{
    constexpr float rounds = 5, wide = 1280, aboveAll = -10;
    const float left = speedUpDuration / Length();
    const float widening = speedUpDuration > 2 ? left : 2 / Length() + 1 - speedUpDuration / 2; // it leaves
    const float angle = (left - 0.5f) * 2 * std::numbers::pi_v<float> * rounds;
    const Vector2 centre(eagleCenterAround);
    const Vector2 place = centre + Vector2{wide * std::cos(angle), -(512 * widening + 256) * std::sin(angle)};
    const Vector2 way = place - Vector2(eagleShadow->Position());
    eagleShadow->SetPosition({place.x, place.y, Object().Position().z + aboveAll});
    // Without movement there is no direction, and the last rotation stays.
    if (way.SquareLength() > 0)
        eagleShadow->SetRotation(Utils::ZAngle(Vector3(way))); // its picture looks up
}
