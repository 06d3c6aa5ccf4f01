#pragma once
#include "field/objects/field_object_data.h"
#include "ui/forward.h"
#include "yondel/parts/yondel_parts_controller.h"

namespace yondel {

/// A part mounted on a yondel, in the field or in a menu.
class YondelPartsFieldData : public FieldObjectData {
public:
    void Initialize(const equip_yondel_parts_struct& equipped, Row<YondelPartsData> data);
    bool IsYondelParts() const override { return true; }
    void LoadAllMotion() override;
    /// The part's place on its bone.
    const yondl_parts_grid_struct& GetPartsGridStruct() const { return Grid; }

    Row<YondelPartsData> PartsData;
    std::uint32_t Serial = 0, Movable = 0;
    yondl_parts_grid_struct Grid;
    bool IsInvisible = false;
    Ref<YondelPartsController> PositionCtrl; // none for a new part that is being placed, and in yondel battles
    Ref<TweenScale> ScaleTween;
};

} // namespace yondel
