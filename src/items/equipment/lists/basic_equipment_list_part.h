#pragma once
#include "core/common.h"

#include "engine/event.h"

namespace yondel {

/// One of the lists of a character's equipment. The player changes one thing at a time; meanwhile the other lists are
/// covered.
class IUIBasicEquipmentList {
public:
    Event<> OnSelected;     // the player has begun to change something in this list
    Event<> OnSelfReleased; // the player has finished or cancelled the change

    /// Removes the covers and closes the window in which the player chooses.
    virtual void Release() = 0;
    virtual void Disable() = 0;

protected:
    ~IUIBasicEquipmentList() = default;
};

} // namespace yondel
