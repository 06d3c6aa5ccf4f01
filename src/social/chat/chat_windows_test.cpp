/*
 * Runs the chat windows against a scripted server: packets are handed in as if they had arrived,
 * taps and typing are simulated, and the checks compare the texts on screen and the requests sent.
 * The fixture prepares the settings, the player and the chat log, and a test replaces settings
 * where it needs other limits. Windows are given a few frames after they open or change before
 * anything is checked. Requests are watched from before the action that sends them.
 */
#include "boot/scene_loading.h"
#include "core/settings/chat_shortcut_words.h"
#include "core/settings/game_config.h"
#include "field/field_scene.h"
#include "items/libraries/ui_character_library_window.h"
#include "player/user_info_model.h"
#include "protocol/field.h"
#include "protocol/social.h"
#include "social/chat/channels/channel_model.h"
#include "social/chat/chat_log_model.h"
#include "social/chat/settings/ui_chat_config_cells.h"
#include "social/chat/settings/ui_chat_window_size_setting.h"
#include "social/chat/ui_chat_category_tab.h"
#include "social/chat/ui_chat_message.h"
#include "social/chat/ui_chat_shortcut_windows.h"
#include "social/chat/ui_chat_stamp.h"
#include "social/chat/ui_chat_window.h"
#include "social/chat/ui_message_balloon.h"
#include "social/friends/friend_model.h"
#include "social/guild/guild_model.h"
#include "social/register.h"
#include "ui/layout/active_3d_ui_root.h"
#include "ui/server_stage.h"
#include "ui/widgets.h"

#include "engine/device_clock.h"
#include "engine/screen.h"
#include "engine/ui/ui_panel.h"
#include "engine/ui/ui_popup_list.h"
#include "engine/ui/ui_screen.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

// Settings are put in place before Config::Renew, because a ChatSetting reads its categories from
// those rows when it is constructed. Tests that replace the settings have to call Renew again for
// the same reason.
struct ChatWindowsTest : testing::Test, ServerStage {
    ChatWindowsTest()
    {
        RegisterSocialWindows();
        // The view limit of 5 is below the log limits of 9, so more lines can be kept than are
        // shown. Of the ten categories, 1, 2, 3, 8 and 10 are active.
        master.Settings({{"CHAT_LOG_LIMIT_WORLD", "9"}, {"CHAT_LOG_LIMIT_NORMAL", "9"}, {"CHAT_VIEW_LIMIT", "5"},
            {"CHAT_WISPER_MEMBER_LIMIT", "3"}, {"CHAT_WISPER_LOG_LIMIT", "9"}, {"CHAT_COOL_TIME_WORLD", "10"},
            {"CHAT_CATEGORY_COUNT", "10"}, {"CHAT_CATEGORY_ACTIVE", "1|2|3|8|10"},
            {"CHAT_CATEGORY_SHOW_BADGE", "1|3|8|10"}, {"CHAT_CATEGORY_FILTER_DEFAULT_1", "0|6"},
            {"CHAT_CATEGORY_FILTER_DEFAULT_8", "6"}});
        Config::Renew();
        // Say speaks as account 7 by default, so its lines count as another player's, not as those
        // of account 100.
        UserInfoModel::Get().AccountId = 100;
        UserInfoModel::Get().Name = "Me";
        ChatLogModel::GetChatLog().OnSetupReceiver();
    }
    // The speaker is called "Ann" whatever the account, so two accounts can be told apart by their
    // id but not by their name.
    void Say(enum_chattype::type type, std::string message, std::uint32_t accountId = 7)
    {
        Receive(A2C_recv_chat_messsage{{{.chattype = static_cast<std::uint32_t>(type),
            .tolkerid = accountId,
            .tolkername = "Ann",
            .message = std::move(message)}}});
    }
    // Replaces whatever is in the input. Tests about text that has to survive therefore set the
    // value and submit it themselves. Exchange comes last, so that callers can look at the sent
    // requests right away.
    void Type(std::string_view text)
    {
        auto& input = Get<UIInput>("chatInput");
        input.SetValue(text);
        input.Submit();
        Exchange();
    }
    // The reference is good only as long as the window exists; a test that deletes the window has
    // to call this again.
    UIChatWindow& OpenChat()
    {
        UIChatWindow::OpenChatWindow();
        Frames(3);
        return *WindowManager::GetWindow<UIChatWindow>();
    }
    // Time starts at a fixed moment and is moved on by the tests, so cooldowns and the order of
    // whispers don't depend on the real clock.
    ManualClock clock{{1'700'000'000'000}};
};

TEST_F(ChatWindowsTest, ASentLineIsShownAndTheNextCanBeTypedOnlyAfterTheCooldown)
{
    // This has to stay a reference: the list is empty now and grows with the requests that follow,
    // while a copy would stay empty.
    const auto& sent = Watch<C2A_send_chat_message>();
    Say(enum_chattype::shut, "Anybody there?");
    UIChatWindow::OpenChatWindow();
    Frames(3);
    EXPECT_EQ(Texts("message"), "Anybody there?");
    Type("  I am  ");
    ASSERT_EQ(sent.size(), 1u);
    // The spaces around the typed text are cut off before it is sent and shown.
    EXPECT_EQ(sent[0].message, "I am");
    EXPECT_EQ(Texts("message"), "Anybody there?, I am");
    EXPECT_EQ(Get<UIInput>("chatInput").Value(), "");
    EXPECT_THROW(Tap("chatInput"), Error) << "the player can't write again before the cool time is over";
    // 11 seconds are just more than the 10 of CHAT_COOL_TIME_WORLD. The second that follows gives
    // the open window frames in which to notice it.
    clock.Pass({11'000});
    Seconds(1);
    Tap("chatInput");

    // The open tab doesn't list guild lines, so its texts stay as they were.
    Say(enum_chattype::guild, "In the guild");
    EXPECT_EQ(Texts("message"), "Anybody there?, I am");
    // While the device's keyboard is open, the window's close button is off the screen.
    Get<UIInput>("chatInput").SetSelected(false);
    Frames(3);
    Tap("OnClickClose");
    EXPECT_FALSE(Shows("ChatWindow"));
    // A line that arrives while the window is closed goes into the log and appears at the next
    // opening.
    Say(enum_chattype::shut, "Still there?");
    UIChatWindow::OpenChatWindow();
    Frames(3);
    EXPECT_EQ(Texts("message"), "Anybody there?, I am, Still there?");
    Receive(A2C_block_change{});
    EXPECT_EQ(Texts("message"), "Anybody there?, Still there?") << "the server sends the player's own lines again";
}

TEST_F(ChatWindowsTest, ScrollingUpLoadsOlderLinesWithoutMovingTheVisibleOnes)
{
    // Both limits are well above one page of 50 rows, so at first it is the paging and not a limit
    // that decides how many rows there are.
    master.Settings({{"CHAT_LOG_LIMIT_WORLD", "150"}, {"CHAT_VIEW_LIMIT", "150"}, {"CHAT_CATEGORY_COUNT", "10"},
        {"CHAT_CATEGORY_ACTIVE", "1"}, {"CHAT_CATEGORY_FILTER_DEFAULT_1", "0|6"}});
    Config::Renew();
    for (int line = 1; line <= 120; ++line) Say(enum_chattype::shut, std::to_string(line));
    OpenChat();
    Seconds(0.5f);
    // A label can exist and still be scrolled out of view, so its position has to be within the
    // panel's visible part as well.
    const auto isSeen = [this](const std::string& text) {
        const auto labels = scene.All<UILabel>();
        const auto label = std::ranges::find(labels, text, &UILabel::Text);
        return label != labels.end() && Get<UIPanel>("lines").Shows((*label)->transform.Position());
    };
    EXPECT_EQ(scene.All<UIChatMessage>().size(), 50u);
    EXPECT_TRUE(isSeen("119"));
    auto& view = Get<UIScrollView>("lines");
    // An amount of 0 is the oldest end of the list and 1 the newest. Reaching the oldest end is
    // what makes the next page load.
    view.SetDragAmount(0, 0);
    EXPECT_TRUE(isSeen("72"));
    Seconds(0.5f);
    EXPECT_EQ(scene.All<UIChatMessage>().size(), 100u) << "one page, and no more";
    EXPECT_TRUE(isSeen("72")) << "the list stays where the player has scrolled to";
    // Puts all lines into a single packet, unlike Say, which sends one packet for each line.
    const auto comeAtOnce = [this](int lines, const std::string& text) {
        A2C_recv_chat_messsage news;
        for (int line = 1; line <= lines; ++line)
            news.messagedata.push_back(
                {.chattype = enum_chattype::shut, .tolkerid = 7, .message = text + std::to_string(line)});
        Receive(news);
    };
    comeAtOnce(20, "New ");
    EXPECT_TRUE(isSeen("72"));
    view.SetDragAmount(0, 0);
    Seconds(0.5f);
    EXPECT_TRUE(Texts("message").starts_with("1, 2, 3,"));
    EXPECT_TRUE(Texts("message").ends_with("New 19, New 20"));

    // At the newest end the list follows new lines, and the rows of the older pages are given up
    // again: 100 or more shrink to one page of 50.
    view.SetDragAmount(0, 1);
    comeAtOnce(400, "Last ");
    EXPECT_TRUE(isSeen("Last 400"));
    EXPECT_EQ(scene.All<UIChatMessage>().size(), 50u) << "only the newest of hundreds get rows";
}

TEST_F(ChatWindowsTest, AWhisperIsSentToThePlayerWhoseConversationIsOpen)
{
    const auto& sent = Watch<C2A_send_chat_message_by_id>();
    // Two partners have written, so the check below also shows that the whisper of account 8 stays
    // out of the conversation with 7.
    Say(enum_chattype::wisper, "Psst", 7);
    Say(enum_chattype::wisper, "Hello", 8);
    UIChatWindow::OpenChatWindow(true, 7, "Ann");
    Frames(3);
    EXPECT_EQ(Texts("message"), "Psst");
    Type("Yes?");
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(sent[0].wisper_target_id, 7u);
    EXPECT_EQ(Texts("message"), "Psst, Yes?");
    Receive(A2C_send_chat_wisper_error{.result = 1, .to_accountid = 7});
    EXPECT_EQ(scene.All<UIChatMessage>().size(), 3u) << "the third line says that it wasn't delivered";
}

TEST_F(ChatWindowsTest, ChannelsWithFriendsAreListedFirstAndAMoveIsRequestedOnlyInTheField)
{
    // The fixture connects only the chat log. Friends and channels need their own receivers before
    // the packets below arrive.
    FriendModel::Get().OnSetupReceiver();
    ChannelModel::Get().OnSetupReceiver();
    // The player, account 100, is in channel 31 and the friend, account 7, in channel 32.
    server.On<C2A_request_channel_list>([this](const auto&) {
        server.Send(A2C_response_channel_list{{{.instanceid = 31, .users = {100}}, {.instanceid = 32, .users = {7}}}});
    });
    A2C_area_updata_player friends;
    friends.playerdata.friendinfo.friends = {{.account_id = 7, .status = 3}};
    Receive(friends);
    const auto& moves = Watch<C2A_request_channel_move>();

    Open(WindowIndex::ChannelWindow);
    Exchange();
    // Labels count the channels instead of showing their ids: 31 is "1" and 32 is "2". The first
    // cell of the list is therefore channel 32, the one requested at the end.
    EXPECT_EQ(Texts("channelLabel"), "1, 2, 1") << "the present channel, then those with friends";
    Tap("channelCellPrefab(Clone)/OnClickChannelMove");
    Answer(CommonDialog::ButtonType::YES);
    EXPECT_TRUE(moves.empty()) << "the player can't change channels outside of an area";

    // The scene is disabled and only lends its state: with AreaScene set, the same tap and answer
    // that did nothing before now send the request.
    auto& field = scene.Create("Field").Add<FieldScene>();
    field.SetEnabled(false);
    field.SetInternalState(FieldScene::InternalStateType::AreaScene);
    Tap("channelCellPrefab(Clone)/OnClickChannelMove");
    Answer(CommonDialog::ButtonType::YES);
    ASSERT_EQ(moves.size(), 1u);
    EXPECT_EQ(moves[0].instanceid, 32u);
}

TEST_F(ChatWindowsTest, TheSettingsCanHideATabOfTheChat)
{
    UIChatWindow::OpenChatWindow();
    Frames(3);
    EXPECT_TRUE(Shows("guild"));
    Tap("OnClickSetting");
    auto categories = scene.All<UIChatFilterCategoryCell>();
    // The settings list all ten categories of CHAT_CATEGORY_COUNT, including those that aren't
    // active and have no tab.
    ASSERT_EQ(categories.size(), 10u);
    // Categories are numbered from 1, so index 1 is category 2, the guild's tab. The party's tab
    // is checked afterwards to show that the others are left alone.
    categories[1]->object.Below<UIToggle>(true)[0]->SetValue(false);
    Tap("OnSaveButton");
    EXPECT_FALSE(Shows("guild"));
    EXPECT_TRUE(Shows("party"));
}

TEST_F(ChatWindowsTest, ATabShowsTheSameLinesWhetherTheyComeBeforeOrAfterItOpens)
{
    master.Settings({{"CHAT_LOG_LIMIT_PARTY", "9"}, {"CHAT_VIEW_LIMIT", "5"}, {"CHAT_CATEGORY_COUNT", "10"},
        {"CHAT_CATEGORY_ACTIVE", "3"}, {"CHAT_CATEGORY_FILTER_DEFAULT_3", "8"}});
    Config::Renew();
    // Each call sends two party lines, but the party tab gets a single row from them. The count is
    // thus 1 for lines that came before the tab opened and 2 once the same pair has come again.
    const auto say = [this] {
        Say(enum_chattype::party, "Hello");
        Say(enum_chattype::party, "[pt_recruit]5,3[/recruit]Fish");
    };
    say();
    OpenChat();
    Tap("party");
    EXPECT_EQ(scene.All<UIChatMessage>().size(), 1u);
    say();
    EXPECT_EQ(scene.All<UIChatMessage>().size(), 2u);
}

/// Texts of other players are only displayed, whatever they contain.
TEST_F(ChatWindowsTest, LinksOfOtherPlayersActOnlyWhenTheyAreTapped)
{
    UIChatWindow::OpenChatWindow();
    Frames(3);
    // Compares the number of windows, so a window of whatever kind that opens by itself is
    // noticed.
    const auto windows = [this] { return scene.All<WindowBase>().size(); };
    const auto before = windows();
    std::string lines, nested;
    // Makes 3000 line breaks and 3000 tags that are opened inside each other and never closed.
    for (int i = 0; i < 3000; ++i) lines += "\n", nested += "[url=1,1][b]";
    // The mix covers links, numbers that don't fit into 32 bits, placeholders, unfinished colour
    // tags and very long texts. The explicit length of 4 keeps the zero byte and the "x" after it,
    // where a plain literal would end at the zero.
    for (const std::string& text : {std::string("[url=1,2]Come[/url]"),
             std::string("[pt_recruit]99999999999999,-1[/recruit]"), std::string("[guild_recruit]1[/guild_recruit]"),
             std::string("</send_stamp$-5$>"), std::string("{0}{1}{9999999999}"), std::string("[c][ff0000]"),
             std::string("\xff\xfe\0x", 4), lines, nested, std::string(100'000, 'W')}) {
        Say(enum_chattype::shut, text);
        Say(enum_chattype::system, text);
        Say(enum_chattype::wisper, text);
        EXPECT_EQ(windows(), before) << text.substr(0, 40);
        EXPECT_EQ(DialogText(), "");
    }
    // Far more lines than this have arrived, but CHAT_VIEW_LIMIT allows 5 rows. Typing a line
    // afterwards shows that the window still works.
    EXPECT_EQ(scene.All<UIChatMessage>().size(), 5u);
    Type("Well");
    EXPECT_TRUE(Texts("message").ends_with(", Well"));

    // The same link does nothing on arrival and acts once its row, the newest and so the last, is
    // tapped.
    Say(enum_chattype::shut, "[url=1,0]Come[/url]");
    EXPECT_EQ(DialogText(), "");
    scene.All<UIChatMessage>().back()->OnMessageLabel();
    EXPECT_EQ(DialogKey(), "DIC_CHAT_ATTACHPOST_ERROR_2") << "the player hasn't registered a post there";
}

TEST_F(ChatWindowsTest, SendingAStampOrLinkKeepsTheTypedText)
{
    // The forbidden word has six letters but is replaced by four asterisks, as the last check
    // shows.
    master.Set(&YondelDatabase::NgwordTable, {{.Word = "rascal"}});
    master.Set(&YondelDatabase::StringTable, {{"DIC_GUILD_MEMBER_RECRUITED_MSG", "Join {0}"}});
    GuildModel::Get().GuildInfo.emplace(guild_data_information_struct{.guild_id = 5, .guild_name = "Wolves"});
    const auto& sent = Watch<C2A_send_chat_message>();
    UIChatWindow& chat = OpenChat();
    // This text stays in the input, unsent, while three other windows send their own messages.
    Get<UIInput>("chatInput").SetValue("You rascal");

    Open<UIChatShortcutGuildRecruitWindow>().Setup();
    Get<UIInput>("input").SetValue(" all welcome ");
    Tap("OnClickSendButton");
    Open<UIChatShortcutLocationWindow>().SetUp(nullptr);
    Get<UIInput>("input").SetValue("here");
    Tap("OnClickSendButton");
    auto& stamps = Open<UIChatStamp>();
    stamps.Setup(chat);
    // The stamp is identified by the name of the tapped object: "7" becomes "</send_stamp$7$>".
    stamps.OnClickStamp(&scene.Create("7"));
    EXPECT_FALSE(stamps.IsOpen());
    // Submits what the input still holds. Type would overwrite it and hide a loss of the text.
    Get<UIInput>("chatInput").Submit();
    Exchange();

    // Four actions make five messages, because the recruitment is sent twice, the second time to
    // the guild's own chat. The typed text comes last.
    ASSERT_EQ(sent.size(), 5u);
    EXPECT_EQ(sent[0].message, "[guild_recruit]5,Join Wolves[/guild_recruit]all welcome");
    EXPECT_EQ(sent[1].chattype, enum_chattype::guild);
    EXPECT_EQ(sent[2].message, "[url=0,0][/url] here");
    EXPECT_EQ(sent[3].message, "</send_stamp$7$>");
    EXPECT_EQ(sent[4].message, "You ****");
}

TEST_F(ChatWindowsTest, OnlyAWhisperThatWasNotDeliveredIsGrey)
{
    UIChatWindow::OpenChatWindow(true, 7, "Ann");
    Frames(3);
    // Keeps a copy of the latest line announced by the log, so that a row can be set up with it
    // later.
    ChatLine last;
    ChatLogModel::GetChatLog().OnSpeech.Add(Root(), [&](const ChatLine& line) { last = line; });
    // Sets up an existing row again as it would look in the field, then reads the colour of its
    // text.
    const auto isGreyInTheField = [&] {
        UIChatMessage& row = *scene.All<UIChatMessage>().front();
        row.Setup(last, true, false, ChatSetting::FontSize{}, ChatSetting::StampType::Default);
        return Get<UILabel>("message").Color() == Color{0.5f, 0.5f, 0.5f, 1};
    };
    Type("Psst");
    EXPECT_FALSE(isGreyInTheField());
    Receive(A2C_send_chat_wisper_error{.result = 1, .to_accountid = 7});
    EXPECT_TRUE(isGreyInTheField());
}

TEST_F(ChatWindowsTest, WhisperPartnersCanBeDeletedAndChosen)
{
    Say(enum_chattype::wisper, "Psst", 7);
    // The pause makes the whisper of account 8 clearly later than that of 7, which puts 8 first in
    // the list of partners.
    clock.Pass({5000});
    Say(enum_chattype::wisper, "Hello", 8);
    UIChatWindow& chat = OpenChat();
    chat.OnWisperClicked();
    Frames(3);
    Tap("OnClickCheckBox");
    // Despite its name, this deletes the ticked partners: one was ticked, and one of the two
    // remains.
    Tap("OnClickDeleteAll");
    Answer();
    EXPECT_EQ(ChatLogModel::GetChatLog().GetWisperUserCount(), 1);
    Tap("OnClickCell");
    EXPECT_EQ(Texts("message"), "Psst") << "the latest partner was first in the list and has been deleted";
}

TEST_F(ChatWindowsTest, AMovedChatWindowStoresItsPosition)
{
    OpenChat().OnClickSizeSetting();
    Frames(2);
    UIChatWindowSizeSetting& frame = *scene.All<UIChatWindowSizeSetting>().at(0);
    // The frame stands for the window while it is being placed, and confirming stores the frame's
    // position, here x = 40.
    frame.transform.SetLocalPosition({40, -30, 0});
    frame.OnClickOk();
    EXPECT_EQ(Config::GetGameConfig().ChatSetting.Value().ChatWindowPosition.x, 40);
    EXPECT_TRUE(Shows("chatInput"));
}

TEST_F(ChatWindowsTest, AChatWindowDraggedBeyondTheScreensEdgeStaysInReach)
{
    OpenChat();
    const UIWidget& window = Get<UIWidget>("background");
    const glm::ivec2 size(window.Width(), window.Height());
    // One way leads far past the right edge, the other past the left and lower ones.
    for (const Vec2 way : {Vec2(1200, 0), Vec2(-300, -600)}) {
        Tap("OnClickSizeSetting");
        Frames(2);
        Drag("newFrame", way);
        Frames(3);
        Tap("OnClickOk");
        Frames(2);
        // This is the way the window would have to move to be completely on the screen. A length
        // below 1 leaves room for rounding.
        const Vec2 outside = window.Panel()->WayInside(window.RectIn(window.Panel()->transform));
        EXPECT_LT(glm::length(outside), 1) << way.x;
        // The window has to be pushed back as a whole, not cut down to the part that fits.
        EXPECT_EQ(glm::ivec2(window.Width(), window.Height()), size);
    }
}

TEST_F(ChatWindowsTest, AChatWindowAtTheEdgeOfTheScreenIsStillThereAfterARestart)
{
    OpenChat();
    // Looks the widget up at each call, because the window and its widgets are deleted and created
    // anew in the loop.
    const auto place = [&] { return Vec2(Get<UIWidget>("background").transform.Position()); };
    for (const Vec2 way : {Vec2(-300, -25), Vec2(200, 300), Vec2(-600, 300)}) {
        Tap("OnClickSizeSetting");
        Frames(2);
        Drag("newFrame", way);
        Frames(3);
        Tap("OnClickOk");
        Frames(2);
        const Vec2 chosen = place();
        // Deleting the window stands in for the restart: the new one can't take its place from the
        // old one, only from what was stored.
        WindowManager::Delete(WindowIndex::ChatWindow);
        Frames(2);
        OpenChat();
        EXPECT_LT(glm::distance(place(), chosen), 1) << way.x;
    }
}

TEST_F(ChatWindowsTest, AChatWindowFromTheRightOfAWideScreenStaysInReachOnANarrowOne)
{
    SetScreenSize({1920, 1080});
    UIChatWindow& chat = OpenChat();
    const auto place = [&] { return Vec2(Get<UIWidget>("background").transform.Position()); };
    // Both windows end at 1910, close to the right edge of 1920. The one 1000 wide starts at 910
    // and could fit on a screen of 1440 if moved; the one 1800 wide starts at 110 and is wider
    // than that screen.
    for (const int width : {1000, 1800}) {
        chat.SetWindowPosition(static_cast<float>(1910 - width), -40, width, 1000);
        Frames(3);
        const Vec2 chosen = place();
        SetScreenSize({1440, 1080});
        Frames(5);
        // Both buttons have to be within reach on the narrow screen. Cancelling must not store the
        // temporary place, or the window wouldn't return to the chosen one.
        Tap("OnClickSizeSetting");
        Tap("OnClickCancel");
        SetScreenSize({1920, 1080});
        Frames(5);
        EXPECT_EQ(place(), chosen) << width;
    }
}

TEST_F(ChatWindowsTest, AHalfWrittenTextKeepsItsReceiversWhileAMenuHidesTheChat)
{
    const auto& lines = Watch<C2A_send_chat_message>();
    const auto& whispers = Watch<C2A_send_chat_message_by_id>();
    // Hides the chat as a menu does and brings it back. The chat window isn't closed in between,
    // so its input and receivers are expected to survive.
    const auto lookAtAMenu = [this] {
        auto& menu = Open(WindowIndex::ChannelWindow);
        WindowManager::SetTemporarilyHideWindow(menu, WindowIndex::ChatWindow, true);
        Frames(3);
        EXPECT_FALSE(Shows("ChatWindow"));
        WindowManager::SetTemporarilyHideWindow(menu, WindowIndex::ChatWindow, false);
        Frames(3);
        EXPECT_TRUE(Shows("ChatWindow"));
    };
    OpenChat();
    auto& receivers = *scene.All<UIPopupList>().front();
    ASSERT_GE(receivers.items.size(), 2u);
    receivers.SetValue(receivers.items[1]);
    // Remembers the chat type behind the chosen entry, to compare it with the type that is sent.
    const auto receiver = *receivers.Data<enum_chattype::type>();
    Get<UIInput>("chatInput").SetValue("Only for you");
    lookAtAMenu();
    const auto tabs = scene.All<UIChatCategoryToggleCell>();
    // Goes to the second tab and back to the first, which mustn't change the receivers of the text
    // either.
    for (const std::size_t tab : {1u, 0u}) {
        tabs.at(tab)->Toggle()->SetValue(true);
        Frames(2);
    }
    Get<UIInput>("chatInput").Submit();
    Exchange();
    ASSERT_EQ(lines.size(), 1u);
    EXPECT_EQ(lines[0].message, "Only for you");
    EXPECT_EQ(lines[0].chattype, static_cast<std::uint32_t>(receiver));

    // The chosen receivers become unavailable.
    receivers.SetValue(receivers.items[1]);
    Get<UIInput>("chatInput").SetValue("Only for the others");
    auto& setting = Config::GetGameConfig().ChatSetting;
    // The setting is changed in a copy and assigned as a whole, and the chosen type is missing
    // from category 1 afterwards.
    ChatSetting without = setting.Value();
    std::erase(without.GetCategory(ChatSetting::CategoryType(1))->ChatTypes, receiver);
    setting = without;
    // The text must not go to other receivers than those it was written for, so nothing is sent,
    // neither after the first look nor after the second.
    for (int look = 0; look < 2; ++look) {
        lookAtAMenu();
        Get<UIInput>("chatInput").Submit();
        Exchange();
        EXPECT_EQ(lines.size(), 1u);
    }
    // Once the player picks available receivers, the text that was held back can be sent.
    receivers.SetValue(receivers.items[0]);
    Seconds(0.5f);
    Get<UIInput>("chatInput").Submit();
    Exchange();
    EXPECT_EQ(lines.size(), 2u);

    Say(enum_chattype::wisper, "Psst", 7);
    Say(enum_chattype::wisper, "Hello", 8);
    // Account 7 has whispered too, so a mix-up of the partners after the menu would show in the
    // target's id.
    UIChatWindow::OpenChatWindow(true, 8, "Bob");
    Frames(3);
    Get<UIInput>("chatInput").SetValue("Ann is a");
    lookAtAMenu();
    Get<UIInput>("chatInput").Submit();
    Exchange();
    ASSERT_EQ(whispers.size(), 1u);
    EXPECT_EQ(whispers[0].wisper_target_id, 8u);
}

TEST_F(ChatWindowsTest, TheChatIconOpensTheCharacterLibraryOnlyAfterTheLoadingScreenHasGone)
{
    OpenChat();
    // Taps the icon and tells whether the library came up. The tap itself is possible in both
    // cases; only its effect differs.
    const auto isUsable = [this] {
        Tap("OnClickSelfIcon");
        return WindowManager::IsActiveWindow(WindowIndex::CharacterLibraryWindow);
    };
    RegisterFor<UICharacterLibraryWindow>(WindowIndex::CharacterLibraryWindow);
    auto& loading = scene.Create("Loading").Add<UISceneLoading>();
    EXPECT_FALSE(isUsable());
    // Deactivating the object is enough to end the loading; the component itself still exists.
    loading.object.SetActive(false);
    EXPECT_TRUE(isUsable());
}

TEST_F(ChatWindowsTest, ASpeechBubbleIsALittleBiggerThanItsTextAndInFrontOfNames)
{
    SceneObject& headUps = scene.Create("headUps", &Root().transform);
    headUps.Add<Active3DUIRoot>();
    auto& names = headUps.Add<UIPanel>();
    names.SetDepth(-21); // as in UIRoot_FieldScene.prefab
    // The balloon comes from a cache and the same one is used for all cases, so each message has
    // to replace the size of the one before.
    Active3DUIRoot::ActiveUICache<UIMessageBalloon> balloons(Active3DUIRoot::MakeActive3DUIPart1);
    balloons.LoadPrefab(ResourceID::MessageBalloon);
    Frames();
    UIMessageBalloon* balloon = balloons.GetNext();
    ASSERT_TRUE(balloon);

    // Three lines are the most a bubble shows, even for a text with many line breaks. The short
    // last case checks that the bubble shrinks again.
    const struct {
        const char* text;
        int lines;
    } cases[] = {{"Hi", 1}, {"Does anybody want to fight the raid boss?", 2},
        {"レイドボスと戦いたい人はいませんか。一緒に行きましょう。", 3}, {"Me\n\nme\n\n\n\n\n\n\n\n\n\n\n\n\nme!", 3},
        {"Yes, me", 1}};
    for (const auto& [text, lines] : cases) {
        balloon->SetMessage(text, 5, true);
        Frames();
        const auto& label = Get<UILabel>("messageLabel");
        EXPECT_EQ(label.Layout().LineCount(), lines) << text;
        // The plate has to be 20 to 40 larger than the text in each direction, whatever the number
        // of lines.
        const Vec2 margins = Get<UIWidget>("plate").LocalRect().Size() - label.Layout().Size();
        EXPECT_TRUE(margins.x >= 20 && margins.x <= 40 && margins.y >= 20 && margins.y <= 40)
            << text << ": " << margins.x << " " << margins.y;
        // Panels are listed from back to front, so a later place in the list means in front of the
        // names.
        const auto& panels = scene.Service<UIScreen>().Panels();
        EXPECT_GT(std::ranges::find(panels, label.Panel()), std::ranges::find(panels, &names)) << text;
    }
}

} // namespace
} // namespace yondel
