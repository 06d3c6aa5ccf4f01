#pragma once
#include "core/common.h"
#include "masterdata/records.h"
#include "ui/forward.h"

namespace yondel {

class UIAvatarComponent;

// What the windows of fishing show alike.

std::string ConvertSizetoString(float centimetres);
std::string ConvertWeighttoString(float kilograms);

/// How far the player has come toward the next level of fishing. Answers the level that he has.
const FishExpData& ShowFishExp(const Ref<UIProgressBar>& bar, const Ref<UILabel>& fraction);

/// A model that has just come idles as a fisher, where its person says, or else so that it is seen whole.
void PoseModel(UIAvatarComponent& loader, const PersonTableData& person, float radius);

/// Of a season's band of ranks, a crown or an area.
template <class Reward> std::vector<ItemCountData> FishRewardsOf(const Reward& reward)
{
    std::vector<ItemCountData> items;
    for (const auto& item : reward.rewardItems) items.push_back({.code = item.itemCode, .count = item.count});
    return items;
}

void OpenFishingHelp();
/// At its tab for fishing. `onClosed` runs once.
void OpenFishingShop(std::uint32_t shopCode, std::function<void()> onClosed);

} // namespace yondel
