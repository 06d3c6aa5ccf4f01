#pragma once
#include "tools/maps/map_tool_scene.h"
#include "tools/maps/way_points/edit_way_point.h"

#include "engine/physics/physics.h"

namespace yondel {

class _WayPointConnector;

/// Lets developers draw the way points of a map on the map itself.
class _WayPointEditScene final : public MapToolScene {
public:
    enum class EditMode { PutPoint, EditLine, MovePoint };
    enum class RootSearchMode { None, StartPoint, GoalPoint, Search };
    using Points = std::vector<Ref<EditWayPoint>>;
    using Lines = std::vector<Ref<EditWayLine>>;

    static const Ref<_WayPointEditScene>& Instance() { return instance; }

    void OnCreate() override { instance = this; }
    void OnStart() override;
    void OnUpdate() override;
    void OnDisable() override;

    Points PointList;
    Lines LineList;
    Ref<EditWayPoint> BasePoint, SearchStartPoint, SearchGoalPoint;
    Ref<LineRenderer> SearchResultRenderer;
    Row<MapInfo> SelectedMapInfo;
    RootSearchMode SearchMode{};
    Vec3 CameraTargetPosition{0};
    bool isRepositionOnRay = false, isShowLength = true, IsHideObject = false, IsHideLeaf = false, IsShowRay = false;

    void ChangeMode(EditMode mode);
    void SetBasePoint(EditWayPoint* point);
    EditWayPoint& CreatePoint(Vec3 position, int index);
    /// Deletes the point and its lines.
    void DeletePoint(EditWayPoint& point);
    EditWayLine& CreateLine(EditWayPoint& start, EditWayPoint& end, EditWayLine::LineMode mode = {});
    void DeleteLine(EditWayLine& line);
    Lines GetConnectLines(const EditWayPoint& point) const;
    /// The smallest index that no point uses.
    int FindEmptyIndex();
    bool IsSearchMode() const { return SearchMode != RootSearchMode::None; }
    static bool IsEditUIObject(const SceneObject* touched);

    // The developer's actions.
    void OnClickPoint(EditWayPoint& point);
    void OnClickLine(EditWayLine& line);
    void OnClickMap(Vec3 position);
    /// Puts a point into the middle of the line.
    void OnClickLineLenght(EditWayLine& line);
    void OnClickMouseRightButton();
    void OnClickChangeMode();
    void OnClickLengthSetActive();
    void OnClickAutoConnectLine();
    void OnClickDeleteConnectLine();
    void OnClickHelp();
    void OnClickSave();
    void OnClickHideObject();
    void OnClickHideLeaf();
    void OnClickShowRay();
    void OnClickSearchButton();

    void OnSelectedMap(Row<MapInfo> info) override;
    /// Makes points and lines from the route search's data of the map.
    void LoadWayPoint();
    /// Passes the points to the route search and writes the map's file. If that fails, tells the developer and returns
    /// false.
    bool WriteWayPoint();
    void ChangeSearchMode(RootSearchMode mode);

private:
    static inline Ref<_WayPointEditScene> instance;

    void LoadMap(Row<MapInfo> info);
    Routine LoadBlockData(Row<MapInfo> info);
    SceneObject* FindFiestFieldObject() const;
    EditWayPoint& CreatePointOnly(Vec3 position, int index);
    void RefreshLine();
    void MovePointTo(EditWayPoint& point, Vec3 position);
    void WayPointMoveAll(Vec3 step);
    void OnClickSearchPoint(Vec3 position);
    void ClearSearch();
    void SearchTest();

    void UpdateCamera();
    /// Whether the object is one of the editor's controls. The labels of points and lines don't count, because they are
    /// all over the screen.
    bool IsOnControls(const SceneObject* touched) const;
    std::optional<Hit> Under(Vec2 position, LayerMask layers) const;
    /// Clicks the object under this position of the screen.
    void Pick(Vec2 position);
    void OnClickFromUICamera(SceneObject* touched, Vec2 position);
    void OnDragFromUICamera(SceneObject* start, SceneObject* hovered, Vec2 delta, Vec2 position);
    void OnScrollFromUICamera(SceneObject* touched, float delta);

    Field<Ref<UILabel>> mapLabel{"mapLabel"}, modeLabel{"modeLabel"}, searchTextLabel{"searchTextLabel"},
        searchButtonTextLabel{"searchButtonTextLabel"};
    Field<Ref<SceneObject>> pointRoot{"pointRoot"}, pointUiRoot{"pointUiRoot"}, cameraRoot{"cameraRoot"},
        helpObject{"helpObject"};
    Field<Template<EditWayPoint>> pointTemplate{"pointTemplate"};
    Field<Template<EditWayLine>> lineTemplate{"lineTemplate"};
    Field<Template<LineRenderer>> searchLineTemplate{"searchLineTemplate"};
    Field<Template<SceneObject>> pointUiTemplate{"pointUiTemplate"}, lineUiTemplate{"lineUiTemplate"};
    Field<Ref<Camera>> cameraTarget{"cameraTarget"};
    Field<float> CameraMoveSpeed{"CameraMoveSpeed", 3}, inputMoveValue{"inputMoveValue", 0.1f};
    Handlers<&_WayPointEditScene::OnClickChangeMode, &_WayPointEditScene::OnClickLengthSetActive,
        &_WayPointEditScene::OnClickAutoConnectLine, &_WayPointEditScene::OnClickDeleteConnectLine,
        &_WayPointEditScene::OnClickHelp, &_WayPointEditScene::OnClickSave, &_WayPointEditScene::OnClickHideObject,
        &_WayPointEditScene::OnClickHideLeaf, &_WayPointEditScene::OnClickShowRay,
        &_WayPointEditScene::OnClickSearchButton>
        handlers;

    EditMode editMode{};
    bool IgnoredOnceClick = false;
    Running mapLoad;
};

} // namespace yondel
