/*
 * Fills the detail window for one row of equipment master data, with a tab each for description,
 * status and skills, and leads on to its equipment board and the smithy. ShowItem stores the row,
 * fills the widgets and runs ShowSmithing before ShowTab, because the tabs choose between the
 * materials and cantProduceObj by canProduce. While the smithy is open, Initialize keeps the row
 * shown so far in cacheData, and OnDisappear puts it back.
 */
#include "items/libraries/ui_equipment_library_detail_window.h"

#include "items/equipment/board/ui_equipment_board.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/skills/ui_skill_info_cell.h"
#include "items/smithing/forge/equip_smithing_model.h"
#include "items/smithing/forge/material_windows.h"
#include "items/smithing/synthesis/synthesis_model.h"
#include "items/smithing/synthesis/ui_item_synthesis_window.h"
#include "masterdata/helpers/character_table_helper.h"
#include "ui/dialog/notices.h"
#include "ui/widget/grey_button.h"
#include "ui/widget/ui_text_analysis.h"
#include "ui/widgets.h"
#include "ui/window/if_open.h"
#include "ui/window/window_manager.h"

namespace yondel {

using UIUtility::SetActive;

namespace {

/// The player's character that can wear the item; of several the one with the highest rarity.
Shared<CharacterInventoryInfo> BestWearerOf(const ItemData& item)
{
    const auto owned = ItemInventoryModel::Get().GetCharactersFromBase(item.equipBaseCharacterCode);
    // Among equal rarities max_element keeps the first, so 3, 5, 5 gives the second character.
    const auto best = std::ranges::max_element(owned, {}, [](const auto& one) { return OrEmpty(one->Data()).rarity; });
    // With no owned character the search returns end, which must not be dereferenced.
    return best == owned.end() ? nullptr : *best;
}

// Falls back to the master data of the base character, so the materials can be listed even if the
// player owns no wearer.
EquipSmithingCharacterPositionInfo SmithingOf(const ItemData& item)
{
    if (const auto wearer = BestWearerOf(item)) return EquipSmithingCharacterPositionInfo(*wearer);
    return EquipSmithingCharacterPositionInfo(CharacterTableHelper::GetBaseCharacterData(item.equipBaseCharacterCode));
}

} // namespace

UIEquipmentLibraryDetailWindow::UIEquipmentLibraryDetailWindow() = default;

void UIEquipmentLibraryDetailWindow::Open(const ItemData& item)
{
    WindowManager::CreateAndOpen<Self>([row = Row(&item)](Self& window) { window.Initialize(*row); });
}

void UIEquipmentLibraryDetailWindow::OnCreate()
{
    tabs.Connect(*this, toggles, [this](Tab tab) { ShowTab(tab); });
}

void UIEquipmentLibraryDetailWindow::OnAppear()
{
    using enum WindowIndex;
    using Menu = FieldMenuTemporarilyHideInfo;
    tabs.Select(Tab::Description);
    // Over the smithy's craft window the blur and the other windows are left as they are.
    if (WindowManager::IsActiveWindow(EquipSmithingCraftWindow)) return;
    BlurWhileOpen();
    HideWhileOpen({{FieldMenu, Menu::HideFieldUIElements}, {FieldMenu, Menu::ForceCloseFieldMenuBar}, GameMenu,
        CharacterWindow, PurchaseConfirmDialog1, PackItemDetailWindow});
}

void UIEquipmentLibraryDetailWindow::OnDisappear()
{
    // Cleared before ShowItem, because ShowSmithing keeps the create button hidden while the flag
    // is set. The exchange empties cacheData, so a row is restored only once.
    isOpenEquipSmithingWindow = false;
    if (const auto before = std::exchange(cacheData, {})) ShowItem(*before);
}

void UIEquipmentLibraryDetailWindow::Initialize(const ItemData& item)
{
    isOpenEquipSmithingWindow = WindowManager::IsActiveWindow(WindowIndex::EquipSmithingCraftWindow);
    // Must read itemData before ShowItem overwrites it. Without the smithy the cache is emptied
    // and OnDisappear restores nothing.
    cacheData = isOpenEquipSmithingWindow ? itemData : nullptr;
    ShowItem(item);
}

void UIEquipmentLibraryDetailWindow::ShowItem(const ItemData& item)
{
    itemData = &item;
    itemIcon->Show(item);
    itemNameLabel->SetText(std::string(item.name));
    itemDescription->SetText(UITextAnalysis::Analysis(item.description));
    for (const auto& row : statRows) row->ShowValue(*item.baseParam);
    ShowSmithing();
    // The tab stays the same but its content belongs to the previous item, so it is filled again.
    ShowTab(tabs.Current());
}

// For an item that can't be produced it returns before touching the material cells; they keep
// their old content, and ShowTab hides smithingMaterials.
void UIEquipmentLibraryDetailWindow::ShowSmithing()
{
    canProduce = EquipSmithingModel::CheckCanProduce(itemData->equipBaseCharacterCode, itemData->code);
    SetActive(createEquipmentButton, canProduce && !isOpenEquipSmithingWindow &&
                                         !WindowManager::IsActiveWindow(WindowIndex::EquipmentSynthesisWindow) &&
                                         !WindowManager::IsActiveWindow(WindowIndex::PackItemDetailWindow));
    if (!canProduce) return;
    // Has to come before UpdateCreateButtonLook, which leaves a disabled button alone.
    createEquipmentButton->SetEnabled(bool(BestWearerOf(*itemData)));
    UpdateCreateButtonLook();
    const EquipSmithingCharacterPositionInfo smithing = SmithingOf(*itemData);
    // With 5 cells and 3 material infos, cells 0 to 2 are filled and cells 3 and 4 hidden. Infos
    // beyond the last cell are not shown.
    for (std::size_t place = 0; place < smithingMaterialTypeCells.size(); ++place) {
        SetActive(smithingMaterialTypeCells[place], place < smithing.MaterialInfos.size());
        if (place < smithing.MaterialInfos.size())
            smithingMaterialTypeCells[place]->SetupBaseInfo(smithing.MaterialInfos[place]);
    }
}

void UIEquipmentLibraryDetailWindow::UpdateCreateButtonLook()
{
    // The button is disabled when the player owns no wearer. Otherwise it is grey while the
    // facility check fails or inventory synthesis is in progress.
    if (canProduce && createEquipmentButton->Enabled())
        GreyButton(createEquipmentButton, !EquipSmithingModel::Get().ValidateFacilityFunction(false) ||
                                              SynthesisModel::Get().IsInventorySynthesisMode);
}

void UIEquipmentLibraryDetailWindow::TemporirityDisplay(bool show)
{
    FieldWindow::TemporirityDisplay(show);
    // The facility or the synthesis mode may have changed in the meantime, so the grey look is
    // worked out again.
    UpdateCreateButtonLook();
}

void UIEquipmentLibraryDetailWindow::ShowTab(Tab tab)
{
    SetActive(description, tab == Tab::Description);
    SetActive(statuses, tab == Tab::Status);
    SetActive(skills, tab == Tab::Skill);
    // Description and Status both show either the materials or cantProduceObj; Skill shows
    // neither.
    SetActive(smithingMaterials, tab != Tab::Skill && canProduce);
    SetActive(cantProduceObj, tab != Tab::Skill && !canProduce);
    if (tab == Tab::Skill)
        SetActive(noSkill, !ShowEquipmentSkills(skillCells, skillGrid, skillInfoCellTemplate, OrEmpty(itemData)));
}

void UIEquipmentLibraryDetailWindow::OnClickEquipmentBoard()
{
    // The board takes an inventory entry, so one is built from the master row; the player needn't
    // own the item.
    const auto equipment = Shared<EquipmentInventoryInfo>::Make(itemData->code, 1u);
    equipment->UpdateEquipmentBoardInfo(
        itemData->enhance->equipmentBoardCode, 0, itemData->enhance->recommendation, {}, {});
    WindowManager::CreateAndOpen<&UIEquipmentBoard::Set>(equipment);
}

void UIEquipmentLibraryDetailWindow::OpenEquipmentSmithingWindow()
{
    if (SynthesisModel::Get().IsInventorySynthesisMode) return Tell("DIC_EQUIP_SMITHING_NOT_FROM_SYNTHESIS_MODE");
    // The callback captures this window, so WhileAlive keeps it from running after the window is
    // gone.
    const auto onSetup = WhileAlive(*this, [this] {
        if (auto* synthesis = IfOpen<UIItemSynthesisWindow>(WindowIndex::ItemSynthesisWindow))
            synthesis->ClearClose(true);
        Close();
    });
    EquipSmithingModel::Get().OpenAndSetupEquipSmithingCraftWindow(
        SmithingOf(*itemData), onSetup, WindowIndex::EquipmentLibraryDetailWindow);
}

} // namespace yondel
