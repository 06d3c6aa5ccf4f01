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
    /// The frame, to be read with protocol::Decode. Empty in the first record, which only tells when it all began.
    std::vector<std::uint8_t> Buffer;
    std::uint64_t Milliseconds = 0; // on the servers' clock
};

/// Records the messages of a colosseum battle to a file, and reads such files: the player's own and those of others.
class Replay {
public:
    using Team = std::vector<protocol::colosseum_characterinformation_struct>;
    enum class RecordType { Colosseum, Enigma };

    /// Takes what answers the version of replays that the game plays now.
    explicit Replay(std::function<std::uint64_t()> currentVersion);
    ~Replay();

    void StartRecord(RecordType type, std::uint64_t startTime);
    /// Is offered every frame that was handled and keeps those of the battle.
    void Encode(std::span<const std::uint8_t> frame)
    {
        if (isRecord && recordTag == RecordType::Colosseum) Record(frame);
    }
    // Only while recording.
    void SetPlayerData(const Team& team);
    void SetEnemyData(const Team& team);
    /// Ends the recording and writes its file. Without a name, without both teams or when the name is taken there is no
    /// file; false then, and when it can't be written.
    bool FinishRecord(std::string_view fileName);
    void ClearRecord();

    /// Keeps a downloaded file as it is. False when the name is taken or it can't be written.
    bool SaveRecord(std::string_view fileName, std::string_view bytes);
    /// None when the file is missing, damaged or too large.
    std::optional<std::vector<RecordData>> Decode(std::string_view fileName);
    /// Only the teams.
    bool LoadPlayerInfo(std::string_view fileName);
    /// Whether the file that was read or written last has the present version.
    bool CanPlayReplay() const { return version == currentVersion(); }
    /// The team that was set or read last.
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
    // A file may be read while a battle is recorded, so the recording has teams of its own.
    std::optional<Team> recordedPlayer, recordedEnemy;
};

} // namespace yondel
