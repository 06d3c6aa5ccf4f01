/*
 * Builds the clickable points and lines that stand for way points and their connections on an
 * edited map. The shared base ties an object to a separate screen label, moves that label to the
 * projected world position and removes it with the object. A line keeps references to its two end
 * points and derives its drawn shape, texture tiling, touch box and colour from them. Clicks on a
 * label's button go to the owner through the callback given at setup. The free function at the end
 * turns the stored per-point link lists into connections between pairs.
 */
#include "tools/maps/way_points/edit_way_point.h"

#include "field/map/navigation/way_point_system.h"
#include "tools/debug/test_scenes/body_shapes.h"
#include "ui/layout/active_3d_ui_root.h"
#include "ui/widgets.h"

#include "engine/graphics/material.h"
#include "engine/graphics/shader.h"
#include "engine/physics/physics.h"
#include "engine/world/renderer.h"

namespace yondel {

// The widgets are looked up separately and each may be missing, which is why the other methods
// test them one by one before use.
void EditWayItem::SetupUI(SceneObject* uiObject, Camera* camera, std::function<void()> onClick)
{
    UIObject = uiObject;
    mainCamera = camera;
    if (!uiObject) return;
    label = uiObject->FirstBelow<UILabel>(true);
    sprite = uiObject->FirstBelow<UISprite>(true);
    itemButton = uiObject->FirstBelow<UIButton>(true);
    if (itemButton) itemButton->onClick.SetOnly(*this, std::move(onClick));
}

void EditWayItem::OnDestroy()
{
    // The editor makes the label under a different root than the object, so it would stay on the
    // screen if it were not destroyed here.
    if (UIObject) UIObject->GetScene().Destroy(UIObject.Get());
}

void EditWayItem::PlaceUI(Vec3 place)
{
    if (UIObject && mainCamera)
        UIObject->transform.SetPosition(Active3DUIRoot::ConvertPosition3Dto2D(mainCamera.Get(), place, 0));
}

void EditWayItem::Set(const std::string& text, Color color)
{
    if (label) label->SetText(text);
    if (sprite) sprite->SetColor(color);
}

void EditWayItem::ChangeMatreialShaderToDefault()
{
    if (Renderer* shown = Shown(); shown && shown->Used(0)) shown->Own(0).shader = ShaderName::sprite;
}

void EditWayItem::SetMaterialColor(Color color)
{
    if (Renderer* shown = Shown(); shown && shown->Used(0)) shown->Own(0).Set(Property("_Color"), color);
}

// SetupUI has to run before UpdatePosition and UpdateColor, because they work on the UI object,
// camera and sprite that it stores.
void EditWayPoint::Setup(
    int index, SceneObject* uiObject, Camera* camera, Vec3 position, std::function<void(EditWayPoint&)> onClick)
{
    Index = index;
    OnClickPoint = std::move(onClick);
    if (capuselRender && !capuselRender->mesh) capuselRender->mesh = CapsuleMesh();
    SetPosition(position);
    SetupUI(uiObject, camera, [this] { OnClickItemButton(); });
    if (label) label->SetText(std::to_string(index));
    UpdatePosition();
    UpdateColor();
}

void EditWayPoint::SetIsBase(bool on)
{
    isBase = on;
    UpdateColor();
}

void EditWayPoint::UpdateColor()
{
    // Colours the label's sprite, not the capsule. A colour given through Set therefore lasts
    // until the next change of the base state.
    if (sprite) sprite->SetColor(isBase ? selectColor : unselectColor);
}

void EditWayPoint::ActiveCupselCollider(bool active)
{
    if (auto* capsule = capuselRender ? capuselRender->object.Get<CapsuleCollider>() : nullptr)
        capsule->SetEnabled(active);
}

void EditWayPoint::OnClickItemButton()
{
    // The callback is copied because it may destroy this point while it runs, and the member
    // function object would be destroyed along with it.
    if (const auto told = OnClickPoint) told(*this);
}

Renderer* EditWayPoint::Shown() const { return capuselRender.Get(); }

void EditWayLine::Setup(SceneObject* uiObject, Camera* camera, std::function<void(EditWayLine&)> onClick)
{
    OnClickLine = std::move(onClick);
    SetupUI(uiObject, camera, [this] { OnClickItemButton(); });
}

void EditWayLine::SetPoint(EditWayPoint* start, EditWayPoint* end)
{
    StartPoint = start;
    EndPoint = end;
    OnPointUpdate();
}

void EditWayLine::OnPointUpdate()
{
    if (lineRenderer && StartPoint && EndPoint) {
        constexpr float width = 0.7f;
        const Vec3 start = StartPoint->transform.Position() + offset, end = EndPoint->transform.Position() + offset;
        lineRenderer->startWidth = lineRenderer->endWidth = width;
        lineRenderer->points = {start, end};
        // A line of length 7 gets 7 / (2 * 0.7) = 5 repeats, each 1.4 long.
        const float length = glm::distance(start, end);
        // The texture repeats so that each tile is as wide as the line and twice as long.
        if (lineRenderer->Used(0)) lineRenderer->Own(0).SetPlacing(Property("_MainTex"), {{length / (2 * width), 1}});
        // The touch box sits at the middle of the line with its z axis along it, so the length
        // goes into the z scale and clicks land anywhere between the ends.
        if (auto* touchArea = object.FirstBelow<BoxCollider>(true)) {
            touchArea->transform.SetPosition((start + end) * 0.5f);
            touchArea->transform.SetRotation(LookAlong(end - start));
            touchArea->transform.SetLocalScale({width, width, length});
        }
    }
    // Applying the same mode again renews the colour, since moved ends can open or block the way.
    SetMode(Mode);
}

// Both needs a free way in each direction, so one blocked direction is enough for canNotMoveColor.
// The one-way modes test just their own direction, and Delete tests none. A missing end counts as
// blocked.
void EditWayLine::SetMode(LineMode mode)
{
    Mode = mode;
    const EditWayPoint *start = StartPoint.Get(), *end = EndPoint.Get();
    const auto show = [this](const std::shared_ptr<Texture>& texture, Color color) {
        if (!lineRenderer) return;
        if (lineRenderer->Used(0)) lineRenderer->Own(0).SetMainTexture(texture);
        lineRenderer->startColor = lineRenderer->endColor = color;
    };
    switch (mode) {
    case LineMode::Both:
        return show(bothTex, CanMove(start, end) && CanMove(end, start) ? bothColor : canNotMoveColor);
    case LineMode::OneWay_StartToEnd:
        return show(startToEndTex, CanMove(start, end) ? onewayColor : canNotMoveColor);
    case LineMode::OneWay_EndToStart:
        return show(endToStartTex, CanMove(end, start) ? onewayColor : canNotMoveColor);
    case LineMode::Delete:
        return show(deleteTex, deleteColor);
    }
}

// Steps through the enumerators in their declared order: Both, OneWay_StartToEnd,
// OneWay_EndToStart, Delete and, as (3 + 1) % 4 is 0, Both again.
void EditWayLine::OnClickChangeMode() { SetMode(static_cast<LineMode>((static_cast<int>(Mode) + 1) % 4)); }

float EditWayLine::Distance() const
{
    return StartPoint && EndPoint ? glm::distance(StartPoint->transform.Position(), EndPoint->transform.Position()) : 0;
}

// Both ends must exist, as they are used without a test; UIUpdate checks them before it calls
// this.
Vec3 EditWayLine::Position() const
{
    return (StartPoint->transform.Position() + EndPoint->transform.Position()) * 0.5f;
}

bool EditWayLine::IsSameLine(const EditWayPoint* a, const EditWayPoint* b) const
{
    return (StartPoint == a && EndPoint == b) || (StartPoint == b && EndPoint == a);
}

bool EditWayLine::CanMove(const EditWayPoint* from, const EditWayPoint* to)
{
    return from && to && WayPointSystem::IsDirect(from->transform.Position(), to->transform.Position());
}

// Runs on each update, so the label follows the ends and shows their current distance even before
// OnPointUpdate has redrawn the line.
void EditWayLine::UIUpdate()
{
    if (!UIObject) return;
    if (StartPoint && EndPoint) PlaceUI(Position());
    if (label) label->SetText(Format("{0:f1}", Distance()));
}

void EditWayLine::OnClickItemButton()
{
    if (const auto told = OnClickLine) told(*this);
}

Renderer* EditWayLine::Shown() const { return lineRenderer.Get(); }

void ForEachLink(const std::vector<WayPointInfo>& points,
    const std::function<void(int start, int end, EditWayLine::LineMode mode)>& tell)
{
    std::map<int, const WayPointInfo*> all;
    // If two points share an index, the later one is kept for the lookup.
    for (const WayPointInfo& point : points) all[point.Index] = &point;
    std::set<std::pair<int, int>> told;
    for (const WayPointInfo& point : points)
        for (const int link : point.ConnectIndexList) {
            const auto other = all.find(link);
            // The insertion comes last, so links to unknown points or to the point itself leave no
            // entry. The pair is stored with the smaller index first: if 1 and 2 list each other,
            // point 1 reports them as Both, and point 2 then finds (1, 2) already present.
            if (other == all.end() || link == point.Index || !told.insert(std::minmax({point.Index, link})).second)
                continue;
            const auto& back = other->second->ConnectIndexList;
            const bool isBoth = std::ranges::find(back, point.Index) != back.end();
            // A one-way link is told from the point that lists it. If just 2 lists 1, the call is
            // (2, 1, OneWay_StartToEnd), so OneWay_EndToStart does not come from here.
            tell(point.Index, link, isBoth ? EditWayLine::LineMode::Both : EditWayLine::LineMode::OneWay_StartToEnd);
        }
}

} // namespace yondel
