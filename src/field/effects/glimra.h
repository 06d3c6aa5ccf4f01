#pragma once
#include "core/common.h"

#include "engine/effects/effect_instance.h"

namespace engine {
class Camera;
class Light;
} // namespace engine

// What connects the effects runtime to the game.
namespace yondel {

/// An effect that is hidden as long as one of several reasons holds.
class GlimraInstance final : public EffectInstance {
public:
    static constexpr int cDisableFlagDistanceClip = 1, cDisableFlagPhotoMode = 2, cDisableFlagTransformCtrl = 4;
    static constexpr int allDisableFlags = 0x7FFFFFFF;
    Field<float> ShowHideDistance{"ShowHideDistance"}; // from the main camera; 0: seen at any

    /// Shows it when all these reasons hold; hides it unless it is hidden already.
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
    Field<bool> UseInUICamera{"UseInUICamera"}; // never hides

    void Setup();
    void OnEnable() override { Setup(); }
    void OnLateUpdate() override;

private:
    Ref<Transform> camera;
};

/// Draws the effects after the camera of its object.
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

/// On a flat camera that lies over the panels of a layer. It sees what the interface shows, and works only while there
/// are effects on its layers.
class GlimraCameraUI final : public GlimraCamera {
public:
    static constexpr int order = 100; // after whoever moves effects to a layer
    void OnLateUpdate() override;
};

/// Lets particles bounce off the map.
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
