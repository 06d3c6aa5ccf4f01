/*
 * Takes the window through a rise of two levels with small tables of its own, and checks the
 * stats, the unlock messages and the closing at the end.
 */
#include "items/icons/ui_item_data_icon.h"
#include "items/register.h"
#include "menus/level_up/register.h"
#include "menus/level_up/ui_acquire_yondel_exp_window.h"
#include "ui/server_stage.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

struct YondelExpWindowTest : testing::Test, ServerStage {};

TEST_F(YondelExpWindowTest, ANewLevelShowsItsStatsAndThenWhatItUnlocks)
{
    RegisterLevelUpPresentations();
    RegisterItemComponents();
    // The last level has a nextExp equal to its totalExp, which is how FillGauge recognises that
    // there is no higher one.
    master.Set(&YondelDatabase::YondelLevelTable, {{1, {.level = 1, .hp = 50, .totalExp = 0, .nextExp = 100}},
                                                      {2, {.level = 2, .hp = 60, .totalExp = 100, .nextExp = 300}},
                                                      {3, {.level = 3, .hp = 75, .totalExp = 300, .nextExp = 300}}});
    // Well lies at the old level and Tower above the new one, so neither may be announced. Forge
    // comes before Mill although its level is higher: the messages follow the table.
    master.Set(&YondelDatabase::YondelFacilityTable, {{1, {.name = "Well", .evolitionUnlockYondelLevel = 1}},
                                                         {2, {.name = "Forge", .evolitionUnlockYondelLevel = 3}},
                                                         {3, {.name = "Mill", .evolitionUnlockYondelLevel = 2}},
                                                         {4, {.name = "Tower", .evolitionUnlockYondelLevel = 4}}});
    auto& window = Open<UIAcquireYondelExpWindow>();
    EXPECT_FALSE(window.Setup());
    // 40 lies in level 1 and 320 in level 3, a gain of 280.
    window.Setup(std::nullopt, "Hut", 40, 320);
    // Enough frames for the gauge and for the waits before and after the effect.
    Frames(400);
    EXPECT_EQ(Texts("afterLabel"), "3, 75, 0, 0, 0, 0");
    EXPECT_EQ(Texts("expGot"), "280");
    for (const char* unlocked : {"Forge", "Mill"}) {
        // The first tap closes the stats dialog, the second one Forge, and the one after the loop
        // Mill.
        Tap("OnClickClose");
        Frames(30);
        EXPECT_EQ(Text("UIUnlockMessageWindow/nameLabel"), unlocked);
    }
    Tap("OnClickClose");
    Frames(30);
    EXPECT_FALSE(window.IsOpen());
}

} // namespace

} // namespace yondel
