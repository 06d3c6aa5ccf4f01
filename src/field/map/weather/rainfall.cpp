/*
 * Creates the rain effects, keeps them on the main camera, and pauses them for two independent
 * reasons: the weather has no rain, or a part is under a roof. ApplyPause joins both reasons, so
 * it follows each change of either. PlayRainfallEffect creates the effects when needed, and
 * DeleteCameraEffect undoes that, including the subscription to camera switches.
 */
#include "field/map/weather/rainfall.h"

#include "core/names.h"
#include "field/camera/camera_util.h"
#include "field/effects/attached/effect_transform_controller.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_root_controller.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/own_player.h"

#include "engine/camera.h"
#include "engine/physics/physics.h"

namespace yondel {

namespace {

float YawOfSide(std::size_t side) { return 90 * static_cast<float>(side); }

} // namespace

void Rainfall::PlayRainfallEffect(int overallId, int cylinderId)
{
    // Must come before the ids are stored, because the deletion sets them to 0. With unchanged
    // ids, the existing effects just go on.
    if (overallId != overallEffectId || cylinderId != cylinderEffectId) DeleteCameraEffect();
    overallEffectId = overallId;
    cylinderEffectId = cylinderId;
    isPause = false;
    if (!rainfallEffectCreated) CreateRainfallEffect();
    for (Part& part : parts) ApplyPause(part);
}

void Rainfall::PauseRainfallEffect()
{
    isPause = true;
    for (Part& part : parts) ApplyPause(part);
}

void Rainfall::ApplyPause(Part& part) const
{
    if (!part.effect) return;
    if (isPause || part.isUnderRoof)
        part.effect->Pause();
    else
        part.effect->Restart();
}

void Rainfall::CreateRainfallEffect()
{
    EffectRootController* root = EffectRootController::FindEffectRoot();
    const Camera* camera = CameraUtil::FindMainCamera();
    // The created flag is still false here, so the next call of PlayRainfallEffect tries again.
    if (!root || !camera) return;
    rainfallEffectCreated = true;
    CameraUtil::OnSwitchCamera.Add<&Rainfall::OnSwitchCamera>(*this);
    for (std::size_t i = 0; i < parts.size(); ++i) {
        const int id = i == overall ? overallEffectId : cylinderEffectId;
        if (id <= 0) continue;
        root->CreateTransformEffectToController({.id = id, .loop = true},
            {.target = &camera->transform, .targetHeight = 1},
            parts[i].effect.Expect([this, i](EffectController& effect) {
                if (i != overall) effect.transform.SetLocalAngles(Vec3(0, YawOfSide(i), 0));
                // The pause or the roof may have changed before the effect arrived.
                ApplyPause(parts[i]);
            }));
    }
}

void Rainfall::OnSwitchCamera(Camera* camera)
{
    for (const Part& part : parts)
        if (camera && part.effect && part.effect->myTransformCtrl)
            part.effect->myTransformCtrl->AttachTarget({.target = &camera->transform});
}

void Rainfall::DeleteCameraEffect()
{
    for (Part& part : parts) part.effect.Release();
    overallEffectId = cylinderEffectId = 0;
    rainfallEffectCreated = false;
    CameraUtil::OnSwitchCamera.RemoveAll(*this);
}

void Rainfall::Activate()
{
    for (const Part& part : parts)
        if (part.effect) part.effect->object.SetActive(true);
}

void Rainfall::CheckRoof()
{
    // The countdown stands still, too, while the rain is paused.
    if (!rainfallEffectCreated || isPause) return;
    Scene& scene = Scene::Current();
    checkInterval -= scene.time.delta;
    if (checkInterval > 0) return;
    checkInterval = 1;
    auto* self = OwnPlayer();
    if (!self) return;

    constexpr float rayDistance = 50, cylinderRadius = 10;
    const Vec3 sky = self->transform.Position() + upAxis * rayDistance;
    // The ray ends at the head: for a height of 1.8 and a scale of 1 it is 48.2 long, so the
    // player's surroundings below the head do not count as a roof.
    const float downToHead = rayDistance - self->Height * self->ModelScale;
    for (std::size_t i = 0; i < parts.size(); ++i) {
        // Each side is tested 10 units away from the player. Near the edge of a roof, the overall
        // effect can pause while the rain outside goes on.
        const Vec3 from = i == overall ? sky : sky + DirectionOfYaw(YawOfSide(i)) * cylinderRadius;
        parts[i].isUnderRoof = PhysicsOf(scene).Ray(from, -upAxis, downToHead, LayerUtility::MapCollision).has_value();
        ApplyPause(parts[i]);
    }
}

} // namespace yondel
