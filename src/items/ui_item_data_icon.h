#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/item_data.h"

namespace yondel {

/// An item's picture with its frame.
class UIItemDataIcon : public YondelBehaviour {
public:
    void Setup(const IYondelItemData& itemData, bool isAcquirable = false);
    void SetupWithLevel(const IYondelItemData& itemData, std::uint32_t level, bool isAcquirable = false);
};

} // namespace yondel
