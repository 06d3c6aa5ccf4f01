/*
 * Creates the model, the action and the motion loader of monsters and NPCs, all from the same
 * build data. The kind of the model type decides which clips are loaded.
 */
#include "characters/models/mob_character.h"

#include "characters/models/mob_model.h"
#include "resources/resources_path.h"

namespace yondel {

std::shared_ptr<ModelBase> FigureCharacter::CreateCharacterModel() { return std::make_shared<MobModel>(buildData); }

std::shared_ptr<ActionBase> FigureCharacter::CreateCharacterAction() { return std::make_shared<MobAction>(buildData); }

IMotionLoader FigureCharacter::CreateMotionLoader() const
{
    const bool isHero = ResourcesPath::ModelTypeToKind(buildData.modelType) == MODEL_KIND::ALLY;
    return (isHero ? PlayerMotionLoader : MotionLoader)(
        buildData.modelType, buildData.modelCategory, buildData.motionType);
}

IMotionLoader MobCharacter::CreateMotionLoader() const
{
    if (ResourcesPath::ModelTypeToKind(buildData.modelType) != MODEL_KIND::PARTS_MOB)
        return FigureCharacter::CreateMotionLoader();
    // Part 0 is the main part. The others get an empty loader.
    if (buildData.partIndex != 0) return {};
    return PartMobMotionLoader(buildData.modelType, buildData.modelCategory);
}

} // namespace yondel
