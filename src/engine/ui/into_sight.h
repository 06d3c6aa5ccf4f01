#pragma once

namespace engine {

class SceneObject;

/// Scrolls the lists around an object until the object is visible, as far as they can scroll.
void BringIntoSight(const SceneObject& thing);

} // namespace engine
