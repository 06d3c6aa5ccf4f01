#pragma once
#include "core/shared.h"
#include "ui/forward.h"
#include "ui/window/temporarily_hide.h"
#include "ui/window/window_base.h"

namespace yondel {

class ItemInventoryInfo;
class StackItemInventoryInfo;
class UIBoostItemIndicator;
class UIGameMenuYondelInfo;
class UIMenuItemSettingsControl;
class UIStackItemCount;

/// The menu that leads to all others. Beside itself it shows one main window, and at most one more that a button has
/// opened.
class UIGameMenu final : public WindowBase, public GameMenuTemporarilyHideInfo::Target {
public:
    enum GameMenuWindowIndex : int { Character, YondelFacility, YondelExterior };
    using Item = Shared<ItemInventoryInfo>;

    UIGameMenu();
    /// Opens the menu without a main window.
    static void Show(std::function<void(UIGameMenu&)> then);
    WindowTag GetTags() const override { return WindowTag::Field | WindowTag::Foreground; }
    void Open() override;
    void Close() override;
    bool IsActiveWindow() const { return eventHideObjectRoot && eventHideObjectRoot->Active(); }

    // The main window beside the menu.
    /// The main window for this entry. In dungeons, wars and enigmas, where the yondel can't be changed, it is always
    /// the character window.
    static WindowIndex GetWindowIndex(GameMenuWindowIndex window);
    std::optional<WindowIndex> MainWindow() const override { return mainWindow; }
    void SetMainWindow(WindowIndex index) { mainWindow = index; }
    void OpenMainWindow(std::function<void(WindowBase&)> onOpenMainWindow = {});
    void OpenExterior();
    void OpenInterior();
    void ReplaceCurrentMainWindow(WindowBase& window);
    void SetCurrentMainWindowActive(bool active) override;

    // The window that a button has opened.
    void ReplaceCurrentWindow(WindowBase& window);
    void OpenCharacterWindow();
    void RequestCharacterWindowOpen(std::function<void(WindowBase&)> onOpen = {});
    void OpenGuild();

    /// Opens the window in which this item is used. If given, `onItemUse` replaces the use of a consumable.
    void OpenWithItemInventory(const Item& item, const Ref<WindowBase>& opener, std::function<void()> onItemUse = {});
    static void OpenStackItemInventoryDetail(
        const Shared<StackItemInventoryInfo>& info, const Ref<WindowBase>& opener, std::function<void()> onItemUse);
    void OpenYondelFacilityEditWithFacility(const Item& item, const Ref<WindowBase>& opener);

    void SetShowState(bool show) override;
    void SetCurrencyMenuDisplayStatus(bool show) override;
    void SetCloseButtonActive(bool active) override;
    UIButton* GetCloseButton() const;
    /// Shows the yondel's guide if the player has a yondel.
    static void OpenYondelAlertRazuz();
    static void CloseYondelAlertRazuz();

    void OnClickClose() override { Close(); }
    void OnClickCharacter();
    void OnClickGuild() { OpenGuild(); }
    void OnClickColosseum();
    void OnClickInventory();
    void OnClickShop();
    void OnClickAchievement();
    void OnClickLottery();
    void OnClickOthers();
    /// Asks whether the player wants to leave the dungeon, war or enigma. If not, `isBackMenu` closes this menu and
    /// `onNoAction` is called.
    void OnClickExit(std::function<void()> onNoAction, bool isBackMenu);
    void OnClickRaid();
    void OnClickMailBox();
    void OnClickPresentBox();
    void OnClickPreference();
    void OnClickManaRecovery();
    void OnClickNotification();
    void OnClickLevelInfoHelp();
    void OnClickBeastInfoHelp();
    void OnClickReturnToTitle();
    void OnClickSettings();

private:
    /// What the game menu shows in one menu mode.
    struct ModeInfo : Record {
        Field<int> TargetMode{"TargetMode"};
        Field<int> MainWindow{"MainWindow"};
        Field<std::vector<Ref<SceneObject>>> ItemRootList{"ItemRootList"};
    };

    void OnCreate() override;
    void OnAppear() override;
    void OnDisappear() override;
    void OnUpdateMenu();
    void HearBoosts();
    void HearCollecting();
    void UpdatePresentBadge();
    void UpdateMailBadge();
    void OpenEditor(GameMenuWindowIndex editor);
    template <class Window> void OpenSubWindow(WindowIndex index, std::function<void(Window&)> setUp);
    template <class Menu> void OpenPopupMenu();
    void OpenCharacterEquipmentWithItem(const Ref<WindowBase>& opener);
    template <auto Put> void OpenYondelExteriorEditWith(const Item& item, const Ref<WindowBase>& opener);
    void OpenYondelExteriorEditWithYondelParts(const Item& item, const Ref<WindowBase>& opener);

    Field<Ref<SceneObject>> eventHideObjectRoot{"eventHideObjectRoot"}, currencyMenu{"currencyMenu"},
        settingsButton{"settingsButton"};
    Field<std::vector<ModeInfo>> DisplayObjectList{"DisplayObjectList"};
    Field<std::vector<Ref<SceneObject>>> ShowStateHandleObjects{"ShowStateHandleObjects"};
    Field<Ref<UIMenuItemSettingsControl>> menuItemSettings{"menuItemSettings"};
    Field<Ref<UIGameMenuYondelInfo>> yondelInfo{"yondelInfo"};
    Field<Ref<UIButton>> closeButton{"closeButton"};
    Field<Ref<UIStackItemCount>> goldInfo{"goldInfo"}, crystalInfo{"crystalInfo"};
    Field<Ref<UIBoostItemIndicator>> boostItemIndicator{"boostItemIndicator"};
    Field<Ref<UINotificationBadgeController>> presentCountBadgeController{"presentCountBadgeController"},
        mailCountBadgeController{"mailCountBadgeController"};
    using Menu = UIGameMenu;
    Handlers<&Menu::OnClickClose, &Menu::OpenExterior, &Menu::OpenInterior, &Menu::OnClickRaid, &Menu::OnClickMailBox,
        &Menu::OnClickPresentBox, &Menu::OnClickPreference, &Menu::OnClickManaRecovery, &Menu::OnClickNotification,
        &Menu::OnClickLevelInfoHelp, &Menu::OnClickBeastInfoHelp, &Menu::OnClickReturnToTitle, &Menu::OnClickSettings>
        handlers;

    std::optional<WindowIndex> mainWindow;
    Ref<WindowBase> currentMainWindow, currentWindow;
    bool playLumpCollectEffect = false; // the player has asked to collect from all facilities
};

} // namespace yondel
