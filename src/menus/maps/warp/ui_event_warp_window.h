#pragma once
#include "menus/maps/warp/event_countdown.h"
#include "menus/maps/warp/ui_yondel_warp_window.h"

namespace yondel {

/// The question before a warp to an event's place, with its banner and the time that is left.
class UIEventWarpWindow final : public UIYondelWarpWindow {
public:
    static void OpenEventWarpWindow(std::uint32_t warpPointId, eTitleType titleType, bool isActiveTimeLabel);
    void SetUp(std::uint32_t id, eTitleType titleType, bool, std::function<void()>) override;
    void SetActiveTimeLabel(bool isActive);

private:
    void OnUpdate() override;
    Routine ShowBanner(std::uint32_t id);

    Field<Ref<SceneObject>> rootObjTitle{"rootObjTitle"};
    Field<Ref<UILabel>> lastTimeLabel{"lastTimeLabel"}, infoTimeLabel{"infoTimeLabel"};
    Field<int> textureDepth{"textureDepth", 600};
    EventCountdown countdown;
    Running banner;
};

} // namespace yondel
