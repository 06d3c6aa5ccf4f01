/*
 * Opens the warp question for an event's place and adds the event's description, a banner and a
 * countdown. SetUp first lets the base class check whether a warp can be offered; if not, nothing
 * of the event is loaded. Each frame then moves the countdown on, and its end leaves the window
 * open.
 */
#include "menus/maps/warp/ui_event_warp_window.h"

#include "masterdata/dates.h"
#include "masterdata/helpers/world_table_helper.h"
#include "menus/campaigns/loaded_part.h"
#include "ui/widget/ui_text_analysis.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

#include "engine/scene.h"

namespace yondel {

void UIEventWarpWindow::OpenEventWarpWindow(std::uint32_t warpPointId, eTitleType titleType, bool isActiveTimeLabel)
{
    WindowManager::CreateAndOpen<UIEventWarpWindow>([=](UIEventWarpWindow& window) {
        window.SetUp(warpPointId, titleType, false, {});
        window.SetActiveTimeLabel(isActiveTimeLabel);
    });
}

void UIEventWarpWindow::SetUp(std::uint32_t id, eTitleType titleType, bool, std::function<void()>)
{
    if (!Offer(id, titleType, {})) return;
    const auto map = EventMapTableHelper::GetEventMapData(id);
    infoTimeLabel->SetText(map ? UITextAnalysis::Analysis(map->description) : "");
    countdown.Start(map ? InstantOf(map->endTime) : DateTime{});
    // An earlier load is stopped before the new one clears the root, so that its banner can't
    // appear beside the new one.
    banner.Stop();
    banner = StartRoutine(ShowBanner(id));
}

Routine UIEventWarpWindow::ShowBanner(std::uint32_t id)
{
    UIUtility::DeleteChildren(rootObjTitle);
    const auto made = co_await LoadPart(
        rootObjTitle, [id](auto& resources, auto onLoaded) { resources.LoadEventMapBannerPrafab(id, onLoaded); });
    if (!made) co_return;
    if (auto* texture = made->Get<UITexture>()) texture->SetDepth(textureDepth);
    made->SetActive(true);
}

void UIEventWarpWindow::SetActiveTimeLabel(bool isActive) { lastTimeLabel->object.SetActive(isActive); }

void UIEventWarpWindow::OnUpdate() { countdown.Update(*lastTimeLabel, object.GetScene().time.delta); }

} // namespace yondel
