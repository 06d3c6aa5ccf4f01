#pragma once
#include "core/common.h"
#include "masterdata/records.h"
#include "ui/forward.h"

namespace yondel {

class UIAvatarComponent;

// Functions that several fishing windows share.

std::string ConvertSizetoString(float centimetres);
std::string ConvertWeighttoString(float kilograms);

/// Shows the player's progress toward the next fishing level. Returns the present level.
const FishExpData& ShowFishExp(const Ref<UIProgressBar>& bar, const Ref<UILabel>& fraction);

/// Gives a newly loaded model the idle motion of fishing, and places it as `person` says, or else so that all of it is
/// visible.
void PoseModel(UIAvatarComponent& loader, const PersonTableData& person, float radius);

/// `reward` is a row for a season's ranks, a crown or an area.
template <class Reward> std::vector<ItemCountData> FishRewardsOf(const Reward& reward)
{
    std::vector<ItemCountData> items;
    for (const auto& item : reward.rewardItems) items.push_back({.code = item.itemCode, .count = item.count});
    return items;
}

void OpenFishingHelp();
/// Opens the shop at its tab for fishing. `onClosed` is called once.
void OpenFishingShop(std::uint32_t shopCode, std::function<void()> onClosed);

} // namespace yondel
