#pragma once
#include "core/text/control_text.h"
#include "core/yondel_behaviour.h"
#include "engine/event.h"
#include "masterdata/types.h"
#include "story/event_scenes/event_scene_camera_control.h"
#include "story/event_scenes/event_scene_command_base.h"
#include <deque>
#include <map>

namespace masterdata {
struct CutsceneTalkTableData;
}

namespace yondel {

class EffectController;

/// Runs the script of one event scene with its own clock, and holds the data shared by its commands. However the scene
/// ends, everything that it has changed in the field is restored first.
class EventSceneSystem final : public YondelBehaviour {
public:
    using Command = EventScene::EventSceneCommandBase;

    static EventSceneSystem& Create();
    /// Loads the script. Items that can't be parsed are logged and left out.
    Routine SceneStart(std::uint64_t eventCode, Ref<EventSceneSystem> parentEvent);
    /// Called by the owner in each frame.
    void Advance();
    /// Also ends a scene that is still playing. The scene counts as playing until everything is restored.
    void End();
    bool IsPlaying() const { return PlayingEventCode.has_value(); }

    std::optional<std::uint64_t> PlayingEventCode;
    Ref<EventSceneSystem> ParentEvent; // the scene that this one is nested in
    float CommandTime() const { return commandTime; }
    /// The time to which the clock jumps after this frame's commands.
    std::optional<float> SkipCommandTime;
    void OnSkipFromUI(const Command& skipCommand);

    // Called at the start and end of the scene. The first takes the field's camera away from the player if the script
    // uses it.
    Routine InitializeCommands();
    Routine FinalizeCommands();

    std::vector<Command*> FindCommands(std::string_view key) const;
    // Both functions search all enclosing scenes.
    bool IsExistCommandInParent(std::string_view key) const;
    bool IsCommandRunnigInParent(std::string_view key) const;

    /// If several characters have the same id, the first one is found. All are destroyed with the scene.
    void AddCharacterList(std::uint32_t objectID, EventCharacterData& objectData);
    EventCharacterData* GetCharaData(std::uint32_t objectID) const;
    void DestoryCharacter(std::uint32_t objectId);
    void SetActiveAllCharacter(bool isActive);

    /// Stores an effect that has been shown, for a later command that moves it.
    void EnqueueEffect(int id, EffectController& effect);
    Ref<EffectController> DequeueEffect(int id);

    // Events for the scene's menu.
    Event<const Command&, Row<CutsceneTalkTableData>> OnStartTalkCommand;
    Event<const Command&> OnEndTalkCommand, OnStartSkipCommand, OnEndSkipCommand;
    enum class RaceDisplay { ProgressBar, Ranking, Result, WinEffect, LoseEffect };
    Event<const Command&, RaceDisplay, bool> OnDisplayRace; // true: shown, false: hidden
    Event<int> OnStartChangePlayerRanking;
    /// The player's rank, and the character codes of the runners from first to last.
    Event<int, const std::vector<std::uint64_t>&> OnStartSetUpRaceRanking, OnStartSetUpRaceResultRanking;

private:
    void ReadCoomands(const TextLines& lines, const std::string& file);
    /// False if one of the commands stops the clock.
    bool UpdateCommands();
    Routine WindUp();
    void EventFinish();

    std::vector<std::unique_ptr<Command>> CommandList; // in the order of the script
    float commandTime = 0;
    bool isLoadingSceneFile = false, needsFinalizing = false;
    Running windingUp;
    std::map<std::uint32_t, Ref<EventCharacterData>> CharacterList;
    Ref<SceneObject> CharacterRootObject;
    std::map<int, std::deque<Ref<EffectController>>> CachedEffectList;
    std::shared_ptr<CameraControl> PreCameraControl;
    CameraPose prePose;
};

} // namespace yondel
