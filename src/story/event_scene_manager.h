#pragma once
#include "core/common.h"
#include "engine/event.h"
#include "engine/routine.h"

namespace engine {
class Transform;
}

namespace yondel {

class EventSceneSystem;

/// Plays the story's scenes in the field, one at a time.
class EventSceneManager : public ManagerBase<EventSceneManager> {
public:
    /// It holds a scene, also one that is still being loaded.
    static bool IsEvent() { return GetInstance() && GetInstance()->EventSystem; }
    static bool IsPlayingEventScene();

    void OnUpdate();
    void FinalizeManager();

    /// Ends when the scene has been loaded; one that is still on is ended first. `onResult` is called once it is over.
    Routine OnInitializeEvent(std::uint64_t eventCode, std::function<void()> onResult);
    /// A scene that is still playing first gives back all that it has taken, which may take some frames.
    void FinalizeEvent();
    /// The same, because the player is taken elsewhere: no news come up after it.
    void CutShort();
    bool IsCutShort() const { return isCutShort; }
    /// Ends the sounds, the shake and the tint that a scene has left.
    void OnUninitialize();

    Ref<EventSceneSystem> EventSystem;
    Event<> StartEventSceneEvent;

private:
    std::vector<Ref<Transform>> loopSeListBeforeEventscene;
    std::function<void()> OnResult;
    bool isCutShort = false;
};

void RegisterEventScenes();

} // namespace yondel
