/*
 * Drives the game-menu button and the bar that slides out of it. One tween plays forward to open
 * and in reverse to close; fieldMenuStatus is Open or Close while it runs, and the finish handlers
 * turn that into Opened or Closed. The area kind and the menu mode decide which buttons and
 * sprites appear, and signals from BadgeManager refresh the badges. Taps on the bar's buttons go
 * through UIGameMenu::Show, whose callback closes the last open window before it opens the page.
 */
#include "menus/field_menu/field_menu_bar.h"

#include "core/once_per_frame.h"
#include "field/objects/field_manager.h"
#include "menus/achievements/achievement_model.h"
#include "menus/badges/badge_manager.h"
#include "menus/field_menu/menu_settings_model.h"
#include "menus/game_menu/ui_game_menu.h"
#include "modes/buffs/daily_buff_model.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/field_window.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/yondel_facility_install_model.h"

#include "engine/ui/touch.h"
#include "engine/ui/tween.h"

namespace yondel {
namespace {

// A missing badge is skipped, and without a BadgeManager the badge is hidden.
void ShowBadge(const Ref<UINotificationBadgeController>& badge, bool (BadgeManager::*check)() const)
{
    const auto& badges = BadgeManager::GetInstance();
    if (badge) badge->SetVisible(badges && ((*badges).*check)());
}

void RequestGuildNews()
{
    const auto& badges = BadgeManager::GetInstance();
    if (!badges) return;
    badges->RequestGuildLog();
    badges->RequestGuildRequestData();
}

void ShowPage(std::function<void(UIGameMenu&)> open)
{
    UIGameMenu::Show([open = std::move(open)](UIGameMenu& menu) {
        WindowManager::CloseLastOpenWindow(menu.MainWindow());
        open(menu);
    });
}

/// Closes every window over the field, since the window manager remembers only some of them as last opened.
void CloseAllOverField()
{
    WindowManager::GetOpenedWindows(WindowTag::Field, {}, [](WindowBase& window, WindowIndex) {
        if (!dynamic_cast<FieldWindow*>(&window)) return;
        // This also runs for a window that is already closing. Only the second Close is left out.
        window.ForgetWayBack();
        if (!window.isDuringCloseAnimation()) window.Close();
    });
}

} // namespace

FieldMenuBar::FieldMenuBar() = default;

void FieldMenuBar::OnAppear()
{
    // Forgets a page request from an earlier appearance, so that it cannot block taps now.
    slideMenuButtonClick.reset();
    // Only a bar that was never opened or closed is put at its start. Later appearances keep the
    // position that belongs to fieldMenuStatus.
    if (gameMenuBar && fieldMenuStatus == FieldMenuStatus::None) gameMenuBar->Sample(0, false);
    Hear<&FieldMenuBar::OnUpdateMenu>(MenuSettingsModel::Get().OnUpdateMenu);
    OnUpdateMenu();
    if (const auto& badges = BadgeManager::GetInstance()) {
        // The six signals share one wrapped handler, so a burst of them within a frame does not
        // repeat the whole badge refresh.
        const auto update = OncePerFrame(WhileHearing(), [this] { OnUpdateMenuBadge(); });
        for (auto* changed : {&badges->OnUpdateNewCharacters, &badges->OnUpdateCharacters, &badges->OnUpdateEquipments,
                 &badges->OnUpdateGuildInfo, &badges->OnUpdateUnReceipt, &badges->OnUpdateFlagGacha})
            Hear(*changed, update);
    }
    OnUpdateMenuBadge();
    RequestGuildNews();
}

SceneObject* FieldMenuBar::ObjectOf(enumMainMenuButton button) const
{
    // The unsigned cast turns a negative value into a huge index, so the one comparison rejects
    // both ends.
    const auto index = static_cast<std::size_t>(button);
    return index < menuButtons.size() ? menuButtons[index].Get() : nullptr;
}

UIButton* FieldMenuBar::ButtonOf(enumMainMenuButton button) const
{
    const SceneObject* holder = ObjectOf(button);
    return holder ? holder->Get<UIButton>() : nullptr;
}

void FieldMenuBar::InitializeGameMenu()
{
    const AreaKind area = CurrentAreaKind();
    for (int i = 0; i < static_cast<int>(enumMainMenuButton::max); ++i)
        UIUtility::SetActive(ObjectOf(enumMainMenuButton{i}), MenuBarButton::Of(enumMainMenuButton{i}).IsShownIn(area));
    UIUtility::SetActive(lotteryButtonDisableObject, !FieldManager::HasYondel());
    if (!menuGrid || !gameMenuBar) return;

    menuGrid->Reposition();
    // The open position grows with the number of grid children. For example, 5 cells of height 80
    // give 110 + 400 = 510, and mode type2 raises that to 555.
    const float height = static_cast<float>(menuGrid->GetChildList().size()) * menuGrid->cellHeight;
    const float lift = fieldMenuMode == enum_menumode::type2 ? menuSpriteDifferenceValue : 0;
    gameMenuBar->to = Vec3(0, menuPositionY + height + lift, 0);
    // An open bar has no tween running that would take it to the new target, so it is moved there
    // at once.
    if (IsOpenedFieldMenu()) gameMenuBar->SetValue(gameMenuBar->to);
}

void FieldMenuBar::OnUpdateMenu()
{
    // As long as the model has no menu, the last known mode stays in force.
    if (const MenuSettingsModel& model = MenuSettingsModel::Get(); model.HasMenu()) fieldMenuMode = model.MenuMode();
    ChangeGameMenuButton(fieldMenuMode);
    // ChangeGameMenuButton has just put the menu sprites back, so the home look must be applied
    // again.
    if (isChangedHomeButton) SwitchHomeButton(true);
}

void FieldMenuBar::ChangeGameMenuButton(enum_menumode::type mode)
{
    const AreaKind area = CurrentAreaKind();
    // Special areas use the look of type1 whatever the menu mode is.
    if (area != AreaKind::Plain) mode = enum_menumode::type1;
    UIUtility::SetActive(questRootObject, area == AreaKind::Plain);
    UIUtility::SetActive(fieldpatyRootObject, area != AreaKind::War);
    UIUtility::SetActive(warHistoryRootObject, area == AreaKind::War);
    if (GameMenuButtonSprites.empty() || !gameMenuButton) return;

    // The first entry is the fallback, so the search starts behind it. The check for an empty list
    // above keeps begin() + 1 valid.
    auto look = std::find_if(GameMenuButtonSprites.begin() + 1, GameMenuButtonSprites.end(),
        [mode](const GameMenuButtonSprite& sprites) { return sprites.mode == mode; });
    if (look == GameMenuButtonSprites.end()) look = GameMenuButtonSprites.begin();
    SetButtonSprites(look->normalSprite, look->hoverSprite);
    if (auto* area = gameMenuButton->Get<BoxCollider>())
        area->center = Vec3(0, mode == enum_menumode::type2 ? 0 : -menuSpriteDifferenceValue, 0);
}

void FieldMenuBar::SetButtonSprites(const std::string& normal, const std::string& touched)
{
    UIButton* button = gameMenuButton ? gameMenuButton->Get<UIButton>() : nullptr;
    if (!button) return;
    button->LookOf(UIButton::State::Normal).sprite = normal;
    button->LookOf(UIButton::State::Hover).sprite = touched;
    button->LookOf(UIButton::State::Pressed).sprite = touched;
    button->ShowState();
}

void FieldMenuBar::SwitchHomeButton(bool isHomeButton)
{
    isChangedHomeButton = isHomeButton;
    if (!isHomeButton) return ChangeGameMenuButton(fieldMenuMode);
    // In a tutorial or a special area only the sprites stay as they are. The flag is set all the
    // same, and OnClickGameMenu goes by the flag.
    if (fieldMenuMode != enum_menumode::tutorial && !IsInSpecialArea())
        SetButtonSprites(homeButtonSpriteName, homeButtonSpriteName);
}

void FieldMenuBar::OpenFieldMenuBar()
{
    // A repeated call must not restart the tween. A call during closing does get through, turns
    // the movement round and replaces the finish handler, so the bar cannot end up marked as
    // Closed.
    if (!gameMenuBar || fieldMenuStatus == FieldMenuStatus::Open || fieldMenuStatus == FieldMenuStatus::Opened) return;
    fieldMenuStatus = FieldMenuStatus::Open;
    // The reverse finish left the panel transparent, so it must be made visible before the bar
    // moves.
    if (gameMenuBarPanel) gameMenuBarPanel->SetAlpha(1);
    gameMenuBar->onFinished.SetOnly<&FieldMenuBar::OnFieldMenuButtonTweenForwardFinish>(*this);
    gameMenuBar->PlayForward();
}

void FieldMenuBar::CloseFieldMenuBar()
{
    if (!gameMenuBar || fieldMenuStatus == FieldMenuStatus::Close || fieldMenuStatus == FieldMenuStatus::Closed) return;
    fieldMenuStatus = FieldMenuStatus::Close;
    gameMenuBar->onFinished.SetOnly<&FieldMenuBar::OnFieldMenuButtonTweenReverseFinish>(*this);
    gameMenuBar->PlayReverse();
}

void FieldMenuBar::OnFieldMenuButtonTweenForwardFinish()
{
    fieldMenuStatus = FieldMenuStatus::Opened;
    AchievementModel::Get().RequestUnReceipt();
    OnUpdateGameMenuNotification();
    ShowBadge(guildMenuNotificationControler, &BadgeManager::CheckGuildMenu);
    RequestGuildNews();
}

void FieldMenuBar::OnFieldMenuButtonTweenReverseFinish()
{
    fieldMenuStatus = FieldMenuStatus::Closed;
    // The panel turns transparent only now, so that the bar stays visible while it slides back.
    if (gameMenuBarPanel) gameMenuBarPanel->SetAlpha(0);
    OnUpdateGameMenuNotification();
}

void FieldMenuBar::OnUpdateGameMenuNotification()
{
    if (!gameMenuBar || !gameMenuNotificationControler) return;
    // Above factor 0 the bar is at least partly out and its entries show their own badges, so the
    // button's badge is hidden. Both finish handlers call this again, as the factor has changed by
    // then.
    if (gameMenuBar->Factor() > 0) return gameMenuNotificationControler->SetVisible(false);
    ShowBadge(gameMenuNotificationControler, &BadgeManager::CheckGameMenu);
}

void FieldMenuBar::OnUpdateMenuBadge()
{
    OnUpdateGameMenuNotification();
    ShowBadge(characterMenuNotificationControler, &BadgeManager::CheckCharacterMenu);
    ShowBadge(guildMenuNotificationControler, &BadgeManager::CheckGuildMenu);
    ShowBadge(achievementntNotificationControler, &BadgeManager::ExistsAchievementMenuBadge);
    ShowBadge(othersNotificationControler, &BadgeManager::CheckOthersMenu);
    ShowBadge(flagGachaNotificationControler, &BadgeManager::ExistsUnconfirmedFlagGacha);
}

void FieldMenuBar::OnClickGameMenu()
{
    // The button switches between menu and field, so the second tap of a double tap would undo the first. Other buttons
    // take quick taps.
    constexpr double doubleTapSeconds = 0.35;
    const double now = object.GetScene().time.realNow;
    // Without a current touch the call is neither filtered nor recorded. An ignored tap still
    // counts as the last one: of taps at 10.0, 10.3 and 10.6 seconds only the first acts, while a
    // tap at 10.4 after one at 10.0 passes. The initial -1 lets the first tap through.
    if (TouchInput::Get().Current() && now - std::exchange(lastMenuTap, now) < doubleTapSeconds) return;
    if (isChangedHomeButton) {
        WindowManager::ShowFieldMenu();
        CloseAllOverField();
    } else {
        WindowManager::CloseHistoryIncludeWindows();
        UIGameMenu::Show([](UIGameMenu& menu) { menu.OpenMainWindow(); });
    }
    if (const auto& field = FieldManager::GetInstance()) field->ResetDraggedMoveInfo(true);
    DailyBuffModel::Get().RequestHasntGottenDailypresentCharacters();
}

void FieldMenuBar::ShowGameMenu(enumMainMenuButton button)
{
    if (isSlideMenuButtonClicked()) return;
    // The callback holds the only lasting reference to this object. Once the callback is
    // destroyed, whether it ran or not, the weak pointer expires and the bar takes taps again.
    const auto click = std::make_shared<enumMainMenuButton>(button);
    slideMenuButtonClick = click;
    ShowPage([click](UIGameMenu& menu) { MenuBarButton::Of(*click).open(menu); });
}

void FieldMenuBar::OnClickLottery()
{
    if (YondelFacilityInstallModel::Get().IsLotteryFacility()) return ShowGameMenu(enumMainMenuButton::lotteryButton);
    // No need to block further taps: the dialog covers the bar.
    if (!isSlideMenuButtonClicked()) Tell("DIC_LOTTERY_MENU_DIALOG");
}

// The member pointer fits the std::function, which calls it on the menu it is given.
void FieldMenuBar::OnClickRaid() { ShowPage(&UIGameMenu::OnClickRaid); }

} // namespace yondel
