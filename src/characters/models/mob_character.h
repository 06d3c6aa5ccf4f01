#pragma once
#include "characters/models/build_model_data.h"
#include "characters/models/character_base.h"

namespace yondel {

inline CharacterOutfit OutfitOf(const BuildFigureData& data)
{
    return {data.personCode, data.body, data.weaponRight, data.weaponLeft};
}

/// Base of the builders of monsters and NPCs.
class FigureCharacter : public CharacterBase {
public:
    explicit FigureCharacter(const BuildFigureData& buildData) : buildData(buildData) {}
    BuildFigureData buildData;

    std::shared_ptr<ModelBase> CreateCharacterModel() override;
    std::shared_ptr<ActionBase> CreateCharacterAction() override;
    /// A hero's clips for a hero's model, else those of a model of one piece.
    IMotionLoader CreateMotionLoader() const override;
};

class MobCharacter : public FigureCharacter {
public:
    explicit MobCharacter(const BuildMobData& buildData) : FigureCharacter(buildData) {}
    /// Loads the monster's clips. If it is made of parts, only the main part has clips, and the others move with its
    /// bones.
    IMotionLoader CreateMotionLoader() const override;
    MotionController& SetMobMotionLoader(SceneObject& character) const { return SetMotionLoader(character); }
};

class NpcCharacter : public FigureCharacter {
public:
    explicit NpcCharacter(const BuildNpcData& buildData) : FigureCharacter(buildData) {}
    MotionController& SetNpcMotionLoader(SceneObject& character) const { return SetMotionLoader(character); }
};

} // namespace yondel
