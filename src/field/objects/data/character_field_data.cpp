/*
 * Gives characters their speed, gender, body size, actions and motions. Derived classes call
 * TakeBlockObject for the server's data and Display for the row in the master data; Display passes
 * a row it has found to SetCharaData.
 */
#include "field/objects/data/character_field_data.h"

#include "characters/models/actions/action_controller.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "field/objects/data/displayed_character.h"

#include "engine/transform.h"

namespace yondel {

Row<PersonTableData> CharacterFieldData::PersonData() const { return OrEmpty(charaData).personData; }

void CharacterFieldData::LoadAllMotion()
{
    if (!ActionCtrl) return;
    ActionCtrl->LoadStandardMotion(LOAD_TYPE::FIELD_PLAYER);
    // Comes after loading, so that the current motion is applied from the loaded set.
    ActionCtrl->ForceReflectNowMotion();
}

std::vector<MOTION_ID> CharacterFieldData::GetAllMotionIds() const
{
    return ActionCtrl ? ActionCtrl->GetMotionFromActionList(LOAD_TYPE::FIELD_PLAYER) : std::vector<MOTION_ID>();
}

// `characterData` must not be null. It is stored first because PersonData reads it.
void CharacterFieldData::SetCharaData(Row<CharacterData> characterData, std::uint64_t costumeCode)
{
    charaData = characterData;
    MoveSpeed = charaData->fieldMoveSpeed;
    Gender = static_cast<std::uint32_t>(charaData->gender);
    SetPerson(OrEmpty(PersonData()), charaData->radiusPhysique, CostumePerson(costumeCode));
}

void CharacterFieldData::TakeBlockObject(const blockobject_struct& blockObject)
{
    BlockObject = blockObject;
    Name = BaseInfo().name;
    SvModelScale = BaseInfo().scale.x;
    UseRunningActions();
}

void CharacterFieldData::UseRunningActions()
{
    IdleActionID = ACTION_ID::F_IDLE;
    MoveActionID = ACTION_ID::F_RUN;
    // Turning on the spot uses the walk even though moving uses the run.
    RotationActionID = ACTION_ID::F_WALK;
}

void CharacterFieldData::Display(const DisplayedCharacter& character)
{
    // For an unknown character, the speed, gender and body size set earlier remain.
    if (const auto data = character.Data())
        SetCharaData(data, character.CostumeCode());
    else
        Log(LogKind::Warning, Format("object {0} shows the unknown character {1}", ObjectID, character.code));
}

void CharacterFieldData::ShowAvatarChange(std::uint64_t itemCode)
{
    if (itemCode == 0) return;
    EffectRootController::CreateOneShotUIEffect(
        {.id = EffectID::UseChangeAvaterItem}, EffectLoadNotification(*this, [this](EffectController* effect) {
            // The effect is placed when its loading is reported, at the position the character has
            // by then; it may be null.
            if (effect) effect->transform.SetPosition(Position());
        }));
}

} // namespace yondel
