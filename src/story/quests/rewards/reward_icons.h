#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/item_data.h"
#include "ui/forward.h"

namespace yondel {

class StackItemInventoryInfo;

/// The icon of a reward. A tap shows its details.
class UIQuestDetailIcon : public YondelBehaviour {
public:
    UIQuestDetailIcon();
    void Setup(const IYondelItemData& data, std::uint32_t count, bool isReceive);
    /// Shows no count.
    void Set(std::uint64_t itemCode);
    void OnClickRewardIcon();

private:
    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Handlers<&UIQuestDetailIcon::OnClickRewardIcon> handlers;
    IYondelItemData itemData;
};

/// A cell in a row of rewards:
///     cells.Fill(table, rewardCell, rewards, &UIQuestOrderRewardCell::ShowReward);
class UIQuestOrderRewardCell : public UIQuestDetailIcon {
public:
    void Setup(std::uint64_t itemCode, std::uint32_t count);
    void Setup(const StoryRewardData& reward) { Setup(reward.itemCode, reward.minCount); }
    void Setup(const StackItemInventoryInfo& item);
    void ShowReward(Row<QuestRewardData> reward) { Setup(reward->itemCode, reward->count); }
};

} // namespace yondel
