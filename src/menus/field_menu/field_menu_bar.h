#pragma once
#include "menus/field_menu/menu_bar_buttons.h"
#include "protocol/enums.h"
#include "ui/forward.h"
#include "ui/window/temporarily_hide.h"
#include "ui/window/window_base.h"

namespace engine {
class TweenPosition;
}

namespace yondel {

/// Part of the field menu: the game-menu button, and the bar that slides out of it and leads to the game menu's pages.
class FieldMenuBar : public WindowBase, public FieldMenuTemporarilyHideInfo::Target {
public:
    enum class FieldMenuStatus { None, Close, Closed, Open, Opened };

    /// Shows the buttons that the player may use here.
    void InitializeGameMenu() override;
    void ChangeGameMenuButton(enum_menumode::type mode);
    /// A home button leads back to the field.
    void SwitchHomeButton(bool isHomeButton) override;
    void OpenFieldMenuBar() override;
    void CloseFieldMenuBar() override;
    bool IsOpenedFieldMenu() const { return fieldMenuStatus == FieldMenuStatus::Opened; }
    bool IsClosedFieldMenu() const { return !IsOpenedFieldMenu(); }
    void OnUpdateMenuBadge();

    void OnClickGameMenu();
    void OnClickCharacter() { ShowGameMenu(enumMainMenuButton::characterMenuButton); }
    void OnClickGuild() { ShowGameMenu(enumMainMenuButton::guildMenuButton); }
    void OnClickColosseum() { ShowGameMenu(enumMainMenuButton::colosseumMenuButton); }
    void OnClickInventory() { ShowGameMenu(enumMainMenuButton::inventoryMenuButton); }
    void OnClickShop() { ShowGameMenu(enumMainMenuButton::shopMenuButton); }
    void OnClickAchievement() { ShowGameMenu(enumMainMenuButton::achievementMenuButton); }
    void OnClickLottery();
    void OnClickOthers() { ShowGameMenu(enumMainMenuButton::etcMenuButton); }
    void OnClickExit() { ShowGameMenu(enumMainMenuButton::exitMenuButton); }
    void OnClickRaid();

    // Tutorials point at these buttons or copy them, and other windows can hide them.
    SceneObject* GetMenuButton() const { return gameMenuButton.Get(); }
    SceneObject* GetFieldMenuButton() const { return fieldMenuButton.Get(); }
    UIButton* GetCharacterButton() const { return ButtonOf(enumMainMenuButton::characterMenuButton); }
    UIButton* GetInventoryButton() const { return ButtonOf(enumMainMenuButton::inventoryMenuButton); }
    UIButton* GetShopButton() const { return ButtonOf(enumMainMenuButton::shopMenuButton); }
    SceneObject* GetColosseumButton() const { return ObjectOf(enumMainMenuButton::colosseumMenuButton); }
    SceneObject* GetMenuGuildButton() const { return ObjectOf(enumMainMenuButton::guildMenuButton); }

protected:
    FieldMenuBar();
    void OnAppear() override;

private:
    /// How the game-menu button looks in one mode.
    struct GameMenuButtonSprite : Record {
        Field<int> mode{"mode"};
        Field<std::string> normalSprite{"normalSprite"}, hoverSprite{"hoverSprite"};
    };
    static constexpr float menuPositionY = 110;            // the space below the buttons of the open bar
    static constexpr float menuSpriteDifferenceValue = 45; // how much higher the game-menu button is in mode type2

    void OnUpdateMenu();
    void SetButtonSprites(const std::string& normal, const std::string& touched);
    void ShowGameMenu(enumMainMenuButton button);
    void OnFieldMenuButtonTweenForwardFinish();
    void OnFieldMenuButtonTweenReverseFinish();
    void OnUpdateGameMenuNotification();
    SceneObject* ObjectOf(enumMainMenuButton button) const;
    UIButton* ButtonOf(enumMainMenuButton button) const;

    Field<std::vector<Ref<SceneObject>>> menuButtons{"menuButtons"};
    Field<Ref<UIGrid>> menuGrid{"menuGrid"};
    Field<Ref<TweenPosition>> gameMenuBar{"gameMenuBar"};     // played forward to open
    Field<Ref<UIPanel>> gameMenuBarPanel{"gameMenuBarPanel"}; // transparent while the bar is closed
    Field<Ref<SceneObject>> gameMenuButton{"gameMenuButton"}, fieldMenuButton{"fieldMenuButton"};
    // The first entry is for all modes that have none of their own.
    Field<std::vector<GameMenuButtonSprite>> GameMenuButtonSprites{"GameMenuButtonSprites"};
    Field<std::string> homeButtonSpriteName{"homeButtonSpriteName"};
    Field<Ref<SceneObject>> lotteryButtonDisableObject{"lotteryButtonDisableObject"};
    Field<Ref<SceneObject>> questRootObject{"questRootObject"}, fieldpatyRootObject{"fieldpatyRootObject"},
        warHistoryRootObject{"warHistoryRootObject"};
    Field<Ref<UINotificationBadgeController>> gameMenuNotificationControler{"gameMenuNotificationControler"},
        characterMenuNotificationControler{"characterMenuNotificationControler"},
        guildMenuNotificationControler{"guildMenuNotificationControler"},
        achievementntNotificationControler{"achievementntNotificationControler"},
        othersNotificationControler{"othersNotificationControler"},
        flagGachaNotificationControler{"flagGachaNotificationControler"};
    using Bar = FieldMenuBar;
    Handlers<&Bar::OnClickGameMenu, &Bar::OnClickCharacter, &Bar::OnClickGuild, &Bar::OnClickColosseum,
        &Bar::OnClickInventory, &Bar::OnClickShop, &Bar::OnClickAchievement, &Bar::OnClickLottery, &Bar::OnClickOthers,
        &Bar::OnClickExit, &Bar::OnClickRaid>
        barHandlers;

    enum_menumode::type fieldMenuMode = enum_menumode::type1;
    FieldMenuStatus fieldMenuStatus = FieldMenuStatus::None;
    bool isChangedHomeButton = false;
    double lastMenuTap = -1; // real time of the player's last tap on the menu button
    /// Kept alive by the request that opens a page. ShowGameMenu ignores taps meanwhile.
    std::weak_ptr<const void> slideMenuButtonClick;
    bool isSlideMenuButtonClicked() const { return !slideMenuButtonClick.expired(); }
};

} // namespace yondel
