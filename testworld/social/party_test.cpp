/*
 * Plays through parties in the field as a user would, by tapping buttons and reading labels, while
 * the test moves the other members directly in PartyWorld. The scenes cover leading a party,
 * joining a member's battle, accepting an invitation, leaving and searching, and following a link
 * in the chat. Since messages and windows take time to arrive, the steps wait for a state before
 * they rely on it, and several check the world's own record beside the screen.
 */
#include "social/chat/chat_log_model.h"
#include "social/chat/chat_markup.h"
#include "social/chat/ui_chat_category_tab.h"
#include "social/chat/ui_chat_message.h"
#include "social/party/field_party_info.h"
#include "social/party/field_party_model.h"
#include "testworld/field/area_world.h"
#include "testworld/field/objects_world.h"
#include "testworld/playing.h"
#include "testworld/social/guild_world.h"
#include "testworld/social/party_world.h"
#include "testworld/texts_seen.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

struct PlayingParties : Playing {
    PartyWorld& Parties() { return world.Piece<PartyWorld>(); }
    // Compares the joined name labels as one string, so the order counts as well as the names.
    bool Lists(const std::string& names)
    {
        return Until([&] { return TextsSeen(*stage, "characterNameLabel") == names; }, 10);
    }
    void Look(const std::string& picture)
    {
        Wait(0.6f);
        Picture(picture);
    }
};

TEST_F(PlayingParties, ALeaderFoundsAPartyInvitesAndRemovesAMember)
{
    world.Piece<ObjectsWorld>().hasTraveller = true;
    EnterField();
    Tap("OnClickFieldParty");
    ASSERT_TRUE(Lists("Mira"));
    Look("party_create");
    // Read while Mira is the only one listed, to be compared later with the first of several
    // levels.
    const std::string level = TextsSeen(*stage, "characterLvLabel");
    Tap("OnClickCreateParty");
    Tap("OnClickAddMember");
    EXPECT_EQ(Parties().PartyOf(PartyWorld::self).name, "Team-Mira");
    ASSERT_TRUE(Lists("Corin"));

    // Holds back Corin's answer, so that the invitation stays open long enough to be seen. It must
    // be switched on again before the second invitation, which expects him to join.
    Parties().acceptsByItself = false;
    Tap("OnClickInvite");
    Look("party_waiting");
    EXPECT_EQ(Read(), "Corin has not answered.");
    Parties().acceptsByItself = true;
    Tap("OnCliclTabInvite");
    Tap("OnClickInvite");
    EXPECT_EQ(Read(), "Corin has joined your party.");
    EXPECT_FALSE(stage->Shows("sendInviteNameLabel"));

    // Maro joins in the world without a tap, so the list can grow only if the client is told of
    // it.
    Parties().Join(Parties().PartyOf(PartyWorld::self).id, PartyWorld::maro);
    ASSERT_TRUE(Lists("Mira, Corin, Maro"));
    EXPECT_TRUE(TextsSeen(*stage, "characterLvLabel").starts_with(level + ", "));
    Look("party_management");
    Tap("OnClickTabOption");
    Look("party_options");
    Tap("OnClickTabManagement");
    Tap("OnClickRemoveMember");
    // No button is tapped between this question and Corin's disappearance: Read also has to
    // confirm what it reads.
    EXPECT_EQ(Read(), "Remove Corin from the party?");
    ASSERT_TRUE(Lists("Mira, Maro"));
    Tap("OnClickClose");
    Look("party_in_field");
    // Mira and Maro remain, so one other member is shown in the field and no second one. When Maro
    // leaves too, the first display must vanish.
    EXPECT_TRUE(stage->Shows("ptMembersObjs1") && !stage->Shows("ptMembersObjs2"));
    Parties().Leave(PartyWorld::maro);
    EXPECT_TRUE(Until([&] { return !stage->Shows("ptMembersObjs1"); }, 5));
}

TEST_F(PlayingParties, APlayerJoinsAPartyMembersBattleWithAChosenTeam)
{
    // Watching starts before the battle is announced; the reference lets the test see answers that
    // arrive later.
    const auto& answers = Watch<C2A_pop_encount_party_member>();
    EnterField();
    Parties().Invite(PartyWorld::travellersParty, PartyWorld::self);
    Tap("OnClickYes");
    // The client must know that it is in the party before the battle of a fellow member is pushed
    // to it.
    ASSERT_TRUE(Until([] { return FieldPartyModel::Get().isJoiningParty(); }, 10));
    world.area.Send(A2C_push_encount_party_member{PartyWorld::ilse, 7, 1});
    ASSERT_TRUE(Until([&] { return stage->Shows("DescriptionLabel"); }, 10));
    EXPECT_EQ(stage->Text("DescriptionLabel"), "Ilse has met an enemy. With which team do you join?");
    Look("party_battle");
    Tap("OnClickGoButton");
    ASSERT_TRUE(Until([&] { return !answers.empty(); }, 5));
    // The 7 is the battle's id from the pushed message, which the client has to send back with its
    // consent.
    EXPECT_EQ(std::tuple(answers[0].battleid, answers[0].res), std::tuple(7u, 1u));
    EXPECT_FALSE(stage->Shows("DescriptionLabel"));
}

TEST_F(PlayingParties, AnInvitedPlayerLeavesThePartyAndFindsItAgainInTheSearch)
{
    // Asks the world instead of the screen, to show that leaving and joining have reached the
    // other side.
    const auto isMember = [&] { return Parties().PartyOf(PartyWorld::self).id == PartyWorld::travellersParty; };
    // The guild and the area are set before entering, so that the labels for Mira further down
    // have known values.
    world.Piece<GuildWorld>().Join(GuildWorld::wanderers, PartyWorld::self);
    world.Piece<AreaWorld>().GoTo(2);
    EnterField();
    Parties().Invite(PartyWorld::travellersParty, PartyWorld::self);
    ASSERT_TRUE(Until([&] { return stage->Shows("recieveInviteLabel"); }, 10));
    EXPECT_EQ(stage->Text("recieveInviteLabel"), "Ilse invites you to a party.");
    Look("party_invitation");
    // The first invitation is left to lapse during this absence, so a second one is needed to
    // join.
    LeaveFor({60'000});
    Wait(1);
    EXPECT_FALSE(stage->Shows("recieveInviteLabel")) << "Ilse no longer waits";
    Parties().Invite(PartyWorld::travellersParty, PartyWorld::self);
    Tap("OnClickYes");
    ASSERT_TRUE(Until([] { return FieldPartyModel::Get().isJoiningParty(); }, 10));

    Tap("OnClickFieldParty");
    ASSERT_TRUE(Lists("Ilse, Mira"));
    // Guilds and places follow the order of the names: Ilse's come first, then Mira's.
    EXPECT_EQ(TextsSeen(*stage, "characterGuildNameLabel"), "Lantern Bearers, Merry Wanderers");
    EXPECT_EQ(TextsSeen(*stage, "blockNameLabel"), "Greenhollow Meadow, Misty Meadow");
    Look("party_member");
    Tap("OnClickMember");
    ASSERT_TRUE(Until([&] { return stage->Shows("UIUserInformation/OnClickFriend"); }, 5));
    Tap("UIUserInformation/OnClickFriend");
    Look("party_befriend");
    Tap("UIFriendRequestWindow/OnClickClose");
    Tap("UIUserInformation/OnClickClose");
    Tap("OnClickLeave");
    EXPECT_EQ(Read(), "Leave the party?");
    EXPECT_EQ(Read(), "You have left the party.");
    ASSERT_TRUE(Until(std::not_fn(isMember), 10));

    Tap("OnClickTabExplorer");
    // Ilse alone is listed now, as the party found by the search has lost Mira.
    ASSERT_TRUE(Lists("Ilse"));
    Look("party_search");
    Tap("OnClickOpenFilter");
    Look("party_filter");
    Tap("OnClickConfirmAndCloseFilter");
    Tap("OnClickJoin");
    EXPECT_EQ(Read(), "Join \"Herbalists\"?");
    EXPECT_EQ(Read(), "You have joined the party.");
    EXPECT_TRUE(Lists("Ilse, Mira") && isMember());
}

TEST_F(PlayingParties, APlayerJoinsAPartyThroughItsLinkInTheChat)
{
    EnterField();
    // Puts the message straight into the client's log, as if Ilse had written it; no chat server
    // takes part.
    ChatLogModel::GetChatLog().AddChatLog({.type = enum_chattype::normal,
        .accountId = PartyWorld::ilse,
        .nickName = "Ilse",
        .message =
            ChatMarkup::GetFieldPartyRecruitInputKey(PartyWorld::travellersParty, FieldPartyPurposeType::TYPE_3)});
    Tap("chatButton");
    Wait(0.5f);
    // Looks up the window at each use, because it is closed and opened again between the two
    // visits.
    const auto chat = [] { return Ref(WindowManager::GetWindow(WindowIndex::ChatWindow)); };
    stage->Tap(chat()->object.Below<UIChatCategoryToggleCell>().at(1)->object);
    // Returns nothing, as ASSERT_TRUE requires. A failed one leaves this lambda, not the whole
    // test.
    const auto followLink = [&] {
        ASSERT_TRUE(Until([&] { return chat()->object.FirstBelow<UIChatMessage>(); }, 5));
        chat()->object.FirstBelow<UIChatMessage>()->OnMessageLabel();
        ASSERT_TRUE(Until([&] { return stage->Shows("OnclickJoin"); }, 5));
    };
    followLink();
    Look("party_from_chat");
    EXPECT_EQ(stage->Text("partyNameLabel"), "Herbalists");
    // The two labels together read as one member, Ilse, out of four places.
    EXPECT_EQ(stage->Text("memberCountLabel") + stage->Text("memberMaxCountLabel"), "1/4");
    // Declining first shows that the link can be followed a second time.
    Tap("OnClickCancel");
    followLink(); // closing the party's window has opened the chat again
    Tap("OnclickJoin");
    EXPECT_EQ(Read(), "You have joined the party.");
    EXPECT_TRUE(Lists("Ilse, Mira"));
}

} // namespace
} // namespace yondel
