#pragma once
#include "core/yondel_behaviour.h"

#include "engine/camera.h"

namespace yondel {

/// On a view's camera: moves the root of a model so that the character is seen whole.
class PutCharacterInCameraComponent final : public YondelBehaviour {
public:
    /// As all windows frame their characters, unless they say otherwise.
    struct Framing {
        float moveHeightRate = -0.45f, moveDepthRate = 1;
        float heightOffsetRate = 1.25f, widthOffsetRate = 1.25f; // with room around him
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

    /// So far from the camera a length fills the height of its view.
    static float CalcDistance(float length, const Camera& camera)
    {
        return length / 2 / std::tan(glm::radians(camera.fieldOfView / 2));
    }
    /// A body is seen whole from there.
    static float GetShortestCameraDistance(const Camera& camera, float width, float height)
    {
        return CalcDistance(std::max(width, height), camera);
    }

private:
    Ref<Transform> moveTarget;
    float height = 0, width = 0;
};

} // namespace yondel
