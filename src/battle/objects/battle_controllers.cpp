/*
 * Ties a fighter's state and head attention to the running battle: it chooses a dead start,
 * requests removal once the dead state ends and supplies the battle's fighters as things to look
 * at.
 */
#include "battle/objects/battle_controllers.h"

#include "battle/battle_manager.h"
#include "battle/battle_object_data.h"

namespace yondel {

void BattleObjectStateController::PostStart()
{
    const auto* fighter = dynamic_cast<BattleObjectData*>(objectData.Get());
    // Zero HP counts only for a player's fighter that isn't a yondel part; the others start dead
    // only if the server's death has already arrived.
    if (isRecvServerDead || (fighter && fighter->IsPlayer() && !fighter->IsYondelParts() && fighter->NowHp() == 0))
        RequestState(OBJECT_STATE::DEAD, DeadExtend{.isInitializeDead = true});
    // FirstState may hold an entrance such as ADVENT, which must not follow a confirmed death.
    if (isRecvServerDead) FirstState.reset();
    ObjectStateController::PostStart();
}

void BattleObjectStateController::OnFinishOfDeadState()
{
    if (const auto& battle = BattleManager::GetInstance()) battle->RequestDestoryCharacter(objectData->ObjectID);
}

void BattleCharacterAttentionController::OnCreate()
{
    objectAttention.DistLimit = 20;
    objectAttentionMovePointRate = 1.2f;
    const auto& battle = BattleManager::GetInstance();
    if (!battle) return;
    battle->OnAddObject.Add<&CharacterAttentionController::AddObject>(*this);
    battle->OnDeleteObject.Add<&CharacterAttentionController::RemoveObject>(*this);
}

void BattleCharacterAttentionController::ListUpdate()
{
    if (const auto& battle = BattleManager::GetInstance())
        for (BattleObjectData* fighter : battle->Characters()) AddObject(*fighter);
}

} // namespace yondel
