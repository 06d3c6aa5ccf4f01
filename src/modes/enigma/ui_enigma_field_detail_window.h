#pragma once
#include "protocol/structs.h"
#include "ui/window/window_base.h"

namespace yondel {

/// The guild's members in an enigma.
class UIEnigmaFieldDetailWindow : public WindowBase {
public:
    void Setup(const std::vector<enigma_ally_information_struct>& members);
};

} // namespace yondel
