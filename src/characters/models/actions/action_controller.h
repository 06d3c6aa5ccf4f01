#pragma once
#include "characters/models/actions/action_data.h"
#include "characters/models/actions/action_id.h"
#include "core/yondel_behaviour.h"

#include "engine/event.h"

namespace yondel {

class ActionRowPlayer;
class MotionController;
class YondelObjectData;

/// Plays the actions of a character: the motion, and effects, sounds, faces and colours at their times. A new action
/// replaces the running one at once.
class ActionController final : public YondelBehaviour {
public:
    enum class ACTIONSTATE { PLAY, PAUSE, HITSTOP, END };
    using ActionIds = std::vector<std::uint32_t>;
    using ActionFilter = std::function<bool(const ActionData&)>;
    /// The effects and sounds of this action play with a model's first action, and with the first one after Restart.
    static constexpr std::uint32_t FirstDirectActionCode = 99999999;

    ActionController();
    ~ActionController() override;

    /// Also raised when an action is paused, and when a direct action starts.
    Event<> onActionEnd;
    Event<const std::string&, const std::string&> onTrigger; // type and parameter

    // The actions that the character knows.

    void LoadActionFile(std::string_view filename);
    /// From now on, action files are loaded into this list; if it is null, into a new one.
    void AttachActionList(SharedActions list);
    const SharedActions& ActionList() const { return actionList; }
    /// Takes the variation from the object's PersonTable row, if it has one.
    void SetupVariationCode();
    void SetVariationCode(std::uint32_t personCode);
    Shared<ActionData> FindActionData(std::uint32_t actionID) const;
    bool ExistAction(std::uint32_t actionID) const { return FindActionData(actionID) != nullptr; }
    /// Whether any action has a row of this type, such as an effect or a sound. `actionIdList` limits the search to
    /// these actions.
    bool IsIncludeTargetType(ACTIONDATA_TYPE type, const std::optional<ActionIds>& actionIdList = {}) const;
    /// Whether the object uses the action for idling, moving or turning.
    bool IsItMotionToUseInObjectData(std::uint32_t actionID) const;

    // The motions of the actions.

    /// Sets the model to animate.
    void AttachAnimationController(const Ref<MotionController>& motionCtrl);
    /// The actions for idling, moving and turning belong to every category.
    std::vector<MOTION_ID> GetMotionFromActionList(
        std::optional<LOAD_TYPE> category = {}, const ActionFilter& OnCurrentAction = {}) const;
    void LoadMotionFromActionList(std::optional<LOAD_TYPE> category = {}, const ActionFilter& OnCurrentAction = {});
    void LoadMotionFromActionList(const ActionIds& actionIds);
    void LoadStandardMotion(std::optional<LOAD_TYPE> category = {}) { LoadMotionFromActionList(category); }
    void LoadMotionFromID(std::uint32_t actionId);
    void LoadSkillActionMotion(std::uint32_t actionID) { LoadMotionFromID(actionID); }
    /// The length of the action's clip, or 0.
    float GetMotionTime(std::uint32_t actionID) const;
    /// Applies the current motion to a new model at once, without a blend.
    void ForceReflectNowMotion();

    // Motions to preload, for the actions in these files that apply to every variation.

    static std::vector<MOTION_ID> GetMotionIds(std::string_view actionDataFilePath, std::uint32_t actionId);
    static std::vector<MOTION_ID> GetMotionIds(const std::vector<std::string>& actionDataFilePaths, LOAD_TYPE loadType,
        const ActionIds& additiveActionIds = {});
    /// Falls back to the shared drama file if the file lacks the action.
    static std::vector<MOTION_ID> GetDramaMotionIds(std::string_view actionDataFilePath, std::uint32_t actionId);

    // Starting and stopping actions.

    /// An unknown action stops the running one. Effects, sounds and other rows are played from the next update on.
    bool StartAction(std::uint32_t actionID);
    bool SetAction(std::uint32_t actionID);
    /// Plays an action's effects, sounds and other rows, but not its motion. Their time advances only while a main
    /// action plays.
    bool StartDirectAction(std::uint32_t actionID);
    bool SetDirectAction(std::uint32_t actionID);
    /// Plays the effects, sounds and other rows of the main action that are due, or all of them with `isForce`.
    void PlayAction(bool isForce);
    void PlayData(const std::shared_ptr<ActionDataBase>& data);
    void StopAction();
    void PauseAction();
    void RestartAction();
    bool LoopBackAction();
    /// Freezes the action for `waitTime` seconds, as when a blow lands.
    void RequestHitStop(float waitTime);
    void ResetHitStop();
    /// Resets to the state before the first action. Effects stay.
    void Restart();
    void RemoveActionEffect();
    void OnRecycleState() { RemoveActionEffect(); }

    std::uint32_t PlayingActionID() const { return playActionID; }
    bool IsNowPlayingAction(std::uint32_t actionID) const { return !IsActionDone() && playActionID == actionID; }
    bool IsNowPlayingMotion(MOTION_ID id) const;
    bool IsActionDone() const { return state == ACTIONSTATE::END; }
    bool IsNowHitStopping() const { return state == ACTIONSTATE::HITSTOP; }
    bool ShouldApplyCharacterFace() const;
    /// The speed of the action, including the character's speed modifiers.
    float GetPlayActionSpeedRate() const;
    float playingActionSpeedRate = 1; // speed in the last frame

private:
    friend class ActionRowPlayer;

    /// A running action.
    struct Track {
        Shared<ActionData> action;
        float elapsedTime = 0;
        std::vector<bool> fired; // for each row, whether it has been played
        unsigned run = 0;        // changes with every start
        void Rewind();
    };

    void OnUpdate() override;
    void OnDestroy() override { RemoveActionEffect(); }
    void UpdateAction();
    void OnHitstopUpdate();
    bool Set(Track& track, std::uint32_t actionID);
    void FireRows(Track& track, bool isForce);
    void ExecFirstDirectAction();
    std::optional<float> EndTimeOf(const ActionData& action) const;
    YondelObjectData* ObjectData() const;
    MotionController* MotionCtrl() const;

    SharedActions actionList;
    int actionVariationCode = 0;
    ACTIONSTATE state = ACTIONSTATE::END;
    std::uint32_t playActionID = 0;
    Track main, direct;
    std::optional<float> actionTime; // when the action ends; none for never
    bool IsExecFirstDirectAction = false, isRequestHitStop = false, isMotionCtrlAttached = false;
    float hitstopTime = 0;
    mutable Ref<MotionController> motionCtrl;
    mutable Ref<YondelObjectData> objectData;
    std::unique_ptr<ActionRowPlayer> rows;
};

} // namespace yondel
