#pragma once
#include "engine/camera.h"
#include "engine/physics/physics.h"
#include "protocol/structs.h"
#include "ui/ui_view.h"

namespace yondel {

class YondelPartsFieldData;

/// Between Begin and End, places a part where the player taps the yondel.
class UIYondelPartsController final : public YondelBehaviour, public Hearing {
public:
    enum class CONTROLLER_MODE { X_ROTATE, Y_ROTATE, Z_ROTATE };
    /// Called after each move.
    using OperatingAction = std::function<void(const Transform& part, bool isOnBody)>;

    /// Only presses on `backCollider` move the part.
    void Begin(SceneObject& backCollider, YondelPartsFieldData& part, SceneObject& yondel, Camera* camera,
        OperatingAction action);
    void End();

    /// Moves the part to the side of the yondel that the player sees, to a place without another part if there is one.
    void PlaceInSight();
    void MoveParts(bool pressed, Vec2 screenPosition);
    /// Shifts the last ray by `offset` and moves the part to its hit point.
    void MoveParts(Vec3 offset);
    /// Rotates the part about its own axes.
    void TurnParts(Vec3 turn);
    /// The part's bone, and its place relative to this bone.
    yondl_parts_grid_struct GetPartsEditInfo();

    /// Whether the part is on the yondel's body rather than on another part.
    bool IsInstallYondelBody = false;
    CONTROLLER_MODE currentControlMode = CONTROLLER_MODE::X_ROTATE;

private:
    void OnDisable() override { End(); }
    /// Returns whether the part is now on the yondel's body.
    bool PlaceAlong(const Ray& ray, float length);
    void TakeBoneNearest(Vec3 point);

    Field<int> installSeId{"installSeId", 132000};
    Ref<Transform> part;
    Ref<SceneObject> yondel;
    Ref<Camera> camera;
    Ref<Transform> closestBone;
    std::optional<Ray> lastRay;
    Vec3 turned{0};
    OperatingAction operatingAction;
};

} // namespace yondel
