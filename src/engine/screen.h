#pragma once
#include "engine/graphics/shapes.h"
#include "engine/math.h"

namespace engine {

/// The picture's size in pixels. The display sets it; without a display it keeps its default.
Vec2 ScreenSize();
void SetScreenSize(Vec2 pixels);
/// The part of the screen that no notch or bar of the device covers.
Rect SafeArea();
void SetSafeArea(const Rect& pixels);

} // namespace engine
