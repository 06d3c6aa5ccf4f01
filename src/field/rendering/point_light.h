#pragma once
#include "core/yondel_behaviour.h"

#include "engine/graphics/material.h"

// The lamps of a map. They aren't lights of the engine, but are written into the materials of the objects that they
// light.
namespace yondel {

class PointLightManager;

class PointLight final : public Component {
public:
    Field<float> Radius{"Radius", 5};
    Field<engine::Color> Color{"Color"};
    Field<float> MinIntensity{"MinIntensity", 3.2f}, MaxIntensity{"MaxIntensity", 3.3f};
    // speed of the light's flicker, as an angle in degrees per second; 360 degrees are one flicker
    Field<float> Random{"Random", 2000};
    Field<int> Index{"Index", -1};

    /// Lets each lamp begin at another point of its flicker, so that lamps don't flicker in step.
    void OnInitialize();
    void Flicker(float seconds);
    /// x, y and z are the position, w is the radius.
    Vec4 GetPosition() const { return {transform.Position(), float(Radius)}; }
    /// The colour multiplied by the intensity.
    Vec4 GetColor() const { return {Vec3(Color.r, Color.g, Color.b) * Intensity, 1}; }

private:
    float RandomAngle = 0, Intensity = 0;
};

/// An object that is lit by up to two lamps and the light of the player's character.
class PointLightTarget final : public Component {
public:
    Field<std::vector<int>> PointLightIndex{"PointLightIndex"}; // indices into the manager's PointLights

    void OnInitialize(const PointLightManager& manager);
    void WriteLights() const;

private:
    std::vector<Ref<PointLight>> PointLights;
    std::vector<std::shared_ptr<Material>> Materials;
};

/// Updates the lamps below it, and the PointLightTargets below its parent.
class PointLightManager final : public Component {
public:
    /// The light of the player's character: colour times intensity, and position with radius.
    static inline Vec4 CharaPointLight_RGB_x{0}, CharaPointLight_XYZ_R{0};
    std::vector<Ref<PointLight>> PointLights;

    /// Must be called when all art of the block is loaded.
    void Initialize();
    void OnUpdate() override;

private:
    std::vector<Ref<PointLightTarget>> PointLightTargets;
};

/// The single lamp of a cutscene, which all of its shaders read.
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
