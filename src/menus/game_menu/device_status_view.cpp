/*
 * Shows the battery and the connection quality in the game menu. The quality follows an event,
 * while the battery is polled by a routine that OnAppear starts.
 */
#include "menus/game_menu/device_status_view.h"

#include "core/platform/device_services.h"
#include "ui/widgets.h"

namespace yondel {
namespace {

constexpr float lowLevel = 0.2f, leastFill = 0.3f;
constexpr Color batteryLevelIndicatorTintColor{0.411f, 0.89f, 0, 1}, batteryLevelIndicatorLowTintColor{1, 0, 0, 1};

} // namespace

DeviceStatusView::DeviceStatusView() = default;

void DeviceStatusView::OnAppear()
{
    auto& network = object.Need<NetworkQualityComponent>();
    Hear<&DeviceStatusView::OnNetworkQualityChange>(network.onStateChange);
    // Shows the present quality at once instead of waiting for a change.
    OnNetworkQualityChange(network.GetQuality());
    StartRoutine(ShowBattery());
}

Routine DeviceStatusView::ShowBattery()
{
    const Ref<DeviceStatusComponent> device = &object.Need<DeviceStatusComponent>();
    // The battery root is switched only after the device reports ready, as its answer decides
    // whether there is anything to show.
    co_await Until([device] { return device->IsDeviceReady(); });
    UIUtility::SetActive(batteryRoot, device->AvailableBatteryStatus());
    while (device->AvailableBatteryStatus()) {
        const Battery battery = device->GetBatteryStatus();
        UIUtility::SetLabelText(batteryLevelLabel, Format("{0:f0} %", battery.level * 100));
        UIUtility::SetActive(batteryChargingSprite, battery.charging);
        // The bar never shrinks below 0.3, although the label stays exact: a level of 0.1 reads
        // "10 %" beside a bar filled to 0.3.
        batteryLevelIndicator->SetFillAmount(std::max(battery.level, leastFill));
        if (battery.level != lowLevel)
            batteryLevelIndicator->SetColor(
                battery.level < lowLevel ? batteryLevelIndicatorLowTintColor : batteryLevelIndicatorTintColor);
        co_await Seconds(batteryStatusUpdateInterval);
    }
}

void DeviceStatusView::OnNetworkQualityChange(NetworkQuality quality)
{
    UIUtility::SetLabelText(networkPingLabel, TextOf(Format("DIC_NETWORK_QUALITY_{0}", static_cast<int>(quality))));
}

} // namespace yondel
