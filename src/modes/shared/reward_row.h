#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "ui/forward.h"

namespace yondel {

using RewardItems = std::vector<ItemCountData>;

/// What a reward's code stands for: one of an item, or for a pack what its draws hold.
namespace Rewards {
/// Of every draw, in order; what comes twice is added up.
RewardItems AllOf(std::uint64_t rewardCode);
RewardItems FirstDrawOf(std::uint64_t rewardCode);
RewardItems LastDrawOf(std::uint64_t rewardCode);
/// From columns of the master data.
RewardItems Of(List<std::uint64_t> codes, List<std::uint32_t> counts);
inline RewardItems Of(List<ItemCountData> items) { return {items.begin(), items.end()}; }
/// In the window that tells the player what he has got.
void Present(const RewardItems& items, std::string title, std::string description = {});
} // namespace Rewards

/// Items side by side, as many as it has icons; a tap on one tells more. Codes that are 0 or unknown take no icon.
class RewardRow : public YondelBehaviour {
public:
    /// A count of 0 is not written.
    void Show(const RewardItems& items);

private:
    Field<std::vector<Ref<UIItemDataIcon>>> itemDataIcons{"itemDataIcons"};
};

} // namespace yondel
