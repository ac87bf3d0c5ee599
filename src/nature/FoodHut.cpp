/*
 * Takes in four kinds of food and shows the village's stock as one of three pictures. Store passes
 * each delivery to the island and changes no count itself; the picture follows from the currency
 * event, which leads back to UpdateState. The subscription lasts from OnSetup to OnDisable.
 */
#include "nature/FoodHut.h"

#include "data/GameSettings.h"
#include "engine/draw/SpriteRenderer.h"
#include "foundation/events/CurrencyEvents.h"
#include "foundation/Utils.h"
#include "persistence/GameSaveCurrencies.h"
#include "villagers/People.h"
#include "world/Island.h"
#include "world/Taking.h"

REGISTER_COMPONENT(FoodHut);

void FoodHut::OnSetup()
{
    // Unsubscribing first keeps the handler from being registered twice if OnSetup runs again
    // without OnDisable in between.
    EventManager::System::CurrencyUpdated.Unsubscribe(this, &FoodHut::HandleCurrencyUpdate);
    EventManager::System::CurrencyUpdated.Subscribe(this, &FoodHut::HandleCurrencyUpdate);
    UpdateState();
    SetZ(0);
}

void FoodHut::OnDisable()
{
    EventManager::System::CurrencyUpdated.Unsubscribe(this, &FoodHut::HandleCurrencyUpdate);
}

void FoodHut::HandleCurrencyUpdate(const std::string& currency, int)
{
    if (currency == "FD")
        UpdateState();
}

void FoodHut::UpdateState()
{
    static constexpr const char* sprites[] = {"Huts-FoodHut_Empty", "Huts-FoodHut_HalfFull", "Huts-FoodHut_Full"};
    const int food = GameSave::GetCurrency("FD");
    // With an abundant level of 100, a stock of 0 or less gives state 0, 1 to 50 gives 1, and 51
    // or more gives 2.
    const int state = food <= 0 ? 0 : food > GameSettings::foodAbundantLevel / 2 ? 2 : 1;
    // currentState starts at -1, which matches no real state, so the first call gets past this
    // test and sets the picture.
    if (state == currentState)
        return;
    currentState = state;
    if (mySprite)
        mySprite->sprite = sprites[state];
}

// Pregnant villagers skip the base class's checks altogether, and any old failure text is cleared
// so that it can't be shown.
bool FoodHut::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    // A mother never goes hungry.
    if (IsPregnant(villager))
    {
        failure.clear();
        return true;
    }
    return InteractiveObject::MeetsRequirement(villager, failure, defaultTrue);
}

std::span<const Taking> FoodHut::Takings() const
{
    static constexpr Taking rows[] = {
        Takes<&FoodHut::IsWanted, &FoodHut::Store>("coconuts"),
        Takes<&FoodHut::IsWanted, &FoodHut::Store>("fish"),
        Takes<&FoodHut::IsWanted, &FoodHut::Store>("crops"),
        Takes<&FoodHut::IsWanted, &FoodHut::Store>("mushrooms"),
    };
    return rows;
}

void FoodHut::Store(const std::string& item, Villager* source)
{
    static constexpr struct
    {
        const char* item;
        const char* effect;
        const char* from; // what it was taken from, when that has less now
    } foods[] = {
        {"coconuts", "coconutsAdded", "coconuttree"},
        {"fish", "fishAdded", nullptr},
        {"crops", "cropsAdded", "farm"},
        {"mushrooms", "mushroomsAdded", nullptr},
    };
    // The names differ, so at most one row applies and an unlisted item does nothing. For "crops"
    // the island gets "cropsAdded" with the farm as target; for "fish" the target is null.
    for (const auto& food : foods)
        if (item == food.item)
            Island::AdvanceState(source, food.from ? Island::GetTarget(food.from) : nullptr, food.effect);
}

void FoodHut::TouchStart(GameInputControl* handler)
{
    Report(Utils::Localize("Food_Stored", {Utils::NumberFormat(GameSave::GetCurrency("FD"))}));
    InteractiveObject::TouchStart(handler);
}
