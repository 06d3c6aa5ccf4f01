/*
 * Turns taps, drags, scrolling and keys into changes to way points, their lines and the camera. A
 * tap that is not on the editor's controls becomes a ray; what it hits, together with the edit
 * mode and the route test, decides the action. The point and line lists are shared with saving and
 * automatic connecting, so objects are created and deleted through the methods here, which keep
 * lists, base point and scene in step. Camera input just changes a target position, which the
 * update approaches gradually.
 */
#include "tools/maps/way_points/way_point_edit_scene.h"

#include "core/names.h"
#include "field/camera/camera_component.h"
#include "input_sound/input/input_control.h"
#include "tools/maps/way_points/way_point_connector.h"
#include "ui/widgets.h"

#include "engine/input/raw_input.h"
#include "engine/physics/physics.h"
#include "engine/ui/touch.h"
#include "engine/world/renderer.h"

namespace yondel {

using LineMode = EditWayLine::LineMode;

void _WayPointEditScene::OnStart()
{
    // The patterns stay switched off in the scene, which is why each copy made from them is
    // activated explicitly.
    for (SceneObject* pattern : {pointTemplate.Pattern(), lineTemplate.Pattern(), searchLineTemplate.Pattern(),
             pointUiTemplate.Pattern(), lineUiTemplate.Pattern(), helpObject.Get()})
        if (pattern) pattern->SetActive(false);
    // Has to exist before ChangeSearchMode, which clears its points when the mode is None.
    SearchResultRenderer = &searchLineTemplate.Make(&pointRoot->transform);
    SearchResultRenderer->object.SetActive(true);
    ChangeSearchMode(RootSearchMode::None);

    // Starting the target at the camera's own place keeps the camera still until the first input.
    if (cameraRoot) CameraTargetPosition = cameraRoot->transform.Position();
    InputControl& input = InputControl::makeInstance();
    input.ScreenTapped.Add<&_WayPointEditScene::OnClickFromUICamera>(*this);
    input.ScreenDragged.Add<&_WayPointEditScene::OnDragFromUICamera>(*this);
    input.ScreenScrolled.Add<&_WayPointEditScene::OnScrollFromUICamera>(*this);
    ChangeMode(EditMode::PutPoint);
    if (SceneObject* normal = object.GetScene().Find("NormalCameraRoot"))
        if (auto* follower = normal->Get<CameraComponent>()) follower->SetEnabled(false);
    MapToolScene::OnStart();
}

void _WayPointEditScene::OnDisable()
{
    // Takes back the handlers added in OnStart, so input no longer reaches an editor that is
    // switched off.
    MapToolScene::OnDisable();
    InputControl& input = InputControl::makeInstance();
    input.ScreenTapped.RemoveAll(*this);
    input.ScreenDragged.RemoveAll(*this);
    input.ScreenScrolled.RemoveAll(*this);
}

void _WayPointEditScene::OnUpdate()
{
    UpdateCamera();
    const auto& input = object.GetScene().Service<RawInput>();
    constexpr int rightButton = -2, middleButton = -3;
    for (const int button : {rightButton, middleButton}) {
        if (!input.MouseWentDown(button)) continue;
        // The same press may also arrive as a tap, which would edit the map as well; the flag
        // makes OnClickFromUICamera drop the next one.
        IgnoredOnceClick = true;
        button == middleButton ? OnClickChangeMode() : OnClickMouseRightButton();
    }
    const std::pair<Key, Vec3> steps[] = {
        {Key::Down, -forwardAxis}, {Key::Up, forwardAxis}, {Key::Left, -rightAxis}, {Key::Right, rightAxis}};
    // A held key moves all points by one step per update, and two held keys add up to a diagonal.
    for (const auto& [key, way] : steps)
        if (input.Held(key)) WayPointMoveAll(way * float{inputMoveValue});
}

void _WayPointEditScene::UpdateCamera()
{
    if (!cameraRoot) return;
    const Vec3 place = cameraRoot->transform.Position();
    if (glm::distance(place, CameraTargetPosition) <= 0.1f) return;
    // Covers a share of the remaining way, so the camera slows down as it arrives: a delta of 0.02
    // at speed 5 moves it a tenth of the distance. The limit of 1 keeps a long frame from
    // overshooting.
    const float share = std::min(1.0f, object.GetScene().time.delta * CameraMoveSpeed);
    cameraRoot->transform.SetPosition(glm::mix(place, CameraTargetPosition, share));
}

bool _WayPointEditScene::IsEditUIObject(const SceneObject* touched)
{
    if (!touched) return false;
    if (touched->name.starts_with("EditUI")) return true;
    // The parents are searched as well, because a tap usually meets a widget deep inside a panel.
    // Including the dialog keeps taps on it from reaching the map behind.
    for (const Transform* above = touched->transform.Parent(); above; above = above->Parent())
        if (above->object.name == "CommonDialog" || above->object.name.starts_with("EditUI")) return true;
    return false;
}

// Labels below pointUiRoot do not count as controls, so the view can still be dragged or scrolled
// when the pointer is over one.
bool _WayPointEditScene::IsOnControls(const SceneObject* touched) const
{
    return IsEditUIObject(touched) && !(pointUiRoot && touched->transform.IsBelow(pointUiRoot->transform));
}

std::optional<Hit> _WayPointEditScene::Under(Vec2 position, LayerMask layers) const
{
    if (!cameraTarget) return {};
    const Ray ray = cameraTarget->RayThrough(position);
    return PhysicsOf(object.GetScene()).Ray(ray.from, ray.direction, endless, layers);
}

// Map and touch objects share one ray, so a point hidden behind the map is not picked. The hit
// part may lie below the object that carries the component, hence the search upwards.
void _WayPointEditScene::Pick(Vec2 position)
{
    const auto hit = Under(position, LayerUtility::MapCollision | EditWayItem::touchLayer);
    if (!hit) return;
    const SceneObject& met = hit->collider->object;
    if (auto* point = met.name.starts_with("EditPoint") ? met.Above<EditWayPoint>() : nullptr)
        OnClickPoint(*point);
    else if (auto* line = met.name.starts_with("EditLine") ? met.Above<EditWayLine>() : nullptr)
        OnClickLine(*line);
    else
        OnClickMap(hit->point);
}

void _WayPointEditScene::OnClickFromUICamera(SceneObject* touched, Vec2 position)
{
    // The exchange stands first so that the flag is used up by the next tap, even when that tap
    // lands on a control.
    if (!std::exchange(IgnoredOnceClick, false) && !IsEditUIObject(touched)) Pick(position);
}

void _WayPointEditScene::OnDragFromUICamera(SceneObject* start, SceneObject*, Vec2 delta, Vec2 position)
{
    if (BasePoint && editMode == EditMode::MovePoint)
        if (const auto ground = Under(position, LayerUtility::MapCollision)) OnClickMap(ground->point);
    // Point labels are not controls, so without this test dragging the base point by its label
    // would move the camera too.
    const bool holdsPoint = start && BasePoint && BasePoint->UIObject == start;
    // The camera moves against the drag, so the map seems to follow the pointer: 40 to the right
    // shifts the target by 10 to the left.
    if (!IsOnControls(start) && !holdsPoint) CameraTargetPosition -= Vec3(delta.x, 0, delta.y) * 0.25f;
}

void _WayPointEditScene::OnScrollFromUICamera(SceneObject* touched, float delta)
{
    if (IsOnControls(touched) || !InputControl::IsInScreen(TouchInput::Get().LastPosition())) return;
    constexpr float least = 5; // least height above the ground
    const auto ground =
        PhysicsOf(object.GetScene()).Ray(CameraTargetPosition, -upAxis, endless, LayerUtility::MapCollision);
    // From height 30, a delta of 1 leads to 10, but ground at 8 raises that to 8 + 5 = 13. Without
    // ground below there is no lower limit.
    CameraTargetPosition.y = std::max(CameraTargetPosition.y - 20 * delta, ground ? ground->point.y + least : -endless);
}

void _WayPointEditScene::ChangeMode(EditMode mode)
{
    constexpr const char* names[] = {"PutPoint", "EditLine", "MovePoint"};
    editMode = mode;
    if (modeLabel) modeLabel->SetText(names[static_cast<int>(mode)]);
}

void _WayPointEditScene::OnClickChangeMode()
{
    // Has to come before the mode changes. Lines set to Delete are kept while lines are edited, so
    // that another click can bring them back, and are removed on leaving.
    if (editMode == EditMode::EditLine) RefreshLine();
    ChangeMode(static_cast<EditMode>((static_cast<int>(editMode) + 1) % 3));
    SetBasePoint(nullptr);
}

void _WayPointEditScene::RefreshLine()
{
    for (const auto& line : Lines(LineList))
        if (line->Mode == LineMode::Delete) DeleteLine(*line);
}

void _WayPointEditScene::SetBasePoint(EditWayPoint* point)
{
    if (BasePoint == point) return;
    if (BasePoint) BasePoint->SetIsBase(false);
    if (point) point->SetIsBase(true);
    BasePoint = point;
}

// Returns the smallest unused index: for 0, 1 and 3 the counter reaches 2, and 3 ends the loop. It
// sorts PointList itself, so it must not be called while that list is being gone through.
int _WayPointEditScene::FindEmptyIndex()
{
    std::ranges::stable_sort(PointList, {}, [](const auto& point) { return point->Index; });
    int free = 0;
    for (const auto& point : PointList) {
        if (point->Index > free) break;
        if (point->Index == free) ++free;
    }
    return free;
}

// Makes the object and its label but no entry in PointList, which lets the route test use it for
// its markers.
EditWayPoint& _WayPointEditScene::CreatePointOnly(Vec3 position, int index)
{
    EditWayPoint& point = pointTemplate.Make(&pointRoot->transform);
    SceneObject& ui = pointUiTemplate.Make(&pointUiRoot->transform);
    point.object.SetActive(true);
    ui.SetActive(true);
    point.Setup(index, &ui, cameraTarget.Get(), position, [this](EditWayPoint& clicked) { OnClickPoint(clicked); });
    return point;
}

EditWayPoint& _WayPointEditScene::CreatePoint(Vec3 position, int index)
{
    EditWayPoint& point = CreatePointOnly(position, index);
    PointList.emplace_back(&point);
    return point;
}

void _WayPointEditScene::DeletePoint(EditWayPoint& point)
{
    // The lines go first, as they use their end points without a test, for example in DeleteLine
    // of the connector.
    for (const auto& line : GetConnectLines(point)) DeleteLine(*line);
    if (BasePoint == &point) SetBasePoint(nullptr);
    std::erase(PointList, &point);
    object.GetScene().DestroyNow(&point.object);
}

EditWayLine& _WayPointEditScene::CreateLine(EditWayPoint& start, EditWayPoint& end, LineMode mode)
{
    EditWayLine& line = lineTemplate.Make(&pointRoot->transform);
    SceneObject& ui = lineUiTemplate.Make(&pointUiRoot->transform);
    line.object.SetActive(true);
    ui.SetActive(isShowLength);
    // Set before SetPoint, which draws the line in the mode it finds there.
    line.Mode = mode;
    line.Setup(&ui, cameraTarget.Get(), [this](EditWayLine& clicked) { OnClickLineLenght(clicked); });
    line.SetPoint(&start, &end);
    LineList.emplace_back(&line);
    return line;
}

void _WayPointEditScene::DeleteLine(EditWayLine& line)
{
    // Taken from the list before it is destroyed, so no entry is left for a dead line. The
    // reference is invalid afterwards.
    std::erase(LineList, &line);
    object.GetScene().DestroyNow(&line.object);
}

_WayPointEditScene::Lines _WayPointEditScene::GetConnectLines(const EditWayPoint& point) const
{
    Lines found;
    for (const auto& line : LineList)
        if (line->Contains(&point)) found.push_back(line);
    return found;
}

void _WayPointEditScene::OnClickPoint(EditWayPoint& point)
{
    if (IsSearchMode()) return;
    if (editMode == EditMode::PutPoint) return DeletePoint(point);
    if (BasePoint == &point) return SetBasePoint(nullptr);
    // When lines are edited, the first point clicked becomes the base, and the next one is joined
    // to it below. The base stays selected, so several points can be joined to it in turn.
    if (editMode == EditMode::MovePoint || !BasePoint) return SetBasePoint(&point);
    for (const auto& line : Lines(LineList)) {
        if (!line->IsSameLine(BasePoint.Get(), &point)) continue;
        line->OnClickChangeMode();
        // Here a line reaching Delete goes at once: from Both, the third click on the point
        // removes it, and a fourth makes a new line.
        if (line->Mode == LineMode::Delete) DeleteLine(*line);
        return;
    }
    CreateLine(*BasePoint, point);
}

void _WayPointEditScene::OnClickLine(EditWayLine& line)
{
    // A line that reaches Delete this way stays in the list until RefreshLine, so one more click
    // turns it back to Both.
    if (!IsSearchMode() && editMode == EditMode::EditLine) line.OnClickChangeMode();
}

void _WayPointEditScene::OnClickMap(Vec3 position)
{
    if (IsSearchMode())
        OnClickSearchPoint(position);
    else if (editMode == EditMode::PutPoint)
        CreatePoint(position, FindEmptyIndex());
    else if (editMode == EditMode::MovePoint && BasePoint)
        MovePointTo(*BasePoint, position);
}

void _WayPointEditScene::MovePointTo(EditWayPoint& point, Vec3 position)
{
    point.SetPosition(position);
    for (const auto& line : GetConnectLines(point)) line->OnPointUpdate();
}

// Splits a line at its middle. Both halves keep the order of the ends and the mode, so a one-way
// path still leads the same way. The old line is deleted last because its ends and mode are read
// until then.
void _WayPointEditScene::OnClickLineLenght(EditWayLine& line)
{
    if (IsSearchMode()) return;
    EditWayPoint& middle = CreatePoint(line.Position(), FindEmptyIndex());
    CreateLine(*line.StartPoint, middle, line.Mode);
    CreateLine(middle, *line.EndPoint, line.Mode);
    DeleteLine(line);
    SetBasePoint(editMode == EditMode::PutPoint ? nullptr : &middle);
}

void _WayPointEditScene::OnClickMouseRightButton()
{
    if (editMode == EditMode::PutPoint && BasePoint) DeletePoint(*BasePoint);
    SetBasePoint(nullptr);
}

void _WayPointEditScene::WayPointMoveAll(Vec3 step)
{
    const Physics& physics = PhysicsOf(object.GetScene());
    for (const auto& point : PointList) {
        const Vec3 place = point->transform.Position() + step;
        // The ray starts far above, so points land on the topmost map surface at the new place.
        // Where there is none, the shifted place is kept.
        const auto ground = physics.Ray(place + upAxis * 10'000.0f, -upAxis, endless, LayerUtility::MapCollision);
        point->SetPosition(ground ? ground->point : place);
    }
    // Done after all points have moved, so each line is updated once, with both ends in their
    // final place.
    for (const auto& line : LineList) line->OnPointUpdate();
}

void _WayPointEditScene::OnClickLengthSetActive()
{
    // CreateLine reads the same flag, so lines made later match the ones switched here.
    isShowLength = !isShowLength;
    for (const auto& line : LineList)
        if (line->UIObject) line->UIObject->SetActive(isShowLength);
}

void _WayPointEditScene::OnClickAutoConnectLine()
{
    // The centre is the camera's target, which can be ahead of the camera while it is still
    // moving.
    object.Need<_WayPointConnector>().ShowAutoConnectLineDialog(CameraTargetPosition);
}

void _WayPointEditScene::OnClickDeleteConnectLine()
{
    object.Need<_WayPointConnector>().ShowDeleteLineDialog(CameraTargetPosition);
}

void _WayPointEditScene::OnClickHelp()
{
    if (helpObject) helpObject->SetActive(!helpObject->ActiveSelf());
}

} // namespace yondel
