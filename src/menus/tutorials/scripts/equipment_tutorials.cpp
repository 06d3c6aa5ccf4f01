/*
 * Teaches the board on which equipment is strengthened slot by slot. Both scripts build on a
 * shared helper that glides the board until a slot is in sight, has the player tap it and waits
 * for its dialog. One script then confirms and waits until the slot is open; the other cancels, so
 * that nothing is spent. Each checks the player's materials before it pauses input or shows a
 * slot, and ends early without them.
 */
#include "menus/tutorials/ui_tutorial_script.h"

#include "characters/menu/character_window.h"
#include "core/settings/game_config.h"
#include "engine/numbers.h"
#include "field/effects/effect_controller.h"
#include "field/objects/field_manager.h"
#include "items/equipment/board/board_parts.h"
#include "items/equipment/board/ui_equipment_board.h"
#include "items/equipment/board/ui_equipment_board_confirm_dialog.h"
#include "items/equipment/equipment_board_info.h"
#include "items/equipment/equipment_inventory_info.h"
#include "items/equipment/lists/ui_basic_equipment_list.h"
#include "items/equipment/lists/ui_equipment_info_cell.h"
#include "items/equipment/lists/ui_equipment_list_controller.h"
#include "items/equipment/lists/ui_standard_equipment_list.h"
#include "items/inventory/item_inventory_model.h"
#include "items/spending/gold_cost.h"
#include "menus/tutorials/tutorial_manager.h"
#include "player/user_flag_keys.h"
#include "resources/resources_manager.h"
#include "ui/widgets.h"

#include <cmath>

namespace yondel {

/// Leads to two slots on the board of a piece of equipment, and through the dialog of each.
class EquipmentBoardTutorial : public UITutorialScript {
protected:
    using Dialog = UIEquipmentBoardConfirmDialog;
    using Codes = std::vector<std::uint32_t>;

    static UIEquipmentBoard& Board() { return GetWindow<UIEquipmentBoard>(); }
    // Throws if the board has no item data or `codes` is empty. The scripts call it before they
    // take front() or back() of the same list.
    static BoardSlots SlotsOf(const Codes& codes)
    {
        const auto& item = Board().inventoryInfo;
        if (!item || !item->equipmentBoardInfo || codes.empty()) throw Error(ErrorKind::None, "no slots to show");
        return item->equipmentBoardInfo->SlotsOf(codes);
    }
    static bool HasMaterials(const BoardSlots& slots)
    {
        return std::ranges::all_of(MaterialsOf(slots), [](const ItemCountData& need) {
            const auto& [code, count] = need;
            // Code 0 is an empty entry and counts as met. With 2 of item 7 in stock, the needs {0,
            // 5} and {7, 2} are met, and {7, 3} is not.
            return code == 0 || ItemInventoryModel::Get().GetPossessionCount(code) >= count;
        });
    }

    RoutineOf<Ref<Dialog>> TapSlot(Vec3 position, std::uint32_t code, std::string textKey, float alpha)
    {
        constexpr float glide = 0.2f;
        constexpr float sightWidth = 1400, sightHeight = 500; // to each side, at the farthest zoom
        const Ref<UIEquipmentBoard> board = &Board();
        const Ref<UIEquipmentBoardSlot> slot = Ref(board->GetSlotObject(code))->FirstBelow<UIEquipmentBoardSlot>();
        // The position fits the layout's places. On a board that was arranged anew the slot may be elsewhere.
        const Vec3 place = slot->transform.LocalPosition(), seen = position + place;
        // `seen` is where the slot ends up relative to the middle of the view. With position (0,
        // -500), a slot at (0, 600) lands at (0, 100) and the position stays. A slot at (0, 1200)
        // would land at 700, beyond 500, so the board moves to (0, -1200) and has it in the
        // middle.
        if (std::abs(seen.x) > sightWidth || std::abs(seen.y) > sightHeight) position = -place;
        const float usual = std::exchange(board->PositionLerpSpeed, glide);
        // Restores the speed also if the script is broken off during the glide.
        Finally([board, usual] {
            if (board) board->PositionLerpSpeed = usual;
        });
        board->TargetMoveTo = position;
        co_await Pause();
        board->PositionLerpSpeed = usual;
        // Puts the board exactly at its goal, so the spotlight finds the slot at rest even if the
        // glide was not over.
        board->GetBoardTexture().transform.SetLocalPosition(position);
        co_await Spotlight(slot->Picture(), textKey, -300, alpha);
        slot->OnSlotClick();
        co_return co_await WaitFor<Dialog>();
    }
};

/// Begins when the player has installed the facility that strengthens equipment. The player opens two slots.
class UITutorialEquipStrengthening final : public EquipmentBoardTutorial {
    Routine Script() override
    {
        FieldManager::ForceSelfMoveStop(false);
        co_await Talk(0);
        co_await OpenBoard();
        co_await Talk(1);
        const BoardSlots slots = SlotsOf(slotCodes);
        const auto price = static_cast<std::uint32_t>(PriceOf(slots));
        // Compares the gold with the price of the whole list after the guild's discount. Leaving
        // here comes before input is paused, so there is nothing to undo.
        if (!HasMaterials(slots) || !ItemInventoryModel::Get().HasEnoughGold(
                                        GoldCost::LessGuildDiscount(price, &GuildPrivilegeData::equipEnhancement)))
            co_return;
        PauseInput();
        co_await Strengthen(equipmentBoardPos, slotCodes.front(), -350);
        co_await Talk(2);
        co_await Strengthen(equipmentBoardSecondPos, slotCodes.back(), -400);
        PauseInput(false);
        co_await Talk(3);
    }

    Routine OpenBoard()
    {
        const auto window = co_await ShowCharacterWindow();
        window->ToggleToEquipmentInfoTab(false);
        co_await WaitUntil([window] { return window->GetEquipmentListController(); });
        const Ref<UIEquipmentListController> lists = window->GetEquipmentListController();
        lists->SwitchToBasicEquipmentList();
        co_await Pause();
        lists->GetBasicEquipmentList().ResetScrollPosition();
        // Stops at the first character of the list that can be selected. If none can, the script
        // goes on with whoever is selected.
        for (const std::uint64_t code : playerCharacterCodeList)
            if (window->ChangeAndCheckSelectCharacter(code)) break;
        co_await Pause();
        const Ref<UIEquipmentInfoCell> cell = lists->GetStandardEquipmentList().GetEquipmentInfoCell();
        co_await Spotlight(cell->GetStrengthenButton(), "DIC_TUTORIAL_REINFORCE_EQUIP_10", -350);
        DisableMenuTutorials();
        // The end is sent before the board opens, so the tutorial counts as finished even if the
        // player turns out to lack materials or gold.
        TutorialManager::SendTutorialEnd(UserFlagKey::IndexTutorialMenuCharaEquipmentBoard);
        // The steps on the board wait for this dialog after a slot is tapped. With it switched off
        // they would wait in vain.
        Config::GetGameConfig().ShowSetRuneConfirmDialog = true;
        cell->OnClickEquipmentBoard();
        co_await WaitForWindow(WindowIndex::EquipmentBoard, 0);
    }

    Routine Strengthen(Vec3 position, std::uint32_t code, float height)
    {
        const auto dialog = co_await TapSlot(position, code, "DIC_TUTORIAL_REINFORCE_EQUIP_20", BackgroundAlpha);
        co_await Spotlight(dialog->GetConfirmButton(), "DIC_TUTORIAL_REINFORCE_EQUIP_30", height);
        // The listener stays on the board while the tutorial is open, longer than this routine
        // runs, so both share the holder. If no effect is made it stays empty, and the wait below
        // takes that as done.
        const auto effect = std::make_shared<Ref<EffectController>>();
        Board().onCreateEffect.Add(WhileOpen(), [effect](EffectController& made) { *effect = &made; });
        dialog->OnClickConfirm();
        // Waits for the slot rather than for its effect, since the player can have switched effects off.
        co_await WaitUntil([code] { return Board().inventoryInfo->equipmentBoardInfo->IsSlotOpen(code); });
        co_await Pause();
        co_await WaitUntil([effect] { return !Board().IsDrowLineing() && (!*effect || !(*effect)->IsPlaying()); });
        co_await Pause();
    }

    Field<std::vector<std::uint64_t>> playerCharacterCodeList{"playerCharacterCodeList"};
    // The player pays for all these slots, but taps only the first and the last.
    Field<Codes> slotCodes{"slotCodes", Codes{1, 2, 22, 24}};
    Field<Vec3> equipmentBoardPos{"equipmentBoardPos", Vec3(0, -500, 0)},
        equipmentBoardSecondPos{"equipmentBoardSecondPos", Vec3(0, -1300, 0)};
};

/// Shows the price of a rare piece's slots without opening any. Begins only when the player has the runes for
/// `slotCodes`.
class UITutorialHighRarityEquipStrengthening final : public EquipmentBoardTutorial {
    Routine Script() override
    {
        co_await WaitForWindow(WindowIndex::EquipmentBoard, 0);
        if (!HasMaterials(SlotsOf(slotCodes))) co_return;
        FieldManager::ForceSelfMoveStop(false);
        // TapSlot waits for the dialog, so it is switched on for this script and off again at the
        // end. For a player who already has it on, nothing changes.
        if (!Config::GetGameConfig().ShowSetRuneConfirmDialog) {
            Config::GetGameConfig().ShowSetRuneConfirmDialog = true;
            Finally([] { Config::GetGameConfig().ShowSetRuneConfirmDialog = false; });
        }
        // Sent before the slots are shown, so a script broken off later still counts as seen.
        SendEnd();
        PauseInput();
        co_await ShowSlot(0, equipmentBoardPos, slotCodes.front());
        // This slot is not part of the check for materials above. Its dialog is cancelled, so none
        // are needed.
        co_await ShowSlot(1, equipmentBoardSecondPos, secondSlotCodes);
        PauseInput(false);
        co_await Pause();
        co_await Talk(2);
    }

    Routine ShowSlot(int part, Vec3 position, std::uint32_t code)
    {
        co_await Pause();
        co_await Talk(part);
        const auto dialog = co_await TapSlot(position, code, "DIC_TUTORIAL_HIGH_RARITY_REINFORCE_EQUIP_10", 0);
        co_await Spotlight(dialog->GetCancelButton(), "DIC_TUTORIAL_HIGH_RARITY_REINFORCE_EQUIP_20", -400);
        dialog->OnClickCancel();
    }

    Field<Codes> slotCodes{"slotCodes", Codes{3, 59}};
    Field<std::uint32_t> secondSlotCodes{"secondSlotCodes", 61};
    // Offsets of the board and not places of slots, so they point the other way: the second one
    // brings a slot at (-2000, 2400) to the middle.
    Field<Vec3> equipmentBoardPos{"equipmentBoardPos", Vec3(0, -1400, 0)},
        equipmentBoardSecondPos{"equipmentBoardSecondPos", Vec3(2000, -2400, 0)};
};

// The shared base class has no script of its own and is not registered.
void RegisterEquipmentTutorials()
{
    RegisterFor<UITutorialEquipStrengthening>(WindowIndex::TutorialEquipStrengthening);
    RegisterFor<UITutorialHighRarityEquipStrengthening>(WindowIndex::TutorialHighRarityEquipStrengthening);
}

} // namespace yondel
