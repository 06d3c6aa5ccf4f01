#pragma once
#include "characters/models/actions/action_id.h"
#include "core/common.h"
#include "field/effects/effect_handle.h"
#include "protocol/structs.h"

#include "engine/routine.h"
#include "engine/scene_object.h"

namespace yondel {

class FieldObjectData;
class RaidManager;

/// What the field shows of a raid's phases: the enigma that heralds it, the music, and the boss's end.
class RaidPresentation {
public:
    enum class ENIGMA_CREATE_TYPE { Pop, Idle, Retreat, Death };
    explicit RaidPresentation(RaidManager& raid) : raid(raid) {}
    RaidPresentation(const RaidPresentation&) = delete;
    ~RaidPresentation() { enigmaCreation.Stop(); }

    /// Of the raid that the manager has just stored.
    void ShowPhase();
    /// The server knows of no raid here.
    void OnRaidUnknown();
    void OnUpdate();
    /// With one that is still being made.
    void DeleteEnigma();
    /// The block is left, or the raid is over.
    void DeleteEncounterEffect() { encountUi.Release(); }

    /// `onCreated` is not called for an NPC without a row. When the routine is stopped, nothing stays behind.
    static Routine CreateEnigma(std::uint32_t enigmaCode, Vec3 pos, std::function<void(SceneObject&)> onCreated);
    SceneObject* Enigma() const { return enigmaObj.Get(); }

private:
    void ActionEnigma(ENIGMA_CREATE_TYPE type);
    void PlayEnigma();
    void CreateRaidBossEncountUI();
    Routine ActionRaidBoss(ACTION_ID::type actionId);
    Routine FinishRaidBoss();
    void DisableRaidBossCharacterCtrl();
    void ResetEnigma();

    RaidManager& raid;
    std::optional<Routine> raidBossActionPool;
    std::vector<std::uint32_t> reserveRemoveObjectIds;
    EffectHandle encountUi;
    Ref<SceneObject> enigmaObj;
    Running enigmaCreation;
    ENIGMA_CREATE_TYPE enigmaAction = ENIGMA_CREATE_TYPE::Idle;
};

} // namespace yondel
