#pragma once
#include "ui/forward.h"
#include "ui/ui_view.h"

#include "engine/object_template.h"

namespace yondel {

class UIFieldMap;

/// The small map in the corner of the field, with the player in its middle, and the shortcuts around it.
class UIMiniMap final : public UIView {
public:
    UIMiniMap();
    std::uint32_t MapID() const;
    void SetMapID(std::uint32_t mapId);
    /// Zooms so that half of the minimap's width spans this many metres.
    void SetDispalyArea(float radiusWorld);
    UIButton* FrameButton() const;

    void OnClickFrame();
    void OnClickWarp();
    void OnClickAutopilot();
    void OnClickCameraReset();

private:
    void OnCreate() override;
    void OnAppear() override;
    void OnUpdate() override;
    void FollowArea();
    void UpdateAutopilotButton();

    Field<Ref<UIPanel>> mapClippingPanel{"mapClippingPanel"};
    Field<Ref<Transform>> mapPivot{"mapPivot"}, northMarkerPivot{"northMarkerPivot"};
    Field<Template<UIFieldMap>> fieldMapPrefab{"fieldMapPrefab"};
    Field<Ref<UISprite>> northMarkerSprite{"northMarkerSprite"}, autopilotSprite{"autopilotSprite"};
    Field<Ref<SceneObject>> warpButtonObject{"warpButtonObject"}, autopilotRootObject{"autopilotRootObject"};
    Field<Ref<UIButton>> frameButton{"frameButton"};
    Handlers<&UIMiniMap::OnClickFrame, &UIMiniMap::OnClickWarp, &UIMiniMap::OnClickAutopilot,
        &UIMiniMap::OnClickCameraReset>
        handlers;
    Ref<UIFieldMap> fieldMap;
    Ref<Transform> cameraTransform;
};

} // namespace yondel
