#pragma once
#include "core/common.h"
#include "engine/event.h"
#include "engine/routine.h"

namespace engine {
class Transform;
}

namespace yondel {

class EventSceneSystem;

/// Plays the event scenes of the story in the field, one at a time.
class EventSceneManager : public ManagerBase<EventSceneManager> {
public:
    /// True while there is a scene, even if it is still loading.
    static bool IsEvent() { return GetInstance() && GetInstance()->EventSystem; }
    static bool IsPlayingEventScene();

    void OnUpdate();
    void FinalizeManager();

    /// Ends when the scene has been loaded. A previous scene that is still running is ended first. `onResult` is called
    /// when the scene is over.
    Routine OnInitializeEvent(std::uint64_t eventCode, std::function<void()> onResult);
    /// If the scene is still playing, it first restores everything that it has changed, which may take some frames.
    void FinalizeEvent();
    /// Ends the scene because the player is being moved elsewhere: no announcements follow.
    void CutShort();
    bool IsCutShort() const { return isCutShort; }
    /// Ends sounds, camera shake and tint that a scene has left.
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
