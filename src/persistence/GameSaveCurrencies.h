#pragma once
#include <string>

class Json;
class SceneObject;

// Balances, and what the backend grants to a village.
namespace GameSave
{
int GetCurrency(const std::string& currency);
int RoomForCurrency(const std::string& currency); // until there is no place for more
void GainCurrency(const std::string& currency, int amount, const std::string& reason = "", SceneObject* destination = nullptr,
    bool alreadySaved = false, bool convertForHolder = true);
bool UseCurrency(const std::string& currency, int amount, const std::string& reason = "", SceneObject* destination = nullptr,
    bool convertForHolder = true);
void SetCurrency(const std::string& currency, int value);
void MulitplyCurrency(const std::string& currency, float mult, const std::string& reason = "");
void IncrementTechPoints(int amount, const std::string& reason = "", SceneObject* source = nullptr, bool alreadySaved = false);
void IncrementFood(int amount, const std::string& reason = "", SceneObject* source = nullptr, bool alreadySaved = false);
// Whether what a script's reply grants to a village is for the open one, and new to it. If not, the backend
// offers it again when its village opens.
bool TakesDelivery(const Json& reply);
// Tells everybody of a script's reply, and has the village save with its goods that it took them.
void TellReply(const std::string& script, const Json& reply);
}
