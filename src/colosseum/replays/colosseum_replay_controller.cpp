/*
 * Feeds the records of a recorded battle to ColosseumNotices, paced by a clock that counts in the
 * records' own milliseconds. ReplayUpdate advances the clock by the frame's time and lets
 * FireDueRecords play what is due. While the game still digests the previous record, the clock is
 * put back to heldTime and the same record is tried again in the next frame. An Error thrown on
 * the way, or a wait beyond longestHold, ends in Crash, which stops the replay and leads the
 * player out.
 */
#include "colosseum/replays/colosseum_replay_controller.h"

#include "colosseum/battle/colosseum_battle.h"
#include "colosseum/battle/colosseum_notices.h"
#include "colosseum/colosseum_manager.h"
#include "field/field_scene.h"
#include "field/scene/entry_steps.h"
#include "masterdata/lookup.h"
#include "protocol/colosseum.h"
#include "protocol/frame.h"
#include "resources/wait_for_content.h"
#include "ui/dialog/notices.h"
#include "ui/window/if_open.h"
#include "ui/window/window_manager.h"

#include "engine/log.h"
#include "engine/scene.h"

namespace yondel {

namespace {

constexpr float longestHold = 120; // seconds for which the replay waits for the game at most, besides downloads
constexpr std::uint64_t longestSilence = 600'000; // greatest accepted time between two records, in milliseconds

// Empty for a record that is no countdown message. A count of zero stays distinct from that, and
// IsLastRecordDigested relies on the difference.
std::optional<std::uint32_t> CountOf(const RecordData& record)
{
    using Countdown = B2C_response_colosseum_start_countdown;
    if (record.CommandID != Countdown::commandId) return std::nullopt;
    return Decode<Countdown>(record.Buffer).startcount;
}

bool IsScreenOpen() { return IfOpen(WindowIndex::ColosseumBattleMainOnline) != nullptr; }

} // namespace

void ColosseumReplayController::StartReplay(std::vector<RecordData> records)
{
    DecordData = std::move(records);
    // at() throws std::out_of_range for an empty list, before the state becomes Playing. The index
    // starts at 1, so `index - 1` is a valid record from the first update on.
    replayTime = DecordData.at(0).Milliseconds;
    index = 1;
    isStartCountDown = false;
    heldSeconds = 0;
    state = State::Playing;
}

void ColosseumReplayController::FinalizeReplay()
{
    // Done differs from Idle so that IsDoneReplay still reports the finished replay until
    // EndReplay is called.
    state = State::Done;
    DecordData = {};
}

void ColosseumReplayController::ReplayUpdate(float deltaTime)
{
    if (!IsReplay()) return;
    heldTime = replayTime;
    // The clock takes whole milliseconds and the fraction is carried over, or it would fall
    // behind. Two frames of 16.7 ms advance it by 16 and then by 17, since the second one starts
    // with a rest of 0.7.
    const float passed = deltaTime * 1000 + restOfMillisecond;
    replayTime += static_cast<std::uint64_t>(passed);
    restOfMillisecond = passed - std::floor(passed);
    try {
        // The lead is half a frame in milliseconds, so a record plays in the frame nearest to its
        // time. With a frame of 20 ms and the clock at 1000, a record at 1008 plays now and one at
        // 1011 waits.
        if (FireDueRecords(static_cast<std::uint64_t>(deltaTime * 500))) {
            heldSeconds = 0;
            return;
        }
        // Only the clock goes back. The index keeps its place, so records already played in this
        // frame don't play twice.
        replayTime = heldTime;
        if (!IsContentComing() && (heldSeconds += deltaTime) > longestHold) Crash("it waits for what never comes");
    } catch (const Error& error) {
        Crash(error.what());
    }
}

bool ColosseumReplayController::FireDueRecords(std::uint64_t lead)
{
    for (; index < DecordData.size(); ++index) {
        const RecordData& record = DecordData[index];
        const auto count = CountOf(record);
        // Returning before the index moves keeps this record for the next frame.
        if (!IsLastRecordDigested() || (count && !IsReadyForCount(*count))) return false;
        // Skips the time that the players needed for loading.
        if (count && !std::exchange(isStartCountDown, true)) replayTime = heldTime = record.Milliseconds;
        if (record.Milliseconds > replayTime + lead) {
            // The subtraction is unsigned, but it can't wrap here because the record is known to
            // lie after the clock.
            if (record.Milliseconds - replayTime > longestSilence)
                throw Error(ErrorKind::Format, "a record lies far ahead");
            return true;
        }
        Fire(record);
        // Each played record restarts the limit, so longestHold applies to one wait and not to
        // their sum.
        heldSeconds = 0;
    }
    if (!IsLastRecordDigested()) return false;
    // If a player gave up, the battle may end during its countdown.
    if (!manager.Battle || !(IsScreenOpen() || manager.IDAndFlag.Result))
        throw Error(ErrorKind::Format, "it ends before its battle begins");
    // Here the result has arrived but the battle screen isn't open yet, so the replay waits for it
    // as for any other loading.
    if (!IsScreenOpen()) return false;
    FinalizeReplay();
    return true;
}

bool ColosseumReplayController::IsLastRecordDigested() const
{
    const RecordData& last = DecordData[index - 1];
    const auto isLoaded = [this](auto step) { return manager.Battle && manager.Battle->Entry.IsLoaded(step); };
    switch (last.CommandID) {
    case B2C_colosseum_initialize::commandId:
        return isLoaded(ColosseumEntry::Connect);
    case B2C_send_colosseum_character_data::commandId:
        return isLoaded(ColosseumEntry::Player);
    case B2C_response_all_character_data::commandId:
        return isLoaded(ColosseumEntry::Enemy);
    case B2C_response_colosseum_yondels::commandId:
        return isLoaded(ColosseumEntry::Yondel);
    default:
        // An empty optional also differs from 0, so ordinary messages and counts such as 3 pass at
        // once. Only a count of 0 has to wait until the battle screen is open.
        return CountOf(last) != 0u || IsScreenOpen();
    }
}

bool ColosseumReplayController::IsReadyForCount(std::uint32_t count) const
{
    // The first count waits for the end of loading. Later ones pass freely while they are above
    // firstShownCount, and from there on need a window that can show them.
    if (!isStartCountDown) return manager.Battle && manager.Battle->Entry.IsSendColosseumLoadEnd;
    return count > ColosseumEntry::firstShownCount || WindowManager::GetWindow(WindowIndex::ColosseumBeforeStart) ||
           IsScreenOpen();
}

void ColosseumReplayController::Fire(const RecordData& record)
{
    const bool isFirst = record.CommandID == B2C_colosseum_initialize::commandId;
    if (isFirst && !Find(Master().BattleTable, Decode<B2C_colosseum_initialize>(record.Buffer).battle_base.battlecode))
        throw Error(ErrorKind::Format, "its map is unknown");
    try {
        ColosseumNotices::Play(record.CommandID, record.Buffer);
    } catch (const Error& error) {
        // A message with a number out of range may be skipped, except for the battle's first message and its result.
        if (error.kind != ErrorKind::Overflow || isFirst ||
            record.CommandID == B2C_response_colosseum_result::commandId)
            throw;
    }
}

void ColosseumReplayController::Crash(const std::string& why)
{
    Log(LogKind::Warning, "a replay is broken: " + why);
    // Stopping comes first, so that the next ReplayUpdate returns at once and can't report the
    // same failure again.
    FinalizeReplay();
    if (manager.Battle) FieldScene::GetInstance()->StartRoutine(EntrySteps::HideLoading());
    // Returning to the field closes all dialogs, so it waits until this one is closed.
    const auto leave = WhileAlive(manager, [this] { manager.OnRequestFinishingColosseum(false); });
    CommonDialogManager::AddForceCloseAction(leave);
    Tell("DIC_COLOSSEUM_REPLAY_FILE_CRASH", {.then = leave, .commonLayer = true});
}

} // namespace yondel
