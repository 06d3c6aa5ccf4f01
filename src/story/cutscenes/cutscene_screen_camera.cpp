/*
 * Composes a cutscene's picture on the screen. OnEnable creates the buffers for the present screen
 * size, and OnDisable releases them. OnRenderImage ignores its input and takes ColorBufferTex
 * instead: it grades the picture with postMaterial, fits it into the target, lays the fade over it
 * and draws the black bands last. SetupCrossFade keeps a copy of the picture for the change to
 * another camera.
 */
#include "story/cutscenes/cutscene_screen_camera.h"
#include "engine/graphics/drawing.h"
#include "engine/graphics/graphics.h"
#include "engine/graphics/texture.h"
#include "engine/screen.h"
#include "field/rendering/rendering_shaders.h"
#include "story/cutscenes/cutscene_player.h"

namespace yondel {

constexpr Color black{0, 0, 0, 1};

// Climbs to the CutscenePlayer above the object and searches below it. Null if there is no player
// above or no screen camera below it.
CutsceneScreenCamera* CutsceneScreenCamera::Of(const SceneObject& member)
{
    const CutscenePlayer* player = member.Above<CutscenePlayer>();
    return player ? player->object.FirstBelow<CutsceneScreenCamera>(true) : nullptr;
}

FinalPassSettings CutsceneScreenCamera::FilmTone()
{
    FinalPassSettings tone;
    tone.m_ShoulderStrength = 1;
    tone.m_LinearStrength = 2;
    tone.m_LinearAngle = 0.2f;
    tone.m_ToeStrength = 3.5f;
    tone.m_ToeNumerator = 0.05f;
    tone.m_ToeDenominator = 0.52f;
    tone.m_LinearWhite = 1.2f;
    return tone;
}

Graphics& CutsceneScreenCamera::Device() const { return object.GetScene().Service<Drawing>().Device(); }

void CutsceneScreenCamera::OnEnable()
{
    fadeMaterial.shader = RenderingShader::colorCopy;
    CreateBuffers();
}

void CutsceneScreenCamera::OnDisable() { ColorBufferTex = ColorCopyBufferTex = CrossFadeBufferTex = nullptr; }

void CutsceneScreenCamera::CreateBuffers()
{
    constexpr int depthBits = 24;
    constexpr float widest = 4;
    TargetAspect = std::clamp<float>(TargetAspect, 1 / widest, widest);
    const Vec2 screen = glm::max(ScreenSize(), Vec2(2));
    // Wide enough for the picture at full height: with an aspect of 16:9, a screen of 108 x 108
    // gives a buffer of 192 x 108, while 432 x 108 stays. The minimum of 2 above leaves the
    // half-size copy at least one pixel.
    const int height = static_cast<int>(screen.y), width = WholePart<int>(std::max(screen.x, TargetAspect * screen.y));
    ColorBufferTex = Texture::NewTarget(width, height, depthBits, true);
    ColorCopyBufferTex = Texture::NewTarget(width / 2, height / 2, 0, true);
    CrossFadeBufferTex = Texture::NewTarget(width, height, 0, true);
}

void CutsceneScreenCamera::SetupCrossFade()
{
    if (ColorBufferTex) Device().Blit(ColorBufferTex.get(), CrossFadeBufferTex.get());
}

void CutsceneScreenCamera::UpdateMaterial()
{
    // Has to be copied before ApplyTo, which passes the settings to the material.
    finalPass.GrayscaleColorBlendMode = GrayscaleColorBlendMode;
    finalPass.ApplyTo(postMaterial);
    postMaterial.SetKeyword("ENABLE_GRAYSCALE", EnableGrayscale);
    postMaterial.SetKeyword("ENABLE_NOISE", EnableNoise);
    postMaterial.Set(Property("_PostEffectStrength"), 1.0f);
    postMaterial.Set(Property("_GrayscaleColor"), GrayscaleColor);
    postMaterial.Set(Property("_GrayscaleFade"), 1 - GrayscaleColor.a);
    if (EnableNoise) filmNoise.UpdateNoiseParameter(postMaterial, object.GetScene().time.delta);
}

void CutsceneScreenCamera::OnRenderImage(const std::shared_ptr<Texture>&, const std::shared_ptr<Texture>& to)
{
    Graphics& device = Device();
    if (isBlackout) return device.Clear(*to, black);
    constexpr float sameShape = 0.005f;
    const auto shape = [](const Texture& of) { return static_cast<float>(of.width) / static_cast<float>(of.height); };
    // The buffer keeps the shape that the screen had when the cutscene began.
    const float aspect = shape(*to), height = std::min(aspect / TargetAspect, 1.0f),
                width = height * shape(*ColorBufferTex) / aspect;
    UpdateMaterial();
    // Both are shares of the screen. A buffer of 432 x 108 on a screen of 108 x 108 gives height
    // 0.5625 and width 2.25, so the sides are cut off; one of 192 x 108 on 432 x 108 gives 1 and
    // 0.444, a narrower picture in the middle.
    if (height == 1 && std::abs(width - 1) < sameShape) {
        device.Blit(ColorBufferTex.get(), to.get(), &postMaterial);
    } else {
        const auto picture = device.Target(ColorBufferTex->width, ColorBufferTex->height);
        device.Blit(ColorBufferTex.get(), picture.get(), &postMaterial);
        device.Clear(*to, black);
        device.Place(*picture, *to, {(1 - width) / 2, (1 - height) / 2, width, height}, false);
    }
    if (fade.a > 0) {
        constexpr int solidPass = 2;
        fadeMaterial.Set(Property("_BaseColor"), fade);
        device.Blit(Texture::White().get(), to.get(), &fadeMaterial, solidPass);
    }
    // Follows the fade, which covers the whole target, so that the bands stay black.
    DrawLetterBox(*to, aspect);
}

void CutsceneScreenCamera::DrawLetterBox(Texture& to, float aspect) const
{
    constexpr float thinnest = 0.0005f;
    const bool isWider = aspect > TargetAspect;
    // A 4:3 screen with a 16:9 picture gives (1 - 0.75) / 2 = 0.125 of the height, at the top and
    // at the bottom.
    const float band = (1 - (isWider ? TargetAspect / aspect : aspect / TargetAspect)) / 2;
    if (band < thinnest) return;
    for (const float at : {0.0f, 1 - band})
        Device().ClearPart(to, isWider ? Vec4(at, 0, band, 1) : Vec4(0, at, 1, band), black);
}

} // namespace yondel
