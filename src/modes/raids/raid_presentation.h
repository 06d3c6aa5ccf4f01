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

/// What the field shows of a raid's phases: the enigma (here an NPC) that announces the raid, the music, and the boss's
/// end.
class RaidPresentation {
public:
    enum class ENIGMA_CREATE_TYPE { Pop, Idle, Retreat, Death };
    explicit RaidPresentation(RaidManager& raid) : raid(raid) {}
    RaidPresentation(const RaidPresentation&) = delete;
    ~RaidPresentation() { enigmaCreation.Stop(); }

    /// Shows the phase of the raid that the manager has just stored.
    void ShowPhase();
    /// Call when the server knows of no raid here.
    void OnRaidUnknown();
    void OnUpdate();
    /// Also stops the creation of an enigma that is still loading.
    void DeleteEnigma();
    /// Call when the player leaves the block, or when the raid is over.
    void DeleteEncounterEffect() { encountUi.Release(); }

    /// `onCreated` isn't called if the master data lacks the NPC. Stopping the routine removes what it has created so
    /// far.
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
