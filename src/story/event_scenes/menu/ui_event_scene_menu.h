#pragma once
#include "story/event_scenes/event_scene_system.h"
#include "ui/forward.h"
#include "ui/window/window_base.h"

namespace yondel {

class UIEventRaceRanking;
class UIEventRaceResultRanking;

/// Shown during event scenes: subtitles, skip button, fades, and the state of a race. A scene and all scenes nested in
/// it share one menu.
class UIEventSceneMenu final : public WindowBase {
public:
    /// The menu is open as long as it shows at least one scene.
    void Set(EventSceneSystem& scene);
    void Remove(EventSceneSystem& scene);
    /// Ends with the clip, or immediately if no clip has this name.
    Routine PlayFlash(std::string animationClipName);
    void OnClickSkip();

    WindowTag GetTags() const override { return WindowTag::Event; }

private:
    using Command = EventSceneSystem::Command;
    using RaceDisplay = EventSceneSystem::RaceDisplay;

    void OnAppear() override;
    void OnUpdate() override;
    void Follow(EventSceneSystem& scene);
    void OnStartTalk(const Command& command, Row<CutsceneTalkTableData> line);
    void HideCaption();
    void OnStartSkip(const Command& command);
    void OnEndSkip(const Command& command);
    void OnDisplayRace(const Command& command, RaceDisplay display, bool show);
    void ShowSkip();
    void ResetFlashAnimation(bool forceRefresh);

    Field<Ref<UILabel>> talkTextLavel{"talkTextLavel"};
    Field<Ref<SceneObject>> captionObject{"captionObject"}, skipObject{"skipObject"};
    Field<Ref<AnimationPlayer>> flashAnimation{"flashAnimation"};
    Field<Ref<SceneObject>> progressBarContent{"progressBarContent"}, raceRankingContent{"raceRankingContent"},
        raceResultContent{"raceResultContent"}, raceWinEffectContent{"raceWinEffectContent"},
        raceLoseEffectContent{"raceLoseEffectContent"};
    Field<Ref<UIProgressBar>> progressBar{"progressBar"};
    Field<Ref<UIEventRaceRanking>> eventRaceRanking{"eventRaceRanking"};
    Field<Ref<UIEventRaceResultRanking>> ventRaceResultRanking{"ventRaceResultRanking"};
    Handlers<&UIEventSceneMenu::OnClickSkip> handlers;

    /// The menu receives the scene's events during the lifetime of this object.
    struct Following : Tracked {
        Ref<EventSceneSystem> scene;
    };
    std::vector<std::unique_ptr<Following>> CurrentEventScenes;
    Ref<const Command> CurrentTalkCommand;               // the command whose subtitle is shown
    std::vector<Ref<const Command>> CurrentSkipCommands; // the skip button uses the last one
    Ref<const Command> race;                             // the command whose span the progress bar shows
};

} // namespace yondel
