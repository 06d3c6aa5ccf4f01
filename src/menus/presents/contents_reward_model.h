#pragma once
#include "modes/shared/pending_request.h"
#include "net/hearing.h"
#include "protocol/quests_forward.h"
#include "ui/layout/icon.h"

namespace yondel {

/// Whether the season of one kind of content has a reward for the player.
struct ContentsRewardInfo {
    using RewardType = ContentsRewardItem::RewardType;
    enum class RewardStatus { NotJoined, HasReward, Joined };

    RewardType Type = RewardType::None;
    RewardStatus Status = RewardStatus::NotJoined;
};

/// Rewards for taking part in duels, the colosseum, the tower and their like.
class ContentsRewardModel : public ListeningModel {
public:
    static ContentsRewardModel& Get() { return GetModel<ContentsRewardModel>(); }

    std::vector<ContentsRewardInfo> RewardArray;
    Event<> OnUpdateContentsReward;
    Event<const ContentsRewardItem&> OnRecieveGetContentsReward;
    Event<> OnRefused;

    void RequestContentsRewardList();
    /// Claims the reward. After the reply, the list of rewards is requested again.
    void RequestGetContentsReward(ContentsRewardInfo::RewardType type);

private:
    void Listen() override;
    void OnList(const A2C_response_contents_reward_list& reply);
    void OnReward(const A2C_response_get_contents_reward& reply);

    PendingRequest claim;
};

} // namespace yondel
