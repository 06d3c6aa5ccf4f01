#pragma once
#include "core/yondel_behaviour.h"
#include "field/camera/camera_attributes.h"

#include <optional>

namespace yondel {

/// Temporarily moves the field's camera close to an avatar's face, by changing the map's camera settings.
class CharacterZoomCamera final : public YondelBehaviour {
public:
    float Timeout = 4; // seconds until the camera moves back; 0: never
    float Height = 1.6f, Distance = 0.8f;
    /// Ignores speeds that aren't positive.
    void SetPositionLerpSpeed(float speed)
    {
        if (speed > 0) positionLerpSpeed = speed;
    }

    // If the camera is close already, these functions only restart its timeout.
    void ZoomInUpShot() { ZoomIn(Distance); }
    void ZoomInBustUp() { ZoomIn(Distance * 1.2f); }
    void Stop();

private:
    struct Origin {
        CameraAttributeHolder attributes;
        float depth, verticalAngle, heightOffset;
    };

    void OnEnable() override;
    void OnDisable() override;
    void ZoomIn(float depth);
    void RevertAttributes();
    void SetTimeout();
    Routine TimeoutRoutine();
    void OnDragged(SceneObject* startUi, SceneObject*, Vec2, Vec2);
    void OnDragEnd();

    float positionLerpSpeed = 0.88f;
    std::optional<Origin> origin; // the settings to restore while the camera is close
    Running timeoutRoutine;
    float temporaryDepth = 0; // the distance to restore after a drag
};

} // namespace yondel
