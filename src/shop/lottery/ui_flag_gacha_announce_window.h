#pragma once
#include "masterdata/records.h"
#include "protocol/structs.h"
#include "ui/window/field_window.h"

namespace yondel {

/// Tells of a lottery or a ware that has just come on offer. `onClose` is called by its buttons.
class UIFlagGachaAnnounceWindow : public FieldWindow {
public:
    void SetUp(const preparation_lottery_pack& pack, std::function<void()> onClose);
    void SetUp(Row<ShopTabLineUpItemData> item, std::uint32_t tabCategory, std::function<void()> onClose);
};

} // namespace yondel
