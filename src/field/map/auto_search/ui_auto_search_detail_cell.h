#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "ui/forward.h"

namespace yondel {

/// An item that a search can find, or has found.
class UIAutoSearchDetailCell final : public YondelBehaviour {
public:
    UIAutoSearchDetailCell(); // defined where its icon's class is complete
    /// Hides the cell if there is no item.
    void Setup(const AutoSearchLotteryData& data);

private:
    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<SceneObject>> pickupObject{"pickupObject"};
};

} // namespace yondel
