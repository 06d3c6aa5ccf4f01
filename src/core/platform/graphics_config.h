#pragma once
#include "core/common.h"

#include "engine/component.h"
#include "engine/event.h"
#include "engine/math.h"

namespace yondel {

/// The player's graphics settings as they are in force. Windows change the game configuration and call ApplyConfig.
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
    /// Draws the world so that its longer side has this many pixels.
    void SetResolution(int target);
    /// After the player has resized the window.
    void FollowScreen();

    /// The main camera makes its buffers anew.
    Event<int, int> OnResolution;
    /// What is hidden for its distance is to be shown.
    Event<> OnShowAll;

    /// How many other players are shown at most.
    static float GetViewLimitAnotherPlayer();
    /// What distances of sight are multiplied with.
    static float GetViewLimitScale(ViewLimitDistance distance);

private:
    bool isInitialized = false;
    Vec2 defaultScreen{-1}; // at the first apply
};

/// The screen as it was at the start; the pages in the web view are laid out for it.
namespace DeviceDisplay {
void Initialize();
Vec2 DefaultRenderedPixels();
/// The screen's size in units of a standard screen. In full screen on a computer the display's own size counts.
Vec2 ScreenRate(Vec2 standardScreenSize, bool pcFullscreen);
std::string ToScreenInfoString();
constexpr int ScaleFactor = 1;
} // namespace DeviceDisplay

/// In the first scene: phones draw the world with fewer pixels than they have.
class ResolutionSettings final : public Component {
public:
    static constexpr int iOS = 1334, Android = 960;
    /// Only ever lowers the resolution.
    static void SetResolution(int target);

private:
    void OnCreate() override;
};

} // namespace yondel
