#pragma once
#include "engine/event.h"
#include "field/camera/camera_control.h"

namespace yondel {

class YondelObjectData;
struct ActionCameraEffectData;

/// The camera of a party's battle.
class BattleCameraControl final : public CameraControl {
public:
    using CameraControl::CameraControl;

    void OnUpdate() override;
    void LoadCameraData(const CameraAttributeHolder& attr) override;
    void InitializeCameraPosition() override;
    void PreparationSkillCameraAnimatio(const YondelObjectData& owner, ActionCameraEffectData& row);
    void StartSkillCameraAnimation(YondelObjectData& owner, const ActionCameraEffectData& row);
    void StopCameraAnimation(const std::string& clipName);
    void RunOpeningAnimation(const std::string& clipName);
    Event<> OnOpeningAnimationFinishing;
    bool IsAutoPositioning = true;
    Ref<SceneObject> AutoTrackingTarget;
    float DraggedIntervalTime = 0;
};

} // namespace yondel
