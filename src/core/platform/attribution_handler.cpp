/*
 * Turns game events into tokens by way of a settings asset and hands them to the platform's
 * attribution service. The asset is read once and then kept. Both tracking functions look up their
 * tokens there and send them through Track, which puts the common parameters before the event's
 * own. An event without a token isn't sent.
 */
#include "core/platform/attribution_handler.h"

#include "core/platform/deployment.h"

#include "engine/data_asset.h"
#include "engine/json_record.h"
#include "engine/platform/platform.h"

namespace yondel {
namespace {

void Track(AttributionEvent event, const TextPairs& more)
{
    // Asked anew for each event, so a value that becomes known later is part of the events from
    // then on.
    event.parameters = AttributionHandler::customParameters();
    event.parameters.insert(event.parameters.end(), more.begin(), more.end());
    Platform::Current().attribution->Track(event);
}

AttributionEventSetting LoadSetting()
{
    const auto asset = std::dynamic_pointer_cast<DataAsset>(LoadAsset("Settings/AttributionEventSettings.asset"));
    return asset ? FromJson<AttributionEventSetting>(asset->Values()) : AttributionEventSetting();
}

} // namespace

AttributionEventSetting& AttributionEventSetting::Instance()
{
    // Allocated and never deleted, so the reference stays valid even while static objects are
    // destroyed at exit.
    static AttributionEventSetting& setting = *new AttributionEventSetting(LoadSetting());
    return setting;
}

std::string AttributionEventSetting::GetContentHash(AttributionEventType type, std::string_view param) const
{
    const std::vector<std::string> all = GetContentHashs(type, param);
    return all.empty() ? "" : all.front();
}

std::vector<std::string> AttributionEventSetting::GetContentHashs(
    AttributionEventType type, std::string_view param) const
{
    std::vector<std::string> tokens;
    for (const auto& [key, content] : entries) {
        // An empty parameter matches all entries of the type. The asset's order is kept, and
        // GetContentHash relies on it for the first token.
        if (key == type && (param.empty() || content.param == param)) tokens.push_back(content.jpProductionKey);
    }
    return tokens;
}

std::function<TextPairs()> AttributionHandler::customParameters = [] { return TextPairs(); };

void AttributionHandler::Initialize()
{
    Platform::Current().attribution->Start(Deployment::Get("attribution.appToken"));
}

void AttributionHandler::TrackEvent(
    AttributionEventType eventType, std::string_view param, const TextPairs& addCallback)
{
    const std::string token = AttributionEventSetting::Instance().GetContentHash(eventType, param);
    if (!token.empty()) Track({.token = token}, addCallback);
}

void AttributionHandler::TrackPurchaseEvent(double price)
{
    for (const std::string& token :
        AttributionEventSetting::Instance().GetContentHashs(AttributionEventType::Purchase, "")) {
        // An entry without a token ends the report: the tokens before it have been sent, those
        // after it are not.
        if (token.empty()) return;
        Track({.token = token, .revenue = price, .currency = "JPY"}, {});
    }
}

} // namespace yondel
