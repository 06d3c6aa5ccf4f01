/*
 * Leads from the game menu's buttons, and from items chosen elsewhere, to the windows behind them.
 * WindowManager creates a window and passes it to a callback, which registers it with the menu,
 * opens it and selects its content. Pages go through ReplaceCurrentWindow and yondel editors
 * through ReplaceCurrentMainWindow, so that the menu can close them later. Some windows, such as
 * the mailbox, preferences and item details, are opened without being registered and so outlast
 * the menu's own closing. Callbacks that use the menu are guarded, since it may be gone when they
 * run.
 */
#include "boot/show_inventory.h"
#include "boot/title/title_scene.h"
#include "characters/menu/character_window.h"
#include "characters/menu/ui_character_popup_menu_window.h"
#include "colosseum/menus/ui_colosseum_popup_menu_window.h"
#include "core/platform/developer_build.h"
#include "core/platform/ui_web_view.h"
#include "core/settings/game_config.h"
#include "field/objects/field_manager.h"
#include "items/inventory/item_inventory_model.h"
#include "items/inventory_windows/details/ui_consumable_item_detail.h"
#include "items/inventory_windows/details/ui_inventory_item_info.h"
#include "items/inventory_windows/ui_inventory_window.h"
#include "menus/area_kind.h"
#include "menus/game_menu/facility_windows.h"
#include "menus/game_menu/ui_game_menu.h"
#include "menus/presents/ui_present_box_window.h"
#include "menus/tutorials/tutorial_manager.h"
#include "menus/web_windows.h"
#include "modes/dungeon_models.h"
#include "modes/war_models.h"
#include "shop/item_use/recovery_windows.h"
#include "shop/lottery/ui_lottery_window.h"
#include "shop/ui_shop_window.h"
#include "social/guild/ui_guild_window.h"
#include "ui/dialog/message_windows.h"
#include "ui/window/window_manager.h"
#include "yondel/exterior/ui_yondel_exterior_edit.h"
#include "yondel/facilities/ui_yondel_facility_edit.h"

namespace yondel {
namespace {

constexpr std::uint32_t firstShopCategory = 70;

void OpenPage(UIWebView::UrlType page) { UIWebViewWindow::OpenWindow(UIWebView::GetUrl(page, "", true)); }

void ShowCharacterWindow(std::function<void(CharacterWindow&)> then)
{
    // The window arrives as its base type; the cast to a reference throws std::bad_cast if it
    // isn't a CharacterWindow.
    WindowManager::ShowCharacterWindow(
        [then = std::move(then)](WindowBase& window) { then(dynamic_cast<CharacterWindow&>(window)); });
}

} // namespace

// Opens a page beside the main window. The former page is closed first, then the new one opens,
// and setUp runs last, on a window that is already open. An empty setUp is allowed. The guard from
// WhileOpen() ties the callback to the menu's being open, not just to its existence.
template <class Window> void UIGameMenu::OpenSubWindow(WindowIndex index, std::function<void(Window&)> setUp)
{
    WindowManager::PerformedToCreateAndWindow<Window>(WhileAlive(WhileOpen(),
                                                          [this, setUp = std::move(setUp)](Window& window) {
                                                              ReplaceCurrentWindow(window);
                                                              OpenWnd(&window);
                                                              SafeInvoke(setUp, window);
                                                          }),
        index);
}

// Opens a popup that leads on to other windows. The popup itself doesn't become the current page;
// the window that it reports through OnWindowTransition does.
template <class Popup> void UIGameMenu::OpenPopupMenu()
{
    WindowManager::PerformedToCreateAndWindow<Popup>(WhileAlive(WhileOpen(), [this](Popup& popup) {
        // The popup can be the same one as last time, so the menu's earlier handler is removed
        // first; otherwise each opening would add another.
        popup.OnWindowTransition.RemoveAll(*this);
        popup.OnWindowTransition.template Add<&UIGameMenu::ReplaceCurrentWindow>(*this);
        popup.Open();
    }));
}

void UIGameMenu::OpenCharacterWindow() { OpenSubWindow<WindowBase>(WindowIndex::CharacterWindow, {}); }

void UIGameMenu::RequestCharacterWindowOpen(std::function<void(WindowBase&)> onOpen)
{
    WindowManager::ShowCharacterWindow(WhileAlive(*this, [this, onOpen = std::move(onOpen)](WindowBase& window) {
        // The caller's function runs before the former page is closed and this window takes its
        // place.
        SafeInvoke(onOpen, window);
        ReplaceCurrentWindow(window);
    }));
}

// Chooses among three ways: the battle formation in an instance dungeon or war, the popup menu if
// the configuration or a tutorial asks for it, and otherwise the character window on its stats
// tab.
void UIGameMenu::OnClickCharacter()
{
    const AreaKind area = CurrentAreaKind();
    // Both kinds of area use the same window and differ only in the formation shown; other kinds
    // go on to the ordinary choice below.
    if (area == AreaKind::InstanceDungeon || area == AreaKind::War) {
        return ShowCharacterWindow(WhileAlive(*this, [this, area](CharacterWindow& window) {
            const auto& dungeon = InstanceDungeonModel::Get();
            if (area == AreaKind::War)
                window.ShowWarAttackFormation(WarModel::Get().GetAttackFormation(), CharacterWindow::EditMode::WarAtk);
            else
                window.ShowInstanceDungeonFieldFormation(dungeon.CurrentBattleFormation(), dungeon.CharacterHpList());
            ReplaceCurrentWindow(window);
        }));
    }
    const auto& tutorials = TutorialManager::GetInstance();
    // Either condition is enough, and a missing tutorial manager counts as no tutorial.
    if (Config::GetGameConfig().NeedDisplayCharacterMenuPopup || (tutorials && tutorials->TutorialCharacterMenuPopup))
        return OpenPopupMenu<UICharacterPopupMenuWindow>();
    ShowCharacterWindow([](CharacterWindow& window) {
        window.EnableLibrarySwitchButton(true);
        window.ToggleToStatsTab();
    });
}

void UIGameMenu::OpenGuild() { OpenSubWindow<UIGuildWindow>(WindowIndex::GuildWindow, &UIGuildWindow::ToggleToInfo); }
void UIGameMenu::OnClickColosseum() { OpenPopupMenu<UIColosseumPopupMenuWindow>(); }
void UIGameMenu::OnClickRaid() { OpenSubWindow<WindowBase>(WindowIndex::RaidBossListMenu, {}); }
void UIGameMenu::OnClickLottery() { UILotteryWindow::OpenYondelLotteryWindow(false, 0); }

void UIGameMenu::OnClickInventory()
{
    // The tab comes from the configuration as a plain number and is cast unchecked, so renumbering
    // InventoryTabType would change which tab a stored value opens.
    ShowInventory({.category = UIInventoryWindowBase::InventoryWindowCategory::Others,
        .type = static_cast<UIInventoryWindowBase::InventoryTabType>(Config::GetGameConfig().InventoryType.Value())});
}

void UIGameMenu::OnClickShop()
{
    OpenSubWindow<UIShopWindow>(WindowIndex::ShopWindow,
        [](UIShopWindow& shop) { shop.SetUp(GameSettingsHelper::MenuShopCode, firstShopCategory, {}, {}); });
}

void UIGameMenu::OnClickAchievement()
{
    // The main window's index is copied at the click, so a menu mode that arrives while the window
    // loads doesn't change it. It may be empty.
    OpenSubWindow<WindowBase>(
        WindowIndex::AchievementWindow, [back = mainWindow](WindowBase& window) { window.previousWindow = back; });
}

void UIGameMenu::OnClickOthers()
{
    // The callback touches only the popup, so it needs no guard for the menu.
    WindowManager::PerformedToCreateAndWindow<WindowBase>(&WindowBase::Open, WindowIndex::OthersPopupMenuWindow);
}

void UIGameMenu::OnClickExit(std::function<void()> onNoAction, bool isBackMenu)
{
    // The question may be answered after the menu is gone, so the callback holds a Ref to it
    // instead of a bare pointer. The menu closes before onNoAction runs.
    FieldManager::ExitSpecialArea([menu = Ref<WindowBase>(this), onNoAction = std::move(onNoAction), isBackMenu] {
        if (isBackMenu) CloseWnd(menu);
        SafeInvoke(onNoAction);
    });
}

void UIGameMenu::OnClickMailBox() { WindowManager::CreateAndOpen(WindowIndex::MailMainWindow); }

void UIGameMenu::OnClickPresentBox() { WindowManager::CreateAndOpen<&UIPresentBoxWindow::SetUp>(); }

void UIGameMenu::OnClickPreference()
{
    WindowManager::CreateAndOpen(WindowIndex::PreferenceWindow, WindowIndex::GameMenu);
}
void UIGameMenu::OnClickManaRecovery() { WindowManager::CreateAndOpen<&UIManaRecoveryWindow::Initialization>(); }
void UIGameMenu::OnClickNotification() { OpenPage(UIWebView::UrlType::Info); }
void UIGameMenu::OnClickLevelInfoHelp() { OpenPage(UIWebView::UrlType::YondelParts); }
void UIGameMenu::OnClickReturnToTitle() { TitleScene::RequestSceneMove(); }

void UIGameMenu::OnClickBeastInfoHelp()
{
    UIYondelFacilityDescriptionWindow::Create(
        std::uint32_t{GameSettingsHelper::GameMenuBeastInfoFrameDescriptionBundleId});
}

// Replaces the menu with the debug window in developer builds and does nothing in others.
void UIGameMenu::OnClickSettings()
{
    if constexpr (!isDeveloperBuild) return;
    // Added before Close, which sets it off. The action clears itself after opening the window;
    // otherwise every later closing of the menu would open the debug window again.
    ActionOnClosed.Add(*this, [](WindowBase& menu) {
        WindowManager::CreateAndOpen(WindowIndex::PreproDebug);
        menu.ClearAction();
    });
    Close();
}

// Picks the window by the item's token. The item must not be null. Only stack items pass onItemUse
// on; the other kinds ignore it.
void UIGameMenu::OpenWithItemInventory(const Item& item, const Ref<WindowBase>& opener, std::function<void()> onItemUse)
{
    namespace Token = enum_item_code_token;
    switch (item->ItemCodeToken()) {
    case Token::equipment:
        return OpenCharacterEquipmentWithItem(opener);
    case Token::material:
    case Token::evolution:
    case Token::payment:
    case Token::rune:
    case Token::stack:
        // The cast gives null if the item isn't a StackItemInventoryInfo, and the called method
        // then opens nothing.
        return OpenStackItemInventoryDetail(
            std::dynamic_pointer_cast<StackItemInventoryInfo>(std::shared_ptr<ItemInventoryInfo>(item)), opener,
            std::move(onItemUse));
    case Token::yondel_body:
        return OpenYondelExteriorEditWith<&UIYondelExteriorEdit::AddYondelBody>(item, opener);
    case Token::yondel_parts:
        return OpenYondelExteriorEditWithYondelParts(item, opener);
    case Token::yondel_facilities:
        return OpenYondelFacilityEditWithFacility(item, opener);
    case Token::yondel_cover:
        return OpenYondelExteriorEditWith<&UIYondelExteriorEdit::ChangeYondelCover>(item, opener);
    default:
        Log(LogKind::Error, Format("No corresponding window for token: {0}", int{item->ItemCodeToken()}));
    }
}

// Materials and evolution items get the plain information window, category Other gets the
// consumable's window with its use, and further categories open nothing. Being static, it works
// without a menu and registers nothing.
void UIGameMenu::OpenStackItemInventoryDetail(
    const Shared<StackItemInventoryInfo>& info, const Ref<WindowBase>& opener, std::function<void()> onItemUse)
{
    if (!info) return;
    const StackItem::Category category = OrEmpty(info->Data()).category;
    if (category == StackItem::Category::Material || category == StackItem::Category::Evolution) {
        WindowManager::PerformedToCreateAndWindow<UIInventoryItemInfo>([info](UIInventoryItemInfo& window) {
            window.SetUp(info, true, 1);
            window.Open();
        });
    } else if (category == StackItem::Category::Other) {
        // Captured by value, because the window may be ready only after this call has returned and
        // its references have ended.
        WindowManager::PerformedToCreateAndWindow<UIConsumableItemDetail>([=](UIConsumableItemDetail& window) {
            // Handlers of an earlier opening are dropped even if no new one is given; otherwise
            // using this item could run the action meant for the last one.
            window.OnItemUse.Clear();
            if (onItemUse) window.OnItemUse.Add(window, onItemUse);
            window.SetItem(info);
            if (opener)
                window.OpenWindow(*opener);
            else
                window.Open();
        });
    }
}

void UIGameMenu::OpenCharacterEquipmentWithItem(const Ref<WindowBase>& opener)
{
    // The guard covers the menu's life, not its being open, so an item can lead here from another
    // window. The opener closes first, and the tab is selected once the window is open.
    WindowManager::PerformedToCreateAndWindow<CharacterWindow>(
        WhileAlive(*this, [this, opener](CharacterWindow& window) {
            CloseWnd(opener);
            ReplaceCurrentWindow(window);
            window.Open();
            window.ToggleToEquipmentInfoTab(false);
        }));
}

// Serves the yondel's body and its cover alike: Put is the editor's method that applies the item,
// called after the editor has replaced the main window and opened.
template <auto Put> void UIGameMenu::OpenYondelExteriorEditWith(const Item& item, const Ref<WindowBase>& opener)
{
    WindowManager::PerformedToCreateAndWindow<UIYondelExteriorEdit>(
        WhileAlive(*this, [this, item, opener](UIYondelExteriorEdit& editor) {
            CloseWnd(opener);
            ReplaceCurrentMainWindow(editor);
            OpenWnd(&editor);
            (editor.*Put)(item);
        }));
}

void UIGameMenu::OpenYondelExteriorEditWithYondelParts(const Item& item, const Ref<WindowBase>& opener)
{
    // Checked before the editor is loaded, so a refused part leaves the opener and the current
    // windows as they are.
    if (!ItemInventoryModel::CanEquipParts(item->ItemCode)) {
        // Only the inventory window shows the popup. The cast of an empty opener gives null, so
        // opener is dereferenced only when it exists.
        if (dynamic_cast<UIInventoryWindow*>(opener.Get()))
            UIOverflowPopup::CreateOverflowPopup(opener->object, UIOverflowPopup::Type::EQUIP_MAX_YONDEL_PARTS);
        return;
    }
    WindowManager::PerformedToCreateAndWindow<UIYondelExteriorEdit>(
        WhileAlive(*this, [this, item, opener](UIYondelExteriorEdit& editor) {
            ReplaceCurrentMainWindow(editor);
            OpenWnd(&editor);
            // The routine is given the opener, so it starts before the opener is closed, unlike in
            // OpenYondelExteriorEditWith, where the opener closes first.
            StartRoutine(editor.AddYondelParts(item, opener));
            CloseWnd(opener);
        }));
}

void UIGameMenu::OpenYondelFacilityEditWithFacility(const Item& item, const Ref<WindowBase>& opener)
{
    WindowManager::PerformedToCreateAndWindow<UIYondelFacilityEdit>(
        WhileAlive(*this, [this, item, opener](UIYondelFacilityEdit& editor) {
            ReplaceCurrentMainWindow(editor);
            // The item goes to the editor together with its opener, which is why the opener is
            // closed only afterwards.
            editor.OnSelectedItemFromOutSide(item, opener.Get());
            CloseWnd(opener);
        }));
}

} // namespace yondel
