// What the backend says to everybody, sales and discounts.
#include "engine/text/PlainText.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/GameSaveSales.h"
#include "persistence/GameSaveStore.h"
#include "persistence/SaveController.h"

#include <cmath>

// ---- Title data

bool GameSave::HasTitleFlag(const std::string& id) { return Get().titleFlags.contains(id); }
// The default stands in for a missing flag only; a flag stored as empty text is returned as it is.
std::string GameSave::TitleFlag(const std::string& id, const std::string& defaultValue) { return HasTitleFlag(id) ? Get().titleFlags[id] : defaultValue; }

// The default holds only for a missing flag. One that is there but can't be parsed counts as
// false, whereas the number readers below fall back to their default.
bool GameSave::TitleFlagBool(const std::string& id, bool defaultValue)
{
    return HasTitleFlag(id) ? ParseFlag(TitleFlag(id, "")).value_or(false) : defaultValue;
}

int GameSave::TitleFlagInt(const std::string& id, int defaultValue) { return ParseWhole(TitleFlag(id, "")).value_or(defaultValue); }
float GameSave::TitleFlagFloat(const std::string& id, float defaultValue) { return ParseFraction(TitleFlag(id, "")).value_or(defaultValue); }

std::vector<std::string> GameSave::TitleFlagStringList(const std::string& id)
{
    std::vector<std::string> list;
    const Json stored = Json::TryParse(TitleFlag(id, ""));
    for (const Json& item : stored.Items())
        list.push_back(item.AsText());
    return list;
}

// Overwrites known flags only. The change stays in memory: no key is sent, and the next
// HandleCustomTitleData replaces the whole map.
bool GameSave::SetTitleFlag(const std::string& id, const std::string& newValue)
{
    if (!HasTitleFlag(id))
        return false;
    Get().titleFlags[id] = newValue;
    return true;
}

// ---- Sales and discounts

std::vector<std::shared_ptr<SaleProgress>>& GameSave::Sales() { return Get().sales; }
std::vector<Rewards::Bonus>& GameSave::Bonuses() { return Get().bonuses; }
std::vector<Rewards::Discount>& GameSave::Discounts() { return Get().discounts; }

// Null if the id is unknown. The record is shared with the list, so edits show there at once but
// are sent only with the next SetSaleProgressSave.
std::shared_ptr<SaleProgress> GameSave::GetSaleProgressSave(const std::string& id)
{
    for (const auto& sale : Sales())
        if (sale->id == id)
            return sale;
    return nullptr;
}

void GameSave::SetSaleProgressSave(std::shared_ptr<SaleProgress> saleInfo)
{
    if (!Exists())
        return;
    // The id decides between replacing and appending, which keeps one record per sale. saleInfo
    // mustn't be null.
    const auto same = std::find_if(Sales().begin(), Sales().end(), [&](const auto& sale) { return sale->id == saleInfo->id; });
    if (same != Sales().end())
        *same = std::move(saleInfo);
    else
    {
        Sales().push_back(std::move(saleInfo));
        // Worked out after the append, so the new sale counts too.
        const bool isAnyActive = std::any_of(Sales().begin(), Sales().end(), [](const auto& sale) { return !sale->completed; });
        AnalyticSystem::ReportUserData("saleActive", isAnyActive ? "true" : "false");
    }
    SendJson("sales", Sales());
    SaveController::SaveGame();
}

// Each id is followed by a comma, the last one too: "a" and "b" give "a,b,".
std::string GameSave::GetDeepLinkSales()
{
    std::string ids;
    for (const auto& sale : Sales())
        if (sale->fromLink && !sale->completed)
            ids += sale->id + ",";
    return ids;
}

// The first discount for the id wins, and fractions are rounded up: 99 at 25 percent is 74.25 and
// costs 75.
int GameSave::CalculateDiscount(const std::string& id, int price)
{
    for (const Rewards::Discount& discount : Discounts())
        if (discount.sku == id)
            return static_cast<int>(std::ceil((100.0f - discount.percentage) * static_cast<float>(price) * 0.01f));
    return price;
}

std::string GameSave::RemoveEscaped(std::string_view literal)
{
    std::string text;
    // The bounds drop the first and last character, the quotes, without looking at them, so
    // anything shorter than three characters gives an empty text. A lone backslash right before
    // the closing quote is kept, as skipping it would pull the quote in.
    for (size_t i = 1; i + 1 < literal.size(); ++i)
    {
        // What follows a backslash stands for itself.
        if (literal[i] == '\\' && i + 2 < literal.size())
            ++i;
        text += literal[i];
    }
    return text;
}
