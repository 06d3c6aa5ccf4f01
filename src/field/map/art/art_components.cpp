/*
 * Adjusts scenery while the game runs: the camera sets the point of an animation, the wind's sway
 * goes to all materials through a global property, and a collider gets its own mesh once at the
 * start.
 */
#include "field/map/art/art_components.h"

#include "field/camera/camera_control.h"
#include "field/camera/camera_util.h"

#include "engine/animation/animation_player.h"
#include "engine/graphics/material.h"
#include "engine/physics/physics.h"
#include "engine/scene.h"

#include <numbers>

namespace yondel {

void BlockEffectController::OnUpdate()
{
    const CameraControl* camera = CameraUtil::GetCameraControl();
    AnimationPlayer* player = object.Get<AnimationPlayer>();
    if (!camera || !player) return;
    for (const AnimationState& one : player->States()) {
        if (one.clip != m_rootClip) continue;
        AnimationState& state = *player->State(one.name);
        // At a length of 2 seconds and a rate of 0.25 the animation stands at 0.5 seconds. Speed 0
        // keeps it there.
        state.time = state.Length() * camera->GetBlockEffectRate();
        state.speed = 0;
        state.enabled = true;
    }
}

void PlantWaveController::OnUpdate()
{
    static const PropertyId offset = Property("_PlantWaveOffset");
    Vec3& phase = WaveScaleCurr;
    Vec4 sway(0);
    for (int axis = 0; axis < 3; ++axis) {
        // Keeps the angle between -π and π, where floats stay precise: 3.2 becomes about -3.08,
        // with the same sine.
        phase[axis] =
            std::remainder(phase[axis] + WaveSpeed[axis] * object.GetScene().time.delta, 2 * std::numbers::pi_v<float>);
        sway[axis] = WaveScale[axis] * std::sin(phase[axis]);
    }
    Material::Global().Set(offset, sway);
}

void SwapMeshCollider::OnStart()
{
    object.Add<MeshCollider>().mesh = static_cast<const std::shared_ptr<Mesh>&>(swapMesh);
    object.Get<MeshCollider>()->Changed();
    SetEnabled(false);
}

} // namespace yondel
