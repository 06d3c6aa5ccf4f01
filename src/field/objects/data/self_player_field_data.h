#pragma once
#include "field/objects/data/character_field_data.h"
#include "yondel/yondel_mana.h"

#include <map>

namespace yondel {

enum class OBJECT_STATE;

/// The player's own character in the field, and the state of their yondel.
class SelfPlayerFieldData : public CharacterFieldData {
public:
    void Initialize(const field_self_playerinformation_struct& info);
    /// Also called at a change of block.
    void UpdateInformation(const field_self_playerinformation_struct& info);
    void SetCharaData(Row<CharacterData> characterData, std::uint64_t costumeCode) override;
    void OnUpdateAvatar(const characterinformation_struct& characterInfo, std::uint64_t itemcode) override;
    void OnRecvEmotion(std::uint32_t emotioncode, std::uint32_t subtargetobjectid) override;
    void SetBlock(std::uint32_t blockId) override;
    void RemakePlayerCharacter();

    bool IsSelf() const override { return true; }
    bool IsPlayer() const override { return true; }
    bool IsSendMoveEnable() const override;
    bool CanPlayColosseum() const;

    field_self_playerinformation_struct PlayerInfo;
    const field_self_playerinformation_struct& CurrentPlayerInfo() const { return PlayerInfo; }
    std::uint32_t LeaderCharacterLevel() const { return Shown().level.level; }
    const std::vector<std::uint64_t>& CharacterAvatar() const { return Shown().avatar; }
    /// Whether a change staff gives the player another appearance, temporarily or permanently.
    bool IsInUseChangeStaff() const { return Shown().changestaff.is_active; }
    bool IsInUseSuperChangeStaff() const { return IsInUseChangeStaff() && Shown().changestaff.is_infinite; }
    /// 0 if the other appearance is permanent or there is none.
    std::uint64_t GetChangeStaffExpiredTime() const;

    battlepower_struct ProfileBP;
    std::uint32_t PartyBattlePower();
    void RecalculationTotalBattlePower();

    // The player's yondel.
    field_self_yondel_information_struct YondelInfo;
    /// Also updates the yondel's experience and mana.
    void SetYondelInfo(const field_self_yondel_information_struct& info);
    std::uint64_t YondelCoverCode = 0; // the cover that is shown
    yondel::YondelMana YondelMana;
    std::vector<yondel_facility_struct>& Facilitys() { return PlayerInfo.yondelinfo.facilities; }
    std::uint32_t YondelExp() const { return yondelExp; }
    void SetYondelExp(std::uint32_t exp);
    Row<YondelLevelTableData> YondelLevelData() const;
    std::uint32_t YondelLevel() const;
    /// Experience that hasn't been shown to the player yet: from the first old value to the latest new one.
    struct YondelExpNotify {
        std::optional<std::uint32_t> OldExp, NewExp;
        void Set(std::uint32_t oldExp, std::uint32_t newExp) { *this = {OldExp.value_or(oldExp), newExp}; }
        void Clear() { *this = {}; }
        bool IsNeedNotify() const { return NewExp.has_value(); }
    } YondelExpNotification;

    bool IsVisible = false, IsInEmotion = false;
    void SetVisible(bool visible) override;
    void SetColliderEnable(bool enable);
    /// Lets the player pass an NPC or monster that they touch, by disabling its collider for a moment.
    void OnTouchCharacter(FieldObjectData& target);
    void OnUntouchCharacter(FieldObjectData& target);

    std::array<Ref<WeaponController>, 2> Weapons;
    /// Takes the weapons of the current model, and applies the player's choice of which to show.
    void UpdateWeaponDatas();
    void SwitchSlotShowState(std::size_t slotIndex, bool isShow);
    void ShowSlotForced();
    /// Shows or hides the weapons as the player has chosen for this character.
    void UpdateSlotShowState();

private:
    void OnUpdate() override;
    void OnDisable() override;
    Row<PersonTableData> CostumePerson(std::uint64_t costumeCode) const override;
    const characterinformation_struct& Shown() const { return PlayerInfo.displayinfo.displayercharacter; }
    void OnChangeState(OBJECT_STATE state);
    bool CheckGrounded() const;
    void UpdateHiddenColliders(float delta);

    struct TempHideColliderInfo {
        Ref<FieldObjectData> hitTarget;
        float recoveryTime = 0;
    };
    std::map<std::uint32_t, TempHideColliderInfo> hiddenColliders; // by object id
    std::uint32_t yondelExp = 0, partyBattlePower = 0;
};

} // namespace yondel
