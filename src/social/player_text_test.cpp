/*
 * Checks that a name containing markup appears in full wherever other players' names are shown.
 * One test feeds server messages with the same name to friends, chat, mail, party and profile,
 * opens their windows in turn and reads the labels. The fixture prepares settings and receivers,
 * and its helper closes the windows after each check so that the next one starts afresh.
 */
#include "core/settings/game_config.h"
#include "protocol/field.h"
#include "protocol/social.h"
#include "social/chat/chat_log_model.h"
#include "social/chat/ui_chat_window.h"
#include "social/chat/ui_chat_wisper_window.h"
#include "social/friends/friend_model.h"
#include "social/friends/ui_friend_request_window.h"
#include "social/mail/mail_model.h"
#include "social/party/field_party_info.h"
#include "social/party/ui_field_party_simple_view_window.h"
#include "social/profile/ui_user_information.h"
#include "social/register.h"
#include "ui/server_stage.h"
#include "ui/widgets.h"

#include "engine/text.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

struct PlayerTextTest : testing::Test, ServerStage {
    PlayerTextTest()
    {
        RegisterSocialWindows();
        master.Settings({{"CHAT_LOG_LIMIT_WORLD", "9"}, {"CHAT_VIEW_LIMIT", "5"}, {"CHAT_WISPER_MEMBER_LIMIT", "3"},
            {"CHAT_WISPER_LOG_LIMIT", "9"}, {"CHAT_CATEGORY_COUNT", "10"}, {"CHAT_CATEGORY_ACTIVE", "1"},
            {"CHAT_CATEGORY_FILTER_DEFAULT_1", "0|6"}, {"FIELDPARTY_MAX_MEMBERS", "3"}});
        // This text has colour markup of its own around the name, so the question has to obey its
        // own tags while showing those in the name.
        master.Set(&YondelDatabase::StringTable, {{"DIC_BLACKLIST_REGIST_CONFIRM", "Block [ffff00]{0}[-]?"}});
        Config::Renew();
        // The receivers must be set up before the test delivers its first message.
        FriendModel::Get().OnSetupReceiver();
        ChatLogModel::GetChatLog().OnSetupReceiver();
        MailModel::Get().OnSetupReceiver();
    }
    /// Reads all texts on the screen as the player does.
    void ExpectWholeNameIn(const char* window)
    {
        Exchange();
        std::string texts;
        // Takes the text as laid out and removes the joiners that Literal inserts, which the
        // player doesn't see. The line break keeps the texts of two labels from forming a match
        // together.
        for (const UILabel* label : scene.All<UILabel>()) texts += Replace(label->Layout().Text(), "\u200D", "") + "\n";
        EXPECT_NE(texts.find(name), std::string::npos) << window;
        // "Anna" is what would remain if a label took the "[-]" in the name for markup.
        EXPECT_EQ(texts.find("Anna"), std::string::npos) << window;
        WindowManager::CloseOpenWindows();
        // Some frames pass so that labels of the closed windows don't count in the next check.
        Frames(3);
    }
    const std::string name = "An[-]na";
};

TEST_F(PlayerTextTest, NobodyLooksLikeSomebodyElseByMarkupInTheirName)
{
    A2C_area_initialize entry;
    // Account 7 is used all through the test; this entry is also what GetFriend(7) finds below.
    entry.self.friendinfo.friends = {{.account_id = 7, .account_name = name, .status = 3}};
    Receive(entry);
    Open(WindowIndex::FriendWindow);
    ExpectWholeNameIn("friends");
    UIFriendRequestWindow::Ask(UIFriendRequestWindow::Mode::BlackListRegist, *FriendModel::Get().GetFriend(7));
    ExpectWholeNameIn("question");

    // Sends a message of both types before either window opens, so the chat and the whispers both
    // have the name to show.
    for (const std::uint32_t type : {enum_chattype::shut, enum_chattype::wisper})
        Receive(A2C_recv_chat_messsage{{{.chattype = type, .tolkerid = 7, .tolkername = name, .message = "Hi"}}});
    UIChatWindow::OpenChatWindow();
    ExpectWholeNameIn("chat");
    WindowManager::CreateAndOpen<&UIChatWisperWindow::SetUp>();
    ExpectWholeNameIn("whispers");

    MailModel::Get().RequestUpdateList(MailModel::RequestType::All, 0, 50);
    Receive(A2C_response_mail_get_list{.data = {{.mailid = 1, .from = {7, name}, .mailtype = 1}}});
    Open(WindowIndex::MailMainWindow);
    ExpectWholeNameIn("mails");

    // The party has no name of its own here, so the text found must come from the member's cell.
    const field_party_struct party{.leaderid = 7, .members = {{7, name}}};
    UIFieldPartySimpleViewWindow::Show(std::make_shared<FieldPartyInfo>(party), {});
    ExpectWholeNameIn("party");

    // Show comes before the reply, because PlayerInformation passes a player's data on just to a
    // request already waiting for that account.
    UIUserInformation::Show(7);
    Receive(
        A2C_response_field_player_information{.target_info = {.player_info = {.account_id = 7, .account_name = name}}});
    ExpectWholeNameIn("profile");
}

} // namespace
} // namespace yondel
