#pragma once
#include "engine/math.h"

namespace engine {

/// The picture's size in pixels. The window sets it; tests and headless runs keep the default.
Vec2 ScreenSize();
void SetScreenSize(Vec2 pixels);

} // namespace engine
