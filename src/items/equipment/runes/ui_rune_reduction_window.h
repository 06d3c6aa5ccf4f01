#pragma once
#include "items/icons/ui_item_count_list.h"
#include "ui/window/field_window.h"

#include <map>

namespace yondel {

/// Lists the runes and other items that the player got back.
class UIRuneReductionWindow : public FieldWindow {
public:
    void Setup(const std::map<std::uint64_t, std::uint32_t>& countsByItemCode);

private:
    Field<Ref<UIItemCountList>> itemCountList{"itemCountList"};
};

} // namespace yondel
