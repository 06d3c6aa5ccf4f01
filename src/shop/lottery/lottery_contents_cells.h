#pragma once
#include "core/yondel_behaviour.h"
#include "shop/lottery/lottery_info.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"

namespace yondel {

/// One of the possible prizes of a lottery.
class UILotteryPurchaseConfirmItemCell : public YondelBehaviour {
public:
    void SetUp(const LotteryItemInfo& prize, bool isAnima);
    // A cell that shows an item or a bonus rather than a prize doesn't react to taps.
    void SetUp(const IYondelItemData& item, std::uint32_t count, bool isAnima);
    void SetUp(Row<LotteryData::LotteryBonusData> bonus);
    void Clear();

    Event<std::uint64_t /*item code*/> OnTapCell;
    void OnClickCell();

private:
    void SetPrize(Row<LotteryItemData> newPrize);

    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<SceneObject>> filter{"filter"}, newSprite{"newSprite"}, pickupSprite{"pickupSprite"};
    Handlers<&UILotteryPurchaseConfirmItemCell::OnClickCell> handlers;

    Row<LotteryItemData> prize;
};

/// A list of possible prizes.
class UILotteryPurchaseConfirmItemList : public YondelBehaviour {
public:
    /// For prizes of one kind and rarity, which the heading names. New ones come first.
    void SetUp(std::vector<LotteryItemInfo> prizes, DataUtility::ItemKind kind, std::int32_t rarity);
    /// Lists the prizes in this order, without a heading.
    void Fill(const std::vector<LotteryItemInfo>& prizes, bool isAnima);
    Event<std::uint64_t /*item code*/> OnTapCell;

private:
    Field<Ref<UILabel>> headerLabel{"headerLabel"};
    Field<Ref<UITable>> itemTable{"itemTable"};
    Field<Template<UILotteryPurchaseConfirmItemCell>> itemCellPrefab{"itemCellPrefab"};

    CellList<UILotteryPurchaseConfirmItemCell> cells;
};

} // namespace yondel
