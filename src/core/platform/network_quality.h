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
    /// At each change of the rating.
    Event<NetworkQuality> onStateChange;
    /// Without a connection: None.
    NetworkQuality GetQuality() const;
    /// Seconds that the server took for its last answer; none without a connection. The network manager says so.
    static std::function<std::optional<float>()> answerTime;
    /// Whether the device has any network; asked before requests are sent.
    static bool CheckNetworkReachability();

private:
    void OnUpdate() override;
    // In seconds: answers that are quicker are of that quality.
    Field<float> timeHigh{"timeHigh", 0.5f}, timeNormal{"timeNormal", 1}, timeLow{"timeLow", 2};
    Field<float> updateInterval{"updateInterval", 3};
    float nextUpdateTime = 0;
    NetworkQuality lastQuality = NetworkQuality::None;
};

} // namespace yondel
