/*
 * Runs the windows around a content download: one shows the search for missing bundles, one asks
 * the player about the size, and one follows the download itself. The last two are opened through
 * Request, which stores the caller's callbacks and texts before anything is shown. The progress
 * window polls its caller in each frame, plays the movie in a routine beside that, and pauses the
 * shared download queue while it asks about a failure. However it goes away, End must run once, so
 * that the sound, the queue and the error event are given back.
 */
#include "boot/download/download_windows.h"

#include "boot/download/start_up_loading.h"
#include "boot/game_main_object.h"
#include "input_sound/sound/sound_manager.h"
#include "masterdata/helpers/string_table_helper.h"
#include "masterdata/helpers/translated.h"
#include "resources/bundles/asset_bundle_manager.h"
#include "resources/resources_manager.h"
#include "story/movie/ui_movie_player.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/widget/label_text.h"
#include "ui/window/window_manager.h"

#include "engine/text.h"

#include <cmath>

namespace yondel {
namespace {

// Fills those of the three widgets that the layout has. `share` runs from 0 to 1, and its
// percentage is cut off, not rounded: 2 of 3 shows 66, and 100 appears only when nothing is left.
void ShowProgress(UIProgressBar* bar, UILabel* percent, std::string_view percentKey, UILabel* count, int current,
    int max, float share)
{
    if (bar) bar->SetValue(share);
    if (percent) percent->SetText(Format(TextOf(percentKey), TruncateTo<int>(share * 100)));
    if (count) count->SetText(TextOf("DIC_ASSET_DL_PROGRESS_BAR_FORMAT2", current, max));
}

void Hide(const Ref<WindowBase>& window)
{
    if (window) window->object.SetActive(false);
}

} // namespace

void UIAssetCheckWindow::Show() { WindowManager::CreateAndOpen(WindowIndex::AssetCheckWindow); }
void UIAssetCheckWindow::Hide() { WindowManager::Close(WindowIndex::AssetCheckWindow); }

void UIAssetCheckWindow::Update(int current, int max, float rate)
{
    if (auto* window = WindowManager::GetWindow<UIAssetCheckWindow>(WindowIndex::AssetCheckWindow))
        window->UpdateDisplay(current, max, rate);
}

// The rate comes from the caller and isn't worked out from the two counts, so the bar may follow a
// finer measure than the label.
void UIAssetCheckWindow::UpdateDisplay(int current, int max, float rate)
{
    ShowProgress(
        progressBar.Get(), percentLabel.Get(), "DIC_ASSETCHECK_CONFIRMED", countLabel.Get(), current, max, rate);
}

// Both pages start hidden, so that neither can be seen before Request has picked one.
void UIFirstAssetDownloadConfirmWindow::OnCreate()
{
    yondel::Hide(topWindow);
    yondel::Hide(downloadSizeConfirmWindow);
}

// The unit is chosen from the exact byte count, before the loss of precision in the float.
// Megabytes are compared in hundredths, so even 0 bytes give 0.01MB and the text never reads
// 0.00MB.
std::string UIFirstAssetDownloadConfirmWindow::SizeText(std::int64_t bytes)
{
    const auto size = static_cast<float>(bytes);
    if (bytes >= 1 << 30) return Format("{0:0.00}GB", size / (1 << 30));
    return Format("{0:0.00}MB", std::max(1.0f, size / (1 << 20) * 100) / 100);
}

// Assumes 78,643,200 bits per second. Seconds are rounded up, so 59.5 seconds give 60 and not a
// minute; from 60 seconds on, minutes are rounded to the nearest, so 983,040,000 bytes take 100
// seconds and show as 2 minutes.
std::string UIFirstAssetDownloadConfirmWindow::TimeText(std::int64_t bytes)
{
    constexpr float bitsPerSecond = 75 << 20;
    const float seconds = static_cast<float>(bytes) * 8 / bitsPerSecond;
    return seconds >= 60 ? Format("{0:0}", seconds / 60) + Translated("分")
                         : Format("{0:0}", std::ceil(seconds)) + Translated("秒");
}

void UIFirstAssetDownloadConfirmWindow::Request(std::int64_t assetSize, std::function<void()> onResultAll,
    std::function<void()> onResultEveryTime, bool startDownloadAllImmediately)
{
    const std::string size = SizeText(assetSize);
    if (buttonAllText) buttonAllText->SetText(TextOf("DIC_ASSET_DL_FIRST_CONFIRM_ALL_BUTTON", size));
    if (downloadSizeConfirmText)
        downloadSizeConfirmText->SetText(
            TextOf("DIC_ASSET_DL_FIRST_CONFIRM_SIZE_DESCRIPTION", size, TimeText(assetSize)));
    OnResultAll = std::move(onResultAll);
    OnResultEveryTime = std::move(onResultEveryTime);
    // Decides both which page comes first and where OnClickBack leads later.
    hasChoice = !startDownloadAllImmediately;
    Open();
    if (hasChoice)
        OpenWnd(topWindow);
    else
        OpenDownloadSizeConfirmWindow();
}

void UIFirstAssetDownloadConfirmWindow::OpenDownloadSizeConfirmWindow()
{
    CloseWnd(topWindow);
    OpenWnd(downloadSizeConfirmWindow);
}

void UIFirstAssetDownloadConfirmWindow::OnClickBack()
{
    // Close drops both callbacks without calling them, so the caller gets no answer from them in
    // this case.
    if (!hasChoice) return Close();
    CloseWnd(downloadSizeConfirmWindow);
    OpenWnd(topWindow);
}

void UIFirstAssetDownloadConfirmWindow::Answer(const std::function<void()>& action)
{
    // `action` refers to one of the two members that Close empties, so it has to run first.
    SafeInvoke(action);
    Close();
}

void UIFirstAssetDownloadConfirmWindow::Close()
{
    OnResultAll = OnResultEveryTime = nullptr;
    CloseWnd(topWindow);
    CloseWnd(downloadSizeConfirmWindow);
    // The pages may need some frames to close, so the window reports itself closed from a routine.
    StartRoutine(WaitCloseWindow());
}

Routine UIFirstAssetDownloadConfirmWindow::WaitCloseWindow()
{
    // A page that the layout lacks counts as closed, or the wait would never end.
    const auto isClosed = [](const Ref<WindowBase>& page) { return !page || !page->IsOpen(); };
    while (!isClosed(topWindow) || !isClosed(downloadSizeConfirmWindow)) co_await NextFrame();
    Closed();
}

void UIAssetDownloadProgressWindow::OnCreate() { yondel::Hide(bgWindow); }

void UIAssetDownloadProgressWindow::Request(std::string movieFileName, std::function<void()> onCreateMovieWindow,
    UpdateAction onUpdateProgress, std::string completeMessage)
{
    MovieFileName = std::move(movieFileName);
    OnCreateMovieWindow = std::move(onCreateMovieWindow);
    OnUpdateProgress = std::move(onUpdateProgress);
    completeDialogMessage = std::move(completeMessage);
    // Empty means that no movie has been started for this request, so a tap on the screen can't
    // offer to repeat one yet.
    EnableMovie.reset();
    Now = Max = 0;
    SetTextKey(downloadLabel, "DIC_ASSET_DL_PROGRESS_BAR_TEXT");
    Open();
    StartRoutine(PlayMovie());
}

void UIAssetDownloadProgressWindow::Open()
{
    WindowBase::Open();
    IsWindowClosed = false;
    // Removing first keeps a window that is opened twice from handling each error twice.
    AssetBundleManager::OnDownloadError.RemoveAll(*this);
    AssetBundleManager::OnDownloadError.Add<&UIAssetDownloadProgressWindow::OnDownloadError>(*this);
}

void UIAssetDownloadProgressWindow::OnUpdate()
{
    // The callback overwrites both counts, so the old ones are kept to see whether anything has
    // changed. Completion is therefore announced on the change that makes them equal, and not
    // again in each frame after it.
    const int now = Now, max = Max;
    SafeInvoke(OnUpdateProgress, *this);
    if (now == Now && max == Max) return;
    UpdateBar();
    if (!IsDownloadCompleted()) return;
    SetTextKey(downloadLabel, "DIC_ASSET_DL_COMPLETE_TEXT");
    OnDownloadCompleted();
}

void UIAssetDownloadProgressWindow::UpdateBar()
{
    ShowProgress(progressBar.Get(), percentLabel.Get(), "DIC_ASSET_DL_PROGRESS_BAR_FORMAT1", countLabel.Get(), Now, Max,
        Max == 0 ? 1 : static_cast<float>(Now) / static_cast<float>(Max));
}

Routine UIAssetDownloadProgressWindow::PlayMovie()
{
    if (!MovieFileName.empty()) {
        // A movie is already playing, for example because a repeat was confirmed twice.
        if (EnableMovie == true) co_return;
        if (bgWindow) bgWindow->Close();
        EnableMovie = true;
        // Muted only for the movie; StopMovie takes this back.
        if (const auto& sound = SoundManager::GetInstance()) sound->SetMuteAtTemporary(true);
        // The movie needs the memory.
        GameMainObject::ClearGameCaches();
        ResourcesManager::ReleaseAllResources(false);
        WindowManager::CreateAndOpen<UIMoviePlayer>(
            WindowIndex::FullscreenMoviePlayer, WhileAlive(*this, [this](UIMoviePlayer& player) {
                const auto close = [] { WindowManager::Close(WindowIndex::FullscreenMoviePlayer); };
                player.Play(MovieFileName, close);
                SafeInvoke(OnCreateMovieWindow);
            }));
        // Ends at once if there is no movie window.
        co_await Until([] { return !WindowManager::IsActiveWindow(WindowIndex::FullscreenMoviePlayer); });
        // Also marks the movie as ended, which lets a tap on the screen offer it again.
        StopMovie();
    }
    if (bgWindow) bgWindow->Open();
    // Now and Max are both 0 after Request, which looks like a complete download. This frame gives
    // OnUpdate the chance to set the real counts.
    co_await NextFrame();
    co_await Until([this] { return IsDownloadCompleted(); });
    OpenGameStartDialog();
}

void UIAssetDownloadProgressWindow::StopMovie()
{
    // PlayMovie and End both come here, and only the first call after a movie has started may
    // unmute the sound and delete the player.
    if (EnableMovie != true) return;
    EnableMovie = false;
    if (const auto& sound = SoundManager::GetInstance()) sound->SetMuteAtTemporary(false);
    WindowManager::Delete(WindowIndex::FullscreenMoviePlayer);
}

void UIAssetDownloadProgressWindow::OnClickScreen()
{
    if (IsDownloadCompleted()) return OpenGameStartDialog();
    // True while a movie plays and also before the first one, so a repeat is offered only after a
    // movie has ended.
    if (EnableMovie != false) return;
    const auto again = WhileAlive(*this, [this] { StartRoutine(PlayMovie()); });
    CommonDialogManager::Open_OkCancel(TextOf("DIC_ASSET_DL_UNCOMPLETE_DIALOG_TEXT"), again, {}, true);
}

void UIAssetDownloadProgressWindow::OpenGameStartDialog()
{
    // Declining leaves the window open; a tap on the screen then asks again.
    CommonDialogManager::Open_OkCancel(completeDialogMessage, WhileAlive(*this, [this] { Close(); }), {}, true);
}

void UIAssetDownloadProgressWindow::OnDownloadError(const std::vector<std::string>& assetBundleNames)
{
    // Downloads that are still running may fail as well while the player is being asked.
    failed.insert(failed.end(), assetBundleNames.begin(), assetBundleNames.end());
    AssetBundleManager::SetPausingDownload(true);
    const auto cancel = WhileAlive(*this, [this] {
        // The queue must be emptied before Close, which lifts the pause and would let the
        // remaining downloads run on.
        AssetBundleManager::ClearDownloadQueue();
        Close();
    });
    const auto retry = WhileAlive(*this, [this] { Retry(); });
    CommonDialogManager::Open_TwoEditedText(TextOf(OrNoRoom("DIC_ASSET_DL_ERROR_PAUSE_DIALOG")),
        TextOf("DIC_ASSET_DL_ERROR_RETRY_BUTTON"), TextOf("DIC_ASSET_DL_ERROR_CANCEL_BUTTON"), retry, cancel, true);
}

void UIAssetDownloadProgressWindow::Retry()
{
    // Includes the bundles that failed while the dialog was open. They are queued while downloads
    // are still paused, and before Resume forgets their names.
    for (const std::string& name : failed) AssetBundleManager::AddDownloadQueue(name);
    Resume();
}

void UIAssetDownloadProgressWindow::Resume()
{
    failed.clear();
    AssetBundleManager::SetPausingDownload(false);
}

void UIAssetDownloadProgressWindow::End()
{
    // Set first, so that a handler of OnClose which calls Close again finds nothing left to do.
    IsWindowClosed = true;
    OnClose(IsDownloadCompleted());
    StopMovie();
    OnUpdateProgress = nullptr;
    AssetBundleManager::OnDownloadError.RemoveAll(*this);
    // The pause is shared by all downloads and must not outlast this window, even if it goes away
    // during the question about a failure.
    Resume();
}

void UIAssetDownloadProgressWindow::Close()
{
    if (IsWindowClosed) return;
    End();
    if (bgWindow) bgWindow->Close();
    Closed();
}

/// A return to the title destroys the window without calling Close.
void UIAssetDownloadProgressWindow::OnDestroy()
{
    // After a normal Close everything has been given back already, and OnClose must not be raised
    // twice.
    if (!IsWindowClosed) End();
}

void RegisterDownloadWindows()
{
    RegisterFor<UIAssetCheckWindow>(WindowIndex::AssetCheckWindow);
    RegisterFor<UIFirstAssetDownloadConfirmWindow>(WindowIndex::FirstAssetDownloadConfirmWindow);
    RegisterFor<UIAssetDownloadProgressWindow>(WindowIndex::AssetDownloadProgressWindow);
}

} // namespace yondel
