/*
 * Carries the stored graphics settings over into the engine's global `quality`. ApplyConfig copies
 * the configuration into the members of GraphicsConfig, and Apply then works out resolution,
 * shadows, shader keywords and foot placement from them. The resolution is measured against
 * defaultScreen, which Apply fills in when it is still unset and FollowScreen renews when the
 * screen's size changes. Apart from this, there are lookups for view limits and screen sizes, and
 * a component that lowers the resolution on phones when it is created.
 */
#include "core/platform/graphics_config.h"

#include "core/settings/game_config.h"
#include "core/settings/game_settings_helper.h"

#include "engine/graphics/quality.h"
#include "engine/platform/device.h"
#include "engine/platform/platform.h"
#include "engine/scene.h"
#include "engine/screen.h"
#include "engine/text.h"

#include <algorithm>

namespace yondel {
namespace {

// pixels of the longer side, indexed by RenderingResolution; the screen's size doesn't limit them
constexpr int phonePixels[] = {600, 800, 960, 1280, 1600};
// Shares of the screen's longer side for devices other than phones, with the same index as
// phonePixels.
constexpr float desktopShare[] = {0.3125f, 0.5f, 0.667f, 0.833f, 1};

struct ShadowLevel {
    Quality::Shadows shadows;
    Quality::MapSize map;
    int cascades;
    float distance;
};
constexpr ShadowLevel shadowLevels[] = {
    // the settings of the shadows, indexed by ShadowQuality
    {Quality::Shadows::Off, Quality::MapSize::Low, 1, 1},
    {Quality::Shadows::Hard, Quality::MapSize::Low, 1, 30},
    {Quality::Shadows::Hard, Quality::MapSize::Medium, 1, 30},
    {Quality::Shadows::Hard, Quality::MapSize::Medium, 1, 50},
    {Quality::Shadows::All, Quality::MapSize::High, 2, 100},
    {Quality::Shadows::All, Quality::MapSize::VeryHigh, 4, 200},
};

/// None when the level doesn't exist: stored settings may hold any number.
template <class T, std::size_t Count, class Level> const T* At(const T (&values)[Count], Level level)
{
    // A negative level becomes a huge unsigned number, so one comparison rejects both ends: with
    // the five phone sizes, -1 and 5 both give none.
    const auto place = static_cast<std::size_t>(level);
    return place < Count ? &values[place] : nullptr;
}

void SetShaderVariant(const std::string& name, bool on)
{
    // Removing the opposite keyword first keeps exactly one of the pair in the set: turning
    // SPECULAR on leaves SPECULAR_ON and no SPECULAR_OFF.
    quality.shaderKeywords.erase(name + (on ? "_OFF" : "_ON"));
    quality.shaderKeywords.insert(name + (on ? "_ON" : "_OFF"));
}

/// Scales the size so that its longer side has `target` pixels.
Vec2 Scaled(Vec2 size, int target)
{
    const int longer = static_cast<int>(std::max(size.x, size.y));
    // Multiplies before it divides, as the integer division would otherwise give 0 for the shorter
    // side. For 1366 x 768 and a target of 1280, the result is 1280 x 719, with the fraction cut
    // off. An empty size is returned as it is, which avoids a division by zero.
    return longer > 0 ? Vec2(target * static_cast<int>(size.x) / longer, target * static_cast<int>(size.y) / longer)
                      : size;
}

// Stays 0 until DeviceDisplay::Initialize; DefaultRenderedPixels then answers with the present
// screen size instead.
Vec2 defaultRendered{0};

} // namespace

GraphicsConfig& GraphicsConfig::Instance()
{
    static GraphicsConfig& instance = *new GraphicsConfig;
    return instance;
}

void GraphicsConfig::Initialize()
{
    // The flag is set before the settings are applied, so a listener that calls Initialize during
    // that doesn't start it over.
    if (!std::exchange(Instance().isInitialized, true)) Instance().ApplyConfig();
}

void GraphicsConfig::ApplyConfig()
{
    const GameConfig& config = Config::GetGameConfig();
    // A stored number without a matching level passes through here. At finds nothing for it later,
    // and the resolution or the shadows stay as they were.
    Resolution = static_cast<RenderingResolution>(config.GraphicsResolution.Value());
    Shadow = static_cast<ShadowQuality>(config.GraphicsShadow.Value());
    DistanceClip = static_cast<DistanceObjectClip>(config.GraphicsDistanceClip.Value());
    FootIK = config.GraphicsFootIK;
    Physics = config.GraphicsPhysics;
    SpecularLighting = config.GraphicsSpecularLighting;
    NormalMapping = config.GraphicsNormalMapping;
    PostEffect = config.GraphicsPostEffect;
    SimpleMenuBackground = config.GraphicsSimpleMenuBackGround;
    Apply();
}

void GraphicsConfig::Apply()
{
    // A negative width marks a size that hasn't been read yet. Once read, it remains the reference
    // for later calls, so repeated scaling doesn't build on an already reduced size.
    if (defaultScreen.x < 0) defaultScreen = ScreenSize();
    if (Platform::Current().device->IsPhone()) {
        if (const int* target = At(phonePixels, Resolution)) SetResolution(*target);
    } else if (const float* share = At(desktopShare, Resolution)) {
        // A share of 0.667 on a screen 1920 pixels wide gives 1280.64, cut to 1280.
        SetResolution(static_cast<int>(std::max(defaultScreen.x, defaultScreen.y) * *share));
    }
    ApplyShadowSettings();
    SetShaderVariant("SPECULAR", SpecularLighting);
    SetShaderVariant("NORMALMAP", NormalMapping);
    // Raised on every Apply while the clip is None, even when it was None before, so listeners
    // must bear repeated calls.
    if (DistanceClip == DistanceObjectClip::None) OnShowAll();
    quality.feetOnGround = FootIK;
}

void GraphicsConfig::SetResolution(int target)
{
    // A target equal to the longer side isn't scaled but set to one pixel less each way: 1920 x
    // 1080 becomes 1919 x 1079. The listeners of OnResolution are told this reduced size.
    const bool isWhole = target == static_cast<int>(std::max(defaultScreen.x, defaultScreen.y));
    quality.resolution = isWhole ? defaultScreen - Vec2(1) : Scaled(defaultScreen, target);
    OnResolution(static_cast<int>(quality.resolution.x), static_cast<int>(quality.resolution.y));
}

void GraphicsConfig::FollowScreen()
{
    if (defaultScreen == ScreenSize()) return;
    defaultScreen = ScreenSize();
    // Applies everything, not just the resolution, because a share of the screen gives another
    // pixel count at the new size.
    Apply();
}

void GraphicsConfig::ApplyShadowSettings()
{
    const ShadowLevel* level = At(shadowLevels, Shadow);
    // Leaves before the first assignment, so the four shadow values always come from the same
    // level.
    if (!level) return;
    quality.shadows = level->shadows;
    quality.shadowMap = level->map;
    quality.shadowCascades = level->cascades;
    quality.shadowDistance = level->distance;
}

float GraphicsConfig::GetViewLimitAnotherPlayer()
{
    switch (Config::GetGameConfig().ViewLimitAnotherPlayer) {
    case 0:
        return GameSettingsHelper::FieldViewCharacterLimitApLow;
    case 1:
        return GameSettingsHelper::FieldViewCharacterLimitApMiddle;
    case 2:
        return GameSettingsHelper::FieldViewCharacterLimitApHigh;
    // A stored number outside 0 to 2 gives 0 here, whereas GetViewLimitScale answers 1 for a
    // distance it doesn't know.
    default:
        return 0;
    }
}

float GraphicsConfig::GetViewLimitScale(ViewLimitDistance distance)
{
    switch (distance) {
    case ViewLimitDistance::Low:
        return GameSettingsHelper::FieldViewCharacterLimitSwLow;
    case ViewLimitDistance::Normal:
        return GameSettingsHelper::FieldViewCharacterLimitSwMiddle;
    case ViewLimitDistance::High:
        return GameSettingsHelper::FieldViewCharacterLimitSwHigh;
    default:
        return 1;
    }
}

void DeviceDisplay::Initialize() { defaultRendered = ScreenSize(); }
Vec2 DeviceDisplay::DefaultRenderedPixels() { return defaultRendered.x > 0 ? defaultRendered : ScreenSize(); }
Vec2 DeviceDisplay::ScreenRate(Vec2 standardScreenSize, bool pcFullscreen)
{
    // Divides width and height separately: 1920 x 1080 over a standard of 960 x 540 gives (2, 2).
    // Without pcFullscreen the size kept at Initialize counts, so later changes of the screen
    // don't alter the rate.
    return (pcFullscreen ? ScreenSize() : DefaultRenderedPixels()) / standardScreenSize;
}
std::string DeviceDisplay::ToScreenInfoString()
{
    const auto size = [](Vec2 pixels) {
        return Format("({0},{1})", static_cast<int>(pixels.x), static_cast<int>(pixels.y));
    };
    return "currentScreenSize:" + size(ScreenSize()) + "\ndefaultRenderedPixel:" + size(DefaultRenderedPixels()) +
           "\ndefaultRhysicalPixel:" + size(DefaultRenderedPixels());
}

void ResolutionSettings::OnCreate()
{
    // Comes first, so that the size it keeps is read before the resolution is changed below.
    DeviceDisplay::Initialize();
    const SystemKind system = Platform::Current().device->System();
    if (system == SystemKind::Ios) SetResolution(iOS);
    if (system == SystemKind::Android) SetResolution(Android);
    quality.waitForDisplay = false;
    object.GetScene().time.targetFps = 60;
}

void ResolutionSettings::SetResolution(int target)
{
    const Vec2 screen = ScreenSize();
    // Only lowers the resolution: a target of 1280 turns 1920 x 1080 into 1280 x 720, while a
    // target of 1920 or more changes nothing.
    if (static_cast<float>(target) < std::max(screen.x, screen.y)) quality.resolution = Scaled(screen, target);
}

} // namespace yondel
