/*
 * Feeds server messages to FriendModel and compares its lists, its events and the dialogs after
 * each. The fixture connects a test server and writes every OnUpdateFriendInfo into one string.
 * Receive delivers a message and lets some frames pass, so that the results can be read right
 * after it. The cases cover the moves between lists, the choice of the text for a reached limit,
 * and the wording of the last login.
 */
#include "social/friends/friend_model.h"

#include "core/game_time.h"
#include "masterdata/testing/test_master.h"
#include "net/test_server.h"
#include "protocol/field.h"
#include "protocol/social.h"
#include "ui/window_stage.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

using enum FriendInfo::FriendStatus;

struct FriendModelTest : testing::Test {
    FriendModelTest()
    {
        // The limit that TellLimit compares with; the test of refusals depends on the 4.
        master.Settings({{"FRIEND_LIMIT_NUM", "4"}});
        // Models are shared through Get, so those of an earlier test are deleted before this one
        // fills its lists.
        Database::GetInstance().DeleteModelAll();
        server.Connect();
        FriendModel::Get().OnSetupReceiver();
        FriendModel::Get().OnUpdateFriendInfo.Add(alive, [this](const FriendInfo& info) {
            // The number is that of FriendStatus, not of the server: "7:3 " says that account 7
            // became Requestings.
            told += Format("{0}:{1} ", info.AccountId, static_cast<int>(info.Status));
        });
    }
    template <class M> void Receive(const M& message)
    {
        server.Send(message);
        server.Exchange();
        stage.Frames(3);
    }
    /// "1|2|3|4": the accounts in the lists of friends, requests sent, requests received and blocked.
    static std::string Lists()
    {
        std::string text;
        const FriendModel& model = FriendModel::Get();
        for (const auto* list : {&model.FriendInfoDict(), &model.FriendInfoRequestSendingDict(),
                 &model.FriendInfoRequestReceivingDict(), &model.FriendInfoBlacklistDict()}) {
            for (const auto& [id, info] : *list) text += std::to_string(id) + " ";
            text += "|";
        }
        return text;
    }
    std::string Dialog()
    {
        const std::string text = stage.DialogText();
        if (!text.empty()) stage.Answer(CommonDialog::ButtonType::OK);
        // Cuts the key down to its last word: "DIC_FRIEND_REQUEST_SENT" becomes "SENT". Without an
        // underscore, rfind gives npos, the sum wraps to 0 and the text stays whole, which also
        // covers the empty text when no dialog is open.
        return text.substr(text.rfind('_') + 1);
    }

    TestMaster master;
    TestServer server;
    WindowStage stage;
    struct : Tracked {
    } alive;
    std::string told;
};

TEST_F(FriendModelTest, EachServerMessageMovesTheAccountToTheRightList)
{
    A2C_area_initialize entry;
    // These are the server's numbers: 3 is a friend, 1 a sent request and 4 a blocked account.
    // Accounts 4 and 5, with 2 and 0, must appear in no list.
    entry.self.friendinfo.friends = {{.account_id = 1, .status = 3}, {.account_id = 2, .status = 1},
        {.account_id = 3, .status = 4}, {.account_id = 4, .status = 2}, {.account_id = 5, .status = 0}};
    entry.self.friendinfo.requests = {{.account_id = 6, .comment = "Hi"}};
    Receive(entry);
    ASSERT_EQ(Lists(), "1 |2 |6 |3 |");
    EXPECT_EQ(told, "");

    const auto account = [](std::uint32_t id) { return friend_request_player_information_struct{.account_id = id}; };
    const auto expect = [&](std::string_view lists, std::string_view notice, std::string_view dialog = "") {
        EXPECT_EQ(Lists(), lists);
        // The exchange empties the record, so each step is compared with its own events only.
        EXPECT_EQ(std::exchange(told, ""), notice);
        EXPECT_EQ(Dialog(), dialog);
    };
    Receive(A2C_request_friend_result{.from_account = account(7)});
    expect("1 |2 7 |6 |3 |", "7:3 ", "SENT");
    // The same reply again: 7 is already among the sent requests, so neither an event nor a dialog
    // may follow.
    Receive(A2C_request_friend_result{.from_account = account(7)});
    expect("1 |2 7 |6 |3 |", "");
    // The response is left at 0, which means approval; 1 in the next message means denial.
    Receive(A2C_notify_response_request_friend{.from_account = account(7)});
    expect("1 7 |2 |6 |3 |", "7:1 ");
    Receive(A2C_notify_response_request_friend{.from_account = account(2), .response = 1});
    expect("1 7 ||6 |3 |", "2:0 ");
    // Account 3 is blocked, so its request must leave no trace.
    Receive(A2C_notify_request_friend{.from_account = account(3)});
    expect("1 7 ||6 |3 |", "");
    Receive(A2C_notify_request_friend{.from_account = account(8)});
    expect("1 7 ||6 8 |3 |", "8:2 ");
    Receive(A2C_response_request_friend_result{.target_account = account(8), .response = 1});
    expect("1 7 ||6 |3 |", "8:0 ");
    Receive(A2C_response_request_friend_result{.target_account = account(6)});
    expect("1 7 6 |||3 |", "6:1 ", "APPROVED");
    Receive(A2C_notify_remove_friend{.from_account = account(1)});
    expect("7 6 |||3 |", "1:0 ");
    Receive(A2C_remove_friend_result{.target_account = {.account_id = 7}});
    expect("6 |||3 |", "7:0 ");
    // Both notices arrive before the check, which therefore expects two events: 9 becomes
    // Requesteds, then None.
    Receive(A2C_notify_request_friend{.from_account = account(9)});
    Receive(A2C_notify_cancel_request_friend{.from_account = account(9)});
    expect("6 |||3 |", "9:2 9:0 ");
    // Account 9 isn't among the sent requests, so this reply is ignored.
    Receive(A2C_cancel_request_friend_result{.target_account = account(9)});
    expect("6 |||3 |", "");
    Receive(A2C_add_blacklist_result{.target_account_id = {.account_id = 6, .status = 4}});
    expect("|||3 6 |", "6:4 ");
    // The reply has only the id; the event's status 0 comes from the model, not from the stored
    // record.
    Receive(A2C_remove_blacklist_result{.target_account_id = 3});
    expect("|||6 |", "3:0 ");
}

TEST_F(FriendModelTest, ARefusalSaysWhichLimitIsReached)
{
    A2C_area_updata_player update;
    // Two friends and one sent request make 3, which is below the limit of 4, so the first refusal
    // must speak of the limit of friends.
    update.playerdata.friendinfo.friends = {
        {.account_id = 1, .status = 3}, {.account_id = 2, .status = 3}, {.account_id = 3, .status = 1}};
    Receive(update);
    Receive(A2C_request_friend_result{.result = 23});
    EXPECT_TRUE(stage.DialogText().ends_with("DIC_FRIEND_REQUEST_FRIEND_LIMIT"));
    // This success adds a fourth entry. The same result 23 must now choose the text about the
    // limit of requests.
    Receive(A2C_request_friend_result{.from_account = {.account_id = 4}});
    Receive(A2C_response_request_friend_result{.result = 23});
    EXPECT_TRUE(stage.DialogText().ends_with("DIC_FRIEND_REQUEST_ACCEPT_LIMIT"));
    Receive(A2C_add_blacklist_result{.result = 27});
    EXPECT_TRUE(stage.DialogText().ends_with("DIC_FRIEND_REQUEST_BLACKLIST_LIMIT"));
}

TEST_F(FriendModelTest, TheLastLoginIsShownAsATimeOrAfterADayInDays)
{
    master.Set(&YondelDatabase::StringTable,
        {{"DIC_PLAYER_DETAIL_LAST_LOGIN_DAY", "{0} days"}, {"DIC_GUILD_MEMBER_LOGIN_NOW", "now"},
            {"DIC_FIELD_AUTOPILOT_INDICATOR_MESSAGE", "autopilot"}});
    const DateTime now = GameTime::DateNow();
    const auto text = [&](int hoursAgo, bool logined = false, std::uint64_t flag = 0) {
        // The server's time is in seconds, the clock's in milliseconds. A negative hoursAgo stands
        // for a login without a time and sends 0 instead.
        const auto time = static_cast<std::uint64_t>(now.milliseconds / 1000 - hoursAgo * 3600);
        return FriendInfo(friend_player_information_struct{
                              .last_login = {.logined = logined, .time = hoursAgo < 0 ? 0 : time}, .stateflag = flag})
            .LastLoginString();
    };
    EXPECT_EQ(text(-1), "now");
    EXPECT_EQ(text(2, true), "now");
    // The flag replaces "now" only because the player is logged in and a time was sent.
    EXPECT_EQ(text(2, true, 1), "autopilot");
    EXPECT_EQ(text(25), "1 days");
    EXPECT_EQ(text(23), Calendar(now - TimeSpan{23 * 3'600'000}, Zone::Local).Text("HH:mm"));
}

} // namespace
} // namespace yondel
