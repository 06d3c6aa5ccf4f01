/*
 * Keeps a looped water effect at a wading character's place. In each frame the control refreshes
 * the ground data, casts a ray for the water surface when its timer runs out, and leaves the
 * result in effectPosition, from which UpdateEffect starts, moves or ends the effect. OnEnable
 * makes the control and OnDisable drops it; in between it runs only while the character's data is
 * enabled.
 */
#include "characters/models/rig/character_water_surface_controller.h"

#include "characters/models/rig/ground_probe.h"
#include "core/easing.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_handle.h"
#include "field/effects/effect_root_controller.h"
#include "field/objects/yondel_object_data.h"

namespace yondel {

/// Plays a character's water effects. Destroying this object ends the ripples, and drops effects that are still being
/// loaded.
class CharacterWaterSurfaceController::WaterSurfaceControl : public Tracked {
public:
    // Uses the character's own ground info if it has one, so updates made here show there as well.
    explicit WaterSurfaceControl(YondelObjectData& data)
        : data(&data), groundInfo(data.GroundInfo ? data.GroundInfo : std::make_shared<HitGroundInfo>())
    {
    }

    void Update(float delta)
    {
        const bool wasWater = groundInfo->IsWaterArea();
        UpdateGroundInfo(*groundInfo, data->Position(), data->Height);
        // Stepping in or out makes the ray due in this same frame. Otherwise, with an update time
        // of 0.1 and frames of 0.04, the timer goes 0.06, 0.02, -0.02, and the third frame casts.
        if (groundInfo->IsWaterArea() != wasWater) WaterSurfaceRayTime = 0;
        if (groundInfo->transform && groundInfo->groundAttributeTableInfo()) {
            if ((WaterSurfaceRayTime -= delta) <= 0) UpdateWaterSufaseInfo(*groundInfo->groundAttributeTableInfo());
        } else {
            effectPosition.reset(); // ground without master data counts as dry
        }
        UpdateEffect(delta);
    }

private:
    void UpdateWaterSufaseInfo(const MapGroundAttributeInfo& ground)
    {
        const auto hit =
            PhysicsOf(Scene::Current()).Ground(groundInfo->point, LayerUtility::Water.Mask, data->Height, 1);
        // An empty effectPosition means the character was dry until now, so the splash comes once
        // per entry; the test must stay above the assignment that fills it.
        if (hit && !effectPosition && ground.splashdownEffect != 0 && data->EffectRoot)
            data->EffectRoot->CreateEffectToController(
                {.id = static_cast<int>(ground.splashdownEffect), .pos = hit->point}, {*this});
        effectPosition = hit ? std::optional(hit->point) : std::nullopt;
        WaterSurfaceRayTime = ground.waterSurfaceUpdateTime;
    }

    void UpdateEffect(float delta)
    {
        constexpr float cEffectUpdateLerpSpeed = 0.2f;
        if (!effectPosition) return ripples.Release();
        if (ripples) {
            // Follows the character sideways in each frame, but keeps the height of the last ray.
            effectPosition = Vec3(data->Position().x, effectPosition->y, data->Position().z);
            Transform& place = ripples->transform;
            const float share = ShareIn(delta, cEffectUpdateLerpSpeed);
            place.SetPosition(Lerp(place.Position(), *effectPosition, share));
            place.SetRotation(Slerp(place.Rotation(), data->transform.Rotation(), share));
        } else if (!ripples.IsLoading() && groundInfo->IsWaterArea() && data->EffectRoot) {
            // The table info exists here, as Update empties effectPosition without it and the
            // method has then returned.
            const auto id = static_cast<int>(groundInfo->groundAttributeTableInfo()->waterSurfaceEffect);
            data->EffectRoot->CreateEffectToController(
                {.id = id, .loop = true}, ripples.Expect([this](EffectController& effect) {
                    effect.transform.SetPosition(*effectPosition);
                    effect.transform.SetLocalScale(Vec3(data->FxScale));
                }));
        }
    }

    const Ref<YondelObjectData> data;
    const std::shared_ptr<HitGroundInfo> groundInfo;
    EffectHandle ripples;
    std::optional<Vec3> effectPosition; // on the surface; none on dry land
    float WaterSurfaceRayTime = 0;
};

void CharacterWaterSurfaceController::OnEnable()
{
    ObjectData = object.Get<YondelObjectData>();
    if (ObjectData) control = std::make_shared<WaterSurfaceControl>(*ObjectData);
}

void CharacterWaterSurfaceController::OnUpdate()
{
    if (control && ObjectData && ObjectData->IsEnable) control->Update(object.GetScene().time.delta);
}

} // namespace yondel
