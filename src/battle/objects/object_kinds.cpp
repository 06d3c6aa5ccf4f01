/*
 * Fills the battle data of heroes, monsters, gimmicks, yondels and their parts from the battle's
 * structs and the master data rows. Each Initialize stores its row first, because stats, skills
 * and later getters read from it. Heroes, monsters and gimmicks apply their conditions and barrier
 * as the last step, when the other values are in place. Heroes also pass frame time and the end of
 * an application pause on to their skill slots. Monsters can be pooled: OnRecycleState puts one to
 * rest and Restart wakes it.
 */
#include "battle/objects/object_kinds.h"

#include "battle/battle_manager.h"
#include "battle/conditions/barrier_controller.h"
#include "battle/conditions/condition_controller.h"
#include "battle/skills/battle_skill_param.h"
#include "characters/models/actions/action_controller.h"
#include "characters/models/build_model_data.h"
#include "characters/models/materials/character_material_color_controller.h"
#include "field/objects/states/object_state_controller.h"
#include "masterdata/database_asset.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/data_utility.h"
#include "masterdata/helpers/mob_table_helper.h"
#include "masterdata/helpers/person_table_helper.h"
#include "masterdata/helpers/skill_table_helper.h"
#include "net/network_manager.h"
#include "net/vectors.h"
#include "ui/widget/ui_text_analysis.h"

#include "engine/scene.h"
#include "yondel/parts/yondel_parts_controller.h"

namespace yondel {
namespace {

// An index past the end of the row's list counts as 0 instead of reading outside it.
template <class Values> float ValueAt(const Values& values, MOB_STATUS index)
{
    const auto at = static_cast<std::size_t>(index);
    return at < values.size() ? static_cast<float>(values[at]) : 0;
}

/// The PersonTable row of the costume that the hero wears, or of the character whose look they have; null without
/// either.
Row<PersonTableData> CostumeOf(const std::vector<std::uint64_t>& avatar)
{
    // The costume is the sixth entry of the avatar list; a shorter list means no costume.
    constexpr std::size_t costume = 5;
    return avatar.size() > costume ? PersonTableHelper::GetPersonDataByCostumeCode(avatar[costume]) : nullptr;
}

} // namespace

void PlayerBattleData::Initialize(const battle_characterinformation_struct& playerInfo)
{
    const characterinformation_struct& character = playerInfo.characterinfo;
    const auto gender = character.avatar.empty() ? 0 : static_cast<std::uint32_t>(character.avatar.front());
    // This copy must be made before SetActiveSkills runs, which takes the skills from it and not
    // from the argument.
    PlayerInformation = playerInfo;
    // The avatar's first entry selects the row together with the code, with 0 for an empty avatar.
    // The Gender field is then taken from the row that was found.
    charaData = CharacterTableHelper::GetCharacterData(character.code, gender);
    const CharacterData& row = OrEmpty(charaData);
    InitializeKind(ObjectType::Player, playerInfo.baseinformation, row.personData, row.radiusPhysique,
        CostumeOf(character.avatar));
    // A hero without a name of their own gets the row's name. The check for text commands comes
    // afterwards, so it covers both sources.
    Name = character.name.empty() ? std::string(row.name) : character.name;
    if (TextAnalysis::IsContainAnalysisCommandChars(Name)) Name = UITextAnalysis::Analysis(Name);
    Level = character.level.level;
    MoveSpeed = row.moveSpeed;
    Gender = static_cast<std::uint32_t>(row.gender);
    ElementAttribute = static_cast<ATTRIBUTE>(row.attribute);
    HeightType = row.heightType;
    Stamina = playerInfo.stamina;
    SetDefaultSkill(playerInfo.defaultskill.skillcode);
    SetActiveSkills();
    InvokeConditionsAndBarrier(playerInfo.baseinformation);
}

void PlayerBattleData::SetActiveSkills()
{
    // Starting with the default skill keeps it from taking an active slot as well.
    std::set<std::uint64_t> taken{PlayerInformation.defaultskill.skillcode};
    std::uint32_t slot = firstActiveSlot;
    for (const battle_character_skill_struct& skill : PlayerInformation.activeskill)
        if (SkillTableHelper::GetSkillData(skill.skillcode) && taken.insert(skill.skillcode).second)
            SetUseSkill(slot++, skill.skillcode, skill.availabletime);
}

std::vector<Row<SkillData>> PlayerBattleData::GetPlayerUseSkill() const
{
    std::vector<Row<SkillData>> skills;
    for (const auto& [index, slot] : GetSkillList()) skills.push_back(slot->GetSkillData());
    return skills;
}

bool PlayerBattleData::IsSelfMob() const
{
    // True for this player's own hero when the code of its character row belongs to the monster
    // range of item codes.
    return IsSelf() && DataUtility::ToCodeToken(OrEmpty(charaData).code) == enum_item_code_token::monster;
}

void PlayerBattleData::OnBattleUpdate()
{
    // Cooldowns follow the speed of the battle: at time scale 2, a frame of 0.1 seconds counts as
    // 0.2.
    const float seconds = object.GetScene().time.delta * BattleManager::TimeScale();
    for (const auto& [index, slot] : GetSkillList()) slot->UpdateCoolTime(seconds);
}

void PlayerBattleData::OnEnable()
{
    // OnDisable removes this handler again, so the network manager doesn't call an object that is
    // disabled. Both methods do nothing if there is no manager.
    if (const auto& network = NetworkManager::GetInstance())
        network->OnApplicationPauseRelease.Add<&PlayerBattleData::OnApplicationPauseRelease>(*this);
}

void PlayerBattleData::OnDisable()
{
    if (const auto& network = NetworkManager::GetInstance()) network->OnApplicationPauseRelease.RemoveAll(*this);
}

void PlayerBattleData::OnApplicationPauseRelease()
{
    for (const auto& [index, slot] : GetSkillList()) slot->OnApplicationPauseRelease();
}

void MobBattleData::Initialize(Row<MobData> mob, const battle_monster_struct& monster)
{
    // CalcStatus reads this row without a check, so it is set before the stats are computed. `mob`
    // must not be null.
    mobData = mob;
    InitializeKind(ObjectType::Mob, monster.baseinformation, mob->personData, mob->bodyRadius);
    Name = mob->name;
    PlayerID = 0;
    MoveSpeed = mob->moveSpeed;
    ElementAttribute = static_cast<ATTRIBUTE>(mob->attribute);
    HeightType = mob->heightType;
    IsBone = mob->mobType == MOB_TYPE::BONE;
    const auto variation = BuildModelData::ConvModelCodeToModelVariation(OrEmpty(mob->personData).defaultAllModel);
    // Variations count from 0 and rarities from 1, so variation 0 looks up rarity 1.
    charaData = CharacterTableHelper::GetBaseCharacterDataByRarity(mob->baseCharacterCode, variation + 1);
    // The extra rate of 1 leaves only the growth by level in these four stats.
    Attack = CalcStatus(MOB_STATUS::ATK, 1);
    Defense = CalcStatus(MOB_STATUS::DEF, 1);
    MagicAttack = CalcStatus(MOB_STATUS::MATK, 1);
    MagicDefense = CalcStatus(MOB_STATUS::MDEF, 1);
    std::uint32_t slot = 0;
    // Slots follow the order of the row from 0 on; unlike for heroes, unknown or repeated skills
    // are not filtered out here.
    for (const auto& skill : mob->skilSlot) SetUseSkill(slot++, skill.id, 0);
    InvokeConditionsAndBarrier(monster.baseinformation);
}

float MobBattleData::BuildUpRate(MOB_STATUS index) const
{
    // Growth is compounded per level above the first: a rate of 1.1 at level 3 gives 1.1 * 1.1 =
    // 1.21. Levels 0 and 1 return 1 early, so the exponent is at least 1 below.
    return Level <= 1 ? 1 : std::pow(ValueAt(mobData->buildUpStatus, index), static_cast<float>(Level - 1));
}

float MobBattleData::CalcStatus(MOB_STATUS index, float builduprate) const
{
    // A base of 100 with `builduprate` 1 and the growth of 1.21 gives 121.
    return ValueAt(mobData->status, index) * builduprate * BuildUpRate(index);
}

std::uint32_t MobBattleData::DeathEffectId() const
{
    return OrEmpty(mobData).isDeathActing ? mobData->deathEffectId : 0;
}

void MobBattleData::OnRecycleState()
{
    // Controllers may be absent, hence the checks. Conditions and barrier are reset only here;
    // Restart doesn't touch them, and Initialize is what applies new ones.
    IsInPool = true;
    RemoveAllSkillObject();
    if (StateCtrl) StateCtrl->OnRecycleState();
    if (ConditionCtrl) ConditionCtrl->OnRecycleState();
    if (BarrierCtrl) BarrierCtrl->OnRecycleState();
    if (ActionCtrl) ActionCtrl->OnRecycleState();
    ClearAttachedEffect();
}

void MobBattleData::Restart()
{
    IsInPool = false;
    if (StateCtrl) StateCtrl->Restart();
    if (ActionCtrl) ActionCtrl->Restart();
    if (ColorCtrl) ColorCtrl->Restart();
    // Shown last, after the state, action and colour have been restarted.
    SetVisible(true);
}

void GimmickBattleData::Initialize(Row<masterdata::GimmickData> gimmick, const battle_gimmick_struct& info)
{
    GimmickData = gimmick;
    InitializeKind(ObjectType::Gimmick, info.baseinformation, gimmick->personData, gimmick->bodyRadius);
    Name = gimmick->name;
    Level = 1;
    PlayerID = 0;
    HeightType = gimmick->heightType;
    // Looked up for level 1, the level that is set above for gimmicks.
    GimmickCoefficientData = GimmickTableHelper::GetGimmickCoefficientData(gimmick->mobCoefficientTableCode, 1);
    InvokeConditionsAndBarrier(info.baseinformation);
}

float GimmickBattleData::CalcStatus(MOB_STATUS index) const
{
    // The coefficient scales only the growth part, and the base is added to it: growth 50,
    // coefficient 2 and base 100 give 200. Without a coefficient row the factor is 1.
    return ValueAt(GimmickData->buildUpStatus, index) * BuildUpRate() + ValueAt(GimmickData->status, index);
}

std::uint32_t GimmickBattleData::DeathEffectId() const
{
    // Without a row the check on the empty one fails, so the pointer isn't followed.
    return OrEmpty(GimmickData).isDeathActing ? GimmickData->deathEffectId : 0;
}

void YondelPartsBattleData::OnAttackAction(YondelObjectData& target)
{
    if (auto* position = object.Get<YondelPartsController>()) position->OnAttackAction(&target.object);
}

void YondelPartsBattleData::Initialize(
    const battle_yondel_part_struct& partsStruct, Row<masterdata::YondelPartsData> data)
{
    // Parts don't go through InitializeKind, so the type, ids and team are copied one by one
    // below.
    YondelObjectData::Initialize();
    ObjectType = ObjectType::YondelParts;
    ObjectID = partsStruct.baseinformation.battleobjectid;
    PlayerID = partsStruct.baseinformation.ownerid;
    TeamId = partsStruct.baseinformation.teamid;
    YondelPartsData = data;
    Serial = partsStruct.equip.serial;
    BoneName = partsStruct.equip.grid.bone;
    PositionOnBone = s3cVector(partsStruct.equip.grid.position);
    direction = s4cQuaternion(partsStruct.equip.grid.direction);
    SwitchSpecialActionId(false);
    SetDefaultSkill(data->extensionSkill1);
}

void YondelBattleData::Initialize(Row<YondelTableData> body, const battle_yondel_struct& info)
{
    // The movement speed and the default skill come from the row for the yondel's level, while
    // name and size come from its body row.
    const YondelLevelTableData& level = OrEmpty(DatabaseAsset::GetInstance().GetYondelLevelData(info.level));
    yondelTableData = body;
    InitializeKind(ObjectType::Yondel, info.baseinformation, body->personData, body->radiusPhysique);
    Name = body->name;
    Level = info.level;
    MoveSpeed = level.moveSpeed;
    SetDefaultSkill(level.normalSkill1);
    DefaultSkillTargetType.reset(); // so that the player can't send a yondel to a target
}

float YondelBattleData::TransparentCameraHeight() const
{
    // The height follows the model's scale: 10 at scale 1.5 gives 15.
    // BattleTransmissionObjectController halves it for its box.
    return OrEmpty(yondelTableData).transparentHeight * SvModelScale;
}

float YondelBattleData::TransparentCameraBodyRadius() const
{
    return OrEmpty(yondelTableData).transparentRadiusPhysique * SvModelScale;
}

} // namespace yondel
