#pragma once
#include "field/objects/data/block_npc_field_data.h"

namespace yondel {

/// An NPC to talk to, with their quests; or a post from which yondels warp.
class NpcFieldData final : public BlockNpcFieldData {
public:
    /// In the order of their priority for the icon over the NPC.
    enum class QuestProgressType { ACCEPT, RECEIVED, GET_BOUNTY, CLEAR, NOT_ACCEPT, NONE };
    struct QuestProgressInfo {
        Row<QuestData> Data;
        QuestProgressType QuestProgress = QuestProgressType::NONE;
    };

    void Initialize(const blockobject_struct& info);
    void Reset() override;
    bool IsFieldNpc() const override { return true; }

    /// The quest to show over the NPC; only valid if HasDisplayQuest is true.
    QuestProgressInfo CurrentProgressInfo;
    void UpdateDisplayQuest();
    Event<> OnUpdateDisplayQuest;

    bool IsYondelPost = false;
    std::uint32_t WarpPointId = 0;
    void StartWarpPointOpenAction();

    /// The costume that the player has given to their own hero of this series.
    static Row<PersonTableData> GetInventoryOverridePersonData(std::uint32_t series);

private:
    Row<PersonTableData> Costume() const override;
    void FollowQuests(bool follows);
    void SetUpYondelPost();
    void IdleWith(std::uint32_t actionId);
};

} // namespace yondel
