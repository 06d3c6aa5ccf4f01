#pragma once
#include "core/common.h"

#include "engine/field_types.h"
#include "engine/scene_object.h"

namespace yondel {

/// How the player moves over the picture of a board: a part of its window. A drag may go beyond the limits, and the
/// picture glides back after it.
class BoardPanAndZoom {
public:
    static constexpr float ScaleMin = 0.4f, ScaleMax = 1;

    SceneObject& GetBoardTexture() const { return *boardTexture; }
    Vec3 TargetMoveTo{0};            // where the picture glides
    float PositionLerpSpeed = 0.05f; // the share of its way there in each frame

protected:
    /// From the farthest view of this point of the picture, and for as long as the owner lives.
    void BeginPanAndZoom(const Tracked& owner, Vec3 center);
    void UpdatePosition();
    float Scale() const { return boardRoot->transform.LocalScale().x; }
    bool zoomsOverButtons = false; // also where the finger or the pointer is on something that lies on the board

private:
    void OnDragged(Vec2 point);
    void OnDragEnd();
    void OnPinched(SceneObject* start, float distance);
    void OnScrolled(SceneObject* over, float amount);
    void SetScale(float scale);
    bool IsOnBoard(const SceneObject* touched) const;

    /// The area in which the picture is seen, and above it in the tree.
    Field<Ref<SceneObject>> inputColliderObject{"inputColliderObject"};
    Field<Ref<SceneObject>> boardRoot{"boardRoot"}, boardTexture{"boardTexture"};
    Field<Vec2> scrollLimit{"scrollLimit", Vec2(0)};

    bool isValidDrag = false;
    std::optional<Vec2> lastDragPosition; // while he drags
    float lastPinchedDistance = 0;
};

} // namespace yondel
