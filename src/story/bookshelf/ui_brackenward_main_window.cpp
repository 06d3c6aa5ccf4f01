/*
 * Runs a menu that leads to a list of diary episodes, a picture gallery and several web pages. The
 * menu and the episode list are two parts of one window, and ShowDiary switches between them. The
 * badges are worked out anew from the models whenever something that can change them has happened:
 * a switch of parts, a loaded gallery list, a changed reward list or a closed gallery window. Web
 * addresses come from the game settings or the deployment and pass through small helpers that
 * ignore an empty one.
 */
#include "story/bookshelf/ui_brackenward_main_window.h"

#include "core/platform/deployment.h"
#include "core/scope_exit.h"
#include "core/settings/game_settings_helper.h"
#include "masterdata/helpers/story_table_helper.h"
#include "menus/game_menu/ui_game_menu.h"
#include "menus/web_windows.h"
#include "story/bookshelf/bookshelf_model.h"
#include "story/bookshelf/brackenward_gallery.h"
#include "story/bookshelf/ui_brackenward_model.h"
#include "story/chapters/story_replays.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/once_closed.h"
#include "ui/window/window_manager.h"
#include "yondel/ui_yondel_alert_razuz.h"

#include "engine/platform/device.h"
#include "engine/platform/platform.h"

namespace yondel {

using UIUtility::SetActive;

namespace {

std::string LinkOf(std::string_view setting) { return GameSettingRows::Read(setting, 0, ""); }

void OpenInBrowser(const std::string& address)
{
    if (!address.empty()) Platform::Current().device->OpenUrl(address);
}

void OpenInWindow(const std::string& address)
{
    if (!address.empty()) UIWebViewWindow::OpenWindow(address);
}

void OfferInBrowser(const std::string& address)
{
    // The lambda keeps its own copy of the address, because the answer can come after the caller's
    // temporary string is gone.
    if (!address.empty()) Ask("DIC_CMN_MSG_OPEN_EXTERNAL_LINK", [address] { OpenInBrowser(address); });
}

/// The event scene may have closed the game menu.
void ReopenGameMenu()
{
    if (WindowManager::IsActiveWindow(WindowIndex::BrackenwardMainWindow)) return;
    WindowManager::IsCalledFromInternalProcess = true;
    // Resets the flag on every way out, even if opening the menu throws. Otherwise later calls
    // would still count as internal.
    const ScopeExit end([] { WindowManager::IsCalledFromInternalProcess = false; });
    WindowManager::ShowGameMenu([](WindowBase& menu) { dynamic_cast<UIGameMenu&>(menu).OpenMainWindow(); });
}

} // namespace

UIBrackenwardDairyCell::UIBrackenwardDairyCell() = default;

void UIBrackenwardDairyCell::SetupData(const AdvancedBookshelfData& entry)
{
    UIBookShelfCommonCell::SetupData(entry);
    descriptionLabel->SetText(entry.DescriptionText);
}

void UIBrackenwardDairyCell::OpenEntry()
{
    if (UIYondelAlertRazuz::AsksToWait()) return;
    if (!advancedCellData.IsEventScene()) return;
    // The callback holds a copy of the entry, since the cell may show another row or be gone by
    // the time the scene ends.
    StoryReplays::PlayFromBookshelf(advancedCellData.PlayDataCode, advancedCellData.Code, [entry = advancedCellData] {
        if (entry.HasReward()) BookshelfModel::Get().SendRequstGetPlayReward(entry.Code);
        ReopenGameMenu();
    });
}

UIBrackenwardMainWindow::UIBrackenwardMainWindow()
{
    NicoNicoLink = VedioLink = Deployment::Get("brackenward.eventPage");
}

void UIBrackenwardMainWindow::OnAppear()
{
    HideWhileOpen({WindowIndex::FieldMenu, WindowIndex::OthersPopupMenuWindow, WindowIndex::BookShelfMainWindow});
    Hear<&Self::UpdateNewBadges>(BookshelfModel::Get().onUpdateHistoryRewardList);
    // The gallery badge needs the loaded list, so it is updated once more when loading ends.
    // WhileAlive drops that call if the window has gone in the meantime.
    UIBrackenwardModel::Get().LoadGalleryBundle(WhileAlive(*this, [this] { UpdateNewBadges(); }));
    ShowDiary(false);
}

void UIBrackenwardMainWindow::ShowDiary(bool isShown)
{
    SetActive(topMenuRoot, !isShown);
    SetActive(partDairy, isShown);
    UpdateNewBadges();
    // The episodes are read and the cells filled only when the list is shown, and again each time
    // it is opened.
    if (!isShown) return;
    std::vector<AdvancedBookshelfData> entries;
    for (const auto& row : All(Master().PartialData->BookshelfBrackenwardTable)) entries.emplace_back(*row);
    episodes.Fill(tableView, cellTemplate, std::move(entries), &UIBrackenwardDairyCell::SetupData);
}

void UIBrackenwardMainWindow::UpdateNewBadges()
{
    SetActive(gallaryButtonNewBadge, UIBrackenwardModel::Get().ExistNewGallery());
    SetActive(diaryButtonNewBadge, UIBrackenwardModel::Get().ExistNewDairy());
}

void UIBrackenwardMainWindow::OnClickGallery()
{
    const auto& bundle = UIBrackenwardModel::Get().GalleryBundle;
    // Until the list has loaded, or if loading failed, a tap does nothing.
    if (!bundle) return;
    const std::function<void()> update = WhileAlive(*this, [this] { UpdateNewBadges(); });
    WindowManager::CreateAndOpen<UIBrackenwardGalleryWindow>(
        [pictures = *bundle, update](UIBrackenwardGalleryWindow& window) {
            OnceClosed(window, update);
            window.SetUp(pictures);
        });
}

void UIBrackenwardMainWindow::OnClickRadio() { OpenInWindow(LinkOf("BRACKENWARD_LINK_RADIO")); }
void UIBrackenwardMainWindow::OnClickIntroduction() { OpenInWindow(LinkOf("BRACKENWARD_LINK_INTRODUTION")); }
void UIBrackenwardMainWindow::OnClickWalkthrough() { OpenInWindow(LinkOf("BRACKENWARD_LINK_WALKTHROUGH")); }
void UIBrackenwardMainWindow::OnClickComic() { OfferInBrowser(LinkOf("BRACKENWARD_LINK_COMIC")); }
void UIBrackenwardMainWindow::OnClickOfficalSite() { OfferInBrowser(LinkOf("BRACKENWARD_LINK_OFFICALSITE")); }
void UIBrackenwardMainWindow::OnClickVedio() { OpenInBrowser(VedioLink); }
void UIBrackenwardMainWindow::OnClickNicoNico() { OpenInBrowser(NicoNicoLink); }
void UIBrackenwardMainWindow::OnClickClose()
{
    // The visible part decides what closing means: from the episode list it goes back one step,
    // from the menu it closes the window.
    if (partDairy->Active())
        ShowDiary(false);
    else
        Close();
}

} // namespace yondel
