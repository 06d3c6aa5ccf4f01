#pragma once
#include "core/common.h"
#include "core/platform/graphics_config.h"
#include "engine/event.h"
#include "engine/routine.h"

namespace engine {
class ObjectTemplate;
}

namespace yondel {

class CutscenePlayer;

/// Plays one cutscene at a time in the place of the field, and brings the field back as it was.
class CutsceneManager : public ManagerBase<CutsceneManager> {
public:
    void FinalizeManager();
    static bool IsPlaying();

    // In this order. Without a template nothing happens in any of them.
    /// The template for all races goes before that of this one. A cutscene that still plays is skipped first.
    Routine OnInitialize(int chapter, int race, bool isFinishWithLoadScreen);
    Routine Setup(bool canSkip);
    Routine Play();
    /// Stops the sounds that it has left playing. One that is cut short gives the field back here, but for its map.
    void OnUninitialize();

    Event<> StartCutsceneEvent, EndCutsceneEvent;

private:
    void HideField();
    void ShowField();
    Routine RestoreMap();
    void RestoreDistanceClip();

    struct Map {
        std::uint32_t code = 0, bgm = 0;
        int block = 0;
    };
    bool isBusy = false;
    bool IsFinishWithLoadScreen = false; // the caller takes it down
    std::vector<Ref<Transform>> loopSeListBeforeCutscene;
    std::shared_ptr<const ObjectTemplate> CutsceneTemplate;
    Ref<CutscenePlayer> Player;
    Map mapBefore;
    Ref<SceneObject> FieldRootObject, CameraRoot;
    std::optional<GraphicsConfig::DistanceObjectClip> beforeDistanceObjectClip;
};

void RegisterCutscenes();

} // namespace yondel
