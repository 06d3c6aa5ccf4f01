#pragma once
#include "core/yondel_behaviour.h"

#include "engine/camera.h"

namespace yondel {

/// On a view's camera: moves a model's root so that the whole character is in view.
class PutCharacterInCameraComponent final : public YondelBehaviour {
public:
    /// The defaults are for all windows that don't set their own values.
    struct Framing {
        float moveHeightRate = -0.45f, moveDepthRate = 1;
        float heightOffsetRate = 1.25f, widthOffsetRate = 1.25f; // above 1, so that a margin remains
        float minimumDistance = 5.5f;
    };

    void Initialize(Transform& target, float characterHeight, float characterWidth)
    {
        moveTarget = &target;
        height = characterHeight;
        width = characterWidth;
    }
    void Execute() const;
    Framing framing;

    /// The distance at which `length` fills the height of the view.
    static float CalcDistance(float length, const Camera& camera)
    {
        return length / 2 / std::tan(glm::radians(camera.fieldOfView / 2));
    }
    /// The distance at which the whole body is in view.
    static float GetShortestCameraDistance(const Camera& camera, float width, float height)
    {
        return CalcDistance(std::max(width, height), camera);
    }

private:
    Ref<Transform> moveTarget;
    float height = 0, width = 0;
};

} // namespace yondel
