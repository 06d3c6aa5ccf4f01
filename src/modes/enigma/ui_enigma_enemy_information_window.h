/*
 * Declares a window that is set up for one enigma, given by code.
 */
#pragma once
#include "ui/window/window_base.h"

namespace yondel {

class UIEnigmaEnemyInformationWindow : public WindowBase {
public:
    void SetUp(std::uint32_t enigmaCode);
};

} // namespace yondel
