/*
 * Sets up an NPC or monster from the server's data, then completes it from its table row.
 */
#include "field/objects/data/block_npc_field_data.h"

#include "characters/models/actions/action_id.h"
#include "masterdata/helpers/person_table_helper.h"

namespace yondel {

Row<PersonTableData> BlockNpcFieldData::PersonData() const { return OrEmpty(npcData).personData; }

void BlockNpcFieldData::Initialize(const blockobject_struct& info)
{
    FieldObjectData::Initialize(info.baseinformatin);
    BlockObject = info;
    SvModelScale = BaseInfo().scale.x;
    TeamId = 2;
    IdleActionID = info.idlemotionid;
    MoveActionID = RotationActionID = ACTION_ID::F_WALK;
    npcData = FieldNpcTableHelper::GetFieldNpcData(BaseInfo().code);
    // Without a row, the object keeps the server's scale and the actions set above, but gets no
    // name, speed or body size here.
    if (!npcData) return;
    Name = npcData->name;
    MoveSpeed = npcData->moveSpeed;
    IsGravityNeglect = npcData->gravityNeglect;
    // Needs SvModelScale from above: a table scale of 2 and a server scale of 1.5 give 3.
    DistantModelFxScale = npcData->distantModelScale * SvModelScale;
    SetPerson(OrEmpty(PersonData()), npcData->bodyRadius, Costume());
}

} // namespace yondel
