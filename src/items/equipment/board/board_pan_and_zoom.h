#pragma once
#include "core/common.h"

#include "engine/field_types.h"
#include "engine/scene_object.h"

namespace yondel {

/// Lets the player drag and zoom the picture of a board; a base of the board's window. A drag may exceed the limits:
/// the picture then glides back.
class BoardPanAndZoom {
public:
    static constexpr float ScaleMin = 0.4f, ScaleMax = 1;

    SceneObject& GetBoardTexture() const { return *boardTexture; }
    Vec3 TargetMoveTo{0};            // the position to which the picture glides
    float PositionLerpSpeed = 0.05f; // the share of the remaining way that it moves per frame, at 60 frames a second

protected:
    /// Starts at the farthest zoom with `center` in the middle, and follows the input as long as `owner` lives.
    void BeginPanAndZoom(const Tracked& owner, Vec3 center);
    void UpdatePosition();
    float Scale() const { return boardRoot->transform.LocalScale().x; }
    Vec2 reach{0};                 // the player can drag the picture at least so far, whatever `scrollLimit` says
    bool zoomsOverButtons = false; // also zooms while the finger or pointer is on a button of the board

private:
    void OnDragged(Vec2 point);
    void OnDragEnd();
    void OnPinched(SceneObject* start, float distance);
    void OnScrolled(SceneObject* over, float amount);
    void SetScale(float scale);
    bool IsOnBoard(const SceneObject* touched) const;

    /// The visible area of the picture; an ancestor of the picture.
    Field<Ref<SceneObject>> inputColliderObject{"inputColliderObject"};
    Field<Ref<SceneObject>> boardRoot{"boardRoot"}, boardTexture{"boardTexture"};
    Field<Vec2> scrollLimit{"scrollLimit", Vec2(0)};

    bool isValidDrag = false;
    std::optional<Vec2> lastDragPosition; // while the player drags
    float lastPinchedDistance = 0;
};

} // namespace yondel
