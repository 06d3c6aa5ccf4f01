#include "battle/battle_object_data.h"

#include "engine/log.h"

namespace yondel {

bool BattleObjectData::IsEnemy() const { NOT_BUILT_YET(false); }
bool BattleObjectData::IsSelf() const { NOT_BUILT_YET(false); }
std::optional<BattleObjectData::Attack> BattleObjectData::RemoteAttack() const { NOT_BUILT_YET(std::nullopt); }
BattleObjectData::SkillList BattleObjectData::GetSkillList() const { NOT_BUILT_YET({}); }
void BattleObjectData::UpdateUseSkills(const SkillList&) { NOT_BUILT_YET(); }
void BattleObjectData::UpdateUseSkillsMetamorphose(const SkillList&) { NOT_BUILT_YET(); }
void BattleObjectData::ReturnToDefaultSkill() { NOT_BUILT_YET(); }

} // namespace yondel
