/*
 * Raises the limit breaks of the equipment in the characters' own slots, one server request at a
 * time. BreakEquipmentLimits first checks the facility, the rate table and the storage limits,
 * then goes through characters and slots, chooses the item to pay with and leaves the attempts to
 * RaiseSlot. Costs are requested through the GrowthRun, which also collects the notes for the
 * closing text.
 */
#include "core/settings/game_settings_helper.h"
#include "items/equipment/equipment_inventory_info.h"
#include "items/equipment/limit_break/equipment_limit_break_model.h"
#include "tools/debug/item_runners/equipment_choice.h"
#include "yondel/facilities/yondel_facility_install_model.h"

namespace yondel {

namespace {

/// Tries each limit break again until it succeeds. Gives up after too many failures in a row.
RoutineOf<bool> RaiseSlot(GrowthRun& run, Shared<CharacterInventoryInfo> character, std::uint32_t slot,
    std::uint64_t costItem, std::int32_t target)
{
    constexpr float pause = 0.5f;
    const std::uint64_t protection = GameSettingsHelper::ProtectionItemCode;
    const auto& rows = Master().EquipmentLimitBreakRate;
    int retries = run.retries;
    // The target is a row index and is itself included: from count 0 with target 3, rows 0 to 3
    // are worked through, which makes four successful breaks.
    for (std::size_t level = character->Equipments[slot].limitbreakcount;
        level <= static_cast<std::size_t>(target) && level < rows.size();) {
        // Asked for again before each attempt, retries included; the first one that can't be met
        // ends the slot.
        if (!co_await run.Need(costItem, 1) || !co_await run.Need(protection, 1) ||
            !co_await run.NeedGold(TruncateTo<std::uint32_t>(std::ceil(rows[level].goldCost))))
            co_return false;
        const auto outcome = co_await EquipmentLimitBreakModel::RequestEquipmentLimitBreak(
            character->Serial, slot, costItem, protection, 0);
        // A missing answer counts as a failure, just like a result other than 0.
        const bool isRaised = outcome && outcome->result == 0;
        if (isRaised) {
            ++level;
            // A success restores the full number of retries, so only failures in a row count: with
            // 3 retries, the third such failure ends the slot.
            retries = run.retries;
        } else if (--retries < 1) {
            co_return run.Note(Format("limit break {0}/{1}", character->Serial, slot),
                outcome ? std::optional(outcome->result) : std::nullopt);
        }
        co_await Seconds(pause);
    }
    co_return true;
}

} // namespace

std::optional<std::uint64_t> GetHighRarityEquipmentItem(std::uint32_t slot, const EquipmentInfos& charaEquipments)
{
    Row<ItemData> best;
    // Only a strictly higher rarity replaces the choice, so rarities 3, 5, 5 give the second
    // entry.
    for (const auto& equipment : charaEquipments)
        if (const auto data = equipment->Data();
            data && data->equipSlot == slot && (!best || data->rarity > best->rarity))
            best = data;
    return best ? std::optional(best->code) : std::nullopt;
}

RoutineOf<std::string> BreakEquipmentLimits(GrowthRun& run, std::int32_t tryLimitBreakLevel)
{
    const auto& rows = Master().EquipmentLimitBreakRate;
    if (!YondelFacilityInstallModel::Get().EquipmentLimitBreak().value_or(false))
        co_return "Debug自動修練 : 修練施設が設置されていません！。修練施設を設置してください！";
    if (rows.empty()) co_return "Debug自動修練 : EquipmentLimitBreakRate";
    // The clamp needs at least one row, which the check above ensures. With 5 rows, a request for
    // 9 becomes 4 and a negative one becomes 0.
    const std::int32_t target = std::clamp(tryLimitBreakLevel, 0, static_cast<std::int32_t>(rows.size()) - 1);
    const float lastNeedGold = rows[static_cast<std::size_t>(target)].goldCost;
    if (static_cast<float>(ItemInventoryModel::GoldLimit()) < lastNeedGold)
        co_return Format(
            "Debug自動修練 : 目的レベルまでのゴールド倉庫が足りません。神ゴールド倉庫を設置してください! : {0}",
            lastNeedGold);
    // Compares the total capacity only, so 30 characters need a limit of 60; whether there is room
    // left is checked for each item below.
    const std::size_t needEquipmentLimit = run.characters.size() * ownSlots;
    if (ItemInventoryModel::EquipmentLimit() < needEquipmentLimit)
        co_return Format(
            "Debug自動修練 : 装備倉庫が足りません。神装備倉庫を設置してください! : キャラクター数 * 2 : {0}",
            needEquipmentLimit);

    for (std::size_t i = 0; i < run.characters.size(); ++i) {
        const Shared<CharacterInventoryInfo> character = run.characters[i];
        const auto data = character->Data();
        run.ShowProgress("Debug自動修練", OrEmpty(data).name, i + 1, run.characters.size());
        if (!data) continue;
        const EquipmentInfos choice = EquipmentLimitBreakModel::GetCharacterEquipmentList(*data);
        for (std::uint32_t slot = 0; slot < std::min(ownSlots, character->Equipments.size()); ++slot) {
            const auto costItem = GetHighRarityEquipmentItem(slot, choice);
            if (!costItem) continue;
            // A full storage ends the whole run, and its text differs from limitsBroken, by which
            // a caller can tell the two apart.
            if (IsEquipmentStorageFull(*costItem))
                co_return run.Closing(
                    "Debug自動修練 : 装備倉庫が足りません。神装備倉庫を設置してください! : 処理を中断します");
            // The result is dropped, so a slot that was given up doesn't keep the next ones from
            // being tried.
            co_await RaiseSlot(run, character, slot, *costItem, target);
        }
    }
    co_return run.Closing(std::string(limitsBroken));
}

} // namespace yondel
