/*
 * Turns drag, pinch and scroll events into the position and scale of a board's picture. Drags move
 * the picture at once, while UpdatePosition keeps the target within the limits and, after the
 * drag, moves the picture towards it. UpdatePosition therefore has to be called every frame.
 */
#include "items/equipment/board/board_pan_and_zoom.h"

#include "core/easing.h"
#include "input_sound/input/input_control.h"

#include "engine/scene.h"

namespace yondel {

void BoardPanAndZoom::BeginPanAndZoom(const Tracked& owner, Vec3 center)
{
    // Drops what an earlier drag or pinch left behind. It can change TargetMoveTo, so it comes
    // before that is set.
    OnDragEnd();
    SetScale(ScaleMin);
    PositionLerpSpeed = 0.05f;
    TargetMoveTo = -center;
    boardTexture->transform.SetLocalPosition(TargetMoveTo);

    InputControl& input = InputControl::makeInstance();
    input.ScreenPressed.Add(owner, [this](SceneObject* pressed, bool isDown, Vec2) {
        // Only the press decides, so a drag that began on the board goes on when the finger leaves
        // it.
        if (isDown) isValidDrag = IsOnBoard(pressed);
    });
    input.ScreenDragged.Add(owner, [this](SceneObject*, SceneObject*, Vec2, Vec2 point) { OnDragged(point); });
    input.ScreenDragEnd.Add(owner, [this](SceneObject*, SceneObject*) { OnDragEnd(); });
    input.ScreenPinched.Add(
        owner, [this](SceneObject* start, Vec2 a, Vec2 b) { OnPinched(start, glm::distance(a, b)); });
    input.ScreenScrolled.Add(owner, [this](SceneObject* over, float amount) { OnScrolled(over, amount); });
}

void BoardPanAndZoom::OnDragged(Vec2 point)
{
    constexpr float HorizontalMoveSpeedRatio = 3;
    if (!isValidDrag) return;
    // The first event of a drag has no earlier point, so it moves nothing and only sets the start.
    const Vec2 way = point - lastDragPosition.value_or(point);
    lastDragPosition = point;
    Transform& picture = boardTexture->transform;
    // A drag by 10 moves the picture by 30 local units at scale 1, and by 60 at scale 0.5.
    picture.SetLocalPosition(picture.LocalPosition() + Vec3(way * (HorizontalMoveSpeedRatio / Scale()), 0));
}

void BoardPanAndZoom::OnDragEnd()
{
    if (lastDragPosition) UpdatePosition(); // a drag event may have come since the last update
    lastDragPosition.reset();
    lastPinchedDistance = 0;
}

void BoardPanAndZoom::OnPinched(SceneObject* start, float distance)
{
    constexpr float scalePerPixel = 0.01f;
    // Zero means that no pinch is under way, so the first distance only sets the start. From 200
    // to 230 the scale then grows by 0.3.
    if (const float before = std::exchange(lastPinchedDistance, distance); before != 0)
        OnScrolled(start, (distance - before) * scalePerPixel);
}

void BoardPanAndZoom::OnScrolled(SceneObject* over, float amount)
{
    // Without `zoomsOverButtons` the pointer must be on the collider object itself, not on
    // something below it.
    if (zoomsOverButtons ? IsOnBoard(over) : over == inputColliderObject.Get())
        SetScale(std::clamp(Scale() + amount, ScaleMin, ScaleMax));
}

bool BoardPanAndZoom::IsOnBoard(const SceneObject* touched) const
{
    return touched && touched->transform.IsBelow(inputColliderObject->transform);
}

void BoardPanAndZoom::SetScale(float scale) { boardRoot->transform.SetLocalScale({scale, scale, 1}); }

void BoardPanAndZoom::UpdatePosition()
{
    Transform& picture = boardTexture->transform;
    // The larger limit counts on each axis: (200, 100) and a reach of (150, 300) allow 200 and
    // 300.
    const Vec2 limit = glm::max(Vec2(scrollLimit), reach);
    if (lastDragPosition)
        TargetMoveTo = Vec3(glm::clamp(Vec2(picture.LocalPosition()), -limit, limit), 0);
    else if (picture.LocalPosition() != TargetMoveTo)
        picture.SetLocalPosition(Lerp(
            picture.LocalPosition(), TargetMoveTo, ShareIn(picture.object.GetScene().time.delta, PositionLerpSpeed)));
}

} // namespace yondel
