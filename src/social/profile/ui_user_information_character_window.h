/*
 * Declares a field window that takes one player's information through SetInfo and shows that
 * player's characters, with one of them picked out for the avatar and the stats. The characters
 * and their sorted order are held in two separate vectors, with the chosen one in
 * activeCharacterInfo beside them. The cell list and the tabs are templates over the cell type and
 * the tab enum named here.
 */
#pragma once
#include "boot/avatar/ui_avatar_component.h"
#include "items/inventory/character_inventory.h"
#include "protocol/structs_forward.h"
#include "ui/forward.h"
#include "ui/widget/carousel_list.h"
#include "ui/widget/tabs.h"
#include "ui/window/field_window.h"

namespace yondel {

class CharacterSortButton;
class CharacterStats;
class UICharacterCellSmall;

/// The characters of the player whose profile is open.
class UIUserInformationCharacterWindow final : public FieldWindow {
public:
    void SetInfo(const field_player_information_struct& info);
    void OnClickOpenFilterWindow();
    void OnCreate() override;
    void Open() override;
    void Close() override;

private:
    void OnAppear() override;
    using Character = Shared<CharacterInventoryInfo>;
    enum class UserInformationTabType { Ability };
    /// Filters and sorts the characters. The selected one stays selected if it is still listed.
    void SetupCharacterLists();
    // Const and returned by value, so the call leaves the sortedCharacters member as it is; the
    // caller has to store the result.
    std::vector<Character> SortedCharacters() const;
    void ShowCells();
    void SetDisplayCharacter(const Character& character);
    // Takes a reference where SetDisplayCharacter takes the shared handle, so there must be a
    // character before this is called.
    void BuildAvatar(const CharacterInventoryInfo& character);
    void ShowStatsTab();

    Field<Ref<CharacterSortButton>> characterSortButton{"characterSortButton"};
    Field<Ref<UIFilterButton>> filterButton{"filterButton"};
    Field<Ref<UILabel>> characterNameLabel{"characterNameLabel"}, cvLabel{"cvLabel"};
    Field<Ref<UITable>> rarityStarsTable{"rarityStarsTable"};
    Field<std::vector<Ref<UISprite>>> rarityStars{"rarityStars"};
    Field<Ref<UIScrollView>> characterThumbnailScroll{"characterThumbnailScroll"};
    Field<Ref<CarouselTableView>> smallCelltableView{"smallCelltableView"};
    Field<Template<UICharacterCellSmall>> smallCharacterCellBase{"smallCharacterCellBase"};
    Field<Ref<UIAvatarComponent>> avatarDisplay{"avatarDisplay"};
    Field<Ref<UIToggle>> statsTab{"statsTab"};
    Field<Ref<TweenScale>> tabCommonTweenScale{"tabCommonTweenScale"};
    Field<std::vector<Ref<TweenScale>>> userInformationWindowTabTweenScaleList{
        "userInformationWindowTabTweenScaleList"};
    Field<Template<CharacterStats>> characterStatsBase{"characterStatsBase"};
    Field<Ref<SceneObject>> tabArea{"tabArea"};
    // The click method is bound by its address as a template argument, so renaming it means
    // changing it here too.
    Handlers<&UIUserInformationCharacterWindow::OnClickOpenFilterWindow> handlers;

    Tabs<UserInformationTabType> tabs;
    CarouselList<UICharacterCellSmall, Character> cells;
    std::vector<Character> characters, sortedCharacters;
    Character activeCharacterInfo;
    Ref<CharacterStats> characterStatsView;
};

} // namespace yondel
