/*
 * Decides when effects are hidden and hands them to the effect runtime for drawing. An effect
 * keeps a bit mask of reasons for being hidden and is enabled only while that mask is zero; the
 * distance clip sets or clears its own bit in late update. The camera components hook into their
 * camera's afterDraw, so effects are drawn on top of what that camera has just drawn. The
 * collision check is a static function that the runtime's world holds as a pointer.
 */
#include "field/effects/glimra.h"

#include "core/names.h"

#include "engine/camera.h"
#include "engine/effects/effect_runtime.h"
#include "engine/physics/physics.h"
#include "engine/ui/ui_screen.h"
#include "engine/world/light.h"

namespace yondel {

void GlimraInstance::OnCreate()
{
    if (ShowHideDistance > 0) {
        auto& clip = object.Need<GlimraDistanceClip>();
        clip.Target = this;
        clip.ShowHideDistance = float(ShowHideDistance);
        clip.Setup();
    }
    if (IsValidDisableFlags(allDisableFlags)) SetDisableFlags(allDisableFlags, 0);
}

// A reason that arrives while the effect is hidden already isn't recorded, so its caller has to
// repeat it, as GlimraDistanceClip does in late update.
void GlimraInstance::SetEnable(bool enable, int disableflags)
{
    if (enable && IsValidDisableFlags(disableflags)) SetDisableFlags(disableflags, 0);
    if (!enable && Enabled()) SetDisableFlags(disableflags, disableflags);
}

void GlimraInstance::SetDisableFlags(int mask, int flags)
{
    // Bits outside `mask` keep their value. With disableFlags 3, mask 1 and flags 0, the result is
    // 0 | (3 & ~1) = 2, so the effect stays hidden for the remaining reason.
    const int wanted = flags | (disableFlags & ~mask);
    if (wanted == disableFlags) return;
    disableFlags = wanted;
    SetEnabled(wanted == 0);
}

void GlimraDistanceClip::Setup()
{
    Camera* main = Camera::Main();
    camera = main ? &main->transform : nullptr;
}

void GlimraDistanceClip::OnLateUpdate()
{
    // Without a main camera at the last Setup, the effect keeps its current state.
    if (!camera || !Target) return;
    const bool isNear = glm::distance(camera->Position(), transform.Position()) < ShowHideDistance;
    Target->SetEnable(UseInUICamera || isNear, GlimraInstance::cDisableFlagDistanceClip);
}

void GlimraCamera::OnEnable()
{
    RefCamera = object.Get<Camera>();
    if (!RefCamera) return;
    RefCamera->afterDraw.Add<&GlimraCamera::Render>(*this);
    if (RequireBillboardCamera) EffectsOf(*this).PushBillboardCamera(*RefCamera);
}

void GlimraCamera::OnDisable()
{
    if (!RefCamera) return;
    RefCamera->afterDraw.RemoveAll(*this);
    EffectsOf(*this).PopBillboardCamera(*RefCamera);
}

void GlimraCamera::Render()
{
    EffectRuntime& effects = EffectsOf(*this);
    // The scales live in the shared runtime, so they are written just before drawing; otherwise a
    // camera would draw with the values of the one before it.
    effects.lightScale = SceneLightScale;
    effects.ambientScale = SceneAmbientScale;
    effects.Render(*RefCamera, DrawLayerTable, TargetLight.Get());
}

void GlimraCameraUI::OnLateUpdate()
{
    if (!RefCamera) return;
    // Half the height: an interface 720 units high gives a size of 360.
    RefCamera->orthographicSize = ScreenOf(*this).Height() / 2;
    // This switches the camera and not this component, so the update goes on running and can
    // switch the camera on again.
    RefCamera->SetEnabled(EffectsOf(*this).AnyOn(RefCamera->layers));
}

void GlimraHelper::OnCreate() { EffectsOf(*this).world.collisionCheck = &CollisionCheck; }

bool GlimraHelper::CollisionCheck(EffectCollision& ray)
{
    // The negated comparison rejects a NaN distance as well as a ray of length zero.
    if (!(glm::distance(ray.RayStart, ray.RayEnd) > 0)) return false;
    const auto hit = PhysicsOf(Scene::Current()).Line(ray.RayStart, ray.RayEnd, LayerUtility::MapCollision);
    if (!hit) return false;
    ray.HitPosition = hit->point;
    ray.HitNormal = hit->normal;
    return true;
}

void VFXForceDelete::OnUpdate()
{
    CurrentTime += object.GetScene().time.delta;
    if (CurrentTime < LengthTime) return;
    if (auto* effect = object.Get<EffectInstance>()) effect->Stop();
}

} // namespace yondel
