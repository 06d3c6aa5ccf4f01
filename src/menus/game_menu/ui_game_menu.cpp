/*
 * Runs the game menu's own life: opening, closing, the display for the current menu mode, and the
 * badges, boosts and collect effects that follow events while it is shown. The server's menu mode
 * selects the objects to show and the index in mainWindow, which OpenMainWindow later loads.
 * Loaded windows are handed to ReplaceCurrentMainWindow or ReplaceCurrentWindow, which close their
 * predecessors and remember them. Close uses these two references to close what the menu has
 * opened, so a window that isn't handed over stays open.
 */
#include "menus/game_menu/ui_game_menu.h"

#include "characters/auto_training_model.h"
#include "core/platform/developer_build.h"
#include "field/camera/camera_util.h"
#include "field/effects/effect_id.h"
#include "field/objects/field_manager.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "items/boosts/ui_boost_item_indicator.h"
#include "items/spending/ui_stack_item_count.h"
#include "menus/area_kind.h"
#include "menus/badges/badge_manager.h"
#include "menus/field_menu/menu_settings_model.h"
#include "menus/game_menu/ui_game_menu_yondel_info.h"
#include "social/mail/mail_model.h"
#include "ui/widget/buttons.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/ui_yondel_facility_edit.h"
#include "yondel/facilities/yondel_facility_install_model.h"
#include "yondel/ui_yondel_alert_razuz.h"

namespace yondel {

UIGameMenu::UIGameMenu() = default;

void UIGameMenu::Show(std::function<void(UIGameMenu&)> then)
{
    // The cast to a reference throws std::bad_cast if the manager ever delivers another type of
    // window.
    WindowManager::ShowGameMenu([then = std::move(then)](WindowBase& menu) { then(dynamic_cast<UIGameMenu&>(menu)); });
}

void UIGameMenu::OnCreate()
{
    if (goldInfo) goldInfo->SetStackItemToken(enum_item_code_token::gold);
    if (crystalInfo) crystalInfo->SetStackItemToken(enum_item_code_token::crystal);
    UIUtility::SetActive(settingsButton, isDeveloperBuild);
}

void UIGameMenu::OnAppear()
{
    using FieldMenu = FieldMenuTemporarilyHideInfo;
    CountAsMenuWhileOpen();
    BlurWhileOpen();
    HideWhileOpen({{WindowIndex::FieldMenu, FieldMenu::SwitchHomeButton},
        {WindowIndex::FieldMenu, FieldMenu::HideFieldUIElements}, WindowIndex::ChatWindow});
    Hear<&UIGameMenu::OnUpdateMenu>(MenuSettingsModel::Get().OnUpdateMenu);
    HearBoosts();
    HearCollecting();
    CameraUtil::SetCameraEnableInteractive(false);
    if (const auto& badges = BadgeManager::GetInstance())
        Hear<&UIGameMenu::UpdatePresentBadge>(badges->ReceivablePresentCountUpdate);
    // The event reports only later changes, so the badge is also set once by hand; the mail badge
    // below works the same way.
    UpdatePresentBadge();
    Hear<&UIGameMenu::UpdateMailBadge>(MailModel::Get().OnUpDateMailInfoGameMenu);
    UpdateMailBadge();
    // Asked for only until the model is initialised, so that reopening the menu doesn't repeat the
    // request.
    if (!AutoTrainingModel::Get().IsInited) AutoTrainingModel::Get().SendRequestGetAllTraningInfo();
}

void UIGameMenu::OnDisappear()
{
    CameraUtil::SetCameraEnableInteractive(true);
    // A collect request still waiting for its facility update must not play its effect when the
    // menu is next shown.
    playLumpCollectEffect = false;
}

void UIGameMenu::Open()
{
    SoundManager::OneShotSE(Sound::SEID::WindowOpen);
    WindowBase::Open();
    UIUtility::SetActive(eventHideObjectRoot, true);
    // OnUpdateMenu otherwise runs only on the model's event, so the current mode is applied here
    // for a menu that has just opened.
    OnUpdateMenu();
    OpenYondelAlertRazuz();
}

void UIGameMenu::Close()
{
    CloseYondelAlertRazuz();
    // Both references are emptied before their windows close, so code that runs during the closing
    // no longer finds them as current.
    CloseWnd(std::exchange(currentMainWindow, nullptr));
    CloseWnd(std::exchange(currentWindow, nullptr));
    if (const auto& field = FieldManager::GetInstance()) field->UpdateTotalBattlePower();
    SoundManager::OneShotSE(Sound::SEID::WindowClose);
    WindowBase::Close();
}

// Hides the objects of the entries for other modes, then shows those of the matching one. If two
// entries have the same mode, the later one wins. Without a match, mainWindow keeps its former
// value.
void UIGameMenu::OnUpdateMenu()
{
    const ModeInfo* present = nullptr;
    for (const ModeInfo& info : DisplayObjectList) {
        if (info.TargetMode == MenuSettingsModel::Get().MenuMode())
            present = &info;
        else
            UIUtility::SetActiveObjects(info.ItemRootList, false);
    }
    if (!present) return;
    // The entry's number is read as a GameMenuWindowIndex: 1 is YondelFacility and gives the
    // facility editor, but the character window in a special area.
    mainWindow = GetWindowIndex(GameMenuWindowIndex{int{present->MainWindow}});
    // Shown after the loop, so that an object listed in several entries isn't hidden again by a
    // later one.
    UIUtility::SetActiveObjects(present->ItemRootList, true);
}

// Fills the indicator with the effects that already run, then follows their start and end. It
// starts hidden, and stays so if there is no item manager.
void UIGameMenu::HearBoosts()
{
    using Boost = StackItemManager::EffectState;
    const auto& items = StackItemManager::GetInstance();
    UIUtility::SetActive(boostItemIndicator, false);
    if (!items || !boostItemIndicator) return;
    // The indicator itself decides whether it has something to show, since an added effect need
    // not count as a boost.
    const auto show = [this] { UIUtility::SetActive(boostItemIndicator, boostItemIndicator->HasBoosts()); };
    const auto add = [this, show](const Boost& boost) {
        boostItemIndicator->AddBoostItemEffect(boost);
        show();
    };
    std::ranges::for_each(items->GetAvailableBoostItemEffectState(), add);
    Hear(items->OnBoostItemEffectStart, add);
    Hear(items->OnBoostItemEffectEnd, [this, show](const Boost& boost) {
        boostItemIndicator->RemoveBoostItemEffect(boost);
        show();
    });
}

// Joins two events: the request to collect sets a flag, and the next facility update plays the
// effects.
void UIGameMenu::HearCollecting()
{
    Hear(YondelFacilityInstallModel::Get().OnSendRequestLumpCollect, [this] { playLumpCollectEffect = true; });
    const auto& field = FieldManager::GetInstance();
    if (!field) return;
    Hear(field->NotifyUpdateYondelFacility, [this] {
        // Reading the flag also clears it, so updates without a request play nothing, and two
        // requests before one update play the effects once.
        if (!std::exchange(playLumpCollectEffect, false)) return;
        if (goldInfo) goldInfo->PlayEffectToSprite(EffectID::CollectGoldEffect);
        if (crystalInfo) crystalInfo->PlayEffectToSprite(EffectID::CollectCrystalEffect);
    });
}

void UIGameMenu::UpdatePresentBadge()
{
    const auto& badges = BadgeManager::GetInstance();
    if (presentCountBadgeController)
        presentCountBadgeController->SetVisible(badges && badges->ReceivablePresentCount() > 0);
}

void UIGameMenu::UpdateMailBadge()
{
    if (mailCountBadgeController) mailCountBadgeController->SetVisible(MailModel::Get().GetUnReadMailCount() > 0);
}

WindowIndex UIGameMenu::GetWindowIndex(GameMenuWindowIndex window)
{
    if (window == YondelFacility && !IsInSpecialArea()) return WindowIndex::YondelFacilityEdit;
    if (window == YondelExterior && !IsInSpecialArea()) return WindowIndex::YondelExteriorEdit;
    return WindowIndex::YondelCharacterWindow;
}

void UIGameMenu::OpenMainWindow(std::function<void(WindowBase&)> onOpenMainWindow)
{
    // During the facility tutorial the facility editor replaces whatever the menu mode had chosen,
    // and remains the main window until something sets mainWindow again.
    if (WindowManager::IsActiveWindow(WindowIndex::TutorialYondelFacility))
        mainWindow = WindowIndex::YondelFacilityEdit;
    if (!mainWindow) return;
    WindowManager::CreateAndOpen(
        *mainWindow, {}, WhileAlive(*this, [this, then = std::move(onOpenMainWindow)](WindowBase& window) {
            if (!IsOpen()) return window.Close(); // the player closed the menu while the window was loading
            // CreateAndOpen opens the window itself, so here it only has to be registered, before
            // the caller's function gets it.
            ReplaceCurrentMainWindow(window);
            SafeInvoke(then, window);
        }));
}

void UIGameMenu::OpenExterior() { OpenEditor(YondelExterior); }
void UIGameMenu::OpenInterior() { OpenEditor(YondelFacility); }

// Loads an editor and makes it the main window. The former main window and page are closed before
// the editor opens, and mainWindow changes only once the editor has loaded.
void UIGameMenu::OpenEditor(GameMenuWindowIndex editor)
{
    WindowManager::PerformedToCreateAndWindow<WindowBase>(WhileAlive(WhileOpen(),
                                                              [this, editor](WindowBase& window) {
                                                                  ReplaceCurrentMainWindow(window);
                                                                  OpenWnd(&window);
                                                                  mainWindow = GetWindowIndex(editor);
                                                              }),
        editor == YondelExterior ? WindowIndex::YondelExteriorEdit : WindowIndex::YondelFacilityEdit);
}

// A new main window also closes the page that was open beside the former one. currentWindow still
// refers to that page, so handing the same page over later does nothing here and its caller has to
// open it.
void UIGameMenu::ReplaceCurrentMainWindow(WindowBase& window)
{
    if (currentMainWindow == &window) return;
    CloseWnd(std::exchange(currentMainWindow, &window));
    CloseWnd(currentWindow);
}

void UIGameMenu::ReplaceCurrentWindow(WindowBase& window)
{
    if (currentWindow != &window) CloseWnd(std::exchange(currentWindow, &window));
}

// Closing keeps the reference, so a later call with true opens the same window again.
void UIGameMenu::SetCurrentMainWindowActive(bool active)
{
    if (active)
        OpenWnd(currentMainWindow);
    else
        CloseWnd(currentMainWindow);
}
void UIGameMenu::SetShowState(bool show) { UIUtility::SetActiveObjects(ShowStateHandleObjects, show); }
void UIGameMenu::SetCurrencyMenuDisplayStatus(bool show) { UIUtility::SetActive(currencyMenu, show); }
UIButton* UIGameMenu::GetCloseButton() const { return closeButton.Get(); }

void UIGameMenu::SetCloseButtonActive(bool active)
{
    if (closeButton) UIButtonExtentions::IsEnableWithOption(*closeButton, active, true);
}

void UIGameMenu::OpenYondelAlertRazuz()
{
    // Without a yondel there is nothing to guide, and without data for the guide no window is
    // created.
    if (!FieldManager::YondelBodyInfo()) return;
    const auto guide = UIYondelFacilityEdit::GetFacilityRazuzPersonData();
    if (guide) WindowManager::PerformedToCreateAndWindow<&UIYondelAlertRazuz::SetUp>(OrEmpty(guide->realTimeTalkIcon));
}

void UIGameMenu::CloseYondelAlertRazuz() { WindowManager::Close(WindowIndex::YondelAlertRazuz); }

} // namespace yondel
