/*
 * Keeps the camera mode and finds the object to look at. A mode change stores the mode first and
 * then sends it with the matching target to the listeners, while stepping through the yondels
 * changes only the target.
 */
#include "yondel/battle/camera/yondel_battle_camera_modes.h"

#include "field/camera/camera_util.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"
#include "yondel/battle/fighters/yondel_battle_field_characters.h"
#include "yondel/battle/yondel_battle_manager.h"

namespace yondel {

using Mode = YondelBattleCameraMode;

void YondelBattleCameraModes::SetCurrentCameraMode(Mode mode)
{
    currentCameraMode = mode;
    OnChangeCameraMode(mode, GetCameraLookTargetObject());
}

SceneObject* YondelBattleCameraModes::GetCameraLookTargetObject()
{
    // Relies on the order of the enum, in which the spectators' modes start with FreeWatch.
    if (currentCameraMode < Mode::FreeWatch) {
        const auto* own = battle.SelfBattleData();
        return own ? &own->object : nullptr;
    }
    const auto& yondels = battle.FieldYondelCharacters;
    if (yondels.empty()) return nullptr;
    // Yondels may have left since the index was chosen.
    VisitTargetPlayerIndex = std::clamp(VisitTargetPlayerIndex, 0, static_cast<int>(yondels.size()) - 1);
    const auto& data = std::next(yondels.begin(), VisitTargetPlayerIndex)->second->BattleData;
    return data ? &data->object : nullptr;
}

void YondelBattleCameraModes::MoveVisitTarget(int step)
{
    const int count = static_cast<int>(battle.FieldYondelCharacters.size());
    // Adding count keeps the result from being negative: of 3 yondels, a step of -1 from index 0
    // leads to (0 - 1 + 3) % 3 = 2.
    if (count > 0) VisitTargetPlayerIndex = (VisitTargetPlayerIndex + step + count) % count;
    CameraUtil::SetTargetObject(GetCameraLookTargetObject());
}

void YondelBattleCameraModes::SwitchVisitorCameraMode()
{
    if (currentCameraMode == Mode::FollowWatch)
        SetCurrentCameraMode(Mode::FollowWatchFixedHorizon);
    else
        SetCurrentCameraMode(currentCameraMode == Mode::FollowWatchFixedHorizon ? Mode::FreeWatch : Mode::FollowWatch);
}

} // namespace yondel
