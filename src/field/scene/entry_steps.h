#pragma once
#include "boot/yondel_scene_manager.h"
#include "protocol/structs.h"

#include "engine/routine.h"

namespace yondel {
class InGameMainCamera;
}

// The steps from which the ways into an area, a block and a battle are made.
namespace yondel::EntrySteps {

using SceneType = YondelSceneManager::GameSceneType;

// The loading screen.
void Progress(float rate);
/// Ends when it covers the picture.
Routine ShowLoading(SceneType type, bool isProgressZeroStart, std::optional<float> progress = {});
Routine HideLoading();
/// Until the player has closed the offer, reward or result that he is reading, in sight. A drama that waits for the
/// same doesn't come any more.
Routine WaitForReader();
/// One that has been cut short takes some frames to give back what it has taken.
Routine EndOfEventScene();
/// While this exists the world isn't drawn: until the way in ends, or gives way to another one.
class [[nodiscard]] HiddenWorld {
public:
    HiddenWorld();
    ~HiddenWorld();
    HiddenWorld(const HiddenWorld&) = delete;

private:
    Ref<InGameMainCamera> camera; // a scene may have another one by then
};

/// The map of a block with its fog and its event locations.
Routine LoadBlock(block_data_struct block);
void RequestRaid(const block_data_struct& block);
/// Those who belong to the block, with the progress after each kind; other players come by and by.
Routine CreateMembers(block_data_struct block, std::vector<field_another_playerinformation_struct> others, Vec3 centre,
    std::array<float, 3> progress);
/// The block's own music, and what the player's boosts show.
void StartSurroundings(const block_data_struct& block, const field_self_playerinformation_struct& self);
/// Hides whoever is in another block.
void DisplayAreaBlockMembers();

enum class CameraInitializeMode { Normal, AreaMove, Restore };
/// Before there is somebody to follow.
void SetCameraPosition(Vec3 position);
/// Behind the player; with Restore, on the side on which it was.
void InitalizeAreaBlockCamera(CameraInitializeMode mode);

inline const area_position_struct& PlaceOf(const field_self_playerinformation_struct& self)
{
    return self.displayinfo.blockobject.baseinformatin.position;
}
inline Vec3 PointOf(const vector3_direction_struct& place) { return {place.x, place.y, place.z}; }

} // namespace yondel::EntrySteps
