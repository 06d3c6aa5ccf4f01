/*
 * Makes and preloads the models of monsters and NPCs, and keeps reusable ones in the object cache
 * of the field or the battle. The kind of the model type selects the loader, and heroes are
 * assembled by PlayerModel. The cache methods all go through Cache(), so they do nothing and
 * report failure when there is no cache.
 */
#include "characters/models/mob_model.h"

#include "battle/battle_manager.h"
#include "characters/models/player/player_model.h"
#include "field/objects/field_manager.h"
#include "field/presentation/character_object_cache.h"
#include "masterdata/helpers/person_table_helper.h"
#include "resources/resources_load_helper.h"
#include "resources/resources_manager.h"

namespace yondel {

SceneObject* MobModel::MakeModel()
{
    ResourcesManager& resources = ResourcesManager::GetInstance();
    switch (ResourcesPath::ModelTypeToKind(data.modelType)) {
    case MODEL_KIND::PARTS_MOB:
        return Instantiate(
            resources.LoadPartMobTypeModel(data.modelType, data.modelCategory, data.variation, data.partIndex));
    case MODEL_KIND::ALLY:
        // A hero's model consists of separate parts, and the display settings of the person decide
        // which of them are shown.
        return PlayerModel::LoadAllyModel(data, PersonTableHelper::GetPartCategoryDisplaySettingData(data.personCode));
    default:
        return Instantiate(resources.LoadAllInOneTypeModel(data.modelType, data.modelCategory, data.variation));
    }
}

CharacterObjectCache* MobModel::Cache() const
{
    // The two managers have different types, hence the generic lambda. The manager is tested
    // first, as either may not exist.
    const auto of = [](const auto& manager) { return manager ? manager->ObjectCache.get() : nullptr; };
    // Any cache type other than Field means the battle's cache.
    return data.useCacheType == UseCacheType::Field ? of(FieldManager::GetInstance())
                                                    : of(BattleManager::GetInstance());
}

SceneObject* MobModel::MakeModelFromCache()
{
    CharacterObjectCache* cache = Cache();
    return cache ? cache->Get(data.modelType, data.modelCategory, data.variation) : nullptr;
}

bool MobModel::IsCached() const
{
    const CharacterObjectCache* cache = Cache();
    return cache && cache->IsCached(data.modelType, data.modelCategory, data.variation);
}

bool MobModel::RegisterCache(SceneObject& gameobj)
{
    CharacterObjectCache* cache = Cache();
    return cache && cache->Register(data.modelType, data.modelCategory, data.variation, gameobj);
}

Routine MobModel::PreloadModelAsync() const
{
    // The weapons, face, hair and other parts are passed for each kind of model, not only for
    // heroes.
    return ResourcesLoadHelper::PreloadModel(data.modelType, data.modelCategory, data.variation, data.faceIndex,
        data.hairIndex, data.cap, data.accessory, PersonTableHelper::GetPartCategoryDisplaySettingData(data.personCode),
        data.weapons(), data.partIndex, data.bodyVariation);
}

Routine MobModel::PreloadMotionAsync(const MotionIds& motionIds) const
{
    return ResourcesLoadHelper::PreloadModelMotion(motionIds, data.modelType, data.modelCategory, data.motionType);
}

} // namespace yondel
