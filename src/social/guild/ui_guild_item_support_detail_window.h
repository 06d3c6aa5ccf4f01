#pragma once
#include "masterdata/item_data.h"
#include "ui/window/window_base.h"

namespace yondel {

/// How many of an item the player asks of his guild, or gives.
class UIGuildItemSupportDetailWindow : public WindowBase {
public:
    enum class Mode { Request, Present };
    void SetUp(const IYondelItemData& data, Mode type, std::uint32_t maxCount);
};

} // namespace yondel
