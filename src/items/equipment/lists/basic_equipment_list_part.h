#pragma once
#include "core/common.h"

#include "engine/event.h"

namespace yondel {

/// One of the lists of what a character wears. The player changes one thing at a time: meanwhile the others are
/// covered.
class IUIBasicEquipmentList {
public:
    Event<> OnSelected;     // he has begun to change something here
    Event<> OnSelfReleased; // and is done, or has given up

    /// Takes the covers away, and closes what offers a choice.
    virtual void Release() = 0;
    virtual void Disable() = 0;

protected:
    ~IUIBasicEquipmentList() = default;
};

} // namespace yondel
