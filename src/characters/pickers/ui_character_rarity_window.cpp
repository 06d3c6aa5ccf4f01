/*
 * Shows the forms of a character that the player has opened, across all its styles, and on request
 * the owned costumes, as cells in one grid. Setup finds the styles by base code and adds a cell
 * for each form up to the opened rarity, then the costumes. Taps leave through events. Close
 * clears these together with the cells, so listeners must be added again for each use.
 */
#include "characters/pickers/ui_character_rarity_window.h"

#include "characters/cells/character_cells.h"
#include "characters/character_display.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/libraries/character_library_manager.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/person_table_helper.h"
#include "ui/layout/cell_list.h"
#include "ui/widgets.h"

namespace yondel {

void UICharacterRarityWindow::Setup(const CharacterLibraryData& entry, bool showCostume)
{
    UIUtility::DeleteObjects(cells);
    const std::uint64_t code = OrEmpty(entry.LibraryData).code;
    auto styles = CharacterTableHelper::GetBaseCharacterCodeListByOriginalBaseCode(code);
    // A character without listed styles counts as its own single style.
    if (styles.empty()) styles = {code};
    const auto& library = CharacterLibraryManager::GetInstance();
    for (const std::uint64_t style : styles) {
        // The given entry is used for its own code, and other styles are looked up. Those that the
        // library doesn't know are skipped.
        const auto known = style == code ? entry : library ? library->FindCharacter(style) : std::nullopt;
        if (!known) continue;
        // With an opened rarity of 4, forms of rarity 3 and 4 get a cell and one of rarity 5
        // doesn't. A form that can't be shown closes the whole window, and no costumes are added.
        for (const auto& form : FormsOf(style))
            if (std::cmp_less_equal(form->rarity, known->OpenedRarity) && !AddForm(*form)) return Close();
    }
    if (showCostume) AddCostumes(code);
    CellList<UICharacterCellSmall>::ShowFromStart(*grid);
}

bool UICharacterRarityWindow::AddForm(const CharacterData& form)
{
    auto gender = static_cast<std::uint32_t>(form.gender);
    // Such a form has no gender of its own, so it takes that of the player's character with the
    // same base code. Without one there is nothing to draw, and the caller is told before a cell
    // is made.
    if (form.gender == GENDER::UNDECIDED) {
        const auto owned = ItemInventoryModel::Get().GetCharacterFromBase(form.baseCharacterCode);
        if (!owned) return false;
        gender = static_cast<std::uint32_t>(OrEmpty(owned->Data()).gender);
    }
    UICharacterCellSmall& cell = cellTemplate.Make(&grid->transform);
    cells.emplace_back(&cell.object);
    if (auto* icon = cell.ItemDataIcon()) icon->ShowLevel(false);
    cell.Setup(MakeDummyCharacterInfo(form.code, gender),
        {.toggleGroup = 4, .onTap = [this](UICharacterCellBase& tapped) {
             const CharacterData& data = OrEmpty(tapped.CharacterInfo()->Data());
             tapped.SetSelected(false); // so that it can be tapped again after a refusal
             OnTapCell(IYondelItemData(data).Icon);
             OnTapCharacter(data);
         }});
    cell.SetStaminaContainer(false);
    cell.UpdateIconShowStatus(InventoryFilterModel::eIconDisp::Off);
    return true;
}

void UICharacterRarityWindow::AddCostumes(std::uint64_t baseCharacterCode)
{
    for (const auto& costume : CostumeTableHelper::GetDataListFromBaseCode(baseCharacterCode)) {
        if (!ItemInventoryModel::IsPossenssion(
                enum_item_code_token::costume, costume->flagIndex, static_cast<std::uint32_t>(costume->flagBitCount)))
            continue;
        UIItemDataIcon& icon = iconTemplate.Make(&grid->transform);
        cells.emplace_back(&icon.object);
        icon.ShowCollider(true);
        icon.SetupOnlyIcon(OrEmpty(costume->icon));
        // Copies the code, because the tap comes long after the loop variable is gone.
        icon.onClick.Add(*this, [this, code = costume->code] { OnTapCostumeCell(code); });
    }
}

void UICharacterRarityWindow::Close()
{
    FieldWindow::Close();
    ClearAction();
    OnTapCell.Clear();
    OnTapCharacter.Clear();
    OnTapCostumeCell.Clear();
    UIUtility::DeleteObjects(cells);
}

} // namespace yondel
