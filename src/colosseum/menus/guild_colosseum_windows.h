#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// Takes up a member's call for a duel.
class UIGuildColosseumMenuWindow : public WindowBase {
public:
    void initialize(std::uint32_t accountId);
};

} // namespace yondel
