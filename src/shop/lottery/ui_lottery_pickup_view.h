#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "ui/forward.h"

namespace yondel {

class UIAvatarComponent;

/// Shows the featured prizes of a lottery, page by page: a hero, a weapon held by its hero, or the player's avatar.
class UILotteryPickupView : public YondelBehaviour {
public:
    /// Starts with the first page.
    void SetUp(std::uint64_t lotteryCode);
    void Clear();
    int PageCount() const { return currentPickupableCount; }

    void UpdateEffectPos(int index);
    void OnClickRightButton() { UpdateEffectPos((selectedPageIndex + 1) % currentPickupableCount); }
    void OnClickLeftButton()
    {
        UpdateEffectPos((selectedPageIndex + currentPickupableCount - 1) % currentPickupableCount);
    }

private:
    static constexpr int MIN_PICKUPABLE_COUNT = 1, MAX_PICKUPABLE_COUNT = 6;
    void LoadAvatar(const LotteryCategoryData::LotteryPickupData& pickup);

    Field<Ref<UIAvatarComponent>> avatarWidget{"avatarWidget"};
    Field<Ref<SceneObject>> pageControl{"pageControl"};
    Field<std::vector<Ref<UIButton>>> pageButtonList{"pageButtonList"};
    using View = UILotteryPickupView;
    Handlers<&View::UpdateEffectPos, &View::OnClickRightButton, &View::OnClickLeftButton> handlers;

    List<LotteryCategoryData::LotteryPickupData> pickups;
    int currentPickupableCount = MIN_PICKUPABLE_COUNT, selectedPageIndex = 0;
};

} // namespace yondel
