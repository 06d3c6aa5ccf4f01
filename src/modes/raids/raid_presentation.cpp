/*
 * Turns the raid phase that the manager has stored into weather, an enigma, an encounter effect
 * and the boss's last action. ShowPhase chooses what happens; the boss's retreat, death and finish
 * are routines in raidBossActionPool, which OnUpdate must keep polling. The enigma is created by a
 * separate coroutine, and enigmaAction carries the wanted action across its loading time.
 * FinishRaidBoss collects the ids of the boss and its parts in reserveRemoveObjectIds, and
 * ResetEnigma removes these objects from the block along with the enigma and the effect.
 */
#include "modes/raids/raid_presentation.h"

#include "boot/game_main_object.h"
#include "characters/models/actions/action_controller.h"
#include "characters/models/actions/motion_controller.h"
#include "characters/models/character_object_root_controller.h"
#include "characters/models/field/field_mob_character.h"
#include "characters/models/materials/chara_material_control.h"
#include "characters/models/rig/range_switch_model_controller.h"
#include "core/object_helpers.h"
#include "core/scope_exit.h"
#include "core/ui_utility.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "field/effects/scenery_effects.h"
#include "field/map/block_manager.h"
#include "field/map/weather/weather_manager.h"
#include "field/objects/field_manager.h"
#include "field/objects/field_object_data.h"
#include "field/objects/states/object_state_controller.h"
#include "field/scene/dummy_records.h"
#include "masterdata/helpers/person_table_helper.h"
#include "modes/raids/raid_manager.h"
#include "net/vectors.h"

#include "engine/routine_polling.h"

namespace yondel {

namespace {

// Limits for WaitAtMost. The routines go on after them even if the model or animation isn't ready,
// so they check again for what they need.
constexpr float modelPatience = 10, animationPatience = 5;

void ReloadWeather(WeatherManager::WEATHER_TYPE type)
{
    const auto& blocks = BlockManager::GetInstance();
    if (const auto& weather = WeatherManager::GetInstance(); weather && blocks)
        weather->ReloadWeatherData(blocks->NowAreaID, 0, type);
}

bool HasModel(const RangeSwitchModelControlBase& range) { return range.IsInitialized && range.IsActiveModelMade(); }

// True once the near model is the active one and has been made. ActionRaidBoss waits for this
// before it starts the boss's last action.
bool IsSeenFromNear(const Ref<FieldObjectData>& boss)
{
    return boss && boss->RangeSwithModelCtrl && HasModel(*boss->RangeSwithModelCtrl) &&
           boss->RangeSwithModelCtrl->ActiveAppearanceType() == OBJECT_APPEARANCE_TYPE::NEAR;
}

bool IsAnimating(const Ref<FieldObjectData>& boss)
{
    return boss && boss->MotionCtrl && boss->MotionCtrl->IsAnimationPlaying();
}

} // namespace

void RaidPresentation::ShowPhase()
{
    namespace Phase = enum_raid_phase_status;
    const std::uint32_t phase = raid.RaidInfo().phase;
    // Ids still reserved here belong to the raid before. They are removed first, together with the
    // old enigma, so that an appearance creates a new enigma instead of replaying the old one.
    if ((phase == Phase::none || phase == Phase::appearance) && !reserveRemoveObjectIds.empty()) ResetEnigma();
    switch (phase) {
    case Phase::none:
        return ReloadWeather(WeatherManager::NORMAL);
    case Phase::appearance:
        ReloadWeather(WeatherManager::RAID);
        return ActionEnigma(ENIGMA_CREATE_TYPE::Pop);
    case Phase::battle:
        // Covers a player who arrives in the middle of a battle. An enigma that already exists is
        // left alone, since its advent goes over to idle by itself.
        if (!enigmaObj) ActionEnigma(ENIGMA_CREATE_TYPE::Idle);
        CreateRaidBossEncountUI();
        return ReloadWeather(WeatherManager::RAIDNORMAL);
    case Phase::retreat:
    case Phase::destroy:
        // emplace destroys a routine that is still waiting, so a finish that arrives during the
        // wait for the boss's model takes the place of the death or retreat.
        raidBossActionPool.emplace(ActionRaidBoss(phase == Phase::retreat ? ACTION_ID::F_RETREAT : ACTION_ID::F_DEATH));
        return;
    case Phase::finish:
        raidBossActionPool.emplace(FinishRaidBoss());
        return;
    }
}

void RaidPresentation::OnRaidUnknown()
{
    // Acts only if objects are reserved for removal, the boss is known and its animation is over,
    // so the boss isn't removed in the middle of its last action.
    if (reserveRemoveObjectIds.empty() || !raid.RaidBossData() || IsAnimating(raid.RaidBossData())) return;
    raid.ResetNowBlockRaidData();
    ResetEnigma();
}

void RaidPresentation::OnUpdate()
{
    if (raidBossActionPool && !Poll(*raidBossActionPool)) raidBossActionPool.reset();
}

Routine RaidPresentation::CreateEnigma(std::uint32_t enigmaCode, Vec3 pos, std::function<void(SceneObject&)> onCreated)
{
    constexpr std::uint32_t objectId = 10;
    const auto npc = FieldNpcTableHelper::GetFieldNpcData(enigmaCode);
    const auto& blocks = BlockManager::GetInstance();
    if (!npc || !blocks) co_return;
    // The builder takes an object of a block, so the NPC is wrapped in a dummy block with the
    // player's current area and block map.
    const block_data_struct block =
        DummyRecords::MakeDummyNpc(blocks->NowAreaID, blocks->NowBlockMapID, npc->code, objectId);

    Ref<SceneObject> made;
    // Until the last line, the routine owns the object. This guard deletes it on an early
    // co_return and also when the routine is stopped while it waits.
    const ScopeExit dropsUnfinished([&made] { UIUtility::DeleteObject(made); });
    FieldMobCharacter builder(block.blockobjects.front(), npc, Vec3(0));
    co_await builder.MakeCharacterAsync([&made](SceneObject* object) { made = object; });
    const auto& field = FieldManager::GetInstance();
    if (!made || !field || !field->characterRoot) co_return;
    field->characterRoot->AddRaidCharacter(*made);
    made->transform.SetPosition(pos);
    // The wait also ends if the component disappears. A model that is still not made after the
    // limit doesn't prevent onCreated.
    if (const Ref<RangeSwitchMobModelController> range = made->Get<RangeSwitchMobModelController>())
        co_await WaitAtMost(modelPatience, [range] { return !range || HasModel(*range); });
    // Emptying `made` hands the object over, so the guard no longer deletes it. If the object was
    // destroyed during the wait, onCreated isn't called.
    if (const Ref<SceneObject> enigma = std::exchange(made, nullptr)) onCreated(*enigma);
}

void RaidPresentation::ActionEnigma(ENIGMA_CREATE_TYPE type)
{
    // Stored before anything else, because loading takes a while and PlayEnigma reads it at the
    // end. If Pop starts the creation and the battle begins meanwhile, Idle replaces Pop here and
    // the finished enigma idles.
    enigmaAction = type;
    if (enigmaObj) return PlayEnigma();
    const std::uint32_t code = OrEmpty(raid.RaidTableData()).enigmaCode;
    // Without a raid or an enigma code there is nothing to create. A creation that is still
    // running isn't started twice.
    if (code == 0 || !enigmaCreation.Done()) return;
    // The callback uses `this`, which is why the destructor stops the creation.
    enigmaCreation = GameMainObject::StartCoroutineFromOutside(
        CreateEnigma(code, s3cVector(raid.RaidInfo().raid_base.position), [this](SceneObject& enigma) {
            enigmaObj = &enigma;
            PlayEnigma();
        }));
}

void RaidPresentation::PlayEnigma()
{
    // Indexed by ENIGMA_CREATE_TYPE, so both must keep the same order: Retreat is 2 and gives
    // F_RETREAT.
    constexpr ACTION_ID::type actions[] = {
        ACTION_ID::F_ADVENT, ACTION_ID::F_IDLE, ACTION_ID::F_RETREAT, ACTION_ID::F_DEATH};
    const bool pops = enigmaAction == ENIGMA_CREATE_TYPE::Pop;
    auto* player = enigmaObj->FirstBelow<ActionController>(true);
    // An advent makes sense only in the appearance phase. If loading ends after the phase has
    // changed, it is skipped.
    if (!player || (pops && raid.RaidInfo().phase != enum_raid_phase_status::appearance)) return;
    // Removes the listener of an earlier Pop, so that listeners don't pile up and a retreat isn't
    // followed by idling.
    player->onActionEnd.RemoveAll(raid);
    if (pops)
        player->onActionEnd.Add(raid, [player] {
            if (!player->IsNowPlayingAction(ACTION_ID::F_IDLE)) player->StartAction(ACTION_ID::F_IDLE);
        });
    const ACTION_ID::type action = actions[static_cast<int>(enigmaAction)];
    if (player->IsNowPlayingAction(action)) return;
    // True for Retreat and Death, which must therefore stay the last values of the enum.
    if (auto* look = enigmaObj->FirstBelow<EnigumaController>(true))
        look->ChangeTransparencyMaterial(enigmaAction >= ENIGMA_CREATE_TYPE::Retreat);
    if (auto* materials = enigmaObj->FirstBelow<CharaMaterialControl>(true)) materials->SetupRenderers();
    player->StartAction(action);
}

void RaidPresentation::DeleteEnigma()
{
    // Stopped first; otherwise a creation that finishes later would set enigmaObj again after the
    // deletion.
    enigmaCreation.Stop();
    UIUtility::DeleteObject(std::exchange(enigmaObj, nullptr));
}

void RaidPresentation::CreateRaidBossEncountUI()
{
    auto* effects = EffectRootController::FindEffectRoot();
    // The effect loops, so a repeated battle phase must not add a second one. IsLoading covers the
    // time between the request and the effect's arrival.
    if (!effects || encountUi || encountUi.IsLoading()) return;
    effects->CreateEffectToController({.id = EffectTransformID::PopRaidBossEncount,
                                          .loop = true,
                                          .pos = s3cVector(raid.RaidInfo().raid_base.position)},
        encountUi.Expect());
}

Routine RaidPresentation::ActionRaidBoss(ACTION_ID::type actionId)
{
    co_await WaitAtMost(modelPatience, [this] { return IsSeenFromNear(raid.RaidBossData()); });
    co_await NextFrame();
    // Read only after the waits, since the manager's boss may have changed or gone in the
    // meantime.
    const Ref<FieldObjectData> boss = raid.RaidBossData();
    if (!boss) co_return;
    // A boss that is already in a reaction keeps it. The steps below follow in either case.
    if (boss->StateCtrl && boss->StateCtrl->GetActiveState() != OBJECT_STATE::REACTION)
        boss->StateCtrl->RequestState(
            OBJECT_STATE::REACTION, ReactionExtend{.startAction = actionId, .keepActionEndStatusFlg = true});
    DisableRaidBossCharacterCtrl();
    DeleteEncounterEffect();
    // The enigma retreats whether the boss retreats or dies.
    ActionEnigma(ENIGMA_CREATE_TYPE::Retreat);
}

void RaidPresentation::DisableRaidBossCharacterCtrl()
{
    // The caller has checked that there is a boss. If it was already disabled, the parts are left
    // as they are.
    if (!std::exchange(raid.RaidBossData()->IsEnable, false)) return;
    for (const Ref<FieldObjectData>& part : raid.RaidBossPartsDataList)
        if (part) part->IsEnable = false;
}

Routine RaidPresentation::FinishRaidBoss()
{
    // Waits for an animation to start, not to end.
    co_await WaitAtMost(animationPatience, [this] { return IsAnimating(raid.RaidBossData()); });
    co_await NextFrame();
    const Ref<FieldObjectData> boss = raid.RaidBossData();
    // Ids are collected before the manager's data is reset, because the removal needs them
    // afterwards. A list that is already filled is kept, which avoids duplicates.
    if (reserveRemoveObjectIds.empty()) {
        if (boss) reserveRemoveObjectIds.push_back(boss->ObjectID);
        for (const Ref<FieldObjectData>& part : raid.RaidBossPartsDataList)
            if (part) reserveRemoveObjectIds.push_back(part->ObjectID);
    }
    // Without a boss, ids of parts stay reserved until ShowPhase sees the next none or appearance
    // phase.
    if (!boss) co_return;
    raid.ResetNowBlockRaidData();
    ResetEnigma();
}

/// Removes everything left of a raid. The manager's data stays, since it may already be that of the next raid.
void RaidPresentation::ResetEnigma()
{
    ReloadWeather(WeatherManager::NORMAL);
    DeleteEnigma();
    DeleteEncounterEffect();
    for (const std::uint32_t objectId : std::exchange(reserveRemoveObjectIds, {}))
        if (const auto& field = FieldManager::GetInstance()) field->BlockRemoveObject(objectId);
}

} // namespace yondel
