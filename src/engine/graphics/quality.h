#pragma once
#include "engine/math.h"

#include <set>
#include <string>

namespace engine {

/// The quality of the graphics. The game sets it, and renderers read it in each frame.
struct Quality {
    // size of the world's picture in pixels; 0: that of the screen. Texts and buttons are always sharp.
    Vec2 resolution{0};
    enum class Shadows { Off, Hard, All } shadows = Shadows::All;
    enum class MapSize { Low, Medium, High, VeryHigh } shadowMap = MapSize::Medium;
    int shadowCascades = 2;
    float shadowDistance = 50;
    std::set<std::string, std::less<>> shaderKeywords; // enabled in all materials
    bool feetOnGround = true;                          // characters' feet follow slopes and steps
    bool waitForDisplay = true;                        // draws no more frames than the display can show
};
inline Quality quality;

} // namespace engine
