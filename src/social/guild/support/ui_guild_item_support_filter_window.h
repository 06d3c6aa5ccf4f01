/*
 * Declares the window that finds requestable materials by character, and the cell for one
 * character. The opener passes the items to `Setup`; from then on, each change of a popup rebuilds
 * the characters, and each chosen character rebuilds the materials.
 */
#pragma once
#include "core/shared.h"
#include "social/guild/support/guild_item_support_data.h"
#include "ui/widget/carousel_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class CharacterInventoryInfo;
class SpeciesSelector;

// Keeps no state of its own: the window tells it whether it is selected and what a click does.
class UIGuildItemSupportFilterCharaCell : public YondelBehaviour {
public:
    void Setup(const CharacterInventoryInfo& character, bool isSelected, std::function<void()> onClick);

private:
    Field<Ref<UIItemDataIcon>> icon{"characterIcon"};
    Field<Ref<SceneObject>> selectedMark{"selectedMark"};
};

/// The player picks one of their characters, and sees which materials for that character's equipment they can request.
class UIGuildItemSupportFilterWindow final : public FieldWindow {
public:
    UIGuildItemSupportFilterWindow(); // defined where its widgets' classes are complete
    // The order matters, since the numbers are stored in `GuildModel` and used as values of the
    // type popup.
    enum class PopupType { hero, beast };
    void Setup(GuildItemList items);
    void OnChangeFilterType();
    void OnChangeFilterHero();

private:
    void SetRightPopupListType();
    /// `species` 0 shows all.
    void ShowCharaList(PopupType type, std::uint32_t species);
    // Null stands for no character and empties the material list.
    void SetEquipMaterialList(const Shared<CharacterInventoryInfo>& character);

    Field<Ref<UIPopupList>> typePopupList{"typePopupList"}, heroPopupList{"heroPopupList"};
    Field<Ref<SpeciesSelector>> speciesSelector{"speciesSelector"};
    Field<Ref<CarouselTableView>> charaTableView{"charaTableView"}, itemTableView{"itemTableView"};
    Field<Template<UIGuildItemSupportFilterCharaCell>> CharaCell{"CharaCell"};
    Field<Template<UIGuildItemSupportCell>> inventoryCell{"inventoryCell"};
    Field<Ref<SceneObject>> charaEmptyLabel{"charaEmptyLabel"};
    Handlers<&UIGuildItemSupportFilterWindow::OnChangeFilterType, &UIGuildItemSupportFilterWindow::OnChangeFilterHero>
        handlers;

    CarouselList<UIGuildItemSupportFilterCharaCell, Shared<CharacterInventoryInfo>> characters;
    CarouselList<UIGuildItemSupportCell, GuildItemSupportData> materials;
    // What the opener passed, never filtered itself, so that every character starts from the full
    // list.
    GuildItemList requestAllItemList;
    Shared<CharacterInventoryInfo> selected;
};

} // namespace yondel
