#include "store/StoreMenu.h"

#include "foundation/Utils.h"
#include "persistence/GameSave.h"
#include "screen/AlertPop.h"

namespace
{
constexpr struct
{
    std::string_view page, currency;
    const char *title, *message;
} ways[] = {
    {"LavaStone", "LS", "Resource_lavastone_resource", "Store_FindLavastones"},
    {"TechPoints", "TP", "Resource_techpoints_resource", "Store_EarnTechPoints"},
};
}

void StoreMenu::TellOtherWays(const std::string& page)
{
    for (const auto& way : ways)
        if (way.page == page)
            return AlertPop::ShowAlert("storeClosed", Utils::Localize(way.title),
                Utils::Localize(way.message, {Utils::NumberFormat(GameSave::GetCurrency(std::string(way.currency)))}));
    AlertPop::ShowAlert("storeClosed", "AP_StoreClosed_Title", "AP_StoreClosed_Msg");
}
