/*
 * The tests set a player's settings and a scripted device, apply them through GraphicsConfig or
 * ResolutionSettings, and compare what arrives in the global `quality`. The configuration,
 * `quality` and the screen size are shared by the tests, so the fixture renews the first, its
 * destructor resets the second, and tests that resize the screen restore it themselves. A
 * resolution of {0, 0} in `quality` means that nothing was applied since the last reset.
 */
#include "core/platform/graphics_config.h"

#include "core/settings/game_config.h"

#include "engine/graphics/quality.h"
#include "engine/platform/scripted.h"
#include "engine/scene.h"
#include "engine/screen.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

class GraphicsConfigTest : public testing::Test {
protected:
    GraphicsConfigTest() { Config::Renew(); }
    ~GraphicsConfigTest() override { quality = {}; }
    ScriptedPlatform platform;
};

TEST_F(GraphicsConfigTest, TheResolutionDependsOnThePlayersSettingAndTheDevice)
{
    struct Case {
        SystemKind system;
        Vec2 screen;
        int level;
        Vec2 expected;
    };
    const Vec2 before = ScreenSize();
    // The level picks the length of the longer side and the other side follows with its fraction
    // cut off: level 0 gives 600, and 720 * 600 / 1280 = 337.5 becomes 337. Level 4 on the small
    // phone shows that the setting may exceed the screen's own size.
    for (const auto& [system, screen, level, expected] : std::initializer_list<Case>{
             {SystemKind::Android, {1920, 1080}, 2, {960, 540}},
             {SystemKind::Android, {1280, 720}, 4, {1600, 900}},
             {SystemKind::Android, {720, 1280}, 0, {337, 600}},
             {SystemKind::Linux, {1920, 1080}, 4, {1919, 1079}},
             {SystemKind::Linux, {1920, 1080}, 0, {600, 337}},
             {SystemKind::Linux, {1920, 1080}, 9, {0, 0}},
         }) {
        platform.device.system = system;
        SetScreenSize(screen);
        // Without this reset, the row with the unknown level 9 would see the previous row's
        // resolution instead of {0, 0}.
        quality = {};
        GraphicsConfig config;
        Config::GetGameConfig().GraphicsResolution = level;
        config.ApplyConfig();
        EXPECT_EQ(quality.resolution, expected) << screen.x << " level " << level;
    }
    GraphicsConfig config;
    Config::GetGameConfig().GraphicsResolution = 1;
    config.ApplyConfig();
    SetScreenSize({800, 1000});
    config.FollowScreen();
    EXPECT_EQ(quality.resolution, Vec2(400, 500)) << "the resolution follows the window's size";
    SetScreenSize(before);
}

TEST_F(GraphicsConfigTest, PhonesWithLargeScreensStartBelowTheirFullResolution)
{
    struct Case {
        SystemKind system;
        Vec2 screen, expected;
    };
    const Vec2 before = ScreenSize();
    // The longer side is limited to 960 on Android and 1334 on iOS, whichever way the phone is
    // held: 1125 * 1334 / 2436 gives 616. The 800 pixel phone is below its limit and the computer
    // has none, so both stay untouched.
    for (const auto& [system, screen, expected] : std::initializer_list<Case>{
             {SystemKind::Android, {1920, 1080}, {960, 540}},
             {SystemKind::Android, {800, 480}, {0, 0}},
             {SystemKind::Ios, {1125, 2436}, {616, 1334}},
             {SystemKind::Linux, {1920, 1080}, {0, 0}},
         }) {
        platform.device.system = system;
        SetScreenSize(screen);
        quality = {};
        Scene scene;
        scene.Create("first").Add<ResolutionSettings>();
        EXPECT_EQ(quality.resolution, expected) << screen.x;
        EXPECT_FALSE(quality.waitForDisplay);
        EXPECT_EQ(scene.time.targetFps, 60);
        EXPECT_EQ(DeviceDisplay::ScreenRate(screen, false), Vec2(1))
            << "web pages are laid out for the full resolution";
    }
    SetScreenSize(before);
}

TEST_F(GraphicsConfigTest, AppliesThePlayersSettings)
{
    struct Listener : Tracked {
    } listener;
    GraphicsConfig config;
    bool isAllShown = false;
    config.OnShowAll.Add(listener, [&] { isAllShown = true; });
    GameConfig& settings = Config::GetGameConfig();
    settings.GraphicsShadow = 5;
    settings.GraphicsNormalMapping = false;
    config.ApplyConfig();
    EXPECT_EQ(quality.shadowCascades, 4);
    EXPECT_EQ(quality.shaderKeywords, (std::set<std::string, std::less<>>{"SPECULAR_ON", "NORMALMAP_OFF"}));
    EXPECT_FALSE(isAllShown);

    // `quality` isn't reset between the two calls, so the 4 cascades expected below are those of
    // level 5.
    settings.GraphicsShadow = 7;
    settings.GraphicsNormalMapping = true;
    // 2 is DistanceObjectClip::None, which hides nothing by distance, so hidden objects have to be
    // shown again.
    settings.GraphicsDistanceClip = 2;
    config.ApplyConfig();
    EXPECT_EQ(quality.shadowCascades, 4) << "shadow level 7 doesn't exist";
    EXPECT_EQ(quality.shaderKeywords, (std::set<std::string, std::less<>>{"SPECULAR_ON", "NORMALMAP_ON"}));
    EXPECT_TRUE(isAllShown);

    settings.ViewLimitAnotherPlayer = 1;
    EXPECT_EQ(GraphicsConfig::GetViewLimitAnotherPlayer(), 40);
    // 3 lies outside ViewLimitDistance, whose last value is 2.
    settings.ViewLimitAnotherPlayer = 3;
    EXPECT_EQ(GraphicsConfig::GetViewLimitAnotherPlayer(), 0);
}

} // namespace
} // namespace yondel
