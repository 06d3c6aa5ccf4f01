#pragma once
#include "masterdata/records.h"
#include "ui/window/window_base.h"

namespace yondel {

/// Asks how much mana the player gives for an elite dungeon.
class UIJoinEliteDungeonWindow : public WindowBase {
public:
    /// To go in, or to stay there longer.
    void Setup(Row<EliteDungeonData> dungeon, bool isContinue, std::function<void(std::uint32_t count)> onConfirm);
};

} // namespace yondel
