/*
 * Runs the flag and player models against a test server and invented master data. Each test
 * delivers flags with Receive or changes state through a model, lets the server exchange the
 * messages, and compares what the server recorded with what the test expects. The models and the
 * clock outlast a single test, so the fixture deletes the models first, and a test that sets the
 * clock resets it at its end.
 */
#include "player/user_flag_model.h"

#include "core/game_time.h"
#include "masterdata/testing/test_master.h"
#include "net/test_server.h"
#include "player/user_info_model.h"
#include "protocol/field.h"
#include "protocol/session.h"

#include "engine/text.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

using Key = UserFlagKey;

/// A server that records the stored flags, and master data with the numbers of some flags.
struct UserFlagTest : testing::Test {
    UserFlagTest()
    {
        // For a flag's key the first number is its index and the second the position of its bit:
        // IndexMenuItemChat is bit 5 of flag 20.
        const auto row = [&](std::string_view key, std::initializer_list<std::string_view> numbers) {
            return Entry<std::string_view, List<std::string_view>>{key, master.Rows(numbers)};
        };
        master.Set(&YondelDatabase::GameSettings,
            {row(Key::CategorySnario, {"1"}), row(Key::CategoryTutorial, {"2"}), row(Key::CategoryMenuItem, {"3", "1"}),
                row(Key::CategoryClientSetting, {"4", "1"}), row(Key::IndexAvatarCreated, {"10"}),
                row(Key::IndexMenuItemChat, {"20", "5"}), row(Key::IndexMenuItemQuest, {"20"}),
                row(Key::IndexSinarioContentsFishing, {"11"}), row(Key::IndexTutoriaRazuzGuideDisplayEndTime, {"12"})});
        // The old models must go before UserFlagModel is fetched below, or flags of an earlier
        // test would still be set.
        Database::GetInstance().DeleteModelAll();
        // Both handlers append to one list, so the tests also check the order in which values and
        // single bits arrive.
        server.On<C2A_request_setflag>(
            [this](const auto& set) { stored.push_back(Format("{0}/{1} = {2}", set.category, set.index, set.value)); });
        server.On<C2A_request_setbitflag>([this](const auto& set) {
            stored.push_back(Format("{0}/{1}.{2} = {3}", set.category, set.index, set.bitcount, int{set.flag}));
        });
        server.Connect();
        UserFlagModel::GetInstance().OnSetupReceiverCommon();
    }
    void Receive(std::uint64_t category, std::vector<flag_struct> flags)
    {
        server.Send(A2C_request_flag{.flagcategory = category, .flags = std::move(flags)});
        server.Exchange();
    }

    TestMaster master;
    TestServer server;
    std::vector<std::string> stored;
};

TEST_F(UserFlagTest, StoresValuesAndSingleBitsLocallyAndOnTheServer)
{
    UserFlagModel& flags = UserFlagModel::GetInstance();
    // The value 1 sets bit 0 alone, which neither of the two keys names.
    Receive(3, {{.index = 20, .value = 1}});
    const UserFlagCategory& menus = UserFlagModel::GetCategory(Key::CategoryMenuItem);
    EXPECT_FALSE(menus.GetFlag(Key::IndexMenuItemChat));
    EXPECT_FALSE(menus.GetFlag(Key::IndexMenuItemQuest)) << "the key has no bit";

    // Set turns 7 into a set bit here, so flag 20 goes from 1 to 33. The next two calls send
    // nothing, as their keys name no bit. Clearing position 64 clears bit 0 of the local copy,
    // which leaves 32, while the server is sent 64 unchanged.
    flags.Set(Key::CategoryMenuItem, Key::IndexMenuItemChat, 7);
    flags.Set(Key::CategoryMenuItem, Key::IndexMenuItemQuest, 1);
    flags.Set(Key::CategoryMenuItem, "FLAG_UNKNOWN", 1);
    flags.Set(Key::CategorySnario, Key::IndexSinarioContentsFishing, -3);
    flags.UpdateBit(Key::CategoryMenuItem, Key::IndexMenuItemChat, 64, false);
    server.Exchange();
    EXPECT_TRUE(menus.GetFlag(Key::IndexMenuItemChat));
    EXPECT_EQ(menus.GetValue(20), 32);
    EXPECT_EQ(menus.GetBitValue(Key::IndexMenuItemChat), 32);
    EXPECT_TRUE(flags.IsFishAvlaible());
    EXPECT_EQ(stored, (std::vector<std::string>{"3/20.5 = 1", "1/11 = -3", "3/20.64 = 0"}));

    struct Case {
        std::uint64_t category, index;
        int from, to;
        bool isBetween;
    };
    // Flag 99 and category 77 were never received. For them a lower limit of 0 is enough, even
    // with an upper limit of -5.
    for (const Case& one : {Case{1, 11, -3, 0, true}, Case{1, 11, -2, 0, false}, Case{1, 99, 0, -5, true},
             Case{1, 99, 1, 5, false}, Case{77, 1, 0, 0, true}, Case{77, 1, 1, 2, false}})
        EXPECT_EQ(flags.IsBetweenValue(one.category, one.index, one.from, one.to), one.isBetween)
            << one.category << "/" << one.index << " from " << one.from;
}

TEST_F(UserFlagTest, TheGuideEnds30DaysAfterAllFourAvatarsAreCreated)
{
    ServerClock::GetInstance().Set(1'000'000'500);
    Receive(2, {});
    // Species 1 to 4 have the bits 1 to 4, so 0b1110 lacks the fourth.
    Receive(1, {{.index = 10, .value = 0b1110}});
    EXPECT_TRUE(stored.empty()) << "one of the four avatars is missing";
    Receive(1, {{.index = 10, .value = 0b11110}});
    // A further bit changes the flag again, but the end must not be stored twice.
    Receive(1, {{.index = 10, .value = 0b111110}});
    server.Exchange();
    // The clock's 1000000500 ms are 1000000 whole seconds, and 30 * 86400 more make 3592000.
    EXPECT_EQ(stored, std::vector<std::string>{"2/12 = 3592000"});
    ServerClock::GetInstance().Reset();
}

TEST_F(UserFlagTest, SendsThePlayersActivityStateWithTheServersTime)
{
    std::vector<std::uint64_t> told;
    server.On<C2A_update_account_stateflag>([&](const auto& state) { told.push_back(state.stateflag); });
    ServerClock::GetInstance().Set(5'000);
    // Only the lower 16 bits of the argument survive, and 5000 ms become 5 in the upper half.
    UserInfoModel::Get().UpdateFlag(0xABCD0004);
    UserInfoModel::SetUserActiveStateAutoPilot(true);
    UserInfoModel::SetUserActiveStateAutoPilot(false);
    server.Exchange();
    EXPECT_EQ(told, (std::vector<std::uint64_t>{0x5'0000'0004, 0x5'0000'0005, 0x5'0000'0004}));
    ServerClock::GetInstance().Reset();

    // Serial 0 equals the initial serial, so the result depends only on whether the settings have
    // arrived. An empty message counts as arrival.
    EXPECT_FALSE(UserInfoModel::Get().IsSelectedFieldAvatar(0)) << "the player's choice hasn't arrived yet";
    Receive(4, {});
    EXPECT_TRUE(UserInfoModel::Get().IsSelectedFieldAvatar(0));
}

} // namespace
} // namespace yondel
