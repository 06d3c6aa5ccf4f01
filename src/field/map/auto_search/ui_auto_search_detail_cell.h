#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "ui/forward.h"

namespace yondel {

/// Something that a search may bring, or has brought.
class UIAutoSearchDetailCell final : public YondelBehaviour {
public:
    UIAutoSearchDetailCell(); // where the class of its icon is known
    /// Hidden without an item.
    void Setup(const AutoSearchLotteryData& data);

private:
    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<SceneObject>> pickupObject{"pickupObject"};
};

} // namespace yondel
