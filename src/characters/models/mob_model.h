#pragma once
#include "characters/models/build_model_data.h"
#include "characters/models/model_base.h"

namespace yondel {

class CharacterObjectCache;

/// The model of a monster or an NPC. The cache's key consists of type, category and variation, without equipment.
class MobModel final : public ModelBase {
public:
    using UseCacheType = yondel::UseCacheType;
    explicit MobModel(const BuildFigureData& data) : data(data) {}

    SceneObject* MakeModel() override;
    SceneObject* MakeModelFromCache() override;
    bool RegisterCache(SceneObject& gameobj) override;
    bool IsCached() const override;
    Routine PreloadModelAsync() const override;
    using ModelBase::PreloadMotionAsync;
    Routine PreloadMotionAsync(const MotionIds& motionIds) const override;

private:
    /// None if the manager that owns the cache doesn't exist.
    CharacterObjectCache* Cache() const;

    BuildFigureData data;
};

using NpcModel = MobModel;

} // namespace yondel
