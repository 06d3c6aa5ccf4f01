// The part of the way-point editor that loads and saves maps, hides points, and tests routes.
#include "field/map/block_manager.h"
#include "menus/maps/warp/developer_lists.h"
#include "resources/resource_store.h"
#include "tools/maps/map_loading.h"
#include "tools/maps/way_points/way_point_edit_scene.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"

#include "engine/graphics/shader.h"
#include "engine/log.h"
#include "engine/physics/physics.h"
#include "engine/platform/files.h"
#include "engine/world/renderer.h"

namespace yondel {

using LineMode = EditWayLine::LineMode;

namespace {

constexpr const char* saveQuestion = "編集中のデータをセーブしますか？";

// Children that fail this test stay visible when the map's objects are hidden, and they are passed
// over when the camera looks for its first object.
bool IsScenery(const SceneObject& part)
{
    return !part.name.starts_with("FP") && part.name.find("Light") == std::string::npos;
}

// Null if the scene has no field root; the callers then do nothing.
SceneObject* MapRoot(const Component& editor) { return editor.object.GetScene().Find(BlockManager::BLOCK_FIELD_ROOT); }

} // namespace

// The first map loads without a question, as no map was being edited. Later, OK saves and loads
// the new map if the save succeeded, so a failed save leaves the current points in place. Cancel
// loads without saving.
void _WayPointEditScene::OnSelectedMap(Row<MapInfo> info)
{
    if (!SelectedMapInfo) return LoadMap(info);
    const auto load = [this, info] { LoadMap(info); };
    CommonDialogManager::Open_OkCancel(saveQuestion,
        WhileAlive(*this,
            [this, load] {
                if (WriteWayPoint()) load();
            }),
        WhileAlive(*this, load));
}

void _WayPointEditScene::LoadMap(Row<MapInfo> info)
{
    // A load still in progress is stopped first; otherwise the earlier choice could go on to place
    // its points after the newer one.
    mapLoad.Stop();
    SelectedMapInfo = info;
    mapLoad = StartRoutine(LoadBlockData(info));
}

Routine _WayPointEditScene::LoadBlockData(Row<MapInfo> info)
{
    if (mapLabel) mapLabel->SetText(std::to_string(info->id));
    co_await managers->Load(info->id);
    if (mapList) mapList->Close();
    CommonDialogManager::Open_OkCancel("再配置を上からRayを飛ばして修正しますか？",
        WhileAlive(*this, [this] { isRepositionOnRay = true; }),
        WhileAlive(*this, [this] { isRepositionOnRay = false; }));
    // LoadWayPoint reads isRepositionOnRay, so the answer has to be there before it runs.
    co_await DialogClosed();
    LoadWayPoint();
    // Takes away the test route and the markers that were set on the former map.
    ChangeSearchMode(RootSearchMode::None);
    if (const SceneObject* first = FindFiestFieldObject()) {
        const Vec3 place = first->transform.Position();
        // Just x and z are taken over, so the camera keeps the height the user has chosen.
        CameraTargetPosition = {place.x, CameraTargetPosition.y, place.z};
    }
}

SceneObject* _WayPointEditScene::FindFiestFieldObject() const
{
    if (const SceneObject* root = MapRoot(*this))
        for (const Transform* part : root->transform.Children())
            if (IsScenery(part->object)) return &part->object;
    return nullptr;
}

void _WayPointEditScene::LoadWayPoint()
{
    // Goes over a copy because DeletePoint removes entries from PointList. It also deletes the
    // lines joined to each point, which leaves none to clear separately.
    for (const auto& point : Points(PointList)) DeletePoint(*point);
    const auto& stored = BlockManager::GetInstance()->WayPoint.DataDic();
    std::map<int, EditWayPoint*> points;
    // Leaves out the editor's own touch objects, so that the ray meets the map and not a marker.
    constexpr LayerMask others = ~(LayerUtility::IgnoreRaycast.Mask | EditWayItem::touchLayer);
    for (const WayPointInfo& info : stored) {
        Vec3 place = info.Point;
        if (isRepositionOnRay)
            if (const auto ground = PhysicsOf(object.GetScene()).Ray(place + upAxis * 50.0f, -upAxis, endless, others))
                place = ground->point;
        points[info.Index] = &CreatePoint(place, info.Index);
    }
    // ForEachLink passes on just indices that occur in the stored points, so both lookups find a
    // point created above.
    ForEachLink(stored, [&](int start, int end, LineMode mode) { CreateLine(*points[start], *points[end], mode); });
}

void _WayPointEditScene::OnClickSave()
{
    CommonDialogManager::Open_OkCancel(saveQuestion, WhileAlive(*this, [this] { WriteWayPoint(); }));
}

// Collects the points and lines, hands them to the way-point system and then writes the text file.
// Returns whether the file was written, which OnSelectedMap uses to decide about loading the next
// map.
bool _WayPointEditScene::WriteWayPoint()
{
    std::vector<WayPointInfo> infos;
    // Maps a point's index to its position in infos, since indices can have gaps: points 0, 2 and
    // 5 are stored at 0, 1 and 2.
    std::map<int, std::size_t> places;
    for (const auto& point : PointList) {
        places[point->Index] = infos.size();
        infos.push_back({point->Index, point->transform.Position()});
    }
    for (const auto& line : LineList) {
        const int start = line->StartPoint->Index, end = line->EndPoint->Index;
        // Both adds a link at each end, a one-way line adds one at the end it leaves from, and a
        // line in Delete mode adds none and so is left out of the saved data.
        if (line->Mode == LineMode::Both || line->Mode == LineMode::OneWay_StartToEnd)
            infos[places[start]].AddConnectionIndex(end);
        if (line->Mode == LineMode::Both || line->Mode == LineMode::OneWay_EndToStart)
            infos[places[end]].AddConnectionIndex(start);
    }
    WayPointSystem& store = BlockManager::GetInstance()->WayPoint;
    // The system gets the points before the file is written, so a route search uses the edited
    // points even if writing fails.
    store.SetPoints(infos);

    const bool isWritten = Guard("way points", [&] {
        if (store.DataPath.empty()) throw Error(ErrorKind::None, "the map names no file for them");
        std::string text = Format("<Way.PointCount={0}>\n", infos.size());
        for (std::size_t i = 0; i < infos.size(); ++i)
            text += WayPointSystem::Write_PointInfo(infos[i], static_cast<int>(i));
        const std::string file = store.DataPath + ".txt";
        WriteFile(AuthoredContent() / file, text);
        ResourceStore::Instance().Clear(file);
    });
    if (!isWritten) CommonDialogManager::Open_Ok("セーブに失敗しました");
    return isWritten;
}

// The flag changes only when there is a map root, so it keeps matching what is shown. Whole child
// objects are switched off here, unlike in OnClickHideLeaf.
void _WayPointEditScene::OnClickHideObject()
{
    const SceneObject* root = MapRoot(*this);
    if (!root) return;
    IsHideObject = !IsHideObject;
    for (const Transform* part : root->transform.Children())
        if (IsScenery(part->object)) part->object.SetActive(!IsHideObject);
}

// Searches at all depths below the root and disables just the renderers, so the leaf objects
// themselves stay active.
void _WayPointEditScene::OnClickHideLeaf()
{
    const SceneObject* root = MapRoot(*this);
    if (!root) return;
    IsHideLeaf = !IsHideLeaf;
    for (MeshRenderer* part : root->Below<MeshRenderer>())
        if (part->object.name.find("leaf") != std::string::npos) part->SetEnabled(!IsHideLeaf);
}

void _WayPointEditScene::OnClickShowRay()
{
    const SceneObject* root = MapRoot(*this);
    if (!root) return;
    IsShowRay = !IsShowRay;
    ShowRays(*root, IsShowRay);
}

void _WayPointEditScene::OnClickSearchButton()
{
    ChangeSearchMode(static_cast<RootSearchMode>((static_cast<int>(SearchMode) + 1) % 4));
}

void _WayPointEditScene::ChangeSearchMode(RootSearchMode mode)
{
    // Each pair holds the state text and the button caption for the mode of the same number, so
    // the table has to keep the order of the modes.
    constexpr std::pair<const char*, const char*> captions[] = {
        {"", "検索テスト"}, {"開始位置の設定", "次へ"}, {"到達位置の設定", "検索開始"}, {"検索", "終わる"}};
    SearchMode = mode;
    const auto& [text, button] = captions[static_cast<int>(mode)];
    if (searchTextLabel) searchTextLabel->SetText(text);
    if (searchButtonTextLabel) searchButtonTextLabel->SetText(button);
    // Returning to None ends a test and removes its traces, while entering Search works out the
    // route from the markers set in the two steps before.
    if (mode == RootSearchMode::None) ClearSearch();
    if (mode == RootSearchMode::Search) SearchTest();
}

// Uses the route renderer without a test, so OnStart has to create it before its first call to
// ChangeSearchMode.
void _WayPointEditScene::ClearSearch()
{
    SearchResultRenderer->points.clear();
    for (const auto& marker : {SearchStartPoint, SearchGoalPoint})
        if (marker) object.GetScene().DestroyNow(&marker->object);
}

// The first click of a step creates its marker and later clicks move it. Once the route is shown,
// clicks change nothing until the next test.
void _WayPointEditScene::OnClickSearchPoint(Vec3 position)
{
    if (SearchMode == RootSearchMode::Search) return;
    const bool isStart = SearchMode == RootSearchMode::StartPoint;
    Ref<EditWayPoint>& marker = isStart ? SearchStartPoint : SearchGoalPoint;
    if (marker)
        marker->SetPosition(position);
    else
        marker = &CreatePointOnly(position, -1);
    marker->Set(isStart ? "start" : "goal", {1, 0, 0});
}

void _WayPointEditScene::SearchTest()
{
    if (!SearchStartPoint || !SearchGoalPoint) return;
    const Vec3 start = SearchStartPoint->transform.Position(), goal = SearchGoalPoint->transform.Position();
    std::vector<Vec3> route = BlockManager::GetInstance()->WayPoint.FindRoute(start, goal, 0);
    // The marker places are added around the found points, so three way points give a line of
    // five, drawn 5 higher than the places themselves. An empty result stays empty and clears the
    // line shown before.
    if (!route.empty()) {
        route.insert(route.begin(), start);
        route.push_back(goal);
        for (Vec3& place : route) place.y += 5;
    }
    SearchResultRenderer->startWidth = SearchResultRenderer->endWidth = 2;
    SearchResultRenderer->points = std::move(route);
}

} // namespace yondel
