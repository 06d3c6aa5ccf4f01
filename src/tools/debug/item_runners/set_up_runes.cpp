/*
 * Equips each character with its chosen items and opens the rune slots on their boards. SetUpRunes
 * first checks the facility and the storage limits, then equips everything while it records how
 * far the worn items fall short of the awakening target. One call of BreakEquipmentLimits makes up
 * the largest shortfall, and only then does SetUpBoard work through the boards, since it turns
 * down items below the target. Most refusals are noted in the run and the work goes on, but a full
 * equipment storage ends it early.
 */
#include "items/equipment/equipment_board_info.h"
#include "items/equipment/equipment_inventory_info.h"
#include "items/equipment/limit_break/equipment_limit_break_model.h"
#include "items/inventory/item_inventory_model.h"
#include "protocol/items.h"
#include "tools/debug/item_grants.h"
#include "tools/debug/item_runners/equipment_choice.h"
#include "tools/debug/item_runners/grant_lists.h"
#include "ui/window/awaited_answer.h"
#include "yondel/facilities/yondel_facility_install_model.h"

#include <set>

namespace yondel {

namespace {

// Compared in SetUpRunes with the highest awakening an item can reach, and in SetUpBoard with the
// one it has.
constexpr std::uint32_t awakeningTarget = 17;
constexpr float pause = 0.5f;

/// The slots to open on this board, in this order.
std::span<const std::uint32_t> GetTargetSlotCodes(std::uint32_t boardCode)
{
    static constexpr std::uint32_t slots[][6] = {{160, 193, 203, 226, 251, 259}, {94, 127, 137, 226, 251, 259},
        {28, 94, 127, 137, 193, 259}, {61, 127, 160, 193, 203, 226}, {61, 94, 127, 160, 193, 226},
        {61, 94, 127, 160, 226, 259}};
    // Board codes start at 1, so board 3 gets the third row. The check also keeps code 0 from
    // wrapping around in the subtraction; an unknown board gets an empty span.
    if (boardCode < 1 || boardCode > std::size(slots)) return {};
    return slots[boardCode - 1];
}

/// Requests only the last slot of each branch that can be opened: the server opens those on the way to it.
RoutineOf<bool> FillBlankRunes(GrowthRun& run, Shared<CharacterInventoryInfo> character, std::uint32_t slot)
{
    const auto worn = ItemInventoryModel::GetCharacterEquipedItem(*character, std::uint8_t(slot));
    if (!worn || !worn->equipmentBoardInfo || !worn->Data()) co_return false;
    const BoardSlots available = worn->equipmentBoardInfo->GetAvailableSlot(false, true);
    // A slot that is the parent of another available slot is left out of the request. If B is the
    // parent of A and both are available, only A is sent.
    std::set<std::uint32_t> parents;
    for (const EquipmentBoardSlotInfo& info : available)
        for (const std::uint32_t parent : info.Parents()) parents.insert(parent);
    std::vector<std::uint32_t> leaves;
    for (const EquipmentBoardSlotInfo& info : available)
        if (!parents.contains(info.slotCode)) leaves.push_back(info.slotCode);
    // Nothing left to open counts as success, and no empty request is sent.
    if (leaves.empty()) co_return true;
    const auto answer = co_await AnswerTo<A2C_response_equipment_board_multiple>(C2A_request_equipment_board_multiple{
        character->Serial, static_cast<std::uint32_t>(worn->Data()->equipSlot), leaves, false, 0});
    co_return run.Note(
        Format("runes {0}/{1}", character->Serial, slot), answer ? std::optional(answer->result) : std::nullopt);
}

/// After a refusal for lack of runes or gold these are granted, and the slot is tried again.
RoutineOf<bool> OpenSlot(GrowthRun& run, std::uint32_t serial, std::uint32_t slot, std::uint32_t slotCode)
{
    // Declared outside the loop so that the last attempt's result can be noted. Only that one is
    // reported; refusals before a successful retry leave no failure behind.
    std::optional<std::uint32_t> result;
    for (int attempt = 0; attempt < run.retries; ++attempt) {
        const auto answer = co_await AnswerTo<A2C_response_equipment_board_new>(
            C2A_request_equipment_board_new{serial, slot, slotCode, false, 0});
        result = answer ? std::optional(answer->result) : std::nullopt;
        // Just the two shortages lead to another attempt. Success, any other refusal and a missing
        // answer leave the loop at once.
        if (result == enum_result_state::error_equipmentboard_notenough_material)
            for (const std::uint64_t rune : GrantLists::GetRuneCodes()) GrantAgreed(rune, 1000);
        else if (result == enum_result_state::error_equipmentboard_notenough_gold)
            co_await run.NeedGold(ItemInventoryModel::GoldLimit());
        else
            break;
        // The rune grants above are not waited for, so this pause gives them time to arrive before
        // the next attempt.
        co_await Seconds(pause);
    }
    co_await Seconds(pause);
    co_return run.Note(Format("rune {0}/{1}/{2}", serial, slot, slotCode), result);
}

// A board without awakenings first gets its target slots, one request each and in the order of the
// table. A board that already has some goes straight to FillBlankRunes.
RoutineOf<bool> SetUpBoard(GrowthRun& run, Shared<CharacterInventoryInfo> character, std::uint32_t slot)
{
    const auto worn = ItemInventoryModel::GetCharacterEquipedItem(*character, std::uint8_t(slot));
    if (!worn || !worn->equipmentBoardInfo) co_return false;
    const Shared<EquipmentBoardInfo> board = worn->equipmentBoardInfo;
    if (board->AwakeCount() == 0) {
        const auto targets = GetTargetSlotCodes(board->baseBoardCode);
        // Level and default awakening are added: 12 + 5 reaches the target of 17, while 12 + 4
        // leaves the board untouched.
        if (worn->Level + OrEmpty(worn->Data()).defaultAwakeLevel < awakeningTarget || targets.empty()) co_return false;
        // Slots that are already open are skipped, so a repeated run continues where the last one
        // stopped. A slot that fails is noted, and the next one is still tried.
        for (const std::uint32_t slotCode : targets)
            if (!board->IsSlotOpen(slotCode)) co_await OpenSlot(run, character->Serial, slot, slotCode);
    }
    co_return co_await FillBlankRunes(run, character, slot);
}

/// Equips the item, which is granted if the player lacks it.
RoutineOf<bool> Equip(GrowthRun& run, Shared<CharacterInventoryInfo> character, std::uint32_t slot, std::uint64_t item)
{
    // An item the character already wears needs neither a grant nor a request.
    if (Holds(character->EquipmentIds, item)) co_return true;
    if (!co_await run.Need(item, 1)) co_return false;
    const auto answer = co_await AnswerTo<A2C_response_character_equipment>(
        C2A_request_character_equipment{character->Serial, slot, item});
    co_return run.Note(
        Format("equipment {0}/{1}", character->Serial, slot), answer ? std::optional(answer->result) : std::nullopt);
}

} // namespace

RoutineOf<std::string> SetUpRunes(GrowthRun& run)
{
    constexpr std::uint32_t tooLittleGold = 999'999;
    // Room for a full set per character, as though none of the equipment were owned yet.
    const std::size_t needEquipmentLimit = run.characters.size() * ownSlots;
    if (!YondelFacilityInstallModel::Get().UnlockEquipmentLevel())
        co_return "Debugルーンセット : 武器強化施設が設置されていません！。武器強化施設を設置してください！";
    if (ItemInventoryModel::EquipmentLimit() < needEquipmentLimit)
        co_return Format(
            "Debugルーンセット : 装備倉庫が足りません。神装備倉庫を設置してください! : キャラクター数 * 2 : {0}",
            needEquipmentLimit);
    if (ItemInventoryModel::GoldLimit() <= tooLittleGold)
        co_return "Debug自動修練 : 目的レベルまでのゴールド倉庫が足りません。神ゴールド倉庫を設置してください!";

    // The largest shortfall of all worn items. Maximum awakenings of 12 and 15 fall short by 5 and
    // 2, so 5 is kept.
    std::uint32_t tryLimitBreakLevel = 0;
    for (const auto& character : run.characters) {
        const auto data = character->Data();
        if (!data) continue;
        const EquipmentInfos choice = EquipmentLimitBreakModel::GetCharacterEquipmentList(*data);
        for (std::uint32_t slot = 0; slot < ownSlots; ++slot) {
            const auto item = GetHighRarityEquipmentItem(slot, choice);
            if (!item) continue;
            if (IsEquipmentStorageFull(*item))
                co_return run.Closing(
                    "Debugルーンセット : 装備倉庫が足りません。神装備倉庫を設置してください! : 処理を中断します");
            if (!co_await Equip(run, character, slot, *item)) continue;
            const auto worn = ItemInventoryModel::GetCharacterEquipedItem(*character, std::uint8_t(slot));
            // An empty slot counts as having reached the target, so it asks for no limit breaks.
            const std::uint32_t awakening = worn ? worn->MaxAwakeningValue() : awakeningTarget;
            if (awakening < awakeningTarget)
                tryLimitBreakLevel = std::max(tryLimitBreakLevel, awakeningTarget - awakening);
        }
    }
    if (tryLimitBreakLevel > 0) {
        // Called once, after all the equipping, because it works on the whole run and not on a
        // single item.
        const std::string end = co_await BreakEquipmentLimits(run, static_cast<std::int32_t>(tryLimitBreakLevel));
        // Any text that doesn't begin with limitsBroken is kept as a failure. The boards are still
        // set up, as some items may already be high enough.
        if (!end.starts_with(limitsBroken)) run.NoteFailure(end);
    }

    for (std::size_t i = 0; i < run.characters.size(); ++i) {
        const Shared<CharacterInventoryInfo> character = run.characters[i];
        run.ShowProgress("Debugルーンセット", OrEmpty(character->Data()).name, i + 1, run.characters.size());
        for (std::uint32_t slot = 0; slot < ownSlots; ++slot) co_await SetUpBoard(run, character, slot);
        // Cleared after all slots of the character are done, so that values cached before the
        // boards changed aren't used any longer.
        character->ClearParameterInfoCache();
    }
    co_return run.Closing("Debugルーンセット工程は終了しました。内容はDebugConsoleに出力されています。");
}

} // namespace yondel
