/*
 * Feeds made-up settings to the attribution handler and checks which tokens, parameters and
 * revenue reach a scripted platform. The handler reads its settings once per process, so the asset
 * source has to be in place before the first event.
 */
#include "core/platform/attribution_handler.h"

#include "engine/asset_file.h"
#include "engine/platform/scripted.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

TEST(AttributionHandler, SendsOnlyEventsThatHaveAToken)
{
    ScriptedPlatform platform;
    using enum AttributionEventSetting::AttributionEventType;
    // The keys are positions in AttributionEventType: 4 is QuestClear, 0 is Login and 2 is
    // Purchase. The empty content before p3 ends the purchase report, so p3 isn't sent.
    constexpr const char* settings = R"({ "entries": [
        { "key": 4, "content": { "param": "1001", "jpProductionKey": "q1" } },
        { "key": 0, "content": { "jpProductionKey": "l" } },
        { "key": 2, "content": { "jpProductionKey": "p1" } }, { "key": 2, "content": { "jpProductionKey": "p2" } },
        { "key": 2, "content": {} }, { "key": 2, "content": { "jpProductionKey": "p3" } } ] })";
    SetAssetSource([=](const std::string& path) {
        return path.ends_with("/AttributionEventSettings.asset") ? ReadAssetFile(path, settings, {}) : nullptr;
    });
    AttributionHandler::customParameters = [] { return TextPairs{{"world_id", "3"}}; };
    // No entry has this parameter, and none has the type DrawLottery, so the first two calls send
    // nothing.
    AttributionHandler::TrackEvent(QuestClear, "1002");
    AttributionHandler::TrackEvent(DrawLottery, "", {{"gacha_id", "7"}});
    AttributionHandler::TrackEvent(QuestClear, "1001", {{"a", "b"}});
    AttributionHandler::TrackEvent(Login);
    AttributionHandler::TrackPurchaseEvent(480);
    std::string sent;
    for (const AttributionEvent& event : platform.attribution.events) sent += event.token + " ";
    EXPECT_EQ(sent, "q1 l p1 p2 ");
    EXPECT_EQ(platform.attribution.events[0].parameters, (TextPairs{{"world_id", "3"}, {"a", "b"}}));
    // The events are q1, l, p1 and p2, so this is the second purchase token; it carries the full
    // price, not a share.
    EXPECT_EQ(platform.attribution.events[3].revenue, 480);
    SetAssetSource({});
}

} // namespace
} // namespace yondel
