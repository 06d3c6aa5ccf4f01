/*
 * Moves replay files between the device and the replay server, with a progress window that follows
 * the HTTP call. Share uploads a file and, once the answer is Ok, notes the battle as shared and
 * reports it. Download fetches a file and hands it to Keep, which stores it only if ReadReplay
 * accepts it. Both start their call before the window opens, so the transfer can already run
 * during the first pause. The routine in shareRoutine allows one upload at a time.
 */
#include "colosseum/replays/colosseum_replay_share_utility.h"

#include "boot/game_main_object.h"
#include "colosseum/colosseum_model.h"
#include "colosseum/replays/ui_colosseum_progress_bar_window.h"
#include "core/scope_exit.h"
#include "field/field_scene.h"
#include "net/network_manager.h"
#include "net/replay_file.h"
#include "protocol/colosseum.h"
#include "ui/dialog/notices.h"
#include "ui/window/window_routines.h"

#include "engine/platform/files.h"
#include "engine/platform/http.h"
#include "engine/platform/platform.h"

namespace yondel {

namespace {

using Progress = UIColosseumProgressBarWindow;
// 16 MiB, that is 16 * 1,048,576 = 16,777,216 bytes. It limits the answers that Fetch accepts, not
// the uploads.
constexpr std::size_t largestFile = 16u << 20;

Running shareRoutine;

std::string ServerUrl() { return GameMainObject::SelectedWorld() ? GameMainObject::SelectedWorld()->ReplaySvrUrl : ""; }

// Unencrypted connections will do: replays are public, and each is checked before it is stored.

HttpCall Fetch(const std::string& fileName)
{
    // The suffix must match the one that Share adds to the uploaded name, or shared files would
    // not be found.
    return Platform::Current().http.Start({.url = ServerUrl() + "/fileupload/upload/" + UrlEncoded(fileName) + ".gz",
        .maxBytes = largestFile,
        .allowPlain = true});
}

// The message is taken by value because it is read only after the first suspension.
RoutineOf<Ref<Progress>> OpenProgress(std::string message)
{
    const Ref<Progress> window = co_await MakeWindow<Progress>();
    if (window) window->Open();
    Progress::SetMessage(message);
    co_return window;
}

// The call is not owned and must outlive this routine; the callers keep it in their own frames
// while they await.
Routine Follow(const HttpCall* call)
{
    for (; !call->Done(); co_await NextFrame()) Progress::SetProgress(call->Progress());
    // A failed call drops the bar to empty, whatever it had reached.
    Progress::SetProgress(call->Response().Ok() ? 1 : 0);
}

void CloseProgress() { WindowManager::Delete(WindowIndex::ColosseumProgressBarWindow); }

Routine Share(std::uint32_t historyId, std::string fileName, float pause)
{
    auto bytes = ReadFile(Replay::GetPath(fileName));
    if (!bytes) co_return Tell("DIC_COLOSSEUM_REPLAY_FILE_NOT_FOUND");
    const HttpCall call = Platform::Current().http.Start({.url = ServerUrl() + "/fileupload/upload.php",
        .form = {{"replaydata", std::move(*bytes), fileName + ".gz", "text/plain"}},
        .allowPlain = true});
    // Set up before the window is opened, so that it is closed on whichever way this scope is
    // left.
    const ScopeExit closes(CloseProgress);
    co_await OpenProgress(TextOf("DIC_COLOSSEUMREPLAY_START_SHARE"));
    co_await Seconds(pause);
    Progress::SetMessage(TextOf("DIC_COLOSSEUMREPLAY_SHARING"));
    co_await Follow(&call);
    if (call.Response().Ok()) {
        Progress::SetMessage(TextOf("DIC_COLOSSEUMREPLAY_SHARE_SUCCESS"));
        ColosseumModel::Get().sharedHistoryId = historyId;
        Sender().Send(C2A_request_colosseum_share_update{historyId});
    } else {
        const char* error =
            call.Response().status == 404 ? "DIC_COLOSSEUMREPLAY_UPLOAD_404" : "DIC_COLOSSEUMREPLAY_UPLOAD_ERROR";
        Progress::SetMessage(TextOf(error));
        Tell(error);
    }
    co_await Seconds(pause);
}

/// Stores a downloaded replay if it is valid. A stored file is never replaced, so an invalid one would stay forever.
bool Keep(const std::string& fileName, const HttpResponse& answer)
{
    if (!answer.Ok()) return false;
    try {
        // Called only for its exceptions; the parsed replay is dropped and the received bytes are
        // stored as they came.
        ReadReplay(answer.body, false);
    } catch (const Error& error) {
        Log(LogKind::Warning, Format("the replay server sent no replay: {0}", error.what()));
        return false;
    }
    // If SaveRecord returns false, a file that is already on the device under this name still
    // counts as success.
    return NetworkManager::GetInstance()->GetReplay().SaveRecord(fileName, answer.body) ||
           ColosseumReplayShareUtility::IsOnDevice(fileName);
}

} // namespace

void ColosseumReplayShareUtility::ShareStart(std::uint32_t historyId, const std::string& fileName, float pause)
{
    // The routine runs on the field scene, not on the cell that asked for it, and takes its own
    // copies of the arguments.
    if (IsEndedShare()) shareRoutine = FieldScene::GetInstance()->StartRoutine(Share(historyId, fileName, pause));
}

bool ColosseumReplayShareUtility::IsEndedShare() { return shareRoutine.Done(); }

RoutineOf<bool> ColosseumReplayShareUtility::Download(std::string fileName, float pause)
{
    const HttpCall call = Fetch(fileName);
    {
        // The block ends before the answer is judged, so the progress window is closed before an
        // error dialog can open.
        const ScopeExit closes(CloseProgress);
        co_await OpenProgress(TextOf("DIC_COLOSSEUMREPLAY_DOWNLOADING"));
        co_await Seconds(pause);
        co_await Follow(&call);
        co_await Seconds(pause);
    }
    if (Keep(fileName, call.Response())) co_return true;
    Tell("DIC_COLOSSEUMREPLAY_DOWNLOAD_ERROR");
    co_return false;
}

RoutineOf<bool> ColosseumReplayShareUtility::IsOnServer(std::string fileName)
{
    // This fetches the whole file and drops it, so each question costs as much traffic as a
    // download.
    const HttpCall call = Fetch(fileName);
    co_await Until([&call] { return call.Done(); });
    co_return call.Response().Ok() && !call.Response().body.empty();
}

bool ColosseumReplayShareUtility::IsOnDevice(const std::string& fileName)
{
    // With an error code, is_regular_file returns false on a file system error instead of
    // throwing.
    std::error_code error;
    return !fileName.empty() && std::filesystem::is_regular_file(Replay::GetPath(fileName), error);
}

} // namespace yondel
