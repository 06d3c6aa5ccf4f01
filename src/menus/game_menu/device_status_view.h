#pragma once
#include "core/platform/network_quality.h"
#include "ui/forward.h"
#include "ui/ui_view.h"

namespace yondel {

class DeviceStatusComponent;

/// Part of the game menu: the battery's charge, and the quality of the connection.
class DeviceStatusView final : public UIView {
public:
    DeviceStatusView();
    void OnNetworkQualityChange(NetworkQuality quality);

private:
    static constexpr float batteryStatusUpdateInterval = 5;
    void OnAppear() override;
    Routine ShowBattery();

    Field<Ref<SceneObject>> batteryRoot{"batteryRoot"};
    Field<Ref<UISprite>> batteryLevelIndicator{"batteryLevelIndicator"}, batteryChargingSprite{"batteryChargingSprite"};
    Field<Ref<UILabel>> batteryLevelLabel{"batteryLevelLabel"}, networkPingLabel{"networkPingLabel"};
};

} // namespace yondel
