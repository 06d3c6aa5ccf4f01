#pragma once
#include "core/common.h"
#include "engine/routine.h"
#include <string>

namespace engine {
class SceneObject;
class Transform;
} // namespace engine

/// What dramas, cutscenes and event scenes do alike with the screen.
namespace yondel::Staging {

/// The windows of field and battle that are open now, and the interface of the 3D world, stay hidden for as long as the
/// object that this makes is active.
SceneObject& HideFieldWindows(std::string name, Transform& parent);
/// Over the whole screen, with all other sound muted. One that can't be played keeps nobody waiting.
Routine ShowMovie(std::string fileName);
Routine ShowLoading();
Routine EndLoading();
/// An error in the routine is logged and ends only it.
Routine Guarded(std::string what, Routine routine);
/// The scenery is shown and hidden by its distance from the field's camera again.
void ResetDistanceClip();

} // namespace yondel::Staging
