/*
 * Leads a battle from the server's initial data to its end, and passes its moments on to notices,
 * results, effects, sound and the HUD. OnInitializeBattleImmediatelyFollowing clears away the
 * previous battle before it stores the new one; OnFinishInitializeBattle then marks loading as
 * finished, which OnUpdate needs before it handles deaths. OnFinalizeBattle ends one battle but
 * keeps the manager, whereas FinalizeManager also gives up the roster, the effects and the
 * instance. Routines begun with Start are kept in a list so that both can stop them.
 */
#include "battle/battle_manager.h"

#include "battle/battle_object_data.h"
#include "battle/camera/battle_camera_control.h"
#include "battle/flow/battle_notices.h"
#include "battle/flow/battle_results.h"
#include "battle/formations/battle_formation_model.h"
#include "battle/hud/battle_hud.h"
#include "boot/game_main_object.h"
#include "characters/models/character_object_root_controller.h"
#include "field/camera/camera_component.h"
#include "field/camera/camera_util.h"
#include "field/map/block_manager.h"
#include "input_sound/sound/sound_manager.h"
#include "masterdata/helpers/world_table_helper.h"
#include "masterdata/logger.h"
#include "modes/dungeon_models.h"
#include "modes/enigma_model.h"
#include "modes/war_models.h"
#include "net/messages.h"
#include "protocol/battle.h"
#include "social/talk/real_time_talk_manager.h"
#include "ui/layout/active_3d_ui_root.h"

namespace yondel {
namespace {

/// Logs an error when the server sent another number of characters than the player's active team has.
void CheckFormation(const BattleManager& battle, const std::vector<battle_characterinformation_struct>& characters)
{
    const auto data = battle.BattleData;
    // regulated battles, raids and these modes have teams of their own
    if (!data || data->regulationCode != 0 || data->battleType != BattleType::Normal) return;
    if (WarModel::Get().IsNowWarMode() || EnigmaModel::Get().IsNowEnigmaMode() ||
        InstanceDungeonModel::Get().IsNowInstanceDungeon())
        return;
    std::vector<std::uint64_t> sent;
    for (const auto& character : characters)
        if (character.baseinformation.ownerid == battle.SelfPlayerInfo().playerid)
            sent.push_back(character.characterinfo.code);
    const std::vector<std::uint64_t> own = BattleFormationModel::Get().ActiveCharacterCodes();
    // Only the numbers are compared, so a different character in a team of the same size goes
    // unnoticed. Three own codes against two sent ones are logged with both lists.
    if (own.empty() || own.size() == sent.size()) return;
    std::string text = Format("BattleManager::OnInitializeBattleImmediatelyFollowing : "
                              "フォーメーションの数が違うかもしれません : (id){0} (battleCode){1}(Sv)",
        battle.SelfPlayerInfo().playerid, data->code);
    for (const std::uint64_t code : sent) text += Format("({0})", code);
    text += "(Cl)";
    for (const std::uint64_t code : own) text += Format("({0})", code);
    Logger::CriticalError(text);
}

} // namespace

BattleManager::BattleManager()
    : notices(std::make_unique<BattleNotices>(*this)), results(std::make_unique<BattleResults>(*this))
{
}

// The routines run on characterRoot and may use this object, so they are stopped before its
// members are destroyed.
BattleManager::~BattleManager() { StopRoutines(); }

void BattleManager::InitializeManager() { InitializeRoster(); }

void BattleManager::OnInitializeBattleImmediatelyFollowing(const battle_self_playerinformation_struct& self,
    const battle_initialize_base_struct& initialize_base, Row<BattleTableData> battleTableData)
{
    OnFinalizeBattle(); // a spectator who joins a battle hasn't left the one that they were watching
    RequestDestoryCharacters();
    // Carries out the requested deletions at once; they would otherwise wait for the next
    // OnUpdate, when the new battle's data is already in place.
    UpateRequestedDelete();

    BattleData = battleTableData;
    // A value left from an earlier raid would make OnBattleStartEffectFinished request the raid's
    // talk for a normal battle.
    RaidData = nullptr;
    SetBattleTimeScaler(initialize_base.time_scale);
    // OnFinalizeBattle doesn't undo this; the receivers are removed in
    // OnInitializeAreaImmediatelyFollowing.
    notices->OnSetupReceiver();
    results->OnSetupReceiver();
    IsBattleResult = IsBattleInitializeFinished = IsTimeLimitBattle = IsDailyBossBattle = isTowerBattle = false;
    CurrentPlayersInfo.clear();
    // The key is the object id, not the player id, which is why IsPlayerExist has to search the
    // values.
    for (const auto& player : initialize_base.objects.players) CurrentPlayersInfo[player.objectid] = player;
    selfPlayerInfo = self.playerinformation;
    SelfTeamPassiveCode = initialize_base.self_team_passive_code;
    SelfTeamID = initialize_base.self_team_id;
    // Has to come after the assignments above, because it reads BattleData and the own player's id
    // from this object.
    CheckFormation(*this, initialize_base.objects.characters);
}

Routine BattleManager::PreloadActionData(bool defaultSkill, bool activeSkill)
{
    co_await PreloadSkillEffects(Characters(), defaultSkill, activeSkill);
}

void BattleManager::AttachBattleCharacters()
{
    if (const auto& root = Active3DUIRoot::GetInstance())
        root->AttachBattleCharacters({CharacterList.begin(), CharacterList.end()});
}

void BattleManager::OnFinishInitializeBattle()
{
    if (const auto& talk = RealTimeTalkManager::GetInstance()) talk->OnFinishInitializeBattle();
    // Without a table row the condition code is 0, which shows neither effect nor notice.
    OnCheckBattleFieldCondition(OrEmpty(BattleData).battlefieldConditionCode);
    // After a revival the battle goes on, so the result is no longer shown. At the first call it stays: the battle may
    // have ended while it was loading.
    if (std::exchange(IsBattleInitializeFinished, true)) IsBattleResult = false;
    const auto& blocks = BlockManager::GetInstance();
    if (OrEmpty(MapTableHelper::Get(blocks ? blocks->NowAreaID : 0)).isBattleFieldEffect != 0) {
        // The camera's range serves as the size of the map; without a battle camera the effect is
        // drawn unscaled.
        const BattleCameraControl* camera = BattleCameraControl::Current();
        DrawBattleFieldEffect(camera ? std::optional(camera->MovableRange) : std::nullopt);
    }
    // Raised last, so that listeners already find the battle marked as finished loading.
    OnFinishInitializeBattleAction();
}

void BattleManager::OnBattleStartEffect()
{
    OnBattleStartEffectAction();
    CreateBattleStartEffect(static_cast<int>(OrEmpty(BattleData).battleStartEffect));
}

void BattleManager::OnBattleStartEffectFinished()
{
    if (CameraComponent* camera = CameraUtil::FindCameraComponent()) camera->Stop = false;
    OnBattleStartEffectFinishedAction();
    RealTimeTalkManager::Request(RaidData ? TalkKind::RaidStart : TalkKind::BattleStart);
}

void BattleManager::OnUpdate()
{
    UpdatePlayerLoad();
    UpateRequestedDelete();
    UpdateObjects();
    UpdaterPreparationSkill();
    UpdateTarget();
    results->UpdateResult();
    // Deaths wait until OnFinishInitializeBattle has run, while the updates above already run
    // during loading.
    if (IsBattleInitializeFinished) UpdateDead();
}

// The counterpart to the receiver setup at the start of a battle. FinalizeManager calls it too, so
// the receivers also go when no other area follows.
void BattleManager::OnInitializeAreaImmediatelyFollowing()
{
    notices->OnRemoveReceiver();
    results->OnRemoveReceiver();
}

// Also runs at the start of every battle, so each step has to cope with there being nothing to
// end. BattleData and the receivers are left as they are.
void BattleManager::OnFinalizeBattle()
{
    results->Discard();
    // Stopped before the clean-up below, so that no routine goes on working with objects that are
    // being cleared.
    StopRoutines();
    DeleteBattleFieldEffect();
    ClearTrashObjects();
    ResetBattleTimeScaler();
    CancelPreparationSkill(0);
    DeleteBattleCircularSectorMesh();
    ResetTarget(false);
    SetHoverCharacter(nullptr);
    UnfocusCharacter();
    FinalizeInteractive();
    ForgetComingObjects();
}

void BattleManager::FinalizeManager()
{
    OnFinalizeBattle();
    FinalizeRoster();
    FinalizeEffect();
    OnInitializeAreaImmediatelyFollowing();
    OnBattleStartEffectFinishedAction.Clear();
    // Comes last, because the steps before it still work on this object as the current manager.
    RemoveInstance();
}

void BattleManager::OnUnableInteractiveFromEventSceneCommand(bool unable)
{
    if (unable)
        FinalizeInteractive();
    else
        InitializeInteractive();
}

void BattleManager::Start(Routine routine)
{
    // Entries of finished routines are dropped at each start, which keeps the list from growing
    // throughout a long battle.
    std::erase_if(routines, [](const Running& running) { return running.Done(); });
    const Running started = characterRoot->StartRoutine(std::move(routine));
    routines.push_back(started);
}

void BattleManager::StopRoutines()
{
    // The list is emptied before the first stop, so a stop that leads back to Start or
    // StopRoutines can't change the list being walked.
    for (Running& routine : std::exchange(routines, {})) routine.Stop();
}

// Can be asked at any time: without a manager or a table row the answer is Normal.
BattleType BattleManager::NowBattleType()
{
    return GetInstance() ? OrEmpty(GetInstance()->BattleData).battleType : BattleType::Normal;
}

bool BattleManager::IsScreenSettled() const { return IsBattleInitializeFinished || BattleHud::Exists(); }

void BattleManager::SetBattleTimeScaler(battle_time_scaler scaler)
{
    // Written as a negation so that NaN is caught along with 0 and negative values; isfinite
    // excludes infinity. The whole scaler is replaced, so a rejected scale also loses its
    // timestamp.
    if (!(scaler.scale > 0) || !std::isfinite(scaler.scale)) scaler = {.scale = 1};
    timeScale = scaler.scale;
    GameTime::SetBattleTimeScaler(scaler.timestamp, scaler.scale);
}

bool BattleManager::IsPlayerExist(std::uint32_t ownerId) const
{
    return std::ranges::any_of(CurrentPlayersInfo, [=](const auto& entry) { return entry.second.playerid == ownerId; });
}

void BattleManager::UpdateBattlePlayersInfo(const battle_join_info_struct& info)
{
    PlayerEntryLimit = info.limit_join_num;
    PlayerVisitLimit = info.limit_visit_num;
    EnterablePlayers = info.remain_join_num;
    VisitablePlayers = info.remain_visit_num;
    // Raised after all four numbers are stored, so that listeners never see a mix of old and new
    // ones.
    OnBattlePlayersChange();
}

void BattleManager::SendVisitorEntryBattle()
{
    Sender().Send(C2A_request_join_battle{});
    // Interaction ends as soon as the request is sent, without waiting for the server's answer.
    FinalizeInteractive();
}

void BattleManager::SendVisitorLeaveBattle(std::uint32_t dummy) { Sender().Send(C2A_battle_visit_leave{dummy}); }

void BattleManager::SendInviteMonster(std::uint32_t answer, std::vector<std::uint32_t> discharge)
{
    // In offline mode the answer and the discharged monsters are dropped without a message.
    if (!GameMainObject::IsOfflineMode())
        Sender().Send(C2A_request_battle_invite_monster{answer, std::move(discharge)});
}

void BattleManager::SendSetSequenceIndex(std::uint32_t index)
{
    Sender().Send(C2A_battle_request_set_sequence_index{index});
}

void BattleManager::PlayBattleBGM(bool isPenetration, bool isPenetrationBGMCrossFade) const
{
    constexpr float fade = 0.2f;
    if (!BattleData) return;
    // The cross-fade needs both flags; without isPenetration the normal music plays, whatever the
    // second flag says.
    if (isPenetration && isPenetrationBGMCrossFade)
        SoundManager::PlayCrossFadeBGM(static_cast<int>(BattleData->bgmPenetration), 1, fade, -fade, fade);
    else
        SoundManager::PlayStateBGM(isPenetration ? BattleData->bgmPenetration : BattleData->bgm);
}

int BattleManager::GetResultBGMID(bool isWin) const
{
    // The result may be asked for without battle data, so fixed ids stand in for those of the
    // table row.
    if (!BattleData) return isWin ? 120 : 130;
    return static_cast<int>(isWin ? BattleData->bgmWin : BattleData->bgmLoss);
}

void BattleManager::PlayResultBGM(bool isWin) const { SoundManager::PlayBGM(GetResultBGMID(isWin)); }

// Gives the HUD the first living boss or leader in the order of the roster, or null when nobody
// qualifies or the battle has no boss flag. In Enigma mode a boss doesn't count, but a leader
// still does.
void BattleManager::CreateBossHpBar()
{
    const auto deservesBar = [](const BattleObjectData* one) {
        const bool isBoss =
            one->Attribute == enum_battleobject_attribute::boss && !EnigmaModel::Get().IsNowEnigmaMode();
        return one->NowHp() > 0 && (isBoss || one->Attribute == enum_battleobject_attribute::leader);
    };
    // Kept in a variable because the iterators below point into this list and are compared with
    // its end.
    const auto all = Characters();
    const auto boss = OrEmpty(BattleData).bossFlag ? std::ranges::find_if(all, deservesBar) : all.end();
    BattleHud::SetBossHpBar(boss == all.end() ? nullptr : *boss);
}

void BattleManager::MakeDamage(int damage, int damage_attribute, WeakType weak_type, std::optional<ATTRIBUTE> attribute,
    Vec3 point, BattleObjectData& btl_data, BattleObjectData* atk_data)
{
    // Damage numbers are display only here, so without HeadUps the call simply has no effect; the
    // two methods below do the same.
    if (HeadUps) HeadUps->MakeDamage(damage, damage_attribute, weak_type, attribute, point, btl_data, atk_data);
}

void BattleManager::MakeRecovery(int recovery, Vec3 point, BattleObjectData& btl_data)
{
    if (HeadUps) HeadUps->MakeRecovery(recovery, point, btl_data);
}

void BattleManager::DeleteUIBeforeBattleResult()
{
    if (HeadUps) HeadUps->DeleteUIBeforeBattleResult();
}

} // namespace yondel
