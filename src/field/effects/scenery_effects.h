#pragma once
#include "core/yondel_behaviour.h"

#include "engine/object_template.h"

namespace engine {
class Camera;
class Material;
class ParticleSystem;
class SkinnedMeshRenderer;
} // namespace engine

namespace yondel {

/// Emits particles under the player's finger.
class TapEffectController final : public Component {
public:
    void OnUpdate() override;

private:
    void Emit(Vec2 pointer);

    Field<Template<ParticleSystem>> tapEffectTemplate{"tapEffectTemplate"};
    Field<Template<Camera>> cameraTemplate{"cameraTemplate"};
    Ref<ParticleSystem> particle;
    Ref<Camera> targetCamera;
    float emitTime = 0;
};

/// Animates the mask in the materials of an enigma, and can make it transparent.
class EnigumaController final : public Component {
public:
    void ChangeTransparencyMaterial(bool isTransparency);
    void OnEnable() override;
    void OnUpdate() override;

private:
    Field<Color> BloomColor{"BloomColor", Color{1, 0.6f, 0.3f}};
    Field<float> BloomPower{"BloomPower", 2}, FogInfluence{"FogInfluence", 0.3f};
    Field<Vec2> MaskStart{"MaskStart", Vec2(0, 0.1f)}, MaskEnd{"MaskEnd", Vec2(0, -1)};
    Field<Vec2> MaskSpeed{"MaskSpeed", Vec2(0, 0.01f)}, PatternSpeed{"PatternSpeed", Vec2(0)};
    Field<std::shared_ptr<Material>> normalMaterial{"normalMaterial"}, transMaterial{"transMaterial"};
    Field<std::vector<Ref<SkinnedMeshRenderer>>> changeSkinMeshRenders{"changeSkinMeshRenders"};
    std::vector<std::shared_ptr<Material>> targets;
    Vec2 mask{0}, pattern{0};
};

/// Shows its target objects only at certain hours of the game's day, or at certain lighting levels.
class DisplayTimeController final : public YondelBehaviour {
public:
    bool IsDisplayed() const;
    bool Displayed() const { return displayed; }
    /// Applies the current state, even if it hasn't changed.
    void Reflesh() { Show(displayed = IsDisplayed()); }
    void Show(bool display);

    void OnEnable() override { Check(); }
    void OnUpdate() override;

private:
    void Check();

    Field<int> startHour{"startHour", 18}, endHour{"endHour", 6}; // `endHour` is exclusive
    Field<bool> useWeatherLightLevel{"useWeatherLightLevel"};
    Field<std::vector<std::uint8_t>> displayedWeatherLightLevel{"displayedWeatherLightLevel"};
    Field<float> updateDurationSecond{"updateDurationSecond", 10};
    bool displayed = true;
    float timeElapsed = 0;
};

class DisplayTimeTargetController final : public YondelBehaviour {
public:
    void OnStart() override;
};

} // namespace yondel
