/*
 * Narrows the requestable items down to the equipment materials of one owned character. The type
 * popup chooses between heroes and beasts, the control beside it chooses a people or species, and
 * the resulting character list sets off the material list. The choices are kept in `GuildModel`,
 * so the window reopens with them. Each step reads what the former one has stored there, so a
 * choice must be stored before the lists are rebuilt.
 */
#include "social/guild/support/ui_guild_item_support_filter_window.h"

#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/libraries/character_library_model.h"
#include "items/libraries/species_selector.h"
#include "items/smithing/forge/smithing_recipes.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/library_table_helper.h"
#include "protocol/enums.h"
#include "social/guild/guild_model.h"
#include "ui/widgets.h"

namespace yondel {
namespace {

using Choices = std::vector<std::pair<std::uint32_t, std::string>>;

// The entry with value 0 must come first. It is selected as a fallback, and the chosen entry
// replaces it when the loop gets there; a choice that isn't offered leaves 0 selected.
void Offer(UIPopupList& popup, const Choices& choices, std::uint32_t chosen)
{
    popup.Clear();
    for (const auto& [value, text] : choices) {
        popup.AddItem(text, value);
        if (value == chosen || value == 0) popup.SetValue(text, false);
    }
}

std::uint32_t ChoiceIn(const UIPopupList& popup)
{
    // A popup without data counts as 0, the value of the first choice.
    const auto* value = popup.Data<std::uint32_t>();
    return value ? *value : 0;
}

} // namespace

void UIGuildItemSupportFilterCharaCell::Setup(
    const CharacterInventoryInfo& character, bool isSelected, std::function<void()> onClick)
{
    icon->Show(character.Data(), {.level = character.Level});
    icon->onClick.SetOnly(*this, std::move(onClick));
    selectedMark->SetActive(isSelected);
}

UIGuildItemSupportFilterWindow::UIGuildItemSupportFilterWindow() = default;

void UIGuildItemSupportFilterWindow::Setup(GuildItemList items)
{
    requestAllItemList = std::move(items);
    const GuildModel& model = GuildModel::Get();
    // The values 0 and 1 are those of `PopupType`, to which `SetRightPopupListType` casts the
    // stored choice.
    Offer(*typePopupList, {{0, TextOf("DIC_LOTTERY_CONFIRM_LIST_TOKEN_60")}, {1, TextOf("DIC_CMN_MONSTER")}},
        model.ItemSupportFilterWindowType);
    Choices peoples{{0, TextOf("DIC_GUILD_ITEM_ORDER_FILTER_ALL")}};
    for (auto people = 1u; people <= std::uint32_t(CharacterLibraryModel::Species::Ancient); ++people)
        peoples.emplace_back(people, TextOf(Format("DIC_SPECIES_TYPE_{0}", people)));
    Offer(*heroPopupList, peoples, model.ItemSupportFilterWindowHero);
    SetRightPopupListType();
}

void UIGuildItemSupportFilterWindow::OnChangeFilterType()
{
    // Must be stored first, since `SetRightPopupListType` reads it from the model.
    GuildModel::Get().ItemSupportFilterWindowType = ChoiceIn(*typePopupList);
    SetRightPopupListType();
}

void UIGuildItemSupportFilterWindow::OnChangeFilterHero()
{
    ShowCharaList(PopupType::hero, GuildModel::Get().ItemSupportFilterWindowHero = ChoiceIn(*heroPopupList));
}

void UIGuildItemSupportFilterWindow::SetRightPopupListType()
{
    const GuildModel& model = GuildModel::Get();
    const bool showsBeasts = PopupType(model.ItemSupportFilterWindowType) == PopupType::beast;
    UIUtility::SetActive(heroPopupList, !showsBeasts);
    UIUtility::SetActive(speciesSelector, showsBeasts);
    // Heroes are listed directly. For beasts, the list is filled only through the callback given
    // to the species selector.
    if (!showsBeasts) return ShowCharaList(PopupType::hero, model.ItemSupportFilterWindowHero);
    auto species =
        SpeciesSelector::ChoicesOf(All(LibraryTableHelper::GetSpeciesTabs(enum_dictionary_category::monster)));
    species.insert(species.begin(), {0, TextOf("DIC_GUILD_ITEM_ORDER_FILTER_ALL")});
    const auto onChange = [this](std::uint32_t chosen) {
        ShowCharaList(PopupType::beast, GuildModel::Get().ItemSupportFilterWindowBeastSpecies = chosen);
    };
    speciesSelector->Offer(std::move(species), onChange, model.ItemSupportFilterWindowBeastSpecies);
}

void UIGuildItemSupportFilterWindow::ShowCharaList(PopupType type, std::uint32_t species)
{
    const bool areBeasts = type == PopupType::beast;
    const auto codes = LibraryCodesOf(areBeasts, species);
    std::vector<Shared<CharacterInventoryInfo>> owned;
    // The type must match even when species 0 lets every library code pass, so heroes and beasts
    // never mix.
    for (const auto& [serial, character] : ItemInventoryModel::Get().CharacterInventoryInfoDic())
        if (character->IsMonster() == areBeasts &&
            (species == 0 || codes.contains(ILibraryData(character->Data()).LibraryCode)))
            owned.push_back(character);
    charaEmptyLabel->SetActive(owned.empty());
    characters.Fill(
        charaTableView, CharaCell, owned, [this](UIGuildItemSupportFilterCharaCell& cell, const auto& character) {
            cell.Setup(*character, character == selected, [this, character] { SetEquipMaterialList(character); });
        });
    // Selects the first character, so that the materials fit the new list. An empty list passes
    // null, which clears the materials too.
    SetEquipMaterialList(owned.empty() ? nullptr : owned.front());
}

// Takes the union of all stack items that belong to the material types of the character's
// equipment, and keeps the requestable items among them. Null leaves the union empty, so no item
// remains.
void UIGuildItemSupportFilterWindow::SetEquipMaterialList(const Shared<CharacterInventoryInfo>& character)
{
    selected = character;
    std::set<std::uint64_t> needed;
    if (selected) {
        const EquipSmithingCharacterPositionInfo smithing(selected->Data());
        for (const auto& material : smithing.MaterialInfos)
            for (const auto item : StackedItemTableHelper::GetStackItems(material.MaterialType))
                needed.insert(item->id);
    }
    // Filters a copy, because the next character needs the full list again.
    GuildItemList items = requestAllItemList;
    std::erase_if(items, [&](const auto& item) { return !needed.contains(item.ItemData.Code); });
    materials.Fill(itemTableView, inventoryCell, std::move(items), &UIGuildItemSupportCell::Setup);
    // The cells compare their character with `selected` when they are set up, so they need a
    // refresh to move the mark.
    characters.Refresh();
}

} // namespace yondel
