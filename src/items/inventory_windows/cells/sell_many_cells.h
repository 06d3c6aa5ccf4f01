#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/item_data.h"
#include "ui/forward.h"

namespace yondel {

class CountPicker;

/// One of the items that the player sells together, with the chosen count.
class UISellManyCell : public YondelBehaviour {
public:
    /// The count starts at 1. `onUpdatePrice` is called now and after each change of the count.
    void Setup(std::uint64_t itemCode, std::function<void()> onUpdatePrice);

    std::uint64_t ItemCode = 0;
    IYondelItemData ItemData;
    std::uint32_t ItemSellCount() const;
    std::uint64_t SellPrice() const;

private:
    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<UILabel>> itemNameLabel{"itemNameLabel"}, itemPossessionCountLabel{"itemPossessionCountLabel"};
    Field<Ref<CountPicker>> countPicker{"countPicker"};
};

/// An item in the question before the sale.
class UISellManyConfirmCell : public YondelBehaviour {
public:
    void Setup(const IYondelItemData& item, bool isDisplayWarning);

private:
    Field<Ref<UIItemDataIcon>> icon{"icon"};
};

} // namespace yondel
