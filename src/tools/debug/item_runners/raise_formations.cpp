/*
 * Raises battle formations one level at a time up to a target level. The stacked items of one
 * effect type decide which formations are handled, and what the player owns in the same group
 * decides where each one starts. Every level is paid for and requested by RaiseFormation, and the
 * failures that the run noted close the final text.
 */
#include "battle/formations/battle_formation_model.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/lookup.h"
#include "protocol/battle.h"
#include "protocol/items.h"
#include "tools/debug/item_runners/growth_run.h"
#include "ui/window/awaited_answer.h"

namespace yondel {

namespace {

// Items and gold must both be there before the request is sent; a shortage ends this formation
// without asking the server.
RoutineOf<bool> RaiseFormation(GrowthRun& run, const BattleFormationTableData& next)
{
    if (!co_await run.Need(next.evolutionCostItem, next.evolutionCostItemCount) ||
        !co_await run.NeedGold(next.evolutionCostGoldCount))
        co_return false;
    const auto answer =
        co_await AnswerTo<A2C_response_get_battleformation>(C2A_request_get_battleformation{next.code, 0});
    co_return run.Note(Format("formation {0}", next.code), answer ? std::optional(answer->result) : std::nullopt);
}

} // namespace

RoutineOf<std::string> RaiseFormations(GrowthRun& run, std::int32_t targetFormationLevel)
{
    constexpr std::uint32_t leastGoldLimit = 1'000'000, formationItem = 40;
    if (ItemInventoryModel::GoldLimit() < leastGoldLimit)
        co_return "Debug自動修練 : 目的レベルまでのゴールド倉庫が足りません。神ゴールド倉庫を設置してください!";

    const auto& formations = Master().BattleFormationTable;
    const auto items = All(Master().StackedItemTable, Is(&StackItem::effectType, formationItem));
    const std::vector<std::uint64_t> owned = BattleFormationModel::Get().OwnBattleFormationList();
    for (std::size_t i = 0; i < items.size(); ++i) {
        const auto granted = Find(formations, items[i]->effectParam);
        run.ShowProgress("Debug陣形強化", OrEmpty(granted).name, i + 1, items.size());
        if (!granted) continue;
        // Without an owned formation of this group the first request is for the granted one
        // itself. Otherwise it is for the successor of the owned one.
        std::uint64_t requestCode = granted->code;
        for (const std::uint64_t code : owned) {
            const auto has = Find(formations, code);
            if (!has || has->formationGroup != granted->formationGroup) continue;
            requestCode = has->evolutionCode;
            break;
        }
        // Follows evolutionCode from row to row. It ends when no row has the code, when the next
        // level exceeds the target, or when a step fails; the next item is then handled.
        while (const auto next = Find(formations, requestCode)) {
            if (targetFormationLevel < std::int64_t{next->level} || !co_await RaiseFormation(run, *next)) break;
            requestCode = next->evolutionCode;
        }
    }
    co_return run.Closing("Debug陣形強化工程は終了しました。内容はDebugConsoleに出力されています。");
}

} // namespace yondel
