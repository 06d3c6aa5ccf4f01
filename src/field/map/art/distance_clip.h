#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

/// Scenery that is hidden at a distance. Its initial position counts, even if it moves.
class DistanceClipObject final : public Component {
public:
    Field<float> ClipDistance{"ClipDistance", 150};
    float ClipDistanceSq = 0;
    Vec3 Position{0};

    void Initialize();
    bool IsShow() const { return isShow; }
    // Show and Hide return whether the visibility has changed.
    bool Show() { return ApplyShowHide(true); }
    bool Hide() { return ApplyShowHide(false); }

private:
    bool ApplyShowHide(bool show);

    bool isShow = false;
};

/// Shows and hides a block's scenery by its distance from the camera. Each frame checks a part of it.
class DistanceClipController final : public Component {
public:
    int OneFrameStepCount = 100;
    std::vector<Ref<DistanceClipObject>> TargetObjects;
    Ref<Transform> TargetCamera;

    void UpdateDistanceClip(int stepCount);
    /// Checks all objects at once.
    void Refresh();
    /// Uses the field's main camera again.
    void ResetCamera();
    void ShowAll();

private:
    void OnStart() override;
    void OnUpdate() override { UpdateDistanceClip(OneFrameStepCount); }

    std::size_t StepActiveIndex = 0;
};

} // namespace yondel
