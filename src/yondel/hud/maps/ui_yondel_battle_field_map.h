#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

/// The map of a yondel battle, with its fighters and areas.
class UIYondelBattleFieldMap : public YondelBehaviour {
public:
    /// The ground under a point of the screen; 0, 0, 0 where there is none.
    virtual Vec3 ScreenToWorld(Vec2 screenPosition) const;
    /// Of an icon for a place of the field.
    virtual Vec3 CalculateObjectInfoLocalPosition(Vec3 worldPosition) const;
};

} // namespace yondel
