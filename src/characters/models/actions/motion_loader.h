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

/// Where the clips of one model lie. One that was made of nothing has none.
class IMotionLoader {
public:
    IMotionLoader() = default;
    explicit IMotionLoader(std::function<std::string(std::uint32_t motionID)> pathOf) : pathOf(std::move(pathOf)) {}
    explicit operator bool() const { return bool(pathOf); }

    std::string GetMotionPath(MOTION_ID motionID) const;
    /// Of what was loaded ahead.
    std::shared_ptr<AnimationClip> LoadMotion(MOTION_ID motionID) const;
    Routine PreloadMotionAsync(const MotionIds& motionIds) const;

private:
    std::function<std::string(std::uint32_t)> pathOf;
};

/// Monsters, NPCs and all other models of one piece. The variations of a model move alike.
IMotionLoader MotionLoader(std::uint32_t modelType, std::uint32_t modelCategory, std::uint32_t motionType = 0);
/// Avatars and heroes.
IMotionLoader PlayerMotionLoader(std::uint32_t modelType, std::uint32_t modelCategory, std::uint32_t motionType);
IMotionLoader PartMobMotionLoader(std::uint32_t modelType, std::uint32_t modelCategory);
IMotionLoader YondelMotionLoader(std::uint32_t modelType, std::uint32_t modelCategory, std::uint32_t baseModelId);
IMotionLoader YondelFacilityMotionLoader(
    std::uint32_t modelType, std::uint32_t modelCategory, std::uint32_t baseModelId);

/// For tools: every clip of a facility that came with the application, named by the last three digits of its file.
void LoadMotionAll(
    AnimationPlayer& animation, std::uint32_t modelType, std::uint32_t modelCategory, std::uint32_t baseModelId);

} // namespace yondel
