#pragma once
#include "characters/models/actions/action_data.h"

#include <map>

namespace yondel {

class ActionController;
class EffectController;

/// Carries out the rows of one controller's actions, and keeps the effects and colours that they leave behind.
class ActionRowPlayer : public Tracked {
public:
    explicit ActionRowPlayer(ActionController& owner) : owner(owner) {}

    /// Before its action plays.
    void Prepare(ActionDataBase& row) const;
    void Play(const std::shared_ptr<ActionDataBase>& row);
    /// `elapsed` is in the action's time; `newSpeed` is given when that runs at another speed now.
    void Update(float elapsed, std::optional<float> newSpeed);
    void PausePopEffects(bool pause);

    /// Of one type, or all.
    void EndPopEffects(std::optional<EffectPlayType> playType = {});
    void EndSlotEffects();
    void EndAllEffects();
    void RemoveMaterialColors();

private:
    /// An effect that this controller has asked for.
    struct ActionEffect {
        /// None once it has ended: it may have been woken for somebody else since.
        EffectController* Ctrl() const;
        /// By its own ending, where it has one.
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
