#pragma once
#include "story/event_scenes/event_scene_system.h"
#include "ui/forward.h"
#include "ui/window/window_base.h"

namespace yondel {

class UIEventRaceRanking;
class UIEventRaceResultRanking;

/// Over event scenes: what is being said, the button to skip, the fades, and how a race stands. One serves a scene and
/// all that are nested in it.
class UIEventSceneMenu final : public WindowBase {
public:
    /// It is open for as long as it follows any scene.
    void Set(EventSceneSystem& scene);
    void Remove(EventSceneSystem& scene);
    /// Ends with the clip, and at once when there is none of this name.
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

    /// The window hears a scene for as long as this lives.
    struct Following : Tracked {
        Ref<EventSceneSystem> scene;
    };
    std::vector<std::unique_ptr<Following>> CurrentEventScenes;
    Ref<const Command> CurrentTalkCommand;               // whose caption is shown
    std::vector<Ref<const Command>> CurrentSkipCommands; // the last one counts
    Ref<const Command> race;                             // whose span the bar shows
};

} // namespace yondel
