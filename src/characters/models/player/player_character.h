#pragma once
#include "characters/models/character_base.h"
#include "characters/models/player/player_model_data.h"

namespace yondel {

class PlayerModelLoader;

/// Builds an avatar or a hero: an object without a body, below which its PlayerModelLoader puts the model later.
class PlayerCharacter : public CharacterBase {
public:
    explicit PlayerCharacter(PlayerModelData modelData) : modelData(std::move(modelData)) {}
    PlayerModelData modelData;

    SceneObject* MakeCharacter() override { return &MakeEmpty("PlayerObject"); }
    std::shared_ptr<ModelBase> CreateCharacterModel() override;
    std::shared_ptr<ActionBase> CreateCharacterAction() override;
    /// For a battle.
    void SetupObjectComponent(SceneObject& character) override;
    IMotionLoader CreateMotionLoader() const override { return MakeMotionLoader(modelData); }

    std::uint64_t FacePatternPersonCode() const { return modelData.FacePatternPersonCode; }
    static PlayerModelLoader& AttachModelLoader(SceneObject& playerObject);
    static IMotionLoader MakeMotionLoader(const PlayerModelData& modelData);
    static CharacterOutfit OutfitOf(const PlayerModelData& modelData);
    /// The model has come: it gets its motions, and the object's controllers learn of it.
    static void ResetPlayerModel(YondelObjectData& objectData, const PlayerModelData& modelData,
        MotionController& motionCtrl, bool waitLoad = false);
};

} // namespace yondel
