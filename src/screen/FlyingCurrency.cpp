#include "screen/FlyingCurrency.h"

#include "engine/core/Scenes.h"
#include "engine/text/PlainText.h"
#include "engine/time/Time.h"
#include "engine/ui/Image.h"
#include "foundation/RandomController.h"
#include "foundation/Utils.h"
#include "persistence/CurrencyFeedback.h"
#include "presentation/SoundController.h"
#include "screen/CurrencyTopBar.h"
#include "screen/FloatingCurrency.h"
#include "screen/InterfacePlace.h"
#include "screen/MenuBase.h"

REGISTER_COMPONENT(FlyingCurrency);

namespace
{
// What a window pays out, as the trader does, flies from there; all else only counts up.
void ShowChange(const CurrencyChange& change)
{
    SceneObject* source = change.source.Get();
    FlyingCurrency::Show(change.currency, change.amount, change.spending, CurrencyTopBar::GetHolder(change.currency), source);
    FloatingCurrency::Show(change.currency, change.amount, change.spending, source);
}
[[maybe_unused]] const bool connected = [] {
    CurrencyFeedback::Changed.Subscribe(ShowChange);
    return true;
}();

constexpr float widestSwing = 0.2f;
constexpr int mostCoins = 32;

float Clamp01(float value) { return std::clamp(value, 0.0f, 1.0f); }
}

std::span<const Field> FlyingCurrency::Fields()
{
    static constexpr Field fields[] = {
        FIELD(FlyingCurrency, "coins", m_coins),
        FIELD(FlyingCurrency, "sprites", m_sprites),
    };
    return fields;
}

void FlyingCurrency::Show(const std::string& currency, int amount, bool spend, SceneObject* currencyHolder, SceneObject* target)
{
    SceneObject* root = currencyHolder && target ? InterfacePlace::LayerOver(*target) : nullptr;
    SceneObject* object = root ? Scenes::Instantiate("FlyingCurrency", root) : nullptr;
    FlyingCurrency* self = object ? object->Get<FlyingCurrency>() : nullptr;
    if (!self)
        return;
    self->m_startPos = InterfacePlace::Of(spend ? *currencyHolder : *target);
    self->m_endPos = InterfacePlace::Of(spend ? *target : *currencyHolder);
    self->Setup(currency, amount);
    // What the village earns and eats flies all the time, and its player plays on, also while a banner closes by itself.
    if (target->GetInParents<MenuBase>())
        self->m_inputLock.emplace();
    self->StartRoutine(self->Fly());
    self->StartRoutine(self->Jingle());
}

void FlyingCurrency::Setup(const std::string& currency, int amount)
{
    m_currency = ToLower(currency);
    m_amount = std::abs(amount);
    const auto sprite = m_sprites.find(m_currency);
    for (const Ref<Image>& coin : m_coins)
    {
        coin->SetSprite(sprite == m_sprites.end() ? std::string_view() : std::string_view(sprite->second));
        coin->Object().SetActive(false);
        m_swings.push_back(RandomController::GetFloat(widestSwing, -widestSwing));
    }
}

// All times are flight time, which runs twice as fast as the game.
Routine FlyingCurrency::Fly()
{
    const int all = static_cast<int>(m_coins.size());
    const int flying = std::min(std::clamp(m_amount, 1, mostCoins), all);
    const float stagger = all > 1 ? 1.0f / static_cast<float>(all - 1) : 0;
    const float length = 1 + Clamp01(static_cast<float>(m_amount) * 0.125f);
    for (int i = 0; i < flying; ++i)
        m_coins[static_cast<size_t>(i)]->Object().SetActive(true);

    const auto now = [] { return 2 * Time::Running(); };
    const double began = now();
    double turned = began; // when the coins last changed their places in the row
    int turns = 0;
    for (float passed = 0; passed < length; passed = static_cast<float>(now() - began))
    {
        if (now() - turned >= 8 * stagger)
        {
            turned = now();
            ++turns;
        }
        for (int i = 0; i < flying; ++i)
        {
            const size_t coin = static_cast<size_t>(Utils::Mod(i - turns, flying));
            // Late ones are pushed on, so that all arrive in time.
            const float push = passed > 1 ? length - 2 : 0;
            const float part = Clamp01(passed - stagger * static_cast<float>(i) - push);
            const float scale = 0.5f + 0.5f * Clamp01(1 - std::abs(2 * part - 1));
            SceneObject& object = m_coins[coin]->Object();
            object.SetPosition(Utils::SwingV3(m_startPos, m_endPos, m_swings[coin], Utils::Smooth01(part)));
            object.SetLocalScale({scale, scale, scale});
        }
        co_await NextFrame();
    }
    Object().Destroy();
}

Routine FlyingCurrency::Jingle()
{
    for (;; co_await Seconds(0.3))
        if (m_currency == "ca")
            SoundController::PlayEffect("Money Flying", 0.5f);
}

// Whoever hides it halfway must not keep the player's fingers tied.
void FlyingCurrency::OnDisable()
{
    m_inputLock.reset();
    Object().Destroy();
}
