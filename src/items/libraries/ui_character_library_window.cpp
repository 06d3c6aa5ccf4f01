/*
 * Shows the player's library as a grid of cells under tabs for heroes, monsters, materials,
 * equipment, VIPs and bosses. ShowTab switches the controls that belong to a tab and starts its
 * chain of selectors, which ends in ShowEntries, the one place that fills the grid. Selectors
 * report their initial choice at once, so setting one up already fills the list. Taps go out
 * through OnTapCell, so whoever opens the window decides what they do; OpenDetail is the handler
 * for browsing. ClearAction drops these handlers along with the isClosed rule.
 */
#include "items/libraries/ui_character_library_window.h"

#include "characters/cells/ui_character_cell.h"
#include "items/libraries/character_library_manager.h"
#include "items/libraries/characters/ui_character_library_detail_window.h"
#include "items/libraries/species_selector.h"
#include "items/libraries/ui_equipment_library_detail_window.h"
#include "items/libraries/ui_library_filter_window.h"
#include "items/libraries/ui_material_library_detail_window.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/library_table_helper.h"
#include "ui/widget/buttons.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

using UIUtility::SetActive;

namespace {

constexpr auto beasts = static_cast<std::uint32_t>(CharacterLibraryModel::LibraryCategory::Beast),
               materials = static_cast<std::uint32_t>(CharacterLibraryModel::LibraryCategory::Material);

/// Other styles of a hero aren't listed: the details of the original style lead to them.
bool IsOtherStyle(const CharacterLibraryData& hero)
{
    // Both 0 and the hero's own code mean that this is the original style, which stays listed.
    const std::uint64_t original = OrEmpty(CharacterTableHelper::GetBaseCharacterData(hero.Code())).originalBaseCode;
    return original != 0 && original != hero.Code();
}

} // namespace

UICharacterLibraryWindow::UICharacterLibraryWindow() = default;

void UICharacterLibraryWindow::OnCreate()
{
    tabs.Connect(*this, tabToggles, [this](LibraryTabType tab) { ShowTab(tab); });
    tabs.Animate(tabCommonTweenScale, tabTweens);
    heroSpecies.Connect(*this, speciesToggles, [this](std::size_t tab) { ShowHeroes(tab); });
}

void UICharacterLibraryWindow::OnAppear()
{
    using enum WindowIndex;
    using Menu = FieldMenuTemporarilyHideInfo;
    BlurWhileOpen();
    HideWhileOpen({{FieldMenu, Menu::HideFieldUIElements}, {FieldMenu, Menu::ForceCloseFieldMenuBar}, GameMenu,
        DailyBossMenu, TowerMenu, GuildWindow, InventoryWindow, AdvancedInventoryWindow, ChatWindow});
    HideFieldUse();
}

void UICharacterLibraryWindow::ShowOnlyMonsters()
{
    HideFieldUse();
    UIUtility::SetActiveObjects({TabHero, TabVIP, TabMaterial, TabEquipment, TabBoss}, false);
    ToggleToBeastTab();
}

// Runs for a newly chosen tab and leaves visible just the controls that this tab uses.
void UICharacterLibraryWindow::ShowTab(LibraryTabType tab)
{
    using enum LibraryTabType;
    SetActive(speciesTab, tab == Hero);
    SetActive(beastSpeciesSelector, tab == Monster);
    SetActive(paginationRoot, tab == Material);
    SetActive(equipmentFilterButton, tab == Equipment);
    // Some paths below never reach ShowEntries, for example a selector without choices, and would
    // leave the cells of the previous tab on screen.
    cells.Clear();
    switch (tab) {
    case Hero:
        // Selecting the current species again makes the toggle group call ShowHeroes, so the
        // player returns to the species chosen last.
        return heroSpecies.Select(heroSpecies.Current());
    case Monster:
        return ShowMonsters();
    case Material:
        return ShowMaterialPages();
    case Equipment:
        return ShowEquipment();
    case Vip:
    case Boss:
        return ShowEntries(CharacterLibraryManager::EntriesOf(tab == Vip ? Category::Npc : Category::Boss));
    }
}

void UICharacterLibraryWindow::ShowHeroes(std::size_t tab)
{
    const auto& library = CharacterLibraryManager::GetInstance();
    // Without the check of the tab, a report from the species toggles could put heroes into the
    // list of another tab.
    if (!library || tabs.Current() != LibraryTabType::Hero) return;
    // Toggles count from 0 and species from 1, so speciesToggles1 shows species 2.
    auto heroes = library->GetCharacterLibraryDatasBySpecies(static_cast<CharacterLibraryModel::Species>(tab + 1));
    std::erase_if(heroes, IsOtherStyle);
    ShowEntries(std::move(heroes));
}

void UICharacterLibraryWindow::ShowMonsters()
{
    // Passing the selector's own selection back keeps the last species when the tab is shown
    // again. It is 0 the first time, which picks the first tab.
    beastSpeciesSelector->Setup(
        LibraryTableHelper::GetSpeciesTabs(beasts),
        [this](std::uint32_t species) { ShowSpecies(Category::Beast, species); },
        beastSpeciesSelector->SelectedSpecies());
}

void UICharacterLibraryWindow::ShowMaterialPages()
{
    std::vector<UISpeciesTab::Choice> pages;
    // The label counts positions, not page codes: pages 1 and 3 would be labelled 1 and 2. The
    // size is read before the new page is added, hence the + 1.
    for (const std::uint32_t page : LibraryTableHelper::GetPages(materials))
        pages.push_back({page, Format("{0} {1}", TextOf("DIC_INVENTORY_TUB_MATERIAL"), pages.size() + 1)});
    materialPages->Offer(
        std::move(pages), [this](std::uint32_t page) { ShowMaterials(page); }, materialPages->SelectedSpecies());
}

// The second step for materials: the page selector calls this, and the species selector then calls
// ShowSpecies. The species is remembered per page. With species 2 chosen on page 1, coming back to
// page 1 offers 2 again. An initial 0 is replaced by the first tab, whose species the handler
// stores.
void UICharacterLibraryWindow::ShowMaterials(std::uint32_t page)
{
    materialSpeciesSelector->Offer(
        SpeciesSelector::ChoicesOf(LibraryTableHelper::GetSpeciesTabs(materials, page)),
        [this, page](std::uint32_t species) {
            materialSpeciesByPage[page] = species;
            ShowSpecies(Category::Material, species);
        },
        materialSpeciesByPage[page]);
}

void UICharacterLibraryWindow::ShowSpecies(Category category, std::uint32_t species)
{
    auto entries = CharacterLibraryManager::EntriesOf(category);
    // The test for data comes first because the section code is read from it; entries without data
    // are left out.
    std::erase_if(entries, [=](const auto& entry) { return !entry.Data || entry.Data.LibrarySectionCode != species; });
    ShowEntries(std::move(entries));
}

void UICharacterLibraryWindow::ShowEquipment()
{
    const auto& filter = InventoryFilterModel::Get().LibraryEquipment;
    auto entries = CharacterLibraryManager::EntriesOf(Category::Equipment);
    // Despite its name, IsFilteringLibData returns true for entries that stay in the list.
    std::erase_if(entries, [&](const auto& entry) { return !filter.IsFilteringLibData(entry); });
    equipmentFilterButton->UpdateButtonView(filter.IsFiltering());
    ShowEntries(std::move(entries));
}

void UICharacterLibraryWindow::ShowEntries(CharacterLibraryModel::Entries entries)
{
    cells.Fill(
        table, cellTemplate, std::move(entries), [this](UICharacterCell& cell, const CharacterLibraryData& entry) {
            cell.Initialize(entry);
            cell.OnShowDetailWindow.SetOnly(*this, [this](const CharacterLibraryData& tapped) { OnTapCell(tapped); });
            // A caller can mark known entries as locked, for instance monsters that don't suit its
            // purpose. This changes the cell's status, not the library's, and Unknown entries keep
            // their own look.
            if (isClosed && entry.Status != LibraryDataStatus::Unknown && isClosed(entry))
                cell.SetStatus(LibraryDataStatus::Close);
        });
}

void UICharacterLibraryWindow::OpenDetail(const CharacterLibraryData& entry)
{
    // Heroes can be opened before the player has met them; other entries that are still Unknown
    // ignore the tap.
    if (!entry.IsHero() && entry.Status == LibraryDataStatus::Unknown) return;
    if (const auto item = entry.Data.As<ItemData>()) return UIEquipmentLibraryDetailWindow::Open(*item);
    if (entry.Category() == Category::Material) return UIMaterialLibraryDetailWindow::OpenByStackItemId(entry.Code());
    UICharacterLibraryDetailWindow::Show(entry);
}

void UICharacterLibraryWindow::OnClickEquipmentFilter()
{
    // The filter window may be ready only later, so the callback is tied to this window's life.
    // Its close handler lasts while this window is open and lists the equipment again with the new
    // filter.
    WindowManager::CreateAndOpen<UILibraryFilterWindow>(WhileAlive(*this, [this](UILibraryFilterWindow& filter) {
        filter.Setup();
        filter.ActionOnClose.SetOnly(WhileOpen(), [this](WindowBase&) { ShowEquipment(); });
    }));
}

void UICharacterLibraryWindow::OnClickClose()
{
    FieldWindow::OnClickClose();
    // The detail windows for characters and equipment are deleted along with the library.
    WindowManager::Delete({WindowIndex::CharacterLibraryDetailWindow, WindowIndex::EquipmentLibraryDetailWindow});
}

void UICharacterLibraryWindow::ClearAction()
{
    FieldWindow::ClearAction();
    OnTapCell.Clear();
    OnTapDefaultDeckLeader.Clear();
    OnTapNonUseServant.Clear();
    // Otherwise the next user of the window would inherit the locks of the previous one.
    isClosed = nullptr;
}

} // namespace yondel
