#pragma once

namespace yondel {

/// Plays the story's scenes in the field.
class EventSceneManager {
public:
    static bool IsPlayingEventScene();
};

} // namespace yondel
