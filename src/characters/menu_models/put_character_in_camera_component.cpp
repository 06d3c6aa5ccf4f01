/*
 * Moves a character's root to suit its size and the camera's field of view.
 */
#include "characters/menu_models/put_character_in_camera_component.h"

#include "engine/scene_object.h"

namespace yondel {

void PutCharacterInCameraComponent::Execute() const
{
    const Camera* camera = object.Get<Camera>();
    if (!camera || !moveTarget) return;
    const float totalHeight = height * framing.heightOffsetRate;
    // Height 4, width 2 and 60 degrees: totalHeight 5 gives 4.33, so 5.5 wins; y becomes -2.25.
    const float distance = std::max(
        framing.minimumDistance, GetShortestCameraDistance(*camera, width * framing.widthOffsetRate, totalHeight));
    moveTarget->SetLocalPosition({0, totalHeight * framing.moveHeightRate, distance * framing.moveDepthRate});
}

} // namespace yondel
