#pragma once
#include "characters/models/character_base.h"
#include "characters/models/yondel/yondel_model.h"

namespace yondel {

class YondelFieldData;

/// Base of the builders of yondels. A yondel's object is its base model.
class YondelCharacter : public CharacterBase {
public:
    static constexpr std::uint64_t DefaultCoverCode = 23'000'100'101;

    explicit YondelCharacter(const YondelModelData& modelData) : modelData(modelData) {}
    YondelModelData modelData;

    std::shared_ptr<ModelBase> CreateCharacterModel() override;
    std::shared_ptr<ActionBase> CreateCharacterAction() override;
    /// Adds the data and controllers for the field.
    void SetupObjectComponent(SceneObject& yondelObject) override;
    IMotionLoader CreateMotionLoader() const override { return MakeMotionLoader(modelData); }

    static IMotionLoader MakeMotionLoader(const YondelModelData& modelData);
    static void ResetPlayerModel(
        YondelObjectData& objectData, const YondelModelData& modelData, MotionController& motionCtrl);
    /// Adds the effects that the master data define for this model.
    static void SetLinkEffect(YondelObjectData& objectData, std::uint32_t modelCode);

    /// For the player's own yondel, the player's character also stores the cover.
    static void AddYondelCover(YondelFieldData& yondelFieldData, std::uint64_t coverCode);
    /// Loads and applies a cover, 0 for the default one, unless the yondel already has it or another one is requested
    /// meanwhile. Returns the code of the new cover at once.
    static std::uint64_t CreateCoverMaterial(
        SceneObject& baseModel, std::uint64_t baseCoverCode, std::uint64_t coverCode);
};

/// A facility inside the yondel, as menus show it.
class YondelFacilityCharacter final : public CharacterBase {
public:
    explicit YondelFacilityCharacter(const YondelFacilityModelData& modelData) : ModelData(modelData) {}
    YondelFacilityModelData ModelData;

    std::shared_ptr<ModelBase> CreateCharacterModel() override;
    std::shared_ptr<ActionBase> CreateCharacterAction() override;
    void SetupObjectComponent(SceneObject& object) override;
    IMotionLoader CreateMotionLoader() const override;

    /// Doesn't call back when the model can't be made.
    Routine MakeYondelFacilityCharacter(OnModelLoaded onLoadEnd);
};

} // namespace yondel
