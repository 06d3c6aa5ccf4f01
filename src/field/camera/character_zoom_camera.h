#pragma once
#include "core/yondel_behaviour.h"
#include "field/camera/camera_attributes.h"

#include <optional>

namespace yondel {

/// Leads the field's camera close to an avatar's face for a while, by changing the map's attributes.
class CharacterZoomCamera final : public YondelBehaviour {
public:
    float Timeout = 4; // seconds until it goes back; 0: never
    float Height = 1.6f, Distance = 0.8f;
    /// Only what is above 0.
    void SetPositionLerpSpeed(float speed)
    {
        if (speed > 0) positionLerpSpeed = speed;
    }

    // While it is close already, these only begin its time anew.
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
    std::optional<Origin> origin; // while it is close
    Running timeoutRoutine;
    float temporaryDepth = 0; // set aside during a drag
};

} // namespace yondel
