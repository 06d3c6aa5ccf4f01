/*
 * Turns the server's descriptions of fighters into characters standing in the scene. The lists
 * from BeginBattle are worked through entry by entry, while later arrivals wait in two queues that
 * the manager's update empties. Both ways lead through CreateOneYondel or CreateOneMob, which pick
 * table rows and a new or pooled character, and on to Place, which registers it under its object
 * id, positions it and applies its state. Loading suspends these routines, so Place checks the
 * battle, the id and the owner again afterwards.
 */
#include "characters/models/character_object_root_controller.h"
#include "characters/models/rig/character_foot_controller.h"
#include "field/objects/data/mob_part_object_controller.h"
#include "field/objects/start_positions.h"
#include "masterdata/helpers/mob_table_helper.h"
#include "masterdata/helpers/yondel_battle_table_helper.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "net/vectors.h"
#include "yondel/battle/driving/yondel_battle_field_character_controller.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"
#include "yondel/battle/fighters/yondel_battle_field_characters.h"
#include "yondel/battle/yondel_battle_manager.h"

#include "engine/log.h"
#include "engine/numbers.h"
#include "engine/text.h"

// Creates the fighters of a battle: all known ones before the round begins, later ones when the server announces them.
namespace yondel {

namespace {

using Base = YondelBattleFieldCharacterBase;
using Yondel = YondelBattleFieldCharacterYondel;
using AIYondel = YondelBattleFieldCharacterAIYondel;
using Monster = YondelBattleFieldCharacterAIMob;
using Tables = YondelBattleTableHelper;

vector3_direction_struct PlaceOf(const yondelbattle_baseinformation_struct& info)
{
    // The heading travels in w. It is wrapped and then cut to a whole number, so 90.7 ends up as
    // 90; Place later passes the uncut w to SyncPositionAndRotation.
    const vector4_struct& place = info.position;
    return {place.x, place.y, place.z, TruncateTo<std::uint32_t>(WrapAngle(place.w))};
}

/// Unknown codes get the row with code 1 instead.
Row<YondelBattleAICharacterData> AICharacterOf(const yondelbattle_baseinformation_struct& info)
{
    // The result is still empty when row 1 is missing too, so both callers test it.
    const auto row = Tables::GetAICharacterData(info.ai_information.ai_charactercode);
    return row ? row : Tables::GetAICharacterData(1);
}

std::string NameOf(const Base& character)
{
    // The first match counts: an AI fighter of the enemy team with id 12 is called
    // YondelBattle_AI_12, not Enemy_12.
    const char* kind = character.AICharacterData         ? "YondelBattle_AI_{0}"
                       : character.IsSelfYondel          ? "Player_{0}"
                       : character.BattleData->IsEnemy() ? "Enemy_{0}"
                                                         : "Friend_{0}";
    return Format(kind, character.ObjectId);
}

/// Each team has its own layer, by which shots and the crosshair tell enemies from teammates.
void MarkSide(YondelBattleBattleData& data)
{
    if (data.IsEnemy())
        data.SetEnemyLayer();
    else
        data.SetPlayerLayer();
}

void LogUnknown(const yondelbattle_baseinformation_struct& info)
{
    Log(LogKind::Warning, Format("a yondel battle has the unknown fighter {0}", info.objectid));
}

} // namespace

Routine YondelBattleManager::CreateAllYondel(OnLoadOne onLoadOne)
{
    // CharacterRoot is tested before each entry because the round can end while the previous one
    // loads. The callback also runs for skipped entries: three yondels give 0, 1 and 2, each with
    // the total 3.
    for (std::size_t i = 0; CharacterRoot && i < yondels.size(); ++i) {
        co_await CreateOneYondel(yondels[i]);
        SafeInvoke(onLoadOne, i, yondels.size());
    }
}

Routine YondelBattleManager::CreateAllMobs(OnLoadOne onLoadOne)
{
    // The order of the list matters for parts of a monster, since AddToScene attaches a part only
    // to a parent that is already registered.
    for (std::size_t i = 0; CharacterRoot && i < npcs.size(); ++i) {
        co_await CreateOneMob(npcs[i]);
        SafeInvoke(onLoadOne, i, npcs.size());
    }
}

void YondelBattleManager::OnUpdateCheckYondel()
{
    // One creation runs at a time and the others keep their order. The queue moves only while
    // OnUpdate gets past its IsRoundStart test.
    if (yondelCreateQueue.empty() || !yondelCreation.Done()) return;
    const yondelbattle_yondel_struct next = std::move(yondelCreateQueue.front());
    yondelCreateQueue.pop_front();
    yondelCreation = CharacterRoot->StartRoutine(CreateOneYondel(next));
}

void YondelBattleManager::OnUpdateCheckMob()
{
    if (mobCreateQueue.empty() || !mobCreation.Done()) return;
    const yondelbattle_npc_struct next = std::move(mobCreateQueue.front());
    mobCreateQueue.pop_front();
    mobCreation = CharacterRoot->StartRoutine(CreateOneMob(next));
}

Routine YondelBattleManager::CreateOneYondel(yondelbattle_yondel_struct yondel)
{
    const yondelbattle_baseinformation_struct& info = yondel.baseinformation;
    CheckTeam(info.teamid);
    if (GetFieldCharacter(info.objectid)) co_return;
    // An AI code of 0 marks a player's yondel. Other codes go to the AI tables, where null from
    // MakeAIYondel means that the failure has already been logged.
    if (info.ai_information.ai_charactercode != 0) {
        if (const auto character = MakeAIYondel(yondel)) co_await Place(character, info);
        co_return;
    }
    const auto role = Tables::GetYondelBattleRoleData(yondel.rolecode);
    const auto body = Tables::GetYondelBattleBodyData(yondel.bodycode);
    const auto table = body ? YondelTableHelper::GetYondelTableData(body->yondelTableCode) : nullptr;
    // An unknown account comes back as an empty struct, which is why accountid 0 counts as not
    // found below.
    const yondelbattle_player_struct player = FindFieldPlayer(info.owner_accountid);
    if (!role || !table || player.accountid == 0) {
        LogUnknown(info);
        co_return;
    }
    co_await Place(std::make_shared<Yondel>(player, yondel, role, table), info);
}

std::shared_ptr<Base> YondelBattleManager::MakeAIYondel(const yondelbattle_yondel_struct& yondel)
{
    const auto ai = AICharacterOf(yondel.baseinformation);
    if (ai && ai->characterType == YondelBattleCharacterType::Yondel) {
        // The pool is asked with the code of the row that was found, which is 1 if the server's
        // code was unknown. The cast gives null for a character of another class, and a new one is
        // built instead.
        const auto pooled = std::dynamic_pointer_cast<AIYondel>(PickOneCharacter(ai->code));
        if (pooled) return pooled;
        const auto set = Tables::GetAIYondelSetData(ai->presetCode);
        const auto role = set ? Tables::GetYondelBattleRoleData(set->baseCode) : nullptr;
        const auto body = set ? Tables::GetYondelBattleBodyData(set->bodyCode) : nullptr;
        if (role && body)
            return std::make_shared<AIYondel>(
                yondel, role, YondelTableHelper::GetYondelTableData(body->yondelTableCode), ai, set);
    }
    LogUnknown(yondel.baseinformation);
    return nullptr;
}

Routine YondelBattleManager::CreateOneMob(yondelbattle_npc_struct npc)
{
    const yondelbattle_baseinformation_struct& info = npc.baseinformation;
    CheckTeam(info.teamid);
    if (GetFieldCharacter(info.objectid)) co_return;
    const auto ai = AICharacterOf(info);
    std::shared_ptr<Base> monster;
    // A pooled monster needs no further rows, so a missing set or mob row matters only for a new
    // one.
    if (ai) monster = std::dynamic_pointer_cast<Monster>(PickOneCharacter(ai->code));
    const auto set = ai ? Tables::GetAIMobSetData(ai->presetCode) : nullptr;
    const auto mob = set ? MobTableHelper::GetMobData(static_cast<std::uint32_t>(set->mobCode)) : nullptr;
    if (!monster && mob) monster = std::make_shared<Monster>(npc, ai, mob, set);
    if (!monster) {
        LogUnknown(info);
        co_return;
    }
    co_await Place(monster, info);
}

/// A fighter from the pool already has its scene object.
Routine YondelBattleManager::Place(std::shared_ptr<Base> character, yondelbattle_baseinformation_struct info)
{
    const std::uint32_t id = info.objectid;
    // BattleData is empty until MakeCharacter has run, which tells a new fighter from a pooled
    // one. The answer is kept because it is needed after that call.
    const bool isNew = !character->BattleData;
    // From here on, a non-null `yondel` means one that belongs to a player; the test of
    // AICharacterData excludes AI fighters whatever their class.
    const auto yondel = character->AICharacterData ? nullptr : std::dynamic_pointer_cast<Yondel>(character);
    if (isNew) co_await character->PreloadAsync();
    const bool hasLeft = yondel && FindFieldPlayer(info.owner_accountid).accountid == 0;
    if (!CharacterRoot || GetFieldCharacter(id) || hasLeft) co_return; // the battle may have ended during the load
    character->DefaultPos = s4cVector3(info.position);
    if (isNew && !character->MakeCharacter()) {
        LogUnknown(info);
        co_return;
    }
    YondelBattleBattleData& data = *character->BattleData;
    // Once the fighter is in one of the maps, GetFieldCharacter finds it and a second creation
    // with the same id stops early.
    if (yondel)
        FieldYondelCharacters[id] = yondel;
    else
        FieldAICharacters[id] = character;
    if (isNew) {
        AddToScene(*character);
    } else {
        character->OnCharacterPickedOutFromPool(info);
        character->BattleCharacterController->RequestChangeState(
            YONDELBATTLE_OBJECT_STATE::IDLE, nullptr, true); // the fighter went into the pool in its dead state
    }
    data.IsEnable = true;
    if (data.IsFloatingCharacter())
        StartPositions::SetUpStartPosition(data, PlaceOf(info), data.FloatingInfo->MaxFloatingHeight);
    else
        StartPositions::SetUpStartPosition(data, PlaceOf(info));
    // The position is read back from `data` and not taken from info, as SetUpStartPosition may
    // have settled on another one.
    character->BattleCharacterController->SetupDefualtPosition(data.Position());
    if (yondel) {
        SetupPlayerYondel(*yondel);
    } else {
        character->UpdateAIControllerId(info.ai_information.ai_controller);
        // A pooled fighter kept the agent from its first placing, so it is only moved.
        if (isNew)
            character->MakeAgent(data.Position());
        else
            character->Warp(data.Position());
        MarkSide(data);
    }
    // The name depends on IsSelfYondel, which SetupPlayerYondel has just set.
    data.object.name = NameOf(*character);
    character->BattleCharacterController->SyncPositionAndRotation(data.Position(), info.position.w, false);
    // A reserved state for this id replaces info and leaves the map, so it is applied once. Place
    // and heading still come from info.
    const auto since = reservedBaseInformationList.extract(id);
    character->SyncPlayerInfo(since ? since.mapped() : info);
    OnAddCharacter(*character);
    if (yondel) co_return;

    // The plate appears when the fighter becomes alive; creating the next fighter must not wait for that.
    CharacterRoot->StartRoutine(ShowPlate(character));
}

void YondelBattleManager::AddToScene(Base& character)
{
    SceneObject& object = character.BattleData->object;
    // Parents are looked up among the AI fighters, and ParentId 0 means none. A monster whose
    // parent is not registered yet goes to the root like other monsters.
    const auto parent = FieldAICharacters.find(character.ParentId);
    if (character.ParentId != 0 && parent != FieldAICharacters.end() && character.BattleData->MobPartObjectCtrl)
        character.BattleData->MobPartObjectCtrl->SetParent(parent->second->BattleData.Get());
    else if (dynamic_cast<Monster*>(&character))
        CharacterRoot->AddMobCharacter(object);
    else
        CharacterRoot->AddYondelCharacter(object);
}

void YondelBattleManager::SetupPlayerYondel(Yondel& yondel)
{
    YondelBattleBattleData& data = *yondel.BattleData;
    // A visitor has SelfObjectID 0, so no yondel with a non-zero id becomes the own one.
    const bool isSelf = yondel.ObjectId == SelfObjectID;
    yondel.IsSelfYondel = yondel.IsLocalCharacter = isSelf;
    yondel.BattleCharacterController->SetAsLocalUpdate(isSelf);
    if (!isSelf) {
        MarkSide(data);
        return CreateYhondelUI(yondel);
    }
    data.SetSelfLayer();
    data.FootCtrl->SetAsSelfYondel();
    SelfBattleCharacter = &yondel;
    SelfYondelDefaultPosition = data.Position();
    SelfTargetSearchRange = static_cast<float>(yondel.RoleData->targetSearchRange);
    SelfRadarDisplayRange = static_cast<float>(yondel.RoleData->miniMapDisplayRange);
    SetupSelfYondelHUD(yondel);
}

Routine YondelBattleManager::ShowPlate(std::weak_ptr<Base> shown)
{
    // The strong reference ends with each turn of the loop. If nothing else holds the fighter by
    // then, lock returns null and the routine ends without a plate.
    while (const auto character = shown.lock()) {
        if (character->IsDead()) {
            co_await NextFrame();
            continue;
        }
        if (auto* yondel = dynamic_cast<Yondel*>(character.get())) CreateYhondelUI(*yondel);
        if (auto* monster = dynamic_cast<Monster*>(character.get())) CreateMobUI(*monster);
        if (character->IsBoss()) SetupBossCharacterHUD(*character);
        co_return;
    }
}

} // namespace yondel
