/*
 * Turns the server's data about other players and avatar NPCs into field objects, and keeps their
 * look, state and emotions up to date. Both Initialize methods first fill the base and
 * BlockObject, then apply the state, then look up the character to display. Later changes of
 * appearance go through OnUpdateAvatar, and emotions may wait in a routine until the walk is over.
 */
#include "field/objects/data/another_player_field_data.h"

#include "characters/models/field/field_player_characters.h"
#include "core/object_helpers.h"
#include "field/objects/data/displayed_character.h"
#include "field/objects/field_manager.h"
#include "field/objects/remote_object_controller.h"
#include "field/objects/states/object_state_controller.h"

namespace yondel {

void RemoteCharacterFieldData::SetBlockObjectState(std::uint32_t state)
{
    using State = enum_blockobjectstate_type::type;
    // Stored even without a StateCtrl, so the state isn't lost when there is nothing to animate
    // yet.
    BlockObject.state = state;
    if (!StateCtrl) return;
    // Relies on the battle states being consecutive in the enum. States outside this range, other
    // than normal and drama, leave the current animation as it is.
    if (state >= State::battle_ready && state <= State::battle_sos_level3)
        StateCtrl->ForceChangeState(OBJECT_STATE::REPEAT_SWING);
    if (state == State::normal || state == State::drama) StateCtrl->ForceChangeState(OBJECT_STATE::IDLE);
}

void AnotherPlayerFieldData::Initialize(const field_another_playerinformation_struct& info)
{
    FieldObjectData::Initialize(info.displayinfo.blockobject.baseinformatin);
    playerInfo = info;
    TakeBlockObject(info.displayinfo.blockobject);
    if (const auto& field = FieldManager::GetInstance()) {
        // A state kept for this object under its ID is newer than the one in `info`. It must be
        // applied after TakeBlockObject, which overwrites BlockObject, and extract removes it so
        // that it is used only once.
        if (const auto newer = field->UnusedNewStateList.extract(ObjectID)) {
            BlockObject.state = newer.mapped().newstate;
            BlockObject.state_target_objectid = newer.mapped().statetarget;
        }
    }
    SetBlockObjectState(BlockObject.state);
    Display(DisplayedCharacter(info.displayinfo.displayercharacter));
}

// Avatar NPCs don't override this, so a costume never changes their heights.
Row<PersonTableData> AnotherPlayerFieldData::CostumePerson(std::uint64_t code) const { return PersonOfCostume(code); }

void AnotherPlayerFieldData::OnUpdateAvatar(const characterinformation_struct& characterInfo, std::uint64_t itemcode)
{
    playerInfo.displayinfo.displayercharacter = characterInfo;
    Display(DisplayedCharacter(characterInfo));
    ClearAttachedEffect();
    // The builder works from playerInfo, so the new appearance must be stored there first.
    FieldAnotherPlayerCharacter builder(playerInfo);
    builder.RemakePlayerCharacter(*this);
    FacePatternPersonCode = builder.FacePatternPersonCode();
    ShowAvatarChange(itemcode);
}

bool AnotherPlayerFieldData::IsStanding() const
{
    return !RemoteCtrl || (RemoteCtrl->isArrived() && !RemoteCtrl->angleAfterMovement);
}

void AnotherPlayerFieldData::OnRecvEmotion(std::uint32_t emotioncode, std::uint32_t subtargetobjectid)
{
    // An inactive object passes the emotion on at once instead of starting a routine.
    if (IsStanding() || !object.Active()) return FieldObjectData::OnRecvEmotion(emotioncode, subtargetobjectid);
    StartRoutine(ShowEmotionAfterWalk(emotioncode, subtargetobjectid));
}

Routine AnotherPlayerFieldData::ShowEmotionAfterWalk(std::uint32_t emotioncode, std::uint32_t subtargetobjectid)
{
    constexpr float longestDelay = 2; // a player who still walks then has gone on after the emotion
    // A player who stands after 1.5 seconds shows the emotion then; if the wait runs out after 2
    // seconds, the emotion is dropped.
    if (co_await WaitAtMost(longestDelay, [this] { return IsStanding(); }))
        FieldObjectData::OnRecvEmotion(emotioncode, subtargetobjectid);
}

void AvatarNpcFieldData::Initialize(const block_avatar_object_struct& info)
{
    FieldObjectData::Initialize(info.base_info.baseinformatin);
    TakeBlockObject(info.base_info);
    SetBlockObjectState(BlockObject.state);
    Display({BaseInfo().code, info.avatar});
}

} // namespace yondel
