/*
 * Keeps the prizes of one lottery grouped by kind and shows those of the chosen kind and rarity in
 * pages. The kind tabs decide which rarities are on offer, and the rarity tabs decide what is
 * listed.
 */
#pragma once
#include "shop/lottery/lottery_info.h"
#include "shop/lottery/lottery_pages.h"
#include "ui/widget/tabs.h"
#include "ui/window/field_window.h"
#include "ui/window/with_sounds.h"

namespace yondel {

class UILotteryPurchaseConfirmItemList;

/// Lists all possible prizes of a lottery, by kind and rarity.
class UILotteryInfoDialog : public WithSounds<FieldWindow> {
public:
    /// `saleSetting` may be none.
    void SetUp(const LotteryData& lotteryData, Row<LotterySaleSettingData> saleSetting);
    void OnCreate() override;

private:
    // The values index both `kindButtons` and `lotteryItems`, so their order must match the
    // buttons in the layout. KindCount must stay last, as it sizes the array.
    enum Kind : std::size_t { Hero, Anima, MainEquipment, SubEquipment, Etc, KindCount };
    using Prizes = std::vector<LotteryItemInfo>;

    static Kind KindOf(const LotteryItemInfo& prize);
    void ShowKind(Kind kind);
    /// The first tab has the highest rarity.
    std::int32_t RarityOfTab(std::size_t place) const
    {
        // With five tabs, place 0 gives rarity 5 and place 4 gives rarity 1.
        return static_cast<std::int32_t>(rarityTabList.size() - place);
    }
    void UpdateListView(std::optional<std::int32_t> rarity);

    Field<Ref<UILabel>> productNameLabel{"productNameLabel"};
    Field<std::vector<Ref<UIToggle>>> kindButtons{"kindButtons"}, rarityTabList{"rarityTabList"};
    Field<Ref<ScrollPageController>> prizePager{"prizePager"};
    Field<Ref<UIGrid>> pagesGrid{"pagesGrid"};
    Field<Template<UILotteryPurchaseConfirmItemList>> pageTemplate{"pageTemplate"};
    Field<std::uint32_t> cellCount{"cellCount", 12}; // per page

    std::array<Prizes, KindCount> lotteryItems;
    Tabs<Kind> kinds;
    Tabs<std::size_t> rarities;
    PageList<UILotteryPurchaseConfirmItemList> pages;
};

} // namespace yondel
