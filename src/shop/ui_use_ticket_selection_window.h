#pragma once
#include "protocol/structs.h"
#include "ui/window/window_base.h"

namespace yondel {

/// Asks whether the player gives a ticket.
class UIUseTicketSelectionWindow : public WindowBase {
public:
    void SetUp(std::uint32_t worldAreaCode, int distributionHour, const std::string& title);
    void SetUpForInstanceDungeon(std::uint32_t dungeonCode, const std::string& title, bool isCheckBox);
    bool Result = false;
};

/// Which of several tickets pays the way into an area.
class UIUseMultiTicketSelectionWindow : public WindowBase {
public:
    void SetUp(
        std::uint32_t worldAreaCode, std::function<void(stack_item_struct)> confirm, std::function<void()> cancel);
};

} // namespace yondel
