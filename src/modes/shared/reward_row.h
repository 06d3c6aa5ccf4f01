#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "ui/forward.h"

namespace yondel {

using RewardItems = std::vector<ItemCountData>;

/// Converts reward codes to items. A code stands either for one item, or for a pack, whose draws have the items.
namespace Rewards {
/// The items of all draws, in order; the counts of equal items are added up.
RewardItems AllOf(std::uint64_t rewardCode);
RewardItems FirstDrawOf(std::uint64_t rewardCode);
RewardItems LastDrawOf(std::uint64_t rewardCode);
/// Makes items from a column of codes and a column of counts in the master data.
RewardItems Of(List<std::uint64_t> codes, List<std::uint32_t> counts);
inline RewardItems Of(List<ItemCountData> items) { return {items.begin(), items.end()}; }
/// Opens the window that shows received items.
void Present(const RewardItems& items, std::string title, std::string description = {});
} // namespace Rewards

/// Items side by side. A tap on one shows its details. Codes that are 0 or unknown are skipped.
class RewardRow : public YondelBehaviour {
public:
    /// A count of 0 is hidden.
    void Show(const RewardItems& items);

private:
    Field<Ref<UITable>> itemTable{"itemTable"};
    Field<Template<UIItemDataIcon>> itemDataIcon{"itemDataIcon"};
    std::vector<Ref<UIItemDataIcon>> icons; // no CellList, which would scroll the list that the row is in to the top
};

} // namespace yondel
