/*
 * Declares a window set up with a character, forward-declared because Setup takes only a
 * reference.
 */
#pragma once
#include "core/shared.h"
#include "ui/window/window_base.h"

namespace yondel {

class CharacterInventoryInfo;

class UIStaminaRecoveryWindow : public WindowBase {
public:
    void Setup(const Shared<CharacterInventoryInfo>& character);
};

} // namespace yondel
