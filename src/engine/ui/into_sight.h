#pragma once

namespace engine {

class SceneObject;

/// Scrolls the lists around an object until it is seen, as far as they can scroll.
void BringIntoSight(const SceneObject& thing);

} // namespace engine
