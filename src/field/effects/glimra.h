#pragma once
#include "core/common.h"

#include "engine/effects/effect_instance.h"

namespace engine {
class Camera;
class Light;
} // namespace engine

// Connects the effect runtime to the game.
namespace yondel {

/// An effect with several independent reasons for being hidden.
class GlimraInstance final : public EffectInstance {
public:
    static constexpr int cDisableFlagDistanceClip = 1, cDisableFlagPhotoMode = 2, cDisableFlagTransformCtrl = 4;
    static constexpr int allDisableFlags = 0x7FFFFFFF;
    // distance from the main camera beyond which the effect is hidden; 0: no limit
    Field<float> ShowHideDistance{"ShowHideDistance"};

    /// With `enable`, removes these reasons for hiding the effect if all of them apply. Without it, adds them unless
    /// the effect is hidden already.
    void SetEnable(bool enable, int disableflags);
    void SetDisableFlags(int mask, int flags);
    bool IsValidDisableFlags(int disableflags) const { return (disableFlags & disableflags) == disableflags; }

    void OnCreate() override;

private:
    Field<int> disableFlags{"disableFlags"};
};

/// Hides an effect that is too far from the main camera.
class GlimraDistanceClip final : public Component {
public:
    Field<Ref<GlimraInstance>> Target{"Target"};
    Field<float> ShowHideDistance{"ShowHideDistance", 50};
    Field<bool> UseInUICamera{"UseInUICamera"}; // disables the distance check

    void Setup();
    void OnEnable() override { Setup(); }
    void OnLateUpdate() override;

private:
    Ref<Transform> camera;
};

/// Draws effects after the camera of its object has drawn the scene.
class GlimraCamera : public Component {
public:
    Field<Ref<Light>> TargetLight{"TargetLight"};
    Field<float> SceneLightScale{"SceneLightScale", 1}, SceneAmbientScale{"SceneAmbientScale", 1};
    Field<std::vector<int>> DrawLayerTable{"DrawLayerTable", {EffectInstance::defaultDrawLayer}};
    Field<bool> RequireBillboardCamera{"RequireBillboardCamera"};

    void OnEnable() override;
    void OnDisable() override;

protected:
    Ref<Camera> RefCamera;

private:
    void Render();
};

/// Draws effects over the interface panels of a layer, with an orthographic camera that covers the interface's area. It
/// is only enabled while there are effects on its layers.
class GlimraCameraUI final : public GlimraCamera {
public:
    static constexpr int order = 100; // updated after components that change the layer of effects
    void OnLateUpdate() override;
};

/// Lets particles collide with the map.
class GlimraHelper final : public Component {
public:
    static bool CollisionCheck(EffectCollision& ray);
    void OnCreate() override;
};

/// Stops the effect of its object after a time.
class VFXForceDelete final : public Component {
public:
    void OnEnable() override { CurrentTime = 0; }
    void OnUpdate() override;

private:
    Field<float> LengthTime{"LengthTime", 15};
    float CurrentTime = 0;
};

} // namespace yondel
