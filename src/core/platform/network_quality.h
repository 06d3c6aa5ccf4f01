#pragma once
#include "core/common.h"

#include "engine/component.h"
#include "engine/event.h"

#include <functional>
#include <optional>

namespace yondel {

enum class NetworkQuality { None, Low, Normal, High };

/// Rates the connection by how long the game server takes to answer.
class NetworkQualityComponent final : public Component {
public:
    /// Raised when the rating changes.
    Event<NetworkQuality> onStateChange;
    /// The current rating; None without a connection, or when the server answers too slowly.
    NetworkQuality GetQuality() const;
    /// Seconds that the server took for its last answer; none without a connection. Set by the network manager.
    static std::function<std::optional<float>()> answerTime;
    /// Whether the device is connected to any network. Some features check this before they send a request.
    static bool CheckNetworkReachability();

private:
    void OnUpdate() override;
    // Response times in seconds below which the quality is high, normal or low.
    Field<float> timeHigh{"timeHigh", 0.5f}, timeNormal{"timeNormal", 1}, timeLow{"timeLow", 2};
    Field<float> updateInterval{"updateInterval", 3};
    float nextUpdateTime = 0;
    NetworkQuality lastQuality = NetworkQuality::None;
};

} // namespace yondel
