#pragma once
#include "net/replay.h"

namespace yondel {

class ColosseumManager;

/// Plays a recorded battle: hands its messages to the handlers of a live one, each at its time. The clock stands still
/// while something is loaded.
class ColosseumReplayController {
public:
    explicit ColosseumReplayController(ColosseumManager& manager) : manager(manager) {}

    /// The first record only tells when it all began.
    void StartReplay(std::vector<RecordData> records);
    void ReplayUpdate(float deltaTime);
    /// The rest is not played.
    void FinalizeReplay();
    /// The player has left it.
    void EndReplay() { state = State::Idle; }

    bool IsReplay() const { return state == State::Playing; }
    bool IsDoneReplay() const { return state == State::Done; }
    /// In the milliseconds of the records.
    std::uint64_t ReplayTime() const { return replayTime; }

private:
    enum class State { Idle, Playing, Done };

    /// False while it has to wait for the game.
    bool FireDueRecords(std::uint64_t lead);
    bool IsLastRecordDigested() const;
    bool IsReadyForCount(std::uint32_t count) const;
    void Fire(const RecordData& record);
    void Crash(const std::string& why);

    ColosseumManager& manager;
    std::vector<RecordData> DecordData;
    std::size_t index = 1;
    std::uint64_t replayTime = 0, heldTime = 0; // the second is where it stands while it waits
    State state = State::Idle;
    bool isStartCountDown = false;
    float heldSeconds = 0;
};

} // namespace yondel
