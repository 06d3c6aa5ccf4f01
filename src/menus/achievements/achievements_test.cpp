/*
 * Plays server replies into the AchievementModel and checks what they change: the states of a
 * chain's stages, the open window, the report to the games service, and the separate fishing
 * notice. The fixture gives each test one chain of three stages with the targets 1, 10 and 100, so
 * a single progress number decides which stages are reached.
 */
#include "core/platform/device_services.h"
#include "engine/main_queue.h"
#include "engine/platform/files.h"
#include "menus/achievements/achievement_model.h"
#include "menus/achievements/ui_field_achievement_notification.h"
#include "menus/presents/register.h"
#include "protocol/quests.h"
#include "ui/server_stage.h"
#include "ui/widgets.h"

#include <gtest/gtest.h>

namespace yondel {

namespace {

using Status = AchievementModel::AchievementItemStatus;

struct AchievementsTest : testing::Test, ServerStage {
    AchievementsTest()
    {
        // The stages share category and index and differ only in code and target, which makes them
        // one chain counted by the same progress.
        const auto stage = [](std::uint32_t code, std::uint32_t target) {
            return AchievementTable{.code = code, .inner_category = 1, .index_1 = 3000, .index_1_value = target};
        };
        master.Set(&YondelDatabase::AchievementTable, {{1, stage(1, 1)}, {2, stage(2, 10)}, {3, stage(3, 100)}});
        Model().InitializeData();
    }
    static AchievementModel& Model() { return AchievementModel::Get(); }
    static std::vector<Status> States()
    {
        return {Model().ActiveStatus(1), Model().ActiveStatus(2), Model().ActiveStatus(3)};
    }
};

TEST_F(AchievementsTest, ReachingAStageOfAChainStartsTheNextAndARefusedRewardCanStillBeClaimed)
{
    // Only stage 1 has a receipt time, so it is Receipt. Stage 2 is then the first open one and
    // runs, while stage 3 stays unlisted.
    Receive(A2C_response_unlock_achievement_list{{{.code = 1, .unlocked_at = 5, .receipt_at = 6}}});
    EXPECT_EQ(States(), (std::vector{Status::Receipt, Status::Running, Status::None}));
    // Progress 9 is below the target 10, so stage 2 keeps running. The -1 and the code 77, which
    // has no row, must change no state.
    Receive(A2C_response_achievement_param{{{1, 9}, {2, 9}, {3, -1}, {77, 5}}});
    EXPECT_EQ(States(), (std::vector{Status::Receipt, Status::Running, Status::None}));
    // Progress 10 meets the target: stage 2 now waits for its reward, and stage 3 goes from None
    // to Running.
    Receive(A2C_response_achievement_param{{{2, 10}}});
    const std::vector achieved{Status::Receipt, Status::UnReceipt, Status::Running};
    EXPECT_EQ(States(), achieved);

    std::string told;
    Model().OnRcvOverflowReward.Add(Model(), [&] { told += "full "; });
    Model().OnRcvReward.Add(Model(), [&] { told += "received "; });
    // Both refusals must leave stage 2 claimable, but only the full inventory raises
    // OnRcvOverflowReward, so "full " is told once.
    for (const std::uint32_t refusal : {1u, std::uint32_t{enum_result_state::error_inventory_limit_over}}) {
        Receive(A2C_response_achievement_reward{.result = refusal, .code = 2});
        EXPECT_EQ(States(), achieved);
    }
    Receive(A2C_response_achievement_reward{.code = 2});
    EXPECT_EQ(told, "full received ");
    EXPECT_EQ(Model().ActiveStatus(2), Status::Receipt);
}

TEST_F(AchievementsTest, TheOpenWindowShowsProgressThatTheServerSends)
{
    RegisterRewardWindows();
    Open(WindowIndex::AchievementWindow);
    EXPECT_FALSE(Get<UIButton>("receiptButton").Enabled());
    Receive(A2C_response_achievement_param{{{1, 1}}});
    EXPECT_TRUE(Get<UIButton>("receiptButton").Enabled());
}

TEST_F(AchievementsTest, AnAchievementIsReportedToThePlatformAFewSecondsAfterTheLastChange)
{
    const std::filesystem::path folder = platform.device.DataFolder();
    WriteFile(folder / "Settings/Achievements.assets",
        R"({"AchievementList": [{"index": 3000, "contents": [{"unlockingPoint": 1, "key": "first"},
            {"unlockingPoint": 10, "key": "tenth"}, {"unlockingPoint": 11, "key": "unknown"}]}]})");
    ResourceStore::Instance().Serve(folder);
    PlayGamesService::Initialize();
    PlayGamesService::GetInstance()->ShowAchievements(); // signs in
    RunPosted();
    // Drops the calls made by signing in, so that only reports are compared below.
    platform.games.calls.clear();
    // The second change must restart the wait: 8 seconds after the first change, but only 4 after
    // the second, nothing may be reported yet.
    for (const std::int64_t wins : {1, 2}) {
        Receive(A2C_response_achievement_param{{{1, wins}}});
        Model().Refresh(4);
    }
    EXPECT_TRUE(platform.games.calls.empty());
    Model().Refresh(1.1f);
    Model().Refresh(9);
    // Two wins reach only the point 1, so "first" is unlocked, and the 9 further seconds must not
    // send it again.
    EXPECT_EQ(platform.games.calls, std::vector<std::string>{"Unlock first"});
}

TEST_F(AchievementsTest, TheFishingNoticeAppearsAfterADelayAndStartsAgainForTheNextAchievement)
{
    master.Set(&YondelDatabase::StringTable, {{"DIC_ACHIVEMENT_UNLOCK_FORMAT", "{0} is achieved."}});
    auto& notice = Open<UIFishAchievementNotification>();
    notice.Play(1, master.One(FishAchievementData{.name = "Angler"}));
    Seconds(0.8f);
    EXPECT_FALSE(Shows("notice"));
    Seconds(1);
    EXPECT_TRUE(Shows("notice"));
    // Playing again while the first notice is visible hides it and waits the full delay of 1
    // second once more.
    notice.Play(1, master.One(FishAchievementData{.name = "Old Hand"}));
    Frames();
    EXPECT_FALSE(Shows("notice"));
    Seconds(2);
    EXPECT_TRUE(Shows("notice"));
    EXPECT_EQ(Text("label"), "Old Hand is achieved.");
    Seconds(2);
    EXPECT_FALSE(notice.object.Active());
}

} // namespace

} // namespace yondel
