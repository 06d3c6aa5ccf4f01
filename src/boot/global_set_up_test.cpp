/*
 * Runs the real set up on a scripted platform and checks two functions that it installs for later
 * use: the parameters of attribution events and the review state for marked buttons. Both are
 * asked again after the state has changed, which shows that they read current values. The models
 * are shared by the whole process, so the test resets them at the end.
 */
#include "boot/account/account_model.h"
#include "boot/game_main_object.h"
#include "core/platform/attribution_handler.h"
#include "core/platform/device_services.h"
#include "player/user_info_model.h"
#include "resources/resource_store.h"
#include "ui/window_stage.h"

#include "engine/platform/scripted.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

TEST(GlobalSetUp, AddsWorldAndAccountToAttributionEventsAndHidesMarkedButtonsFromStoreReviewers)
{
    ScriptedPlatform platform;
    ResourceStore::Instance().Serve("content");
    WindowStage stage;
    auto& application = stage.scene.Create("application").Add<GameMainObject>();
    stage.Frames(2);
    ASSERT_TRUE(GameMainObject::IsGlobalSetupFinished());

    using enum AttributionHandler::AttributionEventType;
    AttributionEventSetting::Instance().entries = {{Login, {"", "token"}}};
    AttributionHandler::TrackEvent(Login);
    // OnSelectionWorld throws without an access point, so an empty one is put in place first.
    application.SelectingAccessPoint.emplace();
    application.OnSelectionWorld({.WorldId = 12});
    UserInfoModel::Get().AccountId = 7;
    AttributionHandler::TrackEvent(Login);
    ASSERT_EQ(platform.attribution.events.size(), 2u);
    EXPECT_EQ(platform.attribution.events[0].parameters, TextPairs());
    EXPECT_EQ(platform.attribution.events[1].parameters, (TextPairs{{"world_id", "12"}, {"game_user_id", "7"}}));
    AttributionEventSetting::Instance().entries.clear();

    SceneObject& button = stage.scene.Create("button");
    button.Add<HiddenAtReview>();
    EXPECT_TRUE(button.ActiveSelf());
    AccountModel::Get().IsInReview = true;
    // The button asks for the review state in its update, so the change needs a frame to show.
    stage.Frames();
    EXPECT_FALSE(button.ActiveSelf());
    AccountModel::Get().IsInReview = false;
    Database::GetInstance().ResetModelAll();
    ResourceStore::Instance().Serve({});
}

} // namespace
} // namespace yondel
