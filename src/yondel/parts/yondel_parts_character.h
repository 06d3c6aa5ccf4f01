#pragma once
#include "characters/models/actions/action_sets.h"
#include "characters/models/character_base.h"
#include "characters/models/model_base.h"
#include "characters/models/yondel/yondel_model.h"
#include "masterdata/records.h"

namespace yondel {

/// The code of a part's model, split into its numbers. OriginalModelId is the whole code.
struct YondelPartsModelData : YondelModelCode {
    YondelPartsModelData() = default;
    explicit YondelPartsModelData(const YondelPartsData& part)
        : YondelModelCode(part.partModel), OriginalModelId(part.partModel)
    {
    }
    std::uint32_t OriginalModelId = 0, PersonCode = 0;
};

class YondelPartsModel final : public ModelBase {
public:
    /// Without `isMakeModel`, creates only an empty object.
    YondelPartsModel(const YondelPartsModelData& modelData, bool isMakeModel)
        : code(modelData), isMakeModel(isMakeModel)
    {
    }
    SceneObject* MakeModel() override;
    Routine PreloadModelAsync() const override;
    using ModelBase::PreloadMotionAsync;
    Routine PreloadMotionAsync(const MotionIds& motionIds) const override;
    Routine MakeModelAsync(std::function<void(SceneObject*)> onMaked);

private:
    YondelModelCode code;
    bool isMakeModel;
};

struct YondelPartsAction : YondelAction {
    explicit YondelPartsAction(const YondelPartsModelData& modelData);
    MotionIds GetYondelPartsAllMotions() const { return GetAllMotions(); }
};

/// Base of the builders that put parts on a yondel, one after the other.
class YondelPartsCharacter : public CharacterBase {
public:
    /// The model data of the part that is being built.
    YondelPartsModelData modelData;
    bool isCreateModel = true;

    /// An empty holder: the models are made by MakePart.
    SceneObject* MakeCharacter() override { return &MakeEmpty("YondelParts"); }
    std::shared_ptr<ModelBase> CreateCharacterModel() override;
    std::shared_ptr<ActionBase> CreateCharacterAction() override;
    /// Adds the components that a part needs in the field.
    void SetupObjectComponent(SceneObject& part) override;
    IMotionLoader CreateMotionLoader() const override;

    static std::string CreateYondelPartObjectName(std::uint32_t serial);
    /// The yondel's bones, which parts can be attached to; empty if the body has no skin.
    static std::vector<Ref<Transform>> BonesOf(const SceneObject& yondel);
    static Transform* FindBone(const SceneObject& yondel, std::string_view name);

protected:
    /// Creates the part with its components; none when its model is missing.
    SceneObject* MakePart(const YondelPartsData& part, std::uint32_t serial);
};

namespace YondelPartsDataExtensions {
inline bool IsWeapon(const YondelPartsData& part)
{
    return part.partsCategory() == YondelPartsCategory::Main || part.partsCategory() == YondelPartsCategory::Sub;
}
} // namespace YondelPartsDataExtensions

} // namespace yondel
