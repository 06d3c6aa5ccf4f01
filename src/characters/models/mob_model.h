#pragma once
#include "characters/models/build_model_data.h"
#include "characters/models/model_base.h"

namespace yondel {

class CharacterObjectCache;

/// The model of a monster or an NPC. The cache knows it by type, category and variation, whatever it wears.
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
    /// None without its manager.
    CharacterObjectCache* Cache() const;

    BuildFigureData data;
};

using NpcModel = MobModel;

} // namespace yondel
