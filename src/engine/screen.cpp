/*
 * Holds the screen's size, at least one pixel each way, and its safe area, which follows the size
 * until set.
 */
#include "engine/screen.h"

#include <optional>

namespace engine {
namespace {
Vec2 size{1440, 1080};
std::optional<Rect> safeArea; // none: the whole screen
} // namespace

Vec2 ScreenSize() { return size; }
void SetScreenSize(Vec2 pixels) { size = glm::max(pixels, Vec2(1)); }

Rect SafeArea() { return safeArea.value_or(Rect::At({0, 0}, ScreenSize())); }
void SetSafeArea(const Rect& pixels) { safeArea = pixels; }

} // namespace engine
