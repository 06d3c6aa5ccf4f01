#pragma once
#include "field/objects/data/block_npc_field_data.h"

namespace yondel {

/// A monster that roams the field.
class MobFieldData final : public BlockNpcFieldData {
public:
    void Initialize(const blockobject_struct& info);
    bool IsMob() const override { return true; }
    /// The server's arguments for this monster. The first one is the code of its battle.
    const std::vector<std::int32_t>& EventArg() const { return BlockObject.eventarg; }

    /// If the emotion has a target, the monster starts a chase: it runs instead of walking for a while.
    void OnRecvEmotion(std::uint32_t emotioncode, std::uint32_t subtargetobjectid) override;
    void SetChaseMode(bool on);
    bool IsChasing() const override { return ActiveChaseTime.has_value(); }
    std::optional<float> ActiveChaseTime; // seconds left
    std::uint32_t DefaultMoveAction = 0;

    // Called when the monster goes into the pool, and when it is taken out again.
    void OnRecycleState();
    void Restart();

private:
    void OnUpdate() override;
};

} // namespace yondel
