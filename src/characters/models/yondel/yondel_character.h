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
    /// For the field.
    void SetupObjectComponent(SceneObject& yondelObject) override;
    IMotionLoader CreateMotionLoader() const override { return MakeMotionLoader(modelData); }

    static IMotionLoader MakeMotionLoader(const YondelModelData& modelData);
    static void ResetPlayerModel(
        YondelObjectData& objectData, const YondelModelData& modelData, MotionController& motionCtrl);
    /// The effects that the master data hang on this model.
    static void SetLinkEffect(YondelObjectData& objectData, std::uint32_t modelCode);

    /// The player's own character remembers the cover of his yondel.
    static void AddYondelCover(YondelFieldData& yondelFieldData, std::uint64_t coverCode);
    /// Loads a cover, 0 for the default one, and puts it on unless it is worn already or another one has been asked for
    /// meanwhile. Answers at once with the code that is in force from now on.
    static std::uint64_t CreateCoverMaterial(
        SceneObject& baseModel, std::uint64_t baseCoverCode, std::uint64_t coverCode);
};

/// A facility of the yondel's inside, as menus show it.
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
