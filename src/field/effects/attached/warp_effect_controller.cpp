/*
 * Builds a row of effect instances across the gate when IsReset is set. OnUpdate deletes the old
 * row and loads the template for the passable or impassable state, and the callback lays out the
 * new row using the width from TakeWidth.
 */
#include "field/effects/attached/warp_effect_controller.h"

#include "core/names.h"
#include "core/ui_utility.h"
#include "field/effects/effect_templates.h"

#include "engine/physics/physics.h"

namespace yondel {
namespace {
constexpr std::size_t mostInstances = 1000;
}

void WarpEffectController::OnUpdate()
{
    if (!std::exchange(IsReset, false)) return;
    UIUtility::DeleteObjects(effectObjectList);
    LoadEffectTemplate(IsPassable ? passableEffectID : canNotPassEffectID, EffectFamily::Normal,
        WhileAlive(*this, [this, build = ++builds, passable = IsPassable](const TemplatePtr& from) {
            // A newer rebuild has raised the counter, so this result is dropped; otherwise two
            // rows could be laid out.
            if (build != builds) return;
            if (passable != IsPassable) // changed while the template was loading
                IsReset = true;
            else if (from)
                LayOut(*from);
        }));
}

float WarpEffectController::TakeWidth()
{
    const Transform* parent = transform.Parent();
    if (!parentWidth && parent && parent->LocalScale() != Vec3(1) && transform.LocalScale().x == 1) {
        const Vec3 scale = parent->LocalScale();
        // The parent's x scale becomes the width and is then cancelled here. With a parent scale
        // of (4, 2, 1) and an own scale of 1, the width is 4 and the local scale becomes (0.25,
        // 0.5, 1). Later calls return the stored 4. A zero factor would make the division invalid.
        parentWidth = scale.x;
        if (scale.x * scale.y * scale.z != 0) transform.SetLocalScale(transform.LocalScale() / scale);
    }
    return parentWidth.value_or(transform.LocalScale().x);
}

void WarpEffectController::LayOut(const ObjectTemplate& from)
{
    IsInitialEffectCreation = true;
    const float width = TakeWidth();
    // A step of zero would never reach the width; the negated form also rejects NaN.
    if (!(relativeDistance > 0) || !(width > 0)) return;
    Scene& scene = object.GetScene();
    // Width 2 and step 0.5 give five instances, with offsets from -1 to 1 before scaling.
    for (float along = 0; along <= width && effectObjectList.size() < mostInstances; along += relativeDistance) {
        Transform& instance = scene.Make(from, &transform).transform;
        instance.SetLocalScale(instance.LocalScale() / transform.WorldScale());
        instance.SetLocalRotation(noTurn);
        instance.SetLocalPosition({(along - width / 2) * instance.LocalScale().x, 0, 0});
        // The ray starts at the instance's position, so that must be set first. Without a hit, the
        // instance stays at the gate's height.
        if (const auto ground = PhysicsOf(scene).Ray(instance.Position(), -upAxis, endless, LayerUtility::MapCollision))
            instance.SetPosition(ground->point + upAxis * float(mapHitOffsetHeight));
        effectObjectList.emplace_back(&instance.object);
    }
}

} // namespace yondel
