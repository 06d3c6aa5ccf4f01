/*
 * Requests the list of rewards and claims single ones, then turns the replies into RewardArray and
 * events for the windows. A claim, whatever its result, ends with a new request for the list.
 */
#include "menus/presents/contents_reward_model.h"

#include "protocol/items.h"
#include "protocol/quests.h"

namespace yondel {

void ContentsRewardModel::Listen() { Hear<&ContentsRewardModel::OnList, &ContentsRewardModel::OnReward>(); }

void ContentsRewardModel::RequestContentsRewardList() { Sender().Send(C2A_request_contents_reward_list{}); }

void ContentsRewardModel::RequestGetContentsReward(ContentsRewardInfo::RewardType type)
{
    claim.TradeOrTell(C2A_request_get_contents_reward{.contentsrewardtype = static_cast<std::uint32_t>(type)});
}

void ContentsRewardModel::OnList(const A2C_response_contents_reward_list& reply)
{
    using Info = ContentsRewardInfo;
    RewardArray.clear();
    for (const auto& reward : reply.rewards) {
        // Both numbers are checked before the casts. Joined is 2, so a reward with status 3
        // becomes a default entry of type None, and the array stays as long as the reply.
        const bool isKnown = reward.type <= static_cast<std::uint32_t>(Info::RewardType::Enigma) &&
                             reward.status <= static_cast<std::uint32_t>(Info::RewardStatus::Joined);
        RewardArray.push_back(
            isKnown ? Info{Info::RewardType(reward.type), Info::RewardStatus(reward.status)} : Info{});
    }
    OnUpdateContentsReward();
}

void ContentsRewardModel::OnReward(const A2C_response_get_contents_reward& reply)
{
    // The claim ends before the events, so their listeners already find it finished.
    claim.End();
    if (reply.result == enum_result_state::success)
        OnRecieveGetContentsReward(ContentsRewardItem(reply.contentsrewardtype, reply.parameters, reply.rewards));
    else
        OnRefused();
    RequestContentsRewardList();
}

} // namespace yondel
