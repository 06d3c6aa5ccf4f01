/*
 * Checks that the callback given to showError runs exactly once when its dialog is force-closed
 * instead of answered, and not before.
 */
#include "boot/network_surroundings.h"
#include "net/network_manager.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/window_stage.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

TEST(NetworkSurroundings, ALostConnectionIsHandledEvenIfItsDialogIsForceClosed)
{
    const WindowStage stage;
    int ledOn = 0;
    GameSurroundings().showError("The connection is lost.", [&ledOn] { ++ledOn; });
    EXPECT_EQ(ledOn, 0);
    CommonDialogManager::ForceClose();
    EXPECT_EQ(ledOn, 1);
}

} // namespace
} // namespace yondel
