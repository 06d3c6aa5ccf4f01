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

/// Runs the script of one event scene by a clock of its own, and keeps what its commands have in common. Whatever way
/// it ends, it first gives back what it has taken from the field.
class EventSceneSystem final : public YondelBehaviour {
public:
    using Command = EventScene::EventSceneCommandBase;

    static EventSceneSystem& Create();
    /// Loads the script. Items that can't be read are logged and left out.
    Routine SceneStart(std::uint64_t eventCode, Ref<EventSceneSystem> parentEvent);
    /// Once per frame, by its owner.
    void Advance();
    /// Before its time, too. It counts as playing until all is given back.
    void End();
    bool IsPlaying() const { return PlayingEventCode.has_value(); }

    std::optional<std::uint64_t> PlayingEventCode;
    Ref<EventSceneSystem> ParentEvent; // the scene that plays this one
    float CommandTime() const { return commandTime; }
    /// Where the clock jumps after this frame's commands.
    std::optional<float> SkipCommandTime;
    void OnSkipFromUI(const Command& skipCommand);

    // The script's two blocks. The first takes the field's camera from the player if the script will lead it.
    Routine InitializeCommands();
    Routine FinalizeCommands();

    std::vector<Command*> FindCommands(std::string_view key) const;
    // Of all scenes around this one.
    bool IsExistCommandInParent(std::string_view key) const;
    bool IsCommandRunnigInParent(std::string_view key) const;

    /// Of several with one id the first is found; all go with the scene.
    void AddCharacterList(std::uint32_t objectID, EventCharacterData& objectData);
    EventCharacterData* GetCharaData(std::uint32_t objectID) const;
    void DestoryCharacter(std::uint32_t objectId);
    void SetActiveAllCharacter(bool isActive);

    /// The effects that have been shown wait here for a command that moves them.
    void EnqueueEffect(int id, EffectController& effect);
    Ref<EffectController> DequeueEffect(int id);

    // For the menu.
    Event<const Command&, Row<CutsceneTalkTableData>> OnStartTalkCommand;
    Event<const Command&> OnEndTalkCommand, OnStartSkipCommand, OnEndSkipCommand;
    enum class RaceDisplay { ProgressBar, Ranking, Result, WinEffect, LoseEffect };
    Event<const Command&, RaceDisplay, bool> OnDisplayRace; // shown, or hidden again
    Event<int> OnStartChangePlayerRanking;
    /// The player's rank, and the runners' character codes from the first on.
    Event<int, const std::vector<std::uint64_t>&> OnStartSetUpRaceRanking, OnStartSetUpRaceResultRanking;

private:
    void ReadCoomands(const TextLines& lines, const std::string& file);
    /// False while one of them holds the clock.
    bool UpdateCommands();
    Routine WindUp();
    void EventFinish();

    std::vector<std::unique_ptr<Command>> CommandList; // in the script's order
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
