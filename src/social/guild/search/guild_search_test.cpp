/*
 * Plays through the guild search and the guild detail window as a player would: the tests tap
 * widgets, hand in server replies with Receive, and check labels, dialogs and the requests that
 * went out. The fixture opens the search page and exchanges the first messages, so each test
 * starts from there. Join makes the player a member, after which the window must change to the
 * guild's own pages, unless a reply is still awaited.
 */
#include "social/guild/guild_choices.h"
#include "social/guild/search/ui_guild_detail_window.h"
#include "social/guild/testing/guild_stage.h"
#include "social/guild/ui_guild_window.h"

#include "engine/text.h"
#include "engine/ui/ui_scroll_view.h"

namespace yondel {
namespace {

struct GuildSearchTest : GuildStage {
    GuildSearchTest()
    {
        Open<UIGuildWindow>().ToggleToSearch();
        Exchange();
    }
    // By default a guild has 1 of 10 members and therefore room. Guild(2, 0, 10) is a full one,
    // which the page treats differently.
    static guild_search_data_struct Guild(std::uint32_t id, std::uint32_t permit = 0, std::uint32_t members = 1)
    {
        return {{.guild_id = id, .guild_name = "G" + std::to_string(id), .member_num = members, .member_max = 10},
            {.permit = permit}};
    }
    // Repeats the nested guild's id at the top, because the cell draws the nested guild while its
    // buttons use the request's id.
    static guild_request_information_struct Request(std::uint32_t type, const guild_search_data_struct& guild)
    {
        return {.guild_id = guild.guild.guild_id, .accept_type = type, .guild_data = guild};
    }
    std::string Names() { return Texts("guildNameLabel"); }
};

TEST_F(GuildSearchTest, PagedSearchResultsLeaveOutThePlayersGuildAndAppearOnlyOnTheirTab)
{
    Data().Settings({{"GUILD_ONE_DRAW_SEARCH_LIST_NUM", "12"}});
    Join({Member(me, "Me")});
    Open<UIGuildWindow>().ToggleToSearch();
    // This type of reply takes its page size from the setting for recommendations, not from the
    // one set to 12 above.
    Receive(A2C_response_search_guild{{{Guild(1), Guild(ownGuild), Guild(2)}}});
    EXPECT_EQ(Names(), "G1, G2") << "without a page size all guilds are shown";
    EXPECT_FALSE(Shows("joinButton"));

    A2C_response_search_guild_by_name found;
    // Fourteen guilds against a page of 12: the first page ends with G22 and an extra row that
    // shows addDrawWindow, and the second adds G23 and G24 and drops that row.
    for (std::uint32_t id = 11; id <= 24; ++id) found.guild_list.search_list.push_back(Guild(id));
    Receive(found);
    const auto scrollDown = [this] {
        Find("uiTable").Above<UIScrollView>()->SetDragAmount(0, 1);
        Frames(2);
    };
    scrollDown();
    EXPECT_TRUE(Names().ends_with("G22") && Shows("addDrawWindow")) << Names();
    // Outlasts the 0.1 seconds that OnReachedEnd waits before it adds the next page.
    Seconds(0.5f);
    scrollDown();
    EXPECT_TRUE(Names().ends_with("G24") && !Shows("addDrawWindow"));

    Tap("inviteTab");
    // The guilds arrive while the invitations are open, so they may be stored for the search tab
    // but not drawn here.
    Receive(found);
    EXPECT_EQ(Names(), "");
}

TEST_F(GuildSearchTest, JoiningAnOpenGuildNeedsNoApprovalAndAFailureIsExplained)
{
    const auto& sent = Watch<C2A_request_guild_aplly>();
    Receive(A2C_response_search_guild{{{Guild(ownGuild, enum_guild_permit::disable)}}});
    // The same button is tapped three times, so each failure has to enable it again. Success comes
    // last, because the player joins after it.
    for (const auto& [result, key] : {std::pair(full, "DIC_GUILD_MEMBAR_FULL_NOT_JOIN"),
             {refused, "DIC_GUILD_DIALOG_SEND_FREE_APPLY_NG"}, {0, "DIC_GUILD_DIALOG_SEND_FREE_APPLY_OK"}}) {
        Tap("joinButton");
        // Read also confirms the dialog whose text it returns: there is no other tap, yet the
        // request must go out.
        EXPECT_EQ(Read(), "DIC_GUILD_DIALOG_SEND_FREE_APPLY_CONFIRM");
        Receive(A2C_guild_aplly_result{result});
        EXPECT_EQ(Read(), key);
    }
    ASSERT_EQ(sent.size(), 3u);
    EXPECT_EQ(std::pair(sent[2].guild_id, sent[2].flag), std::pair(ownGuild, 0u));
    Join({Member(me, "Me")});
    EXPECT_TRUE(Shows("bbsTab") && Shows("GuildNameLabel"));
}

TEST_F(GuildSearchTest, APlayerAcceptedDuringASearchSeesTheGuildsPages)
{
    Join({Member(me, "Me")});
    EXPECT_TRUE(Shows("bbsTab") && Shows("GuildNameLabel"));
}

TEST_F(GuildSearchTest, AMissingReplyDelaysTheGuildsPagesOnlyUntilTheTimeout)
{
    Receive(A2C_response_search_guild{{{Guild(ownGuild, enum_guild_permit::disable)}}});
    Tap("joinButton");
    Read();
    // The application has no reply yet, so the window must hold back the guild's pages although
    // the player is already a member.
    Join({Member(me, "Me")});
    EXPECT_FALSE(Shows("bbsTab"));
    // Passes the timeout of the awaited reply, after which the pages must appear without it.
    Seconds(31);
    EXPECT_TRUE(Shows("bbsTab") && Shows("GuildNameLabel"));
}

TEST_F(GuildSearchTest, EachTabShowsItsListEvenAfterQuickTaps)
{
    Receive(A2C_response_search_guild{{{Guild(1)}}});
    Receive(A2C_get_guild_request_data{{Request(application, Guild(2))}});
    // The tabs follow each other after 0.3 seconds, and no list may leave its rows on the next
    // tab. The empty invitations in the middle would show such a leftover.
    for (const auto& [tab, names] : {std::pair("applyTab", "G2"), {"inviteTab", ""}, {"foundTab", "G1"}}) {
        const Vec2 place = PointOn(Find(tab));
        Down(place);
        Up(place);
        Seconds(0.3f);
        EXPECT_EQ(Names(), names);
    }
}

TEST_F(GuildSearchTest, ApplicationsToFullGuildsAreWithdrawnOnceWithoutADialog)
{
    const auto& sent = Watch<C2A_request_guild_aplly>();
    // Guild 1 has room, while guilds 2 and 3 are full with 10 of 10 members.
    const auto open = Request(application, Guild(1)), second = Request(application, Guild(3, 0, 10));
    Receive(A2C_get_guild_request_data{{open, Request(application, Guild(2, 0, 10)), second}});
    Tap("applyTab");
    // The first reply still lists guild 3, whose withdrawal is already under way. Drawing the list
    // again must not send it a second time.
    Receive(A2C_guild_aplly_result{0, 1, {open, second}});
    Receive(A2C_guild_aplly_result{0, 1, {open}});
    EXPECT_EQ(Names(), "G1");
    EXPECT_EQ(sent.size(), 2u);
    EXPECT_EQ(Read(), "");
    // Both automatic withdrawals have been answered by now, so this one, which the player asks
    // for, must get its dialog again.
    Tap("OnClickApplyDeny");
    Read();
    EXPECT_EQ(std::pair(sent.back().guild_id, sent.back().flag), std::pair(1u, 1u));
    Receive(A2C_guild_aplly_result{0, 1});
    EXPECT_EQ(Read(), "DIC_GUILD_DIALOG_CANCEL_APPLY_OK");
    EXPECT_EQ(Names(), "");
}

TEST_F(GuildSearchTest, AnInvitationToAGuildThatHasFilledUpIsDeclinedAutomatically)
{
    const auto& sent = Watch<C2A_request_guild_agree>();
    Tap("inviteTab");
    Receive(A2C_guild_invite_receive{2, {Request(invitation, Guild(2)), Request(invitation, Guild(ownGuild))}});
    Tap("OnClickInviteApply");
    Read();
    // The player's acceptance fails because the guild is full, which must make the program decline
    // this invitation by itself.
    Receive(A2C_guild_agree_result{2, full, 0});
    EXPECT_EQ(Read(), "DIC_GUILD_MEMBAR_FULL_NOT_JOIN");
    // Answers that automatic refusal, which has to stay without a dialog.
    Receive(A2C_guild_agree_result{2, 0, 1});
    EXPECT_EQ(Read(), "");
    ASSERT_EQ(sent.size(), 2u);
    // Flag 0 is the player's acceptance, and flag 1 the refusal that followed for the same guild
    // 2.
    EXPECT_EQ(std::tuple(sent[0].flag, sent[1].guild_id, sent[1].flag), std::tuple(0u, 2u, 1u));
    EXPECT_EQ(Names(), "G7");
    Receive(A2C_guild_agree_result{ownGuild, 0, 0});
    EXPECT_EQ(Read(), "DIC_GUILD_DIALOG_APPROVE_INVITE_OK");
    Join({Member(me, "Me")});
    EXPECT_TRUE(Shows("bbsTab"));
}

TEST_F(GuildSearchTest, TheWordsOfAnInvitationCanBeRead)
{
    constexpr int longest = 100; // as the invitation's input allows
    auto request = Request(invitation, Guild(2));
    Tap("inviteTab");
    // Words with spaces and wide characters without them break into lines differently, and both
    // must fit without a font smaller than 18.
    for (const std::string_view words : {"a little ", "仲"}) {
        // The loop can pass the limit: the nine characters of the first text reach 108 after
        // twelve rounds, while the single character stops at exactly 100.
        request.comment.clear();
        while (Utf16Length(request.comment) < longest) request.comment += words;
        Receive(A2C_guild_invite_receive{1, {request}});
        Frames(2);
        EXPECT_GE(Get<UILabel>("messageContent").Layout().FontSize(), 18) << words;
    }
}

TEST_F(GuildSearchTest, AMemberCanDeclineOneInvitationAndTheOthersStayListed)
{
    Join({Member(me, "Me")});
    // A member's window shows the guild's own pages first, so the search has to be opened before
    // its tabs can be tapped.
    Tap("searchTab");
    Tap("inviteTab");
    Receive(A2C_guild_invite_receive{2, {Request(invitation, Guild(2)), Request(invitation, Guild(3))}});
    Tap("OnClickInviteDeny");
    Read();
    Receive(A2C_guild_agree_result{2, 0, 1});
    EXPECT_EQ(Read(), "DIC_GUILD_DIALOG_DENY_INVITE_OK");
    EXPECT_EQ(Names(), "G3");
}

TEST_F(GuildSearchTest, SearchConditionsAreSentAndCancellingRestoresTheFormerChoices)
{
    const auto& sent = Watch<C2A_request_search_guild_by_detail>();
    Tap("OnClickDetailedSearch");
    Type("LevelMinInput", "-3");
    Type("MemberNumMaxInput", "20");
    Tap("permitChoices/choiceButtons0");
    Tap("OnClickOk");
    Tap("OnClickDetailedSearch");
    // This choice is made during the visit that ends with OnClickClose, so it must not reach the
    // second request.
    Tap("styleChoices/choiceButtons2");
    Tap("UIGuildDetailedSearchWindow/OnClickClose");
    Tap("OnClickDetailedSearch");
    Tap("OnClickOk");
    ASSERT_EQ(sent.size(), 2u);
    const auto& conditions = sent[1].searchdetail;
    // "-3" isn't an unsigned number and is sent as 0, as is the maximum that was left alone.
    EXPECT_EQ(conditions.guildlevelrange, (std::vector{0u, 0u}));
    EXPECT_EQ(conditions.memberrange, (std::vector{0u, 20u}));
    // The permit was confirmed with OnClickOk and outlives the cancelled visit, while the style
    // chosen in that visit is back to none, which is sent as 0.
    EXPECT_EQ(std::pair(conditions.permittype, conditions.playstyle), std::pair(2u, 0u));
}

TEST_F(GuildSearchTest, TheDetailWindowClearsTheGuildShownBeforeAndDisablesJoiningUntilTheTutorialIsDone)
{
    UIGuildDetailWindow::Show(2);
    Exchange();
    Receive(A2C_get_guild_data_by_id{Guild(2).guild});
    EXPECT_EQ(Names(), "G2");
    EXPECT_FALSE(IsEnabled("joinButton"));
    Tap("OnClickClose");
    UIGuildDetailWindow::Show(3);
    Exchange();
    // No reply for guild 3 has come yet, so a dash must stand here and not the G2 of the first
    // visit.
    EXPECT_EQ(Names(), "-");
    EXPECT_FALSE(Shows("joinButton"));
}

TEST_F(GuildSearchTest, AGuildJoinedBehindAnotherWindowIsShownWhenThatWindowCloses)
{
    server.On<C2A_request_get_guild_history>([this](const auto&) {
        server.Send(A2C_request_get_guild_history{{{{.keyword = {"Welcome"}, .type = enum_guild_log_type::comment}}}});
    });
    UIGuildDetailWindow::Show(ownGuild);
    Exchange();
    // The guild window is hidden behind the detail window at this point, so it has to catch up
    // with the membership when it appears again.
    Join({Member(me, "Me")});
    Exchange();
    Tap("OnClickClose");
    Exchange();
    EXPECT_EQ(Text("GuildNameLabel"), "Wolves");
    EXPECT_EQ(Texts("commentLabel"), "Welcome");
}

} // namespace
} // namespace yondel
