/*
 * Keeps the client's copy of one fighter's state and answers questions about teams, targets,
 * skills and placed objects from it. InitializeKind runs Initialize, then adds team, scale and
 * person data; SetDefaultSkill relies on that scale, so it has to come later. Skills sit in a map
 * from slot to BattleSkillParam, which server messages and metamorphoses update, while skills
 * without a slot have a map of their own. Whether a fighter counts as self or enemy is worked out
 * against BattleManager at each call. Reset empties the skill maps and placed objects so that a
 * pooled object can be initialized again.
 */
#include "battle/battle_object_data.h"

#include "battle/battle_manager.h"
#include "battle/conditions/barrier_controller.h"
#include "battle/conditions/condition_controller.h"
#include "battle/skills/battle_skill_param.h"
#include "characters/models/actions/action_controller.h"
#include "characters/models/actions/action_id.h"
#include "core/names.h"
#include "field/objects/states/object_state_controller.h"
#include "field/objects/states/skill_action.h"
#include "field/presentation/character_base_model_setting.h"
#include "masterdata/helpers/skill_table_helper.h"

#include "engine/numbers.h"

namespace yondel {
namespace {

using SelectType = BattleObjectData::SelectType;

bool IsForEnemies(std::optional<SelectType> type)
{
    return type == enum_select_target_type::enemy || type == enum_select_target_type::enemy_and_construct;
}
// Counts ally_without_self as an ally type too; CanTarget rules out the fighter itself beforehand.
bool IsForAllies(std::optional<SelectType> type)
{
    return type == enum_select_target_type::ally || type == enum_select_target_type::ally_without_self;
}

} // namespace

void BattleObjectData::Initialize(const battle_baseinformation_struct& information)
{
    YondelObjectData::Initialize();
    object.tag = TagName::BattleCharacter;
    ObjectID = information.battleobjectid;
    PlayerID = information.ownerid;
    Name = information.name;
    Attribute = information.attribute;
    // MaxHp has to be set before SetNowHp, which raises OnChangeHP: a listener that asks for
    // PercentageHP would otherwise divide by the old maximum.
    MaxHp = information.maxhp;
    SetNowHp(information.hp);
}

void BattleObjectData::InitializeKind(yondel::ObjectType type, const battle_baseinformation_struct& information,
    Row<PersonTableData> person, float baseBodyRadius, Row<PersonTableData> costume)
{
    Initialize(information);
    ObjectType = type;
    TeamId = information.teamid;
    Level = information.level;
    IsSummon = information.summons;
    SummonParentObjectId = IsSummon ? information.modelsocket.parentobjectid : 0;
    SvModelScale = information.scale;
    SetPerson(OrEmpty(person), baseBodyRadius, costume);
    // Needs SvModelScale from above: a person of weight 50 at scale 2 weighs 100. A missing row
    // gives the weight of an empty one.
    Weight = SvModelScale * static_cast<float>(OrEmpty(person).weight);
    SwitchSpecialActionId(false);
}

Row<SkillData> BattleObjectData::SetDefaultSkill(std::uint64_t code)
{
    const auto skill = SkillTableHelper::GetSkillData(code);
    // Set before the lookup, so an unknown code leaves a range of 1 and returns null without
    // touching slot 0.
    DefaultSkillTargetRange = 1;
    if (!skill) return nullptr;
    DefaultSkillTargetType = static_cast<SelectType>(skill->selectTargetType);
    // With targetRange 3 and a model scale of 1.5, the range is 4.5 if modelScaleOn is set, else
    // 3.
    DefaultSkillTargetRange = skill->targetRange * (skill->modelScaleOn ? SvModelScale : 1);
    SetUseSkill(0, code, 0);
    return skill;
}

void BattleObjectData::InvokeConditionsAndBarrier(const battle_baseinformation_struct& information)
{
    if (ConditionCtrl) ConditionCtrl->InvokeCondition(information.conditions);
    if (BarrierCtrl) BarrierCtrl->InvokeBarrier(information.barrier);
}

void BattleObjectData::Reset()
{
    m_useSkillList.clear();
    m_useAnotherSkillList.clear();
    ImmobilizedFlag = {};
    DisableSkillFlag = {};
    IsEnable = false;
    Target = nullptr;
    skillObjectID = 1;
    RemoveAllSkillObject();
}

void BattleObjectData::OnDestroy()
{
    YondelObjectData::OnDestroy();
    RemoveAllSkillObject();
}

// The test for 0 matters because monsters have PlayerID 0 and SelfPlayerID also returns 0 when
// there is no manager; without it they would match.
bool BattleObjectData::IsSelf() const { return PlayerID != 0 && PlayerID == BattleManager::SelfPlayerID(); }

bool BattleObjectData::IsEnemy() const
{
    const auto& battle = BattleManager::GetInstance();
    return battle && TeamId != battle->SelfTeamID;
}

bool BattleObjectData::IsNoStamina() const { return Stamina == 0 && !BattleManager::IsNoNeedStaminaBattle(); }

void BattleObjectData::SetNowHp(std::uint32_t hp)
{
    nowHp = hp;
    OnChangeHP();
}

int BattleObjectData::PercentageHP() const
{
    // Equal values, and a maximum of 0, give 100 without a division. Rounding up keeps a fighter
    // with 1 of 1000 HP at 1 percent instead of 0.
    if (nowHp == MaxHp || MaxHp == 0) return 100;
    return TruncateTo<int>(std::ceil(static_cast<float>(nowHp) / static_cast<float>(MaxHp) * 100));
}

bool BattleObjectData::CanTarget(const BattleObjectData* target, std::optional<SelectType> selectType) const
{
    // Only ally_without_self excludes the fighter itself; with plain ally it passes the team check
    // below and may be its own target.
    if (!target || target->IsBone || (target == this && selectType == enum_select_target_type::ally_without_self))
        return false;
    if (IsForAllies(selectType)) return IsFriendTeam(*this, *target);
    // Checked after the ally case has returned, so mimicry hides a fighter from enemies but not
    // from its own team.
    const bool isHidden =
        target->ConditionCtrl && target->ConditionCtrl->IsCondition(enum_battle_condition_type::mimicry);
    return IsForEnemies(selectType) && IsEnemyTeam(*this, *target) && !isHidden;
}

std::uint32_t BattleObjectData::GetTargetableLayerMask(std::optional<SelectType> selectType)
{
    return IsForEnemies(selectType)  ? LayerUtility::Enemy.Mask
           : IsForAllies(selectType) ? LayerUtility::Friend.Mask
                                     : 0;
}

bool BattleObjectData::IsTargetEnemy() const { return IsForEnemies(DefaultSkillTargetType); }
bool BattleObjectData::IsTargetPlayer() const { return IsForAllies(DefaultSkillTargetType); }

Transform* BattleObjectData::TargetBoneTransform() const
{
    if (IsMob()) return mobData->partsIndex == 0 ? nullptr : &CollisionRootTransform();
    if (!baseModelSettings) return nullptr;
    // The bone is looked up on first use and kept in the model settings; while none is found, each
    // call searches again.
    if (!baseModelSettings->effectTargetBone) baseModelSettings->FindEffectTargetBone();
    return baseModelSettings->effectTargetBone ? &baseModelSettings->effectTargetBone->transform : nullptr;
}

Shared<BattleSkillParam> BattleObjectData::GetSkill(std::uint32_t index) const
{
    const auto found = m_useSkillList.find(index);
    return found == m_useSkillList.end() ? nullptr : found->second;
}

std::uint64_t BattleObjectData::GetSkillID(std::uint32_t index) const
{
    const auto slot = GetSkill(index);
    return slot ? slot->NormalId() : 0;
}

std::uint32_t BattleObjectData::GetSkillSlotFromServerId(std::uint64_t skillServerId) const
{
    // Goes through the slots in ascending order, so the lowest slot wins if several contain the
    // skill.
    for (const auto& [index, slot] : m_useSkillList)
        if (slot->ContainSkill(skillServerId)) return index;
    return noSlot;
}

Row<SkillData> BattleObjectData::GetSkillDataFromServerId(std::uint32_t serverSkillId) const
{
    const auto slot = GetSkill(GetSkillSlotFromServerId(serverSkillId));
    // The second ContainSkill is needed because noSlot is 14, an ordinary key of the map: for an
    // unknown id, a filled slot 14 would otherwise supply its own skill.
    return slot && slot->ContainSkill(serverSkillId) ? slot->GetSkillData() : nullptr;
}

Shared<BattleSkillParam> BattleObjectData::GetAnotherSkill(std::uint64_t skillId)
{
    // A reference into the map: the first request inserts an empty entry, which the lines below
    // fill in place.
    auto& skill = m_useAnotherSkillList[skillId];
    if (skill) return skill;
    skill = Shared<BattleSkillParam>::Make();
    skill->UpdateSkillData(*this, skillId);
    skill->OnUseSkill();
    return skill;
}

void BattleObjectData::SetUseSkill(std::uint32_t index, std::uint64_t skillID, std::uint64_t svCoolTime)
{
    // Code 0 leaves the slot as it is; any other code replaces the slot's object with a new one.
    if (skillID == 0) return;
    const auto& slot = m_useSkillList[index] = Shared<BattleSkillParam>::Make();
    slot->UpdateSkillData(*this, skillID);
    slot->SetCoolTime(svCoolTime);
}

void BattleObjectData::SetUseSkillMetamorphose(std::uint32_t index, std::uint64_t skillID, std::uint64_t svCoolTime)
{
    const auto slot = GetSkill(index);
    // A filled slot keeps its object and only changes its skill, so ReturnToDefaultSkill can later
    // work on that same object. An empty slot is filled by SetUseSkill, which ignores code 0.
    if (!slot || skillID == 0) return SetUseSkill(index, skillID, svCoolTime);
    slot->UpdateSkillDataByMetamorphose(*this, skillID);
    slot->SetCoolTime(svCoolTime);
}

void BattleObjectData::UpdateUseSkills(SkillList skills)
{
    // `skills` is a copy, so clearing is harmless even if the caller passed this fighter's own
    // list. Slots missing from it disappear, whereas UpdateUseSkillsMetamorphose leaves them
    // alone.
    m_useSkillList.clear();
    for (const auto& [index, slot] : skills) SetUseSkill(index, slot->NormalId(), 0);
    OnUpdateSkillList();
}

void BattleObjectData::UpdateUseSkillsMetamorphose(const SkillList& skills)
{
    for (const auto& [index, slot] : skills) SetUseSkillMetamorphose(index, slot->NormalId(), 0);
    OnUpdateSkillList();
}

void BattleObjectData::ReturnToDefaultSkill()
{
    for (const auto& [index, slot] : m_useSkillList) slot->ReturnToDefaultSkill();
    OnUpdateSkillList();
}

void BattleObjectData::OnRecvUpdateSkill(const battle_character_skill_struct& skill)
{
    // Visits all slots, as more than one may hold the skill. The second branch keeps the cool time
    // of a slot's default skill up to date while another skill occupies the slot.
    for (const auto& [index, slot] : m_useSkillList) {
        if (slot->ContainSkill(skill.skillcode))
            slot->SetCoolTime(skill.availabletime, skill.skillcooltime);
        else if (slot->DefaultSkill && slot->DefaultSkill->Id == skill.skillcode)
            slot->SetDefaultSkillCoolTime(skill.availabletime, skill.skillcooltime);
    }
}

bool BattleObjectData::IsAttackRemote() const
{
    return StateCtrl && StateCtrl->GetActiveState() == OBJECT_STATE::SP_ATK_REMOTE;
}

std::optional<BattleObjectData::RemoteSkill> BattleObjectData::RemoteAttack() const
{
    if (!IsAttackRemote()) return std::nullopt;
    const auto& use = StateCtrl->ObjectStateSkillCache;
    // In the skill state but without a cached use, the result is present but empty; GetSkillData
    // returns null for this as for no skill at all.
    if (!use) return RemoteSkill{};
    return RemoteSkill{use->ActiveSkill.skill, use->PlayingSkillActionData(), bool(use->SkillActionTarget)};
}

ISkillObject* BattleObjectData::GetSkillObject(std::uint32_t id) const
{
    return HasSkillObject(id) ? skillObjectList.at(id).get() : nullptr;
}

void BattleObjectData::VanishSkillObject(std::uint32_t id)
{
    // Takes the entry out before calling OnVanish, so a callback that removes the same id finds
    // nothing, and the extracted node keeps its share in the object meanwhile. Unknown ids are
    // ignored.
    if (const auto taken = skillObjectList.extract(id)) taken.mapped()->OnVanish();
}

void BattleObjectData::RemoveAllSkillObject()
{
    // The member is emptied first and the loop runs over the old contents, so OnDelete may change
    // the list without upsetting the iteration.
    for (const auto& [id, placed] : std::exchange(skillObjectList, {})) placed->OnDelete();
}

float BattleObjectData::ActualMoveSpeed() const
{
    // Matches the server's pace: a base speed of 3 at a time scale of 2 gives 6.
    return YondelObjectData::ActualMoveSpeed() * BattleManager::TimeScale();
}

std::vector<MOTION_ID> BattleObjectData::GetAllMotionIds() const
{
    return ActionCtrl ? ActionCtrl->GetMotionFromActionList(LOAD_TYPE::BATTLE) : std::vector<MOTION_ID>{};
}

void BattleObjectData::LoadAllMotion()
{
    if (!ActionCtrl) return;
    ActionCtrl->LoadStandardMotion(LOAD_TYPE::BATTLE);
    ActionCtrl->ForceReflectNowMotion();
}

void BattleObjectData::SwitchSpecialActionId(bool enable)
{
    IdleActionID = enable ? ACTION_ID::B_SP_IDLE : ACTION_ID::B_IDLE;
    MoveActionID = RotationActionID = enable ? ACTION_ID::B_SP_RUN : ACTION_ID::B_RUN;
}

void BattleObjectData::SetPlayerLayer()
{
    // The enemy test comes first, so only a yondel of the player's own team gets JammerObject. The
    // layer is chosen once per call and depends on TeamId and SelfTeamID being set by then.
    SetLayer((IsEnemy() ? LayerUtility::Enemy : IsYondel() ? LayerUtility::JammerObject : LayerUtility::Friend).Layer);
}

void BattleObjectData::OnResetModel(MotionController* motionCtrl)
{
    YondelObjectData::OnResetModel(motionCtrl);
    if (baseModelSettings) baseModelSettings->SetPoseControlActive(false);
}

} // namespace yondel
