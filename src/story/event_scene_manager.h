#pragma once
#include "core/common.h"

namespace yondel {

/// Plays the story's scenes in the field.
class EventSceneManager : public ManagerBase<EventSceneManager> {
public:
    static bool IsPlayingEventScene();
    void InitializeManager();
    void OnUpdate();
    void FinalizeManager();
};

} // namespace yondel
