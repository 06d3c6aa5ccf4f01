/*
 * Holds the player's own character, the information last received about it, and their yondel's
 * values. New information is stored in PlayerInfo first and then displayed, since the accessors
 * for the appearance read it from there. Each update works out the fall velocity and gives touched
 * characters their colliders back. The weapons follow the player's choice of which to show, except
 * during an emotion, when both appear until the state leaves REACTION.
 */
#include "field/objects/data/self_player_field_data.h"

#include "battle/formations/battle_power_utility.h"
#include "characters/models/field/field_player_characters.h"
#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "field/effects/attached/effect_transform_controller.h"
#include "field/effects/attached/equipment_effect_controller.h"
#include "field/field_scene.h"
#include "field/map/block_manager.h"
#include "field/objects/data/displayed_character.h"
#include "field/objects/ground.h"
#include "field/objects/states/object_state_controller.h"
#include "field/presentation/weapon_controller.h"
#include "masterdata/database_asset.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/data_utility.h"
#include "modes/enigma_model.h"
#include "player/user_info_model.h"
#include "yondel/facilities/yondel_facility_install_model.h"

#include "engine/physics/mover.h"

namespace yondel {
namespace {

bool IsMonsterCode(std::uint64_t code) { return DataUtility::ToCodeToken(code) == enum_item_code_token::monster; }

void EnableCollider(const Ref<FieldObjectData>& data, bool enable)
{
    if (data && data->CharacterCtrl) data->CharacterCtrl->SetEnabled(enable);
}

} // namespace

void SelfPlayerFieldData::Initialize(const field_self_playerinformation_struct& info)
{
    // Set directly, so a following SetVisible(true) finds no change and does nothing.
    IsVisible = true;
    FieldObjectData::Initialize(info.displayinfo.blockobject.baseinformatin);
    UpdateInformation(info);
    if (StateCtrl)
        StateCtrl->OnChangeState.Add(*this, [this](auto&, OBJECT_STATE state, const auto&) { OnChangeState(state); });
}

void SelfPlayerFieldData::UpdateInformation(const field_self_playerinformation_struct& info)
{
    // Must come before Display, because Shown() reads the appearance from PlayerInfo.
    PlayerInfo = info;
    TakeBlockObject(info.displayinfo.blockobject);
    Display(DisplayedCharacter(Shown()));
}

/// Gives all characters the same collider radius, so that the player fits through the same gaps with any of them.
void SelfPlayerFieldData::SetCharaData(Row<CharacterData> characterData, std::uint64_t costumeCode)
{
    // The base runs first, so that the fixed sizes below replace the ones it sets. Only monsters
    // get a fixed height as well.
    CharacterFieldData::SetCharaData(characterData, costumeCode);
    if (IsMonsterCode(charaData->baseCharacterCode)) ColliderHeight = GameSettingsHelper::FieldCharacterHeightPhysique;
    BaseBodyRadius = GameSettingsHelper::FieldCharacterRadiusPhysique;
    // The server's scale still counts: at a scale of 2 the radius is twice the common one.
    BodyRadius = BaseBodyRadius * SvModelScale;
}

Row<PersonTableData> SelfPlayerFieldData::CostumePerson(std::uint64_t code) const
{
    return IsMonsterCode(code) ? OrEmpty(CharacterTableHelper::GetCharacterData(code)).personData
                               : PersonOfCostume(code);
}

void SelfPlayerFieldData::SetBlock(std::uint32_t blockId)
{
    FieldObjectData::SetBlock(blockId);
    // Keeps the stored copy in step, so that readers of CurrentPlayerInfo() don't see the old
    // block.
    PlayerInfo.displayinfo.blockobject.baseinformatin.position.blockid = blockId;
}

void SelfPlayerFieldData::OnUpdateAvatar(const characterinformation_struct& characterInfo, std::uint64_t itemcode)
{
    // Only the appearance is replaced. It must be stored before RemakePlayerCharacter, which
    // builds the model from PlayerInfo.
    PlayerInfo.displayinfo.displayercharacter = characterInfo;
    UserInfoModel::Get().FieldDisplayCharacterSerial = characterInfo.serial;
    Display(DisplayedCharacter(characterInfo));
    RemakePlayerCharacter();
    ShowAvatarChange(itemcode);
}

void SelfPlayerFieldData::RemakePlayerCharacter()
{
    ClearAttachedEffect();
    FieldSelfPlayerCharacter builder(PlayerInfo);
    // The weapons are taken in a callback, so that Weapons refers to those of the new model and
    // the player's choice is applied to them.
    builder.RemakePlayerCharacter(*this, {}, WhileAlive(*this, [this] { UpdateWeaponDatas(); }), true);
    FacePatternPersonCode = builder.FacePatternPersonCode();
}

bool SelfPlayerFieldData::IsSendMoveEnable() const { return IsEnable && !FieldScene::IsPlayingSpecialScene(); }

bool SelfPlayerFieldData::CanPlayColosseum() const
{
    if (EnigmaModel::Get().IsNowEnigmaMode() || !BlockManager::GetInstance()) return false;
    const auto area = UserInfoModel::Get().MasterAreaData();
    // A start value of 0 is what allows the colosseum; without area data the answer is no.
    return area && area->colosseumStart == 0;
}

std::uint64_t SelfPlayerFieldData::GetChangeStaffExpiredTime() const
{
    return IsInUseChangeStaff() && !IsInUseSuperChangeStaff() ? Shown().changestaff.expired_at : 0;
}

std::uint32_t SelfPlayerFieldData::PartyBattlePower()
{
    // 0 stands for "not calculated yet", so a party whose power really is 0 is calculated again at
    // each call. Other values stay until RecalculationTotalBattlePower is called.
    if (partyBattlePower == 0) RecalculationTotalBattlePower();
    return partyBattlePower;
}
void SelfPlayerFieldData::RecalculationTotalBattlePower()
{
    partyBattlePower = BattlePowerUtility::GetActivePartyBattlePower();
}

void SelfPlayerFieldData::SetYondelInfo(const field_self_yondel_information_struct& info)
{
    YondelInfo = info;
    SetYondelExp(info.exp);
    YondelMana.Set(info.mana);
}

void SelfPlayerFieldData::SetYondelExp(std::uint32_t exp)
{
    // The facility model is told only when the value differs. As the stored value starts at 0, a
    // first value of 0 isn't passed on.
    if (std::exchange(yondelExp, exp) != exp) YondelFacilityInstallModel::Get().YondelExp = exp;
}
Row<YondelLevelTableData> SelfPlayerFieldData::YondelLevelData() const
{
    return DatabaseAsset::GetInstance().GetYondelLevelData(yondelExp);
}
std::uint32_t SelfPlayerFieldData::YondelLevel() const { return OrEmpty(YondelLevelData()).level; }

void SelfPlayerFieldData::SetVisible(bool visible)
{
    if (std::exchange(IsVisible, visible) != visible) CharacterFieldData::SetVisible(visible);
}
void SelfPlayerFieldData::SetColliderEnable(bool enable) { EnableCollider(this, enable); }

void SelfPlayerFieldData::OnUpdate()
{
    if (!IsEnable) return;
    const float delta = object.GetScene().time.delta;
    // On the ground the velocity returns to 0. In the air a delta of 0.1 adds a tenth of
    // FallGravity, up to the limit. While gravity is neglected the last velocity is kept.
    if (CharacterCtrl && !IsGravityNeglect)
        FallVelocity = CheckGrounded() ? 0 : std::min(FallVelocityLimit, FallVelocity + delta * FallGravity);
    UpdateHiddenColliders(delta);
}

bool SelfPlayerFieldData::CheckGrounded() const
{
    if (CharacterCtrl->Grounded()) return true;
    // The search ends below the feet, which are lower than the capsule. A character who hasn't moved yet stands there.
    constexpr float belowFeet = 0.1f;
    // With a center 0.8 above the position, the search goes 0.9 down and so ends 0.1 below the
    // position.
    const Vec3 center = CharacterCtrl->center;
    return GameSettingsHelper::UseRaycastForMapHitCheck &&
           GroundUnder(Position() + center, CharacterCtrl->height / 2, center.y + belowFeet);
}

void SelfPlayerFieldData::OnTouchCharacter(FieldObjectData& target)
{
    // Other kinds of object get 0 and keep their colliders. A setting of 0 turns the hiding off
    // for its kind.
    const float time = target.IsNpc()   ? GameSettingsHelper::FieldCharaHideColliderNpcRecoveryTime.Value()
                       : target.IsMob() ? GameSettingsHelper::FieldCharaHideColliderMobRecoveryTime.Value()
                                        : 0;
    // An id that is already listed isn't added again, so repeated touches neither restart the time
    // nor disable the collider anew.
    if (time != 0 && hiddenColliders.try_emplace(target.ObjectID, TempHideColliderInfo{&target, time}).second)
        EnableCollider(&target, false);
}

void SelfPlayerFieldData::OnUntouchCharacter(FieldObjectData& target)
{
    // A contact that ends before the time is up gives the collider back at once.
    if (hiddenColliders.erase(target.ObjectID) != 0) EnableCollider(&target, true);
}

/// Enables the colliders again some time after the touch. The entries stay until the contact ends, so that the same
/// contact doesn't disable the colliders a second time.
void SelfPlayerFieldData::UpdateHiddenColliders(float delta)
{
    // Drops targets that are gone or have lost their collider, so that a stale entry doesn't block
    // a later object with the same id.
    std::erase_if(hiddenColliders,
        [](const auto& entry) { return !entry.second.hitTarget || !entry.second.hitTarget->CharacterCtrl; });
    for (auto& [id, hidden] : hiddenColliders) {
        hidden.recoveryTime -= delta;
        if (hidden.recoveryTime <= 0) EnableCollider(hidden.hitTarget, true);
    }
}

void SelfPlayerFieldData::OnDisable()
{
    // No more updates or contacts can be relied on to restore the colliders, so they are all
    // enabled now. The exchange leaves the map empty.
    for (const auto& [id, hidden] : std::exchange(hiddenColliders, {})) EnableCollider(hidden.hitTarget, true);
}

void SelfPlayerFieldData::UpdateWeaponDatas()
{
    Weapons = GetWeapons();
    UpdateSlotShowState();
}

void SelfPlayerFieldData::SwitchSlotShowState(std::size_t slotIndex, bool isShow)
{
    // A slot out of range or without a weapon gives null and is skipped, so callers needn't check.
    WeaponController* weapon = slotIndex < Weapons.size() ? Weapons[slotIndex].Get() : nullptr;
    if (weapon && weapon->object.ActiveSelf() != isShow) ShowWeapon(*weapon, isShow);
}

void SelfPlayerFieldData::ShowSlotForced()
{
    for (std::size_t slot = 0; slot < Weapons.size(); ++slot) SwitchSlotShowState(slot, true);
}

void SelfPlayerFieldData::UpdateSlotShowState()
{
    const std::uint64_t character = OrEmpty(charaData).baseCharacterCode;
    // The two entries of Weapons are in this order: main first, then sub.
    SwitchSlotShowState(0, Utility::GetCharacterSlotShowState(character, SlotSwitchType::Main));
    SwitchSlotShowState(1, Utility::GetCharacterSlotShowState(character, SlotSwitchType::Sub));
}

void SelfPlayerFieldData::OnRecvEmotion(std::uint32_t emotioncode, std::uint32_t subtargetobjectid)
{
    // Marks that the weapons are shown against the player's choice, which OnChangeState must
    // restore later.
    IsInEmotion = true;
    ShowSlotForced();
    FieldObjectData::OnRecvEmotion(emotioncode, subtargetobjectid);
}

void SelfPlayerFieldData::OnChangeState(OBJECT_STATE state)
{
    // The flag is cleared in the same step, so a change from REACTION to IDLE restores the choice
    // once and later changes don't repeat it. Entering REACTION leaves the weapons shown.
    if (state != OBJECT_STATE::REACTION && std::exchange(IsInEmotion, false)) UpdateSlotShowState();
}

} // namespace yondel
