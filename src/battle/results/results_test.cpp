/*
 * Checks the window at the end of a battle by giving it handmade results, tapping its handlers and
 * letting time pass. The fixture registers the screens and text formats, and its Show opens the
 * window, fills it and runs two frames. The tests then read widgets, dialog keys, IsMove and
 * Response, or the requests sent. They cover closing times, labels, defeat, escape and the auto
 * button.
 */
#include "battle/battle_result.h"
#include "battle/hud/register.h"
#include "battle/results/ui_battle_finish.h"
#include "core/settings/game_config.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/testing/item_stage.h"
#include "protocol/battle.h"
#include "resources/resources_manager.h"
#include "resources/window_index.h"
#include "shop/common_purchase_dialog.h"
#include "ui/dialog/common_dialog.h"

namespace yondel {

namespace {

using Button = CommonDialog::ButtonType;
using State = UIBattleFinish::FinishState;

struct BattleResultsTest : ItemStage {
    BattleResultsTest()
    {
        RegisterBattleScreen();
        // Some tests switch this setting on, so each one starts with it off.
        Config::GetGameConfig().AutoResultButton = false;
        RegisterFor<CommonPurchaseDialog>(WindowIndex::CommonPurchaseDialog);
        master.Set(&YondelDatabase::StringTable,
            {{"DIC_CMN_TIME_FORMAT", "{0}:{1:00}"}, {"DIC_CMN_TIME_HMS_FORMAT", "{0}:{1:00}:{2:00}"},
                {"DIC_INFO_BATTLE_DEFEAT_LEFT_SECOND", "{0}"}});
    }
    UIBattleFinish& Show(const BattleResult& result)
    {
        auto& finish = Open<UIBattleFinish>();
        finish.SetUp(result);
        Frames(2);
        return finish;
    }
};

TEST_F(BattleResultsTest, ResultPanelsCloseAfterTheirTimeLimitIfTheyHaveOne)
{
    // This lies beyond the longest limit of 20 seconds. Such a panel is checked at 24.5 and 25.5
    // seconds and must be open both times.
    constexpr float never = 25;
    // A legendary daily boss closes after 3 seconds even with the automatic setting off, while the
    // raid result stays open even with it on.
    const struct {
        BattleResult result;
        bool isAutomatic;
        float seconds;
        bool hasAutoButton;
    } cases[] = {
        {DataDailyBossBattleResult{}, false, 10, true},
        {DataDailyBossBattleResult{.isLegendary = true}, false, 3, false},
        {DataWarBattleResult{}, false, 20, true},
        {DataTowerBattleResult{}, false, never, true},
        {DataTowerBattleResult{}, true, 3, true},
        {DataArenaBattleResult{}, true, 3, false},
        {DataArenaBattleResult{}, true, 3, false},
        {DataRaidBattleResult{enum_raid_battle_result_type::timeup}, true, never, false},
    };
    for (const auto& [result, isAutomatic, seconds, hasAutoButton] : cases) {
        SCOPED_TRACE(result.index());
        Config::GetGameConfig().AutoResultButton = isAutomatic;
        const auto& finish = Show(result);
        EXPECT_EQ(Shows("autoButton"), hasAutoButton);
        // Looks half a second before and after the limit: for 10 seconds, the panel is still open
        // at 9.5 and closed at 10.5.
        Seconds(seconds - 0.5f);
        EXPECT_TRUE(finish.IsMove());
        Seconds(1);
        EXPECT_EQ(finish.IsMove(), seconds == never);
    }
}

TEST_F(BattleResultsTest, TheCountdownShowsTheSecondsUntilTheResultCloses)
{
    // The limits are 20 and 3 seconds. Two frames have already passed when the label is read, so
    // the whole seconds left are 19 and 2.
    for (const auto& [isAutomatic, seconds] : {std::pair(false, "19"), std::pair(true, "2")}) {
        Config::GetGameConfig().AutoResultButton = isAutomatic;
        Show(DataArenaBattleResult{});
        EXPECT_EQ(Text("timeoutLabel"), seconds);
    }
}

TEST_F(BattleResultsTest, TowerTimeIsShownInMinutesAndOnlyAHigherDailyBossScoreIsARecord)
{
    // The time is in milliseconds: 3,725,000 are 3,725 seconds, or 62 minutes and 5 seconds. The
    // minutes run past 60 instead of turning into an hour.
    const auto& finish = Show(DataTowerBattleResult{.resultStruct = {.cleartime = 3'725'000}, .isWin = true});
    EXPECT_EQ(Text("currentTimeLabel"), "62:05");
    EXPECT_FALSE(Shows("currentScoreLabel")) << "this tower has no points";
    Tap("OnCloseButton");
    EXPECT_FALSE(finish.IsMove());

    // An equal score is no record, but a single point more is.
    Show(DataDailyBossBattleResult{12'000, 12'000});
    EXPECT_FALSE(Shows("newRecordeWindow"));
    Show(DataDailyBossBattleResult{12'001, 12'000});
    EXPECT_TRUE(Shows("newRecordeWindow"));
}

TEST_F(BattleResultsTest, ChoiceToReviveIsNotKeptForTheNextResult)
{
    // Reviving costs nothing here, so the purchase needs no stones.
    auto& finish = Show(DataResultLose{.recover_expense = 0, .timeout = 60'000});
    Tap("OnRetryButton");
    Tap("OnClickCancel");
    EXPECT_EQ(DialogKey(), "DIC_RESULT_LOSE_CONF_MSG");
    // Refusing to give up leads back to the choice, where the purchase must still work.
    Answer(Button::NO);
    Tap("OnClickBuy");
    EXPECT_FALSE(finish.IsMove());
    EXPECT_EQ(finish.Response(), enum_battle_lose_response::recover);

    // The same window is used again, so finish must now report the new result and no longer the
    // earlier choice to recover.
    Show(DataTowerBattleResult{});
    EXPECT_EQ(finish.Response(), enum_battle_lose_response::retire);
}

TEST_F(BattleResultsTest, ADefeatedPlayerWithoutStonesOrTimeCanOnlyGiveUp)
{
    const auto& finish = Show(DataResultLose{.recover_expense = 5, .timeout = 60'000});
    Tap("OnRetryButton");
    EXPECT_EQ(DialogKey(), "DIC_CMN_STONE_NOT_ENOUGH");
    // Closing the notice about missing stones must leave the decision open.
    Answer();
    EXPECT_TRUE(finish.IsMove());
    Tap("OnGiveUpButton");
    EXPECT_FALSE(finish.IsMove());

    // With no time left the defeat counts as given up at once, without a tap.
    Show(DataResultLose{.timeout = 0});
    EXPECT_FALSE(finish.IsMove());
    EXPECT_EQ(finish.Response(), enum_battle_lose_response::retire);
}

TEST_F(BattleResultsTest, EscapeIsRequestedOnlyAfterConfirmation)
{
    const auto& escapes = Watch<C2A_request_battle_escape>();
    // An escape has no BattleResult, so these cases go through the static Show and not the
    // fixture's.
    UIBattleFinish::Show(State::EnigmaEscape);
    Frames(3);
    EXPECT_EQ(DialogKey(), "DIC_RESULT_ESCAPE_INFO_ENIGMA");
    Answer(Button::NO);
    EXPECT_TRUE(escapes.empty());
    // The window can be used again because an escape state has no result panel, which makes IsMove
    // false.
    UIBattleFinish::Show(State::Escape);
    Frames(3);
    EXPECT_EQ(DialogKey(), "DIC_RESULT_ESCAPE_INFO");
    Answer(Button::YES);
    EXPECT_EQ(escapes.size(), 1u);
}

TEST_F(BattleResultsTest, AutoButtonSkipsTheFastModeWhileItIsLocked)
{
    Show(DataTowerBattleResult{});
    Tap("autoButton");
    EXPECT_TRUE(Shows("autoButtonEnabledSprite"));
    // While the fast mode is locked, the second tap goes straight from on to off, and neither
    // setting may remain.
    Tap("autoButton");
    EXPECT_TRUE(Shows("autoButtonDisabledSprite"));
    EXPECT_FALSE(Config::GetGameConfig().AutoResultButton || Config::GetGameConfig().AutoResultSpeed);
}

} // namespace

} // namespace yondel
