/*
 * Runs the page on which the player handles the auxiliary equipment of a character's worn items.
 * Setup and each inventory update go through Show, which makes a new model and refills the cells.
 * A click on a place reaches OnSelectIndex, which starts an unlock or opens the list of items for
 * that place. One list window has two uses, and `selecting` tells them apart: it is set while the
 * player chooses for a place, and empty while the window only shows what fits.
 */
#include "items/equipment/auxiliary/ui_auxiliary_equipment_list.h"

#include "battle/formations/battle_power_notification_model.h"
#include "core/object_helpers.h"
#include "items/equipment/auxiliary/ui_auxiliary_equipment_unlock_index_dialog.h"
#include "items/equipment/lists/ui_equip_select_list_window.h"
#include "masterdata/helpers/item_table_helper.h"
#include "menus/tutorials/tutorial_manager.h"
#include "player/user_flag_keys.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

void CloseEquipSelectListWindow() { WindowManager::Close(WindowIndex::UIEquipSelectListWindow); }

// True if the player has at least one of an item, other than gold, that some place costs. The
// required amount does not matter here.
bool HasAuxiliaryEquipmentSlotUnlockItem()
{
    return std::ranges::any_of(Master().PartialData->AuxiliaryEquipmentCostTable, [](const auto& row) {
        return std::ranges::any_of(row.costs, [](const ItemCountData& cost) {
            const auto owned = ItemInventoryModel::Get().FindStackItem(cost.code);
            return owned && owned->Count > 0 && !DataUtility::IsGold(cost.code);
        });
    });
}

void OfferTutorial()
{
    const auto& tutorials = TutorialManager::GetInstance();
    const std::string_view key = UserFlagKey::IndexTutorialMenuAuxiliaryEquip;
    // Show comes here on each inventory update, so the search through the cost table runs last,
    // and only until the tutorial has ended.
    if (tutorials && !TutorialManager::IsTutorialEnd(key) && HasAuxiliaryEquipmentSlotUnlockItem())
        tutorials->StartMenuTutorial(key);
}

} // namespace

void UIAuxiliaryEquipmentList::OnAppear()
{
    Hear(ItemInventoryModel::Get().OnUpdateCharacterInventoryInfo, [this] {
        if (model) Show(model->character);
    });
    // If Setup has not run yet there is no model, and this call does nothing.
    if (isOperability) ShowEquippableAuxiliaryList();
}

void UIAuxiliaryEquipmentList::OnDisappear()
{
    selecting.reset();
    CloseEquipSelectListWindow();
}

void UIAuxiliaryEquipmentList::Setup(const Shared<CharacterInventoryInfo>& character, bool isOperable,
    bool isAuxiliaryEquipmentMode, std::function<void()> onSelectListClose)
{
    // An open choice belongs to a place of the old character. `selecting` is set only by clicks on
    // cells that Show has filled, so a model exists whenever it has a value.
    if (selecting && character != model->character) CloseEquipSelectListWindow();
    isOperability = isOperable;
    isShowAuxiliaryEquipmentMode = isAuxiliaryEquipmentMode;
    onSelectListCloseButtonClicked = std::move(onSelectListClose);
    Show(character);
}

void UIAuxiliaryEquipmentList::Show(Shared<CharacterInventoryInfo> character)
{
    // This destroys the old model. The character may come from that very model, so the parameter
    // is taken by value to keep it alive.
    model.emplace(character);
    std::uint32_t slot = 0;
    slotCells.Refill(slotsTableRoot, slotCellTemplate, model->SlotModels,
        [&](UIAuxiliaryEquipmentSlotCell& cell, const AuxiliaryEquipmentSlotModel& places) {
            // SlotModels was built in the order of Equipments, so one counter serves both. The
            // click handler copies it, and each cell keeps its own slot number.
            cell.Setup(ItemTableHelper::GetItem(character->Equipments[slot].itemcode), places,
                [this, slot](std::uint32_t index) { OnSelectIndex({slot, index}); });
            ++slot;
        });
    // An update can arrive while the player is choosing, so the refilled cells need their mark
    // again.
    SetSelectingIndex(selecting);
    if (!isOperability) return;
    OfferTutorial();
    ShowEquippableAuxiliaryList();
}

void UIAuxiliaryEquipmentList::ApplyAuxiliaryEquipmentMode(bool isOn)
{
    isShowAuxiliaryEquipmentMode = isOn;
    // Must come first: ShowEquippableAuxiliaryList returns at once while a place is selected.
    SetSelectingIndex({});
    if (isOn)
        ShowEquippableAuxiliaryList();
    else
        CloseEquipSelectListWindow();
}

// Does nothing while the player chooses an item for a place: the choice uses the same window.
void UIAuxiliaryEquipmentList::ShowEquippableAuxiliaryList()
{
    if (!isShowAuxiliaryEquipmentMode || !model || selecting) return;
    UIEquipSelectListWindow::OpenFor(WhileHearing(), {.selectableEquipments = model->GetSelectableEquipment(),
                                                         .isAuxiliary = true,
                                                         .isOnlyShowEquipmentInfo = true,
                                                         .onClickClose = onSelectListCloseButtonClicked});
}

void UIAuxiliaryEquipmentList::SetSelectingIndex(std::optional<Place> place)
{
    selecting = place;
    // Only the cell of the chosen slot gets an index; the others get none, which removes their
    // marks.
    for (std::uint32_t slot = 0; slot < slotCells.size(); ++slot)
        slotCells[slot].SetSelectingIndex(place && place->slot == slot ? std::optional(place->index) : std::nullopt);
}

void UIAuxiliaryEquipmentList::OnSelectIndex(Place place)
{
    // One request at a time: until it ends, the model may still show the places as they were
    // before the change.
    if (!isOperability || !request.Done()) return;
    if (model->SlotModels.at(place.slot).Indexes.at(place.index).IsLock())
        UnlockIndex(place.slot);
    else
        SelectEquipment(place);
}

void UIAuxiliaryEquipmentList::SelectEquipment(Place place)
{
    // No item means that the player takes the current one out, which is sent as code 0.
    const auto select = [this, place](const Shared<EquipmentInventoryInfo>& item) {
        CloseEquipSelectListWindow();
        request = StartRoutine(ChangeEquipment(place, item ? item->ItemCode : 0));
    };
    // Set before the window opens, so that an inventory update does not replace the choice with
    // the list of everything that fits.
    SetSelectingIndex(place);
    UIEquipSelectListWindow::OpenFor(
        WhileHearing(), {.currentArmorParam = model->GetCurrentEquipmentAuxiliaryArmorParam(place.slot, place.index),
                            .selectableEquipments = model->GetSelectableEquipment(place.slot),
                            .isAuxiliary = true,
                            .onSelectEquipment = WhileAlive(WhileHearing(), select),
                            .onClosed = WhileAlive(WhileHearing(), [this] { OnEquipSelectListWindowClose(); })});
}

void UIAuxiliaryEquipmentList::OnEquipSelectListWindowClose()
{
    SetSelectingIndex({});
    // The general list uses the same window, so it opens one frame after the close. It checks
    // `selecting` and the mode again then, as both may have changed.
    if (object.Active()) DelayNextFrame(*this, [this] { ShowEquippableAuxiliaryList(); });
}

Routine UIAuxiliaryEquipmentList::ChangeEquipment(Place place, std::uint64_t itemCode)
{
    // Read before the wait, during which an inventory update may replace the model.
    const std::uint32_t serial = model->character->Serial;
    // This value stands if the item has left the inventory: nothing is sent, and the player gets
    // the failure message.
    std::optional<std::uint32_t> result = enum_result_state::error_less_item;
    if (itemCode == 0 || ItemInventoryModel::Get().HasItem(itemCode))
        result = co_await model->RequestChangeEquipment(place.slot, place.index, itemCode);
    // Neither a reply nor a visible change has come, so the outcome is unknown and no message is
    // shown.
    if (!result) co_return;
    if (*result != enum_result_state::success) co_return Tell("DIC_EQUIP_AUXILIARY_CHANGE_REQUEST_FAILD");
    BattlePowerNotificationModel::Instance().NotifyCharacter(serial);
    ShowEquippableAuxiliaryList();
}

void UIAuxiliaryEquipmentList::UnlockIndex(std::uint32_t slot)
{
    const auto unlock = model->CreateUnlockIndexModel(slot);
    if (!unlock) return;
    // The handler carries its own copy of the unlock model, since the page may remake its model
    // while the dialog is open.
    const std::function<void()> start =
        WhileAlive(WhileHearing(), [this, unlock] { request = StartRoutine(Unlock(*unlock)); });
    WindowManager::CreateAndOpen<&UIAuxiliaryEquipmentUnlockIndexDialog::Setup>(*unlock, start);
}

// Takes the model by value so that the routine owns it during the wait, whatever happens to the
// handler that started it.
Routine UIAuxiliaryEquipmentList::Unlock(AuxiliaryEquipmentUnlockIndexModel unlock)
{
    const auto result = co_await unlock.Request();
    if (!result) co_return;
    if (*result != enum_result_state::success) co_return Tell("DIC_EQUIP_AUXILIARY_UNLOCK_INDEX_REQUEST_FAILD");
    ShowEquippableAuxiliaryList();
}

} // namespace yondel
