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

/// The player as the servers know him, and where he is. It outlives changes of scene.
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

    // Where the player is: the area of the master data, the servers' copy of it, and the block.
    std::uint32_t MasterAreaCode = 0, MasterAreaId = 0, MasterAreaBlock = 0;
    Row<WorldAreaData> MasterAreaData() const;
    bool IsSameArea(std::uint32_t code, std::uint32_t id) const { return code == MasterAreaCode && id == MasterAreaId; }
    bool IsSameAreaBlock(std::uint32_t code, std::uint32_t id, std::uint32_t block) const
    {
        return IsSameArea(code, id) && block == MasterAreaBlock;
    }
    bool IsInGoldExpDungeon() const;

    // Notices that come once for each login.
    bool SupportNotified = false, LotteryNewLineUpNotified = false;
    void OnLogined() { SupportNotified = LotteryNewLineUpNotified = false; }

    // Whom others see in the field: a character, and a monster that follows it (0: none).
    std::uint32_t FieldDisplayCharacterSerial = 0, FieldDisplayServantSerial = 0;
    /// The player's own choice has come from the server.
    bool IsFieldAvaterUserFlagInited = false;
    bool IsSelectedFieldAvatar(std::uint32_t serial) const
    {
        return IsFieldAvaterUserFlagInited && serial == FieldDisplayCharacterSerial;
    }
    void SendReuqestChangeFieldAvatar(std::uint32_t serial);
    void SendReuqestChangeFieldServant(std::uint32_t serial);
    /// False: the leader of the team is shown.
    bool UseCustomFieldAvatarSetting() const;
    void UpdateFieldAvatartSetting(bool value);
    /// Shows the team's leader, unless the player has chosen somebody.
    void UpdateSelfDefaultFieldAvatar();

    /// Whether the field lists the boosts of stones; unknown at first.
    const std::optional<bool>& ShowZumbrelBuff() const { return showZumbrelBuff; }
    Event<std::optional<bool>> OnChangeShowZumbrelBuff;
    void CheckZumbrelBuffIsValid();

    /// What the player is doing, for his friends and guild: 16 bits, the lowest for the autopilot, and above 32 the
    /// servers' time in seconds at which that was said.
    std::uint64_t UserActiveStateFlag() const { return userActiveStateFlag; }
    static bool IsAutoPiloting(std::uint64_t word) { return (word & 1) != 0; }
    static void SetUserActiveStateAutoPilot(bool active);
    /// Stamps it and tells the server.
    void UpdateFlag(std::uint64_t flag);
    void UpdateFlag() { UpdateFlag(userActiveStateFlag); }
    /// Once per frame while connected: repeats it now and then.
    void OnUpdateSendUserActiveState();

private:
    std::optional<bool> showZumbrelBuff;
    std::uint64_t userActiveStateFlag = 0;
    float activeStateSendTime = 5;
};

} // namespace yondel
