/*
 * Tests the guild log through its windows, with a server played by the fixture. The fixture
 * answers each history request with the current content of `log`, so a test fills `log`, opens a
 * tab with Show, and compares the texts of the labels. To show a later change, a test alters `log`
 * and then sends a reply, either the log itself or one that makes the list ask again.
 */
#include "core/settings/game_config.h"
#include "items/inventory/item_inventory_model.h"
#include "protocol/dungeons.h"
#include "protocol/items.h"
#include "social/guild/history/guild_history_cells.h"
#include "social/guild/history/ui_guild_history.h"
#include "social/guild/support/ui_guild_item_support_detail_window.h"
#include "social/guild/testing/guild_stage.h"
#include "social/guild/ui_guild_window.h"
#include "ui/window/communication_waiting.h"

#include "engine/ui/ui_scroll_view.h"

namespace yondel {
namespace {

namespace LogType = enum_guild_log_type;

struct GuildHistoryTest : GuildStage {
    GuildHistoryTest()
    {
        // Short templates make the arguments visible. The one for item requests leaves out {0},
        // the item's name, and shows just the two counts.
        Data().Set(&YondelDatabase::StringTable,
            {{"DIC_GUILD_LOG_MEMBER_IN", "{0} in"}, {"DIC_GUILD_LOG_COMMENT", "{0}"},
                {"DIC_GUILD_LOG_ITEM_ORDER", "{1}/{2}"}, {"DIC_GUILD_LOG_LEVEL_UP", "level {0}"},
                {"DIC_GUILD_LEVELUP_PRVILEGE_PERCENT", "{0}%"}});
        Join({Member(me, "Me"), Member(2, "Ann")});
        // The log is read when a request arrives, so changes made after the window has opened
        // appear with the next request.
        server.On<C2A_request_get_guild_history>(
            [this](const auto&) { server.Send(A2C_request_get_guild_history{{log}}); });
    }
    // Ids count up from 1 in the order of adding. The returned reference holds just until the next
    // Add, which may move the vector's elements.
    guild_history_data_struct& Add(std::uint32_t type, std::uint32_t account, std::string word)
    {
        return log.emplace_back(guild_history_data_struct{
            std::uint32_t(log.size() + 1), ownGuild, account, {std::move(word)}, {}, type, now - 60});
    }
    void Show(const char* tab)
    {
        Open<UIGuildWindow>();
        Exchange();
        Tap(tab);
    }
    std::vector<guild_history_data_struct> log;
};

TEST_F(GuildHistoryTest, BoardAndLogShowTheirKindsOfEntriesAndTheLogCanBeFiltered)
{
    // From level 1 to 2 mana stays at 1 while evolution and limitbreak rise. Evolution comes first
    // among the privileges, so 4% is expected and not 9%.
    Data().Set(&YondelDatabase::GuildPrivilegeTable, {{.mana = 1}, {.mana = 1, .evolution = 4, .limitbreak = 9}});
    Add(LogType::comment, 2, "Hi");
    // Account 9 isn't among the joined members, so its name appears as "----" below.
    Add(LogType::member_in, 9, "Gone");
    // The player's own call for a duel is left out of the log.
    Add(LogType::duel, me, "Mine");
    Add(LogType::duel, 2, "Fight me");
    // None of these belongs to a group that the log shows; the two replay types would need a
    // readable replay.
    for (const std::uint32_t unshown :
        {LogType::duel_end, LogType::duel_battle_end, LogType::replay_share, LogType::yondelbattle})
        Add(unshown, 2, "");
    Add(LogType::level_up, 2, "2");
    Show("infoTab");
    EXPECT_EQ(Texts("commentLabel"), "Hi, Gone in, Fight me, level 2");
    EXPECT_EQ(Texts("memberNameLabel"), "Ann, ----, Ann, Ann");
    EXPECT_EQ(Text("percentLabel"), "4%");
    EXPECT_FALSE(Shows("deleteButton")) << "another member's entry, and the player has no rank";

    Tap("historyTab");
    EXPECT_EQ(Texts("commentLabel"), "Gone in, Fight me, level 2");
    auto& list = Get<UIGuildHistory>("uiGuildHistory");
    // Each tap toggles one group. The filter's bits go from 0 to 2, then 3, then 1, so the second
    // tap on button 2 takes the duels away again.
    for (const auto& [button, shown] :
        {std::pair(2, "Fight me"), {1, "Gone in, Fight me, level 2"}, {2, "Gone in, level 2"}}) {
        list.OnClickFilter(button);
        EXPECT_EQ(Texts("commentLabel"), shown);
    }
    Tap("bbsTab");
    // The filter still holds the group of button 1, but comments are exempt from it.
    EXPECT_EQ(Texts("commentLabel"), "Hi");
}

TEST_F(GuildHistoryTest, OlderPagesAppearAtTheTopWithoutMovingTheVisibleEntries)
{
    Data().Settings({{"GUILD_ONE_DRAW_HISTORY_LIST_NUM", "40"}});
    // These are 121 entries, three pages of 40 and one more. The list starts with 181 to 220, then
    // begins at 141, at 101 and finally at 100.
    for (int i = 100; i < 221; ++i) Add(LogType::comment, 2, std::to_string(i));
    Show("bbsTab");
    Seconds(0.5f);
    EXPECT_TRUE(Texts("commentLabel").ends_with(", 220"));
    auto& view = Get<UIScrollView>("scrollView");
    const auto placeOf = [&](const char* text) {
        for (const UILabel* label : view.object.Below<UILabel>())
            if (label->Text() == text) return Vec2(label->transform.Position());
        // Stands for a label that wasn't found, which is why the place is compared with 0 below.
        return Vec2(0);
    };
    const Vec2 finger = scene.Service<UIScreen>().ToPixels(placeOf("219"));
    Down(finger);
    for (const int way : {100, 200}) {
        Move(finger - Vec2(0, way));
        Frames();
    }
    Up(finger - Vec2(0, 200));
    EXPECT_LT(view.DragAmount().y, 0.99f) << "the list follows a finger on an entry's text";

    for (const char* oldest : {"181", "141"}) {
        // Just short of the threshold of 0.001 at which UIGuildHistory::OnUpdate loads a page, so
        // the place can be measured before anything moves.
        view.SetDragAmount(0, 0.002f); // almost at the top
        Frames();
        EXPECT_TRUE(Shows("addDrawCell"));
        const float place = placeOf(oldest).y;
        EXPECT_NE(place, 0);
        view.SetDragAmount(0, 0);
        // Longer than the 0.1 seconds the list waits between pages, so a second page would have
        // time to load by mistake.
        Seconds(0.5f);
        EXPECT_NEAR(placeOf(oldest).y, place, 30) << oldest;
        EXPECT_GT(view.DragAmount().y, 0.3f) << "one page, and no more";
    }
    view.SetDragAmount(0, 0);
    Seconds(0.5f);
    EXPECT_TRUE(Texts("commentLabel").starts_with("100, 101, ") && !Shows("addDrawCell"));
    // Moves the first entry's own row out of view while the empty rows it covers are still in it.
    view.MoveRelative({0, 140});
    Frames();
    EXPECT_TRUE(Texts("commentLabel").starts_with("100, ")) << "the lower end of this entry is still visible";
    // 121 comments take three rows each, 363 in all, so a cell for each row would far exceed this
    // limit.
    EXPECT_LT(view.object.Below<UIGuildHistoryCell>(true).size(), 40u) << "only visible entries have cells";
}

TEST_F(GuildHistoryTest, ATapOnACommentThatHasJustMovedUnderTheFingerDeletesNone)
{
    // As master the player can delete the comments of others, so Ann's entries have delete
    // buttons.
    Join({Member(me, "Me", master), Member(2, "Ann")});
    for (int i = 0; i < 30; ++i) Add(LogType::comment, 2, "Hi");
    Show("bbsTab");
    Seconds(1);
    SceneObject* last = nullptr;
    for (const UIButton* button : Get<UIScrollView>("scrollView").object.Below<UIButton>())
        if (button->object.name == "deleteButton") last = &button->object;
    ASSERT_TRUE(last);
    // The point is fixed before the new comment arrives. Afterwards another entry lies under it.
    const Vec2 place = PointOn(*last);
    Add(LogType::comment, 2, "Thanks to all!");
    Receive(A2C_request_get_guild_history{{log}});
    EXPECT_TRUE(Texts("commentLabel").ends_with("Thanks to all!"));
    // The first tap comes right after the list has moved and must open no question. A second later
    // the same tap counts.
    for (const char* question : {"", "DIC_GUILD_DIALOG_HISTORY_DELETE_CONFIRM"}) {
        Down(place);
        Up(place);
        Frames(2);
        EXPECT_EQ(DialogKey(), question);
        Seconds(1);
    }
}

TEST_F(GuildHistoryTest, AFilterChosenAtTheTopOfALongLogShowsItsEntries)
{
    Data().Settings({{"GUILD_ONE_DRAW_HISTORY_LIST_NUM", "60"}});
    // The duels are entries 7 and 57. The first page of 60 starts at entry 40, so 7 lies on the
    // older page.
    for (int i = 0; i < 100; ++i) Add(i % 50 == 7 ? LogType::duel : LogType::member_in, 2, std::to_string(i));
    Show("historyTab");
    Seconds(0.5f);
    Get<UIScrollView>("scrollView").SetDragAmount(0, 0);
    Seconds(0.5f);
    auto& list = Get<UIGuildHistory>("uiGuildHistory");
    // Two entries are far shorter than the list was before, so the old scroll position must not
    // leave the view empty.
    list.OnClickFilter(2);
    EXPECT_EQ(Texts("commentLabel"), "7, 57");
    list.OnClickFilter(0);
    Frames();
    EXPECT_TRUE(Texts("commentLabel").ends_with(", 98 in, 99 in"));
}

TEST_F(GuildHistoryTest, TheLogCountsAsSeenOnlyWhenBothTabsWereOpen)
{
    Show("bbsTab");
    auto& seen = Config::GetGameConfig().CheckedGuildLogDate;
    seen = "0";
    SetTime(now + 100);
    // Newer than the last look at the notices, but the open tab shows just comments. The log
    // therefore still has something unseen.
    Add(LogType::member_in, 2, "Ann").created_at = now + 50;
    // A successful reply makes the list ask for the log again, which marks the open tab as seen.
    Receive(A2C_request_guild_comment_result{});
    EXPECT_EQ(seen.Value(), "0");
    Tap("historyTab");
    EXPECT_EQ(seen.Value(), std::to_string(now + 100));
}

TEST_F(GuildHistoryTest, MembersCanGiveItemsUntilARequestIsFulfilledOrExpires)
{
    constexpr std::uint64_t leaf = 2'000'000'001;
    const auto& gifts = Watch<C2A_guild_request_item_assign>();
    Data().Settings({{"GUILD_ITEM_REQUEST_WAIT_HOUR", "26"}});
    Data().Set(&YondelDatabase::StackedItemTable, {{leaf, {.id = leaf}}});
    ItemInventoryModel::Get().OnSetupReceiver();
    Receive(A2C_update_inventory{{.flag = 2, .stackitem = {.stackitems = {{leaf, 20}}}}});
    Add(LogType::item_request, 2, "").item_request = {leaf, 3, 10};
    // The request is 49 minutes and 30 seconds old, which leaves 25:10:30 of 26 hours. The spare
    // 30 seconds keep the label at 25:10 while the test runs.
    log[0].created_at = now - 50 * 60 + 30;
    Show("historyTab");
    EXPECT_EQ(Text("presentTimeLabel"), "25:10");
    Tap("itemPresentButton");
    // The player owns 20, but just 10 - 3 = 7 are outstanding, so 7 is the most that can be given.
    Tap("OnClickMaxPresentCount");
    Tap("presentButton");
    ASSERT_EQ(gifts.size(), 1u);
    EXPECT_EQ(std::tuple(gifts[0].request.history_id, gifts[0].request.item_code, gifts[0].request.count),
        std::tuple(1u, leaf, 7u));
    EXPECT_TRUE(CommunicationWaiting::IsWaiting()) << "the player is blocked, so that they don't give twice";

    // More than was requested. The outstanding amount must come out as 0 and not wrap round, which
    // would enable the button.
    log[0].item_request.now_count = 12;
    Receive(A2C_guild_response_item_assign{refused});
    EXPECT_EQ(Read(), "DIC_GUILD_ITEM_DETAIL_PRESENT_MASSAGE_NG");
    EXPECT_EQ(Texts("commentLabel"), "12/10");
    EXPECT_FALSE(IsEnabled("itemPresentButton"));

    log[0].item_request.now_count = 0;
    // Success with 5 points of contribution, which the player's own member record must then show.
    Receive(A2C_guild_response_item_assign{0, 5});
    Read();
    Seconds(1);
    EXPECT_EQ(model.SelfGuildMemberInfo()->TotalContribute, 5u);
    EXPECT_TRUE(IsEnabled("itemPresentButton"));
    // The countdown has to disable the button by itself, since no new reply arrives.
    SetTime(now + 26 * hour);
    Seconds(0.5f);
    EXPECT_FALSE(IsEnabled("itemPresentButton"));

    Open<UIGuildItemSupportDetailWindow>().SetUpPresent(leaf + 1, 5, 1);
    EXPECT_FALSE(IsEnabled("presentButton")) << "the player has none of these items";
}

TEST_F(GuildHistoryTest, CommentsCanBePostedAndDeletedOnTheBoardOfAnEnigma)
{
    const auto& asked = Watch<C2A_request_enigma_board>();
    const auto& added = Watch<C2A_request_enigma_board_add>();
    const auto& deleted = Watch<C2A_request_enigma_board_delete>();
    // The board of an enigma isn't part of the guild's log, so this date must stay as it is.
    Config::GetGameConfig().CheckedGuildLogDate = "0";
    Open<UIGuildHistory>().SetupEnigma();
    // The reply has the newer message first, while the list shows the older one first.
    Receive(A2C_response_enigma_board{{{8, me, "Later", now}, {7, 2, "Earlier", now - 5}}});
    EXPECT_EQ(Texts("commentLabel"), "Earlier, Later");
    EXPECT_EQ(Config::GetGameConfig().CheckedGuildLogDate.Value(), "0");
    // Just the player's own message, with id 8, has this button, as the player has no rank here.
    Tap("deleteButton");
    Answer();
    Tap("commentButton");
    Type("commentInput", "North!");
    Tap("OnClickConfirm");
    ASSERT_TRUE(deleted.size() == 1 && added.size() == 1);
    EXPECT_EQ(deleted[0].id, 8u);
    EXPECT_EQ(added[0].message, "North!");
    Receive(A2C_response_enigma_board_add{refused});
    Receive(A2C_response_enigma_board_delete{});
    // One request comes from SetupEnigma and one from the successful deletion. The refused comment
    // causes none.
    EXPECT_EQ(asked.size(), 2u);
}

} // namespace
} // namespace yondel
