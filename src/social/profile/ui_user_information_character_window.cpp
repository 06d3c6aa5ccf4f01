#include "social/profile/ui_user_information_character_window.h"

#include "characters/cells/character_cells.h"
#include "characters/character_display.h"
#include "characters/character_model.h"
#include "characters/panels/character_stats.h"
#include "characters/pickers/character_sort_filter_window.h"
#include "core/ui_utility.h"
#include "core/widget_utility.h"
#include "items/filters/sort_buttons.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/string_table_helper.h"
#include "social/friends/friend_model.h"
#include "ui/widgets.h"

namespace yondel {

void UIUserInformationCharacterWindow::OnAppear()
{
    using enum WindowIndex;
    HideWhileOpen({UserInformation, FieldMenu, GuildWindow, GuildDetailWindow, GuildRequestWindow, GuildMemberWindow,
        FriendWindow, ColosseumEventRankingWindow, LegendaryBossPartyPreparationWindow});
    BlurWhileOpen();
}

void UIUserInformationCharacterWindow::OnCreate()
{
    tabs.Connect(*this, {statsTab}, [this](UserInformationTabType) { ShowStatsTab(); });
    tabs.Animate(tabCommonTweenScale, userInformationWindowTabTweenScaleList);
    if (characterSortButton)
        characterSortButton->OnChange.Add<&UIUserInformationCharacterWindow::SetupCharacterLists>(*this);
}

void UIUserInformationCharacterWindow::SetInfo(const field_player_information_struct& info)
{
    characters.clear();
    for (const characterinformation_struct& character : info.characters_info)
        characters.push_back(Character::Make(character));
    activeCharacterInfo = nullptr;
    if (characterSortButton) characterSortButton->Initialize();
}
void UIUserInformationCharacterWindow::Open()
{
    FieldWindow::Open();
    SetupCharacterLists();
    tabs.Select(UserInformationTabType::Ability);
}
void UIUserInformationCharacterWindow::Close()
{
    activeCharacterInfo = nullptr;
    FieldWindow::Close();
}

std::vector<UIUserInformationCharacterWindow::Character> UIUserInformationCharacterWindow::SortedCharacters() const
{
    using enum CharacterSorting::InventorySortKey;
    CharacterList list;
    for (const Character& character : characters) list.emplace_back(character->Serial, character);
    list = ItemInventoryModel::Get().GetSortedCharacters(std::move(list),
        characterSortButton ? characterSortButton->SortKey() : Default, &FriendModel::Get().characterFilter, false);
    std::vector<Character> sorted;
    for (const auto& [serial, character] : list) sorted.push_back(character);
    return sorted;
}
void UIUserInformationCharacterWindow::SetupCharacterLists()
{
    if (filterButton) filterButton->UpdateButtonView(FriendModel::Get().characterFilter.IsFiltering());
    sortedCharacters = SortedCharacters();
    if (std::ranges::find(sortedCharacters, activeCharacterInfo) == sortedCharacters.end() && !sortedCharacters.empty())
        activeCharacterInfo = sortedCharacters.front();
    ShowCells();
    SetDisplayCharacter(activeCharacterInfo);
}
void UIUserInformationCharacterWindow::ShowCells()
{
    cells.Fill(smallCelltableView, smallCharacterCellBase, sortedCharacters,
        [this](UICharacterCellSmall& cell, const Character& character) {
            cell.Setup(
                character, {.selected = character == activeCharacterInfo,
                               .toggleGroup = 4,
                               .onTap = [this, character](UICharacterCellBase&) { SetDisplayCharacter(character); },
                               .isReplay = true});
            cell.UpdateIconShowStatus(FriendModel::Get().characterFilter.IconDisp);
        });
}

void UIUserInformationCharacterWindow::SetDisplayCharacter(const Character& character)
{
    activeCharacterInfo = character; // none if the filter hides all characters
    const CharacterData& data = OrEmpty(character ? character->Data() : nullptr);
    const std::string_view cvName = OrEmpty(data.personData).cvName;
    UIUtility::SetLabelText(cvLabel, cvName.empty() ? "" : TextOf("DIC_CMN_CV_FORMAT", cvName));
    UIUtility::SetLabelText(characterNameLabel, character ? character->Name : "");
    ShowStars(rarityStars, rarityStarsTable, data.rarity);
    if (avatarDisplay && avatarDisplay->object.Active()) {
        if (character)
            BuildAvatar(*character);
        else
            avatarDisplay->UnloadAvatar();
    }
    ShowStatsTab();
}

void UIUserInformationCharacterWindow::BuildAvatar(const CharacterInventoryInfo& character)
{
    UIAvatarModel model{.Index = 1, .CharacterCode = character.ItemCode, .Avatar = character.Avatars};
    for (const equip_item_struct& equipment : character.Equipments) model.Weapons.push_back(equipment.itemcode);
    if (avatarDisplay->BuildedAvatarModel() == model) return;
    const CharacterData& data = OrEmpty(character.Data());
    avatarDisplay->BuildAvatar(
        model, WhileAlive(*this, [this, person = OrEmpty(data.personData), width = data.radiusPhysique](
                                     Transform& root) { PlaceModel(*avatarDisplay, root, person, width); }));
}

void UIUserInformationCharacterWindow::ShowStatsTab()
{
    if (!characterStatsView && characterStatsBase && tabArea)
        characterStatsView = &characterStatsBase.Make(&tabArea->transform);
    UIUtility::SetActive(characterStatsView, bool(activeCharacterInfo));
    if (characterStatsView && activeCharacterInfo) characterStatsView->SetUp(*activeCharacterInfo, ThisWindowIndex);
}

void UIUserInformationCharacterWindow::OnClickOpenFilterWindow()
{
    auto& filter = FriendModel::Get().characterFilter;
    CharacterSortFilterWindow::Open(
        filter, [window = Ref(this)] { return window ? window->SortedCharacters().size() : 0; },
        WhileAlive(*this, [this, &filter] {
            if (std::exchange(filter.IsChange, false)) SetupCharacterLists();
            if (filterButton) filterButton->UpdateButtonView(filter.IsFiltering());
        }));
}

} // namespace yondel
