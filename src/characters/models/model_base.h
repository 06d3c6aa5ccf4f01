#pragma once
#include "characters/models/actions/action_id.h"
#include "characters/models/actions/motion_loader.h"

namespace engine {
class ObjectTemplate;
class SceneObject;
} // namespace engine

namespace yondel {

/// Receives the weapons of a model that is made.
struct EquipmentObjectReferenceData {
    Ref<SceneObject> RightEquipmentObject, LeftEquipmentObject;
};

/// Preloads and makes the model of a character. Its routines may outlive it. Making a model returns none if its
/// template is missing.
class ModelBase {
public:
    virtual ~ModelBase() = default;

    virtual SceneObject* MakeModel() = 0;
    /// A copy of the template in the cache.
    virtual SceneObject* MakeModelFromCache() { return nullptr; }
    /// Returns whether the cache has taken the object, which it then owns.
    virtual bool RegisterCache(SceneObject&) { return false; }
    virtual bool IsCached() const { return false; }

    virtual Routine PreloadModelAsync() const = 0;
    virtual Routine PreloadMotionAsync(const MotionIds& motionIds) const = 0;
    Routine PreloadMotionAsync(const std::vector<std::string>& actionDataFilePaths, LOAD_TYPE loadType) const;
    /// Preloads first the model, then its motions.
    Routine PreloadModelWithMotionAsync(const MotionIds& motionIds) const;
    Routine PreloadModelWithMotionAsync(const std::vector<std::string>& actionDataFilePaths, LOAD_TYPE loadType) const;

protected:
    static SceneObject* Instantiate(const std::shared_ptr<const ObjectTemplate>& from);
};

} // namespace yondel
