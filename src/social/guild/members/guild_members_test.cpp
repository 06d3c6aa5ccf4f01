/*
 * Plays through the guild's member pages as a player would: the tests tap and type by widget name,
 * pass in server replies with Receive, and check dialogs, listed names and the requests collected
 * by Watch. Join sets who is in the guild and with which rank, which decides what the pages allow.
 * Manage leads to the maintenance tab of the guild window, while List opens the member window for
 * one kind of list and returns the names in it.
 */
#include "items/icons/ui_item_data_icon.h"
#include "protocol/quests.h"
#include "social/guild/members/ui_guild_invite_dialog.h"
#include "social/guild/members/ui_guild_maintenance.h"
#include "social/guild/members/ui_guild_member_window.h"
#include "social/guild/members/ui_guild_request_window.h"
#include "social/guild/testing/guild_stage.h"
#include "social/guild/ui_guild_window.h"

#include "engine/ui/ui_popup_list.h"

namespace yondel {
namespace {

using CellType = UIGuildMemberCell::CellType;

struct GuildMembersTest : GuildStage {
    void Manage()
    {
        Open<UIGuildWindow>();
        Tap("maintenanceTab");
    }
    std::string List(CellType type)
    {
        Open<UIGuildMemberWindow>().Setup(type);
        Frames(2);
        return Names();
    }
    std::string Names() { return Texts("memberNameLabel"); }
};

TEST_F(GuildMembersTest, FoundingAGuildNeedsANameAndARefusalKeepsWhatThePlayerHasEntered)
{
    const auto& sent = Watch<C2A_request_guild_create>();
    Manage();
    Tap("ConfirmButton");
    EXPECT_EQ(Read(), "DIC_AVATAR_SETUP_NAME_INPUT_IS_EMPTY_DIALOG");
    Type("guildNameInput", "Grey Wolves");
    Tap("permitChoices/choiceButtons2");
    Tap("needLevelChoices/choiceButtons3");
    // Result 36 must lead to the text about a name already in use, the other refusal to the
    // general one.
    for (const auto& [result, key] :
        {std::pair(36u, "DIC_GUILD_DIALOG_CREATE_SAME_NAME_NG"), {refused, "DIC_GUILD_DIALOG_CREATE_NG"}}) {
        Tap("ConfirmButton");
        Read();
        Receive(A2C_guild_create_result{result});
        EXPECT_EQ(Read(), key);
    }
    // Name and choices were entered once, before the first refusal, so the second request shows
    // that the form kept them. The space is dropped on the way: "Grey Wolves" is sent as
    // "GreyWolves".
    ASSERT_EQ(sent.size(), 2u);
    EXPECT_EQ(std::tuple(sent[1].guildname, sent[1].setting.permit, sent[1].setting.need_level),
        std::tuple("GreyWolves", 1u, 3u));
}

TEST_F(GuildMembersTest, TheRankDecidesWhoMaySaveSettingsLeaveOrDissolveTheGuild)
{
    const auto& updates = Watch<C2A_request_guild_setting_update>();
    // Each row holds the player's rank, the button to tap and the dialog that must follow. The
    // first four rows are stopped by the rank or by the second member; the last one gets as far as
    // the question.
    const struct {
        std::uint32_t rank;
        const char *button, *key;
    } cases[] = {{ace, "ConfirmButton", "DIC_GUILD_DIALOG_ONLY_MASTER_AND_SUBMASTER"},
        {subMaster, "MasterChangeButton", "DIC_GUILD_DIALOG_ONLY_MASTER"},
        {master, "SecessionButton", "DIC_GUILD_DIALOG_NOT_SECESSION"},
        {master, "DissolutionButton", "DIC_GUILD_DIALOG_NOT_DISSOLUTION"},
        {subMaster, "ConfirmButton", "DIC_GUILD_DIALOG_UPDATE_CONFIRM"}};
    for (const auto& one : cases) {
        Join({Member(me, "Me", one.rank), Member(2, "Ann")});
        Receive(A2C_get_guild_setting_data{{.permit = 1, .style = 3, .comment = "Howl", .flag_id = 4}});
        Manage();
        Tap(one.button);
        // Read also accepts a question: the last row sends its request without a further tap.
        EXPECT_EQ(Read(), one.key);
        Tap("infoTab");
    }
    // ConfirmButton is tapped by the ace and by the sub-master, but only the sub-master's tap may
    // lead to a request.
    ASSERT_EQ(updates.size(), 1u);
    // Nobody has touched the form, so the request must carry the same values that the server sent.
    const auto& setting = updates[0].setting;
    EXPECT_EQ(
        std::tuple(setting.permit, setting.style, setting.comment, setting.flag_id), std::tuple(1u, 3u, "Howl", 4u));

    // The player is still the sub-master of the last row and may leave. The first round is
    // refused, which keeps the membership and lets the second round ask again.
    Manage();
    for (const auto& [result, key] :
        {std::pair(inEnigma, "DIC_GUILD_DIALOG_UNLEAVABLE_DURING_ENIGMA"), {0, "DIC_GUILD_DIALOG_SELF_LEAVE_OK"}}) {
        Tap("SecessionButton");
        Read();
        // This success must not use up isSelfLeave, or the player's own reply after it would go
        // untold.
        Receive(A2C_guild_member_leave_result{2, 0});
        EXPECT_EQ(Read(), "") << "another member has left";
        Receive(A2C_guild_member_leave_result{me, result});
        EXPECT_EQ(Read(), key);
    }
    EXPECT_FALSE(model.IsBelongingGuild() || Shows("bbsTab"));

    const auto& dissolutions = Watch<C2A_request_guild_dissolution>();
    // With a single member the check for more than one no longer stops the master, unlike in the
    // table above.
    Join({Member(me, "Me", master)});
    Manage();
    Tap("DissolutionButton");
    Read();
    Receive(A2C_request_guild_dissolution_result{});
    EXPECT_EQ(Read(), "DIC_GUILD_DIALOG_DISSOLUTION_OK");
    EXPECT_TRUE(dissolutions.size() == 1 && Shows("notJoinRoot"));
}

TEST_F(GuildMembersTest, ChangesMadeAfterSavingTheSettingsSurviveTheReply)
{
    Join({Member(me, "Me", master)});
    Manage();
    const auto& updates = Watch<C2A_request_guild_setting_update>();
    Type("guildCommentInput", "Howl");
    Tap("ConfirmButton");
    Read();
    ASSERT_EQ(updates.size(), 1u);
    // The request holds "Howl" while the form now says "Howl!". The reply repeats what was sent,
    // and showing that would undo the later edit.
    Type("guildCommentInput", "Howl!");
    Receive(A2C_guild_setting_update{updates[0].setting});
    EXPECT_EQ(Read(), "DIC_GUILD_DIALOG_UPDATE_OK");
    EXPECT_EQ(Get<UIInput>("guildCommentInput").Value(), "Howl!");
}

TEST_F(GuildMembersTest, AnExpelledPlayerSeesThePageForNonMembersWhateverWasOpen)
{
    // The empty name stays on the maintenance tab; the other two buttons open a window that must
    // be gone afterwards.
    for (const char* button : {"", "MemberButton", "OnClickRequest"}) {
        SCOPED_TRACE(button);
        Join({Member(me, "Me", subMaster), Member(2, "Ann")});
        Manage();
        if (*button) Tap(button);
        // Guild data without content tells the client that the player no longer belongs to a
        // guild.
        Receive(A2C_get_guild_all_data{});
        Frames(2);
        EXPECT_TRUE(Shows("notJoinRoot"));
        EXPECT_FALSE(Shows("SecessionButton") || WindowManager::IsActiveWindow(WindowIndex::GuildMemberWindow) ||
                     WindowManager::IsActiveWindow(WindowIndex::GuildRequestWindow));
    }
}

TEST_F(GuildMembersTest, OnlyEligibleMembersAreListedForANewRankOrAsTheNextMaster)
{
    Data().Settings({{"GUILD_MASTER_RELEGATION_DAY_NUM", "3"}});
    Members members{Member(2, "Ann", master), Member(me, "Me", subMaster), Member(3, "Bob"), Member(4, "Cy", ace)};
    // Three days are 72 hours: Bob, seen 71 hours ago, can still become master, while Cy at
    // exactly 72 hours can't.
    members[2].last_login.time = now - 71 * hour;
    members[3].last_login.time = now - 72 * hour;
    members[2].help_count = 9;
    Join(members);
    // Neither the master nor the player is offered for a new rank.
    EXPECT_EQ(List(CellType::MemberMaintenance), "Bob, Cy");
    EXPECT_EQ(List(CellType::MasterChange), "Bob");
    List(CellType::Member);
    // Bob's help_count of 9 puts him first in this order, and the others stay as they were.
    Get<UIPopupList>("sortList").SetValue(GuildModel::GetSortPopupListLabels()[2]);
    EXPECT_EQ(Names(), "Bob, Ann, Me, Cy");
    // Opening the list again drops the order that the player had chosen.
    EXPECT_EQ(List(CellType::Member), "Ann, Me, Bob, Cy");
}

TEST_F(GuildMembersTest, ATapOnAMemberWhoHasJustMovedUnderTheFingerDoesNotTransferTheGuild)
{
    Data().Settings({{"GUILD_MASTER_RELEGATION_DAY_NUM", "3"}});
    Members members{Member(me, "Me", master), Member(3, "Bob"), Member(4, "Cy")};
    for (auto& member : members) member.last_login.time = now;
    Join(members);
    EXPECT_EQ(List(CellType::MasterChange), "Bob, Cy");
    // The point is taken while Bob's row is there. Once he is gone, Cy's row lies under it.
    const Vec2 button = PointOn(Find("OnClickMasterChange"));
    members.erase(members.begin() + 1);
    Join(members);
    EXPECT_EQ(Names(), "Cy");
    // The first tap comes right after the rows have moved and must do nothing. A second later the
    // same tap opens the question.
    for (const char* question : {"", "DIC_GUILD_DIALOG_MASTER_CHANGE_CONFIRM"}) {
        Down(button);
        Up(button);
        Frames(2);
        EXPECT_EQ(DialogKey(), question);
        Seconds(1);
    }
}

TEST_F(GuildMembersTest, ANewSubMasterNeedsAFreePositionAndIsConfirmedAfterTheServersReply)
{
    const auto& ranks = Watch<C2A_request_guild_member_auth_update>();
    // Bob holds the only position, so Ann's promotion is refused until he has become an ace.
    Data().Settings({{"GUILD_SUBMASTER_LIMIT", "1"}});
    Join({Member(me, "Me", master), Member(2, "Ann"), Member(3, "Bob", subMaster)});
    List(CellType::MemberMaintenance);
    Tap("OnClickAuthLevelUpdate");
    Tap("AuthLevelSubMasterToggle");
    Tap("changeRankButton");
    EXPECT_EQ(Read(), "DIC_GUILD_DIALOG_SUBMASTER_FULL");
    Receive(A2C_guild_member_auth_update{3, ace});
    Tap("changeRankButton");
    // This changes Bob's rank, not Ann's. She still lacks the rank asked for, so the result must
    // stay hidden.
    Receive(A2C_guild_member_auth_update{3, 0});
    ASSERT_EQ(ranks.size(), 1u);
    EXPECT_EQ(std::pair(ranks[0].account_id, ranks[0].authlevel), std::pair(2u, subMaster));
    EXPECT_FALSE(Shows("ResultContainer"));
    Receive(A2C_guild_member_auth_update{2, subMaster});
    Tap("resultOkButton");

    const auto& expelled = Watch<C2A_request_guild_leave>();
    // A text with a placeholder shows which name is put in, which the key alone wouldn't.
    Data().Set(&YondelDatabase::StringTable, {{"DIC_GUILD_DIALOG_LEAVE_OK", "{0} is out"}});
    Tap("OnClickExpulsion");
    Tap("expelButton");
    Receive(A2C_guild_member_leave_result{expelled.at(0).account_id, 0});
    // Ann is no longer in the list by now; her name comes from LeaveMemberName, which the dialog
    // set before it sent the request.
    EXPECT_EQ(DialogText(), "Ann is out");
    EXPECT_EQ(Names(), "Bob");
}

TEST_F(GuildMembersTest, OnlyTheMasterAppointsSubMasters)
{
    const auto& ranks = Watch<C2A_request_guild_member_auth_update>();
    Join({Member(me, "Me", subMaster), Member(2, "Ann", ace)});
    List(CellType::MemberMaintenance);
    Tap("OnClickAuthLevelUpdate");
    // SetUp disables the toggle's collider for everyone but the master, so there is nothing to
    // tap.
    EXPECT_THROW(Tap("AuthLevelSubMasterToggle"), Error);
    Tap("AuthLevelRank1Toggle");
    Tap("changeRankButton");
    EXPECT_EQ(ranks.at(0).authlevel, 0u);
}

TEST_F(GuildMembersTest, ClosingTheListOfRequestsReturnsToTheGuildSettings)
{
    Join({Member(me, "Me", master)});
    Open<UIGuildMaintenanceWindow>().Setup();
    Tap("OnClickRequest");
    EXPECT_FALSE(Shows("fixedNameLabel"));
    Tap("OnClickClose");
    EXPECT_EQ(Text("fixedNameLabel"), "Wolves");
    // A refusal closes the window as well, because OnDissolutionResult raises the close action for
    // every result.
    Receive(A2C_request_guild_dissolution_result{inEnigma});
    EXPECT_EQ(Read(), "DIC_GUILD_DIALOG_UNDISSOLVABLE_DURING_ENIGMA");
    EXPECT_FALSE(Shows("fixedNameLabel"));
}

TEST_F(GuildMembersTest, AFoundPlayerCanBeInvitedAndTheInvitationWithdrawn)
{
    const auto& searches = Watch<C2A_request_search_player_account_name>();
    const auto& invites = Watch<C2A_request_guild_invite>();
    Join({Member(me, "Me")});
    auto& window = Open<UIGuildRequestWindow>();
    window.Setup();
    EXPECT_FALSE(IsEnabled("playerSearchButton"));
    // The window stays open while the rank changes, and the search must become usable without a
    // new Setup.
    Join({Member(me, "Me", ace)});
    Type("playerNameInput", "  ");
    Tap("playerSearchButton");
    EXPECT_EQ(Read(), "DIC_GUILD_DIALOG_INVITE_NAME_INPUT_PLACEHOLDER");
    // Outer spaces are cut, so " Dee " is searched as "Dee", and the two spaces above counted as
    // no name.
    Type("playerNameInput", " Dee ");
    Tap("playerSearchButton");
    EXPECT_EQ(searches.at(0).account_name, "Dee");
    Receive(A2C_request_search_player{});
    EXPECT_EQ(Read(), "DIC_FRIEND_SEARCH_NOT_FOUND");

    const A2C_request_search_player found{0, {{.account_id = 5, .account_name = "Dee"}}};
    Receive(found);
    Tap("InviteButton");
    Type("commentInput", "Come");
    Tap("OnClickSend");
    // A flag of 0 sends an invitation; the withdrawal further down sends 1.
    EXPECT_EQ(std::tuple(invites.at(0).account_id, invites[0].name, invites[0].comment, invites[0].flag),
        std::tuple(5u, "Dee", "Come", 0u));
    Receive(A2C_guild_invite_result{5, 0, 0});
    EXPECT_EQ(Read(), "DIC_GUILD_DIALOG_SEND_INVITE_OK");
    Receive(
        A2C_get_guild_request_all_data{{{{.accept_account_id = 5, .account_name = "Dee", .accept_type = invitation}}}});
    // The server's list now holds an invitation for this player, so a second one can't be sent.
    EXPECT_FALSE(IsEnabled("InviteButton"));

    Tap("applyTab");
    Receive(found);
    EXPECT_EQ(Names(), "") << "the late answer belongs to another tab";
    Tap("inviteTab");
    Tap("OnClickInviteCnacel");
    Read();
    EXPECT_EQ(invites.at(1).flag, 1u);
    Receive(A2C_guild_invite_result{5, 0, 1});
    EXPECT_EQ(Read(), "DIC_GUILD_DIALOG_CANCEL_INVITE_OK");
    EXPECT_EQ(Names(), "");
}

TEST_F(GuildMembersTest, ARefusedInvitationIsToldOnceWhereverThePlayerHasSentIt)
{
    Join({Member(me, "Me", ace)});
    // The same refusal arrives first without and then with the request window, which must not add
    // a dialog of its own.
    for (const bool isRequestWindowOpen : {false, true}) {
        if (isRequestWindowOpen) Open<UIGuildRequestWindow>().Setup();
        UIGuildInviteDialog::Ask(target_field_player_information_struct{.player_info = {.account_id = 5}});
        Frames(2);
        Tap("OnClickSend");
        Receive(A2C_guild_invite_result{5, full, 0});
        EXPECT_EQ(Read(), "DIC_GUILD_DIALOG_SEND_INVITE_NG");
        // An empty second Read proves that there was just one dialog.
        EXPECT_EQ(Read(), "");
    }
}

} // namespace
} // namespace yondel
