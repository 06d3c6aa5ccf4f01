#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// Asks with which team the player joins the battle that a member of his party has met.
class UIFieldPartyBattleJoinWindow : public WindowBase {
public:
    void SetupPartyBattleJoinWindow(std::uint32_t accountId, std::uint32_t battleId, std::uint32_t battleCode);
};

} // namespace yondel
