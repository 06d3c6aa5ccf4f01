/*
 * Plays the guild features through the client's windows and checks what the player can read there.
 * The fixture adds guild steps to PlayingMode; its tests tap buttons, GuildWorld answers the
 * requests that follow, and the tests compare labels, client models and watched requests with what
 * should have happened. Many expected numbers come from GuildWorld: its starting members, its 10
 * points for a stamp and its 5 for a given item. Some of its answers are delayed, so a number of
 * checks poll with a time limit or wait first.
 */
#include "items/icons/ui_item_data_icon.h"
#include "items/spending/gold_cost.h"
#include "masterdata/helpers/string_table_helper.h"
#include "menus/guide/guide_conditions.h"
#include "player/user_flag_keys.h"
#include "player/user_flag_model.h"
#include "player/user_info_model.h"
#include "protocol/quests.h"
#include "protocol/social.h"
#include "social/guild/guild_model.h"
#include "social/guild/support/ui_guild_item_support_filter_window.h"
#include "social/party/field_party_model.h"
#include "testworld/clock.h"
#include "testworld/items/purse.h"
#include "testworld/memory.h"
#include "testworld/menus/rewards_world.h"
#include "testworld/modes/playing_mode.h"
#include "testworld/social/feed_world.h"
#include "testworld/social/guild_world.h"
#include "testworld/texts_seen.h"
#include "ui/widget/badge.h"

#include "engine/ui/ui_button.h"
#include "engine/ui/ui_input.h"
#include "engine/ui/ui_popup_list.h"

namespace yondel {
namespace {

using enum WindowIndex;

// Steps shared by the guild tests. Guilds() gives direct access to the simulated guilds, so a test
// can prepare or inspect the server's side without going through the windows.
struct PlayingGuilds : PlayingMode {
    GuildWorld& Guilds() { return world.Piece<GuildWorld>(); }
    void OpenGuild()
    {
        Tap("OnClickGameMenu");
        Wait(1);
        Tap("OnClickGuild");
        ASSERT_TRUE(Opens(GuildWindow));
    }
    // Joins the Lantern Bearers before the window opens, so that the window starts with a member's
    // tabs. The join also adds a support request from the guild's first member, which the tests
    // about support rely on.
    void OpenAsMember(std::uint32_t rank = 0)
    {
        Guilds().Join(GuildWorld::lanterns, GuildWorld::self, rank);
        OpenGuild();
    }
    // Taps, then lets 0.8 pass so that the reaction to the tap has time to finish before the next
    // step or the picture. Without a picture name nothing is captured; otherwise "manage" becomes
    // "guild_manage".
    void Go(const std::string& name, const std::string& picture = "")
    {
        Tap(name);
        Wait(0.8f);
        if (!picture.empty()) Picture("guild_" + picture);
    }
    void Leave(WindowIndex window) { Press(window, "OnClickClose"); }
    // Sets the input's value directly instead of simulating single key strokes.
    void Type(const char* field, const char* text) { stage->Get<UIInput>(field).SetValue(text); }
    bool IsEnabled(const char* button) { return stage->Get<UIButton>(button).Enabled(); }
    // Searches the whole stage, unlike Texts, which the tests call with one window.
    std::string All(const char* name) { return TextsSeen(*stage, name); }
    // Polls until the text appears somewhere in the labels of that name, because messages and
    // board entries may arrive after the tap that causes them. It looks for a part of the text, so
    // other labels with the same name do no harm.
    bool Tells(const char* name, const std::string& text)
    {
        return Until([&] { return All(name).find(text) != std::string::npos; }, 10);
    }
};

TEST_F(PlayingGuilds, AGuildsFounderAcceptsAMemberGivesThemItemsAndMakesThemMaster)
{
    // Four leaves allow a gift of three with one left over, which is checked after the gift.
    world.Piece<Purse>().Set(GuildWorld::leaf, 4);
    OpenGuild();
    // Without a guild, the tabs meant for members must be hidden. Shows("bbsTab") later serves as
    // the sign that the player has become a member.
    EXPECT_FALSE(stage->Shows("bbsTab") || stage->Shows("privilegeTab") || stage->Shows("historyTab"));
    Picture("guild_none");
    Go("maintenanceTab");
    Type("guildNameInput", "Leaflings");
    Go("GuildFlagButton", "flags");
    // The index starts at 0, so 1 picks the second flag, whose flag_id is expected to be 2 below.
    Press(GuildFlagWindow, "OnClickFlag", 1);
    Picture("guild_create");
    Tap("ConfirmButton");
    // Two messages come one after the other: the first Read takes the question, the second the
    // result that follows from confirming it.
    EXPECT_EQ(Read(), "Create this guild?");
    EXPECT_EQ(Read(), "Your guild has been founded.");
    ASSERT_TRUE(Shows("bbsTab"));
    EXPECT_EQ(stage->Text("GuildNameLabel"), "Leaflings");
    EXPECT_EQ(Guilds().GuildOf(GuildWorld::self)->setting.flag_id, 2u);

    // GuildWorld::Found plans Corin's application instead of adding it at once, so the client's
    // count has to be polled.
    ASSERT_TRUE(Until([] { return GuildModel::GetNewGuildRequestNum() == 1; }, 10));
    // Opens another window and closes it again, to check that the badge survives the return to the
    // guild's window. A badge counts as hidden when its scale is 0.
    Go("OnClickItemRequest");
    Leave(GuildItemSupportWindow);
    Wait(1);
    EXPECT_NE(
        Ref(stage->Find("guildMaintenanceBadgeController").FirstBelow<UIBadgeBase>())->transform.LocalScale(), Vec3(0))
        << "the application is still unread when the guild's window comes back";
    Go("maintenanceTab", "manage");
    Go("OnClickRequest");
    Go("applyTab", "applications");
    EXPECT_EQ(All("outsiderMessageLabel"), "May I come along?");
    EXPECT_EQ(GuildModel::GetNewGuildRequestNum(), 0) << "the player has seen the application";
    Tap("OnClickRequestApply");
    // Steps past a first message whose text doesn't matter here; the next one tells the result.
    Read();
    EXPECT_EQ(Read(), "Corin has joined your guild.");
    Leave(GuildRequestWindow);
    Go("infoTab");
    // The founder and Corin make 2 members; 10 is the number of places that GuildWorld reports for
    // a guild.
    EXPECT_EQ(stage->Text("GuildMemberLabel"), "2/10");

    // Corin asked for 10 leaves when he was accepted. The amount starts at 1 and two increases
    // make it 3, hence "3/10", a contribution of 3 * 5 = 15, and 4 - 3 = 1 leaf left.
    Go("itemPresentButton");
    Go("OnClickIncrease");
    Go("OnClickIncrease", "give");
    Tap("presentButton");
    EXPECT_EQ(Read(), "Your gift is on its way.");
    EXPECT_TRUE(Tells("commentLabel", "Ashen Leaf? (3/10)"));
    EXPECT_TRUE(Tells("EffectContributeLabel", "Contribution +15"));
    Picture("guild_given");
    EXPECT_EQ(All("haveItemNumLabel"), "1");

    Go("maintenanceTab");
    Go("MemberButton", "manage_members");
    Go("OnClickAuthLevelUpdate");
    Go("AuthLevelAceToggle", "rank");
    Go("changeRankButton");
    EXPECT_EQ(stage->Text("ChangeResultLabel"), "The new rank is: Ace");
    Go("resultOkButton");
    Leave(GuildMemberWindow);
    // The transfer makes Corin master and lowers the player to rank1. That is why the attempt to
    // dissolve the guild at the end must be turned down.
    Go("MasterChangeButton");
    Press(GuildMemberWindow, "OnClickMasterChange");
    Read();
    EXPECT_EQ(Read(), "The guild has a new master.");
    EXPECT_EQ(stage->Text("masterNameLabel"), "Corin");
    Tap("DissolutionButton");
    EXPECT_EQ(Read(), "Only the master can do this.");
}

TEST_F(PlayingGuilds, APlayerAppliesToAGuildChecksInAndReceivesARequestedItem)
{
    // Collects the requests of this type that the client sends, so it has to be set up before the
    // application is made.
    const auto& applications = Watch<C2A_request_guild_aplly>();
    OpenGuild();
    Go("SearchButtonObj", "search");
    // The three labels mirror the permits set in GuildWorld::Populate: the Lantern Bearers need an
    // application, the Merry Wanderers let players in directly, and the Silver Circle takes
    // invited players.
    EXPECT_EQ(Texts(GuildWindow, "joinButtonLabel"), "Apply, Join, Invited only");
    Go("OnClickDetailedSearch", "conditions");
    Leave(GuildDetailedSearchWindow);
    Press(GuildWindow, "OnClickDetail");
    Picture("guild_detail");
    Go("detailMemberTab", "detail_members");
    EXPECT_EQ(Texts(GuildDetailWindow, "memberNameLabel"), "Ilse, Maro, Odo");
    Leave(GuildDetailWindow);
    Press(GuildWindow, "joinButton");
    Type("commentInput", "Hello!");
    Picture("guild_apply");
    Tap("OnClickSend");
    EXPECT_EQ(Read(), "Your application has been sent.");
    ASSERT_EQ(applications.size(), 1u);
    EXPECT_EQ(applications[0].comment, "Hello!");
    EXPECT_EQ(Texts(GuildWindow, "joinButtonLabel", 1), "Pending");
    Go("infoTab");
    // The approval is a delayed action of GuildWorld, so the member's tab doesn't appear at once.
    // Everything after this needs the membership, hence the assertion that ends the test on
    // failure.
    ASSERT_TRUE(Shows("bbsTab")) << "Ilse has approved";

    Go("GuildLoginButton");
    // One stamp out of 4 members: Ilse, Maro, Odo and the player. The stamp pays 10 guild points,
    // and the player had none before.
    EXPECT_EQ(stage->Text("GuildLoginCountLabel"), "1/4");
    EXPECT_FALSE(IsEnabled("GuildLoginButton"));
    EXPECT_TRUE(Tells("EffectGuildPointLabel", "Guild points +10"));
    EXPECT_EQ(stage->Text("GuildPointLabel"), "10");

    Go("GuildItemRequestButton", "items");
    // GuildWorld lets the first other member answer the request with one item immediately. The
    // result window opens once the client has fetched that gift.
    Press(GuildItemSupportWindow, "supportItemIcon");
    Picture("guild_ask");
    Tap("requestButton");
    EXPECT_EQ(Read(), "Your guild has been asked.");
    Wait(1);
    EXPECT_FALSE(IsOpen(GuildItemSupportWindow));
    ASSERT_TRUE(Opens(GuildItemSupportResultWindow));
    EXPECT_EQ(stage->Text("messageLabel"), "Your guild has given you: Ashen Leaf");
    Picture("guild_gifts");
    Go("thanksButton", "info");
    // The waiting time has just begun to run down, so asking again is blocked until it ends.
    EXPECT_EQ(stage->Text("GuildItemRequestWaitTimeLabel"), "07:59");
    EXPECT_FALSE(IsEnabled("GuildItemRequestButton"));

    // Sends the player's data anew, with the guild information that GuildWorld::Update has
    // refreshed. Membership, today's stamp and the running request must all outlast this; stale
    // data would let the player check in or ask a second time.
    world.SendArea();
    Wait(3);
    EXPECT_TRUE(GuildModel::Get().IsBelongingGuild() && !GuildModel::Get().CanGuildLogin() &&
                !GuildModel::Get().CanItemRequest());
}

TEST_F(PlayingGuilds, ADeputyInvitesAPlayerAndExpelsAMemberAfterAConfirmation)
{
    const auto& expelled = Watch<C2A_request_guild_leave>();
    const auto& invited = Watch<C2A_request_guild_invite>();
    // The rank decides what the player may do here: a deputy can invite players and expel members
    // of lower rank.
    OpenAsMember(enum_guild_auth_level::sub_master);
    Go("maintenanceTab");
    Go("OnClickRequest");
    Type("playerNameInput", "Corin");
    Go("playerSearchButton", "players");
    Press(GuildRequestWindow, "InviteButton");
    Picture("guild_invite");
    Press(GuildInviteDialog, "OnClickSend");
    Read();
    ASSERT_EQ(invited.size(), 1u);
    EXPECT_EQ(invited[0].account_id, GuildWorld::corin);
    Press(GuildRequestWindow, "inviteTab");
    Picture("guild_invited");
    EXPECT_EQ(Texts(GuildRequestWindow, "memberNameLabel"), "Corin");
    Leave(GuildRequestWindow);
    Go("MemberButton", "manage_as_deputy");
    // Of the guild's members, Ilse is the master and Maro is a deputy like the player, which
    // leaves Odo.
    EXPECT_EQ(Texts(GuildMemberWindow, "memberNameLabel"), "Odo") << "members of the player's own rank are not listed";
    Press(GuildMemberWindow, "OnClickExpulsion");
    Picture("guild_expel");
    EXPECT_EQ(Texts(GuildExpulsionConfirmDialog, "memberNameLabel"), "Odo");
    // Closing the question must have no effect, so the test makes sure that no leave request went
    // out before it opens the question again and confirms it.
    Press(GuildExpulsionConfirmDialog, "OnClickClose");
    EXPECT_TRUE(expelled.empty());
    Press(GuildMemberWindow, "OnClickExpulsion");
    Tap("expelButton");
    EXPECT_EQ(Read(), "Odo has been expelled.");
    Wait(0.5f);
    Picture("guild_expelled");
    // Odo was the one member listed, so the list is now empty and its placeholder text appears.
    EXPECT_TRUE(stage->Shows("centerLavel"));
    Leave(GuildMemberWindow);
    Go("infoTab");
    // The guild had 4 members including the player; without Odo there are 3.
    EXPECT_EQ(stage->Text("GuildMemberLabel"), "3/10");
}

TEST_F(PlayingGuilds, SupportIsSentToAllWhoAskAndSupportersAreListedAtTheNextLogin)
{
    const auto& given = Watch<C2A_support>();
    FeedWorld& feeds = world.Piece<FeedWorld>();
    constexpr std::uint64_t digging = 22000460101;
    // Adds a support request to the feeds, started now. The asking account goes into option1;
    // whatever else the type needs is passed in the feed.
    const auto ask = [&](enum_feed_type::type type, std::uint32_t account, feed_struct feed = {}) {
        feed.started_at = Now();
        feed.option1 = account;
        feeds.Add(type, feed);
    };
    // Maro belongs to the Lantern Bearers and Corin doesn't. Corin's request can therefore show up
    // under the friends' tab alone, once the messages below have made him a friend.
    ask(enum_feed_type::support_educate_character, GuildWorld::maro, {.option2 = "Brenna"});
    ask(enum_feed_type::support_strength_yondel_facility, GuildWorld::corin, {.code = digging});
    world.area.Send(A2C_notify_request_friend{{.account_id = GuildWorld::corin, .account_name = "Corin"}});
    world.area.Send(
        A2C_response_request_friend_result{.target_account = {.account_id = GuildWorld::corin, .account_name = "Corin"},
            .response = enum_request_friend_response::approve});
    Read();
    OpenAsMember();
    Go("GuildHelpButton", "help");
    // The second entry isn't added by this test: Join creates it for Ilse when the player enters
    // the guild.
    EXPECT_EQ(Texts(SupportWindow, "descriptionLabel"), "Is training Brenna, Is forging equipment");
    // Each request is worth 5 points. The last label gives the sum for all three, 3 * 5 = 15, with
    // Corin's included although he is listed on the other tab.
    EXPECT_EQ(Texts(SupportWindow, "guildPointGetNum"), "5 guild points, 5 guild points, 15 guild points");
    Go("UISupportWindow/friendTab", "help_friends");
    EXPECT_EQ(Texts(SupportWindow, "descriptionLabel"), "Is working on Gold Mine");
    Go("supportButton", "help_sent");
    EXPECT_EQ(Texts(SupportSendDialog, "guildPointGetNum"), "+15 guild points");
    Press(SupportSendDialog, "OnClickOk");
    // One message covers all three requests, so a second one would mean that they were sent
    // separately.
    EXPECT_EQ(given.size(), 1u);
    EXPECT_TRUE(stage->Shows("noSupportRequest"));
    EXPECT_EQ(Texts(SupportWindow, "guildPointGetNum"), "0 guild points");
    Picture("guild_nobody_needs_help");
    Leave(SupportWindow);
    EXPECT_EQ(Ref(stage->Find("supportBadgeController").FirstBelow<UIBadgeBase>())->transform.LocalScale(), Vec3(0));
    Leave(GuildWindow);

    // Builds one record of received help. In the checks below, group 2 ends up on the guild's tab
    // and group 1 on the friends' tab; task 1 concerns a facility and task 4 a training.
    const auto helped = [](std::string name, std::uint32_t group, std::uint32_t task, std::uint32_t seconds) {
        return support_history_struct{.leader_character = {60134000303, 0, 12},
            .name = name,
            .type = group,
            .category = task,
            .helptime = seconds,
            .help_date = Now()};
    };
    // The help from the guild adds up: 3600 + 400 = 4000 seconds, which is 1 h 6 min 40 s. Corin's
    // 60 seconds are counted apart, as 1 min 0 s.
    feeds.helpReceived = {helped("Ilse", 2, 1, 3600), helped("Maro", 2, 1, 400), helped("Corin", 1, 4, 60)};
    // Imitates a new login without restarting the world, since the supporters are shown at a
    // login. The records must be in place before this.
    UserInfoModel::Get().OnLogined();
    world.SendArea();
    ASSERT_TRUE(Opens(SupportResultWindow));
    EXPECT_TRUE(Tells("messageLabel", "Your facility is ready 1 h 6 min 40 s sooner."));
    Picture("guild_help_received");
    EXPECT_EQ(Texts(SupportResultWindow, "nameLabel"), "Ilse, Maro");
    Press(SupportResultWindow, "friendTab");
    EXPECT_EQ(Texts(SupportResultWindow, "nameLabel"), "Corin");
    EXPECT_TRUE(Tells("messageLabel", "The training ends 1 min 0 s sooner."));
    Picture("guild_help_received_friends");
    Leave(SupportResultWindow);
}

TEST_F(PlayingGuilds, TheMemberListCountsTheItemsAndTheHelpThatThePlayerHasGiven)
{
    world.Piece<Purse>().Set(GuildWorld::leaf, 10);
    OpenAsMember();
    Go("GuildLoginButton");
    Go("itemPresentButton");
    // The largest gift is 10 here, as the player has 10 leaves and Maro asks for 10.
    Go("OnClickMaxPresentCount");
    Tap("presentButton");
    EXPECT_EQ(Read(), "Your gift is on its way.");
    Go("GuildHelpButton");
    Go("supportButton");
    Press(SupportSendDialog, "OnClickOk");
    Leave(SupportWindow);
    // Outlasts the delayed member update that GuildWorld::Reward plans, so that the list opens
    // with the final numbers.
    Wait(5);
    Go("GuildMemberButton", "members");
    // The order is Ilse, Maro, Odo, player. GuildWorld::Join derives the first three from a zeal
    // of 8, 5 and 9: times 3 for items, times 2 for help and times 140 for the contribution, so
    // Ilse has 24, 16 and 1120.
    EXPECT_EQ(Texts(GuildMemberWindow, "memberTotalPresentLabel"), "24, 15, 27, 10");
    EXPECT_EQ(Texts(GuildMemberWindow, "memberTotalHelpLabel"), "16, 10, 18, 1");
    EXPECT_EQ(Texts(GuildMemberWindow, "memberTotalContributeLabel"), "1120, 700, 1260, 65")
        << "10 for the stamp, 50 for the items and 5 for the help";

    // Saves the guild, then switches the same memory to recalling and reads it into a second
    // world, where the player isn't yet a member. The numbers found there can only come from the
    // memory.
    Memory memory(platform.device.DataFolder() / "world");
    Guilds().Keep(memory);
    memory.isRecalling = true;
    TestWorld again;
    again.Piece<GuildWorld>().Keep(memory);
    const auto* player = again.Piece<GuildWorld>().Member(GuildWorld::self);
    ASSERT_TRUE(player);
    EXPECT_EQ(std::tuple(player->request_contribute, player->help_count, player->contribute), std::tuple(10u, 1u, 65u));
}

TEST_F(PlayingGuilds, MissionsRewardWhatThePlayerAndTheirGuildHaveContributed)
{
    OpenAsMember();
    // The points are added one case after the other, while the presents are a running total. The
    // player's sums are 99, 100, 110, 510 and 800; the guild starts with 4200 and so reaches 5000
    // in the last case.
    const struct {
        std::uint32_t points;
        std::size_t presents;
        const char* why;
    } cases[] = {{99, 0, "one point is missing"}, {1, 2, "100 points: gold from each of the two missions"},
        {10, 2, "nothing is paid twice"}, {400, 6, "500 points: gold and leaves from each mission"},
        {290, 8, "5000 points of the whole guild: gold and leaves from the mission that counts these"}};
    for (const auto& [points, presents, why] : cases) {
        Guilds().Reward(points);
        EXPECT_EQ(world.Piece<RewardsWorld>().presents.size(), presents) << why;
    }
    Go("eventTab");
    Press(GuildWindow, "OnClickInfo", 1);
    ASSERT_TRUE(Opens(GuildMissionInfoWindow));
    EXPECT_EQ(stage->Text("guildEventPointLabel") + ", " + stage->Text("myEventPointLabel"), "5,000 pt, 800 pt");
    Go("OnClickRewardDetail", "mission_rewards_reached");
}

TEST_F(PlayingGuilds, AGuildMemberWritesOnTheBoardAndSeesTheMissionRankings)
{
    OpenAsMember();
    // Each of these buttons must open its window from the guild's window, and closing it must lead
    // back, or the next tap would fail.
    for (const auto& [button, window] : {std::pair("GuildHelpButton", SupportWindow),
             {"GuildMemberButton", GuildMemberWindow}, {"GuildShopButton", ShopWindow}}) {
        Tap(button);
        ASSERT_TRUE(Opens(window)) << button;
        Leave(window);
    }
    Go("privilegeTab", "privileges");
    Go("OnClickDetailWindow", "privilege_levels");
    EXPECT_EQ(Seen(GuildPrivilegeWindow, "selectMark").size(), 1u);
    Leave(GuildPrivilegeWindow);
    Go("bbsTab");
    Go("commentButton");
    Type("commentInput", "Glad to be here!");
    Go("OnClickConfirm", "board");
    EXPECT_TRUE(Tells("commentLabel", "Glad to be here!"));
    Go("historyTab", "log");
    Go("maintenanceTab", "settings_locked");

    Go("eventTab", "missions");
    Press(GuildWindow, "OnClickInfo");
    ASSERT_TRUE(Opens(GuildMissionInfoWindow));
    // Ordered by the guilds' contributions of 19800, 4200 and 350.
    EXPECT_EQ(Texts(GuildMissionInfoWindow, "nameLabel"), "Silver Circle, Lantern Bearers, Merry Wanderers");
    Picture("guild_mission_ranking");
    Go("guildMemberTab", "mission_members");
    // The player has just joined with a contribution of 0 and comes after Odo, Ilse and Maro.
    EXPECT_EQ(stage->Text("myRankLabel"), "No. 4");
    Go("OnClickRewardDetail", "mission_rewards");
    // Looking at the rewards of the first mission marks that mission alone as seen.
    EXPECT_TRUE(GuildModel::GetRewardDetailCheckFlag(1) && !GuildModel::GetRewardDetailCheckFlag(2));
    Leave(GuildMissionRewardWindow);
    Go("OnClickFeedMissionList");
    EXPECT_TRUE(Opens(QuestList) && !IsOpen(GuildWindow));
}

TEST_F(PlayingGuilds, AMemberFindsItemsToRequestByRarityNameAndCharacter)
{
    const auto listed = [](WindowIndex window) { return Seen(window, "supportItemIcon").size(); };
    OpenAsMember();
    Go("GuildItemRequestButton");
    Go("equipMaterialTab", "items_equipment");
    EXPECT_EQ(listed(GuildItemSupportWindow), 6u);
    stage->Drag("dragArea", {-400, 0});
    Wait(0.3f);
    EXPECT_EQ(listed(GuildItemSupportWindow), 4u) << "even a long swipe turns only one page";
    // The swipe moved one page on, so the first tap goes back to where it started and the second
    // goes round to the other end.
    Go("arrowLeftButton");
    Go("arrowLeftButton");
    EXPECT_EQ(GuildModel::Get().ItemSupportRareFilter, 6u) << "the last page comes before the first";
    Go("charaFilterButton", "items_by_character");
    EXPECT_EQ(Seen(GuildItemSupportFilterWindow, "selectedMark").size(), 1u);
    // Kept for comparison with the lists that the filters produce.
    const std::size_t heroes = Seen(GuildItemSupportFilterWindow, "characterIcon").size();
    auto& peoples = stage->Get<UIPopupList>("heroPopupList");
    peoples.SetValue("Elf");
    Wait(0.5f);
    EXPECT_EQ(Seen(GuildItemSupportFilterWindow, "characterIcon").size(), 3u) << "of " << heroes;
    peoples.SetValue(std::string(peoples.items.at(0)));
    Wait(0.5f);
    // Identifies the chosen character by the cell that holds the mark, since the mark itself
    // doesn't tell whose it is.
    const auto chosen = [&] { return Seen(GuildItemSupportFilterWindow, "selectedMark").at(0)->transform.Parent(); };
    const auto* first = chosen();
    Press(GuildItemSupportFilterWindow, "characterIcon", 1);
    EXPECT_NE(chosen(), first);
    EXPECT_EQ(listed(GuildItemSupportFilterWindow), 0u);
    // Finds Tove's icon by its data, not by its position in the list. The cell test excludes icons
    // of requestable items, and the data is checked for null before its name is read.
    const auto& tove = Seek<UIItemDataIcon>([](const UIItemDataIcon& icon) {
        return icon.object.Above<UIGuildItemSupportFilterCharaCell>() && icon.ItemData() &&
               icon.ItemData()->Name == "Tove";
    });
    stage->Tap(tove.object);
    Wait(0.8f);
    Picture("guild_items_for_a_hero");
    EXPECT_EQ(listed(GuildItemSupportFilterWindow), 1u) << "only a horn of Tove's materials can be requested";
    auto& kinds = stage->Get<UIPopupList>("typePopupList");
    kinds.SetValue(std::string(kinds.items.at(1)));
    Wait(0.5f);
    Picture("guild_items_by_beast");
    EXPECT_NE(Seen(GuildItemSupportFilterWindow, "characterIcon").size(), heroes);
    Leave(GuildItemSupportFilterWindow);

    Go("animaTab", "items_anima");
    for (const std::size_t count : {1, 1, 0}) { // the numbers of items found for all monsters, for imps and for sprites
        EXPECT_EQ(listed(GuildItemSupportWindow), count);
        Go("arrowRightButton");
    }

    Go("recommendedTab");
    Go("nameSearchButton");
    Type("itemNameInput", "Ore");
    Go("itemSearchButton", "items_by_name");
    EXPECT_EQ(Texts(GuildItemSupportSearchWindow, "itemNameLabel"), "Ashen Ore, Azure Ore");
    // The second result, Azure Ore, is listed although the player can't ask for it yet; the
    // refusal comes when its button is pressed.
    Press(GuildItemSupportSearchWindow, "guildItemSupportButton", 1);
    EXPECT_EQ(Read(), "You can ask for this from yondel level 2 on.");
    // opens the item's details, which have a button for asking the guild
    Press(GuildItemSupportSearchWindow, "itemIcon");
    Tap("OnTapRequestItemToGuild");
    Tap("requestButton");
    Read();
    Wait(1);
    // A request made from the details must close both item windows, not just the topmost one.
    EXPECT_FALSE(IsOpen(GuildItemSupportSearchWindow) || IsOpen(GuildItemSupportWindow));
    EXPECT_TRUE(IsOpen(GuildWindow));
}

TEST_F(PlayingGuilds, GuildItemRequestsAreAnnouncedOnceAndMembersGetADiscount)
{
    GuildModel& model = GuildModel::Get();
    const AdventurerGuideData askForItems{.category = int(GuideCondition::GuildRequest)};
    Guilds().Join(GuildWorld::lanterns, GuildWorld::self);
    // Join has already changed the server's side; the client's model follows when the message
    // arrives, and the checks below read that model.
    ASSERT_TRUE(Until([&] { return model.IsBelongingGuild(); }, 5));
    // A discount of 5 percent: 1000 - 50 = 950.
    EXPECT_EQ(GoldCost::LessGuildDiscount(1000, &GuildPrivilegeData::equipEnhancement), 950u);
    EXPECT_EQ(FieldPartyModel::Get().GetPalyerFromGuildAsPartyMemberInfo().at(0).guildInfo.value().flag_id, 1u);
    EXPECT_FALSE(IsGuideGoalMet(askForItems, false));

    const auto noticesAfterABattle = [&] {
        model.SetItemRequestNotification();
        std::string told;
        // Returns false on purpose, so that Until runs for its full time and no later notice is
        // missed. The same text is seen many times while it is displayed; ends_with keeps it from
        // being added again, and also skips the empty text.
        const auto listen = [&] {
            const std::string text = stage->Shows("itemRequestNotification") ? All("notificationLabel") : "";
            if (!told.ends_with(text)) told += text;
            return false;
        };
        Until(listen, 7);
        return told;
    };
    // The notices are joined without a space. Maro's request dates from GuildWorld::Populate, and
    // the second notice appears because the player has not asked for anything yet.
    EXPECT_EQ(noticesAfterABattle(), "Maro asks the guild for items.You can ask your guild for items.");
    // Changes the server's side directly, so the client learns of the request from the member data
    // sent next. Maro's request has been announced already and the player can't ask again, which
    // leaves nothing to tell.
    Guilds().AskForItem(GuildWorld::self, GuildWorld::leaf, 1);
    world.area.Send(A2C_get_guild_member_data{Guilds().GuildOf(GuildWorld::self)->members});
    Wait(0.3f);
    EXPECT_EQ(noticesAfterABattle(), "");
    EXPECT_TRUE(IsGuideGoalMet(askForItems, false));
}

TEST_F(PlayingGuilds, TheGuildTutorialLeadsToTheGuildSearchOnce)
{
    // Marks the tutorial as not yet seen; with the flag set, its window doesn't stay open, as the
    // end of this test shows.
    UserFlagModel::GetCategory(UserFlagKey::CategoryTutorial)
        .Update(UserFlagCategory::KeyToIndex(UserFlagKey::IndexTutorialGuild), 0);
    WindowManager::CreateAndOpen(TutorialGuild);
    // The step's number is both the end of the text's key and the end of the picture's name.
    for (const std::string step : {"10", "20", "30"}) {
        ASSERT_TRUE(Tells("messageLabel", TextOf("DIC_TUTORIAL_GUILD_" + step)));
        Wait(0.5f);
        Picture("guild_tutorial_" + step);
        if (step == "30")
            EXPECT_THROW(stage->Tap(*Seen(GuildWindow, "eventTab").at(0)), Error) << "the tutorial covers this tab";
        // The lit button is the one that the tutorial leaves open to taps, and tapping it leads to
        // the next step.
        Tap("litButton");
    }
    ASSERT_TRUE(Until([] { return !IsOpen(TutorialGuild); }, 5));
    Press(GuildWindow, "OnClickDetail");
    EXPECT_TRUE(IsEnabled("joinButton")) << "the button is enabled only after the tutorial";
    // Finishing the tutorial has set its flag, so a second attempt to open it must close by
    // itself.
    WindowManager::CreateAndOpen(TutorialGuild);
    Wait(0.2f);
    EXPECT_FALSE(IsOpen(TutorialGuild));
}

} // namespace
} // namespace yondel
