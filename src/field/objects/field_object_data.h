#pragma once
#include "field/objects/yondel_object_data.h"
#include "protocol/structs.h"

namespace yondel {

/// Base of all characters in the field.
class FieldObjectData : public YondelObjectData {
public:
    /// Values of TapMode.
    static constexpr std::uint32_t touchOnContact = 0, talkOnApproach = 1;

    void Initialize(const baseinformation_struct& info);
    /// Called before a pooled object is reused.
    virtual void Reset();

    bool IsFieldData() const override { return true; }
    bool IsNpc() const override { return IsAvatarNpc() || IsFieldNpc(); }
    bool IsEnemy() const override { return IsMob(); }
    virtual bool IsAnother() const { return false; }
    virtual bool IsAvatarNpc() const { return false; }
    virtual bool IsFieldNpc() const { return false; }
    virtual bool IsChasing() const { return false; }

    /// The server's data of the object; empty for followers of a player.
    blockobject_struct BlockObject;
    const baseinformation_struct& BaseInfo() const { return BlockObject.baseinformatin; }
    void SetBlock(std::uint32_t blockId) override { BlockObject.baseinformatin.position.blockid = blockId; }
    /// One of enum_blockobjectstate_type.
    std::uint32_t BlockObjectState() const { return BlockObject.state; }
    virtual void SetBlockObjectState(std::uint32_t state) { BlockObject.state = state; }
    /// Empty if the player can't touch the object.
    virtual std::optional<std::uint32_t> TapMode() const { return std::nullopt; }
    virtual std::uint32_t AccountID() const { return 0; }
    virtual guild_information_struct GuildInfo() const { return {}; }

    Row<FieldNpcData> npcData;
    Row<BattleTableData> battleData; // the battle that starts when the player touches the object
    std::uint64_t NpcCode() const;
    int TeamId = 0;
    int RemainingBattleCount = 0; // number of players who can still join the battle against this object
    bool IsVisibleInField = false, HasDisplayQuest = false;
    std::uint64_t FacePatternPersonCode = 0;

    virtual void OnUpdateAvatar(const characterinformation_struct&, std::uint64_t /*useItemCode*/) {}
    virtual void OnRecvEmotion(std::uint32_t emotioncode, std::uint32_t subtargetobjectid);
    void StartIdleAction();
    std::vector<MOTION_ID> GetAllMotionIds() const override;
    void SetPlayerLayer() override;
    void SetMobLayer() override;
    void SetNpcLayer() override;
};

} // namespace yondel
