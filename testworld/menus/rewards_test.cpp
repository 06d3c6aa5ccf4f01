#include "core/settings/game_config.h"
#include "engine/ui/ui_label.h"
#include "items/inventory/item_inventory_model.h"
#include "menus/achievements/achievement_model.h"
#include "menus/achievements/honor_titles.h"
#include "menus/campaigns/ui_world_challenge_window.h"
#include "menus/guide/ui_adventurer_guide_window.h"
#include "menus/presents/ui_present_box_window.h"
#include "player/user_info_model.h"
#include "protocol/items.h"
#include "protocol/quests.h"
#include "testworld/menus/rewards_world.h"
#include "testworld/playing.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/window_manager.h"

namespace yondel {

namespace {

class RewardsTest : public Playing {
protected:
    RewardsWorld& Rewards() { return world.Piece<RewardsWorld>(); }
    bool Sees(const std::string& name)
    {
        return Until([&] { return stage->Shows(name); }, 15);
    }
    std::string TextOn(const std::string& name) { return stage->Get<UILabel>(name).Text(); }
    static std::uint32_t Owned(std::uint64_t code) { return ItemInventoryModel::Get().GetPossessionCount(code); }

    void OpenPresentBox()
    {
        WindowManager::CreateAndOpen<&UIPresentBoxWindow::SetUp>();
        ASSERT_TRUE(Sees("OnReceiveAllButton"));
    }
};

TEST_F(RewardsTest, TheDayBeginsWithAStampAndTheNewsAndPresentsAreTaken)
{
    EnterField();
    Rewards().Fill();
    Database::GetInstance().DeleteModel("LoginBonusModel"); // as on the next day
    Database::GetInstance().DeleteModel("DailyAnnounceModel");
    world.SendArea();
    for (const char* line : {"Seven days, and you came on each!", "This is for you.", "Come again tomorrow."}) {
        ASSERT_TRUE(Until([&] {
            return stage->Shows("OnScreenTapped") && TextOn("UIEventBonusWindow/messageLabel") == line;
        })) << line;
        Wait(2);
        if (line[0] == 'T') Picture("stamp_card");
        Tap("OnScreenTapped");
    }
    ASSERT_TRUE(Sees("contentContainer"));
    EXPECT_EQ(TextOn("contentContainer/textLabel"), "You have come for 7 days in a row.\n");
    Tap("OnClickAnnounceOk");
    ASSERT_TRUE(Sees("itemContainer"));
    Picture("daily_items");
    Tap("OnClickAnnounceOk");
    ASSERT_TRUE(Until(IsInField));
    EXPECT_EQ(PresentModel::Get().ReceivablePresentCount, 3);

    const auto& pages = Watch<C2A_request_presentbox_get_chunk>();
    const auto& taken = Watch<C2A_request_get_presents>();
    const std::uint32_t leaves = Owned(RewardsWorld::leaf);
    OpenPresentBox();
    Wait(1);
    Picture("present_box");
    ASSERT_EQ(pages.size(), 3u) << "two pages and the log";
    EXPECT_EQ(pages[2].current_mailid, 2u);
    EXPECT_FALSE(CommunicationWaiting::IsWaiting());
    Tap("OnReceiveAllButton");
    EXPECT_EQ(Read(), "You have received 2 presents.");
    EXPECT_EQ(Read(), "A present had expired and is gone.");
    EXPECT_EQ(taken.at(0).mailids, (std::vector<std::uint64_t>{3, 2, 1}));
    EXPECT_EQ(PresentModel::Get().ReceivablePresentCount, 0);
    EXPECT_EQ(Owned(RewardsWorld::leaf), leaves + 5);
    EXPECT_TRUE(stage->Shows("noPresentLabel"));
}

TEST_F(RewardsTest, AnAchievementGivesATitleToWearAndAGoalItsBounty)
{
    using Status = AchievementModel::AchievementItemStatus;
    EnterField();
    Rewards().Unlock(RewardsWorld::firstWin);
    ASSERT_TRUE(Sees("achivementLabel"));
    ASSERT_TRUE(
        Until([] { return AchievementModel::Get().ActiveStatus(RewardsWorld::tenWins) == Status::Running; }, 5));
    EXPECT_EQ(AchievementModel::Get().ActiveStatus(RewardsWorld::hundredWins), Status::None);

    WindowManager::CreateAndOpen(WindowIndex::AchievementWindow);
    Rewards().refusal = 1;
    Tap("OnClickReward");
    Wait(1);
    EXPECT_EQ(TextOn("receiptLabel"), TextOf("DIC_CMN_RECEIVE")) << "a refused reward still waits";
    Picture("achievements");
    Rewards().refusal = 0;
    Tap("OnClickReward");
    Wait(1);
    EXPECT_EQ(AchievementModel::Get().ActiveStatus(RewardsWorld::firstWin), Status::Receipt);
    WindowManager::Close(WindowIndex::AchievementWindow);

    UIHonorInformationWindow::Show();
    ASSERT_TRUE(Sees("OnClickDecideButton"));
    const auto columns = stage->scene.All<UIHonorColumn>();
    ASSERT_EQ(columns.size(), 2u);
    columns.back()->OnClickColumn();
    Picture("titles");
    Tap("OnClickDecideButton");
    EXPECT_TRUE(Until([] { return UserInfoModel::Get().HonorTitleCode == RewardsWorld::title; }, 5));

    const auto& claims = Watch<C2A_request_adventurer_guide_bounty>();
    UIAdventurerGuideWindow::OpenAdventureGuideWindow();
    Tap("otherPageTab");
    Wait(0.5f);
    Picture("guide");
    Tap("UIAdventurerGuideWindow/OnClickCell");
    ASSERT_TRUE(Until([] { return WindowManager::IsActiveWindow(WindowIndex::QuestReward); }, 5));
    EXPECT_EQ(claims.at(0).adventurer_guide_code, 6002u) << "the one that is met comes first";
    EXPECT_TRUE(AdventurerGuideModel::Get().IsRewardRecived(6002));
    EXPECT_FALSE(AdventurerGuideModel::Get().CanRewardRecived(6001));

    Wait(1);
    WindowManager::Close(WindowIndex::QuestReward);
    WindowManager::Close(WindowIndex::AdventurerGuideWindow);
    WindowManager::CreateAndOpen<&UIWorldChallengeWindow::Setup>(RewardsWorld::challenge);
    Tap("OnClickSkipButton");
    EXPECT_TRUE(stage->Shows("objStamp"));
    Picture("world_challenge");
    WindowManager::GetWindow<UIWorldChallengeWindow>()->OnClickViewButton(UIWorldChallengeWindow::world);
    EXPECT_TRUE(Until([&] { return TextOn("UIWorldChallengeWindow/labelScore") == "20,000,001"; }, 5));
    EXPECT_EQ(Config::GetGameConfig().WorldChallengeJson.Value(), "60,250,20000001,0");
}

} // namespace

} // namespace yondel
