#pragma once
#include "characters/models/actions/action_data.h"

#include <map>

namespace yondel {

class ActionController;
class EffectController;

/// Plays the rows of a controller's actions (effects, sounds and so on), and keeps track of their effects and colours.
class ActionRowPlayer : public Tracked {
public:
    explicit ActionRowPlayer(ActionController& owner) : owner(owner) {}

    /// Decides when the row is due. Call this for each row before its action plays.
    void Prepare(ActionDataBase& row) const;
    void Play(const std::shared_ptr<ActionDataBase>& row);
    /// `elapsed` is in the action's time. `newSpeed` is set if the action's speed has changed.
    void Update(float elapsed, std::optional<float> newSpeed);
    void PausePopEffects(bool pause);

    /// Ends the effects of one play type. Without a type, ends all except those in slots and those that stand alone.
    void EndPopEffects(std::optional<EffectPlayType> playType = {});
    void EndSlotEffects();
    void EndAllEffects();
    void RemoveMaterialColors();

private:
    /// An effect that this controller has started.
    struct ActionEffect {
        /// None after the effect has ended: it may have been reused for another character since.
        EffectController* Ctrl() const;
        /// Plays the effect's own ending, if it has one.
        void End() const;

        Ref<EffectController> effect;
        int recycleCount = 0;
        int EffectId = 0;
        float TriggerInvocationTime = 0;
        Shared<ActionData> LinkedActionData;
        EffectPlayType PlayType = EffectPlayType::Normal;
    };
    struct Placing;

    void RequestEffect(std::shared_ptr<const DrawEffectData> row);
    int EffectIdOf(const DrawEffectData& row) const;
    float ScaleOf(const DrawEffectData& row) const;
    bool Place(EffectController& effect, const DrawEffectData& row, const Placing& placing) const;
    void Keep(const ActionEffect& effect);
    void PlaySe(const SeData& row) const;
    void PlayCamera(const ActionCameraEffectData& row) const;
    void PlayFace(const ActionCharacterFaceData& row) const;
    void PlayMaterialColor(const ActionMaterialColorData& row);
    bool AllowsEffects() const;
    SceneObject& Model() const;

    ActionController& owner;
    std::vector<ActionEffect> PopEffectList, StandaloneEffectList;
    std::map<EffectPlayType, ActionEffect> SlotEffectList;
    std::vector<int> ActivedLoopMaterialColorCodeList;
};

} // namespace yondel
