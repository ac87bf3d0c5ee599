/*
 * Works out what is left of a sale from its saved start and its length in minutes, clamped so that
 * a past end gives 0 and a distant one can't overflow.
 */
#include "store/SaleClock.h"

#include "foundation/GameSystem.h"
#include "persistence/GameSaveSales.h"

int SaleSecondsLeft(const SalesInfoDefinition& sale)
{
    const auto progress = GameSave::GetSaleProgressSave(sale.id);
    if (!progress || progress->completed)
        return 0;
    if (sale.saleData.time < 1)
        return endlessSale;
    const TimeSpan left = progress->startTime.AddMinutes(sale.saleData.time) - GameSystem::GetRealServerDateTime();
    return static_cast<int>(std::clamp(left.TotalSeconds(), 0.0, static_cast<double>(endlessSale)));
}
