/*
 * Gives the upgrade routines their common steps: topping up items and gold before a request,
 * judging the answer after it, and collecting failures for the closing text. NeedCosts hands each
 * cost to NeedGold or Need, and gold that is missing is fetched through Need as well. Need and
 * Note both report through NoteFailure, so the failures of one run end up in one list, which
 * Closing quotes.
 */
#include "tools/debug/item_runners/growth_run.h"

#include "core/object_helpers.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/data_utility.h"
#include "net/answers.h"
#include "tools/debug/item_grants.h"

#include "engine/text.h"

namespace yondel {

GrowthRun::GrowthRun(Characters characters, int retries, std::function<void(const std::string&)> show)
    : characters(std::move(characters)), retries(retries), Show(std::move(show))
{
}

void GrowthRun::ShowProgress(std::string_view what, std::string_view name, std::size_t index, std::size_t count) const
{
    Show(Format("{0} : {1} : {2}/{3}", what, name, index, count));
}

// Grants only the shortfall, then polls the inventory until the count is reached or
// answerTimeLimit runs out. With 3 owned and 10 needed, 7 are granted.
RoutineOf<bool> GrowthRun::Need(std::uint64_t itemCode, std::uint64_t count)
{
    const auto owned = [itemCode] { return std::uint64_t{ItemInventoryModel::Get().GetPossessionCount(itemCode)}; };
    if (owned() >= count) co_return true;
    const bool isGranted = GrantAgreed(itemCode, count - owned()) &&
                           co_await WaitAtMost(answerTimeLimit, [owned, count] { return owned() >= count; });
    if (!isGranted) NoteFailure(Format("item get {0} {1}", itemCode, count));
    co_return isGranted;
}

RoutineOf<bool> GrowthRun::NeedGold(std::uint64_t count)
{
    const std::uint64_t limit = ItemInventoryModel::GoldLimit();
    if (ItemInventoryModel::Get().GetGoldCount() >= count) co_return true;
    // Checked before granting, since waiting for more gold than the storage holds could only time
    // out.
    if (limit < count) {
        NoteFailure(Format("ゴールド倉庫が足りません。倉庫を設置してください : {0}", count));
        co_return false;
    }
    co_return co_await Need(ItemInventoryModel::GetCurrencyCode(ItemInventoryModel::CurrencyType::Gold), limit);
}

RoutineOf<bool> GrowthRun::NeedCosts(std::uint32_t evolutionCostCode)
{
    for (const EvolutionCostData& cost : EvolutionCostTableHelper::GetEvolutionCostItems(evolutionCostCode)) {
        const bool has = DataUtility::IsGold(cost.itemCode) ? co_await NeedGold(cost.count)
                                                            : co_await Need(cost.itemCode, cost.count);
        if (!has) co_return false;
    }
    co_return true;
}

bool GrowthRun::Note(const std::string& step, std::optional<std::uint32_t> result)
{
    // An empty optional differs from 0, so a missing answer counts as a failure too.
    if (result == 0u) return true;
    NoteFailure(result ? Format("{0} : {1}", step, *result) : step + " : no answer");
    return false;
}

void GrowthRun::NoteFailure(const std::string& failure)
{
    Log(LogKind::Warning, "debug run: " + failure);
    failures.push_back(failure);
}

std::string GrowthRun::Closing(std::string text) const
{
    // With 7 failures, five lines and "+2" are appended.
    constexpr std::size_t shown = 5;
    for (std::size_t i = 0; i < std::min(shown, failures.size()); ++i) text += "\n" + failures[i];
    if (failures.size() > shown) text += Format("\n+{0}", failures.size() - shown);
    return text;
}

} // namespace yondel
