#pragma once
#include "core/common.h"
#include "masterdata/records.h"

#include "engine/event.h"

#include <optional>
#include <string>

namespace protocol {
struct battle_self_playerinformation_struct;
struct field_self_playerinformation_struct;
} // namespace protocol

namespace yondel {

/// The player's name, account and place, as the servers sent them. It outlives changes of scene.
class UserInfoModel : public Model {
public:
    static UserInfoModel& Get() { return GetModel<UserInfoModel>(); }
    void Refresh() { OnChange(*this); }
    Event<UserInfoModel&> OnChange;

    std::string Name;
    std::uint32_t AccountId = 0;
    std::uint64_t HonorTitleCode = 0;
    bool IsExsistNewEnigmaResult = false;
    std::uint32_t BattleAiMode = 0;
    void UpdateUserInfo(const field_self_playerinformation_struct& info);
    void UpdateUserInfo(const battle_self_playerinformation_struct& info);
    static void UpdateFromOutside(const auto& info)
    {
        Get().UpdateUserInfo(info);
        Get().Refresh();
    }

    // The player's place: the area in the master data, the instance of that area on the servers, and the block.
    std::uint32_t MasterAreaCode = 0, MasterAreaId = 0, MasterAreaBlock = 0;
    Row<WorldAreaData> MasterAreaData() const;
    bool IsSameArea(std::uint32_t code, std::uint32_t id) const { return code == MasterAreaCode && id == MasterAreaId; }
    bool IsSameAreaBlock(std::uint32_t code, std::uint32_t id, std::uint32_t block) const
    {
        return IsSameArea(code, id) && block == MasterAreaBlock;
    }
    bool IsInGoldExpDungeon() const;

    // Notifications that are shown once for each login.
    bool SupportNotified = false, LotteryNewLineUpNotified = false;
    void OnLogined() { SupportNotified = LotteryNewLineUpNotified = false; }

    // The character that represents the player in the field, and the monster that follows it (0: none).
    std::uint32_t FieldDisplayCharacterSerial = 0, FieldDisplayServantSerial = 0;
    /// Whether the server has sent the player's settings, which tell whether UseCustomFieldAvatarSetting holds.
    bool IsFieldAvaterUserFlagInited = false;
    bool IsSelectedFieldAvatar(std::uint32_t serial) const
    {
        return IsFieldAvaterUserFlagInited && serial == FieldDisplayCharacterSerial;
    }
    void SendReuqestChangeFieldAvatar(std::uint32_t serial);
    void SendReuqestChangeFieldServant(std::uint32_t serial);
    /// Whether the player has chosen the character that represents them in the field. Otherwise the team's leader does.
    bool UseCustomFieldAvatarSetting() const;
    void UpdateFieldAvatartSetting(bool value);
    /// Selects the team's leader, unless the player has chosen another character.
    void UpdateSelfDefaultFieldAvatar();

    /// Whether the field shows the list of the buffs that the player's stones give. Until that is known it is none, and
    /// the list is shown.
    const std::optional<bool>& ShowZumbrelBuff() const { return showZumbrelBuff; }
    Event<std::optional<bool>> OnChangeShowZumbrelBuff;
    void CheckZumbrelBuffIsValid();

    /// What the player is doing, for friends and guild members. The lower 16 bits hold the state (bit 0: the autopilot
    /// is on), the upper 32 bits the servers' time of the last update in seconds.
    std::uint64_t UserActiveStateFlag() const { return userActiveStateFlag; }
    static bool IsAutoPiloting(std::uint64_t word) { return (word & 1) != 0; }
    static void SetUserActiveStateAutoPilot(bool active);
    /// Adds the current time and sends the state to the server.
    void UpdateFlag(std::uint64_t flag);
    void UpdateFlag() { UpdateFlag(userActiveStateFlag); }
    /// To be called every frame while connected: sends the state again every few minutes.
    void OnUpdateSendUserActiveState();

private:
    std::optional<bool> showZumbrelBuff;
    std::uint64_t userActiveStateFlag = 0;
    float activeStateSendTime = 5;
};

} // namespace yondel
