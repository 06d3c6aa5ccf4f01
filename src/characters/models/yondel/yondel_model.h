#pragma once
#include "characters/models/model_base.h"
#include "masterdata/records.h"

namespace yondel {

/// The ten digits that name a piece of a yondel, a cover or a facility.
struct YondelModelCode {
    std::uint32_t ModelType = 0, ModelCategory = 0, ModelId = 0, Variation = 0;

    constexpr YondelModelCode() = default;
    constexpr explicit YondelModelCode(std::uint32_t code)
        : ModelType(code / 10'000'000), ModelCategory(code / 100'000 % 100), ModelId(code / 100 % 1000),
          Variation(code % 100)
    {
    }
};

/// The three pieces of a yondel. All yondels share skeleton and eyes; the body depends on the type.
struct YondelModelData {
    static constexpr std::uint32_t YondelBaseModelId = 3'000'100'101, YondelEyeModelId = 3'001'000'101;
    /// The child of the base that wears the cover.
    static constexpr std::string_view YondelBodyName = "CM_300_01_001_01";

    /// Without `row`, the table's first row is used.
    explicit YondelModelData(Row<YondelTableData> row, std::uint32_t customerBaseId = YondelBaseModelId);

    std::uint32_t OriginalModelId, PersonCode = 0;
    YondelModelCode Base, Body, Eye{YondelEyeModelId};
};

/// No model is made without base or body. The eyes may be missing.
class YondelModel : public ModelBase {
public:
    explicit YondelModel(const YondelModelData& modelData) : modelData(modelData) {}
    YondelModelData modelData;

    SceneObject* MakeModel() override;
    Routine PreloadModelAsync() const override;
    using ModelBase::PreloadMotionAsync;
    Routine PreloadMotionAsync(const MotionIds& motionIds) const override;
    Routine MakeModelAsync(std::function<void(SceneObject*)> onMaked);

protected:
    /// Makes a piece of a yondel; none when its model is missing.
    static SceneObject* MakePiece(const YondelModelCode& code);
    Ref<SceneObject> baseModel, bodyModel; // the pieces of the yondel that was made last
};

struct YondelFacilityModelData : YondelModelCode {
    explicit YondelFacilityModelData(std::uint32_t modelId) : YondelModelCode(modelId), OriginalModelId(modelId) {}
    bool IsGround() const { return ModelCategory == 1; }

    std::uint32_t OriginalModelId, PersonCode = 0;
};

class YondelFacilityModel final : public ModelBase {
public:
    explicit YondelFacilityModel(const YondelFacilityModelData& modelData) : code(modelData) {}

    SceneObject* MakeModel() override;
    Routine PreloadModelAsync() const override;
    using ModelBase::PreloadMotionAsync;
    Routine PreloadMotionAsync(const MotionIds& motionIds) const override;

private:
    YondelModelCode code;
};

} // namespace yondel
