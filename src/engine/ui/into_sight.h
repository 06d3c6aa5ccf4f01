#pragma once

namespace engine {

class SceneObject;

/// Scrolls the lists in which it lies until it is seen, as far as they go.
void BringIntoSight(const SceneObject& thing);

} // namespace engine
