/*
 * Turns motion ids into clip paths, and loads or preloads the clips found there. Each factory
 * function binds the codes of one model into a function from id to path. Preloading and loading
 * both go through that function, so LoadMotion looks for a clip under the path by which it was
 * preloaded.
 */
#include "characters/models/actions/motion_loader.h"

#include "resources/resource_store.h"
#include "resources/resources_manager.h"

#include "engine/animation/animation_player.h"

namespace yondel {

using std::uint32_t;

std::string IMotionLoader::GetMotionPath(MOTION_ID motionID) const
{
    return pathOf ? pathOf(static_cast<uint32_t>(motionID)) : std::string();
}

std::shared_ptr<AnimationClip> IMotionLoader::LoadMotion(MOTION_ID motionID) const
{
    return pathOf ? ResourcesManager::GetInstance().LoadPlayerAnimationClip(GetMotionPath(motionID)) : nullptr;
}

Routine IMotionLoader::PreloadMotionAsync(const MotionIds& motionIds) const
{
    std::vector<std::string> paths;
    // Without a path function the list stays empty, but the caller still gets a routine to run.
    if (pathOf)
        for (const MOTION_ID id : motionIds) paths.push_back(GetMotionPath(id));
    return ResourceStore::Instance().PreloadMultipleAsyncCoroutine(std::move(paths));
}

IMotionLoader MotionLoader(uint32_t modelType, uint32_t modelCategory, uint32_t motionType)
{
    // The codes are captured by value, because the loader outlives this call.
    return IMotionLoader(
        [=](uint32_t id) { return ResourcesPath::AllInOneMotionPath(modelType, modelCategory, id, motionType); });
}

IMotionLoader PlayerMotionLoader(uint32_t modelType, uint32_t modelCategory, uint32_t motionType)
{
    // Here the motion type comes before the id, while AllInOneMotionPath takes it last. Both are
    // plain numbers, so mixing them up would still compile.
    return IMotionLoader(
        [=](uint32_t id) { return ResourcesPath::PlayerMotionPath(modelType, modelCategory, motionType, id); });
}

IMotionLoader PartMobMotionLoader(uint32_t modelType, uint32_t modelCategory)
{
    return IMotionLoader([=](uint32_t id) { return ResourcesPath::PartMobMotionPath(modelType, modelCategory, id); });
}

IMotionLoader YondelMotionLoader(uint32_t modelType, uint32_t modelCategory, uint32_t baseModelId)
{
    return IMotionLoader(
        [=](uint32_t id) { return ResourcesPath::YondelMotionPath(modelType, modelCategory, baseModelId, id); });
}

IMotionLoader YondelFacilityMotionLoader(uint32_t modelType, uint32_t modelCategory, uint32_t baseModelId)
{
    return IMotionLoader([=](uint32_t id) {
        return ResourcesPath::YondelFacilityMotionPath(modelType, modelCategory, baseModelId, id);
    });
}

void LoadMotionAll(AnimationPlayer& animation, uint32_t modelType, uint32_t modelCategory, uint32_t baseModelId)
{
    constexpr std::size_t digits = 3;
    // Cuts off as many characters as ResourcesPath::Path has, which relies on the folder path
    // beginning with it.
    const std::string folder = ResourcesPath::YondelFacilityAnimationFolderPath(modelType, modelCategory, baseModelId)
                                   .substr(ResourcesPath::Path.size());
    ResourceStore& store = ResourceStore::Instance();
    // Resources that aren't animation clips fail the cast and are skipped. A name that ends in
    // "012" gives a state called "012", so names need at least three characters.
    for (const std::string& name : store.BuiltInNames(folder))
        if (const auto clip = std::dynamic_pointer_cast<AnimationClip>(store.LoadBuiltIn(name)))
            animation.Add(clip, name.substr(name.size() - digits));
}

} // namespace yondel
