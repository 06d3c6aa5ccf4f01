/*
 * Tests the present box, its filter, the reward list, the lottery check and the stored scores.
 * Most tests open a window on a simulated stage, feed it server replies, let frames or seconds
 * pass and then look at dialogs, labels and waiting indicators. Time matters throughout: waits
 * have to be outlasted, and dialogs need some frames to appear.
 */
#include "items/filters/sort_buttons.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/testing/item_stage.h"
#include "menus/announcements/daily_announce_model.h"
#include "menus/campaigns/seen_scores.h"
#include "menus/presents/contents_reward_windows.h"
#include "menus/presents/register.h"
#include "menus/presents/ui_present_box_window.h"
#include "protocol/quests.h"
#include "ui/window/communication_waiting.h"

#include "engine/ui/ui_scroll_view.h"

namespace yondel {

namespace {

// googletest builds a new fixture for each test, so the windows are registered and the present
// model listens before each test body starts.
struct PresentsTest : ItemStage {
    PresentsTest()
    {
        RegisterRewardWindows();
        PresentModel::Get().OnSetupReceiver();
    }
};

TEST_F(PresentsTest, LoadingPresentsEndsAtAnEmptyPageAfterATimeoutOrWhenTheWindowCloses)
{
    const auto& pages = Watch<C2A_request_presentbox_get_chunk>();
    auto& box = Open<UIPresentBoxWindow>();
    box.SetUp();
    // The page has no presents, so it isn't full and no further one is requested.
    Receive(A2C_response_presentbox_get_chunk{.status = enum_present_request_status::receivable});
    EXPECT_EQ(pages.size(), 2u) << "one page, and the log of earlier presents";
    EXPECT_FALSE(CommunicationWaiting::IsWaiting());

    // This time no reply follows, so the wait can end only by timing out.
    box.SetUp();
    EXPECT_TRUE(CommunicationWaiting::IsWaiting());
    EXPECT_FALSE(Shows("noPresentLabel")) << "the list is still loading";
    Seconds(31);
    EXPECT_FALSE(CommunicationWaiting::IsWaiting()) << "the wait times out";
    EXPECT_EQ(DialogKey(), "DIC_ERROR_COMMUNICATION");
    EXPECT_TRUE(Shows("noPresentLabel"));
    // Dismisses the error dialog, so that the next part starts without it.
    Answer();
    box.SetUp();
    // Closing comes while the third request is still unanswered; the wait must not outlive the
    // window.
    box.Close();
    Frames(30);
    EXPECT_FALSE(CommunicationWaiting::IsWaiting());
}

TEST_F(PresentsTest, EachPageOfALongListMayTakeAsLongAsAReply)
{
    // With one present to a page, each page below is full and makes the model request another.
    master.Settings({{"PRESENT_REQUEST_LIST_COUNT", "1"}});
    Open<UIPresentBoxWindow>().SetUp();
    for (std::uint64_t id = 1; id <= 3; ++id) {
        // Three times 20 seconds is 60, well past the 31 that end a wait in the test above. The
        // wait survives only if each page starts it anew.
        Seconds(20);
        EXPECT_TRUE(CommunicationWaiting::IsWaiting()) << "after " << id - 1 << " pages";
        Receive(A2C_response_presentbox_get_chunk{
            .status = enum_present_request_status::receivable, .data = {{.mailid = id, .count = 1}}});
    }
    // An empty page isn't full, so it completes the list.
    Receive(A2C_response_presentbox_get_chunk{.status = enum_present_request_status::receivable});
    EXPECT_FALSE(CommunicationWaiting::IsWaiting());
    EXPECT_EQ(DialogKey(), "");
}

TEST_F(PresentsTest, ALateListOfRewardsShowsALoadingIndicatorButThePlayerCanGoOn)
{
    auto& window = Open<UIContentsRewardWindow>();
    // The first pass ends the wait with a reply, the second by closing the window; the indicator
    // has to vanish in both.
    for (const bool isAnswered : {true, false}) {
        window.Open();
        window.SetUp();
        Frames(3);
        EXPECT_FALSE(Indicator::IsOpened()) << "no indicator for a quick reply";
        // The indicator appears only after a delay, and it doesn't block the player as
        // CommunicationWaiting would.
        Frames(60);
        EXPECT_TRUE(Indicator::IsOpened());
        EXPECT_FALSE(CommunicationWaiting::IsWaiting());
        if (isAnswered)
            Receive(A2C_response_contents_reward_list{});
        else
            window.Close();
        Frames(30);
        EXPECT_FALSE(Indicator::IsOpened()) << isAnswered;
    }
}

TEST_F(PresentsTest, ANoticeSaysWhetherPresentsWereReceivedOrHaveExpired)
{
    const mail_present_struct received{.mailid = 1, .status = enum_present_status::received},
        expired{.mailid = 2, .status = enum_present_status::expired};
    const std::string some = "RECEIVED_MESSAGE_FORMAT", nothing = "RECEIVED_NOTHING_MESSAGE",
                      gone = "DISCARDED_MESSAGE";
    // Each case pairs a reply with the dialogs expected, in order. A single expired present gives
    // only the notice that it is gone, while two expired ones are preceded by the notice that
    // nothing was received. The last case has an error as its result, yet a received present still
    // counts as a success.
    const std::pair<A2C_response_get_presents, std::vector<std::string>> cases[] = {
        {{0, {expired}}, {gone}},
        {{0, {received, expired}}, {some, gone}},
        {{0, {expired, expired}}, {nothing, gone}},
        {{enum_result_state::error_time_expired, {}}, {gone}},
        {{1, {}}, {nothing}},
        {{enum_result_state::error_inventory_limit_over, {received}}, {some}},
    };
    Open<UIPresentBoxWindow>();
    for (const auto& [reply, texts] : cases) {
        Receive(reply);
        for (const std::string& text : texts) {
            // The next notice opens only after the one before it has been answered.
            Frames(20);
            ASSERT_TRUE(DialogKey().starts_with("DIC_PRESENT_BOX_" + text)) << text << ": " << DialogKey();
            Answer();
        }
    }
}

TEST_F(PresentsTest, TwoPresentsTakenInQuickSuccessionAreShownOneAfterTheOther)
{
    Open<UIPresentBoxWindow>();
    // Both replies are queued before the exchange, so the second arrives while the first present
    // is still to be shown. Ids and counts are 3 and 5, which lets the label tell the two apart.
    for (const std::uint32_t count : {3, 5})
        server.Send(
            A2C_response_get_presents{0, {{.mailid = count, .count = count, .status = enum_present_status::received}}});
    Exchange();
    for (const char* count : {"3", "5"}) {
        Frames(20);
        ASSERT_TRUE(Shows("UIPresentReceivedWindow")) << count;
        EXPECT_EQ(Text("UIPresentReceivedWindow/itemCountLabel"), count);
        Tap("OnClickReceivedOk");
    }
    Frames(20);
    // No third window may follow once both presents have been confirmed.
    EXPECT_FALSE(Shows("UIPresentReceivedWindow"));
}

TEST_F(PresentsTest, ALongListKeepsItsScrollPositionWhenAPresentIsTaken)
{
    std::vector<mail_present_struct> presents;
    // Forty entries make the list long enough to scroll.
    for (std::uint32_t id = 1; id <= 40; ++id) presents.push_back({.mailid = id, .title = "For you", .count = 1});
    auto& box = Open<UIPresentBoxWindow>();
    box.SetUp();
    Receive(A2C_response_presentbox_get_chunk{.status = enum_present_request_status::receivable, .data = presents});
    Frames(3);
    auto& view = *box.object.FirstBelow<UIScrollView>();
    // Scrolls away from the start, so that a jump back to the top would show.
    view.SetDragAmount(0, 1);
    Frames(3);
    const float before = view.transform.LocalPosition().y;
    // Index 30 is the present with id 31. Its new status makes the model move it to the log, which
    // rebuilds the list with 39 entries.
    presents[30].status = enum_present_status::received;
    Receive(A2C_response_get_presents{0, {presents[30]}});
    Frames(3);
    // The tolerance allows for the list having become shorter by an entry.
    EXPECT_NEAR(view.transform.LocalPosition().y, before, 200);
}

TEST_F(PresentsTest, CancellingAFilterWithAnotherRaceAsksWhetherToSaveIt)
{
    FilterContitions before, kept;
    // Leaves everything deselected except race 2.
    before.EquipmentRaces.Toggle(2);
    auto& window = Open<UIPresentBoxFilterWindow>();
    window.SetUp(before, [&](const FilterContitions& filter) { kept = filter; });
    // The first click removes race 2 and the second adds Beast, so the edited filter differs from
    // the original and cancelling has to ask.
    window.OnClickRaceButton(2);
    window.OnClickRaceButton(8);
    window.OnClickCancel();
    Frames(20);
    // `kept` is still the default filter: the callback must not run before the player answers.
    EXPECT_FALSE(kept.IsFiltering());
    Answer(CommonDialog::ButtonType::YES);
    EXPECT_EQ(kept.EquipmentRaces.picked, std::set{static_cast<int>(UIRaceIcon::Race::Beast)});
}

TEST_F(PresentsTest, TheCheckForNewLotteriesTimesOut)
{
    const Running check = Open<UIPresentBoxWindow>().StartRoutine(DailyAnnounceModel::Get().AnnounceFlagGacha());
    Frames(2, 1);
    EXPECT_TRUE(CommunicationWaiting::IsWaiting());
    // 310 frames of 0.1 seconds are 31 seconds, as in the timeout test for presents.
    Frames(310, 0.1f);
    EXPECT_TRUE(check.Done());
    EXPECT_FALSE(CommunicationWaiting::IsWaiting());
}

TEST(SeenScores, StoringAScoreKeepsThoseOfOtherChallengesAndReplacesDamagedText)
{
    // Each case holds the stored text, the score returned and the text afterwards. An entry is a
    // challenge's number followed by three scores, so exchanging score 1 of challenge 7 in
    // "7,1,2,3" returns 2 and leaves "7,1,50,3". An entry with too few numbers or an unreadable
    // one is dropped, and the scores start from 0.
    const std::tuple<const char*, std::uint64_t, const char*> cases[] = {{"", 0, "7,0,50,0"},
        {"7,1,2,3", 2, "7,1,50,3"}, {"5,1,2,3", 0, "5,1,2,3,7,0,50,0"}, {"7,1,2", 0, "7,0,50,0"},
        {"7,1,x,3", 0, "7,0,50,0"}};
    for (const auto& [stored, seen, after] : cases) {
        SeenScores scores(stored);
        EXPECT_EQ(scores.Exchange(7, 1, 50), seen) << stored;
        EXPECT_EQ(scores.Text(), after);
    }
}

} // namespace

} // namespace yondel
