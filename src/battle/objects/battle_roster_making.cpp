/*
 * Turns the server's records into fighters. The CreateBattleBlock routines go through whole lists
 * and spread the work over frames, while the other Create functions build one fighter from a
 * builder or the pool, enable it, put it under characterRoot, register it and make its head-up
 * displays. Ids of monsters, gimmicks and yondels are entered in comingObjects before any loading,
 * so that UpdateDead keeps deaths that arrive in the meantime; waiting characters are covered by
 * delayPlayerLoadDic. Heroes and monsters get their reserved move last, once they have been
 * placed.
 */
#include "battle/battle_manager.h"
#include "battle/builders/battle_characters.h"
#include "battle/hud/battle_hud.h"
#include "battle/objects/object_kinds.h"
#include "characters/models/actions/motion_controller.h"
#include "characters/models/character_object_root_controller.h"
#include "characters/models/materials/character_material_color_controller.h"
#include "core/names.h"
#include "core/ui_utility.h"
#include "field/objects/data/mob_part_object_controller.h"
#include "field/objects/remote_object_controller.h"
#include "field/objects/start_positions.h"
#include "field/objects/states/object_state_controller.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/mob_table_helper.h"
#include "masterdata/helpers/yondel_table_helper.h"

#include "engine/animation/animation_player.h"
#include "engine/device_clock.h"

namespace yondel {
namespace {

/// Lets the server move the fighter. Animations also run while it is invisible, since hits land on its bones.
void Enable(BattleObjectData& data)
{
    data.IsEnable = true;
    // UpdateDead and OnCompleteCreateObject skip a fighter without RemoteCtrl, and its death or
    // move is then lost, so this has to be set before either can reach it.
    data.RemoteCtrl = &data.object.Need<RemoteObjectController>();
    for (AnimationPlayer* animation : data.object.Below<AnimationPlayer>()) animation->onlyWhenSeen = false;
}

/// Lets the fighter start in the state of its entrance, unless a condition prevents that.
void BeginWithAdvent(ObjectStateController& states, OBJECT_STATE advent)
{
    // An existing FirstState gives way only if CanChangeState permits the step to the entrance;
    // otherwise the fighter starts in the state it already had.
    if (!states.FirstState || ObjectStateController::CanChangeState(*states.FirstState, advent))
        states.FirstState = advent;
}
void HideUntilAdvent(BattleObjectData& data, OBJECT_STATE advent)
{
    data.StateCtrl->HideStateCharacter(true);
    BeginWithAdvent(*data.StateCtrl, advent);
}

template <class Record> void Expect(std::set<std::uint32_t>& coming, const std::vector<Record>& records)
{
    // An id leaves the set when its fighter is registered, when its removal is requested or in
    // ForgetComingObjects.
    for (const Record& record : records) coming.insert(record.baseinformation.battleobjectid);
}

} // namespace

Routine BattleRoster::CreateBattleBlockCharacter(std::vector<battle_characterinformation_struct> infos)
{
    TimeSpan began = DeviceUptime();
    for (const battle_characterinformation_struct& info : infos) {
        // Skips characters that exist as well as those already waiting, so a repeated record
        // doesn't create or queue a second one.
        if (IsExistPlayerCharacter(info.player_order.battleobjectid) != 0) continue;
        if (info.baseinformation.ownerid == Battle().SelfPlayerInfo().playerid)
            CreateBattleBlockCharacterOne(info);
        else
            delayPlayerLoadDic.Add(info.player_order.battleobjectid, info);
        // Goes on in the same frame until more than 150 milliseconds have passed. If two own
        // characters take 100 each, the check sees 100 and continues, then sees 200, waits for the
        // next frame and starts measuring anew.
        if ((DeviceUptime() - began).milliseconds <= cFlameLoadIntervalElapsedMilliseconds) continue;
        co_await NextFrame();
        began = DeviceUptime();
    }
}

void BattleRoster::PopBattleCharacter(const std::vector<battle_characterinformation_struct>& characters)
{
    UpateRequestedDelete(); // a returning player's characters have the same ids as before
    // Unlike in CreateBattleBlockCharacter, the player's own characters are queued here too, and
    // UpdatePlayerLoad creates them in turn.
    for (const battle_characterinformation_struct& info : characters)
        if (IsExistPlayerCharacter(info.player_order.battleobjectid) == 0)
            delayPlayerLoadDic.Add(info.player_order.battleobjectid, info);
}

void BattleRoster::CreateBattleBlockCharacterOne(const battle_characterinformation_struct& info)
{
    const battle_baseinformation_struct& base = info.baseinformation;
    const bool isOwn = base.ownerid == Battle().SelfPlayerInfo().playerid;
    // A character may have waited in the queue for a while, so its owner is looked up again. An
    // ownerid of 0 names no player and passes.
    if (!isOwn && base.ownerid != 0 && !Battle().IsPlayerExist(base.ownerid)) return;
    BattleObjectData* hero = CreateBattleCharacter(info, OBJECT_CONTROL_TYPE::MANUAL, true, false);
    if (!hero) return;
    hero->SetPlayerLayer();
    StartPositions::SetUpStartPosition(*hero, base.position);
    Utility::AppearCharachter(hero->transform, hero->ModelScale, true);
    if (base.summons) BeginWithAdvent(*hero->StateCtrl, OBJECT_STATE::POP_ADVENT);
    if (!isOwn && BattleManager::IsMyTeammate(hero->TeamId)) Battle().CreateAnotherCharacterEffect(*hero);
    // Own characters restart the interval too, which puts off the next waiting one.
    delayPlayerLoadInterval = cLoadIntervalSeconds;
    // Comes after SetUpStartPosition, which would otherwise overwrite the position from a reserved
    // move.
    OnCompleteCreateObject(*hero);
}

BattleObjectData* BattleRoster::CreateBattleCharacter(const battle_characterinformation_struct& playerInfo,
    OBJECT_CONTROL_TYPE controlType, bool isJoin, bool isBeastJoin)
{
    // A repeated record gives back the registered fighter unchanged, without a second model.
    if (BattleObjectData* known = GetBattleData(playerInfo.baseinformation.battleobjectid)) return known;
    if (!CharacterTableHelper::GetCharacterData(playerInfo.characterinfo.code)) {
        Log(LogKind::Warning, Format("a battle has the unknown character {0}", playerInfo.characterinfo.code));
        return nullptr;
    }
    auto& hero = BattlePlayerCharacter(playerInfo).MakePlayerCharacter(isJoin, isBeastJoin).Need<PlayerBattleData>();
    Enable(hero);
    // Only the id is stored, because the target may not have been created yet.
    // SearchBattleTargetFromPlayers turns it into Target later.
    hero.TargetId = playerInfo.player_order.targetobjectid;
    hero.IsActiveTarget = playerInfo.player_order.target_set;
    hero.CanSetTarget = playerInfo.player_order.can_set_target;
    characterRoot->AddPlayerCharacter(hero.object);
    AddCharacterList(hero.ObjectID, hero);
    if (controlType == OBJECT_CONTROL_TYPE::MANUAL) {
        if (!isBeastJoin) HeadUps->MakeCharacterHP(hero);
        HeadUps->MakeCharacterIndicator(hero);
        hero.object.tag = TagName::Player;
    }
    return &hero;
}

void BattleRoster::SearchBattleTargetFromPlayers()
{
    // The exchange uses up the id: TargetId becomes 0 even if no fighter is found, and Target then
    // stays as it was. An id of 0 finds nobody, since AddCharacterList refuses it.
    for (BattleObjectData* one : Characters())
        if (BattleObjectData* target = one->IsPlayer() ? GetBattleData(std::exchange(one->TargetId, 0)) : nullptr)
            one->Target = target;
}

Routine BattleRoster::CreateBattleBlockMob(std::vector<battle_monster_struct> monsters, OnError onError)
{
    // Has to come before the first wait, or a death that arrives during loading would be dropped
    // as unknown.
    Expect(comingObjects, monsters);
    for (const battle_monster_struct& monster : monsters) {
        // An unknown code is passed over silently here; the second loop reports it when
        // CreateBattleMob returns null.
        if (const auto row = MobTableHelper::GetMobData(monster.code)) {
            BattleMobCharacter builder(row);
            co_await builder.PreloadAsync();
        }
    }
    for (const battle_monster_struct& monster : monsters) {
        if (BattleObjectData* mob = CreateBattleMob(monster, true)) {
            mob->SetMobLayer();
            // A monster with a part controller gets a start position and an effect of its own only
            // if its type is MOB. For other parts this would set a position apart from the monster
            // they were attached to.
            if (!mob->MobPartObjectCtrl || OrEmpty(mob->mobData).mobType == MOB_TYPE::MOB) {
                StartPositions::SetUpStartPosition(*mob, monster.baseinformation.position);
                Battle().CreatePopEnemyEffect(*mob);
            }
            OnCompleteCreateObject(*mob);
        } else {
            const std::string message = Format("CreateNpc failed {0}", monster.code);
            if (onError)
                onError(message);
            else
                Log(LogKind::Warning, message);
        }
        co_await NextFrame();
    }
    // Called after the loop, when a boss at any place in the list has been created.
    Battle().CreateBossHpBar();
}

BattleObjectData* BattleRoster::CreateMobBattleData(const battle_monster_struct& info)
{
    const auto row = MobTableHelper::GetMobData(info.code);
    if (!row || !row->personData) return nullptr;
    // A parent id alone doesn't make a part. With parent 7 and summons false the monster is a
    // part; with parent 7 and summons true it is a whole monster and may come from the pool.
    const bool isPart = info.baseinformation.modelsocket.parentobjectid != 0 && !info.baseinformation.summons;
    if (ObjectPoolControl && !isPart && IsAllowedToUseObjectPool(*row)) {
        ObjectPoolControl->CreatePool(row->code);
        if (SceneObject* pooled = ObjectPoolControl->Spawn(row->code)) {
            auto& mob = pooled->Need<MobBattleData>();
            // A pooled object still carries the state of its last monster, so it is reset and
            // restarted before Initialize enters the new record. The other order would put the new
            // data at risk.
            mob.Reset();
            mob.Restart();
            mob.Initialize(row, info);
            return &mob;
        }
    }
    // Used for parts, for monsters that may not be pooled and whenever Spawn has nothing to give.
    return BattleMobCharacter(row, info).MakeCharacter()->Get<MobBattleData>();
}

BattleObjectData* BattleRoster::CreateBattleMob(const battle_monster_struct& info, bool isAdvent)
{
    const battle_baseinformation_struct& base = info.baseinformation;
    if (BattleObjectData* known = GetBattleData(base.battleobjectid)) return known;
    BattleObjectData* mob = CreateMobBattleData(info);
    if (!mob) return nullptr;
    Enable(*mob);
    // The parent must be registered before its parts. If it isn't found, the part is put under
    // characterRoot like an ordinary monster.
    if (BattleObjectData* whole = mob->MobPartObjectCtrl ? GetBattleData(base.modelsocket.parentobjectid) : nullptr)
        mob->MobPartObjectCtrl->SetParent(whole);
    else
        characterRoot->AddMobCharacter(mob->object);
    mob->transform.SetLocalScale(Vec3(mob->ModelScale));
    mob->object.name = Format("Mob({0}) : MobID({1})", base.battleobjectid, info.code);
    AddCharacterList(base.battleobjectid, *mob);
    // A summoned monster enters with POP_ADVENT, the others with ADVENT. Without isAdvent the
    // monster is neither hidden nor given an entrance.
    if (isAdvent) HideUntilAdvent(*mob, mob->IsSummon ? OBJECT_STATE::POP_ADVENT : OBJECT_STATE::ADVENT);
    if (!mob->IsBone) MakeHeadUpsOfMob(*mob);
    if (IsPartyHaveSameMonster(mob->mobData->personCode))
        mob->ColorCtrl->Add(CharacterMaterialColorID::BattlePartyHaveSameMonster);
    return mob;
}

void BattleRoster::MakeHeadUpsOfMob(BattleObjectData& mob)
{
    // The attribute is tested before the type, so a boss whose type is CORE or PARTS gets the boss
    // display and not the raid one.
    if (mob.Attribute == enum_battleobject_attribute::boss)
        HeadUps->MakeBossCharacterHP(mob);
    else if (mob.mobData->mobType == MOB_TYPE::CORE)
        HeadUps->MakeRaidCoreHP(mob);
    else if (mob.mobData->mobType == MOB_TYPE::PARTS)
        HeadUps->MakeRaidPartsHP(mob);
    else
        HeadUps->MakeCharacterHP(mob);
    HeadUps->MakeCharacterIndicator(mob);
}

bool BattleRoster::IsPartyHaveSameMonster(std::uint32_t personCode) const
{
    constexpr std::uint32_t variations = 100;
    return std::ranges::any_of(Characters(), [=](const BattleObjectData* one) {
        // The integer division drops the last two digits, so variations of a monster compare as
        // equal: 1203 and 1250 both give 12, but 1300 gives 13.
        return one->IsSelfMob() && one->charaData->personCode / variations == personCode / variations;
    });
}

Routine BattleRoster::CreateBattleBlockGimmick(std::vector<battle_gimmick_struct> gimmicks)
{
    Expect(comingObjects, gimmicks);
    for (const battle_gimmick_struct& info : gimmicks) {
        const auto row = GimmickTableHelper::GetGimmickData(info.code);
        if (!row) continue;
        BattleGimmickCharacter builder(info, row);
        // Unlike monsters, gimmicks are loaded and created in turn, so each appears without
        // waiting for the models of those after it.
        co_await builder.PreloadAsync();
        if (BattleObjectData* gimmick = CreateBattleGimmick(info, true))
            StartPositions::SetUpStartPosition(*gimmick, info.baseinformation.position);
    }
}

BattleObjectData* BattleRoster::CreateBattleGimmick(const battle_gimmick_struct& info, bool isAdvent)
{
    // Checked before the builder runs, so a known id costs no second model or head-up display.
    if (BattleObjectData* known = GetBattleData(info.baseinformation.battleobjectid)) return known;
    const auto row = GimmickTableHelper::GetGimmickData(info.code);
    if (!row) return nullptr;
    auto& gimmick = BattleGimmickCharacter(info, row).MakeCharacter()->Need<GimmickBattleData>();
    Enable(gimmick);
    characterRoot->AddGimmickCharacter(gimmick.object);
    gimmick.transform.SetLocalScale(Vec3(gimmick.ModelScale));
    if (isAdvent) HideUntilAdvent(gimmick, OBJECT_STATE::ADVENT);
    HeadUps->MakeCharacterHP(gimmick);
    HeadUps->MakeCharacterIndicator(gimmick);
    AddCharacterList(gimmick.ObjectID, gimmick);
    return &gimmick;
}

Routine BattleRoster::CreateBattleBlockYondel(std::vector<battle_yondel_struct> yondels)
{
    Expect(comingObjects, yondels);
    for (const battle_yondel_struct& info : yondels) {
        BattleYondelCharacter builder(info, YondelTableHelper::GetYondelTableData(info.bodycode));
        // Ids in use must be sorted out here, because CreateBattleYondel doesn't look for a
        // registered fighter itself.
        if (!builder.CanMakeYondel() || GetBattleData(info.baseinformation.battleobjectid)) continue;
        // During this wait RequestDestoryCharacter or ForgetComingObjects can erase the id from
        // comingObjects, and the yondel must then not be created.
        co_await builder.PreloadAsync();
        // The yondel's player may have left meanwhile.
        if (!comingObjects.contains(info.baseinformation.battleobjectid)) continue;
        if (BattleObjectData* yondel = CreateBattleYondel(info, true)) {
            yondel->SetPlayerLayer();
            StartPositions::SetUpStartPosition(*yondel, info.baseinformation.position);
        }
    }
}

BattleObjectData* BattleRoster::CreateBattleYondel(const battle_yondel_struct& info, bool isAdvent)
{
    SceneObject* made =
        BattleYondelCharacter(info, YondelTableHelper::GetYondelTableData(info.bodycode)).MakeCharacter();
    if (!made) return nullptr;
    auto& yondel = made->Need<YondelBattleData>();
    Enable(yondel);
    characterRoot->AddYondelCharacter(*made);
    if (isAdvent) HideUntilAdvent(yondel, OBJECT_STATE::ADVENT);
    HeadUps->MakeYondelCharacterIndicator(yondel);
    AddCharacterList(yondel.ObjectID, yondel);
    // Each part is registered under its own id, after the yondel itself, so GetBattleData finds it
    // like any fighter. A part whose id is 0 or in use is refused alone; the yondel and its other
    // parts stay.
    for (const auto& part : yondel.YondelPartsData) AddCharacterList(part->ObjectID, *part);
    return &yondel;
}

} // namespace yondel
