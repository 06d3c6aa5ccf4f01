/*
 * Shows the characters whose equipment needs one material and leads on to the craft window. Setup
 * stores the base codes that belong to the material and then selects a tab. The tab callback
 * filters the codes, turns them into cell data and fills the grid. A tap on an owned character
 * looks the hero up again and passes it to the smithing model, together with a callback that
 * closes this window.
 */
#include "items/smithing/forge/ui_equip_smithing_from_material_window.h"

#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/libraries/character_library_manager.h"
#include "items/smithing/forge/equip_smithing_model.h"
#include "items/smithing/synthesis/synthesis_model.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/equipment_table_helper.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"

namespace yondel {

using Window = UIEquipSmithingFromMaterialSelectCharacterWindow;
using UIUtility::SetActive;

void UIEquipSmithingFromMaterialSelectCharacterCell::Setup(
    const SpeciesPlace<CellData>& place, std::function<void()> onClick)
{
    using enum CharacterStatus;
    // A place without an entry gets default data with the status NonPossession. The next line then
    // drops the action, so headings and gaps ignore taps.
    const CellData data = place.entry.value_or(CellData());
    actionOnClickCell = data.characterStatus == Possession ? std::move(onClick) : nullptr;
    // Set before the early return, because a heading has text but no entry. Other places clear the
    // label.
    headerLabel->SetText(place.heading ? TextOf(Format("DIC_SPECIES_TYPE_{0}", *place.heading)) : "");
    SetActive(container, place.entry.has_value());
    if (!place.entry) return;
    // An unknown character gets an empty icon under the default mask. One that the player merely
    // lacks is shown, but under the disable mask.
    if (data.characterStatus == Unknown)
        icon->Clear();
    else
        icon->Show(data.characterData);
    SetActive(defaultIconMask, data.characterStatus == Unknown);
    SetActive(disableMask, data.characterStatus == NonPossession);
    badgeController->SetVisible(data.badgeType != UINotificationBadge::BadgeType::None);
    if (auto* badge = badgeController->Badge()) badge->SetType(data.badgeType);
}

void Window::OnCreate()
{
    tabs.Connect(*this, {heroTabToggle, beastTabToggle}, [this](TabType tab) { DrawCharacterList(tab); });
}

void Window::Setup(Row<StackItem> material)
{
    targetMaterialIcon->Show(*material);
    targetMaterialItemLabel->SetText(std::string(material->name));
    baseCodes = EquipProductMaterialTableHelper::GetCharacterBaseCodeFromMaterialType(material->materialType);
    // True for an empty list too, so a material without characters opens the beast tab. With one
    // hero among three monsters the hero tab opens.
    const bool hasNoHero =
        std::ranges::all_of(baseCodes, [](auto code) { return CharacterTableHelper::IsMonster(code); });
    tabs.Select(hasNoHero ? TabType::Beast : TabType::Hero);
}

// Ownership is checked first, and only an owned character gets a computed badge.
Window::Cell::CellData Window::MakeCellData(std::uint64_t baseCode)
{
    using enum Cell::CharacterStatus;
    if (const auto owned = ItemInventoryModel::Get().GetCharacterFromBase(baseCode))
        return {owned->Data(), Possession,
            EquipSmithingModel::Get().CreateEquipSmithingBadgeType(EquipSmithingCharacterPositionInfo(*owned))};
    const auto& library = CharacterLibraryManager::GetInstance();
    const auto entry = library ? library->FindCharacter(baseCode) : std::nullopt;
    // A character that isn't owned counts as unknown only if it is a monster and its library entry
    // says so. Heroes, and monsters without an entry, become NonPossession.
    const bool isUnknown =
        CharacterTableHelper::IsMonster(baseCode) && entry && entry->Status == LibraryDataStatus::Unknown;
    return {CharacterTableHelper::GetBaseCharacterData(baseCode), isUnknown ? Unknown : NonPossession};
}

void Window::DrawCharacterList(TabType tab)
{
    std::vector<Cell::CellData> characters;
    for (const std::uint64_t code : baseCodes) {
        // Skips the code unless its kind matches the tab: monsters on the beast tab, heroes on the
        // other.
        if (CharacterTableHelper::IsMonster(code) != (tab == TabType::Beast)) continue;
        // Codes without master data are dropped here, so the lambdas below can dereference
        // characterData. Characters marked ungetable are left out even if the player owns them.
        if (const auto data = MakeCellData(code); data.characterData && !data.characterData->ungetable)
            characters.push_back(data);
    }
    const auto speciesOf = [](const Cell::CellData& data) { return data.characterData->species; };
    // The place is captured by value because the tap comes after this call has returned. Reading
    // its entry there is valid, since a cell without an entry keeps no action.
    const auto show = [this](Cell& cell, const SpeciesPlace<Cell::CellData>& place) {
        cell.Setup(place, [this, place] { OpenCreateEquipmentWindow(place.entry->characterData->baseCharacterCode); });
    };
    cells.Fill(tableView, cellPrefab, SpeciesGrid(characters, speciesOf, tableView->Columns(), true), show);
    emptyMessageLabel->SetText(!characters.empty() ? ""
                               : tab == TabType::Hero
                                   ? TextOf("DIC_EQUIP_SMITHING_FROM_MATERIAL_CHARACTER_LIST_EMPTY_HERO")
                                   : TextOf("DIC_EQUIP_SMITHING_FROM_MATERIAL_CHARACTER_LIST_EMPTY_BEAST"));
}

void Window::OpenCreateEquipmentWindow(std::uint64_t baseCode)
{
    // The grid holds the state from when it was drawn, so the hero is fetched anew and a missing
    // one ends the tap silently.
    const auto hero = ItemInventoryModel::Get().GetCharacterFromBase(baseCode);
    if (!hero) return;
    if (SynthesisModel::Get().IsInventorySynthesisMode) return Tell("DIC_EQUIP_SMITHING_NOT_FROM_SYNTHESIS_MODE");
    EquipSmithingModel::Get().OpenAndSetupEquipSmithingCraftWindow(
        EquipSmithingCharacterPositionInfo(*hero), WhileAlive(*this, [this] { Close(); }));
}

} // namespace yondel
