/*
 * Shows the heroes of a species as a grid of cells and, after a tap on one, that hero's goals in
 * the connected goal list. The grid and the goal list take turns: choosing a species hides the
 * list, and opening a hero hides the grid. Connect must run first, since both paths use the list
 * it stores. Cells follow the guide model's update event to refresh their marks.
 */
#include "menus/guide/guide_character_page.h"

#include "items/libraries/character_library_manager.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/season_table_helper.h"
#include "ui/widgets.h"

namespace yondel {

namespace {

using enum CharacterLibraryModel::Species;

// The position in this array is the tab's index, so the order must match speciesTabs and
// speciesMarks.
constexpr CharacterLibraryModel::Species speciesOfTab[] = {Human, Elf, Dwarf, Ork, Gessy, LizzardMan, Ancient};

/// The heroes of a species, each only in the first style.
std::vector<CharacterLibraryData> OriginalHeroes(CharacterLibraryModel::Species species)
{
    const auto& library = CharacterLibraryManager::GetInstance();
    if (!library) return {};
    auto entries = library->GetCharacterLibraryDatasBySpecies(species);
    // Drops entries without data or without a hero row, and later styles. A hero 12 with original
    // 10 is dropped; one with original 0 or 12 stays.
    std::erase_if(entries, [](const CharacterLibraryData& entry) {
        const auto hero = entry.Data ? CharacterTableHelper::GetBaseCharacterData(entry.Data.LibraryCode) : nullptr;
        return !hero || (hero->originalBaseCode != 0 && hero->originalBaseCode != hero->baseCharacterCode);
    });
    return entries;
}

} // namespace

void UIAdventureGuideCharacterCell::OnAppear()
{
    Hear<&UIAdventureGuideCharacterCell::UpdateBadgeStatus>(AdventurerGuideModel::Get().OnUpdateAdventurerInfo);
}

void UIAdventureGuideCharacterCell::InitializeCell(const CharacterLibraryData& data)
{
    // heroCode and isKnown must be set before UpdateBadgeStatus, which picks the goals by them.
    heroCode = data.Data.LibraryCode;
    isKnown = data.Status != LibraryDataStatus::Unknown;
    if (isKnown)
        characterIcon->Set(data.Data.Icon);
    else
        characterIcon->Clear();
    UIUtility::SetActive(unknownIcon, !isKnown);
    // The mask marks a known hero for whom the guide has no goals.
    UIUtility::SetActive(disabledMask, isKnown && AdventurerGuideTableHelper::GetByBaseCharacterCode(heroCode).empty());
    UpdateBadgeStatus();
}

void UIAdventureGuideCharacterCell::UpdateBadgeStatus()
{
    // An unknown hero is treated as having no goals, so the progress icon stays hidden.
    const auto goals = isKnown ? AdventurerGuideModel::Get().OfHero(heroCode) : AdventurerGuideModel::Goals();
    marks->Show(goals, GuideMarks::First::New);
    UIUtility::SetActive(
        progressIcon, std::ranges::any_of(goals, [](const auto& goal) { return !goal->IsRewardRecived(); }));
}

void UIAdventureGuideCharacter::Connect(UIAdventureGuideList& goalList)
{
    adventureGuideList = &goalList;
    tabs.Connect(*this, speciesTabs, [this](std::size_t tab) { ShowHeroCharacterLibrary(speciesOfTab[tab]); });
    for (std::size_t tab = 0; tab < speciesTabs.size(); ++tab) tabs.ShowAgainOnTap(*this, tab);
}

void UIAdventureGuideCharacter::ShowSpecies(Species species)
{
    // A species without a tab leaves the selection as it is.
    const auto* tab = std::ranges::find(speciesOfTab, species);
    if (tab != std::end(speciesOfTab)) tabs.Select(static_cast<std::size_t>(tab - speciesOfTab));
}

void UIAdventureGuideCharacter::ShowHeroCharacterLibrary(Species species)
{
    // Comes first so that the goals reserved by OpenDetail are dealt with before their list is
    // hidden.
    adventureGuideList->UpdateAllReserveLookedInfoList();
    OnChangeHeroTab(species);
    adventureGuideList->object.SetActive(false);
    UIUtility::SetActive(heroGrid, true);
    heroes.Fill(charaTable, charaTableCellPrefab, OriginalHeroes(species),
        [this](UIAdventureGuideCharacterCell& cell, const CharacterLibraryData& hero) {
            cell.InitializeCell(hero);
            cell.ShowCharacterList.SetOnly(*this, [this](std::uint64_t code) { OpenDetail(code); });
        });
}

void UIAdventureGuideCharacter::OpenDetail(std::uint64_t heroCode)
{
    UIUtility::SetActive(heroGrid, false);
    // The refresh replaces the records, so it must come before OfHero; otherwise the list would
    // hold records that no longer change.
    AdventurerGuideModel::Get().RefreshAdventurerGuideInfos();
    auto goals = AdventurerGuideModel::Get().OfHero(heroCode);
    // Goals with equal sort values keep the order of the master data.
    std::ranges::stable_sort(goals, {}, [](const auto& goal) { return goal->Data->sort; });
    // Must precede SetUp, which is given the goals by move.
    adventureGuideList->ReserveLookedGuideInfoList(goals);
    adventureGuideList->SetUp(std::move(goals));
}

AdventurerGuideModel::Goals UIAdventureGuideCharacter::UpdateAllCharacterTabBadgeStatuses()
{
    AdventurerGuideModel::Goals all;
    // Stops at the shorter of the two, so a layout with fewer marks than species is not read past
    // its end. Species beyond that are missing from the returned goals too.
    for (std::size_t tab = 0; tab < std::min(speciesMarks.size(), std::size(speciesOfTab)); ++tab) {
        AdventurerGuideModel::Goals goals;
        for (const CharacterLibraryData& hero : OriginalHeroes(speciesOfTab[tab]))
            std::ranges::copy(AdventurerGuideModel::Get().OfHero(hero.Data.LibraryCode), std::back_inserter(goals));
        speciesMarks[tab]->Show(goals, GuideMarks::First::New);
        all.insert(all.end(), goals.begin(), goals.end());
    }
    return all;
}

} // namespace yondel
