/*
 * Fills the data of a scene actor from the table row of a player character, a yondel or an NPC.
 * The three initializers share InitializeAs, which sets the common movement defaults, and then add
 * what their own row provides. SetMoveStyle later switches between walking and running.
 */
#include "story/event_scenes/event_character_data.h"
#include "masterdata/database_asset.h"

namespace yondel {

constexpr std::uint32_t walkAction = 10, runAction = 50;

void EventCharacterData::InitializeAs(Row<PersonTableData> personData, float radius, float speed)
{
    Initialize();
    person = personData;
    if (person) SetPerson(*person, radius);
    MoveSpeed = speed;
    IdleActionID = 0;
    MoveActionID = runAction;
    RotationActionID = walkAction;
    IsGravityNeglect = true;
}

void EventCharacterData::InitializePlayer(Row<CharacterData> character)
{
    const CharacterData& row = OrEmpty(character);
    InitializeAs(row.personData, row.radiusPhysique, row.fieldMoveSpeed);
    charaData = character;
    Name = row.name;
    Gender = static_cast<std::uint32_t>(row.gender);
}

void EventCharacterData::InitializeYondel(Row<YondelTableData> yondel, std::uint32_t level)
{
    const YondelTableData& row = OrEmpty(yondel);
    // The speed depends on the level and so comes from the level's row, not from the yondel's own.
    InitializeAs(row.personData, row.radiusPhysique,
        OrEmpty(DatabaseAsset::GetInstance().GetYondelLevelData(level)).fieldMoveSpeed);
    ModelScale = 1;
    UseFineAction = false;
}

void EventCharacterData::InitializeNpc(Row<FieldNpcData> npc)
{
    const FieldNpcData& row = OrEmpty(npc);
    InitializeAs(row.personData, row.bodyRadius, row.moveSpeed);
    Name = row.name;
    isNpc = true;
}

void EventCharacterData::SetMoveStyle(bool run)
{
    MoveActionID = run ? runAction : walkAction;
    // Needs all three: running, an actor set up by InitializeNpc, and a person row that allows it.
    UseFineAction = run && isNpc && OrEmpty(person).useFineAction;
}

} // namespace yondel
