/*
 * The server's last answer time is turned into a rating every few seconds, and listeners hear of
 * it only when it differs from the one before.
 */
#include "core/platform/network_quality.h"

#include "engine/platform/device.h"
#include "engine/platform/platform.h"
#include "engine/scene.h"

namespace yondel {

std::function<std::optional<float>()> NetworkQualityComponent::answerTime = [] { return std::optional<float>(); };

NetworkQuality NetworkQualityComponent::GetQuality() const
{
    const std::optional<float> seconds = answerTime();
    // The limits belong to the worse rating: with the default values, exactly 0.5 seconds is
    // Normal and exactly 2 is None.
    if (!seconds || *seconds >= timeLow) return NetworkQuality::None;
    if (*seconds >= timeNormal) return NetworkQuality::Low;
    return *seconds >= timeHigh ? NetworkQuality::Normal : NetworkQuality::High;
}

bool NetworkQualityComponent::CheckNetworkReachability()
{
    return Platform::Current().device->Connection() != Network::None;
}

void NetworkQualityComponent::OnUpdate()
{
    // The countdown starts at 0, so the first update rates at once.
    if (nextUpdateTime > 0) {
        nextUpdateTime -= object.GetScene().time.delta;
        return;
    }
    nextUpdateTime = updateInterval;
    const NetworkQuality quality = GetQuality();
    if (std::exchange(lastQuality, quality) != quality) onStateChange(quality);
}

} // namespace yondel
