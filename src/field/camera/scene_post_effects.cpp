/*
 * Draws the last pass over the picture, with tone curve, vignette, tint and film noise, and
 * switches between the effects of different scenes. The setters don't act at once: they queue
 * Change routines, and Update advances only the front one. Change fades the strength down,
 * replaces the current effect and fades up again, while FinalMaterial turns the current effect
 * into shader keywords and values. Both write to the same material, as does FinalPassSettings when
 * its values are applied.
 */
#include "field/camera/scene_post_effects.h"

#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "masterdata/helpers/effect_table_helper.h"
#include "story/event_scene_manager.h"
#include "story/ui_drama.h"

#include "engine/graphics/shader.h"
#include "engine/scene.h"

namespace yondel {

namespace {

// Computes grain and scratches in the shader, so no textures are needed for them.
constexpr const char* finalPass = R"(
uniform sampler2D _MainTex;
uniform float _VignetteStrength, _PostEffectStrength, _GrayscaleFade;
uniform float _ShoulderStrength, _LinearStrength, _LinearAngle, _ToeStrength, _ToeNumerator, _ToeDenominator, _LinearWhite;
uniform vec4 _GrayscaleColor, _NoiseIntensity, _GrainTex_ST, _ScratchTex_ST;

vec3 Filmic(vec3 x)
{
    return (x * (_ShoulderStrength * x + _LinearAngle * _LinearStrength) + _ToeStrength * _ToeNumerator) /
           (x * (_ShoulderStrength * x + _LinearStrength) + _ToeStrength * _ToeDenominator) - _ToeNumerator / _ToeDenominator;
}

float Chance(vec2 cell) { return fract(sin(dot(mod(cell, 289.0), vec2(12.9898, 78.233))) * 43758.5453); }

void main()
{
    const float exposure = 1.3;
    vec3 color = texture(_MainTex, uv).rgb;
    color = mix(color, Filmic(color * exposure) / Filmic(vec3(_LinearWhite)), 0.5);
    vec3 changed = color;
#ifdef ENABLE_GRAYSCALE
    vec3 gray = vec3(dot(color, vec3(0.299, 0.587, 0.114))), tone = _GrayscaleColor.rgb;
    vec3 screened = 1.0 - (1.0 - gray) * (1.0 - tone);
#if defined(_GRAYSCALECOLORBLENDMODE_SCREEN)
    changed = screened;
#elif defined(_GRAYSCALECOLORBLENDMODE_OVERLAY)
    changed = mix(2.0 * gray * tone, 2.0 * screened - 1.0, step(0.5, gray));
#else
    changed = gray * tone;
#endif
    changed = mix(changed, color, _GrayscaleFade);
#endif
#ifdef ENABLE_NOISE
    changed += (Chance(floor((uv * _GrainTex_ST.xy + _GrainTex_ST.zw) * 32.0)) - 0.5) * _NoiseIntensity.x;
    changed += step(0.997, Chance(floor((uv * _ScratchTex_ST.xy + _ScratchTex_ST.zw) * vec2(32.0, 8.0)))) * 0.3 * _NoiseIntensity.y;
#endif
    color = mix(color, changed, _PostEffectStrength);
    result = vec4(color * (1.0 - _VignetteStrength * smoothstep(0.45, 1.1, length(uv - 0.5))), 1.0);
}
)";

// The order must match ColorBlendMode, because ApplyTo compares an index into this array with the
// enum's value. The shader tests only for screen and overlay; multiply is its fallback.
constexpr std::string_view blendModeKeywords[] = {
    "_GRAYSCALECOLORBLENDMODE_MULTIPLY", "_GRAYSCALECOLORBLENDMODE_SCREEN", "_GRAYSCALECOLORBLENDMODE_OVERLAY"};

void SetKeyword(Material& material, std::string_view keyword, bool on)
{
    if (const auto found = material.keywords.find(keyword); found == material.keywords.end()) {
        if (on) material.keywords.emplace(keyword);
    } else if (!on) {
        material.keywords.erase(found);
    }
}

float Any(float low = 0, float high = 1) { return UIUtility::Random(low, high); }

} // namespace

void FilmNoise::UpdateNoiseParameter(Material& mat, float seconds)
{
    const auto grain = [this] { return Any(GrainBaseTilingMin, GrainBaseTilingMax); };
    // A new tiling and offset in each call keep the grain from standing still. The aspect factor
    // widens the x tiling so that the grains stay roughly square: with the defaults, x lies
    // between 21.3 and 28.4, and y between 12 and 16.
    mat.SetPlacing(Property("_GrainTex"), {{TargetAspect * grain(), grain()}, {Any(), Any()}});

    // A set of scratches lives for a random time of up to 2 / ScratchFPS, which is 0.33 seconds at
    // the default of 6. Its position, y tiling and scroll speed are drawn once and then kept until
    // the time runs out.
    if (scratchTimeLeft <= 0) {
        scratchTimeLeft = 2 * Any() / ScratchFPS;
        scratchOffset = {Any(), Any()};
        scratchTilingY = Any(ScratchBaseTilingMin.y, ScratchBaseTilingMax.y);
        scratchScrollSpeed = {Any(ScratchScrollSpeedMin.x, ScratchScrollSpeedMax.x),
            Any(ScratchScrollSpeedMin.y, ScratchScrollSpeedMax.y)};
    }
    scratchTimeLeft -= seconds;
    scratchOffset += seconds * scratchScrollSpeed;
    const auto jitter = [this] { return Any() * ScratchJitter; };
    // Unlike the values above, the x tiling and the jitter are drawn anew in each call, so the
    // scratches tremble while they scroll.
    const Vec2 tiling{Any(ScratchBaseTilingMin.x, ScratchBaseTilingMax.x), scratchTilingY + jitter()};
    const Vec2 offset{-tiling.x * (scratchOffset.x + jitter()), scratchOffset.y - tiling.y * jitter()};
    mat.SetPlacing(Property("_ScratchTex"), {tiling, offset + static_cast<const Vec2&>(ScratchDefaultOffset)});
    mat.Set(Property("_NoiseIntensity"),
        Vec4(Any(GrainIntensityMin, GrainIntensityMax), Any(ScratchIntensityMin, ScratchIntensityMax), 0, 0));
}

Material FinalPassMaterial()
{
    return Material(Shader::Register({.name = "Yondel/FinalPass", .passes = {{.fragment = finalPass}}}).name);
}

void ScenePostEffects::SetPostEffect(std::uint32_t effectCode, PostEffectSceneType targetSceneType, bool isSetSceneType)
{
    // An unknown code queues nothing, so the current effect stays.
    const auto data = PostEffectTableHelper::GetPostEffectData(effectCode);
    if (!data) return;
    const auto& color = OrEmpty(data->colorSettings);
    const PostEffectInfo info{.PostEffectCode = effectCode,
        .IsActiveColorEffect = color.isActive,
        .PostEffectColor = PostEffectTableHelper::GetPostEffectColor(color),
        .IsActiveNoiseEffect = OrEmpty(data->noiseSettings).isActive};
    setPostEffectCors.push_back(Change(targetSceneType, info, isSetSceneType, false));
}

void ScenePostEffects::SetPostEffectSceneType(PostEffectSceneType nextSceneType)
{
    // The empty effect makes Change look up the one stored for this kind of scene. If none is
    // stored, the old effect fades out and nothing follows.
    setPostEffectCors.push_back(Change(nextSceneType, {}, true, false));
}

void ScenePostEffects::EndPostEffectSceneType()
{
    // The kind of scene to return to is chosen now, when the change is queued, and not when its
    // turn comes.
    const auto next = EventSceneManager::IsEvent() ? PostEffectSceneType::EventScene : PostEffectSceneType::Field;
    setPostEffectCors.push_back(Change(next, {}, true, true));
}

void ScenePostEffects::Update()
{
    // One step per call. A finished routine is removed here, and the next one starts with the
    // following call, so two changes never write the strength in the same frame.
    if (!setPostEffectCors.empty() && !setPostEffectCors.front().Advance()) setPostEffectCors.pop_front();
}

Routine ScenePostEffects::Change(
    PostEffectSceneType target, std::optional<PostEffectInfo> next, bool isSetSceneType, bool clears)
{
    using enum PostEffectSceneType;
    // When an effect that played during a battle ends, the battle's own effect returns. An earlier change may have
    // ended the battle or its effect, so this is checked only now.
    if (clears && target == Field && currentPoseEffectSceneType != Battle && postEffectInfoDic.contains(Battle))
        target = Battle;
    const bool isShown = currentPostEffectInfo && next && currentPostEffectInfo->PostEffectCode == next->PostEffectCode;
    // A request that doesn't switch the scene ends here if another kind of scene is current or the
    // same effect is already shown. A request that does switch goes on even with the same effect,
    // which then fades out and in again.
    if (!isSetSceneType && (target != currentPoseEffectSceneType || isShown)) co_return;
    if (currentPostEffectInfo) {
        co_await Fade(1, 0);
        // Must come before the current kind is overwritten below, because it is the ending kind
        // whose effect is forgotten. It also waits for the fade, so that the effect stays visible
        // until its strength is 0.
        if (clears) postEffectInfoDic.erase(currentPoseEffectSceneType);
    }
    currentPoseEffectSceneType = target;
    if (next) postEffectInfoDic[target] = *next;
    const auto kept = postEffectInfoDic.find(target);
    // A copy, so later edits of the map don't alter the effect being shown.
    currentPostEffectInfo = kept == postEffectInfoDic.end() ? std::nullopt : std::optional(kept->second);
    if (currentPostEffectInfo) co_await Fade(0, 1);
}

Routine ScenePostEffects::Fade(float from, float to)
{
    const PropertyId strength = Property("_PostEffectStrength");
    const float duration = GameSettingsHelper::PostEffectSmoothChangeTime;
    for (float elapsed = 0; elapsed < duration;) {
        elapsed += Scene::Current().time.delta;
        material.Set(strength, Lerp(from, to, elapsed / duration));
        co_await NextFrame();
    }
    material.Set(strength, to);
}

void FinalPassSettings::ApplyTo(Material& material) const
{
    const int mode = static_cast<int>(ColorBlendMode{GrayscaleColorBlendMode});
    const std::pair<const char*, float> values[] = {{"_VignetteStrength", m_VignetteStrength},
        {"_ShoulderStrength", m_ShoulderStrength}, {"_LinearStrength", m_LinearStrength},
        {"_LinearAngle", m_LinearAngle}, {"_ToeStrength", m_ToeStrength}, {"_ToeNumerator", m_ToeNumerator},
        {"_ToeDenominator", m_ToeDenominator}, {"_LinearWhite", m_LinearWhite},
        {"_GrayscaleColorBlendMode", static_cast<float>(mode)}};
    for (const auto& [name, value] : values) material.Set(Property(name), value);
    // Goes through all the keywords, so that the one of the previous mode is switched off as the
    // new one is switched on.
    for (int index = 0; const std::string_view keyword : blendModeKeywords)
        SetKeyword(material, keyword, index++ == mode);
}

const Material& ScenePostEffects::FinalMaterial(FilmNoise& noise, bool isMenuOpen)
{
    // Behind an open menu, the field's effect is only shown during a drama or an event scene.
    const bool canDisplay = currentPoseEffectSceneType != PostEffectSceneType::Field || !isMenuOpen ||
                            UIDrama::IsDramaMode() || EventSceneManager::IsEvent();
    // An empty effect switches both keywords off, and the shader's strength then has no influence
    // on the picture. The current effect itself is untouched and shows again once the menu closes.
    const PostEffectInfo shown = canDisplay ? currentPostEffectInfo.value_or(PostEffectInfo{}) : PostEffectInfo{};
    SetKeyword(material, "ENABLE_NOISE", shown.IsActiveNoiseEffect);
    SetKeyword(material, "ENABLE_GRAYSCALE", shown.IsActiveColorEffect);
    // Advances the scratches by a whole frame's time, so this method should run once per frame.
    // While the noise isn't shown, their time stands still.
    if (shown.IsActiveNoiseEffect) noise.UpdateNoiseParameter(material, Scene::Current().time.delta);
    if (shown.IsActiveColorEffect) material.Set(Property("_GrayscaleColor"), shown.PostEffectColor);
    return material;
}

} // namespace yondel
