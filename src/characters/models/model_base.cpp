/*
 * Holds what the models of characters share: turning action files into motion ids, preloading in
 * sequence, and making objects from templates.
 */
#include "characters/models/model_base.h"

#include "characters/models/actions/action_controller.h"

#include "engine/scene.h"

namespace yondel {

namespace {

// A free function that owns both routines by value. The coroutine thus keeps no pointer to the
// model, which may be gone before the loading ends.
Routine OneAfterTheOther(Routine first, Routine second)
{
    co_await first;
    co_await second;
}

} // namespace

Routine ModelBase::PreloadMotionAsync(const std::vector<std::string>& actionDataFilePaths, LOAD_TYPE loadType) const
{
    return PreloadMotionAsync(ActionController::GetMotionIds(actionDataFilePaths, loadType));
}

Routine ModelBase::PreloadModelWithMotionAsync(const MotionIds& motionIds) const
{
    return OneAfterTheOther(PreloadModelAsync(), PreloadMotionAsync(motionIds));
}

Routine ModelBase::PreloadModelWithMotionAsync(
    const std::vector<std::string>& actionDataFilePaths, LOAD_TYPE loadType) const
{
    return PreloadModelWithMotionAsync(ActionController::GetMotionIds(actionDataFilePaths, loadType));
}

SceneObject* ModelBase::Instantiate(const std::shared_ptr<const ObjectTemplate>& from)
{
    return from ? &Scene::Current().Make(*from) : nullptr;
}

} // namespace yondel
