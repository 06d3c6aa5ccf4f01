/*
 * Tests recording and reading back battles, refusing bad names and damaged files, and the object
 * stream that replay files consist of. The fixture empties the replay folder before each test and
 * replaces the clock, so that recorded times are exact. Its Record helper starts a recording and
 * sets both teams, the least that FinishRecord accepts. The failure tests then spoil one condition
 * at a time: a team, the name, the folder, the disk space or the bytes.
 */
#include "net/replay.h"

#include "core/common.h"
#include "engine/device_clock.h"
#include "engine/platform/files.h"
#include "net/object_graph.h"
#include "net/replay_file.h"
#include "protocol/colosseum.h"
#include "protocol/frame.h"
#include "protocol/session.h"

#include <csignal>
#include <gtest/gtest.h>
#include <sys/resource.h>

namespace yondel {
namespace {

class ReplayTest : public testing::Test {
protected:
    // Files left by an earlier test would make their names count as taken.
    ReplayTest() { std::filesystem::remove_all(Replay::GetPath("any").parent_path()); }

    // Fills stored fields as well as some that files omit, such as hp, so that a test can see the
    // latter vanish. The second character stays empty to cover default values, and the serial
    // tells teams apart.
    static Replay::Team TeamOf(std::uint32_t serial)
    {
        colosseum_characterinformation_struct character{
            .serial = serial, .name = "Aki", .code = 1ull << 40, .level = {12, 3000, 2}, .hp = 40, .avatar = {5, 6}};
        character.equipment = {{.itemcode = 7,
            .boardcode = 1,
            .openslot = {{8}, {9}},
            .limitbreakcount = 3,
            .aux_equipment = {{10}, {11}}}};
        character.accessories = {{.inventoryslotid = 12,
            .itemcode = 13,
            .experience = 14,
            .favorite = 1,
            .effects = {{15, 1.5f}, {16, 2.5f}}}};
        character.anima_enhance_checkpoints = {{17, 18}};
        character.passiveskill = {19};
        return {character, {}};
    }
    void Record(std::uint64_t startTime = 5000)
    {
        replay.StartRecord(Replay::RecordType::Colosseum, startTime);
        replay.SetPlayerData(TeamOf(1));
        replay.SetEnemyData(TeamOf(2));
    }

    ManualClock clock;
    std::uint64_t version = 3;
    // The function reads the fixture's version at each call, so a test can change it later to make
    // a replay outdated.
    Replay replay{[this] { return version; }};
};

TEST_F(ReplayTest, ReadsBackARecordedBattle)
{
    Record();
    clock.Pass({250});
    // A pong isn't among the recorded messages, so the file gets two records: the start time and
    // the state below.
    replay.Encode(Encode(A2C_pong{1, 2}));
    replay.Encode(Encode(B2C_response_colosseum_state{.state = 4}));
    EXPECT_TRUE(replay.FinishRecord("00000003_01_5000_7"));
    // The name is free, but the call above has already ended the recording.
    EXPECT_FALSE(replay.FinishRecord("00000003_01_5000_8"));

    // Reading a file during a recording doesn't affect the recording.
    replay.StartRecord(Replay::RecordType::Colosseum, 9000);
    replay.SetPlayerData(TeamOf(3));
    replay.SetEnemyData(TeamOf(4));
    EXPECT_TRUE(replay.LoadPlayerInfo("00000003_01_5000_7"));
    EXPECT_EQ(replay.GetEnemyData()->front().serial, 2u);
    EXPECT_FALSE(replay.FinishRecord("00000003_01_5000_7")); // the name is taken
    // The refused FinishRecord ended the recording, so a new one is needed. Loading the first file
    // then shows its player, serial 1, yet "second" must contain serial 3.
    Record(9000);
    replay.SetPlayerData(TeamOf(3));
    EXPECT_TRUE(replay.LoadPlayerInfo("00000003_01_5000_7"));
    EXPECT_TRUE(replay.FinishRecord("second"));
    EXPECT_TRUE(replay.LoadPlayerInfo("second"));
    EXPECT_EQ(replay.GetPlayerData()->front().serial, 3u);

    // Decode also brings back the teams of the first file, which the checks on the character below
    // rely on.
    const auto records = replay.Decode("00000003_01_5000_7");
    ASSERT_TRUE(records && records->size() == 2);
    EXPECT_EQ(records->front().Milliseconds, 5000u);
    EXPECT_TRUE(records->front().Buffer.empty());
    const RecordData& state = records->back();
    EXPECT_EQ(state.CommandID, B2C_response_colosseum_state::commandId);
    EXPECT_EQ(state.Milliseconds, 5250u);
    EXPECT_EQ(Decode<B2C_response_colosseum_state>(state.Buffer).state, 4u);
    // The rewritten header must still be readable as that of a frame with a payload of 12 bytes.
    EXPECT_EQ(PayloadSize(std::span(state.Buffer).first<frameHeaderSize>(), Side::Client), 12);

    const auto& character = replay.GetPlayerData()->front();
    // The code needs more than 32 bits, so a narrower type anywhere on the way would show.
    EXPECT_EQ(character.code, 1ull << 40);
    EXPECT_EQ(character.level.expericence, 3000u);
    EXPECT_EQ(character.avatar, (std::vector<std::uint64_t>{5, 6}));
    EXPECT_EQ(character.equipment.at(0).aux_equipment.at(1).itemcode, 11u);
    EXPECT_EQ(character.accessories.at(0).effects.at(1).accessoryabilitycode, 16u);
    EXPECT_EQ(character.accessories.at(0).effects.at(1).effectvalue, 2.5f);
    EXPECT_EQ(character.anima_enhance_checkpoints.at(0).passive_skill_code, 18u);
    EXPECT_EQ(character.level.level + character.hp, 0u); // replays store neither level nor HP
    EXPECT_TRUE(replay.CanPlayReplay());
    // The file was written as version 3, so it stops being playable once the game wants 4.
    version = 4;
    EXPECT_FALSE(replay.CanPlayReplay());
}

TEST_F(ReplayTest, ANewRecordingHasTheTeamsOfTheLastOneUnlessTheyWereCleared)
{
    Record();
    EXPECT_FALSE(replay.LoadPlayerInfo(""));
    EXPECT_TRUE(replay.GetPlayerData());
    replay.StartRecord(Replay::RecordType::Colosseum, 6000);
    // No team was set since StartRecord; those of the first recording are used.
    EXPECT_TRUE(replay.FinishRecord("begun anew"));
    replay.ClearRecord();
    replay.StartRecord(Replay::RecordType::Colosseum, 7000);
    EXPECT_FALSE(replay.FinishRecord("cleared"));
}

TEST_F(ReplayTest, WritesOnlyCompleteFilesInItsOwnFolder)
{
    replay.StartRecord(Replay::RecordType::Colosseum, 1);
    replay.SetPlayerData(TeamOf(1));
    EXPECT_FALSE(replay.FinishRecord("one team"));
    for (const char* name : {"", "../out", "a/b", "..", "a\\b"}) {
        // Starts anew for each name, because a failed FinishRecord ends the recording and the next
        // one would fail for that reason alone.
        Record();
        EXPECT_FALSE(replay.FinishRecord(name)) << name;
        EXPECT_FALSE(replay.SaveRecord(name, "x")) << name;
        EXPECT_FALSE(replay.Decode(name)) << name;
    }
    // The folder can't be created, since a file has its name.
    const auto folder = Replay::GetPath("any").parent_path();
    std::filesystem::remove_all(folder);
    WriteFile(folder, "");
    Record();
    EXPECT_FALSE(replay.FinishRecord("any"));
    // Frees the name again, so that the folder can be created for the writes below.
    std::filesystem::remove(folder);
    // The limit makes writing fail after 20 bytes, as on a full disk.
    rlimit before{};
    getrlimit(RLIMIT_FSIZE, &before);
    const rlimit full{20, before.rlim_max};
    // By default this signal ends the process; when it is ignored, the write just fails.
    const auto onTooLarge = std::signal(SIGXFSZ, SIG_IGN);
    Record();
    setrlimit(RLIMIT_FSIZE, &full);
    // The result is checked only after the old limit is back, so that the test's own output isn't
    // cut off.
    const bool written = replay.FinishRecord("any");
    setrlimit(RLIMIT_FSIZE, &before);
    std::signal(SIGXFSZ, onTooLarge);
    EXPECT_FALSE(written);
    // A failed write must leave no partial file, which would also block the name.
    EXPECT_TRUE(std::filesystem::is_empty(folder));

    EXPECT_TRUE(replay.SaveRecord("any", "kept as it came"));
    EXPECT_FALSE(replay.SaveRecord("any", "other"));
    EXPECT_EQ(ReadFile(Replay::GetPath("any")), "kept as it came");
}

TEST_F(ReplayTest, RejectsDamagedFiles)
{
    const std::string good =
        WriteReplay({.playerTeam = TeamOf(1), .enemyTeam = TeamOf(2), .records = {{}, {1, {2}, 3}}});
    EXPECT_EQ(ReadReplay(good, false).records.size(), 2u);
    // Every shorter prefix must fail, the empty one included.
    for (std::size_t size = 0; size < good.size(); ++size)
        EXPECT_THROW(ReadReplay(good.substr(0, size), false), Error) << size;
    // 40 MiB of zeros pack into a small file but exceed the 32 MiB allowed when unpacking.
    EXPECT_THROW(ReadReplay(WriteReplay({.records = {{1, std::vector<std::uint8_t>(40 << 20), 3}}}), false), Error);

    EXPECT_TRUE(replay.SaveRecord("damaged", "no replay at all"));
    EXPECT_FALSE(replay.Decode("damaged"));
    EXPECT_FALSE(replay.Decode("missing"));
    EXPECT_FALSE(replay.LoadPlayerInfo("damaged"));
    EXPECT_FALSE(replay.GetPlayerData());
}

TEST(ObjectGraph, RejectsDamagedStreamsAndThoseThatNeedTooMuchMemory)
{
    using namespace object_graph;
    std::string number;
    Write(number, std::uint64_t{5});
    // The length is given because the literal contains zero bytes.
    EXPECT_EQ(number, std::string("\0\1\0\0\0\xff\xff\xff\xff\1\0\0\0\0\0\0\0"
                                  "\4\1\0\0\0\rSystem.UInt64\1\0\0\0\7m_value\0\x10\5\0\0\0\0\0\0\0\v",
                          59));

    const Object item{"Item", {{"numbers", std::vector<std::uint32_t>{1, 2}}, {"value", 1.5f}}};
    std::string good;
    Write(good, ObjectArray{"Item", {item, item}});
    for (std::size_t at = 0; at < good.size(); ++at) {
        for (const char flip : {'\1', '\x7f', '\x80', '\xff'}) {
            std::string bytes = good;
            bytes[at] ^= flip;
            // Tries each position twice: with a changed byte, and with the good stream cut off
            // there.
            for (std::string_view rest : {std::string_view(bytes), std::string_view(good).substr(0, at)}) {
                try {
                    // Success is fine too, as some changes just give another value. What matters
                    // is that a failure is a Format error.
                    Read(rest, 1 << 16);
                } catch (const Error& error) {
                    EXPECT_EQ(error.kind, ErrorKind::Format);
                }
            }
        }
    }
    // These bytes are undamaged, so only the limit of 300 can cause the error.
    std::string_view rest = good;
    EXPECT_THROW(Read(rest, 300), Error);
}

} // namespace
} // namespace yondel
