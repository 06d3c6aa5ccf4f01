/*
 * Adds or deletes lines in bulk on the editor's point and line lists, after a dialog has been
 * confirmed. Targets are chosen by horizontal distance from the given position, or all points are
 * taken. Connecting makes two passes: one joins each target to near neighbours, the other looks
 * further for targets still without a line. Lines are made and deleted through the editor, which
 * keeps its list in step.
 */
#include "tools/maps/way_points/way_point_connector.h"

#include "tools/maps/way_points/way_point_edit_scene.h"
#include "ui/dialog/common_dialog_manager.h"

namespace yondel {

namespace {
float DistanceOf(const EditWayPoint& a, const EditWayPoint& b)
{
    return glm::distance(a.transform.Position(), b.transform.Position());
}
} // namespace

void _WayPointConnector::OnCreate() { editScene = object.Get<_WayPointEditScene>(); }

void _WayPointConnector::ShowAutoConnectLineDialog(Vec3 cameraPos)
{
    std::string text = Format("半径{0}m以内のWayPointの間のラインを繋ぎますか？\n{1}m以内のPointを最大{2}個接続します",
        RealStartTargetWayPointRadius(), float{AutoConnectDistance}, int{AutoConnectLineNum});
    if (MinimumGaranteed) text += "\n(どんなに遠くても１個の点から最低１本は線が引かれます)";
    // The position is captured by value, so the action uses the place for which the dialog was
    // opened.
    CommonDialogManager::Open_OkCancel(text, WhileAlive(*this, [this, cameraPos] { AutoConnectLine(cameraPos); }));
}

void _WayPointConnector::ShowDeleteLineDialog(Vec3 cameraPos)
{
    CommonDialogManager::Open_OkCancel(
        Format("半径{0}m以内のWayPointの間のラインを削除しますか？ ", RealStartTargetWayPointRadius()),
        WhileAlive(*this, [this, cameraPos] { DeleteLine(cameraPos); }));
}

// Height is ignored. With a radius of 30, a point 18 away in x and 24 in z still counts, as 324 +
// 576 = 900.
bool _WayPointConnector::IsTarget(const EditWayPoint& point, Vec3 cameraPos) const
{
    const Vec3 way = point.transform.Position() - cameraPos;
    return IsTargetAll || way.x * way.x + way.z * way.z <= StartTargetWayPointRadius * StartTargetWayPointRadius;
}

// Sorts a copy, so the editor's list keeps its order. Points at equal distance stay in list order.
std::vector<Ref<EditWayPoint>> _WayPointConnector::Nearest(const EditWayPoint& point) const
{
    auto others = editScene->PointList;
    std::erase(others, &point);
    std::ranges::stable_sort(others, {}, [&](const auto& other) { return DistanceOf(point, *other); });
    return others;
}

// Does not look for an existing line; callers must make sure that the pair is not joined yet.
bool _WayPointConnector::Connect(EditWayPoint& from, EditWayPoint& to)
{
    if (!EditWayLine::CanMove(&from, &to) || !EditWayLine::CanMove(&to, &from)) return false;
    editScene->CreateLine(from, to);
    return true;
}

void _WayPointConnector::AutoConnectLine(Vec3 cameraPos)
{
    std::vector<Ref<EditWayPoint>> targets;
    for (const auto& point : editScene->PointList)
        if (IsTarget(*point, cameraPos)) targets.push_back(point);

    for (const auto& target : targets) {
        int left = AutoConnectLineNum;
        for (const auto& other : Nearest(*target)) {
            // Neighbours that are already joined or blocked use up the count too: with 6, just the
            // six nearest are looked at. Because they are sorted, the first one too far away ends
            // the search.
            if (left-- <= 0 || DistanceOf(*target, *other) >= AutoConnectDistance) break;
            const bool isJoined = std::ranges::any_of(
                editScene->LineList, [&](const auto& line) { return line->IsSameLine(target.Get(), other.Get()); });
            if (!isJoined) Connect(*target, *other);
        }
    }
    if (!MinimumGaranteed) return;
    for (const auto& target : targets) {
        // Lines are looked up afresh, so a target joined by an earlier step of this loop is
        // skipped.
        if (!editScene->GetConnectLines(*target).empty()) continue;
        // At most the 24 nearest points are tried, up to the first that can be reached both ways.
        // If none can, the target stays without a line.
        int tries = 24;
        for (const auto& other : Nearest(*target))
            if (tries-- <= 0 || Connect(*target, *other)) break;
    }
}

void _WayPointConnector::DeleteLine(Vec3 cameraPos)
{
    // Goes over a copy because deleting takes lines out of LineList. One end inside the radius is
    // enough.
    for (const auto& line : _WayPointEditScene::Lines(editScene->LineList))
        if (IsTarget(*line->StartPoint, cameraPos) || IsTarget(*line->EndPoint, cameraPos))
            editScene->DeleteLine(*line);
}

} // namespace yondel
