/*
 * Plays through friends, profiles, mail and chat in the client and checks what the windows show.
 * Most tests start from the menu of other entries through OpenFromOthers, press buttons by name
 * within a window and compare the texts found there. Where another player has to react, as with a
 * friend request or a whisper, the tests wait for the answer before going on. Some results are
 * read from models instead of the screen, such as the figures chosen for the field.
 */
#include "characters/cells/character_cells.h"
#include "characters/panels/character_stats.h"
#include "player/user_info_model.h"
#include "protocol/social.h"
#include "social/chat/ui_chat_message.h"
#include "social/chat/ui_chat_window.h"
#include "social/friends/friend_model.h"
#include "testworld/modes/playing_mode.h"
#include "testworld/texts_seen.h"

#include "engine/ui/ui_input.h"

namespace yondel {
namespace {

using enum WindowIndex;

struct PlayingFriends : PlayingMode {
    // The menu is opened only if it isn't open yet, so a test can call this again after closing a
    // window that was opened from it. A failed ASSERT leaves just this function and not the test
    // that called it.
    void OpenFromOthers(const char* entry, WindowIndex window)
    {
        if (!IsOpen(OthersPopupMenuWindow)) {
            Tap("OnClickGameMenu");
            Tap("OnClickOthers");
        }
        Tap(entry);
        ASSERT_TRUE(Opens(window));
    }
    // Needs the window of the heroes to be open. A missing panel and a hidden one both count as no
    // stats.
    static bool HasStats()
    {
        const auto* stats =
            Ref(WindowManager::GetWindow(UserInformationCharacter))->object.FirstBelow<CharacterStats>();
        return stats && stats->object.Active();
    }
    // Sets the whole value at once and doesn't submit it. The chat needs a separate Submit for
    // that.
    void Type(const char* field, const char* text) { stage->Get<UIInput>(field).SetValue(text); }
};

TEST_F(PlayingFriends, APlayerIsFoundBefriendedAndTheirProfileViewed)
{
    OpenFromOthers("OnClickFriend", FriendWindow);
    Press(FriendWindow, "searchTab");
    Picture("friends_search");
    // Several players are offered before the search, so the single name afterwards shows that the
    // search has narrowed the list.
    EXPECT_GT(Seen(FriendWindow, "OnClickRequest").size(), 2u);
    Type("nameUIInput", "Ilse");
    Press(FriendWindow, "OnClickNameSearch");
    EXPECT_EQ(Texts(FriendWindow, "friendNameLabel"), "Ilse");
    Press(FriendWindow, "OnClickRequest");
    Picture("friends_request");
    EXPECT_EQ(Texts(FriendRequestWindow, "guildNameLabel"), "Lantern Bearers");
    Press(FriendRequestWindow, "OnClickConfirm");
    EXPECT_EQ(Read(), "Your request has been sent.");
    EXPECT_EQ(Seen(FriendWindow, "OnClickCancel").size(), 1u) << "until Ilse has accepted";
    // Gives Ilse time to accept. Until then she is a pending request, and the friends tab is
    // checked only afterwards.
    Wait(4);
    Press(FriendWindow, "friendsTab");
    Picture("friends");
    EXPECT_EQ(Texts(FriendWindow, "friendNameLabel"), "Ilse");

    Press(FriendWindow, "OnClickDetail");
    ASSERT_TRUE(Opens(UserInformation));
    Picture("profile_of_a_friend");
    Press(UserInformation, "OnClickCharacter");
    Wait(2);
    Picture("profile_heroes");
    EXPECT_EQ(Texts(UserInformationCharacter, "characterNameLabel"), "Fenn");
    // The back key has to lead from the heroes to the profile, which is still needed for the deck.
    stage->Back();
    ASSERT_TRUE(Opens(UserInformation));
    Press(UserInformation, "OnClickColosseumDeck");
    ASSERT_TRUE(Opens(UserInformationTeamWindow));
    Picture("profile_deck");
    stage->Back();
    EXPECT_TRUE(Opens(UserInformation) && !IsOpen(UserInformationTeamWindow))
        << "the back key closes both halves of the window at once";
    Press(UserInformation, "OnClickWisper");
    ASSERT_TRUE(Opens(ChatWindow)) << "the chat opens in front of the menus";
    Picture("whisper_to_a_friend");
    Type("chatInput", "Hello there!");
    stage->Get<UIInput>("chatInput").Submit();
    // Searches the texts of the messages on screen for a part, so other lines don't disturb it,
    // and waits up to 5 seconds because an answer takes time to arrive.
    const auto hears = [this](const char* text) {
        return Until([=, this] { return TextsSeen(*stage, "message").find(text) != std::string::npos; }, 5);
    };
    EXPECT_TRUE(hears("Hello there!"));
    EXPECT_TRUE(hears("Let's talk later.")) << "the friend is playing now";
    Picture("whisper_answered");
}

// Two different players are opened one after the other in the same windows, so anything left over
// from the first would show up in the second.
TEST_F(PlayingFriends, AProfileInWhichNoHeroMatchesTheFilterShowsNoHeroOfThePreviousProfile)
{
    const auto openHeroes = [this](std::size_t player) {
        Press(FriendWindow, "OnClickDetail", player);
        ASSERT_TRUE(Opens(UserInformation));
        Press(UserInformation, "OnClickCharacter");
        ASSERT_TRUE(Opens(UserInformationCharacter));
    };
    const auto hero = [] { return Texts(UserInformationCharacter, "characterNameLabel"); };
    OpenFromOthers("OnClickFriend", FriendWindow);
    Press(FriendWindow, "searchTab");
    openHeroes(0);
    const std::string first = hero();
    // The first profile must show a hero, or there would be nothing that could be left over.
    EXPECT_NE(first, "");
    // Two steps back, from the heroes to the profile and from there to the list, where the next
    // player can be chosen.
    stage->Back();
    ASSERT_TRUE(Opens(UserInformation));
    stage->Back();
    ASSERT_TRUE(Opens(FriendWindow));

    // The filter is set in the model directly, before the second profile opens, so that its list
    // is empty from the start.
    FriendModel::Get().characterFilter.NameFilter = "nobody is called that";
    openHeroes(1);
    EXPECT_EQ(hero(), "");
    EXPECT_FALSE(HasStats());
    // Confirming the filter window makes the cleared filter take effect. That a hero appears now
    // proves that the filter had emptied the list, and not a player without heroes.
    FriendModel::Get().characterFilter.NameFilter.clear();
    Press(UserInformationCharacter, "OnClickOpenFilterWindow");
    Tap("OnClickOk");
    Wait(1);
    EXPECT_NE(hero(), "");
    EXPECT_TRUE(HasStats());
}

TEST_F(PlayingFriends, TheirOwnProfileShowsTheirDecks)
{
    OpenFromOthers("OnClickProfile", UserInformation);
    Press(UserInformation, "OnClickColosseumDeck");
    ASSERT_TRUE(Opens(UserInformationTeamWindow));
    EXPECT_EQ(Texts(UserInformationTeamWindow, "nameLabel", 1), "Brenna") << "the first of their own deck";
}

TEST_F(PlayingFriends, InTheirProfileThePlayerChoosesALookAndACompanionForTheField)
{
    OpenFromOthers("OnClickProfile", UserInformation);
    // Both default sprites have to be visible at first; their disappearance is how the test later
    // recognizes that a choice was made.
    EXPECT_TRUE(stage->Shows("fieldAvatarSpriteDefault") && stage->Shows("fieldServantSpriteDefault"));
    Press(UserInformation, "OnClickFieldAvatarIcon");
    EXPECT_EQ(Read(), "Choose another look for the field?");
    ASSERT_TRUE(Opens(CharacterLibraryWindow));
    Press(CharacterLibraryWindow, "OnTapIcon", 1);
    EXPECT_EQ(Read(), "Walk the field as Edda?");
    ASSERT_TRUE(Opens(UserInformation));
    EXPECT_FALSE(stage->Shows("fieldAvatarSpriteDefault"));

    Press(UserInformation, "OnClickSelfChatIcon");
    EXPECT_EQ(Read(), "Choose a companion for the field?");
    ASSERT_TRUE(Opens(CharacterLibraryWindow));
    Press(CharacterLibraryWindow, "OnTapIcon");
    ASSERT_TRUE(Opens(CharacterRarityWindow));
    Picture("profile_companions");
    // The heroes' cells have no name of their own to tap here, so the first small cell below the
    // window is taken.
    stage->Tap(Ref(WindowManager::GetWindow(CharacterRarityWindow))->object.FirstBelow<UICharacterCellSmall>()->object);
    Tap("CommonDialog/foot/buttons/YES");
    ASSERT_TRUE(Opens(UserInformation));
    EXPECT_FALSE(stage->Shows("fieldServantSpriteDefault"));
    Picture("profile_looks");
    WindowManager::ShowFieldMenu();
    Wait(3);
    Picture("field_with_companion");
    // Reads the look and the companion together, so one comparison covers both choices.
    const auto figures = [] {
        return std::pair(
            UserInfoModel::Get().FieldDisplayCharacterSerial, UserInfoModel::Get().FieldDisplayServantSerial);
    };
    // Remembered before the area is sent again. Equal values afterwards show that the choice also
    // reached the world and isn't just a state of the client.
    const auto chosen = figures();
    world.SendArea(); // as after a battle
    ASSERT_TRUE(EntersAgain());
    EXPECT_EQ(figures(), chosen);
}

TEST_F(PlayingFriends, WhatAPlayerSaysIsShownOverTheirHead)
{
    // The messages carry Ilse's name but the object id of the player's own figure, so the balloon
    // appears over a figure that is sure to be in the field.
    const auto speaker = world.lastArea.self.displayinfo.blockobject.baseinformatin.objectid;
    const auto say = [&](const std::string& message) {
        world.area.Send(A2C_recv_chat_messsage{{{.chattype = enum_chattype::normal,
            .tolkerid = 77,
            .tolkername = "Ilse",
            .tolkerobjectid = speaker,
            .message = message}}});
    };
    // A stamp travels as a tag inside an ordinary message, so it takes the same path as the texts
    // below.
    say("</send_stamp$2$>");
    ASSERT_TRUE(Until([this] { return stage->Shows("balloonRoot/stampSprite"); }, 10));
    Picture("stamp_over_a_player");
    const auto& stamp = stage->Get<UISprite>("balloonRoot/stampSprite");
    // A visible sprite could still name a picture that its atlas lacks, so the name is looked up
    // too.
    EXPECT_TRUE(stamp.GetAtlas() && stamp.GetAtlas()->Find(stamp.SpriteName())) << stamp.SpriteName();

    const char* label = "balloonRoot/messageLabel";
    // The first text is cut after 48 characters. The second has 61 with its link tags but only 42
    // visible ones, and it stays whole, tags included. Of the third, only the text after the comma
    // inside the recruiting tag is shown; the number and the words behind the tag are dropped.
    const std::pair<std::string, std::string> spoken[] = {
        {"The bridge is open again. Shall we go to the coast together?",
            "The bridge is open again. Shall we go to the coa"},
        {"Meet me here: [url=1001,12]The stone wall[/url]. Bring a rod!",
            "Meet me here: [url=1001,12]The stone wall[/url]. Bring a rod!"},
        {"[guild_recruit]5,The Rovers look for members[/guild_recruit]Come!", "The Rovers look for members"},
    };
    for (const auto& [message, shown] : spoken) {
        say(message);
        // The same label shows one message after another, so its text is compared while waiting;
        // visibility alone could still belong to the message before.
        const auto isShown = [&] { return stage->Shows(label) && stage->Text(label) == shown; };
        EXPECT_TRUE(Until(isShown, 10)) << message;
    }
}

TEST_F(PlayingFriends, TheBackKeyClosesTheMailAndNotTheMenuBehindIt)
{
    OpenFromOthers("OnClickMail", MailMainWindow);
    // One press must close just the front window, which is why the menu is checked as well as the
    // mail.
    stage->Back();
    EXPECT_TRUE(Until([] { return !IsOpen(MailMainWindow); }, 3));
    EXPECT_TRUE(Opens(OthersPopupMenuWindow));
}

TEST_F(PlayingFriends, APlayerSendsAMailAndProtectsTheReplyFromDeletion)
{
    OpenFromOthers("OnClickFriend", FriendWindow);
    Press(FriendWindow, "searchTab");
    // The mail needs a friend as its receiver, so one is made first, with the same wait for the
    // request to be accepted.
    Press(FriendWindow, "OnClickRequest", 1);
    Press(FriendRequestWindow, "OnClickConfirm");
    Read();
    Wait(4);
    Press(FriendWindow, "OnClickClose");

    OpenFromOthers("OnClickMail", MailMainWindow);
    Press(MailMainWindow, "OnClickCreateTab");
    Press(MailMainWindow, "OnClickSelectDestination");
    Picture("mail_receivers");
    Press(MailUserInfoListWindow, "OnClickCell");
    Press(MailUserInfoListWindow, "OnClickOK");
    Type("titleInput", "To the coast");
    Type("contentInput", "The bridge is open again. Shall we go together?");
    Picture("mail_written");
    Press(MailMainWindow, "OnClickSend");
    // The question names the receiver, which confirms that the choice in the list of friends has
    // reached the mail.
    EXPECT_EQ(Read(), "Send this mail to Ilse?");
    Read();
    Press(MailMainWindow, "OnClickSendTab");
    EXPECT_EQ(Texts(MailMainWindow, "fromNameLabel"), "Ilse");
    Press(MailMainWindow, "OnClickReciveTab");
    // The reply is fetched by updating the received mails. Its title is the sent one with "Re: "
    // in front, so it can't be mistaken for another mail.
    Press(MailMainWindow, "OnClickUpdate");
    Picture("mail_received");
    EXPECT_EQ(Texts(MailMainWindow, "titleLabel"), "Re: To the coast");
    Press(MailMainWindow, "OnClickOpen");
    Press(MailMainWindow, "OnClickLock");
    Picture("mail_kept");
    Press(MailMainWindow, "OnClickDetailClose");
    // The lock is set in the opened mail but checked in the list after closing it, where exactly
    // one mail may carry the sign.
    EXPECT_EQ(Seen(MailMainWindow, "lockSprite").size(), 1u);
}

TEST_F(PlayingFriends, APictureForTheChatLooksTheSameOnItsButtonAsAfterItIsSent)
{
    constexpr int pictures = 8;
    UIChatWindow::OpenChatWindow();
    ASSERT_TRUE(Opens(ChatWindow));
    for (int number = 0; number < pictures; ++number) {
        // The choice of pictures is opened again in each round, before the next button is tapped.
        Press(ChatWindow, "OnClickEmojiButton");
        if (number == 0) Picture("chat_pictures");
        const std::string button = Format("UIChatStamp/{0}", number);
        std::string offered;
        // Joins the names of the sprites on the button. The comparison below is with single
        // sprites, so it expects the button to have one sprite with a name.
        for (const UISprite* sprite : stage->Find(button).Below<UISprite>()) offered += sprite->SpriteName();
        Tap(button);
        Wait(0.5f);
        const auto lines = WindowManager::GetWindow(ChatWindow)->object.Below<UIChatMessage>();
        // A tap sends the picture at once, so round 0 leaves one line and round 7 leaves eight.
        // The newest line is the last one.
        ASSERT_EQ(lines.size(), number + 1u);
        const auto shown = lines.back()->object.Below<UISprite>();
        // Exactly one sprite of the message must have the offered name; the others, such as its
        // frame, may differ.
        EXPECT_EQ(std::ranges::count(shown, offered, &UISprite::SpriteName), 1) << offered;
    }
}

} // namespace
} // namespace yondel
