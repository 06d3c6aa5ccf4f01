#pragma once
#include "characters/models/character_base.h"
#include "characters/models/player/player_model_data.h"

namespace yondel {

class PlayerModelLoader;

/// Builds an avatar or a hero: an empty object, below which its PlayerModelLoader places the model later.
class PlayerCharacter : public CharacterBase {
public:
    explicit PlayerCharacter(PlayerModelData modelData) : modelData(std::move(modelData)) {}
    PlayerModelData modelData;

    SceneObject* MakeCharacter() override { return &MakeEmpty("PlayerObject"); }
    std::shared_ptr<ModelBase> CreateCharacterModel() override;
    std::shared_ptr<ActionBase> CreateCharacterAction() override;
    /// Adds the data and controllers for battles.
    void SetupObjectComponent(SceneObject& character) override;
    IMotionLoader CreateMotionLoader() const override { return MakeMotionLoader(modelData); }

    std::uint64_t FacePatternPersonCode() const { return modelData.FacePatternPersonCode; }
    static PlayerModelLoader& AttachModelLoader(SceneObject& playerObject);
    static IMotionLoader MakeMotionLoader(const PlayerModelData& modelData);
    static CharacterOutfit OutfitOf(const PlayerModelData& modelData);
    /// Call this when the model is loaded. Connects it with its motions and the object's controllers.
    static void ResetPlayerModel(YondelObjectData& objectData, const PlayerModelData& modelData,
        MotionController& motionCtrl, bool waitLoad = false);
};

} // namespace yondel
