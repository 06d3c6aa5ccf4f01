#pragma once
#include "engine/camera.h"
#include "engine/physics/physics.h"
#include "protocol/structs.h"
#include "ui/ui_view.h"

namespace yondel {

class YondelPartsFieldData;

/// Puts a part where the player taps the yondel, from Begin to End.
class UIYondelPartsController final : public YondelBehaviour, public Hearing {
public:
    enum class CONTROLLER_MODE { X_ROTATE, Y_ROTATE, Z_ROTATE };
    /// After each move.
    using OperatingAction = std::function<void(const Transform& part, bool isOnBody)>;

    /// Presses on `backCollider` are meant for the model.
    void Begin(SceneObject& backCollider, YondelPartsFieldData& part, SceneObject& yondel, Camera* camera,
        OperatingAction action);
    void End();

    void MoveParts(bool pressed, Vec2 screenPosition);
    /// To where the last ray hits when it is shifted by so much.
    void MoveParts(Vec3 offset);
    /// By these angles about its own axes.
    void TurnParts(Vec3 turn);
    /// Against the nearest bone.
    yondl_parts_grid_struct GetPartsEditInfo();

    /// Rather than on another part.
    bool IsInstallYondelBody = false;
    CONTROLLER_MODE currentControlMode = CONTROLLER_MODE::X_ROTATE;

private:
    void OnDisable() override { End(); }
    void PlaceAlong(const Ray& ray, float length);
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
