#pragma once
#include "core/yondel_behaviour.h"

#include "engine/graphics/texture.h"
#include "engine/world/renderer.h"

namespace yondel {

/// Computes the moving normal map of water from three layers of heights, whenever the main camera draws.
class OceanController final : public Component {
public:
    void OnStart() override;
    void OnUpdate() override;

private:
    void MakeNormals(const Camera& camera);

    Field<std::shared_ptr<Texture>> HeightHeightTexture{"HeightHeightTexture"};
    Field<std::shared_ptr<Material>> NormalMakeMaterial{"NormalMakeMaterial"};
    Field<std::vector<Ref<Renderer>>> TargetMeshes{"TargetMeshes"}; // if empty: all renderers below it
    Field<float> NormalMapScale{"NormalMapScale", 1}, HeightR{"HeightR", 8}, SamplingOffset{"SamplingOffset", 1};
    Field<Vec2> SpeedR{"SpeedR", {0.04f, 0.06f}}, SpeedG{"SpeedG", {-0.015f, 0.01f}},
        SpeedB{"SpeedB", {0.01f, -0.015f}};
    Vec2 ScrollR{0.1f, 0.02f}, ScrollG = ScrollR, ScrollB = ScrollR;
    std::shared_ptr<Texture> NormalTexture;
};

/// Rotates the sky slowly, and colours it according to the weather.
class SkydomeController final : public Component {
public:
    Field<bool> IsWeatherControl{"IsWeatherControl", true};
    Field<Color> baseColor{"_base_color"}, ambientColor{"_ambient_color", Color{0, 0, 0}};
    Field<float> baseIntensity{"_base_color_intensity", 1}, ambientIntensity{"_ambient_color_intensity", 1};

    void OnUpdateSkydomeParameter(Color base, float intensityOfBase, Color ambient, float intensityOfAmbient);
    void ApplyParameter() const;

    void OnEnable() override;
    void OnUpdate() override;
    void OnDisable() override;

private:
    Field<float> skyMoveSpeed{"_skyMoveSpeed", 0.1f}; // degrees per second
    std::optional<Vec3> skyAngle;
};

/// Sets the ambient light of the whole scene in each frame.
class AmbientController final : public Component {
public:
    Field<Color> ambientLight{"ambientLight"};
    Field<float> ambientIntensity{"ambientIntensity", 1};
    void OnUpdate() override;
};

/// Sets the shaders' parameters for hatching on characters and on the background.
class HatchingController final : public Component {
public:
    /// The values for the background depend on the map.
    void SetHatchParam(std::uint32_t mapcode);
    void OnEnable() override;
    void OnUpdate() override;

private:
    struct Group : Record {
        Field<float> changeTime{"changeTime"}; // seconds between two changes of the lines; 0: never
        Field<float> shadowStrength{"shadowStrength", 0.2f}, colorStrength{"colorStrength", 1},
            resolution{"resolution"};
        Field<Color> color{"color"};
        float sinceChange = 0.1f, offset = 0;

        static Group Of(float changeTime, float resolution);
        void Update(float seconds, PropertyId colorId, PropertyId parameterId);
    };
    Field<Group> chara{"chara", Group::Of(0.1f, 2)}, background{"background", Group::Of(0, 4)};
};

} // namespace yondel
