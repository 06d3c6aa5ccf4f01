#pragma once
#include "core/common.h"
#include "engine/routine.h"

namespace yondel {

/// Plays the story's scenes in the field.
class EventSceneManager : public ManagerBase<EventSceneManager> {
public:
    static bool IsPlayingEventScene();
    void InitializeManager();
    void OnUpdate();
    void FinalizeManager();
    /// It holds a scene.
    static bool IsEvent();
    Routine OnInitializeEvent(std::uint64_t eventCode, std::function<void()> onFinish);
    void OnUninitialize();
    Event<> StartEventSceneEvent;
};

} // namespace yondel
