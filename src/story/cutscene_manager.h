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

/// Plays one cutscene at a time instead of the field, and restores the field afterwards.
class CutsceneManager : public ManagerBase<CutsceneManager> {
public:
    void FinalizeManager();
    static bool IsPlaying();

    // A cutscene consists of OnInitialize, Setup, Play and OnUninitialize, in this order. Without a template, Setup and
    // Play do nothing.
    /// A template for all races takes precedence over one for this race. If a cutscene is still playing, it is skipped
    /// first.
    Routine OnInitialize(int chapter, int race, bool isFinishWithLoadScreen);
    Routine Setup(bool canSkip);
    Routine Play();
    /// Stops sounds that the cutscene has left playing. If the cutscene was cut short, this also restores the field,
    /// except for its map.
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
    bool IsFinishWithLoadScreen = false; // the caller removes the loading screen
    std::vector<Ref<Transform>> loopSeListBeforeCutscene;
    std::shared_ptr<const ObjectTemplate> CutsceneTemplate;
    Ref<CutscenePlayer> Player;
    Map mapBefore;
    Ref<SceneObject> FieldRootObject, CameraRoot;
    std::optional<GraphicsConfig::DistanceObjectClip> beforeDistanceObjectClip;
};

void RegisterCutscenes();

} // namespace yondel
