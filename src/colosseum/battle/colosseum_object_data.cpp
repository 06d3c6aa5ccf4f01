/*
 * Turns a character row, the server's record and a deck slot into a colosseum character, and keeps
 * its skills, opacity and facing. Setup has to run before HasFreeArea gives a useful answer, since
 * it stores the record that both the skill and the area code read. The team and object ids must
 * already be set when Setup starts, because it hands them on to the base class.
 */
#include "colosseum/battle/colosseum_object_data.h"

#include "characters/models/materials/character_material_color_controller.h"
#include "colosseum/hud/head_ups.h"
#include "core/names.h"
#include "core/settings/game_settings_helper.h"
#include "field/objects/states/object_state_controller.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/skill_table_helper.h"

#include <set>

namespace yondel {

ColosseumObjectData::ColosseumObjectData() = default;

void ColosseumObjectData::Setup(Row<CharacterData> character, const colosseum_characterinformation_struct& record,
    const colosseum_use_team_struct& slot)
{
    charaData = character;
    ColosseumCharacterData = record;
    const std::string name = record.name.empty() ? std::string(character->name) : record.name;
    // The same HP serves as current and maximum, so a character starts at full health.
    InitializeKind(ObjectType::Player,
        {.battleobjectid = ObjectID, .teamid = TeamId, .name = name, .hp = record.hp, .maxhp = record.hp, .scale = 1},
        character->personData, character->radiusPhysique);
    // The level is worked out from the total experience in the record, along the curve that the
    // row's expCode names.
    Level = OrEmpty(
        CharacterExpTableHelper::GetCharacterLevelParamByNowTotalExp(character->expCode, record.level.expericence))
                .level;
    MoveSpeed = character->moveSpeed;
    Gender = static_cast<std::uint32_t>(character->gender);
    CardSlotId = slot.slot_id;
    // Clamped before the cast: a cost of -1 would otherwise become 4294967295.
    ElixirCost = static_cast<std::uint32_t>(std::max(slot.cost, 0));
    IsGravityNeglect = true;
    SkillSetting();
    SetPlayerLayer();
    SetConfirm(false);
}

void ColosseumObjectData::SkillSetting()
{
    const std::uint64_t defaultSkill = OrEmpty(charaData->skill).defaultSkillCode;
    SetDefaultSkill(defaultSkill);
    // Starting with 0 and the default skill makes empty entries and repeats fail to insert. With
    // default 7 and active skills 7, 0, 9, 9, 12, skill 9 gets the first active slot and 12 the
    // next, without gaps, provided the table knows both.
    std::set<std::uint64_t> taken{0, defaultSkill};
    std::uint32_t slot = firstActiveSlot;
    for (const std::uint64_t code : ColosseumCharacterData.activeskill)
        if (SkillTableHelper::GetSkillData(code) && taken.insert(code).second) SetUseSkill(slot++, code, 0);
}

void ColosseumObjectData::SetPlayerLayer() { SetLayer(LayerUtility::MyCharacter.Layer); }

void ColosseumObjectData::SetConfirm(bool confirmed)
{
    constexpr float speed = 2;
    isConfirm = confirmed;
    // Without a colour controller only the flag changes.
    if (ColorCtrl)
        ColorCtrl->SetAlpha(
            confirmed ? 1 : GameSettingsHelper::Read_Num<float>("COLOSSEUM_STANDBY_ALPHA", 0, "0"), speed);
}

bool ColosseumObjectData::HasFreeArea() const
{
    constexpr std::uint32_t freeArea = 504;
    return std::ranges::any_of(ColosseumCharacterData.passiveskill, [](std::uint32_t code) {
        return code != 0 && static_cast<std::uint32_t>(
                                OrEmpty(PassiveSkillTableHelper::GetPassiveSkillData(code)).effectType) == freeArea;
    });
}

void ColosseumObjectData::Place(Vec3 position, float direction)
{
    transform.SetPosition(position);
    transform.SetRotation(TurnAbout(upAxis, direction));
    // The state controller keeps an angle of its own, so it gets the same one as the transform.
    StateCtrl->SetFreeRotateAngle(direction);
}

} // namespace yondel
