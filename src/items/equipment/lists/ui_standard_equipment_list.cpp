/*
 * Shows a character's worn equipment in up to two cells and runs the exchange of an item. A tap on
 * a cell covers the other cells and opens the selection list; a chosen item leads to a
 * confirmation dialog, and confirming closes the list. When the list disappears, for whatever
 * reason, the covers are removed and the release is reported through OnSelfReleased.
 */
#include "items/equipment/lists/ui_standard_equipment_list.h"

#include "characters/menu/character_window.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "items/equipment/lists/ui_equip_change_confirm_dialog.h"
#include "items/equipment/lists/ui_equip_select_list_window.h"
#include "items/equipment/worn_equipment.h"
#include "items/inventory/item_inventory_model.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

using Equipment = Shared<EquipmentInventoryInfo>;
constexpr auto selectList = WindowIndex::UIEquipSelectListWindow;

void CloseEquipSelectListWindow() { WindowManager::Close(selectList); }

} // namespace

void UIStandardEquipmentList::OnAppear()
{
    // The character is unchanged here, so Setup refreshes the cells without calling Release, and
    // an open choice stays open.
    Hear(ItemInventoryModel::Get().OnUpdateEquipmentInventoryInfo, [this] { Setup(characterInfo, isOperability); });
}

void UIStandardEquipmentList::Setup(const Shared<CharacterInventoryInfo>& character, bool isOperable)
{
    constexpr std::size_t slotCount = 2;
    if (!character) return;
    if (characterInfo && character != characterInfo) Release(); // the open choice is for another character
    characterInfo = character;
    isOperability = isOperable;
    const auto worn = WornEquipmentInOrder(*character);
    // More items than slots leave the cells as they were.
    if (worn.size() > slotCount) return;
    std::uint8_t slot = 0;
    cells.Refill(cellRoot, equipmentInfoCellBase, worn, [&](UIEquipmentInfoCell& cell, const Equipment& item) {
        // Slot numbers follow the order of the worn items: the first cell gets 0, the second 1.
        // This relies on the cells being filled in that order.
        cell.SetUp(item, characterInfo, slot++);
        cell.SetButtonActive(isOperable);
        cell.onTapChangeEquipment = std::bind_front(&UIStandardEquipmentList::ShowEquipSelectListArea, this);
        cell.onTapLimitBreak = std::bind_front(&UIStandardEquipmentList::ShowEquipLimitBreakMaterialListArea, this);
        cell.onTapBlockFilter = [this] { OnTapBlockFilter(); };
        cell.onTapStrengthenEquipment = CloseEquipSelectListWindow;
    });
}

void UIStandardEquipmentList::ShowEquipSelectListArea(UIEquipCell& cell)
{
    SoundManager::OneShotSE(Sound::SEID::WindowOpen);
    SetBlockFilter(&cell);
    OnSelected();
    // If the list is open already, the covers are updated but no second window is opened.
    if (WindowManager::IsActiveWindow(selectList)) return;

    // The item, slot and wearer are copied, so the dialog still concerns the tapped cell even if
    // the cells are refilled while the list is open.
    const auto confirm = [worn = cell.EquipInfo(), slot = cell.Slot(), wearer = characterInfo](const Equipment& item) {
        WindowManager::CreateAndOpen<UIEquipChangeConfirmDialog>([=](UIEquipChangeConfirmDialog& dialog) {
            dialog.SetUp(worn, item, slot, wearer);
            dialog.confirmCallback = CloseEquipSelectListWindow;
        });
    };
    // Both flags of the Choice stay false, so the window shows its title for choosing and no
    // remove button.
    UIEquipSelectListWindow::OpenFor(WhileHearing(),
        {.currentArmorParam = cell.EquipInfo()->NowArmorParam(),
            .selectableEquipments =
                ItemInventoryModel::Get().GetCharacterSelectableEquipment(*characterInfo, cell.Slot(), true),
            .onSelectEquipment = confirm,
            .onClosed = WhileAlive(*this, [this] { OnSelectListClosed(); })});
}

void UIStandardEquipmentList::OnSelectListClosed()
{
    ResetCellsFilter();
    OnSelfReleased();
}

void UIStandardEquipmentList::ShowEquipLimitBreakMaterialListArea(UIEquipCell& cell)
{
    SoundManager::OneShotSE(Sound::SEID::WindowOpen);
    // Closing the list removes the covers through OnSelectListClosed, so it has to come before
    // they are put on.
    CloseEquipSelectListWindow();
    SetBlockFilter(&cell);
}

void UIStandardEquipmentList::OnTapBlockFilter()
{
    Release();
    if (auto* window = CharacterWindow::Active()) window->SetupCharacterLists(false);
    // After a tap on limit break no selection list is open whose onClosed could report the
    // release, so it is reported here.
    OnSelfReleased();
}

void UIStandardEquipmentList::Release()
{
    ResetCellsFilter();
    CloseEquipSelectListWindow();
}

// A null selection matches no cell, so all of them are covered.
void UIStandardEquipmentList::Disable() { SetBlockFilter(nullptr); }

void UIStandardEquipmentList::SetBlockFilter(const UIEquipCell* selected)
{
    for (const auto& cell : cells)
        if (cell.Get() != selected) cell->BlockFilterOn();
}

void UIStandardEquipmentList::ResetCellsFilter()
{
    for (const auto& cell : cells)
        if (cell) cell->ResetFilter();
}

} // namespace yondel
