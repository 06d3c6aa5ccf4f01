/*
 * Puts objects where they belong when they appear. The start position functions find the ground
 * below a point and hand the result to Place, which resets the transform and informs the remote
 * controller. Yondels and servants are set relative to the object they track and bypass Place.
 */
#include "field/objects/start_positions.h"

#include "boot/game_main_object.h"
#include "field/map/block_manager.h"
#include "field/objects/data/servant_field_data.h"
#include "field/objects/data/yondel_field_data.h"
#include "field/objects/ground.h"
#include "field/objects/remote_object_controller.h"
#include "net/vectors.h"

#include "engine/log.h"

namespace yondel {
namespace {

// The transform is reset first, so the remote controller is told when the object already stands at
// its new place.
void Place(YondelObjectData& obj, Vec3 position, std::optional<float> yaw = {})
{
    BlockManager::ResetTransform(&obj, position, yaw);
    if (obj.RemoteCtrl) obj.RemoteCtrl->OnSetUpStartPosition();
}

Vec3 Grounded(const YondelObjectData& obj, Vec3 position)
{
    return obj.IsGravityNeglect ? position : StartPositions::RaycastGroundPosition(position);
}

} // namespace

Vec3 StartPositions::RaycastGroundPosition(Vec3 basePos)
{
    // Positions from the offline files have no heights.
    const auto ground = GroundUnder(basePos, GameMainObject::IsOfflineMode() ? 200 - basePos.y : 5);
    // Without a hit the point is returned unchanged, so callers can't tell a miss from ground at
    // that very height.
    return ground ? ground->point : basePos;
}

void StartPositions::SetUpStartPosition(YondelObjectData& obj, const vector3_direction_struct& position)
{
    // An object without a usable position stays where it is.
    if (!IsPlace(s3cVector(position))) return Log(LogKind::Warning, Format("object {0} has no place", obj.ObjectID));
    Place(obj, Grounded(obj, s3cVector(position)), static_cast<float>(position.direction));
}

void StartPositions::SetUpStartPosition(YondelObjectData& obj) { Place(obj, Grounded(obj, obj.Position())); }

void StartPositions::SetUpStartPosition(
    YondelObjectData& obj, const vector3_direction_struct& position, float floatingHeight)
{
    // Asks for the ground even if the object ignores gravity, and passes no yaw.
    Place(obj, RaycastGroundPosition(s3cVector(position)) + upAxis * floatingHeight);
}

void StartPositions::SetUpRaidMobPartsStartPosition(YondelObjectData& raidMob)
{
    for (YondelObjectData* part : raidMob.object.Below<YondelObjectData>()) SetUpStartPosition(*part);
}

void StartPositions::SetUpYondelPosition(YondelFieldData& yondel)
{
    constexpr float behind = 12;
    const auto& owner = yondel.TrackingTarget;
    if (!owner) return;
    // The forward direction is flattened, so an owner who looks up or down doesn't shift the
    // yondel's height. An owner at z = 0 facing +z gets it at z = -12.
    const Vec3 place = owner->Position() - Horizontal(owner->transform.Forward()) * behind;
    const auto ground = GroundUnder(place, 100);
    // With no ground found, the yondel hovers half its height above the owner's level.
    yondel.transform.SetPosition(ground ? ground->point : place + upAxis * (OrEmpty(yondel.PersonData()).height / 2));
    yondel.transform.SetRotation(LookAlong(Horizontal(owner->Position() - place)));
}

void StartPositions::SetUpServantPosition(ServantFieldData& servant)
{
    if (servant.TrackingTarget) servant.transform.SetPosition(servant.TrackingTarget->Position());
}

} // namespace yondel
