/*
 * Checks campaigns, the campaign band, banner filtering and the news window on a test stage. The
 * fixture supplies three campaigns that share a schedule of one hour, and tests that depend on
 * time move the servers' clock around it.
 */
#include "core/game_time.h"
#include "masterdata/dates.h"
#include "menus/campaigns/banners.h"
#include "menus/campaigns/campaign_model.h"
#include "menus/campaigns/ui_campaign_band.h"
#include "menus/campaigns/ui_news_window.h"
#include "menus/presents/register.h"
#include "player/user_flag_model.h"
#include "ui/server_stage.h"
#include "ui/widgets.h"
#include <gtest/gtest.h>

namespace yondel {

namespace {

struct CampaignsTest : testing::Test, ServerStage {
    static constexpr std::int64_t hour = 3'600'000, begin = 1'700'000'000'000;
    static constexpr CampaignType skill = CampaignType::Skill;

    CampaignsTest()
    {
        // The rows hold a schedule, a type, a rate and a value: rate 50 for target 7 alone, then
        // rate 80 for all targets, then a campaign whose 3 is a level and not a target.
        master.Set(&YondelDatabasePartial::CampaignTable,
            {{1, skill, 50, 7}, {1, skill, 80, 0}, {1, CampaignType::SmithingProductLevel, 100, 3}});
        master.Set(&YondelDatabasePartial::CampaignScheduleTable, {{1, DateAt(begin), DateAt(begin + hour)}});
    }
    // The clock outlives the test, so it must be reset or the next one would start with this time.
    ~CampaignsTest() override { ServerClock::GetInstance().Reset(); }

    // Table dates stand nine hours ahead of the clock and count in ticks, 10'000 to the
    // millisecond.
    static Date DateAt(std::int64_t time) { return {Date::ticksAt1970 + (time + 9 * hour) * 10'000}; }
    static void SetClock(std::int64_t time) { ServerClock::GetInstance().Set(static_cast<std::uint64_t>(time)); }
};

TEST_F(CampaignsTest, PricesFollowACampaignThatBeginsAndEndsWhileTheGameRuns)
{
    CampaignModel& model = CampaignModel::Get();
    SetClock(begin - hour);
    EXPECT_EQ(model.GetCapmaignRateAppliedValue(1999u, skill, 7), 1999u);
    SetClock(begin);
    // 1999 at 50 percent is 999.5, and the fraction is dropped.
    EXPECT_EQ(model.GetCapmaignRateAppliedValue(1999u, skill, 7), 999u);
    // The row for target 7 does not fit 8, so the row for all targets applies.
    EXPECT_EQ(model.GetRate(skill, 8), 80u);
    EXPECT_TRUE(model.IsCampaign(CampaignType::SmithingProductLevel, 99));
    EXPECT_FALSE(model.IsCampaign(CampaignType::LevelUp, 7));
    // One millisecond after the end, the kept list must no longer be used.
    SetClock(begin + hour + 1);
    EXPECT_FALSE(model.IsCampaign(skill, 7));
}

TEST_F(CampaignsTest, TheFirstRequestAfterACampaignsEndIsRefusedEvenIfItsCountdownIsHidden)
{
    SetClock(begin);
    auto& band = Open<UICampaignBand>();
    band.ActivateAndSetUp(skill, 7);
    EXPECT_FALSE(band.RefusesRequest());
    // The refusal must come from the end time itself, not from a countdown that runs only while
    // the band is visible.
    band.object.SetActive(false);
    SetClock(begin + 2 * hour);
    EXPECT_TRUE(band.RefusesRequest());
    Frames(20);
    EXPECT_TRUE(DialogKey().starts_with("DIC_ERROR_CAMPAIGN_TIME_LIMIT_OVER"));
    // The first refusal has used up the end time, so the next request passes.
    EXPECT_FALSE(band.RefusesRequest());
}

TEST_F(CampaignsTest, BannersAreFilteredByPeriodGroupAndUserFlag)
{
    master.Set(&YondelDatabase::EventBannerTable,
        {{.bannerId = 1, .groupId = 1, .startYear = 2023, .endYear = 2025},
            {.bannerId = 2, .groupId = 2, .startYear = 2023, .endYear = 2025},
            {.bannerId = 3, .groupId = 1, .startYear = 2021, .endYear = 2023},
            {.bannerId = 4, .groupId = 1, .startYear = 2023, .endYear = 2025, .flagCategory = 9, .flagBit = 65}});
    SetClock(begin);
    // Banner 3 is over and banner 4 lacks its flag, which leaves 1 and 2.
    EXPECT_EQ(UIBannerManager::InSessionEvents({}, 0).size(), 2u);
    EXPECT_EQ(UIBannerManager::InSessionEvents({}, 1).size(), 1u);
    EXPECT_TRUE(UIBannerManager::InSessionEvents({EventBannerType::Arena}, 0).empty());
    // The value 2 sets bit 1, which is where flagBit 65 falls, so banner 4 joins banner 1.
    UserFlagModel::GetCategory(9).Update(0, 2);
    EXPECT_EQ(UIBannerManager::InSessionEvents({}, 1).size(), 2u);
}

TEST_F(CampaignsTest, NewsScrollByOneAfterTheOtherAndThenTheirWindowCloses)
{
    RegisterRewardWindows();
    const auto passes = [&](const std::string& news) {
        Seconds(0.2f);
        EXPECT_EQ(Text("messageLabel"), news);
        const float start = Find("messageLabel").transform.LocalPosition().x;
        EXPECT_GT(start, 900) << "news enter at the edge of the screen";
        Seconds(5);
        // The text moves left by 200 units a second, so 1000 in five seconds.
        EXPECT_NEAR(Find("messageLabel").transform.LocalPosition().x, start - 5 * 200, 10);
        const auto isOver = [&] { return !Shows("messageLabel") || Text("messageLabel") != news; };
        for (int second = 0; second < 10 && !isOver(); ++second) Seconds(1);
    };
    // The second round shows that the window can open again after it has closed itself.
    for (int opening = 0; opening < 2; ++opening) {
        UINewsWindow::PushMessage("The festival begins!");
        UINewsWindow::PushMessage("The festival ends!");
        passes("The festival begins!");
        passes("The festival ends!");
        Seconds(1);
        EXPECT_FALSE(Shows("messageLabel"));
    }
}

} // namespace

} // namespace yondel
