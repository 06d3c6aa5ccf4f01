#pragma once
#include "core/common.h"
#include "core/motion_id.h"

#include "engine/routine.h"

#include <functional>
#include <string>
#include <vector>

namespace engine {
class AnimationClip;
class AnimationPlayer;
} // namespace engine

namespace yondel {

using MotionIds = std::vector<MOTION_ID>;

/// Knows where the clips of a model are stored. A default-constructed loader has none.
class IMotionLoader {
public:
    IMotionLoader() = default;
    explicit IMotionLoader(std::function<std::string(std::uint32_t motionID)> pathOf) : pathOf(std::move(pathOf)) {}
    explicit operator bool() const { return bool(pathOf); }

    std::string GetMotionPath(MOTION_ID motionID) const;
    /// The motion must have been preloaded.
    std::shared_ptr<AnimationClip> LoadMotion(MOTION_ID motionID) const;
    Routine PreloadMotionAsync(const MotionIds& motionIds) const;

private:
    std::function<std::string(std::uint32_t)> pathOf;
};

/// Loads the clips of monsters, NPCs and other one-piece models. All variations of a model share their clips.
IMotionLoader MotionLoader(std::uint32_t modelType, std::uint32_t modelCategory, std::uint32_t motionType = 0);
/// Loads the clips of avatars and heroes.
IMotionLoader PlayerMotionLoader(std::uint32_t modelType, std::uint32_t modelCategory, std::uint32_t motionType);
IMotionLoader PartMobMotionLoader(std::uint32_t modelType, std::uint32_t modelCategory);
IMotionLoader YondelMotionLoader(std::uint32_t modelType, std::uint32_t modelCategory, std::uint32_t baseModelId);
IMotionLoader YondelFacilityMotionLoader(
    std::uint32_t modelType, std::uint32_t modelCategory, std::uint32_t baseModelId);

/// For tools: adds all built-in clips of a facility, named by the last three digits of their files.
void LoadMotionAll(
    AnimationPlayer& animation, std::uint32_t modelType, std::uint32_t modelCategory, std::uint32_t baseModelId);

} // namespace yondel
