/*
 * Switches the equipment page between the basic, auxiliary and display lists. Initialize stores
 * the character and SwitchList does the rest: it shows one list, hides the others, updates the
 * marks and passes the character to the visible list. The selected type outlives a trip to the
 * inventory, but otherwise falls back to Basic when the page disappears. The auxiliary mode is a
 * separate switch that stays as it is when lists change.
 */
#include "items/equipment/lists/ui_equipment_list_controller.h"

#include "boot/show_inventory.h"
#include "items/anima_accessories/accessories/ui_accessory_list.h"
#include "items/equipment/auxiliary/ui_auxiliary_equipment_list.h"
#include "items/equipment/lists/ui_basic_equipment_list.h"
#include "items/equipment/lists/ui_display_equipment_list.h"
#include "items/equipment/lists/ui_equip_select_list_window.h"
#include "items/equipment/lists/ui_standard_equipment_list.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/libraries/character_library_manager.h"
#include "ui/widgets.h"
#include "ui/window/if_open.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

using UIUtility::SetActive;

UIDisplayEquipmentList::Library LibraryOf(const CharacterInventoryInfo& character)
{
    return CharacterLibraryManager::GetCharacterEquipmentLibraryData(character.BaseCharacterCode());
}

} // namespace

UIEquipmentListController::UIEquipmentListController() = default;

void UIEquipmentListController::OnAppear() { SwitchList(selectType); }

void UIEquipmentListController::OnDisappear()
{
    // The flag is used up here: the disappearance caused by going to the inventory keeps the
    // selected list, and the next ordinary one resets it to Basic.
    if (!std::exchange(isShowEquipmentInventory, false)) selectType = DisplayListType::Basic;
}

void UIEquipmentListController::Initialize(const Shared<CharacterInventoryInfo>& character, bool isOperable)
{
    isOperability = isOperable;
    // Calling this again for the same character only sets up the current list anew. For another
    // character the selected list stays too, unless the auxiliary mode is on.
    if (std::exchange(characterInventoryInfo, character) != character) {
        if (isShowAuxiliaryEquipmentMode) selectType = DisplayListType::Basic;
        switchDisplayEquipmentViewButton->SetEnabled(UIDisplayEquipmentList::OffersChoice(LibraryOf(*character)));
    }
    SwitchList(selectType);
}

// If the list is visible already, it isn't switched off and on again, since it may be waiting for an answer.
void UIEquipmentListController::SwitchList(DisplayListType type)
{
    using enum DisplayListType;
    // Stored even when there is no character yet, so that Initialize later shows the list asked
    // for.
    selectType = type;
    if (!characterInventoryInfo) return;
    const Ref<Component> lists[] = {basicList, auxiliaryList, displayList};
    // The enum value is the index, so the array above must keep the order of DisplayListType.
    // Display is 2: entries 0 and 1 are hidden, and mark 2 is the one switched on.
    const auto shown = static_cast<std::size_t>(type);
    for (std::size_t i = 0; i < std::size(lists); ++i) {
        if (i != shown) SetActive(lists[i], false);
        // The layout may supply fewer marks than there are lists; the surplus lists then have
        // none.
        if (i < listMarks.size()) SetActive(listMarks[i], i == shown);
    }
    SetActive(lists[shown], true);
    SetActive(selectedAuxiliaryListMark, isShowAuxiliaryEquipmentMode);

    if (type == Basic) basicList->Setup(characterInventoryInfo, isOperability);
    if (type == Display) displayList->Setup(characterInventoryInfo, LibraryOf(*characterInventoryInfo));
    // The auxiliary list gets a callback to switch the mode itself, which does nothing once this
    // controller is gone.
    if (type == Auxiliary)
        auxiliaryList->Setup(characterInventoryInfo, isOperability, isShowAuxiliaryEquipmentMode,
            WhileAlive(*this, [this] { SwitchAuxiliaryEquipmentMode(); }));
}

void UIEquipmentListController::SwitchAuxiliaryEquipmentMode()
{
    isShowAuxiliaryEquipmentMode = !isShowAuxiliaryEquipmentMode;
    SetActive(selectedAuxiliaryListMark, isShowAuxiliaryEquipmentMode);
    // The list is told of the new mode directly; a full SwitchList isn't needed, as neither the
    // character nor the visible list changes.
    auxiliaryList->ApplyAuxiliaryEquipmentMode(isShowAuxiliaryEquipmentMode);
}

void UIEquipmentListController::OnEquipmentInventoryButtonClicked()
{
    constexpr auto tab = InventoryTabs::InventoryTabType::Equipment;
    // Must be set before the window closes, because OnDisappear reads it to decide whether the
    // selected list is kept.
    isShowEquipmentInventory = true;
    WindowManager::Close(WindowIndex::CharacterLibraryWindow);
    ShowInventory({.category = InventoryTabs::InventoryWindowCategory::Others,
        .type = tab,
        .onInventoryOpen = [](UIInventoryWindowBase& inventory) {
            inventory.ShowOnlySpecifiedTab({tab});
            inventory.ToggleTab(tab);
        }});
}

UIBasicEquipmentList& UIEquipmentListController::GetBasicEquipmentList() const { return *basicList; }

UIStandardEquipmentList& UIEquipmentListController::GetStandardEquipmentList() const
{
    return basicList->GetStandardEquipmentList();
}

UIAccessoryList& UIEquipmentListController::GetAccessoryList() const { return basicList->GetAccessoryList(); }

UIEquipmentSelectCell* UIEquipmentListController::GetEquipSelectCell(std::size_t index)
{
    const auto* window = IfOpen<UIEquipSelectListWindow>();
    return window ? window->GetCell(index) : nullptr;
}

} // namespace yondel
