/*
 * Gives access to the backend's title flags and to the player's sales, bonuses and discounts.
 * Flags are held as text, and the typed readers convert them at each call. SetSaleProgressSave
 * writes the sales to the save, while SetTitleFlag changes the loaded copy only. The lists are
 * handed out by reference, and editing them directly sends nothing.
 */
#pragma once
#include "data/Rewards.h"
#include "data/StoreItemDefinition.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

// What the backend says to everybody, sales and discounts.
namespace GameSave
{
bool HasTitleFlag(const std::string& id);
std::string TitleFlag(const std::string& id, const std::string& defaultValue);
bool TitleFlagBool(const std::string& id, bool defaultValue);
int TitleFlagInt(const std::string& id, int defaultValue);
float TitleFlagFloat(const std::string& id, float defaultValue);
std::vector<std::string> TitleFlagStringList(const std::string& id);
bool SetTitleFlag(const std::string& id, const std::string& newValue);
std::vector<std::shared_ptr<SaleProgress>>& Sales();
std::shared_ptr<SaleProgress> GetSaleProgressSave(const std::string& id);
void SetSaleProgressSave(std::shared_ptr<SaleProgress> saleInfo);
std::string GetDeepLinkSales();
std::vector<Rewards::Bonus>& Bonuses();
std::vector<Rewards::Discount>& Discounts();
int CalculateDiscount(const std::string& id, int price);
std::string RemoveEscaped(std::string_view literal); // what a quoted JSON text says
}
