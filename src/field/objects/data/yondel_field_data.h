#pragma once
#include "field/objects/field_object_data.h"

namespace yondel {

class YondelMoveController;
class YondelPartsFieldData;

/// A yondel that follows its player through the field.
class YondelFieldData : public FieldObjectData {
public:
    /// Despite its name `yondelLevel` is used as experience to find the level's row.
    void Initialize(Row<masterdata::YondelTableData> yondelTableData, std::uint32_t yondelLevel, std::uint32_t serial);
    bool IsYondel() const override { return true; }
    Row<PersonTableData> PersonData() const override;
    void LoadAllMotion() override;
    void SetYondelBody(SceneObject* baseModel);

    Row<masterdata::YondelTableData> YondelTableData;
    Row<YondelLevelTableData> YondelLevelData;
    std::uint32_t YondelSerial = 0; // 0 for other players' yondels
    std::uint64_t yondelCoverCode = 0;
    Ref<FieldObjectData> TrackingTarget;
    Ref<YondelMoveController> YondelMoveCtrl;
    std::vector<Ref<YondelPartsFieldData>> YondelPartsData;
    Ref<SceneObject> baseYondelModel;
};

} // namespace yondel
