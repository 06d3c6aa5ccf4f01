#pragma once
#include "ui/window/window_base.h"

namespace yondel {

class CharacterInventoryInfo;

/// Lets the player choose among the styles of one hero.
class UISelectCharacterStyle : public WindowBase {
public:
    /// `onClose` gets the chosen one.
    void Setup(
        const CharacterInventoryInfo& character, std::function<void(const CharacterInventoryInfo&)> onClose);
};

} // namespace yondel
