/*
 * Lets the player browse the items that can be requested from the guild, by tab and by page, and
 * search them by name. A tab shows its pages, the chosen page gives a filter, and the filter gives
 * the items. The page of the equipment and anima tabs is kept as an index in `GuildModel`, so
 * tapping, dragging and reopening all work on the same number. Once a request succeeds, the
 * windows used for it close.
 */
#include "social/guild/support/ui_guild_item_support_window.h"

#include "core/player_prefs.h"
#include "items/anima_accessories/anima_inventory_info.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/inventory_windows/cells/ui_inventory_item_cell.h"
#include "items/libraries/species_selector.h"
#include "masterdata/helpers/library_table_helper.h"
#include "protocol/enums.h"
#include "protocol/social.h"
#include "social/guild/guild_model.h"
#include "social/guild/support/ui_guild_item_support_filter_window.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

#include "engine/ui/touch.h"

namespace yondel {
namespace {

using Group = UIGuildItemSupportWindow::groupType;
using Pages = std::vector<UISpeciesTab::Choice>;

constexpr std::uint64_t animaOfMonster = 62'000'000'000; // offset from a monster's library code to its anima
constexpr std::uint32_t highestRarity = 6;

// The first page has filter 0 and shows all. Equipment pages filter by rarity, which gives 7
// pages, from 0 to 6; the others filter by species, in the page order of the library table.
Pages PagesOf(Group group)
{
    Pages pages{{0, TextOf("DIC_GUILD_ITEM_ORDER_FILTER_ALL")}};
    if (group == Group::equip_material) {
        for (std::uint32_t rarity = 1; rarity <= highestRarity; ++rarity)
            pages.push_back({rarity, TextOf(Format("DIC_CHARACTER_FILTER_RARITY_NO_{0}", rarity))});
    } else {
        const auto species = All(LibraryTableHelper::GetSpeciesTabs(enum_dictionary_category::monster));
        std::ranges::copy(
            SpeciesSelector::ChoicesOf(SortedBy(species, &LibraryTabData::page)), std::back_inserter(pages));
    }
    return pages;
}

/// Has a count of 0 if the player doesn't own the item.
InventoryEntry OwnedEntry(const GuildItemSupportData& item)
{
    const std::uint64_t code = item.RequestData->stackedItemCode;
    const stack_item_struct owned{.itemcode = code, .count = ItemInventoryModel::Get().GetPossessionCount(code)};
    if (item.ItemData.AsAnima()) return Shared<AnimaInventoryInfo>::Make(owned);
    return Shared<StackItemInventoryInfo>::Make(owned);
}

} // namespace

UIGuildItemSupportWindow::UIGuildItemSupportWindow() = default;

GuildItemList UIGuildItemSupportWindow::GetItemList(groupType group, std::uint32_t filter)
{
    const auto beasts = group == Group::anima && filter != 0 ? LibraryCodesOf(true, filter) : std::set<std::uint64_t>();
    GuildItemList items = GuildItemSupportData::All();
    std::erase_if(items, [&](const GuildItemSupportData& item) {
        if (group == Group::recommended) return !item.RequestData->isRecommended;
        // `groupId` counts from 1 and the enum from 0. The recommended tab has been handled above,
        // as it cuts across the groups and ignores the filter.
        if (item.RequestData->groupId != std::uint32_t(group) + 1) return true;
        if (filter == 0) return false;
        // Taking off the offset turns an anima's item code into its monster's library code:
        // 62'000'000'123 becomes 123.
        return group == Group::anima ? !beasts.contains(item.RequestData->stackedItemCode - animaOfMonster)
                                     : std::cmp_not_equal(item.ItemData.Rarity, filter);
    });
    return items;
}

void UIGuildItemSupportWindow::OnCreate()
{
    tabs.Connect(*this, {equipMaterialTab, runeTab, yondelMaterialTab, animaTab, recommendedTab},
        [this](Group group) { ShowTab(group); });
}

void UIGuildItemSupportWindow::OnAppear()
{
    Hear<&Window::OnRequestResult>();
    Hear<&Window::OnPressed>(TouchInput::Get().pressed);
    Hear<&Window::OnDragged>(TouchInput::Get().dragged);
    TellOfUnlocked();
}

void UIGuildItemSupportWindow::TellOfUnlocked()
{
    // Remembers the highest level already announced. With 1 stored and a level of 3, it stores 3
    // and shows one notice, for level 3; the next time, nothing appears. The default of 1 means
    // that the first level is never announced.
    constexpr std::string_view key = "GUILD_ITEM_REQUEST_UNLOCK_LEVEL_KEY";
    const auto level = static_cast<std::int32_t>(GuildItemSupportData::OwnUnlockLevel());
    if (MyPlayerPrefs::GetInt(key, 1) >= level) return;
    MyPlayerPrefs::SetInt(key, level);
    Tell("DIC_GUILD_ITEM_ORDER_UPDATE_UNLOCK_LEVEL_" + std::to_string(level), level);
}

// Points into `GuildModel`, so writing through it changes the stored page. It holds an index into
// the pages, not a filter value. Null means that the current tab has no pages.
std::uint32_t* UIGuildItemSupportWindow::ChosenPage() const
{
    if (tabs.Current() == Group::equip_material) return &GuildModel::Get().ItemSupportRareFilter;
    return tabs.Current() == Group::anima ? &GuildModel::Get().ItemSupportBeastFilter : nullptr;
}

void UIGuildItemSupportWindow::ShowTab(Group group)
{
    const std::uint32_t* page = ChosenPage();
    UIUtility::SetActive(filterTabs, page != nullptr);
    UIUtility::SetActiveObjects({arrowLeftButton, arrowRightButton}, page != nullptr);
    charaFilterButton->SetActive(group == Group::recommended || group == Group::equip_material);
    nameSearchButton->SetActive(group == Group::recommended);
    if (!page) return ShowItems(0);

    const Pages pages = PagesOf(group);
    // Must be filled before the pages are offered, because `ShowItems` looks up the filter in it.
    pageFilters.clear();
    for (const auto& one : pages) pageFilters.push_back(one.species);
    // The modulo keeps a stored index within the pages: of 7 pages, index 9 becomes 2.
    filterTabs->Offer(pages, [this](std::uint32_t filter) { ShowItems(filter); }, pageFilters[*page % pages.size()]);
}

void UIGuildItemSupportWindow::ShowItems(std::uint32_t filter)
{
    // Stores the index of the filter's page. A filter that isn't found gives the number of pages,
    // which `ShowTab` wraps to 0.
    if (std::uint32_t* page = ChosenPage())
        *page = static_cast<std::uint32_t>(std::ranges::find(pageFilters, filter) - pageFilters.begin());
    cells.Fill(tableView, inventoryCell, GetItemList(tabs.Current(), filter), &UIGuildItemSupportCell::Setup);
}

void UIGuildItemSupportWindow::TurnPage(int step)
{
    std::uint32_t* page = ChosenPage();
    // Tabs without pages ignore the step.
    if (!page || pageFilters.empty()) return;
    // Adding the count keeps the sum from going negative: with 7 pages, a step back from 0 gives
    // (0 + 7 - 1) % 7 = 6, and a step on from 6 gives 0.
    const int count = static_cast<int>(pageFilters.size());
    *page = static_cast<std::uint32_t>((static_cast<int>(*page) + count + step) % count);
    ShowTab(tabs.Current());
}

// Climbs from the pressed object through its parents. A drag counts only if the climb meets
// `dragArea`; a release, or a press outside, ends at null and clears the flag.
void UIGuildItemSupportWindow::OnPressed(SceneObject* pressed, bool isDown)
{
    const Transform* part = isDown && pressed ? &pressed->transform : nullptr;
    while (part && part != &dragArea->transform) part = part->Parent();
    dragCheckFlag = part != nullptr;
}

void UIGuildItemSupportWindow::OnDragged(SceneObject*, Vec2 delta)
{
    constexpr float slideOkDragX = 30, slideNgDragY = 1;
    // The limits apply to the delta of a single call, not to a sum. A delta of 30 to the side and
    // 1 up or down still passes.
    if (!dragCheckFlag || std::abs(delta.y) > slideNgDragY || std::abs(delta.x) < slideOkDragX) return;
    // One press turns at most one page, however long the drag goes on.
    dragCheckFlag = false;
    TurnPage(delta.x < 0 ? 1 : -1);
}

void UIGuildItemSupportWindow::OnCilckCharaFilter()
{
    // Passes all equipment materials, whatever tab or rarity is shown, since the filter window
    // narrows them by character.
    WindowManager::CreateAndOpen<&UIGuildItemSupportFilterWindow::Setup>(GetItemList(Group::equip_material, 0));
}

void UIGuildItemSupportWindow::OnClickNameSearch()
{
    WindowManager::CreateAndOpen<&UIGuildItemSupportSearchWindow::Setup>();
}

void UIGuildItemSupportWindow::OnRequestResult(const A2C_guild_response_item& reply)
{
    // After a failure the windows stay open, so the player can try again.
    if (reply.result != enum_result_state::success) return Tell("DIC_GUILD_ITEM_DETAIL_REQUEST_MASSAGE_NG");
    GuildModel::Get().IsInItemRequest = true;
    // Runs after the dialog. The windows that may lie on top are closed before this one.
    const auto leave = [this] {
        using enum WindowIndex;
        WindowManager::Close({MaterialLibraryDetailWindow, GuildItemSupportFilterWindow, GuildItemSupportSearchWindow});
        OnClickClose();
    };
    Tell("DIC_GUILD_ITEM_DETAIL_REQUEST_MASSAGE_OK", {.then = WhileAlive(WhileOpen(), leave)});
}

UIGuildItemSupportSearchWindow::UIGuildItemSupportSearchWindow() = default;

void UIGuildItemSupportSearchWindow::Setup()
{
    searchInput->SetValue("");
    searchInput->SetDefaultText(TextOf("DIC_GUILD_ITEM_ORDER_NAME_SEARCH_INPUT"));
    // Nothing has been searched yet, so the window starts with the label for an empty list.
    searchItemEmptyLabel->SetActive(true);
    cells.Clear();
}

void UIGuildItemSupportSearchWindow::OnClickSearchButton()
{
    GuildItemList items = GuildItemSupportData::All();
    std::erase_if(items,
        [this](const auto& item) { return item.ItemData.Name.find(searchInput->Value()) == std::string_view::npos; });
    searchItemEmptyLabel->SetActive(items.empty());
    cells.Fill(tableView, InventoryCellTemplate, std::move(items),
        [](UIInventoryItemCell& cell, const GuildItemSupportData& item) {
            cell.Initialize(OwnedEntry(item));
            // The inventory cell is borrowed for requests, so its button for using an item is
            // hidden.
            UIUtility::SetActive(Ref(cell.GetUseItemButton()), false);
            // The shown number is worked out when the cell is set up, but the tap works it out
            // anew and so follows the inventory of that moment.
            cell.SetGuildItemSupportMode(
                item.MaxItemRequest(), item.IsUnlocked, [item] { item.Request(item.MaxItemRequest()); });
        });
}

} // namespace yondel
