#pragma once
#include "foundation/GameSystem.h"

#include <map>
#include <optional>

class Image;

// A swarm of coins between a thing and the currency's place in the top bar. Touches rest while they
// fly to or from a window.
class FlyingCurrency : public Component
{
public:
    // Spending flies away from the top bar.
    static void Show(const std::string& currency, int amount, bool spend, SceneObject* currencyHolder, SceneObject* target);

    void OnDisable() override;
    static std::span<const Field> Fields();

private:
    void Setup(const std::string& currency, int amount);
    Routine Fly();
    Routine Jingle();

    std::vector<Ref<Image>> m_coins;
    std::map<std::string, std::string> m_sprites; // by currency in small letters
    std::vector<float> m_swings;
    std::string m_currency;
    int m_amount = 0;
    Vector3 m_startPos, m_endPos;
    std::optional<InputGuard> m_inputLock;
};
