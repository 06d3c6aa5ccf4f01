/*
 * Lets the player choose the result of a synthesis of equipment, yondel parts or anima. Setup
 * takes the kind from SynthesisModel and gathers the candidates: the parts or anima themselves, or
 * for equipment the characters who can wear an item of the wanted group. ShowList sorts them,
 * selects the first and fills the cells, and Select turns the selected entry into what the main
 * and sub offers show. Taking an offer raises OnSelectItemNotify and closes the window. Characters
 * can be filtered by section, and the model remembers the filter for the next opening.
 */
#include "items/smithing/synthesis/ui_common_synthesis_select_result_window.h"

#include "items/icons/ui_item_data_icon.h"
#include "items/libraries/character_library_manager.h"
#include "items/libraries/species_selector.h"
#include "items/smithing/synthesis/synthesis_dialogs.h"
#include "items/smithing/synthesis/synthesis_model.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/library_table_helper.h"
#include "ui/widgets.h"
#include "yondel/parts/synthesis/synthesis_cells.h"

namespace yondel {

using Window = UICommonSynthesisSelectResultWindow;
using UIUtility::SetActive;

namespace {

std::string TitleOf(YondelPartsCategory category)
{
    switch (category) {
    case YondelPartsCategory::Main:
        return TextOf("DIC_PARTS_SYNTHESIS_RESULT_SELECT_WINDOW_TITLE_MAIN");
    case YondelPartsCategory::Sub:
        return TextOf("DIC_PARTS_SYNTHESIS_RESULT_SELECT_WINDOW_TITLE_SUB");
    case YondelPartsCategory::Armor:
        return TextOf("DIC_PARTS_SYNTHESIS_RESULT_SELECT_WINDOW_TITLE_ARMOR");
    case YondelPartsCategory::Accessory:
        return TextOf("DIC_PARTS_SYNTHESIS_RESULT_SELECT_WINDOW_TITLE_ACCESSORY");
    default:
        return TextOf("DIC_SYNTHESIS_RESULT_SELECT_WINDOW_TITLE");
    }
}

bool IsBeast(Row<CharacterData> character)
{
    return DataUtility::ToCodeToken(character->code) == enum_item_code_token::monster;
}

bool IsInSection(const CharacterData& character, std::uint32_t section)
{
    // Without a library or an entry in it the character belongs to no section, and is listed only
    // when the filter is 0.
    const auto& library = CharacterLibraryManager::GetInstance();
    const auto entry = library ? library->FindCharacter(character.baseCharacterCode) : std::nullopt;
    return entry && entry->Data.LibrarySectionCode == section;
}

} // namespace

void UISynthesisResultOffer::Show(const IYondelItemData& item, std::function<void()> onSelect)
{
    selected = std::move(onSelect);
    ShowSynthesisItem(*icon, item);
    nameLabel->SetText(std::string(item.Name));
    // Without a callback the item is still shown but can't be chosen.
    selectButton->SetEnabled(bool(selected));
}

void UISynthesisResultOffer::OnClickShowDetail()
{
    if (icon->ItemData()) icon->OnClick();
}

void Window::OnCreate() { heroPopupList->onChange.Add<&This::OnChangeFilterHero>(*this); }

void Window::Setup(int rarity, std::uint64_t groupId, std::optional<YondelPartsCategory> partsCategory)
{
    const auto synthesis = SynthesisModel::Get().CurrentItemSynthesisWindow;
    const YondelPartsCategory category = partsCategory.value_or(YondelPartsCategory::None);
    // Listeners from an earlier use are dropped here, so callers have to subscribe after Setup.
    OnSelectItemNotify.Clear();
    targetRarity = rarity;
    targetGroupId = groupId;
    validCharacterData.clear();
    titleLabel->SetText(TitleOf(category));
    SetActive(filterContainer, false);
    SetActive(subOffer, synthesis == WindowIndex::EquipmentSynthesisWindow);
    // Empties the list and both offers. This is what remains if no kind matches below or no
    // character is found for the equipment.
    ShowList({});
    if (synthesis == WindowIndex::EquipmentSynthesisWindow) SetupEquipmentSynthesis();
    if (synthesis == WindowIndex::YondelPartsSynthesisWindow) SetupPartsSynthesis(category);
    if (synthesis == WindowIndex::AnimaSynthesisWindow) SetupAnimaSynthesis();
}

void Window::SetupPartsSynthesis(YondelPartsCategory category)
{
    std::vector<IYondelItemData> candidates;
    for (const auto& [code, part] : Master().YondelPartsTable) {
        // Only parts of level 1 can be results. std::cmp_equal compares the rarities by value even
        // if just one of the types is signed, where == could convert a negative number.
        if (part.level == 1 && part.OptionFlag() != YondelPartsData::OptionFlagType::NoResult &&
            std::cmp_equal(part.rarity, targetRarity) && part.partsCategory() == category)
            candidates.emplace_back(part);
    }
    ShowList(std::move(candidates));
}

void Window::SetupAnimaSynthesis()
{
    std::vector<IYondelItemData> candidates;
    // The group id is the key for the possible conversions here, and the rarity plays no part.
    // Codes without item data are left out.
    for (const std::uint64_t code : ItemConvertTableHelper::GetDestItemCodes(targetGroupId))
        if (const IYondelItemData anima = ItemTableHelper::GetItemData(code, true)) candidates.push_back(anima);
    ShowList(std::move(candidates));
}

void Window::SetupEquipmentSynthesis()
{
    std::set<std::uint64_t> seen;
    for (const auto& [code, character] : Master().CharacterTable) {
        // Only the first row of each base character is tested. Its code is noted before the test
        // for ungetable, so later rows with the same code are skipped in either case.
        if (!seen.insert(character.baseCharacterCode).second || character.ungetable) continue;
        if (std::ranges::any_of(ItemTableHelper::GetCharacterEquippableItems(character.baseCharacterCode),
                [this](Row<ItemData> item) { return item->groupId == targetGroupId; }))
            validCharacterData.emplace_back(&character);
    }
    if (validCharacterData.empty()) return;
    // The first character decides whether the list is one of beasts or of heroes. The others are
    // removed, because only the filter for that one kind is shown.
    const bool areBeasts = IsBeast(validCharacterData.front());
    std::erase_if(validCharacterData, [&](Row<CharacterData> one) { return IsBeast(one) != areBeasts; });

    SetActive(filterContainer, true);
    SetActive(speciesSelector, areBeasts);
    SetActive(heroPopupList, !areBeasts);
    SynthesisModel& model = SynthesisModel::Get();
    if (areBeasts) {
        ShowCharaList(0);
        const auto tabs =
            LibraryTableHelper::GetSpeciesTabs(std::uint32_t(CharacterLibraryModel::LibraryCategory::Beast));
        const auto onSpecies = [this](std::uint32_t species) {
            // The assignment keeps the species in the model and at the same time passes it on as
            // the filter.
            ShowCharaList(SynthesisModel::Get().SelectResultWindowBeastSpecies = species);
        };
        return speciesSelector->Setup(tabs, WhileAlive(*this, onSpecies), model.SelectResultWindowBeastSpecies);
    }
    const std::string all = TextOf("DIC_GUILD_ITEM_ORDER_FILTER_ALL");
    heroPopupList->Clear();
    // 0 means no filter, so the species are numbered from 1.
    heroPopupList->AddItem(all, 0u);
    for (auto species = 1u; species <= std::uint32_t(CharacterLibraryModel::Species::Ancient); ++species)
        heroPopupList->AddItem(TextOf(Format("DIC_SPECIES_TYPE_{0}", species)), species);
    heroPopupList->SetValue(
        model.SelectResultWindowFilterHeroStr.empty() ? all : model.SelectResultWindowFilterHeroStr, false);
    // Brings the label and the list in line with the value restored above.
    OnChangeFilterHero();
}

void Window::OnChangeFilterHero()
{
    // Characters are gathered for equipment only, so with parts or anima the remembered filter
    // isn't overwritten.
    if (validCharacterData.empty()) return;
    filterLabel->SetText(SynthesisModel::Get().SelectResultWindowFilterHeroStr = heroPopupList->Value());
    // A value without a number counts as 0 and shows all characters.
    const auto* section = heroPopupList->Data<std::uint32_t>();
    ShowCharaList(section ? *section : 0);
}

void Window::ShowCharaList(std::uint32_t section)
{
    std::vector<IYondelItemData> characters;
    for (const Row<CharacterData> character : validCharacterData)
        if (section == 0 || IsInSection(*character, section)) characters.emplace_back(character);
    ShowList(std::move(characters));
}

void Window::ShowList(std::vector<IYondelItemData> entries)
{
    // The lowest rarity comes first and equal ones keep their order: rarities 3 (A), 1 (B), 3 (C)
    // become B, A, C.
    std::ranges::stable_sort(entries, {}, &IYondelItemData::Rarity);
    SetActive(NoExistCharacterDescriptionRoot, entries.empty());
    // Has to run before Fill. It sets selectedEntry, by which the new cells are marked, and it
    // reads the first entry before the vector is moved away.
    Select(entries.empty() ? IYondelItemData() : entries.front());
    cells.Fill(tableView, ItemCell, std::move(entries), [this](Cell& cell, const IYondelItemData& entry) {
        cell.Setup(entry);
        cell.MarkIfItShows(selectedEntry);
        cell.OnClickCellEvent.SetOnly(*this, [this](const IYondelItemData& tapped) { Select(tapped); });
    });
}

void Window::Select(const IYondelItemData& entry)
{
    selectedEntry = entry;
    cells.ForEachCell([&](Cell& cell) { cell.MarkIfItShows(entry); });
    const auto character = entry.As<CharacterData>();
    // Parts and anima are offered as they are, in the main place only. An empty entry leaves both
    // places without anything to take.
    if (!character) {
        Offer(*mainOffer, entry, bool(entry));
        return Offer(*subOffer, {}, false);
    }
    for (const std::uint32_t slot : {0u, 1u}) {
        const auto pieces = ItemTableHelper::GetCharacterEquippableItems(character->baseCharacterCode, slot);
        // Each slot shows its first piece of the wanted rarity, but only one from the wanted group
        // can be taken. If group 15 is wanted and the main piece is of group 12, the sub piece of
        // group 15, only the sub offer can be chosen.
        const auto found = std::ranges::find(pieces, targetRarity, [](Row<ItemData> item) { return item->rarity; });
        const Row<ItemData> piece = found == pieces.end() ? nullptr : *found;
        Offer(slot == 0 ? *mainOffer : *subOffer, piece, piece && piece->groupId == targetGroupId);
    }
}

void Window::Offer(UISynthesisResultOffer& place, const IYondelItemData& item, bool canBeTaken)
{
    // The item is captured as a copy, since the button may be tapped long after the caller's
    // reference has ended.
    const std::function<void()> take = [this, item] {
        OnSelectItemNotify(item);
        Close();
    };
    place.Show(item, canBeTaken ? take : nullptr);
}

} // namespace yondel
