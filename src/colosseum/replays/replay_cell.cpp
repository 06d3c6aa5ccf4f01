/*
 * Drives the buttons that the replay cells have in common. SetBattle comes first: it stops the
 * previous search and clears replayFilePath, on which playing, downloading and sharing depend. The
 * derived cell or SearchFile then sets that path, and the Offer methods show what fits. A search
 * is held by the cell and ends with its battle, whereas a download runs on the field scene and
 * checks afterwards whether the cell still shows the same file.
 */
#include "colosseum/replays/replay_cell.h"

#include "colosseum/colosseum_manager.h"
#include "colosseum/colosseum_model.h"
#include "colosseum/replays/colosseum_replay_share_utility.h"
#include "core/game_time.h"
#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "field/field_scene.h"
#include "masterdata/helpers/duel_table_helper.h"
#include "protocol/colosseum.h"
#include "ui/dialog/notices.h"
#include "ui/widget/label_text.h"
#include "ui/widgets.h"

namespace yondel {

namespace {

namespace Result = enum_colosseum_result_state;
using Server = ColosseumReplayShareUtility;

// A state other than win or lose shows as a draw, in both text and colour.
void ShowState(const Ref<UILabel>& label, std::uint32_t state)
{
    SetTextKey(label, state == Result::win    ? "DIC_COLOSSEUM_WIN"
                      : state == Result::lose ? "DIC_COLOSSEUM_LOSE"
                                              : "DIC_COLOSSEUM_DRAW");
    UIUtility::SetLabelColor(label, state == Result::win    ? Color{1, 0.83f, 0.47f, 1}
                                    : state == Result::lose ? Color{0.56f, 0.82f, 1, 1}
                                                            : Color{0.8f, 0.8f, 0.8f, 1});
}

} // namespace

ReplayCell::ReplayCell() = default;

void ReplayCell::SetBattle(std::uint32_t id, enum_colosseum_type::type type, std::uint64_t date)
{
    // Stopping comes before the fields change. A search left over from the previous battle could
    // otherwise write its file name and buttons into this one.
    searching.Stop();
    historyId = id;
    colosseumType = type;
    replayStartDate = date;
    replayFilePath.clear();
    UIUtility::SetActiveObjects(
        {playButton, downloadButton, shareButton, alreadySharedButton, coolButton, cooledObj}, false);
}

void ReplayCell::OfferFile()
{
    const bool isHere = Server::IsOnDevice(replayFilePath);
    UIUtility::SetActive(playButton, isHere);
    UIUtility::SetActive(downloadButton, !isHere);
}

void ReplayCell::OfferSharing(bool isShared)
{
    // Unlike OfferFile, this doesn't test whether the device has the file; OnClickReplayStart
    // tells the player if it is missing.
    UIUtility::SetActive(playButton, true);
    UIUtility::SetActive(shareButton, !isShared);
    UIUtility::SetActive(alreadySharedButton, isShared);
}

void ReplayCell::OfferCool(std::uint32_t seasonId)
{
    const auto season = NewDuelSeasonTableHelper::GetNowSeason(GameTime::DateTimeNow(), enum_colosseum_type::duel);
    // Outside the battle's own season, or with no season running, both objects stay hidden.
    const bool isInSeason = season && season->seasonId == seasonId;
    UIUtility::SetActive(coolButton, isInSeason && !ColosseumModel::IsCooled(historyId));
    UIUtility::SetActive(cooledObj, isInSeason && ColosseumModel::IsCooled(historyId));
}

void ReplayCell::ShowResult(std::uint32_t leftState)
{
    ShowState(leftResultLabel, leftState);
    // The right side mirrors the left: a win becomes a loss and the reverse, and anything else is
    // a draw.
    ShowState(rightResultLabel, leftState == Result::win    ? Result::lose
                                : leftState == Result::lose ? Result::win
                                                            : Result::draw);
}

RoutineOf<bool> ReplayCell::SearchFile(std::uint64_t startTime, std::vector<std::uint32_t> accountIds)
{
    for (const std::uint32_t accountId : accountIds) {
        const std::string name = ColosseumManager::GetReplayFileName(startTime, accountId);
        // The accounts are asked one after another, and the search ends at the first find. For
        // accounts 7 and 9 with only a file of 9, the path becomes that of 9; without a find it
        // keeps its former value.
        if (!co_await Server::IsOnServer(name)) continue;
        replayFilePath = name;
        co_return true;
    }
    co_return false;
}

void ReplayCell::OnClickReplayStart()
{
    using enum ColosseumManager::ErrorType;
    const auto& manager = ColosseumManager::GetInstance();
    // A replay can't start during a battle or another replay.
    if (!manager || manager->Battle || manager->IsReplay()) return;
    if (!Server::IsOnDevice(replayFilePath)) return Tell("DIC_COLOSSEUMREPLAY_REPLAYDATA_NOTFOUND_ERROR");
    const auto result = manager->OnRequestReplayColosseum(replayFilePath, colosseumType, replayStartDate);
    if (result == Success) return OnReplayStarted();
    // Each failure other than DecodeError is reported as a version error.
    Tell(result == DecodeError ? "DIC_COLOSSEUMREPLAY_FILE_BROKEN_ERROR" : "DIC_COLOSSEUMREPLAY_VERSION_ERROR");
}

void ReplayCell::OnClickDownload()
{
    // Further taps do nothing while this cell's download is running. Other cells have their own
    // routine and aren't held up.
    if (downloadRoutine.Done())
        downloadRoutine = FieldScene::GetInstance()->StartRoutine(DownloadAndPlay(this, replayFilePath, waitSeconds));
}

Routine ReplayCell::DownloadAndPlay(Ref<ReplayCell> cell, std::string fileName, float pause)
{
    const bool isHere = co_await Server::Download(fileName, pause);
    // During the download the cell may have been destroyed, hidden or given another battle. The
    // stored file is kept in these cases, but nothing starts, or the player would be thrown into a
    // battle that the cell no longer shows.
    if (!isHere || !cell || !cell->object.Active() || cell->replayFilePath != fileName) co_return;
    cell->OfferFile();
    cell->OnClickReplayStart();
}

void ReplayCell::OnClickShare() { Server::ShareStart(historyId, replayFilePath, waitSeconds); }

void ReplayCell::OnClickAlreadyShared() { Tell("DIC_COLOSSEUMMENU_ALREADY_SHARED_MESSAGE"); }

void ReplayCell::OnClickCool()
{
    ColosseumModel& model = ColosseumModel::Get();
    // Refused before anything is sent. With a limit of 3, the third mark is accepted while 2 are
    // stored, and a fourth is not.
    if (model.colosseumReplayFavorite.size() >= GameSettingsHelper::ColosseumFavoriteMaxDay.Value())
        return Tell("DIC_COLOSSEUMREPLAY_COOL_ERROR_OVER");
    Sender().Send(C2A_request_colosseum_history_favorite{historyId});
    // The model and the buttons change at once, without waiting for an answer from the server.
    model.AddFavorite(historyId);
    UIUtility::SetActive(coolButton, false);
    UIUtility::SetActive(cooledObj, true);
    Tell("DIC_COLOSSEUMREPLAY_COOL_SUCCESS");
}

} // namespace yondel
