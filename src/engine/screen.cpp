#include "engine/screen.h"

namespace engine {
namespace {
Vec2 size{1440, 1080};
}

Vec2 ScreenSize() { return size; }
void SetScreenSize(Vec2 pixels) { size = glm::max(pixels, Vec2(1)); }

} // namespace engine
