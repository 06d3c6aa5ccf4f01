/*
 * Runs what both inventory windows share: choosing tabs, listing their items, following inventory
 * changes and swapping one window for the other. A chosen tab, a new sort order, a changed filter
 * and an inventory event lead to ShowList, which sets up the buttons and the count, then hands the
 * entries to the subclass through ShowEntries. Setup has to come before ToggleTab, because a tab
 * counts as current only if it belongs to CurrentCategory. A switch of windows is marked in
 * afterSwitch, which Closed and OnDisappear check to tell it from an ordinary closing.
 */
#include "items/inventory_windows/ui_inventory_window_base.h"

#include "characters/panels/ui_character_join_detail_window.h"
#include "core/object_helpers.h"
#include "core/once_per_frame.h"
#include "core/settings/game_config.h"
#include "core/ui_utility.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "items/anima_accessories/accessories/accessory_synthesis_model.h"
#include "items/anima_accessories/accessories/ui_accessory_composition_window.h"
#include "items/anima_accessories/accessories/ui_accessory_enhance_window.h"
#include "items/anima_accessories/accessories/ui_accessory_filter_window.h"
#include "items/anima_accessories/accessory_inventory_info.h"
#include "items/auto_sell/ui_auto_sell_setting_window.h"
#include "items/filters/filter.h"
#include "items/filters/sort_buttons.h"
#include "items/filters/ui_inventory_filter_window.h"
#include "items/inventory/item_inventory_model.h"
#include "items/inventory_windows/inventory_entry.h"
#include "items/inventory_windows/inventory_tabs.h"
#include "items/smithing/synthesis/synthesis_model.h"
#include "items/spending/ui_stack_item_count.h"
#include "masterdata/helpers/shop_table_helper.h"
#include "masterdata/types.h"
#include "menus/badges/badge_manager.h"
#include "menus/game_menu/ui_game_menu.h"
#include "menus/tutorials/tutorial_manager.h"
#include "menus/widgets/ui_menu_tutorial_button.h"
#include "net/answers.h"
#include "protocol/enums.h"
#include "resources/window_index.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/temporarily_hide.h"
#include "ui/window/window_base.h"
#include "ui/window/window_manager.h"

#include "engine/sound/hearing.h"

#include <algorithm>

namespace yondel {
namespace {

using TabType = InventoryTabs::InventoryTabType;

} // namespace

UIInventoryWindowBase::UIInventoryWindowBase() = default;

void UIInventoryWindowBase::OnCreate()
{
    std::vector<Ref<TweenScale>> tweens;
    for (const auto& toggle : Toggles()) {
        // A missing toggle adds a null tween instead of being skipped, so that both lists keep the
        // same indices.
        tweens.emplace_back(toggle ? &toggle->object.Need<TweenScale>() : nullptr);
        if (toggle) tweens.back()->SetEnabled(false);
    }
    tabs.Connect(*this, Toggles(), [this](TabType type) { OnTabChosen(type); });
    tabs.Animate(tabCommonTweenScale, tweens);
    sortButton->OnChange.Add(*this, [this] { UpdateCurrentTabDisplay(true); });
    itemsScroll->onDragStarted.Add(*this, [] { SoundManager::OneShotSE(Sound::SEID::Swipe); });
    if (goldInfo) goldInfo->SetStackItemToken(enum_item_code_token::gold);
    if (crystalInfo) crystalInfo->SetStackItemToken(enum_item_code_token::crystal);
}

void UIInventoryWindowBase::OnAppear()
{
    using FieldMenu = FieldMenuTemporarilyHideInfo;
    CountAsMenuWhileOpen();
    BlurWhileOpen();
    HideWhileOpen({WindowIndex::GameMenu, WindowIndex::CharacterWindow, WindowIndex::EquipmentBoardConfirmDialog,
        {WindowIndex::FieldMenu, FieldMenu::HideFieldUIElements},
        {WindowIndex::FieldMenu, FieldMenu::ForceCloseFieldMenuBar},
        {WindowIndex::FieldMenu, FieldMenu::SwitchHomeButton}});
    SoundManager::OneShotSE(Sound::SEID::WindowOpen);
    // Forgetting the listed tab makes the first list of this opening start from its top, and makes
    // WaitSelectItem wait for that list.
    listedTab = TabType::None;
    FollowInventory();

    const auto& badges = BadgeManager::GetInstance();
    // Without a badge manager the method ends here, so steps that don't depend on badges belong
    // above this line.
    if (!badges) return;
    if (animaTabBadgeController) animaTabBadgeController->SetNumber(badges->ConvertAnimaToCharacterCount());
    Hear(badges->OnUpdateNewYondelParts, [this](std::uint32_t serial) {
        // New parts change only the look of the cells, so these are refreshed without building the
        // list again. A serial of 0 is ignored.
        if (serial != 0 && listedTab == TabType::YondelParts) RefreshCells();
    });
}

void UIInventoryWindowBase::FollowInventory()
{
    // Has to be set before the events are followed: OnChanged calls it, and calling an empty
    // std::function throws.
    relist = OncePerFrame(WhileOpen(), [this] { UpdateCurrentTabDisplay(false); });
    ItemInventoryModel& inventory = ItemInventoryModel::Get();
    // Subscribes one handler to each of the given events. The tab is captured by value, since the
    // handler outlives this call.
    const auto follow = [this](TabType tab, auto&... events) { (Hear(events, [this, tab] { OnChanged(tab); }), ...); };
    follow(TabType::Equipment, inventory.OnUpdateEquipmentInventoryInfo, inventory.OnDeleteEquipmentInventoryInfo);
    follow(TabType::Accessory, inventory.OnUpdateAccessoryInventoryInfo, inventory.OnDeleteAccessoryInventoryInfo);
    follow(TabType::Anima, inventory.OnUpdateAnimaDic);
    follow(TabType::YondelParts, inventory.OnUpdateYondelpartsInfos, inventory.OnDeleteYondelpartsInfo);
    // These four tabs share the stack item events, which don't tell the handler which tab is
    // meant. One change therefore calls OnChanged four times, and at most the call for the current
    // tab refreshes the list.
    for (const TabType tab : {TabType::Materials, TabType::Evolution, TabType::Rune, TabType::Others})
        follow(tab, inventory.OnUpdateStackItemInventoryInfo, inventory.OnDeleteStackItemInventoryInfo);
    Hear<&UIInventoryWindowBase::OnOtherItemsChanged>(inventory.OnUpdateOtherItemInventoryInfo);
    Hear<&UIInventoryWindowBase::OnOtherItemsChanged>(inventory.OnDeleteOtherItemInventoryInfo);
    Hear<&UIInventoryWindowBase::OnConvertToCharacter>(inventory.CreatedAnimaToCharacter);
}

void UIInventoryWindowBase::OnChanged(TabType tab)
{
    // Changes to a tab that isn't current need no work, because its entries are collected anew
    // when it is chosen.
    if (tab == CurrentTabType() && CanUpdateInventoryInfo()) relist();
}

void UIInventoryWindowBase::OnOtherItemsChanged()
{
    // Facilities and bodies arrive through the same events. At most one of the two calls matches
    // the current tab.
    OnChanged(TabType::YondelFacility);
    OnChanged(TabType::YondelBody);
}

void UIInventoryWindowBase::Setup(InventoryWindowCategory category, bool, bool resetAllTab)
{
    Config::GetGameConfig().IsShowInventoryAdvancedMode = IsAdvanced();
    CurrentCategory = category;
    // Without resetAllTab the tabs stay shown or hidden as they were, even if the category has
    // changed.
    if (resetAllTab) ShowAllTabs(category);
}

/// The tabs' toggles, in the order of InventoryTabType.
std::vector<Ref<UIToggle>> UIInventoryWindowBase::Toggles() const
{
    // Slots 0 and 7 are null placeholders that keep the later toggles at the index of their type:
    // animaTab has to stay at 8. A new type needs its slot here at the same position.
    return {nullptr, facilityTab, partsTab, bodyTab, equipmentTab, materialsTab, evolutionTab, nullptr, animaTab,
        othersTab, runeTab, coverTab, accessoryTab};
}

UIToggle* UIInventoryWindowBase::GetInventoryTab(TabType type) const
{
    return CategoryOf(type) == InventoryWindowCategory::None ? nullptr
                                                             : Toggles()[static_cast<std::size_t>(type)].Get();
}

void UIInventoryWindowBase::ShowOnlySpecifiedTab(const TabTypes& shownTabs)
{
    for (int type = 0; const auto& toggle : Toggles())
        UIUtility::SetActive(toggle, std::ranges::count(shownTabs, static_cast<TabType>(type++)) != 0);
}

void UIInventoryWindowBase::ShowYondelPartsTab() { UIUtility::SetActive(partsTab, true); }

TabType UIInventoryWindowBase::CurrentTabType() const
{
    // A tab left selected from another category counts as None. UpdateCurrentTabDisplay and
    // ShowInventoryByTab then do nothing.
    return CategoryOf(tabs.Current()) == CurrentCategory ? tabs.Current() : TabType::None;
}

void UIInventoryWindowBase::ToggleTab(TabType type, bool executeToggleEvent)
{
    if (type == CurrentTabType()) return UpdateCurrentTabDisplay(false);
    if (!GetInventoryTab(type)) return;
    // Has to be set before Select, because OnTabChosen reads the flag when the choice is reported.
    isToggleSilent = !executeToggleEvent;
    tabs.Select(type);
}

void UIInventoryWindowBase::OnTabChosen(TabType type)
{
    // The exchange clears the flag while reading it, so one silent choice doesn't silence the next
    // one.
    if (!std::exchange(isToggleSilent, false)) ShowInventoryByTab(type);
}

void UIInventoryWindowBase::ShowInventoryByTab(TabType tab, bool updateShowingButtons)
{
    if (CurrentTabType() == TabType::None) return;
    // With sortedTab at None, ShowButtons sees a different tab and initializes the sort button
    // again, even if the same tab is shown once more.
    if (updateShowingButtons) sortedTab = TabType::None;
    ShowList(tab, true);
}

void UIInventoryWindowBase::UpdateCurrentTabDisplay(bool resetScrollPosition)
{
    if (CurrentTabType() != TabType::None) ShowList(CurrentTabType(), resetScrollPosition);
}

void UIInventoryWindowBase::ShowList(TabType tab, bool fromStart)
{
    // A synthesis narrows the tabs at each listing, so tabs that Setup has shown are hidden again
    // here. If both modes are on, the item synthesis decides.
    if (SynthesisModel::Get().IsInventorySynthesisMode)
        ShowOnlySpecifiedTab(SynthesisModel::Get().GetCurrentSynthesisInventoryTabs());
    else if (AccessorySynthesisModel::Get().IsSynthesisMode)
        ShowOnlySpecifiedTab(AccessorySynthesisModel::Get().GetInventoryTabs());
    // A type without a toggle has no list to show. The inventory is asked to refresh instead, and
    // listedTab keeps its value.
    if (!GetInventoryTab(tab)) return ItemInventoryModel::Get().Refresh();

    // Has to run before the sort key is read: on a change of tab it sets up the sort button with
    // the keys of the new tab. Otherwise the entries would be sorted by a key of the previous one.
    ShowButtons(tab);
    InventoryEntries entries = EntriesOf(tab, sortButton->SortKey());
    // The count reads the entries, so it has to come before they are moved into ShowEntries.
    SetCount(FullnessOf(tab, entries));
    // Stores the new tab and compares it with the previous one in one step. Going from Materials
    // to Rune starts at the top even when fromStart is false, while a refresh of Rune keeps
    // fromStart as given.
    const bool isAnotherList = std::exchange(listedTab, tab) != tab;
    ShowEntries(tab, std::move(entries), fromStart || isAnotherList);
    if (const auto& tutorials = TutorialManager::GetInstance(); tutorials && !TutorialOf(tab).empty())
        tutorials->StartMenuTutorial(TutorialOf(tab));
}

void UIInventoryWindowBase::ShowButtons(TabType type)
{
    if (inventoryIcon)
        inventoryIcon->SetSpriteName(type == TabType::Equipment ? "icon_equipinventory" : "icon_iteminventory");
    UIUtility::SetActive(modeToggleRoot, CanSwitchMode(type));
    UIUtility::SetActive(sellManyButton, CanSellMany(type));
    UIUtility::SetActive(autoButton, CanAutoSell(type));
    UIUtility::SetActive(sortButton, CanSorting(type));
    UIUtility::SetActive(filterButton, CanFiltering(type));
    if (const IFilter* filter = GetFilterByTabType(type)) filterButton->UpdateButtonView(filter->IsFiltering());
    // The button is initialized only when the tab differs from the last one, so a mere refresh
    // keeps the sort order that the player chose.
    if (std::exchange(sortedTab, type) != type) sortButton->Initialize(SortKeysOf(type));
    if (tutorialButton) tutorialButton->SetUp(TutorialOf(type));
}

void UIInventoryWindowBase::SetCount(Fullness fullness)
{
    const auto [now, max] = fullness;
    // The text depends on the limit: 49 of 50 uses FORMAT2, 50 of 50 uses FORMAT3, and a tab
    // without a limit shows just the number with FORMAT4.
    if (max)
        SetTextKey(
            inventoryCountLabel, now < *max ? "DIC_CMN_FRACTION_FORMAT2" : "DIC_CMN_FRACTION_FORMAT3", now, *max);
    else
        SetTextKey(inventoryCountLabel, "DIC_CMN_FRACTION_FORMAT4", now);
    UIUtility::SetActive(itemMessage, now == 0);
}

Routine UIInventoryWindowBase::WaitSelectItem(std::uint64_t itemCode)
{
    // ShowList sets listedTab, so a caller may start this routine before the tab is listed.
    // Focusing earlier would search an old or empty list.
    co_await Until([this] { return listedTab != TabType::None; });
    FocusItem(itemCode);
}

void UIInventoryWindowBase::OnClickOpenFilterWindow()
{
    const TabType tab = CurrentTabType();
    // This check also protects the next line, which dereferences the filter of the tab.
    if (!CanFiltering(tab)) return;
    // A copy from before the filter window opens is compared with the filter when it closes. If
    // nothing has changed, the list isn't rebuilt and the scroll position stays.
    const std::shared_ptr<IFilter> before = GetFilterByTabType(tab)->Duplicate();
    const auto onClose = WhileAlive(WhileOpen(), [this, tab, before] {
        if (!before->Equal(*GetFilterByTabType(tab))) UpdateCurrentTabDisplay(true);
    });
    if (tab == TabType::Accessory)
        UIAccessoryFilterWindow::Create(onClose);
    else
        UIInventoryFilterWindow::Open(ConvertFilterType(tab), onClose);
}

void UIInventoryWindowBase::OnClickAutoSell() { WindowManager::CreateAndOpen<UIAutoSellSettingWindow>(); }

bool UIInventoryWindowBase::CheckSellManySupported() const
{
    if (CurrentTabType() != TabType::Accessory) return true;
    Tell("PACKAGESELL_NO_SUPPORT_TYPE_ACCESSORY");
    return false;
}

void UIInventoryWindowBase::OnItemUse(const InventoryEntry& item)
{
    const TabType tab = CurrentTabType();
    if (tab == TabType::Others)
        return UIGameMenu::OpenStackItemInventoryDetail(item.As<StackItemInventoryInfo>(), this, {});
    // The menu may be ready only after this window is gone, hence WhileAlive. The tab is captured
    // at the press, so choosing another one meanwhile doesn't change which menu opens. Interior or
    // exterior is opened before the item itself.
    UIGameMenu::Show(WhileAlive(*this, [this, item, tab](UIGameMenu& menu) {
        if (tab == TabType::YondelFacility) menu.OpenInterior();
        if (tab == TabType::YondelParts) menu.OpenExterior();
        menu.OpenWithItemInventory(item, this);
    }));
}

void UIInventoryWindowBase::OpenAccessoryComposition(const Shared<AccessoryInventoryInfo>& accessory)
{
    UIAccessoryCompositionWindow::Create(
        accessory, WhileAlive(*this, [this](WindowBase& window) { RedrawOnClosed(window); }));
}

void UIInventoryWindowBase::OpenAccessoryEnhancement(const Shared<AccessoryInventoryInfo>& accessory)
{
    UIAccessoryEnhanceWindow::Create(
        accessory, WhileAlive(*this, [this](WindowBase& window) { RedrawOnClosed(window); }));
}

void UIInventoryWindowBase::RedrawOnClosed(WindowBase& window)
{
    window.ActionOnClosed.SetOnly(WhileOpen(), [this](WindowBase&) { UpdateCurrentTabDisplay(false); });
}

void UIInventoryWindowBase::ReleaseCharacter(std::uint64_t animaCode)
{
    const auto anima = ItemInventoryModel::Get().GetAnimaInfo(animaCode);
    if (!anima) return;
    const auto rate =
        LotteryAnimaConvRateTableHelper::GetLotteryAnimaConvRateData(static_cast<std::uint32_t>(anima->Rarity()));
    // Too few anima end the request without a message. If the rate asks for 10, a count of 9 stops
    // here and a count of 10 leads to the question.
    if (!rate || anima->Count < rate->animaToCharacterCount) return;
    AskYesNo(
        "DIC_ANIMA_RELEASE_CONFIRM_MESSAGE", [anima] { ItemInventoryModel::RequestAnimaToCharacter(*anima); },
        rate->animaToCharacterCount);
}

void UIInventoryWindowBase::OnConvertToCharacter(bool success, std::uint64_t characterCode)
{
    if (!success) return Tell("DIC_ANIMA_RELEASE_ERROR_MESSAGE");
    StartRoutine(CharacterJoin(characterCode));
}

Routine UIInventoryWindowBase::CharacterJoin(std::uint64_t characterCode)
{
    // A lambda rather than a stored result, so that each check of the wait below searches the
    // inventory again.
    const auto joined = [characterCode] { return ItemInventoryModel::Get().FindCharacters(characterCode); };
    co_await NextFrame();
    // The new character arrives with an inventory update after the reply.
    if (!co_await WaitAtMost(answerTimeLimit, [&] { return !joined().empty(); }))
        co_return Tell("DIC_ERROR_COMMUNICATION");
    // Taking the first element is valid here because the wait ended with a list that isn't empty.
    WindowManager::CreateAndOpen<UICharacterJoinDetailWindow>(
        [characterCode, character = joined().front()](auto& window) {
            window.SetUpCharacter(characterCode, static_cast<std::uint32_t>(OrEmpty(character->Data()).gender), true,
                true, true, character);
            window.ActionOnClosed.SetOnly(
                window, [](WindowBase&) { WindowManager::Delete(WindowIndex::CharacterJoinDetailWindow); });
        });
    FieldWindow::Close(); // the base's Close plays no sound
}

void UIInventoryWindowBase::OnClickClose()
{
    // If the synthesis window could be opened, the click is done and this window isn't closed
    // here. Otherwise it closes as usual.
    if (SynthesisModel::Get().IsInventorySynthesisMode && SynthesisModel::Get().OpenSynthesisWindow()) return;
    ActionOnClose.Add(*this, [this](WindowBase&) { ClearAction(); });
    Close();
}

void UIInventoryWindowBase::Close()
{
    SoundManager::OneShotSE(Sound::SEID::WindowClose);
    FieldWindow::Close();
}

void UIInventoryWindowBase::Closed()
{
    // The tab is saved for an ordinary closing and for a switch alike. For a switch,
    // ChangeInventoryMode calls the base's Closed itself, after it has read afterSwitch.
    SaveCurrentTab();
    if (IsSwitchingMode())
        ChangeInventoryMode();
    else
        FieldWindow::Closed();
}

// Dropping afterSwitch ends the switch, so that the next closing of this window counts as an
// ordinary one again.
void UIInventoryWindowBase::OnDisappear()
{
    // Closing the inventory resets its temporary settings. Switching to the window of the other mode keeps them.
    if (IsSwitchingMode()) return afterSwitch.reset();
    SynthesisModel& synthesis = SynthesisModel::Get();
    if (std::exchange(synthesis.IsInventorySynthesisMode, false)) synthesis.ClearSynthesisWindow();
    synthesis.IsFirstMaterialCellSelecting.GiveBack();
    synthesis.CurrentItemSynthesisWindow.reset();
    if (AccessorySynthesisModel::Get().IsSynthesisMode) AccessorySynthesisModel::Get().Reset();
    TemporarilyFilterAction = TemporarilyDefaultSortAction = nullptr;
    TemporarilyDisableItemAction = nullptr;
    KeepTabListOnToggle = false;
}

void UIInventoryWindowBase::SaveCurrentTab() const
{
    // Tabs of other categories and tabs chosen during a synthesis aren't saved, so they don't
    // replace the remembered tab.
    if (!SynthesisModel::Get().IsInventorySynthesisMode &&
        CategoryOf(tabs.Current()) == InventoryWindowCategory::Others)
        Config::GetGameConfig().InventoryType = static_cast<int>(tabs.Current());
}

void UIInventoryWindowBase::SwitchDisplayMode() { SwitchMode({}); }

WindowIndex UIInventoryWindowBase::OtherMode() const
{
    return IsAdvanced() ? WindowIndex::InventoryWindow : WindowIndex::AdvancedInventoryWindow;
}

/// This window stays open while the other one is being loaded, so that the player never sees the menu behind them.
void UIInventoryWindowBase::SwitchMode(std::function<void(UIInventoryWindowBase&)> then)
{
    const auto switchNow = [this, then = std::move(then)](UIInventoryWindowBase&) {
        // Set just before Close, so that closing the window while the other one loads isn't taken
        // for a switch. Even an empty function, as SwitchDisplayMode passes, fills the optional:
        // the optional marks the switch, not the function in it.
        afterSwitch = then;
        Close();
    };
    WindowManager::PerformedToCreateAndWindow<UIInventoryWindowBase>(WhileAlive(WhileOpen(), switchNow), OtherMode());
}

void UIInventoryWindowBase::ChangeInventoryMode()
{
    TabTypes shownTabs;
    for (int type = 0; const auto& toggle : Toggles()) {
        if (toggle && toggle->object.ActiveSelf()) shownTabs.push_back(static_cast<TabType>(type));
        ++type;
    }
    // Copies what the other window needs, because this one may be gone when the callback runs. For
    // the same reason self is checked before the event is raised.
    const auto takeOver = [self = Ref<UIInventoryWindowBase>(this), shownTabs, category = CurrentCategory,
                              tab = CurrentTabType(), then = *afterSwitch](UIInventoryWindowBase& other) {
        other.Open();
        // Setup comes before ToggleTab because it sets the category by which the tab is
        // recognized. It also shows all tabs of that category, so a kept tab list has to be
        // applied after it. The extra action comes last and finds the tab already chosen.
        other.Setup(category, false, true);
        other.ToggleTab(tab);
        if (KeepTabListOnToggle) other.ShowOnlySpecifiedTab(shownTabs);
        if (self) self->OnChangedInventoryMode(other);
        SafeInvoke(then, other);
    };
    WindowManager::PerformedToCreateAndWindow<UIInventoryWindowBase>(takeOver, OtherMode());
    FieldWindow::Closed();
}

} // namespace yondel
