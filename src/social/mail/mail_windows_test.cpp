/*
 * Drives the mail window against a scripted server and checks labels, dialogs, the shared
 * MailModel and the packets sent. A test taps scene objects by name, which queues requests, and
 * calls Exchange where it has to pass them and their answers on itself. The model is a singleton
 * that outlives a page, so several tests look at it directly to see what a page has left behind.
 */
#include "protocol/field.h"
#include "protocol/social.h"
#include "social/friends/friend_model.h"
#include "social/mail/mail_model.h"
#include "social/mail/ui_mail_views.h"
#include "social/register.h"
#include "ui/server_stage.h"

#include "engine/ui/ui_input.h"
#include "engine/ui/ui_scroll_view.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

// The order in the constructor matters: settings, strings and server handlers are in place before
// the first list request, and the window opens after Exchange, so its first fill already has both
// mails.
struct MailWindowsTest : testing::Test, ServerStage {
    MailWindowsTest()
    {
        RegisterSocialWindows();
        master.Settings({{"MAIL_TITLE_CHARA_LIMIT", "20"}, {"MAIL_CONTENT_CHARA_LIMIT", "100"},
            {"MAIL_REQUEST_COUNT_LIMIT", "50"}, {"GAME_CULTURE_CHARACTER_SETTING", "en-US"}});
        master.Set(&YondelDatabase::StringTable, {{"DIC_MAIL_TEXT_RE", "Re: "}});
        // Reads `mails` when a request arrives, so a test can change the vector and ask again.
        server.On<C2A_request_mail_get_list>([this](const auto& request) {
            server.Send(A2C_response_mail_get_list{request.begin, request.end, mails});
        });
        server.On<C2A_request_mail_open>([this](const auto&) { server.Send(A2C_response_mail_open{}); });
        server.On<C2A_request_mail_send>([this](const C2A_request_mail_send& request) {
            server.Send(A2C_response_mail_send{0, {.mailid = 50, .title = request.title, .time = 50}});
        });
        MailModel::Get().OnSetupReceiver();
        MailModel::Get().RequestUpdateList(MailModel::RequestType::All, 0, 50);
        Exchange();
        Open(WindowIndex::MailMainWindow);
    }
    // Mail 1 has no status and counts as unread; mail 2 with status 1 counts as read. Opening mail
    // 1 therefore brings the unread count to 0. Only mail 1 sets can_response, which a reply
    // needs.
    std::vector<mail_struct> mails{{.mailid = 1,
                                       .from = {.accountid = 7, .name = "Ann"},
                                       .title = "Tonight",
                                       .can_response = 1,
                                       .mailtype = 1,
                                       .text = "At the gate?"},
        {.mailid = 2, .from = {.accountid = 8, .name = "Bob"}, .title = "Thanks", .mailtype = 1, .status = 1}};
};

// Refusing the question must keep the text. Accepting it leaves the reply but not the window: the
// mail that was being answered is shown again.
TEST_F(MailWindowsTest, TheCloseButtonAsksBeforeItDiscardsAWrittenReply)
{
    // Sent straight to the window's object, because the detail page handles a message of the same
    // name.
    const auto close = [] { WindowManager::GetWindow(WindowIndex::MailMainWindow)->object.Send("OnClickClose"); };
    Tap("cellPrefab(Clone)");
    Tap("OnClickReply");
    Get<UIInput>("contentInput").SetValue("A long answer");
    close();
    EXPECT_EQ(DialogKey(), "DIC_MAIL_ASK_GIVE_UP_UPDATE");
    Answer(CommonDialog::ButtonType::CANCEL);
    EXPECT_EQ(Get<UIInput>("contentInput").Value(), "A long answer");
    close();
    Answer();
    EXPECT_EQ(Text("contentLabel"), "At the gate?");
}

// Opening a mail lays the detail page over a list that stays active, and updates refill the list
// without going back to the top.
TEST_F(MailWindowsTest, ALongListKeepsItsScrollPositionWhenAMailIsOpened)
{
    mails.clear();
    // Forty mails fit into the 50 requested, and the titles run from "1." to "40.", so the end of
    // the joined titles tells whether the list stands at its bottom.
    for (std::uint32_t id = 1; id <= 40; ++id)
        mails.push_back(
            {.mailid = id, .from = {.accountid = 7, .name = "Ann"}, .title = Format("{0}.", id), .mailtype = 1});
    MailModel::Get().RequestUpdateList(MailModel::RequestType::All, 0, 50);
    Exchange();
    Get<UIScrollView>("uiScrollView").SetDragAmount(0, 1);
    // The table needs some frames to place its cells after the jump.
    Frames(3);
    const std::string before = Texts("titleLabel");
    EXPECT_TRUE(before.ends_with("40.")) << before;
    SceneObject* last = nullptr;
    // Picks the last active cell, as inactive ones show no mail at this scroll position.
    for (auto* cell : scene.All<UIMailInfoCell>())
        if (cell->object.Active()) last = &cell->object;
    ASSERT_TRUE(last);
    WindowStage::Tap(*last);
    Exchange();
    Tap("OnClickDetailClose");
    Frames(3);
    EXPECT_EQ(Texts("titleLabel"), before);
}

// The reply has no text yet, so the window closes without a question. The sender, put in as
// receiver by the reply page, must go with it or the next new mail would start with that receiver.
TEST_F(MailWindowsTest, ClosingTheWindowWhileWritingAReplyClearsTheReceivers)
{
    Tap("cellPrefab(Clone)");
    Tap("OnClickReply");
    EXPECT_EQ(MailModel::Get().selectedMailUserInfoList.size(), 1u);
    WindowManager::GetWindow(WindowIndex::MailMainWindow)->object.Send("OnClickClose");
    EXPECT_TRUE(MailModel::Get().selectedMailUserInfoList.empty());
}

// The type of list is changed between the request and its answer. The two mails must still land in
// the received list, for which they were requested.
TEST_F(MailWindowsTest, AListThatArrivesAfterAChangeOfTabIsStoredForTheFormerTab)
{
    MailModel& model = MailModel::Get();
    model.RequestUpdateList();
    model.listingType = MailModel::RequestType::Send;
    Exchange();
    EXPECT_TRUE(model.GetMailSendList().empty());
    EXPECT_EQ(model.GetMailReceiveList().size(), 2u);
}

// Follows one mail from the list through its detail page and a reply to the list of sent mails.
TEST_F(MailWindowsTest, AMailIsReadAndAnswered)
{
    master.Set(&YondelDatabase::NgwordTable, {{.Word = "rascal"}});
    const auto& opened = Watch<C2A_request_mail_open>();
    const auto& sent = Watch<C2A_request_mail_send>();
    EXPECT_EQ(Texts("titleLabel"), "Tonight, Thanks");
    Tap("cellPrefab(Clone)");
    EXPECT_EQ(Text("contentLabel"), "At the gate?");
    EXPECT_EQ(opened.size(), 1u);
    EXPECT_EQ(MailModel::Get().GetUnReadMailCount(), 0);

    Tap("OnClickReply");
    EXPECT_EQ(Get<UIInput>("titleInput").Value(), "Re: Tonight");
    Get<UIInput>("contentInput").SetValue("I'll be there, rascal");
    Tap("OnClickSendTab");
    // The reply has a parent mail, so a change of tab asks first; cancelling keeps both page and
    // text.
    EXPECT_EQ(DialogKey(), "DIC_MAIL_ASK_GIVE_UP_UPDATE") << "the draft isn't lost without a question";
    Answer(CommonDialog::ButtonType::CANCEL);
    Tap("OnClickSend");
    // Accepts the question that comes before sending; the later Answer closes the dialog that
    // follows the server's response.
    Answer();
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(sent[0].to_accountids, std::vector<std::uint32_t>{7});
    // The six-letter word becomes four asterisks, so the mask doesn't show the word's length here.
    EXPECT_EQ(sent[0].text, "I'll be there, ****");
    EXPECT_EQ(sent[0].parent_mailid, 1u);
    Answer();
    EXPECT_EQ(Texts("titleLabel"), "Re: Tonight") << "the window shows the sent mails";
}

TEST_F(MailWindowsTest, AMailIsSentToTheChosenReceivers)
{
    const auto& sent = Watch<C2A_request_mail_send>();
    // The friend model must be listening before the packet with the friends is received.
    FriendModel::Get().OnSetupReceiver();
    A2C_area_updata_player friends;
    friends.playerdata.friendinfo.friends = {
        {.account_id = 7, .account_name = "Ann", .status = 3}, {.account_id = 8, .account_name = "Bob", .status = 3}};
    Receive(friends);
    Tap("OnClickCreateTab");
    Get<UIInput>("titleInput").SetValue("Hunt\ntoday");
    Get<UIInput>("contentInput").SetValue("Who comes?");
    Tap("OnClickSelectDestination");
    EXPECT_EQ(Texts("nameLabel"), "Ann, Bob");
    // Taps the first cell, Ann with account 7, so just that id is expected in the packet.
    Tap("OnClickCell");
    Tap("OnClickOK");
    EXPECT_EQ(Text("sendToLabel"), "Ann");
    Tap("OnClickSend");
    Answer();
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(sent[0].to_accountids, std::vector<std::uint32_t>{7});
    // The title is kept to one line: the line break is dropped and no space takes its place.
    EXPECT_EQ(sent[0].title, "Hunttoday");
}

} // namespace
} // namespace yondel
