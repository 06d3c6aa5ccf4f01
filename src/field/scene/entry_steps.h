#pragma once
#include "boot/yondel_scene_manager.h"
#include "protocol/structs.h"

#include "engine/routine.h"

namespace yondel {
class InGameMainCamera;
}

// Steps that the entries into areas, blocks and battles have in common.
namespace yondel::EntrySteps {

using SceneType = YondelSceneManager::GameSceneType;

/// Sets the progress on the loading screen.
void Progress(float rate);
/// Ends when the loading screen covers the whole picture.
Routine ShowLoading(std::optional<SceneType> type, bool isProgressZeroStart, std::optional<float> progress = {});
Routine HideLoading();
/// Waits until the player has closed the offer, reward or result that they are reading. The loading screen is closed
/// meanwhile. Cancels a drama that waits for the same windows.
Routine WaitForReader();
/// Whether a change of place or a scene is in WaitForReader. The loading screen must stay closed meanwhile.
bool IsWaitingForReader();
/// Waits for an event scene that was stopped: it needs some frames to restore the camera and the screen.
Routine EndOfEventScene();
/// Hides the 3D world while this object exists: until the entry ends or is stopped.
class [[nodiscard]] HiddenWorld {
public:
    HiddenWorld();
    ~HiddenWorld();
    HiddenWorld(const HiddenWorld&) = delete;

private:
    Ref<InGameMainCamera> camera; // kept, because an event scene may replace the main camera
};

/// Loads the map of a block with its fog and its event locations.
Routine LoadBlock(block_data_struct block);
void RequestRaid(const block_data_struct& block);
/// Loads the NPCs of the block. `progress` has the loading progress after each step. Other players are loaded later.
Routine CreateMembers(block_data_struct block, std::vector<field_another_playerinformation_struct> others, Vec3 centre,
    std::array<float, 3> progress);
/// Starts the block's music, and the effects of the player's boosts.
void StartSurroundings(const block_data_struct& block);
/// Hides characters that are in another block.
void DisplayAreaBlockMembers();

enum class CameraInitializeMode { Normal, AreaMove, Restore };
/// Places the camera until there is a character to follow.
void SetCameraPosition(Vec3 position);
/// Places the camera behind the player; with Restore, on the same side as before.
void InitalizeAreaBlockCamera(CameraInitializeMode mode);

void InitializePlayerBattleCamera();
void DisplayBattleBlockMembers();

inline const area_position_struct& PlaceOf(const field_self_playerinformation_struct& self)
{
    return self.displayinfo.blockobject.baseinformatin.position;
}
inline Vec3 PointOf(const vector3_direction_struct& place) { return {place.x, place.y, place.z}; }

} // namespace yondel::EntrySteps
