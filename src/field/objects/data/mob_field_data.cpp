/*
 * Keeps a roaming monster's battle data, its chase timer and its way in and out of the pool. An
 * emotion with a target starts the chase, OnUpdate counts it down, and SetChaseMode switches the
 * timer and the move actions together so that they can't disagree.
 */
#include "field/objects/data/mob_field_data.h"

#include "battle/conditions/condition_controller.h"
#include "characters/models/actions/action_controller.h"
#include "characters/models/materials/character_material_color_controller.h"
#include "characters/models/rig/character_model_switch_controller.h"
#include "characters/models/rig/range_switch_model_controller.h"
#include "field/objects/states/object_state_controller.h"
#include "masterdata/database_asset.h"
#include "masterdata/helpers/character_table_helper.h"

#include "engine/scene.h"

namespace yondel {

void MobFieldData::Initialize(const blockobject_struct& info)
{
    BlockNpcFieldData::Initialize(info);
    charaData = CharacterTableHelper::GetCharacterData(OrEmpty(PersonData()).characterCode);
    // A monster without arguments has no battle data.
    battleData = info.eventarg.empty()
                     ? nullptr
                     : DatabaseAsset::GetInstance().GetBattleData(static_cast<std::uint32_t>(info.eventarg[0]));
    // Must be set before SetChaseMode(false), which copies it into the move and rotation actions.
    DefaultMoveAction = ACTION_ID::F_WALK;
    SetChaseMode(false);
}

void MobFieldData::OnRecvEmotion(std::uint32_t emotioncode, std::uint32_t subtargetobjectid)
{
    // Another targeted emotion during a chase starts the time again from its full length.
    if (subtargetobjectid != 0) SetChaseMode(true);
    FieldObjectData::OnRecvEmotion(emotioncode, subtargetobjectid);
}

void MobFieldData::SetChaseMode(bool on)
{
    ActiveChaseTime = on ? std::optional(OrEmpty(npcData).chaseTime) : std::nullopt;
    MoveActionID = RotationActionID = on ? ACTION_ID::F_RUN : DefaultMoveAction;
}

void MobFieldData::OnUpdate()
{
    if (!IsEnable || !ActiveChaseTime) return;
    *ActiveChaseTime -= object.GetScene().time.delta;
    // With a chase time of 5, the monster walks again at the first update that brings the total
    // past 5 seconds.
    if (*ActiveChaseTime < 0) SetChaseMode(false);
}

void MobFieldData::OnRecycleState()
{
    if (ConditionCtrl) ConditionCtrl->OnRecycleState();
    if (RangeSwithModelCtrl) RangeSwithModelCtrl->OnRecycleState();
    if (ModelSwitchCtrl) ModelSwitchCtrl->OnRecycleState();
    if (ActionCtrl) ActionCtrl->OnRecycleState();
    IsInPool = true;
}

// Also restarts the state and color controllers, which OnRecycleState leaves alone, and makes the
// monster visible.
void MobFieldData::Restart()
{
    IsInPool = false;
    if (StateCtrl) StateCtrl->Restart();
    if (ActionCtrl) ActionCtrl->Restart();
    if (ConditionCtrl) ConditionCtrl->Restart();
    if (RangeSwithModelCtrl) RangeSwithModelCtrl->Restart();
    if (ColorCtrl) ColorCtrl->Restart();
    SetVisible(true);
}

} // namespace yondel
