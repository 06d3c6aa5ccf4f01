/*
 * Builds replay entries from rows of the battle history, pairing each side's result with its team.
 * The teams come from the row's charadata text or from a replay file, which LoadPlayerInfo reads
 * into the one Replay object held by NetworkManager. OfRecorder takes whatever that object holds
 * at the moment, so OfOwn loads the file directly before calling it. OfOwn and OfRecorder arrange
 * the sides around the local player, while OfWorld keeps the row's order.
 */
#include "colosseum/replays/replay_entry.h"

#include "colosseum/colosseum_manager.h"
#include "masterdata/helpers/character_table_helper.h"
#include "net/network_manager.h"
#include "net/replay.h"
#include "player/user_info_model.h"

#include "engine/text.h"

namespace yondel {

namespace {

using Team = Replay::Team;

/// Reads "team1data:[{code,gender,level},...],team2data:[...]", with ten characters each.
std::optional<std::array<Team, 2>> GetPlayerAndEnemeyData(std::string text)
{
    constexpr std::size_t members = ColosseumIDAndFlag::MaxSlotnum, avatarSize = 11;
    for (const std::string_view noise : {"team1data:", "team2data:"})
        if (const auto at = text.find(noise); at != std::string::npos) text.erase(at, noise.size());
    // Leaves a flat list of numbers: "[{5,1,80},{6,2,75}]" becomes "5,1,80,6,2,75". The comma
    // between the two teams stays and separates their numbers as well.
    std::erase_if(
        text, [](char letter) { return std::string_view("[]{} \t\r\n").find(letter) != std::string_view::npos; });
    const auto numbers = Split(text, ",");
    // Ten members need 2 * 10 * 3 = 60 numbers. Fewer reject the text, and surplus ones are
    // ignored.
    if (numbers.size() < 2 * members * 3) return std::nullopt;

    std::array<Team, 2> teams;
    for (std::size_t i = 0; i < 2 * members; ++i) {
        const auto code = Parse<std::uint64_t>(numbers[3 * i]);
        const auto gender = Parse<std::uint32_t>(numbers[3 * i + 1]), level = Parse<std::uint32_t>(numbers[3 * i + 2]);
        // One unreadable number rejects the whole text, and OfWorld then turns to the replay file.
        if (!code || !gender || !level) return std::nullopt;
        const auto row = CharacterTableHelper::GetCharacterData(*code, *gender);
        // An unknown character or level doesn't reject the team; the experience then comes from an
        // empty row.
        const auto reached =
            row ? CharacterExpTableHelper::GetCharacterLevelParamByLevel(row->expCode, *level) : nullptr;
        // The first team takes the first half of the characters. With ten members, i = 12 reads
        // numbers 36 to 38 and goes to team 12 / 10 = 1, the second.
        teams[i / members].push_back(
            {.serial = 1, .code = *code, .level = {*level, OrEmpty(reached).totalExp}, .avatar = {*gender}});
        // The gender stays at index 0, and resizing fills the other places with default values.
        teams[i / members].back().avatar.resize(avatarSize);
    }
    return teams;
}

Replay& Recorder() { return NetworkManager::GetInstance()->GetReplay(); }

/// The teams as a replay file on the device has them, the recording player's first.
std::optional<std::array<Team, 2>> TeamsOfFile(const std::string& fileName)
{
    // Replaces the team data that the shared Replay object held before.
    if (!Recorder().LoadPlayerInfo(fileName)) return std::nullopt;
    return std::array{Recorder().GetPlayerData().value(), Recorder().GetEnemyData().value()};
}

} // namespace

std::optional<ReplayEntry> ReplayEntry::OfOwn(const colosseum_history_struct& history)
{
    const std::string fileName = ColosseumManager::GetReplayFileName(history.starttime, UserInfoModel::Get().AccountId);
    if (!Recorder().LoadPlayerInfo(fileName)) return std::nullopt;
    ReplayEntry entry = OfRecorder(history);
    entry.fileName = fileName;
    return entry;
}

ReplayEntry ReplayEntry::OfRecorder(const colosseum_history_struct& history)
{
    // If the local player is in neither team, the first team takes the player's place.
    const bool isSecond = history.team2result.account_id == UserInfoModel::Get().AccountId;
    return {history, "",
        {isSecond ? history.team2result : history.team1result, Recorder().GetPlayerData().value_or(Team())},
        {isSecond ? history.team1result : history.team2result, Recorder().GetEnemyData().value_or(Team())}};
}

std::optional<ReplayEntry> ReplayEntry::OfWorld(const colosseum_history_struct& history)
{
    // The file is named after the account that shared it. If the first team's mark is 0, the
    // second team's account is used.
    const bool isByFirst = history.team1share != 0;
    const std::string fileName = ColosseumManager::GetReplayFileName(
        history.starttime, (isByFirst ? history.team1result : history.team2result).account_id);
    auto teams = GetPlayerAndEnemeyData(history.charadata);
    // The file is tried only if the text gave no teams. It has the recording player's team first,
    // so the two are swapped when the second team recorded it, to match the results below.
    if (!teams && (teams = TeamsOfFile(fileName)) && !isByFirst) std::swap((*teams)[0], (*teams)[1]);
    if (!teams) return std::nullopt;
    return ReplayEntry{history, fileName, {history.team1result, (*teams)[0]}, {history.team2result, (*teams)[1]}};
}

} // namespace yondel
