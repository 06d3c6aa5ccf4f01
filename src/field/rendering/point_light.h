#pragma once
#include "core/yondel_behaviour.h"

#include "engine/graphics/material.h"

// The lamps of a map. They are no lights of the engine: they are written into the materials of what they light.
namespace yondel {

class PointLightManager;

class PointLight final : public Component {
public:
    Field<float> Radius{"Radius", 5};
    Field<engine::Color> Color{"Color"};
    Field<float> MinIntensity{"MinIntensity", 3.2f}, MaxIntensity{"MaxIntensity", 3.3f};
    Field<float> Random{"Random", 2000}; // degrees of its flicker's phase in a second
    Field<int> Index{"Index", -1};

    /// Each lamp starts at another phase.
    void OnInitialize();
    void Flicker(float seconds);
    /// With the radius.
    Vec4 GetPosition() const { return {transform.Position(), float(Radius)}; }
    /// Times the intensity.
    Vec4 GetColor() const { return {Vec3(Color.r, Color.g, Color.b) * Intensity, 1}; }

private:
    float RandomAngle = 0, Intensity = 0;
};

/// An object that two lamps and the player's own light can shine on.
class PointLightTarget final : public Component {
public:
    Field<std::vector<int>> PointLightIndex{"PointLightIndex"}; // among the manager's lights

    void OnInitialize(const PointLightManager& manager);
    void WriteLights() const;

private:
    std::vector<Ref<PointLight>> PointLights;
    std::vector<std::shared_ptr<Material>> Materials;
};

/// Drives the lamps below it, and the targets below its parent.
class PointLightManager final : public Component {
public:
    /// The light that a character carries: colour times intensity; place and radius.
    static inline Vec4 CharaPointLight_RGB_x{0}, CharaPointLight_XYZ_R{0};
    std::vector<Ref<PointLight>> PointLights;

    /// When all art of the block is there.
    void Initialize();
    void OnUpdate() override;

private:
    std::vector<Ref<PointLightTarget>> PointLightTargets;
};

/// The one lamp of a cutscene, for all its shaders.
class CutsceneFakePointLight final : public Component {
public:
    Field<float> Distance{"Distance", 5};
    Field<engine::Color> Color{"Color", engine::Color{0.7f, 0.5f, 0.5f}};
    void OnUpdate() override { Publish(Distance); }
    void OnDisable() override { Publish(0); }

private:
    void Publish(float distance) const;
};

} // namespace yondel
