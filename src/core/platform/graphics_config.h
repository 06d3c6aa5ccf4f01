#pragma once
#include "core/common.h"

#include "engine/component.h"
#include "engine/event.h"
#include "engine/math.h"

namespace yondel {

/// The graphics settings in force. Windows change the game configuration and then call ApplyConfig.
class GraphicsConfig : public Tracked {
public:
    enum class RenderingResolution { VeryLow, Low, Default, High, VeryHigh };
    enum class ShadowQuality { Off, VeryLow, Low, Default, High, VeryHigh };
    enum class DistanceObjectClip { Low, Default, None };
    enum class ViewLimitDistance { Low, Normal, High };
    enum class DisplayModelType { Default, Simple, Empty };
    enum class ServantDisplayType { None, OnlySelf, All };

    static GraphicsConfig& Instance();
    /// Applies the configuration once; later calls do nothing.
    static void Initialize();

    RenderingResolution Resolution = RenderingResolution::Default;
    ShadowQuality Shadow = ShadowQuality::Default;
    DistanceObjectClip DistanceClip = DistanceObjectClip::Default; // None while a cutscene plays
    bool FootIK = true;
    bool Physics = true;
    bool SpecularLighting = true;
    bool NormalMapping = true;
    bool PostEffect = true;
    bool SimpleMenuBackground = false;

    void ApplyConfig();
    void Apply();
    void ApplyShadowSettings();
    /// Renders the world at a resolution whose longer side has this many pixels.
    void SetResolution(int target);
    /// To be called after the window was resized.
    void FollowScreen();

    /// Raised with the new resolution, for which the main camera creates new buffers.
    Event<int, int> OnResolution;
    /// Raised when objects that were hidden because of their distance have to be shown.
    Event<> OnShowAll;

    /// The distance up to which other players are shown.
    static float GetViewLimitAnotherPlayer();
    /// The factor for viewing distances.
    static float GetViewLimitScale(ViewLimitDistance distance);

private:
    bool isInitialized = false;
    Vec2 defaultScreen{-1}; // the screen's size when the settings were first applied, or after it was resized
};

/// The size of the screen at the start of the game, for which the pages in the web view are laid out.
namespace DeviceDisplay {
void Initialize();
Vec2 DefaultRenderedPixels();
/// The screen's size divided by that of a standard screen. In full screen on a computer the current size counts,
/// otherwise that at the start of the game.
Vec2 ScreenRate(Vec2 standardScreenSize, bool pcFullscreen);
std::string ToScreenInfoString();
constexpr int ScaleFactor = 1;
} // namespace DeviceDisplay

/// Part of the first scene: makes phones render at less than their full resolution.
class ResolutionSettings final : public Component {
public:
    static constexpr int iOS = 1334, Android = 960;
    /// Never raises the resolution.
    static void SetResolution(int target);

private:
    void OnCreate() override;
};

} // namespace yondel
