#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/item_data.h"
#include "ui/forward.h"

namespace yondel {

class CountPicker;

/// One of the items that the player sells together, with how many of it.
class UISellManyCell : public YondelBehaviour {
public:
    /// It begins with one. `onUpdatePrice` is called now and after each change.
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

/// The same item, in the question whether to sell them.
class UISellManyConfirmCell : public YondelBehaviour {
public:
    void Setup(const IYondelItemData& item, bool isDisplayWarning);

private:
    Field<Ref<UIItemDataIcon>> icon{"icon"};
};

} // namespace yondel
