#pragma once
#include "field/objects/data/character_field_data.h"

namespace yondel {

/// Base of other players' characters and of NPCs that look like players. The server controls them. While one is in a
/// battle, it is shown swinging its weapon.
class RemoteCharacterFieldData : public CharacterFieldData {
public:
    bool IsPlayer() const override { return true; }
    bool IsAnother() const override { return true; }
    void SetBlockObjectState(std::uint32_t state) override;
};

class AnotherPlayerFieldData final : public RemoteCharacterFieldData {
public:
    void Initialize(const field_another_playerinformation_struct& info);
    void OnUpdateAvatar(const characterinformation_struct& characterInfo, std::uint64_t itemcode) override;
    /// Players are shown walking a little later than they walk, so an emotion waits until this one stands.
    void OnRecvEmotion(std::uint32_t emotioncode, std::uint32_t subtargetobjectid) override;
    /// The player's data from when they came into view. Only their appearance is updated.
    const field_another_playerinformation_struct& GetPlayerInfo() const { return playerInfo; }
    std::uint32_t AccountID() const override { return playerInfo.displayinfo.account_id; }
    guild_information_struct GuildInfo() const override { return playerInfo.guildinfo; }

private:
    bool IsStanding() const;
    Routine ShowEmotionAfterWalk(std::uint32_t emotioncode, std::uint32_t subtargetobjectid);
    Row<PersonTableData> CostumePerson(std::uint64_t costumeCode) const override;
    field_another_playerinformation_struct playerInfo;
};

class AvatarNpcFieldData final : public RemoteCharacterFieldData {
public:
    void Initialize(const block_avatar_object_struct& info);
    bool IsAvatarNpc() const override { return true; }
    std::optional<std::uint32_t> TapMode() const override { return BlockObject.tapmode; }
};

} // namespace yondel
