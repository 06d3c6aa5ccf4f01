/*
 * Blurs the picture by its distance from a focus, using smaller copies of it. The background is
 * blurred at medium and low size, joined, and laid under the sharp parts. If the foreground is
 * wanted too, the result goes back into the source and the same small targets are used again.
 * SetCurve and the aspect ratio must be set before the first pass, because the passes and Blur
 * depend on them.
 */
#include "field/rendering/image_effects/depth_of_field.h"

#include "engine/camera.h"

namespace yondel {
namespace {

enum Pass { Background, ShowForeground, ShowBackground, MarkBackground, Foreground, MarkForeground, Shrink };
enum BlurPass { LowBackground, LowForeground, MediumForeground, JoinBackgrounds, MediumBackground };
constexpr float oneOverBaseSize = 1.0f / 512;

void SetInverseSize(Material& material, const Texture& of)
{
    material.Set(Property("_InvRenderTargetSize"), Vec4(1.0f / Vec2(of.width, of.height), 0, 0));
}

} // namespace

void DepthOfField::OnRenderImageImpl(Texture& source, Texture& destination)
{
    Graphics& device = Device();
    const Camera* camera = object.Get<Camera>();
    if (!camera || !objectFocus || !CheckShaderAndCreateMaterial(dofBlurShader, dofBlurMaterial) ||
        !CheckShaderAndCreateMaterial(dofShader, dofMaterial))
        return device.Blit(&source, &destination);
    SetCurve(*camera);
    SetInverseSize(dofMaterial, source);
    widthOverHeight = static_cast<float>(source.width) / static_cast<float>(source.height);

    const bool isHalved = resolution == DofResolution::Medium || resolution == DofResolution::Low;
    // For a width of 1920, Low gives a medium width of 960 and a low width of 480. High gives 1920
    // and 960.
    const int lowDivider = resolution == DofResolution::Low ? 4 : isHalved || resolution == DofResolution::High ? 2 : 1;
    const auto target = [&](int divider) {
        return device.Target(
            std::max(source.width / divider, 1), std::max(source.height / divider, 1), 0, source.floatColor);
    };
    const auto medium = target(isHalved ? 2 : 1), finalDefocus = target(isHalved ? 2 : 1), low = target(lowDivider);
    // Null means that the background pass is the last one and draws straight into the destination.
    const auto foreground = quality > Dof34QualitySetting::OnlyBackground ? target(1) : nullptr;

    // Changes the source in place. This must come before Downsample, so that the small copies are
    // made from the marked picture.
    device.Blit(&source, &source, &dofMaterial, MarkBackground);
    Downsample(source, *medium);
    Blur(*medium, *medium, DofBlurriness::Low, MediumBackground);
    Downsample(*medium, *low);
    Blur(*low, *low, bluriness, LowBackground);
    dofBlurMaterial.Set(Property("_TapLow"), low);
    dofBlurMaterial.Set(Property("_TapMedium"), medium);
    device.Blit(nullptr, finalDefocus.get(), &dofBlurMaterial, JoinBackgrounds);
    dofMaterial.Set(Property("_TapLowBackground"), finalDefocus);
    device.Blit(
        &source, foreground ? foreground.get() : &destination, &dofMaterial, visualize ? ShowBackground : Background);

    if (foreground) {
        // The source isn't needed in its old form any more, so it takes the picture with the
        // finished background.
        device.Blit(foreground.get(), &source, &dofMaterial, MarkForeground);
        Downsample(source, *medium);
        Blur(*medium, *medium, DofBlurriness::Low, MediumForeground);
        // Reads medium and writes low, so the blur also does the shrinking and no Downsample is
        // needed.
        Blur(*medium, *low, bluriness, LowForeground);
        // The joined background has already been drawn into the picture, so its target is free for
        // the foreground.
        device.Blit(low.get(), finalDefocus.get());
        dofMaterial.Set(Property("_TapLowForeground"), finalDefocus);
        device.Blit(&source, &destination, &dofMaterial, visualize ? ShowForeground : Foreground);
    }
    // Releases the targets: the device reuses them once no material holds them.
    const std::shared_ptr<Texture> none;
    for (const char* name : {"_TapLow", "_TapMedium"}) dofBlurMaterial.Set(Property(name), none);
    for (const char* name : {"_TapLowBackground", "_TapLowForeground"}) dofMaterial.Set(Property(name), none);
}

void DepthOfField::SetCurve(const Camera& camera)
{
    // Keeps the division below away from zero. The raised value is stored in the field itself.
    smoothness = std::max<float>(smoothness, 0.1f);
    // A focus nearer than the near plane, or behind the camera, counts as lying on the near plane.
    // A viewport z of 50 with a far plane at 1000 gives 0.05, and with a smoothness of 0.5 both
    // curves become 1 / 0.025 = 40.
    const float focus =
        std::max<float>(camera.ToViewport(objectFocus->Position()).z, camera.nearPlane) / camera.farPlane;
    const Vec2 curves =
        simpleTweakMode ? Vec2(1 / (focus * smoothness)) : Vec2(float(focalZStartCurve), float(focalZEndCurve));
    dofMaterial.Set(Property("_ForegroundBlurExtrude"), float(foregroundBlurExtrude));
    dofMaterial.Set(
        Property("_CurveParams"), Vec4(curves, focalSize / (camera.farPlane - camera.nearPlane) / 2, focus));
}

void DepthOfField::Downsample(const Texture& from, Texture& to)
{
    // The size stays on the material, so later passes see it until the next call.
    SetInverseSize(dofMaterial, to);
    Device().Blit(&from, &to, &dofMaterial, Shrink);
}

void DepthOfField::Blur(const Texture& from, Texture& to, DofBlurriness iterations, int pass)
{
    static const PropertyId offsets = Property("offsets");
    const auto between = Device().Target(to.width, to.height, 0, to.floatColor);
    // Draws from `start` to `between` and on to `to`. `start` is read only in the first draw, so
    // `from` and `to` may be the same texture.
    const auto twice = [&](const Texture& start, Vec2 first, Vec2 second) {
        dofBlurMaterial.Set(offsets, Vec4(first, 0, 0));
        Device().Blit(&start, between.get(), &dofBlurMaterial, pass);
        dofBlurMaterial.Set(offsets, Vec4(second, 0, 0));
        Device().Blit(between.get(), &to, &dofBlurMaterial, pass);
    };
    // Offsets are fractions of the picture. Dividing by the aspect ratio makes the horizontal step
    // as long in pixels as the vertical one.
    const float y = maxBlurSpread * oneOverBaseSize, x = y / widthOverHeight;
    twice(from, {0, y}, {x, 0});
    // Low makes 2 draws, High adds 2 along the diagonals, and VeryHigh repeats the first 2 for a
    // total of 6.
    if (iterations >= DofBlurriness::High) twice(to, {x, y}, {x, -y});
    if (iterations > DofBlurriness::High) twice(to, {0, y}, {x, 0});
}

} // namespace yondel
