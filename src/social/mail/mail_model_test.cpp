/*
 * Tests MailModel against a simulated server that answers from the fixture's fields. A test makes
 * a request and calls Exchange to pass the messages and run some frames; where a dialog comes
 * first, Answer presses its button and then exchanges. Three fields steer the replies: mails is
 * what a list request returns, result is the outcome of sending and deleting, and isSilent holds
 * back the replies to list and send requests. The last test needs only the settings and checks how
 * dates are written.
 */
#include "social/mail/mail_model.h"

#include "core/text/date_text.h"
#include "masterdata/testing/test_master.h"
#include "net/test_server.h"
#include "player/user_info_model.h"
#include "protocol/field.h"
#include "protocol/social.h"
#include "social/friends/friend_model.h"
#include "social/guild/guild_model.h"
#include "ui/window/communication_waiting.h"
#include "ui/window_stage.h"

#include "engine/device_clock.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

// Deletes the models that an earlier test left behind. As the first base class it is constructed
// before the fixture's members, so the reference model is bound to a new MailModel.
struct NewModels {
    NewModels() { Database::GetInstance().DeleteModelAll(); }
};

/// A simulated area server that stores one player's mails.
struct MailModelTest : NewModels, testing::Test {
    MailModelTest()
    {
        master.Settings({{"MAIL_TITLE_CHARA_LIMIT", "5"}, {"MAIL_CONTENT_CHARA_LIMIT", "9"},
            {"MAIL_REQUEST_COUNT_LIMIT", "50"}, {"GAME_CULTURE_CHARACTER_SETTING", "en-US"}});
        server.On<C2A_request_mail_get_list>([this](const auto& request) {
            // Returns all of mails whichever list was requested. A test that asks for a single
            // list must first put suitable mails there.
            if (!isSilent) server.Send(A2C_response_mail_get_list{request.begin, request.end, mails});
        });
        server.On<C2A_request_mail_open>([this](const auto&) { server.Send(A2C_response_mail_open{}); });
        // Confirms whatever was asked, independently of the field result.
        server.On<C2A_request_mail_protection>(
            [this](const auto& request) { server.Send(A2C_response_mail_protection{0, request.protect}); });
        server.On<C2A_request_mail_delete>([this](const auto& request) {
            deleted = request.mailids;
            server.Send(A2C_response_mail_delete{result});
        });
        server.On<C2A_request_mail_send>([this](const C2A_request_mail_send& request) {
            sent = request;
            if (isSilent) return;
            // The sent mail comes back with the id 50 but isn't added to mails, so a later list
            // request wouldn't return it.
            server.Send(A2C_response_mail_send{result, {.mailid = 50, .title = request.title, .time = 50}});
        });
        server.Connect();
        model.OnSetupReceiver();
    }
    void Exchange()
    {
        server.Exchange();
        stage.Frames(3);
    }
    void Answer(CommonDialog::ButtonType button = CommonDialog::ButtonType::OK)
    {
        // Gives a dialog that was just requested the frames to appear before its button is
        // pressed.
        stage.Frames(3);
        stage.Answer(button);
        Exchange();
    }
    // Writes the ids in list order, with an exclamation mark after unread ones: "1! 2 " means that
    // mail 1 is unread and mail 2 is read.
    static std::string Ids(const MailList& mails)
    {
        std::string text;
        for (const auto& mail : mails) text += std::to_string(mail->Id) + (mail->IsRead ? " " : "! ");
        return text;
    }

    TestMaster master;
    TestServer server;
    WindowStage stage;
    MailModel& model = MailModel::Get();
    // Mail 1 is unread, 2 is read, and 3 is read and locked. Mail 4 was sent by the player to Ann,
    // and 5 comes from account 8, which the first test blocks. The tests rely on these ids and on
    // the order.
    std::vector<mail_struct> mails{{.mailid = 1, .from = {.accountid = 7}, .mailtype = 1},
        {.mailid = 2, .from = {.accountid = 7}, .mailtype = 1, .status = 1},
        {.mailid = 3, .from = {.accountid = 7}, .mailtype = 1, .status = 1, .protect = 1},
        {.mailid = 4, .from = {.accountid = 100}, .to = {{.accountid = 7, .name = "Ann"}}},
        {.mailid = 5, .from = {.accountid = 8}, .mailtype = 1}};
    std::vector<std::uint64_t> deleted;
    std::optional<C2A_request_mail_send> sent;
    std::uint32_t result = 0;
    bool isSilent = false;
};

TEST_F(MailModelTest, MailListsFollowWhatThePlayerReadsProtectsAndDeletes)
{
    FriendModel::Get().OnSetupReceiver();
    A2C_area_updata_player player;
    // With this entry account 8 counts as blocked, so mail 5 must be missing from the lists.
    player.playerdata.friendinfo.friends = {{.account_id = 8, .status = 4}};
    server.Send(player);
    server.Send(A2C_response_mail_get_list{0, 99, mails});
    Exchange();
    EXPECT_EQ(Ids(model.GetMailReceiveList()), "") << "no list was requested yet";
    model.RequestUpdateList(MailModel::RequestType::All, 0, 99);
    Exchange();
    EXPECT_EQ(Ids(model.GetMailReceiveList()), "1! 2 3 ") << "without those of a blocked player";
    EXPECT_EQ(Ids(model.GetMailSendList()), "4! ");
    EXPECT_EQ(model.GetUnReadMailCount(), 1);

    // Opens mails 1 and 2 without an exchange in between, so two requests are awaited at once and
    // the replies must be matched in order.
    for (const std::size_t place : {0, 1}) model.RequestOpenMail(*model.GetMailReceiveList()[place]);
    model.RequestLockMail(*model.GetMailReceiveList()[0], true, {});
    Exchange();
    EXPECT_EQ(model.GetUnReadMailCount(), 0);
    // Mail 1 was locked just now; mail 3 was locked from the start.
    EXPECT_EQ(model.GetLockedMailCount(), 2);

    bool told = false;
    model.RequestDeleteReadMailAll([&](bool isGood) { told = isGood; });
    Answer(CommonDialog::ButtonType::CANCEL);
    EXPECT_TRUE(deleted.empty());
    model.RequestDeleteReadMailAll([&](bool isGood) { told = isGood; });
    Answer();
    // Mails 1 and 3 are read as well, but locked.
    EXPECT_EQ(deleted, std::vector<std::uint64_t>{2});
    EXPECT_EQ(Ids(model.GetMailReceiveList()), "1 3 ");
    EXPECT_FALSE(told) << "before the player has read the outcome";
    // Closes the dialog with the outcome, which is what triggers the callback.
    Answer();
    EXPECT_TRUE(told);

    // A result other than success must leave mail 4 in its list.
    result = 5;
    model.RequestDeleteMail(*model.GetMailSendList()[0], {});
    Answer();
    EXPECT_EQ(Ids(model.GetMailSendList()), "4! ");
    EXPECT_TRUE(stage.DialogText().ends_with("DIC_MAIL_TEXT_DELETE_RESULT_FAILED"));
}

TEST_F(MailModelTest, AfterALostReplyTheNextReplyFillsTheListThatItBelongsTo)
{
    isSilent = true;
    model.RequestUpdateList(MailModel::RequestType::Received, 0, 99);
    Exchange();
    isSilent = false;
    // Only mail 4 is left, which the player sent. It can't belong to the unanswered request for
    // received mails, so the reply must be matched with the second request.
    mails = {mails[3]};
    model.RequestUpdateList(MailModel::RequestType::Send, 0, 99);
    Exchange();
    EXPECT_EQ(Ids(model.GetMailSendList()), "4! ");
    EXPECT_EQ(Ids(model.GetMailReceiveList()), "");
}

TEST_F(MailModelTest, AnEmptyReplyDoesNotClearTheListWhoseRequestTimedOut)
{
    ManualClock clock;
    model.RequestUpdateList(MailModel::RequestType::All, 0, 99);
    Exchange();
    const std::string received = Ids(model.GetMailReceiveList());
    EXPECT_NE(received, "");
    isSilent = true;
    model.RequestUpdateList(MailModel::RequestType::Received, 0, 99);
    Exchange();
    isSilent = false;
    // Makes the unanswered request older than answerTimeLimit, so the next request drops it.
    // Otherwise the empty reply, which fits any list, would be credited to it and clear the
    // received mails.
    clock.Pass({31'000});
    mails.clear();
    model.RequestUpdateList(MailModel::RequestType::Send, 0, 99);
    Exchange();
    EXPECT_EQ(Ids(model.GetMailReceiveList()), received);
    EXPECT_EQ(Ids(model.GetMailSendList()), "");
}

TEST_F(MailModelTest, AMailIsSentOnlyWithAReceiverAndAText)
{
    const auto send = [&] {
        model.RequestSendMail({});
        stage.Frames(3);
        // Cuts off whatever precedes the text key. If the dialog shows no key, substr throws and
        // the test fails.
        return stage.DialogText().substr(stage.DialogText().find("DIC"));
    };
    // The expected messages follow the order of the checks in RequestSendMail: receivers, then
    // content, then the question.
    EXPECT_EQ(send(), "DIC_MAIL_TEXT_ADD_TO");
    model.selectedMailUserInfoList = {{7, "Ann", ""}};
    EXPECT_EQ(send(), "DIC_MAIL_TEXT_INPUT_CONTENT_IN_CHARA");
    model.truckMailInfo.Content = "Hello";
    model.truckMailInfo.Title = "123456";
    EXPECT_EQ(send(), "DIC_MAIL_TEXT_SEND_REQUEST");
    Answer();
    ASSERT_TRUE(sent);
    EXPECT_EQ(sent->to_accountids, std::vector<std::uint32_t>{7});
    // Six characters exceed the limit of 5, so the title is cut to four.
    EXPECT_EQ(sent->title, "1234");
    EXPECT_EQ(sent->text, "Hello");
    EXPECT_TRUE(stage.DialogText().ends_with("DIC_MAIL_TEXT_SEND_RESULT_SUCESS"));
    // This is the mail from the server's reply, not the draft. It has no read status, hence the
    // exclamation mark.
    EXPECT_EQ(Ids(model.GetMailSendList()), "50! ");
    EXPECT_EQ(model.truckMailInfo.Content, "");
}

TEST_F(MailModelTest, AfterSendingAMailThePlayerWaitsForTheServersReply)
{
    isSilent = true;
    model.selectedMailUserInfoList = {{7, "Ann", ""}};
    model.truckMailInfo.Content = "Hello";
    model.RequestSendMail({});
    Answer();
    EXPECT_TRUE(sent && CommunicationWaiting::IsWaiting());
    // Sent by hand, because the silent server has left the request unanswered.
    server.Send(A2C_response_mail_send{});
    Exchange();
    EXPECT_FALSE(CommunicationWaiting::IsWaiting());
}

TEST_F(MailModelTest, TheListOfReceiversFromTheGuildLeavesOutThePlayer)
{
    // Account 100 is the player, so a guild with this member alone offers no receivers.
    UserInfoModel::Get().AccountId = 100;
    auto& members = GuildModel::Get().GuildMemberInfoDict;
    members.Put(100, Shared<GuildMemberInfo>::Make());
    EXPECT_TRUE(model.GetGuildMemberAsMailUserInfo().empty());
    stage.Frames(3);
    EXPECT_TRUE(stage.DialogText().ends_with("DIC_FIELD_PARTY_DIALOG_SEARCH_NOTH_IN_GUILD"));
    members.Put(7, Shared<GuildMemberInfo>::Make(guild_member_information_struct{.account_id = 7, .name = "Ann"}));
    ASSERT_EQ(model.GetGuildMemberAsMailUserInfo().size(), 1u);
    EXPECT_EQ(model.GetGuildMemberAsMailUserInfo()[0].UserName, "Ann");
}

TEST_F(MailModelTest, DatesAreWrittenInTheFormatOfTheConfiguredCulture)
{
    // Built from local time, so the expected hour doesn't depend on the time zone of the machine.
    const DateTime date = Calendar(2024, 3, 9, 15, 7).Instant(Zone::Local);
    EXPECT_EQ(DateText(date), "3/9/2024 3:07 PM");
    // The setting changes after DateText has been used, so a format kept from the first call would
    // fail here.
    master.Settings({{"GAME_CULTURE_CHARACTER_SETTING", "ja-JP"}});
    EXPECT_EQ(DateText(date), "2024/03/09 15:07");
}

} // namespace
} // namespace yondel
