// The life of a squirrel: whose it is, how it grows, health, mates and young.
#include "nature/FlyingSquirrel.h"

#include "data/GameSettings.h"
#include "engine/animation/StateMachine.h"
#include "engine/core/SceneObject.h"
#include "engine/figure/FigureRenderer.h"
#include "engine/text/TextLayout.h"
#include "foundation/DebugTool.h"
#include "foundation/GameInputControl.h"
#include "foundation/GameState.h"
#include "foundation/GameSystem.h"
#include "foundation/Utils.h"
#include "foundation/VillageInPlay.h"
#include "liveops/AnalyticSystem.h"
#include "nature/FlyingSquirrelFeeder.h"
#include "nature/FlyingSquirrelTree.h"
#include "nature/Growth.h"
#include "persistence/NatureSaves.h"
#include "presentation/CutsceneController.h"
#include "presentation/EffectsController.h"
#include "presentation/TutorialController.h"
#include "screen/FlyingSquirrelMenu.h"
#include "screen/FlyingSquirrelPresentationMenu.h"
#include "store/Deeds.h"
#include "villagers/People.h"
#include "villagers/PeopleAtWork.h"
#include "world/CameraScene.h"

REGISTER_COMPONENT(FlyingSquirrel);

std::span<const Field> FlyingSquirrel::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(Pet),
        FIELD(FlyingSquirrel, "m_babyID", m_babyID),
        FIELD(FlyingSquirrel, "m_female", m_female),
        FIELD(FlyingSquirrel, "m_mate", m_mate),
        FIELD(FlyingSquirrel, "m_baby", m_baby),
        FIELD(FlyingSquirrel, "m_tree", m_tree),
        FIELD(FlyingSquirrel, "m_feeder", m_feeder),
        FIELD(FlyingSquirrel, "BornAge", BornAge),
        FIELD(FlyingSquirrel, "m_babySize", m_babySize),
        FIELD(FlyingSquirrel, "m_toddlerSize", m_toddlerSize),
        FIELD(FlyingSquirrel, "m_teenSize", m_teenSize),
        FIELD(FlyingSquirrel, "m_adultSize", m_adultSize),
        FIELD(FlyingSquirrel, "m_walkingSpeed", m_walkingSpeed),
        FIELD(FlyingSquirrel, "m_chillingTimeMin", m_chillingTimeMin),
        FIELD(FlyingSquirrel, "m_chillingTimeMax", m_chillingTimeMax),
        FIELD(FlyingSquirrel, "m_chillingChance", m_chillingChance),
        FIELD(FlyingSquirrel, "m_flyoffChance", m_flyoffChance),
        FIELD(FlyingSquirrel, "m_returntreeChance", m_returntreeChance),
        FIELD(FlyingSquirrel, "m_scratchChance", m_scratchChance),
        FIELD(FlyingSquirrel, "m_alternateChance", m_alternateChance),
        FIELD(FlyingSquirrel, "m_sleepChance", m_sleepChance),
    };
    return fields;
}

void FlyingSquirrel::OnSaveLoaded()
{
    AwaitVillagers();
}

void FlyingSquirrel::HandleVillagersReady()
{
    StayInTree();
    UpdateActive();
}

// The order matters for a squirrel that was just bought: UpdateActive() enters its birth, without
// which DoDailyCheck() would pass it over.
void FlyingSquirrel::SubUpdate()
{
    UpdateActive();
    DoDailyCheck();
}

// ---- What is known of it

bool FlyingSquirrel::GetHasBorn() const { return save->born.IsSet(); }
int FlyingSquirrel::GetGrowth() const { return save->growth; }
int FlyingSquirrel::GetHealth() const { return save->health; }
bool FlyingSquirrel::IsPregnant() const { return save->impregnated.IsSet(); }
// A mate that doesn't live here yet makes it sad at whatever health. Otherwise health 25 is sad
// and 26 is not.
bool FlyingSquirrel::IsSad() const { return m_mate && !m_mate->GetIsActive() ? true : GetHealth() < 26; }

int FlyingSquirrel::GetGrowthRequirementFor(Maturity stage)
{
    // The order must match the Maturity enum, whose value is the index.
    const int needed[] = {0, GameSettings::flyingSquirrelToddler, GameSettings::flyingSquirrelTeen, GameSettings::flyingSquirrelFull};
    return needed[static_cast<int>(stage)];
}

FlyingSquirrel::Maturity FlyingSquirrel::GetMaturity() const
{
    // Goes from the oldest stage down, so the highest threshold reached decides. Anything below
    // the toddler's is a baby.
    for (const Maturity stage : {Maturity::Adult, Maturity::Teen, Maturity::Toddler})
        if (GetGrowth() >= GetGrowthRequirementFor(stage))
            return stage;
    return Maturity::Baby;
}

float FlyingSquirrel::GetTimeSinceAte() const
{
    // The largest number makes a squirrel that never ate count as hungry for more than a day in
    // DoDailyCheck().
    return save->lastFedAt.IsSet() ? Growth{save->lastFedAt}.Passed() : std::numeric_limits<float>::max();
}

// ---- Its name

std::string FlyingSquirrel::GetNickname() const { return save->nickname; }

std::string FlyingSquirrel::ShownName() const
{
    // A nickname is free text, so it is escaped before a label could read it as markup.
    return GetNickname().empty() ? Utils::Localize(Identifier()) : TextLayout::Escape(GetNickname());
}

void FlyingSquirrel::SetNickname(const std::string& name)
{
    constexpr int longest = 24; // letters
    std::string clean;
    int letters = 0;
    for (const char c : name)
    {
        const auto byte = static_cast<unsigned char>(c);
        // Counts UTF-8 letters, not bytes: é is C3 A9, where C3 counts and A9, masked to 80,
        // doesn't. The loop stops at the first byte of the 25th letter, so no letter is cut in
        // half. Control characters are dropped but still use up the count.
        letters += (byte & 0xC0) != 0x80; // the others go on with a letter
        if (letters > longest)
            break;
        if (byte >= ' ' && byte != 0x7F)
            clean += c;
    }
    // Trims spaces at both ends: in two spaces, Bo and one space, first is 2 and the last letter
    // is at 3, which leaves 2 characters. A name of nothing but spaces becomes empty, and
    // ShownName() falls back to the localized one.
    const size_t first = clean.find_first_not_of(' ');
    save->nickname = first == std::string::npos ? "" : clean.substr(first, clean.find_last_not_of(' ') + 1 - first);
    Save();
}

void FlyingSquirrel::SetHolidaySquirrel()
{
    if (save->isHoliday)
        return;
    save->isHoliday = true;
    UpdateState();
    Save();
}

// ---- Arrival, mates, young

void FlyingSquirrel::UpdateActive()
{
    if (m_tree)
        m_tree->UpdateActive();
    // Happens once, as born is set from then on. Growth starts at the threshold of BornAge, so
    // GetMaturity() gives that stage at once instead of starting from a baby.
    if (GetHasBought() && !GetHasBorn())
    {
        save->born = GameSystem::GetVillageDateTime();
        save->growth = GetGrowthRequirementFor(static_cast<Maturity>(BornAge));
        Save();
    }
    SetPresent(GetIsActive());
    if (!GetIsActive())
        return;
    // Runs before the mates are looked at: it clears the pregnancy once the young one is there,
    // and HasChild() then keeps a new one from starting.
    GiveBirth();
    // Both mates come through here, so whichever is updated first may start it. The pregnancy is
    // always entered on the female's side, and the checks on both sides keep the other's update
    // from starting it again.
    if (m_mate && m_baby && GetMaturity() == Maturity::Adult && m_mate->GetIsActive() && m_mate->GetMaturity() == Maturity::Adult
        && !IsPregnant() && !m_mate->IsPregnant() && !HasChild() && !m_mate->HasChild())
        (m_female ? this : m_mate.Get())->Impregnate();
    UpdateState();
}

bool FlyingSquirrel::HasChild() const { return m_baby && m_baby->GetHasBought(); }

void FlyingSquirrel::Impregnate()
{
    // Without the id of a young one there would be nothing for GiveBirth() to ask for.
    if (m_babyID.empty())
        return;
    save->impregnated = GameSystem::GetVillageDateTime();
    Save();
    DebugTool::Log("flying squirrel baby is being made");
}

// The backend brings the young one. Until it is there the mother expects it.
void FlyingSquirrel::GiveBirth()
{
    // Called with each UpdateActive(). When the time is up, the deed is owed again on each call,
    // under the same name, until the young one is owned; that alone ends the pregnancy, even if it
    // comes early.
    if (!IsPregnant())
        return;
    if (HasChild())
    {
        save->impregnated = {};
        Save();
        AnalyticSystem::ReportEvent("HFSG.FLYINGSQUIRREL.BORN", {{"id", m_babyID}});
    }
    else if (Growth{save->impregnated, static_cast<float>(GameSettings::flyingSquirrelBirthTime)}.IsDone())
        Deeds::Owe({.kind = "squirrel", .name = "young " + m_babyID, .gives = {m_babyID}});
}

// ---- Meals and hungry days

void FlyingSquirrel::DoFeed()
{
    save->lastFedAt = GameSystem::GetVillageDateTime();
    // Health stops at 100 while growth has no upper limit, since GetMaturity() only compares it
    // with thresholds.
    save->health = std::min(100, save->health + GameSettings::flyingSquirrelFeedHeal);
    ++save->growth;
    Save();
    // The meal counts from this moment, but the walk to it is just a wish that DecideOnBehavior()
    // takes up later. EatFood clears it.
    m_goEat = true;
    if (m_tree)
        m_tree->UpdateState();
}

void FlyingSquirrel::DoDailyCheck()
{
    constexpr float day = 86400;
    if (!GetIsActive())
        return;
    // Cut down to the date, so that differences are whole calendar days whatever the hour.
    const VillageTime today{GameSystem::GetVillageDateTime().date.Date()};
    // The first look only sets the starting day and costs no health.
    if (!save->lastDay.IsSet())
    {
        save->lastDay = today;
        return Save();
    }
    // Days on which it ate don't count, however long ago somebody last looked.
    const int hungryDays = (today - std::max(save->lastDay, {save->lastFedAt.date.Date()})).Days();
    // Fed on day 12 at 20:00 and looked at on day 13 at 9:00, it is one day on but only 13 hours,
    // so nothing happens and lastDay stays. From 20:00 on that day it is charged. First looked at
    // on day 14 instead, it is charged for two days.
    if (hungryDays < 1 || GetTimeSinceAte() <= day)
        return;
    // Moves only together with the loss of health, so a hungry day is neither charged twice nor
    // forgotten.
    save->lastDay = today;
    save->health = std::max(0, save->health - GameSettings::flyingSquirrelNotFedHurt * hungryDays);
    Save();
}

// ---- Looks. What the player has not yet been shown doesn't show.

float FlyingSquirrel::Dress(FigureRenderer& figure) const
{
    const float sizes[] = {m_babySize, m_toddlerSize, m_teenSize, m_adultSize};
    // Shows the age last presented, not the real one, until PresentGrowth() has run. A negative
    // lastAge means never presented; then the real maturity is used, as menus may need a picture
    // before that.
    const int stage = save->lastAge >= 0 ? std::min(save->lastAge, 3) : static_cast<int>(GetMaturity());
    figure.skin = stage == 0 ? "Baby" : stage == 3 && IsPregnant() ? "Pregnant" : "";
    if (FigurePose* pose = figure.Pose())
        pose->SetAttachment("Hat", save->isHoliday ? "hat" : "");
    return sizes[stage];
}

void FlyingSquirrel::UpdateState()
{
    if (!m_figure)
        return;
    const bool isKnown = save->lastAge >= 0;
    const float size = Dress(*m_figure);
    m_figure->Object().SetLocalScale({size, size, 1});
    m_figure->Object().SetActive(isKnown);
    if (m_shadow)
    {
        m_shadow->SetLocalScale({size, size, 1});
        m_shadow->SetActive(isKnown);
    }
    if (m_animator && isKnown)
        m_animator->SetBool("Sad", IsSad());
    // This method runs again and again, so the check for a running routine is what keeps a second
    // presentation from starting beside the first.
    if (save->lastAge != static_cast<int>(GetMaturity()) && !m_growthAnim.IsRunning() && Object().IsActive())
        m_growthAnim = StartRoutine(PresentGrowth());
}

void FlyingSquirrel::TakeUpMaturity()
{
    // Has to be set before UpdateState(), which would otherwise draw the old size and still find
    // an age to present.
    save->lastAge = static_cast<int>(GetMaturity());
    if (GetMaturity() == Maturity::Adult)
        AnalyticSystem::ReportEvent("HFSG.FLYINGSQUIRREL.FULLGROWN", {{"id", m_catalogueItemID}});
    UpdateState();
    Save();
}

Routine FlyingSquirrel::PresentGrowth()
{
    // During a tutorial the new age is taken up without camera, menu or waiting.
    if (Tutorial::TutorialController::AnyTutorialActive())
    {
        TakeUpMaturity();
        co_return;
    }
    constexpr auto isFree = [] { return VillageInPlay::HasState(GameState::Normal); };
    co_await Until(isFree);
    co_await Seconds(5);
    // It finishes its meal first. One that the player has never seen doesn't set out for it.
    ::Turn turn(Act::News);
    // The turn is tried for only after the meal, so a squirrel on its way to the bowl doesn't hold
    // up other news.
    co_await Until([this, &turn] { return !(m_goEat && m_figure && m_figure->Object().IsActive()) && turn.Take(); });
    // One that was fed before anybody saw it has come into the world all the same.
    const bool isBaby = GetMaturity() == Maturity::Baby || (save->lastAge < 0 && BornAge == 0);
    const CameraScene scene(turn);
    {
        // Lives as long as the inner block, so input is back before the menu opens.
        const InputGuard noInput;
        scene.LookAt(Object().Position(), 2);
        co_await UntilCameraArrives(48);
        if (isBaby && Identifier() == "flyingsquirrel1")
            CutsceneController::PlayWithin(turn, "CS_FlyingSquirrel");
        co_await Until([] { return !CutsceneController::currentCutscene; });
        // Comes after the camera has arrived, so the change is seen. It also sets lastAge, which
        // isBaby reads, so isBaby has to be worked out before it.
        TakeUpMaturity();
        EffectsController::Spawn("VillagerReincarnate", Object().Position(), 2);
        if (!isBaby)
            co_await Seconds(1);
    }
    FlyingSquirrelPresentationMenu::ShowSquirrel(*this, !isBaby);
    PlaySound("FlyingSquirrelLevelUp");
    CallTheCurious();
    co_await Seconds(3);
}

void FlyingSquirrel::CallTheCurious() const
{
    const bool isFirstTree = m_tree && m_tree->Identifier() == "flyingsquirreltree1";
    ForEachLiving([isFirstTree](Villager* villager) { TakeUp(villager, isFirstTree ? "flyingSquirrelCurious1" : "flyingSquirrelCurious2"); });
}

// ---- Touches and villagers

const char* FlyingSquirrel::Voice() const
{
    // Sadness goes first, so a sad baby sounds sad and not like a baby.
    return IsSad() ? "FlyingSquirrelSad" : GetMaturity() != Maturity::Baby ? "FlyingSquirrelAmbient" : "FlyingSquirrelBaby";
}

void FlyingSquirrel::TouchStart(GameInputControl* handler)
{
    if (!m_figure || !m_figure->Object().IsActive())
        return handler->SkipThisObject(); // nobody has seen it yet
    WhenTapped([this] {
        PlaySound(Voice());
        FlyingSquirrelMenu::ShowInfoMenu(*this);
    });
}

bool FlyingSquirrel::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    // Active but unwilling to come means a baby, which gets its own refusal. The next check covers
    // those that aren't here and those out of reach.
    if (GetIsActive() && !WouldCome())
        return Refuse(villager, failure, "cantReach", "squirrelTooSmall");
    if (!GetIsActive() || IsHighUp())
        return Refuse(villager, failure, "cantReach", "cantReachSquirrel");
    return Pet::MeetsRequirement(villager, failure, defaultTrue);
}

std::string FlyingSquirrel::DecidePlan(const Villager* source, Refusal& refusal) const
{
    // Index 0 is the first villager dealing with it; anybody else is turned away while there is
    // one.
    const bool isTaken = VillagerInteractingCount() > 0 && VillagerInteractingIndex(source) != 0;
    // Only the first reason that holds is told. Petting is refused up to health 24, so at 25 a
    // squirrel is sad but can still be petted.
    const char* reason = IsHighUp() ? "cantReachSquirrel" : GetHealth() <= 24 ? "squirrelNotHealth" : isTaken ? "eTooManyInteractionThe" : "";
    refusal = *reason ? Refusal{reason, "bad_action"} : Refusal{};
    return *reason ? "" : "petsquirrel";
}

// It holds still first, and has then been petted.
bool FlyingSquirrel::AdvanceState(Villager* source)
{
    if (!source)
        return true;
    // A sick villager is noted at once. A healthy one is noted on the second call, when the state
    // is already BeingPet, so both get their round in Circle().
    m_healing = RefTo(IsSick(source) || m_state == State::BeingPet ? source : nullptr);
    // The first call only starts the petting and returns; curing and strengthening wait for the
    // next one.
    if (IsDoing(source, "petsquirrel") && m_state != State::BeingPet)
    {
        Begin(State::BeingPet);
        return true;
    }
    Cure(source);
    Strengthen(source, 5);
    return true;
}
