#pragma once
#include "protocol/social_forward.h"
#include "social/guild/support/guild_item_support_data.h"
#include "ui/widget/carousel_list.h"
#include "ui/widget/tabs.h"
#include "ui/window/field_window.h"

namespace yondel {

class SpeciesSelector;
class UIInventoryItemCell;

/// Everything that the player can request from the guild, by kind. Materials and anima have pages, one for each rarity
/// or species; the last page leads back to the first.
class UIGuildItemSupportWindow final : public FieldWindow {
public:
    UIGuildItemSupportWindow(); // defined where its widgets' classes are complete
    /// The first four are the groups of the table, which numbers them from 1.
    enum class groupType { equip_material, rune, yondel_material, anima, recommended };
    /// `filter` is a rarity or a species; 0 returns all.
    static GuildItemList GetItemList(groupType group, std::uint32_t filter);

    void Setup() { tabs.Select(groupType::recommended); }
    void OnCilckArrowLeft() { TurnPage(-1); }
    void OnCilckArrowRight() { TurnPage(1); }
    void OnCilckCharaFilter();
    void OnClickNameSearch();
    void OnCreate() override;

private:
    void OnAppear() override;
    void TellOfUnlocked();
    void ShowTab(groupType group);
    void ShowItems(std::uint32_t filter);
    void TurnPage(int step);
    void OnPressed(SceneObject* pressed, bool isDown);
    void OnDragged(SceneObject* dragged, Vec2 delta);
    void OnRequestResult(const A2C_guild_response_item& reply);
    /// Points to the number of the current page, which the model keeps; null on a tab without pages.
    std::uint32_t* ChosenPage() const;

    Field<Ref<UIToggle>> recommendedTab{"recommendedTab"}, equipMaterialTab{"equipMaterialTab"}, runeTab{"runeTab"},
        yondelMaterialTab{"yondelMaterialTab"}, animaTab{"animaTab"};
    Field<Ref<SpeciesSelector>> filterTabs{"filterTabs"};
    Field<Ref<SceneObject>> charaFilterButton{"charaFilterButton"}, nameSearchButton{"nameSearchButton"},
        arrowLeftButton{"arrowLeftButton"}, arrowRightButton{"arrowRightButton"}, dragArea{"dragArea"};
    Field<Ref<CarouselTableView>> tableView{"tableView"};
    Field<Template<UIGuildItemSupportCell>> inventoryCell{"inventoryCell"};
    using Window = UIGuildItemSupportWindow;
    Handlers<&Window::OnCilckArrowLeft, &Window::OnCilckArrowRight, &Window::OnCilckCharaFilter,
        &Window::OnClickNameSearch>
        handlers;

    Tabs<groupType> tabs;
    CarouselList<UIGuildItemSupportCell, GuildItemSupportData> cells;
    std::vector<std::uint32_t> pageFilters;
    bool dragCheckFlag = false; // the current touch may still turn a page
};

/// Searches the items that the player can request from the guild by name.
class UIGuildItemSupportSearchWindow final : public FieldWindow {
public:
    UIGuildItemSupportSearchWindow(); // defined where its widgets' classes are complete
    void Setup();
    void OnClickSearchButton();

private:
    Field<Ref<UIInput>> searchInput{"itemNameInput"};
    Field<Ref<SceneObject>> searchItemEmptyLabel{"searchItemEmptyLabel"};
    Field<Ref<CarouselTableView>> tableView{"tableView"};
    Field<Template<UIInventoryItemCell>> InventoryCellTemplate{"InventoryCellTemplate"};
    Handlers<&UIGuildItemSupportSearchWindow::OnClickSearchButton> handlers;
    CarouselList<UIInventoryItemCell, GuildItemSupportData> cells;
};

} // namespace yondel
