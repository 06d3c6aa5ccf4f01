#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// Those in the player's room.
class UIInstanceDungeonRoomDetailWindow : public WindowBase {
public:
    void Setup();
};

} // namespace yondel
