#pragma once
#include "masterdata/item_data.h"
#include "ui/window/window_base.h"

namespace yondel {

/// One reward, and how many of it the player has.
class UIQuestRewardDetailWindow : public WindowBase {
public:
    void Setup(const IYondelItemData& item, std::uint32_t count, bool isAcquirable);
};

} // namespace yondel
