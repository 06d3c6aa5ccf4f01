/*
 * Fills in a fighter's data from table rows and server records, then mounts its parts in a
 * coroutine. Each full setup goes through Prepare, which sets up the object and its person, and
 * then adds what that kind of fighter needs, such as identity, speeds or skills. A monster's
 * weapon skills come straight from its set data, while a yondel gets them from its mounted weapons
 * in LoadParts. Role and base speeds have to be set before the parts are loaded, because LoadParts
 * looks up the action skill through the role and adds the parts' corrections to maxSpeed.
 */
#include "yondel/battle/fighters/yondel_battle_battle_data.h"

#include "characters/models/actions/action_controller.h"
#include "characters/models/actions/action_id.h"
#include "characters/models/actions/motion_controller.h"
#include "core/names.h"
#include "masterdata/helpers/string_table_helper.h"
#include "masterdata/helpers/yondel_battle_table_helper.h"
#include "yondel/battle/fighters/yondel_battle_field_parts.h"
#include "yondel/battle/yondel_battle_manager.h"

namespace yondel {

namespace {

using Slot = YondelBattleYondelPartsSlot;

Row<YondelBattleSkillData> SkillOf(std::uint64_t code)
{
    return YondelBattleTableHelper::GetYondelBattleSkillData(code);
}

// Names a yondel after its owner, followed by a suffix from the text table.
std::string YondelOf(const std::string& owner) { return owner + TextOf("DIC_Qvx_YONDEL_BATTLE_OBJ_NAME_YONDEL"); }

} // namespace

// Stores the row before Prepare runs, because Prepare reads it through PersonData(). A null row
// gives the body radius of an empty record.
void YondelBattleBattleData::SetBody(Row<YondelTableData> body)
{
    yondelTableData = body;
    Prepare(yondel::ObjectType::Yondel, OrEmpty(body).radiusPhysique);
}

// Needs yondelTableData or mobData to be set already. With neither, the person and the weight come
// from an empty record.
void YondelBattleBattleData::Prepare(yondel::ObjectType type, float bodyRadius)
{
    YondelObjectData::Initialize();
    object.tag = TagName::BattleCharacter;
    ObjectType = type;
    const PersonTableData& person = OrEmpty(PersonData());
    SetPerson(person, bodyRadius);
    Weight = static_cast<float>(person.weight);
    IsColliderOff = false;
}

// Has no server record, so identity, role and speeds keep their previous values. SetBody has
// already set the type to Yondel, so the requested type has to be written after it.
void YondelBattleBattleData::InitializeAsLoadYondel(yondel::ObjectType objetType, Row<YondelTableData> body)
{
    SetBody(body);
    ObjectType = objetType;
    IdleActionID = ACTION_ID::B_IDLE;
    MoveActionID = RotationActionID = JumpActionID = ACTION_ID::B_RUN;
}

// The role must not be null, as the speeds are read from it directly. The team comes from the
// player's record and not from the base information.
void YondelBattleBattleData::InitializeAsFieldPlayerYondel(Row<YondelTableData> body, Row<YondelBattleRoleData> role,
    const yondelbattle_yondel_struct& info, const yondelbattle_player_struct& player)
{
    SetBody(body);
    ObjectID = info.baseinformation.objectid;
    PlayerID = info.baseinformation.owner_accountid;
    TeamId = player.teamid;
    Name = YondelOf(player.name);
    RoleData = role;
    acceleration = role->acceleration;
    maxSpeed = role->maxSpeed;
}

// Unlike a player's yondel, this one takes its speeds from the AI's row and not from the role,
// which is looked up by the set's base code.
void YondelBattleBattleData::InitializeAsFieldAIYondel(Row<YondelTableData> body,
    const yondelbattle_yondel_struct& info, const YondelBattleAICharacterData& aiData,
    const YondelBattleAIYondelSetData& setData)
{
    SetBody(body);
    InitializeAIYondelCoreInfo(info.baseinformation);
    Name = aiData.characterName;
    // The fallback name is built from PlayerID, so the core info has to be filled in first.
    if (Name.empty()) Name = YondelOf(std::to_string(PlayerID));
    RoleData = YondelBattleTableHelper::GetYondelBattleRoleData(setData.baseCode);
    acceleration = aiData.acceleration;
    maxSpeed = aiData.maxSpeed;
}

void YondelBattleBattleData::InitializeAIYondelCoreInfo(const yondelbattle_baseinformation_struct& info)
{
    ObjectID = info.objectid;
    PlayerID = info.owner_accountid;
    TeamId = info.teamid;
}

// The row is stored first because Prepare reads the person from it and InitializeAIMobCoreInfo
// reads the name. It must not be null.
void YondelBattleBattleData::InitializeAsFieldAIMob(Row<MobData> monster, const yondelbattle_npc_struct& info,
    const YondelBattleAICharacterData& aiData, const YondelBattleAIMobSetData& setData)
{
    mobData = monster;
    Prepare(yondel::ObjectType::Yondel, BaseBodyRadius);
    InitializeAIMobCoreInfo(info.baseinformation);
    acceleration = aiData.acceleration;
    maxSpeed = aiData.maxSpeed;
    AICharaScale = aiData.colliderRadius;
    MaxEnergy = aiData.energyTotal;
    EneryRecoverSpeed = aiData.energyRecover;
    // Without the flag FloatingInfo is left alone, and IsFloatingCharacter() depends only on
    // whether it has a value.
    if (aiData.isFloatingCharacter)
        FloatingInfo = {aiData.maxFloatingSpeed, aiData.maxFloatingHeight, aiData.maxHeightDifference};
    // Replaces the whole map, so no skill of an earlier setup remains.
    skills = {{Slot::Main_Weapon, SkillOf(setData.primarySkillCode)},
        {Slot::Sub_Weapon, SkillOf(setData.secondarySkillCode)},
        {Slot::Top_Weapon, SkillOf(setData.tertiarySkillCode)}};
    SvSkillCodes.assign(setData.svSkills.begin(), setData.svSkills.end());
}

// Also sets the name, unlike the version for yondels, and so needs mobData.
void YondelBattleBattleData::InitializeAIMobCoreInfo(const yondelbattle_baseinformation_struct& info)
{
    ObjectID = info.objectid;
    PlayerID = info.owner_accountid;
    TeamId = info.teamid;
    Name = mobData->name;
}

// The yondel's row wins if both rows are set.
Row<PersonTableData> YondelBattleBattleData::PersonData() const
{
    return yondelTableData ? yondelTableData->personData : OrEmpty(mobData).personData;
}

// False outside a battle, as in the loadout window. IsEnemy() does the same, so there a fighter is
// neither.
bool YondelBattleBattleData::IsSelf() const
{
    const auto& battle = YondelBattleManager::GetInstance();
    return battle && ObjectID == battle->SelfObjectID;
}

bool YondelBattleBattleData::IsEnemy() const
{
    const auto& battle = YondelBattleManager::GetInstance();
    return battle && TeamId != battle->SelfTeamID;
}

// Every fighter gets the six common motions. Without mobData nine more are added, which makes 15
// for a yondel, so a monster's row has to be set before this is called.
std::vector<MOTION_ID> YondelBattleBattleData::GetAllMotionIds() const
{
    std::vector<MOTION_ID> motions{B_IDLE, B_RUN, B_DMG_F, B_ADVENT, B_DEATH_ST, B_DEATH_LP};
    if (!mobData)
        for (const MOTION_ID ofYondels : {CB_WALK_LEFT, CB_WALK_RIGHT, CB_WALK_BACK, B_ATK1, CB_MAIN_FIRE,
                 CB_BATTERY_MODE_START, CB_BATTERY_MODE_IDLE, CB_BATTERY_MODE_FIRE, CB_JUMP_START})
            motions.push_back(ofYondels);
    return motions;
}

void YondelBattleBattleData::LoadAllMotion()
{
    if (MotionCtrl)
        for (const MOTION_ID motion : GetAllMotionIds()) MotionCtrl->RegisterMotion(motion);
    if (ActionCtrl) ActionCtrl->ForceReflectNowMotion();
}

void YondelBattleBattleData::SetSelfLayer() { SetLayer(LayerUtility::MyCharacter.Layer); }
void YondelBattleBattleData::SetPlayerLayer() { SetLayer(LayerUtility::Friend.Layer); }
void YondelBattleBattleData::SetEnemyLayer() { SetLayer(LayerUtility::Enemy.Layer); }

// Only for monsters, since it reads mobData. With a body radius of 2 and a Height of 3, the point
// lies 2 in front of the position and 3 above it.
Vec3 YondelBattleBattleData::GetMobFrontFirePos() const
{
    return Position() + transform.Forward() * mobData->bodyRadius + upAxis * Height;
}

Row<YondelBattleSkillData> YondelBattleBattleData::GetSlotSkill(Slot slot) const
{
    const auto found = skills.find(slot);
    return found == skills.end() ? nullptr : found->second;
}

// Stops a load that is still running before the old parts are cleared, so that it can't go on to
// fill in skills or call its callback. Without clearCurrent the weapon skills stay, and LoadParts
// then fills only the slots that have none.
void YondelBattleBattleData::CreateYondelParts(
    std::vector<YondelBattleFieldPartInfo> partInfoList, OnLoadParts onLoadParts, bool clearCurrent)
{
    partsLoad.Stop();
    if (FieldPartsController) FieldPartsController->ClearParts();
    if (clearCurrent) {
        skills.clear();
        ActionSkill = nullptr;
    }
    partsLoad = StartRoutine(LoadParts(std::move(partInfoList), std::move(onLoadParts)));
}

// Takes its arguments by value because they have to outlive the caller while the coroutine is
// suspended.
Routine YondelBattleBattleData::LoadParts(std::vector<YondelBattleFieldPartInfo> partInfoList, OnLoadParts onLoadParts)
{
    // The local copy keeps this controller alive during the wait, even if the member is replaced.
    const auto slots = FieldPartsController = std::make_shared<YondelBattleFieldPartsController>(*this);
    slots->Setup(partInfoList);
    co_await slots->MakeYondelParts();
    // The first weapon in the list that yields a skill for a slot decides it. Later ones for the
    // same slot are ignored, as are parts without a row.
    for (const YondelBattleFieldPartInfo& part : partInfoList)
        if (part.YBPartsData && YondelBattleFieldPartInfo::IsWeaponSlot(part.CurrentSlot) &&
            !GetSlotSkill(part.CurrentSlot))
            skills[part.CurrentSlot] = SkillOf(part.YBPartsData->skillCode);
    // Has to come before ApplyCorrections, which checks whether this skill is a jump.
    ActionSkill = SkillOf(OrEmpty(RoleData).actionSkillCode);
    ApplyCorrections(*slots);
    SafeInvoke(onLoadParts, *slots);
}

// The jump's base speed is set before the loop because each part adds to it. With a bulletSpeed of
// 10 and corrections of 1 and -0.5, JumpSpeed becomes 10.5. For another action skill JumpSpeed is
// left alone, but maxSpeed is still corrected.
void YondelBattleBattleData::ApplyCorrections(YondelBattleFieldPartsController& slots)
{
    const bool isJump = ActionSkill && ActionSkill->skillType == enum_yondelbattle_skill_type::action_jump;
    if (isJump) JumpSpeed = ActionSkill->bulletSpeed;
    slots.ForEachPart([&](const YondelBattleFieldPartInfo& part) {
        maxSpeed += part.YBPartsData->charaSpeedCorretcion;
        if (isJump) JumpSpeed += part.YBPartsData->actionSkillCorretion;
    });
}

} // namespace yondel
