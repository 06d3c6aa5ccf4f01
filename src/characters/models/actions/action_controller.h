#pragma once
#include "characters/models/actions/action_data.h"
#include "characters/models/actions/action_id.h"
#include "core/yondel_behaviour.h"

#include "engine/event.h"

namespace yondel {

class ActionRowPlayer;
class MotionController;
class YondelObjectData;

/// Plays what its character does: an action's motion, and its effects, sounds, faces and colours at their times. An
/// action that starts takes the place of the one before at once.
class ActionController final : public YondelBehaviour {
public:
    enum class ACTIONSTATE { PLAY, PAUSE, HITSTOP, END };
    using ActionIds = std::vector<std::uint32_t>;
    using ActionFilter = std::function<bool(const ActionData&)>;
    /// The rows of this action play once for each model, when its first action starts.
    static constexpr std::uint32_t FirstDirectActionCode = 99999999;

    ActionController();
    ~ActionController() override;

    /// Also when it is paused, and when a direct action starts.
    Event<> onActionEnd;
    Event<const std::string&, const std::string&> onTrigger; // type and parameter

    // The actions that it knows.

    void LoadActionFile(std::string_view filename);
    /// Files that are loaded from now on go into this list; with none, into a new one.
    void AttachActionList(SharedActions list);
    const SharedActions& ActionList() const { return actionList; }
    /// By the person of its object, when that has one.
    void SetupVariationCode();
    void SetVariationCode(std::uint32_t personCode);
    Shared<ActionData> FindActionData(std::uint32_t actionID) const;
    bool ExistAction(std::uint32_t actionID) const { return FindActionData(actionID) != nullptr; }
    /// Whether an action, or one of these, has such a row.
    bool IsIncludeTargetType(ACTIONDATA_TYPE type, const std::optional<ActionIds>& actionIdList = {}) const;
    /// Its object idles, moves or turns with it.
    bool IsItMotionToUseInObjectData(std::uint32_t actionID) const;

    // Their motions.

    /// The model that it moves.
    void AttachAnimationController(const Ref<MotionController>& motionCtrl);
    /// Those that its object idles, moves and turns with are of every category.
    std::vector<MOTION_ID> GetMotionFromActionList(
        std::optional<LOAD_TYPE> category = {}, const ActionFilter& OnCurrentAction = {}) const;
    void LoadMotionFromActionList(std::optional<LOAD_TYPE> category = {}, const ActionFilter& OnCurrentAction = {});
    void LoadMotionFromActionList(const ActionIds& actionIds);
    void LoadStandardMotion(std::optional<LOAD_TYPE> category = {}) { LoadMotionFromActionList(category); }
    void LoadMotionFromID(std::uint32_t actionId);
    void LoadSkillActionMotion(std::uint32_t actionID) { LoadMotionFromID(actionID); }
    /// The length of the action's clip, or 0.
    float GetMotionTime(std::uint32_t actionID) const;
    /// A new model takes the pose of what is being played, without a blend.
    void ForceReflectNowMotion();

    // What to load ahead, by the actions of files that are for every variation.

    static std::vector<MOTION_ID> GetMotionIds(std::string_view actionDataFilePath, std::uint32_t actionId);
    static std::vector<MOTION_ID> GetMotionIds(const std::vector<std::string>& actionDataFilePaths, LOAD_TYPE loadType,
        const ActionIds& additiveActionIds = {});
    /// Where the file lacks the action, that of the dramas' shared file.
    static std::vector<MOTION_ID> GetDramaMotionIds(std::string_view actionDataFilePath, std::uint32_t actionId);

    // Playing.

    /// An unknown action stops the one that plays. Rows fire from the next update on.
    bool StartAction(std::uint32_t actionID);
    bool SetAction(std::uint32_t actionID);
    /// Rows without a motion, on a clock of their own that runs while an action plays.
    bool StartDirectAction(std::uint32_t actionID);
    bool SetDirectAction(std::uint32_t actionID);
    /// Fires the rows that are due; forced, all of them.
    void PlayAction(bool isForce);
    void PlayData(const std::shared_ptr<ActionDataBase>& data);
    void StopAction();
    void PauseAction();
    void RestartAction();
    bool LoopBackAction();
    /// Everything stands still for so long, as a blow lands.
    void RequestHitStop(float waitTime);
    void ResetHitStop();
    /// As if it had never played; effects stay.
    void Restart();
    void RemoveActionEffect();
    void OnRecycleState() { RemoveActionEffect(); }

    std::uint32_t PlayingActionID() const { return playActionID; }
    bool IsNowPlayingAction(std::uint32_t actionID) const { return !IsActionDone() && playActionID == actionID; }
    bool IsNowPlayingMotion(MOTION_ID id) const;
    bool IsActionDone() const { return state == ACTIONSTATE::END; }
    bool IsNowHitStopping() const { return state == ACTIONSTATE::HITSTOP; }
    bool ShouldApplyCharacterFace() const;
    /// The action's own speed, with what hastens or slows its character.
    float GetPlayActionSpeedRate() const;
    float playingActionSpeedRate = 1; // in the last frame

private:
    friend class ActionRowPlayer;

    /// An action on its way.
    struct Track {
        Shared<ActionData> action;
        float elapsedTime = 0;
        std::vector<bool> fired; // by row
        unsigned run = 0;        // another number whenever it starts anew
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
    std::optional<float> actionTime; // at which it ends; none for never
    bool IsExecFirstDirectAction = false, isRequestHitStop = false, isMotionCtrlAttached = false;
    float hitstopTime = 0;
    mutable Ref<MotionController> motionCtrl;
    mutable Ref<YondelObjectData> objectData;
    std::unique_ptr<ActionRowPlayer> rows;
};

} // namespace yondel
