// Two players, each with their own client, who meet in a small world.
#include "core/settings/game_config.h"
#include "engine/platform/scripted.h"
#include "masterdata/testing/test_master.h"
#include "net/network_manager.h"
#include "player/user_info_model.h"
#include "resources/resource_store.h"
#include "social/chat/chat_log_model.h"
#include "social/chat/ui_chat_window.h"
#include "social/friends/friend_model.h"
#include "social/mail/mail_model.h"
#include "social/register.h"
#include "testworld/social/social_world.h"
#include "ui/window_stage.h"

#include "engine/main_queue.h"
#include "engine/ui/ui_input.h"

#include <gtest/gtest.h>
#include <spawn.h>
#include <sys/wait.h>

namespace yondel {
namespace {

/// A player's client, connected to the area server on this port.
struct Client {
    Client(std::uint32_t accountId, const std::string& name, int port)
    {
        RegisterSocialWindows();
        ResourceStore::Instance().Serve("content");
        master.Settings({{"CHAT_LOG_LIMIT_WORLD", "9"}, {"CHAT_VIEW_LIMIT", "9"}, {"CHAT_WISPER_MEMBER_LIMIT", "9"},
            {"CHAT_WISPER_LOG_LIMIT", "9"}, {"CHAT_CATEGORY_COUNT", "10"}, {"CHAT_CATEGORY_ACTIVE", "1|10"},
            {"CHAT_CATEGORY_FILTER_DEFAULT_1", "0"}, {"FRIEND_LIMIT_NUM", "9"}, {"MAIL_TITLE_CHARA_LIMIT", "20"},
            {"MAIL_CONTENT_CHARA_LIMIT", "100"}, {"MAIL_REQUEST_COUNT_LIMIT", "50"},
            {"GAME_CULTURE_CHARACTER_SETTING", "en-US"}});
        Database::GetInstance().DeleteModelAll();
        Config::Renew();
        UserInfoModel::Get().AccountId = accountId;
        UserInfoModel::Get().Name = name;
        // The receivers are set up before the connection is made, so that they are in place when
        // the first message arrives.
        ChatLogModel::GetChatLog().OnSetupReceiver();
        FriendModel::Get().OnSetupReceiver();
        MailModel::Get().OnSetupReceiver();
        network.Manager().ConnectServer("127.0.0.1", port);
    }
    /// Plays on until the condition holds.
    void Until(const char* what, const std::function<bool()>& condition)
    {
        const auto limit = std::chrono::steady_clock::now() + testPatience;
        // A condition that already holds returns without playing a frame. Otherwise each pass
        // handles posted work, the world, the network and the windows in turn, so a condition may
        // depend on any of them.
        while (!condition()) {
            // Two processes wait for each other here, so if one stops, the other must give up too.
            // The name in the message tells whose wait failed.
            if (std::chrono::steady_clock::now() > limit)
                throw Error(ErrorKind::None, UserInfoModel::Get().Name + " waits in vain: " + what);
            WaitForPosted(std::chrono::milliseconds(4));
            RunPosted();
            // In Ann's process this updates both servers, so Bob is served only while she waits.
            // In Bob's process the function stays empty.
            SafeInvoke(world);
            network.Manager().Update();
            stage.Frames();
        }
    }
    void Tap(const char* name)
    {
        // Waiting for the control first lets the tests tap right after an action whose window or
        // reply is still on its way.
        Until(name, [&] { return stage.Shows(name); });
        stage.Tap(name);
    }
    void Type(const char* field, const char* text)
    {
        Until(field, [&] { return stage.Shows(field); });
        stage.Get<UIInput>(field).SetValue(text);
    }
    void Say(const char* text)
    {
        Type("chatInput", text);
        stage.Get<UIInput>("chatInput").Submit();
    }
    void Agree()
    {
        Until("a question", [this] { return !stage.DialogText().empty(); });
        stage.Answer(CommonDialog::ButtonType::OK);
        // Waits until the dialog is gone, so that a second Agree in a row answers the next
        // question and not this one again.
        Until("its end", [this] { return stage.DialogText().empty(); });
    }
    void WaitForLine(const std::string& text)
    {
        // Finds the text anywhere among the shown messages, so a part of a line is enough and
        // other lines don't disturb.
        Until(text.c_str(), [&] { return stage.Texts("message").find(text) != std::string::npos; });
    }
    void WaitForMail()
    {
        MailModel& mails = MailModel::Get();
        Until("a mail", [&] {
            // Asks anew in each pass, because an earlier request may have been answered before the
            // mail was written.
            mails.RequestUpdateList(MailModel::RequestType::All, 0, 50);
            return !mails.GetMailReceiveList().empty();
        });
    }

    ScriptedPlatform platform;
    TestMaster master;
    TestNetwork network;
    std::function<void()> world;
    WindowStage stage;
};

constexpr std::uint32_t ann = 1, bob = 2;

// Ann's half of a conversation in two processes. Hers owns both servers and starts Bob's; after
// that, each half waits for the other's last step before taking its own, so the two scripts must
// be changed together.
TEST(TalkingTest, TwoPlayersBecomeFriendsAndWriteToEachOther)
{
    TestServer annsServer, bobsServer;
    SocialWorld social;
    social.Join(annsServer, ann, "Ann");
    social.Join(bobsServer, bob, "Bob");

    // Bob plays in another process, which runs the disabled test below.
    setenv("BOBS_SERVER", std::to_string(bobsServer.Port()).c_str(), 1);
    // otherwise gtest might leave out Bob's test
    for (const char* share : {"GTEST_TOTAL_SHARDS", "GTEST_SHARD_INDEX"}) unsetenv(share);
    // Kept as strings because posix_spawn wants pointers to writable characters, which must stay
    // valid during the call. Bob's test is disabled, so an ordinary run leaves it out; the last
    // word turns it on here.
    std::string words[] = {
        "talking", "--gtest_filter=TalkingTest.DISABLED_PlaysBobForTheTestAbove", "--gtest_also_run_disabled_tests"};
    char* const arguments[] = {words[0].data(), words[1].data(), words[2].data(), nullptr};
    pid_t process = 0;
    // Starts this same program again. Bob finds his port through the environment that is handed
    // on, so the variable must be set before.
    ASSERT_EQ(posix_spawn(&process, "/proc/self/exe", nullptr, nullptr, arguments, environ), 0);

    Client client(ann, "Ann", annsServer.Port());
    client.world = [&] { annsServer.Update(), bobsServer.Update(); };
    client.Until("Bob", [&] { return annsServer.HasClient() && bobsServer.HasClient(); });

    UIChatWindow::OpenChatWindow();
    client.Say("Anybody there?");
    client.WaitForLine("Here I am");
    UIChatWindow::OpenChatWindow(true, bob, "Bob");
    client.Say("Come closer");
    client.WaitForLine("Yes?");
    client.Tap("OnClickClose");

    client.stage.Open(WindowIndex::FriendWindow);
    client.Tap("searchTab");
    client.Type("nameUIInput", "Bob");
    client.Tap("OnClickNameSearch");
    client.Tap("OnClickRequest");
    client.Tap("OnClickConfirm");
    client.Agree();
    client.Until("a friend", [] { return FriendModel::Get().FriendInfoDict().Contains(bob); });
    client.Tap("OnClickClose");

    client.stage.Open(WindowIndex::MailMainWindow);
    client.Tap("OnClickCreateTab");
    client.Tap("OnClickSelectDestination");
    client.Tap("OnClickCell");
    client.Tap("OnClickOK");
    client.Type("titleInput", "Tonight");
    client.Type("contentInput", "At the gate?");
    client.Tap("OnClickSend");
    client.Agree();
    client.Agree();
    client.WaitForMail();
    // Ann's own letter is stored as sent, so the only mail in her receive list is Bob's reply.
    const MailInfo& answer = *MailModel::Get().GetMailReceiveList()[0];
    EXPECT_EQ(answer.Title, "Re: Tonight");
    EXPECT_EQ(answer.Content, "I'll be there");

    int status = -1;
    // WNOHANG keeps the loop turning. A blocking wait would stop the updates of Bob's server,
    // which he may still need to finish.
    client.Until("Bob's farewell", [&] { return waitpid(process, &status, WNOHANG) == process; });
    // Zero means that Bob's process ended normally and his checks passed. The initial -1 can't be
    // mistaken for that.
    EXPECT_EQ(status, 0);
}

TEST(TalkingTest, DISABLED_PlaysBobForTheTestAbove)
{
    Client client(bob, "Bob", std::atoi(std::getenv("BOBS_SERVER")));
    // Bob's client needs this text to build the title of his reply, which Ann then compares with
    // "Re: Tonight".
    client.master.Set(&YondelDatabase::StringTable, {{"DIC_MAIL_TEXT_RE", "Re: "}});
    UIChatWindow::OpenChatWindow();
    client.WaitForLine("Anybody there?");
    client.Say("Here I am");
    // The whisper must have arrived before Bob opens the conversation with Ann and looks for its
    // line.
    client.Until("a whisper", [] { return ChatLogModel::GetChatLog().HasNewWisper(ann); });
    UIChatWindow::OpenChatWindow(true, ann, "Ann");
    client.WaitForLine("Come closer");
    client.Say("Yes?");
    client.Tap("OnClickClose");

    client.Until("a request", [] { return FriendModel::Get().FriendInfoRequestReceivingDict().Contains(ann); });
    client.stage.Open(WindowIndex::FriendWindow);
    client.Tap("requestedsTab");
    client.Tap("OnClickApprove");
    client.Agree();
    client.Tap("OnClickClose");

    // Fetches the letter before the window opens, so that there is a cell to tap.
    client.WaitForMail();
    client.stage.Open(WindowIndex::MailMainWindow);
    client.Tap("cellPrefab(Clone)");
    client.Tap("OnClickReply");
    client.Type("contentInput", "I'll be there");
    client.Tap("OnClickSend");
    client.Agree();
    client.Agree();
}

} // namespace
} // namespace yondel
