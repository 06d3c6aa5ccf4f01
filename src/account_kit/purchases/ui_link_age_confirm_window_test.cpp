/*
 * Checks under a fixed clock that dates out of range or unreadable are limited, but only once the
 * year field is no longer selected.
 */
#include "account_kit/purchases/ui_link_age_confirm_window.h"

#include "account_kit/link_ui.h"
#include "core/game_time.h"
#include "ui/window_stage.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

TEST(UILinkAgeConfirmWindow, LimitsDatesOfBirthAfterThePlayerHasTyped)
{
    WindowStage stage;
    ZumbrelLink::RegisterLinkUI();
    ServerClock::GetInstance().Set(1'560'000'000'000); // June 2019
    auto& window = stage.Open<UILinkAgeConfirmWindow>(WindowIndex::LinkAgeConfirmWindow);
    auto& year = stage.Get<UIInput>("yearInput");
    auto& month = stage.Get<UIInput>("montheInput");
    struct Case {
        const char *year, *month, *taken;
    };
    // The year is limited first: 2500 becomes 2019, the clock's year, so month 7 then falls to 6,
    // while 2018 allows all twelve months.
    for (const Case& one : {Case{"1990", "4", "1990/4"}, {"1850", "", "1900/1"}, {"2500", "7", "2019/6"},
             {"2018", "13", "2018/12"}, {"x", "-1", "1900/1"}}) {
        stage.Tap("yearInput");
        month.SetValue(one.month);
        year.SetValue(one.year);
        // This call has to return early, because the tapped field is still selected.
        window.OnUpdateInput();
        stage.Frames();
        EXPECT_EQ(year.Value(), one.year) << "unchanged while the player types";
        year.SetSelected(false);
        stage.Frames();
        EXPECT_EQ(year.Value() + "/" + month.Value(), one.taken);
    }
    // The clock is a shared instance, so the fixed time would otherwise reach later tests.
    ServerClock::GetInstance().Reset();
}

} // namespace
} // namespace yondel
