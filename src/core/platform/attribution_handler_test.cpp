#include "core/platform/attribution_handler.h"

#include "engine/platform/scripted.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

TEST(AttributionHandler, SendsOnlyWhatHasAToken)
{
    ScriptedPlatform platform;
    using enum AttributionEventSetting::AttributionEventType;
    AttributionEventSetting::Instance().entries = {{QuestClear, {"1001", "q1"}}, {Login, {"", "l"}},
        {Purchase, {"", "p1"}}, {Purchase, {"", "p2"}}, {Purchase, {"", ""}}, {Purchase, {"", "p3"}}};
    AttributionHandler::customParameters = [] { return TextPairs{{"world_id", "3"}}; };
    AttributionHandler::TrackEvent(QuestClear, "1002");
    AttributionHandler::TrackEvent(DrawLottery, "", {{"gacha_id", "7"}});
    AttributionHandler::TrackEvent(QuestClear, "1001", {{"a", "b"}});
    AttributionHandler::TrackEvent(Login);
    AttributionHandler::TrackPurchaseEvent(480);
    std::string sent;
    for (const AttributionEvent& event : platform.attribution.events) sent += event.token + " ";
    EXPECT_EQ(sent, "q1 l p1 p2 ");
    EXPECT_EQ(platform.attribution.events[0].parameters, (TextPairs{{"world_id", "3"}, {"a", "b"}}));
    EXPECT_EQ(platform.attribution.events[3].revenue, 480);
    AttributionEventSetting::Instance().entries.clear();
}

} // namespace
} // namespace yondel
