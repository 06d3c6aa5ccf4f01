/*
 * Arranges the party and the camera for the victory scene. TakeOverParty first gathers the
 * player's fighters and takes them out of remote control; LineUp then places the camera and stands
 * the fighters on the ground that it looks at. Poses come from the map's master data where it has
 * them, and from the fixed tables below otherwise. The remaining functions find the ground, sink
 * fighters out of sight and play clips on the camera.
 */
#include "battle/results/victory_stage.h"

#include "battle/battle_manager.h"
#include "battle/hud/hud_utility.h"
#include "boot/game_main_object.h"
#include "core/names.h"
#include "field/camera/camera_component.h"
#include "field/camera/camera_control.h"
#include "field/camera/camera_util.h"
#include "field/objects/remote_object_controller.h"
#include "field/objects/states/object_state_controller.h"
#include "masterdata/database_asset.h"
#include "player/user_info_model.h"
#include "ui/widgets.h"

#include "engine/camera.h"
#include "engine/physics/physics.h"
#include "engine/scene.h"

namespace yondel {

namespace VictoryStage {
namespace {

// Positions for maps that don't define any; the height is replaced by that of the ground.
constexpr Vec3 tmpPositions[] = {{0, 9, 0}, {0.5f, 9, 0.5f}, {-0.5f, 9, 0.5f}, {1, 9, 0}, {-1, 9, 0}, {1.5f, 9, 0.5f}};
// Chosen by the Yondel's index in the party, so the seventh entry serves one that comes after six
// others.
constexpr Vec3 tmpYondelPositions[] = {
    {0, 9, 7}, {0.5f, 9, 7}, {-0.5f, 9, 7}, {1, 9, 7}, {-1, 9, 7}, {1.5f, 9, 7}, {0, 10, 7}};

struct Pose {
    Vec3 position, angles;
};
// Looks in the current battle's map, or in the map of the player's area if there is no battle
// data. An unknown map and a missing row both give none, and the callers then use their own
// defaults.
std::optional<Pose> PoseOf(std::uint32_t positionId)
{
    const auto& battle = BattleManager::GetInstance();
    const auto map = DatabaseAsset::GetInstance().GetMapInfo(
        battle && battle->BattleData ? battle->BattleData->mapCode : UserInfoModel::Get().MasterAreaBlock);
    if (!map) return std::nullopt;
    for (const auto& row : FindOrEmpty(Master().BattleResultFormationTable, map->resultId))
        if (row.position_id == positionId)
            return Pose{{row.position_x, row.position_y, row.position_z}, {row.rotate_x, row.rotate_y, row.rotate_z}};
    return std::nullopt;
}

// The height is 0 without a camera, and also when its line of sight meets no ground.
float GroundInSight()
{
    const Camera* camera = CameraUtil::FindMainCamera();
    return camera ? GroundAlong(camera->transform.Position(), camera->transform.Forward()).y : 0;
}

void SetPlayerAlignment(BattleObjectData& fighter, std::size_t index, float ground)
{
    const auto positionId = fighter.IsYondel() ? YONDEL : PLAYER1 + static_cast<std::uint32_t>(index);
    // A fighter beyond the sixth place stays where it is. As long as the ids PLAYER1 to PLAYER6
    // are consecutive, this also keeps `index` within the six entries of tmpPositions.
    if (!fighter.IsYondel() && positionId > PLAYER6) return;
    auto pose = PoseOf(positionId);
    if (!pose) {
        // A Yondel keeps its own x and z in offline mode or when the table has no entry for it;
        // only its height is then adapted.
        pose = Pose{fighter.Position(), {0, 180, 0}};
        if (!fighter.IsYondel())
            pose->position = tmpPositions[index];
        else if (index < std::size(tmpYondelPositions) && !GameMainObject::IsOfflineMode())
            pose->position = tmpYondelPositions[index];
        pose->position.y = ground;
    }
    if (fighter.StateCtrl) fighter.StateCtrl->DirectRotate(pose->angles.y);
    fighter.transform.SetPosition(pose->position);
}

} // namespace

// The order by id decides the places in LineUp. Summoned fighters and a Yondel's parts are left
// out, as they would take places from the heroes.
Party TakeOverParty(OBJECT_STATE state)
{
    Party party;
    for (BattleObjectData* fighter : FightersById()) {
        if (!fighter->IsSelf() || fighter->IsSummon || fighter->IsYondelParts()) continue;
        party.emplace_back(fighter);
        // The controller could otherwise go on moving a fighter that should hold its pose.
        if (fighter->RemoteCtrl) fighter->RemoteCtrl->SetEnabled(false);
        if (fighter->StateCtrl) fighter->StateCtrl->ForceChangeState(state);
    }
    return party;
}

void LineUp(const Party& party)
{
    if (CameraControl* control = CameraUtil::GetCameraControl()) control->IsMove = false;
    if (CameraComponent* camera = CameraUtil::FindCameraComponent()) {
        const Pose pose = PoseOf(CAMERA).value_or(Pose{{0, GroundInSight() + 2, -5.5f}, {10, 0, 0}});
        camera->transform.SetPosition(pose.position);
        camera->transform.SetAngles(pose.angles);
    }
    // Measured again, because the camera has just been moved and now looks at another spot.
    const float ground = GroundInSight();
    // A fighter that is gone keeps its index: if the second is missing, the third still stands at
    // the place of PLAYER3.
    for (std::size_t i = 0; i < party.size(); ++i)
        if (party[i]) SetPlayerAlignment(*party[i], i, ground);
}

// Gives the origin when the ray hits nothing, which a caller can't tell from a hit there.
Vec3 GroundAlong(Vec3 from, Vec3 direction)
{
    const auto hit = PhysicsOf(Scene::Current()).Ray(from, direction, endless, LayerUtility::MapCollision);
    return hit ? hit->point : Vec3(0);
}
// Sinks the fighter to a height of -100 instead of hiding it, so its object stays active and
// usable.
void MoveOutOfView(const Ref<BattleObjectData>& fighter)
{
    if (fighter) fighter->transform.SetPosition({fighter->Position().x, -100, fighter->Position().z});
}

AnimationPlayer* CameraAnimation()
{
    const CameraComponent* camera = CameraUtil::FindCameraComponent();
    return camera ? camera->object.Get<AnimationPlayer>() : nullptr;
}
// Does nothing without a clip or a player, so maps without a camera flight need no special case in
// the callers.
void PlayCameraAnimation(const std::shared_ptr<AnimationClip>& clip)
{
    AnimationPlayer* player = CameraAnimation();
    if (!player || !clip) return;
    player->SetEnabled(true);
    player->Add(clip, "result");
    player->Play("result");
}

} // namespace VictoryStage

} // namespace yondel
