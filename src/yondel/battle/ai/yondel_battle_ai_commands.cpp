#include "yondel/battle/ai/yondel_battle_ai_commands.h"

#include "engine/log.h"

namespace yondel {

YondelBattleFieldAIOrderInfo::YondelBattleFieldAIOrderInfo(std::string_view) { NOT_BUILT_YET(); }
YondelBattleFieldAIOrderInfo YondelBattleFieldAIOrderInfo::CreateDefualtFreeOrder()
{
    NOT_BUILT_YET(YondelBattleFieldAIOrderInfo());
}
bool YondelBattleAICommands::IsAICharacter(std::uint32_t) const { NOT_BUILT_YET(false); }
void YondelBattleAICommands::MoveAIToPool(std::uint32_t) { NOT_BUILT_YET(); }
std::shared_ptr<YondelBattleFieldCharacterBase> YondelBattleAICommands::PickOneCharacter(std::uint32_t)
{
    NOT_BUILT_YET(nullptr);
}
void YondelBattleAICommands::StopAI() { NOT_BUILT_YET(); }
void YondelBattleAICommands::OnUpdateAI(const T2C_yondelbattle_update_ai&) { NOT_BUILT_YET(); }
void YondelBattleAICommands::OnSkillUse(const T2C_yondelbattle_aicommand_skill_use&) { NOT_BUILT_YET(); }
void YondelBattleAICommands::OnSkillUseCount(const T2C_yondelbattle_aicommand_skill_use_count&) { NOT_BUILT_YET(); }
void YondelBattleAICommands::OnLuaOrder(const T2C_yondelbattle_lua_order&) { NOT_BUILT_YET(); }
void YondelBattleAICommands::OnUpdateAITargetHate() { NOT_BUILT_YET(); }

} // namespace yondel
