/*
 * Records the frames of a running battle with their times, and moves recorded or downloaded
 * replays between memory and one cache folder. StartRecord has to come first, since the team
 * setters and Encode are ignored without it; FinishRecord then checks the name and both teams, has
 * WriteReplay pack them and writes the file. Reading goes through one helper that fills the
 * version and the teams shown by the getters. The recording keeps its own copies of the teams, so
 * reading a file in between leaves it intact.
 */
#include "net/replay.h"

#include "core/common.h"
#include "engine/device_clock.h"
#include "engine/log.h"
#include "engine/platform/device.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "net/replay_file.h"
#include "protocol/battle.h"
#include "protocol/colosseum.h"
#include "protocol/frame.h"

#include <algorithm>
#include <cstring>

namespace yondel {
namespace {
// Messages with other ids, such as a pong, are dropped by Record. The list is searched linearly,
// so its order has no effect.
constexpr std::uint64_t recordedMessages[] = {
    A2C_battle_cancel_skill::commandId,
    A2C_battle_condition_damage::commandId,
    A2C_battle_damage::commandId,
    A2C_battle_deadobject::commandId,
    A2C_battle_move_cancel_notfiy::commandId,
    A2C_battle_move_notfiy::commandId,
    A2C_battle_pop_character::commandId,
    A2C_battle_pop_gimmick::commandId,
    A2C_battle_skill_use::commandId,
    A2C_battle_skillaction::commandId,
    A2C_battle_skillmove::commandId,
    A2C_battle_update_condition::commandId,
    A2C_battle_update_skill::commandId,
    B2C_colosseum_create_characters::commandId,
    B2C_colosseum_initialize::commandId,
    B2C_recv_chat_messsage::commandId,
    B2C_response_all_character_data::commandId,
    B2C_response_colosseum_add_deck_character::commandId,
    B2C_response_colosseum_add_elixir::commandId,
    B2C_response_colosseum_battle_countdown::commandId,
    B2C_response_colosseum_break_tower::commandId,
    B2C_response_colosseum_yondels::commandId,
    B2C_response_colosseum_enemy_set_characters::commandId,
    B2C_response_colosseum_result::commandId,
    B2C_response_colosseum_set_characters::commandId,
    B2C_response_colosseum_start_countdown::commandId,
    B2C_response_colosseum_state::commandId,
    B2C_response_start_character::commandId,
    B2C_send_colosseum_character_data::commandId,
};

constexpr std::size_t largestFile = 32 << 20;

/// File names also come from servers, so they must not lead to another folder.
bool IsFileName(std::string_view name)
{
    // The length 3 is given because the set contains a zero byte, at which a plain literal would
    // end. Refusing a leading dot covers "..", while "a.b" passes.
    return !name.empty() && !name.starts_with('.') && name.find_first_of(std::string_view("/\\\0", 3)) == name.npos;
}

/// Writes a new file; false when it exists or can't be written.
bool WriteNew(std::string_view fileName, std::string_view bytes)
{
    const auto path = Replay::GetPath(fileName);
    // An error during the check counts as "doesn't exist", so the write below is still tried and
    // reports the failure.
    if (std::error_code ignored; std::filesystem::exists(path, ignored)) {
        Log(LogKind::Warning, "replay not written: the name is taken");
        return false;
    }
    try {
        WriteFile(path, bytes);
        return true;
    } catch (const Error& error) {
        Log(LogKind::Error, std::string("replay not written: ") + error.what());
        return false;
    }
}
} // namespace

Replay::Replay(std::function<std::uint64_t()> currentVersion) : currentVersion(std::move(currentVersion)) {}
Replay::~Replay() = default;

std::filesystem::path Replay::GetPath(std::string_view fileName)
{
    // The suffix is appended as text, so a name with a dot stays whole: "a.b" becomes "a.b.gz".
    return Platform::Current().device->CacheFolder() / "Replay" / (std::string(fileName) + ".gz");
}

void Replay::StartRecord(RecordType type, std::uint64_t time)
{
    isRecord = true;
    recordTag = type;
    startTime = time;
    startedAt = DeviceUptime();
    // Drops what an earlier recording left and puts in the record with the start time, which
    // ReadReplay requires. The teams stay as they were until they are set anew or ClearRecord
    // runs.
    records = {RecordData{.Milliseconds = time}};
}

void Replay::Record(std::span<const std::uint8_t> frame)
{
    const std::uint64_t id = CommandId(frame);
    if (std::ranges::find(recordedMessages, id) == std::end(recordedMessages)) return;
    RecordData record{id, {frame.begin(), frame.end()}};
    // Replay files store the length as little-endian and zeros in the rest of the header.
    const auto size = static_cast<std::uint32_t>(frame.size() - frameHeaderSize);
    // The whole header is zeroed before the length goes in; the other way round, the length would
    // be erased.
    std::fill_n(record.Buffer.begin(), frameHeaderSize, std::uint8_t{0});
    std::memcpy(record.Buffer.data(), &size, sizeof size);
    // Elapsed time comes from the device's uptime, so setting the server clock during a battle
    // doesn't shift it. With a start of 5000, a frame handled 250 ms later gets 5250.
    record.Milliseconds = startTime + static_cast<std::uint64_t>((DeviceUptime() - startedAt).milliseconds);
    records.push_back(std::move(record));
}

void Replay::SetPlayerData(const Team& team)
{
    if (isRecord) playerTeam = recordedPlayer = Recorded(team);
}

void Replay::SetEnemyData(const Team& team)
{
    if (isRecord) enemyTeam = recordedEnemy = Recorded(team);
}

bool Replay::FinishRecord(std::string_view fileName)
{
    // The exchange ends the recording even when a later check fails, so a second attempt needs a
    // new StartRecord.
    if (!std::exchange(isRecord, false) || !IsFileName(fileName)) return false;
    if (!recordedPlayer || !recordedEnemy) {
        Log(LogKind::Warning, "replay not written: a team is missing");
        return false;
    }
    const std::uint64_t current = currentVersion();
    if (!WriteNew(fileName,
            WriteReplay(
                {.version = current, .playerTeam = *recordedPlayer, .enemyTeam = *recordedEnemy, .records = records})))
        return false;
    version = current;
    records.clear();
    return true;
}

void Replay::ClearRecord()
{
    isRecord = false;
    playerTeam = enemyTeam = recordedPlayer = recordedEnemy = std::nullopt;
    records.clear();
}

bool Replay::SaveRecord(std::string_view fileName, std::string_view bytes)
{
    return IsFileName(fileName) && WriteNew(fileName, bytes);
}

std::optional<std::vector<RecordData>> Replay::Decode(std::string_view fileName) { return Read(fileName, false); }

bool Replay::LoadPlayerInfo(std::string_view fileName)
{
    // An empty name leaves the current teams in place, whereas a failed read clears them.
    if (fileName.empty()) return false;
    if (Read(fileName, true)) return true;
    playerTeam = enemyTeam = std::nullopt;
    return false;
}

std::optional<std::vector<RecordData>> Replay::Read(std::string_view fileName, bool onlyTeams)
{
    if (!IsFileName(fileName)) return std::nullopt;
    const auto bytes = ReadFile(GetPath(fileName), largestFile);
    if (!bytes) return std::nullopt;
    try {
        // ReadReplay throws before the members are assigned, so a damaged file leaves the version
        // and teams unchanged here.
        ReplayFile replay = ReadReplay(*bytes, onlyTeams);
        version = replay.version;
        playerTeam = std::move(replay.playerTeam);
        enemyTeam = std::move(replay.enemyTeam);
        return std::move(replay.records);
    } catch (const Error& error) {
        Log(LogKind::Warning, std::string("replay not read: ") + error.what());
        return std::nullopt;
    }
}

} // namespace yondel
