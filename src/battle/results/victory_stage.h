#pragma once
#include "battle/battle_object_data.h"
#include "field/objects/states/object_state.h"
#include "ui/forward.h"

#include "engine/animation/clip.h"

namespace yondel {

/// The place where the winners pose, and the camera that shows them.
namespace VictoryStage {

/// The ids of the rows of BattleResultFormationTable.
enum POSITION_ID : std::uint32_t { CAMERA = 1, PLAYER1 = 11, PLAYER6 = 16, YONDEL = 21 };
using Party = std::vector<Ref<BattleObjectData>>;

/// Returns the player's own heroes and yondel, by ascending object id. They no longer follow the server, and change to
/// this state.
Party TakeOverParty(OBJECT_STATE state);
/// Stops the camera, and moves it and the party to the positions that the map defines.
void LineUp(const Party& party);
/// Where the ray hits the map; the origin when it doesn't.
Vec3 GroundAlong(Vec3 from, Vec3 direction);
void MoveOutOfView(const Ref<BattleObjectData>& fighter);

/// None when the camera has no AnimationPlayer.
AnimationPlayer* CameraAnimation();
void PlayCameraAnimation(const std::shared_ptr<AnimationClip>& clip);

} // namespace VictoryStage

} // namespace yondel
