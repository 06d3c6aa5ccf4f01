#pragma once
#include "engine/date_time.h"

#include <cstdint>
#include <filesystem>
#include <functional>
#include <optional>
#include <span>
#include <string_view>
#include <vector>

namespace protocol {
struct colosseum_characterinformation_struct;
}

namespace yondel {

/// One received message of a recorded battle.
struct RecordData {
    std::uint64_t CommandID = 0;
    /// The frame, to be read with protocol::Decode. Empty in the first record, which only holds the start time.
    std::vector<std::uint8_t> Buffer;
    std::uint64_t Milliseconds = 0; // on the servers' clock
};

/// Records the messages of a colosseum battle to a file, and reads such files, also those of other players.
class Replay {
public:
    using Team = std::vector<protocol::colosseum_characterinformation_struct>;
    enum class RecordType { Colosseum, Enigma };

    /// `currentVersion` returns the version of replays that this game can play.
    explicit Replay(std::function<std::uint64_t()> currentVersion);
    ~Replay();

    void StartRecord(RecordType type, std::uint64_t startTime);
    /// Called with every handled frame. Records those that belong to the battle.
    void Encode(std::span<const std::uint8_t> frame)
    {
        if (isRecord && recordTag == RecordType::Colosseum) Record(frame);
    }
    // These functions do nothing unless a recording is running.
    void SetPlayerData(const Team& team);
    void SetEnemyData(const Team& team);
    /// Ends the recording and writes its file. Returns false, and writes nothing, when the name is invalid or taken, a
    /// team is missing or the file can't be written.
    bool FinishRecord(std::string_view fileName);
    void ClearRecord();

    /// Saves a downloaded file unchanged. Returns false when the name is invalid or taken, or the file can't be
    /// written.
    bool SaveRecord(std::string_view fileName, std::string_view bytes);
    /// None when the file is missing, damaged or too large.
    std::optional<std::vector<RecordData>> Decode(std::string_view fileName);
    /// Reads only the teams of a replay file.
    bool LoadPlayerInfo(std::string_view fileName);
    /// Whether the file that was last read or written has the current version.
    bool CanPlayReplay() const { return version == currentVersion(); }
    /// The team that was last set or read.
    const std::optional<Team>& GetPlayerData() const { return playerTeam; }
    const std::optional<Team>& GetEnemyData() const { return enemyTeam; }
    static std::filesystem::path GetPath(std::string_view fileName);

private:
    void Record(std::span<const std::uint8_t> frame);
    std::optional<std::vector<RecordData>> Read(std::string_view fileName, bool onlyTeams);

    const std::function<std::uint64_t()> currentVersion;
    bool isRecord = false;
    RecordType recordTag = RecordType::Colosseum;
    std::uint64_t startTime = 0;
    engine::TimeSpan startedAt;
    std::vector<RecordData> records;
    std::uint64_t version = 0;
    std::optional<Team> playerTeam, enemyTeam;
    // Kept apart from playerTeam and enemyTeam, which change when a file is read during a recording.
    std::optional<Team> recordedPlayer, recordedEnemy;
};

} // namespace yondel
