#pragma once
#include "core/common.h"

#include "engine/platform/phone_services.h"

#include <functional>
#include <string>
#include <vector>

namespace yondel {

/// Which events are reported to the attribution service, and with which tokens. The deployment's data say so.
struct AttributionEventSetting {
    enum class AttributionEventType {
        Login,
        UpdateUserInfo,
        Purchase,
        CreateCharacter,
        QuestClear,
        ReleasePost,
        DrawLottery
    };
    struct AttributionContent {
        std::string param; // for example a quest's code; an event with another parameter doesn't use the token
        std::string jpProductionKey;
        void Fields(auto& f) { f("param", param), f("jpProductionKey", jpProductionKey); }
    };
    struct AttributionContentsEntry {
        AttributionEventType key{};
        AttributionContent content;
        void Fields(auto& f) { f("key", key), f("content", content); }
    };
    std::vector<AttributionContentsEntry> entries;
    void Fields(auto& f) { f("entries", entries); }

    /// Read at the first use. Without the asset no events are reported.
    static AttributionEventSetting& Instance();
    /// The first token for this event and parameter; without a parameter, the first one for the event. Empty when there
    /// is none.
    std::string GetContentHash(AttributionEventType type, std::string_view param) const;
    std::vector<std::string> GetContentHashs(AttributionEventType type, std::string_view param) const;
};

/// Reports some of the game's events to the attribution service.
namespace AttributionHandler {
using AttributionEventType = AttributionEventSetting::AttributionEventType;
void Initialize();
void TrackEvent(AttributionEventType eventType, std::string_view param = {}, const TextPairs& addCallback = {});
void TrackPurchaseEvent(double price); // in yen

/// Added to every event: "world_id" once a world is chosen, "game_user_id" once the account is known.
extern std::function<TextPairs()> customParameters;
} // namespace AttributionHandler

} // namespace yondel
