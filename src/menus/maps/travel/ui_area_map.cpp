/*
 * Shows a region's picture with the warp points that are open to the player, and puts the yondel's
 * icon on one of them. The markers come with the map: OnCreate names them and listens to their
 * taps, then SetUp decides which are visible. SetUp can be called again whenever the open points
 * or the player's place have changed. A tap highlights its marker first and then goes out as a
 * code through OnClickWarpPointAction.
 */
#include "menus/maps/travel/ui_area_map.h"

#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "masterdata/helpers/world_table_helper.h"
#include "menus/maps/travel/ui_warp_point.h"
#include "menus/maps/warp/warp_point_model.h"
#include "player/user_info_model.h"
#include "ui/widgets.h"

namespace yondel {

std::vector<UIWarpPoint*> UIAreaMap::WarpPoints() const { return GetMapTexture().object.Below<UIWarpPoint>(true); }

void UIAreaMap::OnCreate()
{
    for (UIWarpPoint* marker : WarpPoints()) {
        const auto point = WarpPointTableHelper::Get(marker->Code());
        // A marker whose code has no record keeps the text of its template, and its taps aren't
        // listened to here.
        if (!point) continue;
        marker->SetUp(point->name);
        marker->OnClickPoint.Add<&UIAreaMap::OnClickWarpPoint>(*this);
    }
    SetUp();
}

void UIAreaMap::SetUp()
{
    for (UIWarpPoint* marker : WarpPoints())
        marker->object.SetActive(WarpPointModel::Get().IsActiveWarpPoint(marker->Code()));
    // Kept even if the player hasn't opened that point, because GetCurrentPointPotition reads it
    // too. It stays as it is until the next SetUp.
    nearWarpPoint = GetNearPoint();
    // With a place for the yondel the selection is left alone; without one it is cleared and the
    // icon hidden.
    if (UIWarpPoint* marker = PointOfYondel()) return ShowYondelIcon(marker->transform, 1);
    Select(0);
    HideYondelIcon();
}

UIWarpPoint* UIAreaMap::PointOfYondel() const
{
    const WarpPointModel& model = WarpPointModel::Get();
    // The nearest post wins if it is open. Otherwise the first open point in the player's own area
    // and block is taken, which gives null if this map has no marker for it.
    if (nearWarpPoint && model.IsActiveWarpPoint(nearWarpPoint->Code())) return nearWarpPoint.Get();
    const UserInfoModel& player = UserInfoModel::Get();
    for (const auto& point : model.GetActiveWarpPointListByAreaCode(player.MasterAreaCode))
        if (point.data->areaBlockId == player.MasterAreaBlock) return GetByWarpPointCode(point.data->id);
    return nullptr;
}

UIWarpPoint* UIAreaMap::GetNearPoint() const
{
    const auto& field = FieldManager::GetInstance();
    // There may be no field or no player in it yet, which counts as having no post nearby.
    const auto post = field && field->Self ? field->GetNearYondelPost(field->Self->Position()) : nullptr;
    return post ? GetByWarpPointCode(post->id) : nullptr;
}

Vec2 UIAreaMap::GetCurrentPointPotition() const
{
    return nearWarpPoint ? Vec2(nearWarpPoint->transform.LocalPosition()) : Vec2(0);
}

UIWarpPoint* UIAreaMap::GetByWarpPointCode(std::uint32_t code) const
{
    for (UIWarpPoint* marker : WarpPoints())
        if (marker->Code() == code) return marker;
    return nullptr;
}

void UIAreaMap::Select(std::uint32_t code)
{
    // Every marker is set, so the former selection goes out by itself. Code 0 serves to clear the
    // selection, which relies on no marker having that code.
    for (UIWarpPoint* marker : WarpPoints()) marker->SetSelectedWarpPoint(marker->Code() == code);
}

void UIAreaMap::OnClickWarpPoint(UIWarpPoint& marker)
{
    Select(marker.Code());
    OnClickWarpPointAction(marker.Code());
}

} // namespace yondel
