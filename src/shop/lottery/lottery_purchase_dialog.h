/*
 * Extends the common purchase dialog with the product, cost and owned count of a lottery; the
 * inherited SetUp supplies the texts and the buy callback.
 */
#pragma once
#include "shop/common_purchase_dialog.h"

namespace yondel {

struct LotteryInfo;

/// Asks before a draw and shows its price.
class LotteryPurchaseDialog : public CommonPurchaseDialog {
public:
    // `info.Data` must point to a table row, as it is dereferenced without a check.
    void SetUpLotteryPurchase(const LotteryInfo& info, bool isOnceMore);
    WindowTag GetTags() const override { return WindowTag::Field; }

private:
    Field<Ref<UIIcon>> productIcon{"productIcon"}, costItemIcon{"costItemIcon"}, ownItemIcon{"ownItemIcon"};
    Field<Ref<UILabel>> productNameLabel{"productNameLabel"}, costLabel{"costLabel"}, ownCountLabel{"ownCountLabel"},
        warningLabel{"warningLabel"};
    Field<Color> normalColor{"normalColor"};
};

} // namespace yondel
