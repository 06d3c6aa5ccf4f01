#pragma once
#include "net/replay.h"

namespace yondel {

class ColosseumManager;

/// Plays a recorded battle: passes its messages to the handlers of live battles, each at its time. The replay's clock
/// stops while the game loads something.
class ColosseumReplayController {
public:
    explicit ColosseumReplayController(ColosseumManager& manager) : manager(manager) {}

    /// The first record only gives the start time.
    void StartReplay(std::vector<RecordData> records);
    void ReplayUpdate(float deltaTime);
    /// Stops the replay; the remaining records are dropped.
    void FinalizeReplay();
    /// Call this when the player has left the replay.
    void EndReplay() { state = State::Idle; }

    bool IsReplay() const { return state == State::Playing; }
    bool IsDoneReplay() const { return state == State::Done; }
    /// The time of the replay in milliseconds, on the clock of the records.
    std::uint64_t ReplayTime() const { return replayTime; }

private:
    enum class State { Idle, Playing, Done };

    /// Plays the records that are due. False if the replay has to wait for the game.
    bool FireDueRecords(std::uint64_t lead);
    bool IsLastRecordDigested() const;
    bool IsReadyForCount(std::uint32_t count) const;
    void Fire(const RecordData& record);
    void Crash(const std::string& why);

    ColosseumManager& manager;
    std::vector<RecordData> DecordData;
    std::size_t index = 1;
    std::uint64_t replayTime = 0, heldTime = 0; // `heldTime`: where the clock stands while the replay waits
    State state = State::Idle;
    bool isStartCountDown = false;
    float heldSeconds = 0, restOfMillisecond = 0;
};

} // namespace yondel
