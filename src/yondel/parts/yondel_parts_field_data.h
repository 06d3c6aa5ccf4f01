#pragma once
#include "field/objects/field_object_data.h"
#include "ui/forward.h"

namespace yondel {

/// One part on a yondel, in the field or in a menu.
class YondelPartsFieldData : public FieldObjectData {
public:
    bool IsYondelParts() const override { return true; }
    Ref<TweenScale> ScaleTween;
};

} // namespace yondel
