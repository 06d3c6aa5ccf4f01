#include "yondel/battle/ai/yondel_battle_ai_base.h"

#include "engine/log.h"

namespace yondel {

void YondelBattleAIBase::AttachCharacter(YondelBattleFieldCharacterBase&, NavAgent&) { NOT_BUILT_YET(); }
void YondelBattleAIBase::RequestInitializeFireControl() { NOT_BUILT_YET(); }
void YondelBattleAIBase::StopAI() { NOT_BUILT_YET(); }
void YondelBattleAIBase::AnalyseTargetHate() { NOT_BUILT_YET(); }
void YondelBattleAIBase::ClearHateMap() { NOT_BUILT_YET(); }

} // namespace yondel
