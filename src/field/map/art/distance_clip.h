#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

/// Scenery that is not drawn from afar. It is judged by where it stood at the start.
class DistanceClipObject final : public Component {
public:
    Field<float> ClipDistance{"ClipDistance", 150};
    float ClipDistanceSq = 0;
    Vec3 Position{0};

    void Initialize();
    bool IsShow() const { return isShow; }
    // Whether that has changed anything.
    bool Show() { return ApplyShowHide(true); }
    bool Hide() { return ApplyShowHide(false); }

private:
    bool ApplyShowHide(bool show);

    bool isShow = false;
};

/// Shows and hides a block's scenery by its distance from the camera, a part of it in each frame.
class DistanceClipController final : public Component {
public:
    int OneFrameStepCount = 100;
    std::vector<Ref<DistanceClipObject>> TargetObjects;
    Ref<Transform> TargetCamera;

    void UpdateDistanceClip(int stepCount);
    /// All at once.
    void Refresh();
    /// Back to the field's main camera.
    void ResetCamera();
    void ShowAll();

private:
    void OnStart() override;
    void OnUpdate() override { UpdateDistanceClip(OneFrameStepCount); }

    std::size_t StepActiveIndex = 0;
};

} // namespace yondel
