#pragma once
#include "engine/ui/ui_label.h"
#include "engine/ui/ui_progress_bar.h"
#include "ui/window/window_base.h"

namespace yondel {

/// Shows the progress of the search for missing content.
class UIAssetCheckWindow final : public WindowBase {
public:
    static void Show();
    static void Hide();
    /// Does nothing if there is no such window.
    static void Update(int current, int max, float rate);
    void UpdateDisplay(int current, int max, float rate);

private:
    Field<Ref<UIProgressBar>> progressBar{"progressBar"};
    Field<Ref<UILabel>> percentLabel{"percentLabel"}, countLabel{"countLabel"};
};

/// Lets the player choose between downloading everything now and downloading each part when it is needed. It can also
/// just show the size of the download.
class UIFirstAssetDownloadConfirmWindow final : public WindowBase {
public:
    void Request(std::int64_t assetSize, std::function<void()> onResultAll, std::function<void()> onResultEveryTime,
        bool startDownloadAllImmediately);
    void OpenDownloadSizeConfirmWindow();
    void OnClickDownloadAll() { OpenDownloadSizeConfirmWindow(); }
    void OnClickDownloadEveryTime() { Answer(OnResultEveryTime); }
    void OnClickDownloadConfirm() { Answer(OnResultAll); }
    /// Goes back from the size to the choice, or closes the window if there was no choice.
    void OnClickBack();
    void Close() override;
    void OnCreate() override;

    /// The size as text, such as "12.34MB" or "1.20GB".
    static std::string SizeText(std::int64_t bytes);
    /// The estimated time for the download on an average connection.
    static std::string TimeText(std::int64_t bytes);

private:
    void Answer(const std::function<void()>& action);
    Routine WaitCloseWindow();
    Field<Ref<WindowBase>> topWindow{"topWindow"}, downloadSizeConfirmWindow{"downloadSizeConfirmWindow"};
    Field<Ref<UILabel>> buttonAllText{"buttonAllText"}, downloadSizeConfirmText{"downloadSizeConfirmText"};
    Handlers<&UIFirstAssetDownloadConfirmWindow::OnClickDownloadAll,
        &UIFirstAssetDownloadConfirmWindow::OnClickDownloadEveryTime,
        &UIFirstAssetDownloadConfirmWindow::OnClickDownloadConfirm, &UIFirstAssetDownloadConfirmWindow::OnClickBack>
        handlers;
    BackKey<&UIFirstAssetDownloadConfirmWindow::OnClickBack> backKey;
    std::function<void()> OnResultAll, OnResultEveryTime;
    bool hasChoice = false;
};

/// Shows the progress of a large download, and plays the game's opening movie meanwhile. Downloads are paused while the
/// window asks the player about a failure.
class UIAssetDownloadProgressWindow final : public WindowBase {
public:
    /// `onUpdateProgress` must set Now and Max in each frame.
    using UpdateAction = std::function<void(UIAssetDownloadProgressWindow&)>;
    void Request(std::string movieFileName, std::function<void()> onCreateMovieWindow, UpdateAction onUpdateProgress,
        std::string completeMessage);
    int Now = 0, Max = 0;
    bool IsDownloadCompleted() const { return Now == Max; }
    Event<> OnDownloadCompleted;
    Event<bool> OnClose; // whether the download is complete

    void OnClickScreen();
    void Open() override;
    void Close() override;
    void OnUpdate() override;
    void OnCreate() override;
    void OnDestroy() override;

private:
    void UpdateBar();
    Routine PlayMovie();
    void StopMovie();
    void OpenGameStartDialog();
    void OnDownloadError(const std::vector<std::string>& assetBundleNames);
    void Retry();
    void Resume();
    void End();

    Field<Ref<UIProgressBar>> progressBar{"progressBar"};
    Field<Ref<UILabel>> percentLabel{"percentLabel"}, countLabel{"countLabel"}, downloadLabel{"downloadLabel"};
    Field<Ref<WindowBase>> bgWindow{"bgWindow"}; // behind the progress bar while no movie plays
    Handlers<&UIAssetDownloadProgressWindow::OnClickScreen> handlers;

    std::string MovieFileName, completeDialogMessage;
    std::function<void()> OnCreateMovieWindow;
    UpdateAction OnUpdateProgress;
    std::optional<bool> EnableMovie; // a movie is playing; empty before the first one
    bool IsWindowClosed = true;
    std::vector<std::string> failed; // bundles that failed since the player last chose to retry
};

void RegisterDownloadWindows();

} // namespace yondel
