#pragma once
#include "field/objects/field_object_data.h"
#include "ui/forward.h"

namespace yondel {

/// One part on a yondel, in the field or in a menu.
class YondelPartsFieldData : public FieldObjectData {
public:
    bool IsYondelParts() const override { return true; }
    Ref<TweenScale> ScaleTween;
    Row<YondelPartsData> PartsData;
    std::uint32_t Serial = 0, Movable = 0;
    yondl_parts_grid_struct Grid; // where it sits on its bone
    bool IsInvisible = false;
    /// Holds it there.
    Ref<Component> PositionCtrl;
};

} // namespace yondel
