/*
 * Fills a grid with the library's equipment for one character, one equip position at a time.
 * Initialize stores the character code and selects a tab; the callback connected in OnCreate then
 * runs Load for the position of that tab. A tap on a cell opens the detail window of its item.
 */
#include "items/libraries/characters/ui_character_equipment_library.h"

#include "characters/cells/ui_character_cell.h"
#include "items/libraries/character_library_manager.h"
#include "items/libraries/ui_equipment_library_detail_window.h"
#include "ui/widgets.h"

namespace yondel {

void UICharacterEquipmentLibrary::OnCreate()
{
    tabs.Connect(*this, toggles,
        [this](Tab tab) { Load(tab == Tab::Main ? EQUIPPED_POSITION::WEAPON_RIGHT : EQUIPPED_POSITION::WEAPON_LEFT); });
}

void UICharacterEquipmentLibrary::Initialize(std::uint64_t characterCode)
{
    // std::exchange stores the new code before the tab is selected, because Load reads
    // currentCode. The same code keeps the current tab, another one starts at Main.
    tabs.Select(std::exchange(currentCode, characterCode) == characterCode ? tabs.Current() : Tab::Main);
}

void UICharacterEquipmentLibrary::Load(EQUIPPED_POSITION position)
{
    auto entries = CharacterLibraryManager::GetCharacterEquipmentLibraryData(currentCode);
    std::erase_if(entries, [=](const CharacterLibraryData& entry) {
        return OrEmpty(entry.Data.As<ItemData>()).equipPosition != position;
    });
    cells.Fill(grid, cellTemplate, entries, [this](UICharacterCell& cell, const CharacterLibraryData& entry) {
        cell.Initialize(entry);
        cell.OnShowDetailWindow.SetOnly(*this, [](const CharacterLibraryData& tapped) {
            UIEquipmentLibraryDetailWindow::Open(*tapped.Data.As<ItemData>());
        });
    });
}

} // namespace yondel
