#pragma once
#include "core/common.h"
#include "engine/routine.h"
#include <string>

namespace engine {
class SceneObject;
class Transform;
} // namespace engine

/// Shared by dramas, cutscenes and event scenes.
namespace yondel::Staging {

/// Hides the field and battle windows that are open now, and the interface in the 3D world, as long as the returned
/// object is active.
SceneObject& HideFieldWindows(std::string name, Transform& parent);
/// Plays a movie on the whole screen with all other sound muted. If it can't be played, the routine ends at once.
Routine ShowMovie(std::string fileName);
Routine ShowLoading();
Routine EndLoading();
/// Shows and hides scenery by its distance from the field's camera again.
void ResetDistanceClip();

} // namespace yondel::Staging
