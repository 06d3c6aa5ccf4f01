#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// Asks whether the player gives a ticket.
class UIUseTicketSelectionWindow : public WindowBase {
public:
    void SetUpForInstanceDungeon(std::uint32_t dungeonCode, const std::string& title, bool isCheckBox);
    bool Result = false;
};

} // namespace yondel
