#pragma once
#include "core/common.h"

#include "engine/platform/phone_services.h"

#include <functional>
#include <string>
#include <vector>

namespace yondel {

/// Which events the attribution service hears of, and under which tokens: data of the deployment.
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
        std::string param; // a quest's code, say; only events with the same one get this token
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

    /// Read at the first use. A missing asset has no events.
    static AttributionEventSetting& Instance();
    /// The first token for this parameter, or for the event when the parameter is empty; empty without one.
    std::string GetContentHash(AttributionEventType type, std::string_view param) const;
    std::vector<std::string> GetContentHashs(AttributionEventType type, std::string_view param) const;
};

/// Tells the attribution service of a few events of the game.
namespace AttributionHandler {
using AttributionEventType = AttributionEventSetting::AttributionEventType;
void Initialize();
void TrackEvent(AttributionEventType eventType, std::string_view param = {}, const TextPairs& addCallback = {});
void TrackPurchaseEvent(double price); // in yen

/// Goes with every event: "world_id" once a world is chosen, "game_user_id" once the account is known.
extern std::function<TextPairs()> customParameters;
} // namespace AttributionHandler

} // namespace yondel
