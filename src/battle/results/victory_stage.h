#pragma once
#include "battle/battle_object_data.h"
#include "field/objects/states/object_state.h"
#include "ui/forward.h"

#include "engine/animation/clip.h"

namespace yondel {

/// Where the winners pose, and the camera that looks at them.
namespace VictoryStage {

/// The ids of the rows of BattleResultFormationTable.
enum POSITION_ID : std::uint32_t { CAMERA = 1, PLAYER1 = 11, PLAYER6 = 16, YONDEL = 21 };
using Party = std::vector<Ref<BattleObjectData>>;

/// The player's own, by object id. They no longer follow the server, and are put into this state.
Party TakeOverParty(OBJECT_STATE state);
/// Stops the camera, and puts it and them where the map wants them.
void LineUp(const Party& party);
/// Where a ray meets the map; the origin when it doesn't.
Vec3 GroundAlong(Vec3 from, Vec3 direction);
void MoveOutOfView(const Ref<BattleObjectData>& fighter);

/// None when the camera has no such thing.
AnimationPlayer* CameraAnimation();
void PlayCameraAnimation(const std::shared_ptr<AnimationClip>& clip);

} // namespace VictoryStage

} // namespace yondel
