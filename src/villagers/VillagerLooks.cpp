// What is seen of a villager: clothes, marks, size, and the skeleton that is left of it.
#include "villagers/Villager.h"

#include "data/DataStorage.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/BoxCollider.h"
#include "foundation/DebugTool.h"
#include "foundation/events/VillagerEvents.h"
#include "foundation/RandomExtensions.h"
#include "foundation/Utils.h"
#include "screen/OptionsMenu.h"
#include "villagers/VillagerAnimationController.h"
#include "villagers/VillagerSlotController.h"

// ---- Clothes

void Villager::UpdateAccessories()
{
    if (!m_status || !m_slotController)
        return;
    // A copy, so that a disguise changes what is seen but doesn't get into the saved looks.
    VillagerSave looks = *m_status;
    // The disguise is read in this order. One with two entries replaces only hair and head, and
    // entries beyond the fifth are ignored.
    std::string* const disguisable[] = {&looks.hairSkin, &looks.headSkin, &looks.torsoSkin, &looks.hatSkin, &looks.legSkin};
    for (size_t i = 0; i < std::min(m_disguise.size(), std::size(disguisable)); ++i)
        *disguisable[i] = m_disguise[i];
    // The sign of enlightenment is shown only on a living villager that is no dummy.
    if (m_ideaHolder)
        m_ideaHolder->SetActive(looks.enlighted && IsAlive() && !m_isDummy);
    if (m_animationController)
        m_animationController->SetAnimatorOverrideController(DataStorage::GetClothingAnimationOverride(looks.hatSkin, looks.torsoSkin, looks.legSkin));
    // A skin of its own goes before the necklace's id. Otherwise the colour makes the name, so
    // "red" would give "LavaStone_Necklace_Red".
    const std::string necklace = !looks.necklaceSkin.empty()
        ? looks.necklaceSkin
        : "LavaStone_Necklace_" + Utils::FirstLetterToUpper(DataStorage::GetVillagerModColor(looks.necklace));
    // The pairs hold references, so each skin must be a variable that outlives the loop. That is
    // why the necklace's name is built beforehand.
    const std::pair<const char*, const std::string&> slots[] = {{"Head", looks.headSkin}, {"Torso", looks.torsoSkin},
        {"Legs", looks.legSkin}, {"Necklace", necklace}, {"Hat", looks.hatSkin}, {"Hair", looks.hairSkin}};
    for (const auto& [slot, skin] : slots)
        m_slotController->SetSlot(slot, skin, false);
    m_slotController->UpdateSlots();
    // The slots have just been filled anew, so the necklace must be shown or hidden again even if
    // the villager hasn't turned.
    ForceUpdateNecklaceShowing();
}

void Villager::SetClothing(const std::string& outfit)
{
    if (!m_status)
        return;
    // Without a slot controller there is nothing to draw from, and the skin stays empty.
    const auto drawSkin = [this] {
        return m_slotController ? RandomExtensions::GetRandom(m_slotController->GetSkins()) : std::string();
    };
    VillagerSave& looks = *m_status;
    // Must come before the next line, which overwrites the hat. The old hat is kept here, while
    // the originals of torso and legs take the new outfit.
    looks.originalHat = looks.hatSkin;
    looks.torsoSkin = looks.legSkin = looks.hatSkin = outfit;
    // One draw fills both fields, so the head worn and the original head agree.
    looks.headSkin = looks.originalHead = drawSkin();
    looks.hairSkin = looks.originalHair = drawSkin();
    looks.originalLeg = looks.originalTorso = outfit;
    Save();
    UpdateAccessories();
}

void Villager::SetNecklace(const std::string& id)
{
    if (!m_status)
        return;
    // While a necklaceSkin is set, it is still what is seen, whatever id is given here.
    m_status->necklace = id;
    UpdateAccessories();
    UpdateModifiers();
    ForceSave();
}

void Villager::UpdateNecklaceShowing()
{
    if (!m_animationController || !m_animationController->GameObjectActive() || !m_slotController || Necklace().empty())
        return;
    // Nobody shows it from behind.
    const bool isSeen = m_animationController->FacingDown();
    // The slot is touched only when the villager has turned, so frequent calls cost little.
    if (isSeen == m_showingNecklace)
        return;
    m_showingNecklace = isSeen;
    m_slotController->ToggleSlot("Necklace", isSeen);
}

void Villager::ForceUpdateNecklaceShowing()
{
    if (!m_status || !m_animationController || !m_animationController->GameObjectActive() || !m_slotController)
        return;
    // A necklace with its own skin is shown from every side. One known by id follows the facing,
    // and the flag is set along with it so that UpdateNecklaceShowing compares with the true
    // state.
    if (!m_status->necklaceSkin.empty())
        m_slotController->ToggleSlot("Necklace", true);
    else if (!m_status->necklace.empty())
        m_slotController->ToggleSlot("Necklace", m_showingNecklace = m_animationController->FacingDown());
}

// ---- Marks

bool Villager::IsEnlighted() const { return m_status && m_status->enlighted; }

void Villager::SetEnlighted()
{
    if (!m_status)
        return;
    DebugTool::LogError("I'm the enlighted {}", Identifier());
    m_status->enlighted = true;
    Save();
    UpdateAccessories();
}

void Villager::ResetEnlighted()
{
    // This also covers a missing status, so the line below can use it unchecked.
    if (!IsEnlighted())
        return;
    m_status->enlighted = false;
    Save();
    UpdateAccessories();
}

bool Villager::IsChief() const { return m_status && m_status->chief; }

void Villager::SetChief()
{
    if (!m_status)
        return;
    DebugTool::LogError("i'm the boss {}", Identifier());
    m_status->chief = true;
    // Only what is worn changes. The original torso and legs keep their old values, and a disguise
    // still covers the coat.
    m_status->torsoSkin = m_status->legSkin = "GoldenCoat";
    Save();
    UpdateAccessories();
}

// ---- Size, and the skeleton

void Villager::SetScale()
{
    if (!m_animationController)
        return;
    const float age = PreciseAge();
    // Below three years this stays 0 and above eighteen 1, so nobody shrinks or grows beyond these
    // ages.
    const float growth = std::clamp((age - 3) / 15, 0.0f, 1.0f);
    // Growth is slow at first and quickens later. At ten and a half, growth is 0.5 and this about
    // 0.33, which gives a body scale of about 0.67 and a head of about 0.87.
    const float grown = 1 / (1 - 0.5f * growth) - 1; // 0 at three years, 1 at eighteen
    m_animationController->SetHeadScale(Lerp(0.8f, 1, grown) * (OptionsMenu::headAreBigger ? 2.0f : 1.0f) * m_modifiers.headScale);
    m_animationController->SetBodyScale(Lerp(0.5f, 1, grown));
    m_animationController->SetAge(age);
}

void Villager::SetupSkeleton(bool ui)
{
    if (!m_skeletonSprite)
        return;
    SceneObject& skeleton = m_skeletonSprite->Object();
    const bool isDead = IsDead();
    // The skeleton's own activity tells whether anything has changed. Without this return the
    // bones could flip at each call and the event would be sent again.
    if (isDead == skeleton.IsActiveSelf())
        return;
    if (isDead)
    {
        // Panels are smaller than the ground on which it lies.
        if (ui)
            skeleton.SetLocalScale({0.7f, 0.7f, 1});
        m_skeletonSprite->flipX = RandomController::GetBool(0.5f);
    }
    else
        skeletonColor = Colour::White();
    m_skeletonSprite->colour = skeletonColor;
    skeleton.SetActive(isDead);
    if (BoxCollider* collider = Object().Get<BoxCollider>())
    {
        // The bones lie low and get a small box. Standing, the box reaches from -10 to 80 in
        // height.
        collider->size = isDead ? Vector2{42, 42} : Vector2{50, 90};
        collider->center = isDead ? Vector2{4, 4} : Vector2{0, 35};
    }
    // Bones and body take turns. With the body inactive, the necklace methods return early as
    // well.
    if (m_animationController)
        m_animationController->SetGameObjectActive(!isDead);
    // Listeners are told only after sprite, collider and body all match the new state.
    EventManager::Game::OnVillagersUpdated();
    UpdateEffects();
}

// ---- Layers

void Villager::SetLayer(std::string_view layer) { Utils::SetLayerRecursively(Object(), layer); }

void Villager::SetSortingLayer(std::string_view layer)
{
    if (m_animationController)
        m_animationController->SetSortingLayer(layer);
    for (SpriteRenderer* sprite : Object().GetAllInChildren<SpriteRenderer>(true))
        sprite->sortingLayer = Drawable::SortingLayer(layer);
}

// Every sprite gets the same number, so differences in order among the sprites are lost.
void Villager::SetSortingOrder(int order)
{
    if (m_animationController)
        m_animationController->SetSortingOrder(order);
    for (SpriteRenderer* sprite : Object().GetAllInChildren<SpriteRenderer>(true))
        sprite->sortingOrder = order;
}

// Without an animation controller a villager counts as not swimming.
bool Villager::IsSwimming() const { return m_animationController && m_animationController->Swimming(); }
