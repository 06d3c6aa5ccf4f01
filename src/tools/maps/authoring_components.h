#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

namespace engine {
class Camera;
class MeshRenderer;
} // namespace engine

// Components that authors add to maps and scenes.
namespace yondel {

/// Drives the camera by an animated scale, whose axes are the near plane, the far plane and the field of view.
class MayaCameraConverter final : public Component {
public:
    Ref<Transform> CachedTransform;

private:
    void OnCreate() override;
    void OnLateUpdate() override;
    Field<Ref<Camera>> m_camera{"m_camera"};
};

/// Moves the camera by the mouse: the wheel moves it forwards, the middle button pans, and the right button turns.
class SceneViewCameraController final : public Component {
public:
    enum class CameraContorlViewMode { GameView, SceneView };
    static inline auto ControlViewMode = CameraContorlViewMode::GameView; // the controller only works in GameView

private:
    void OnUpdate() override;
    Field<float> wheelSpeed{"wheelSpeed", 1}, moveSpeed{"moveSpeed", 0.3f}, rotateSpeed{"rotateSpeed", 0.3f};
    Vec2 mousePosition{0};
};

/// Marks the area around its target.
class GizmosCubeArea : public Component {
public:
    Field<engine::Color> m_Color{"m_Color"};
    Field<Vec3> m_Area{"m_Area", Vec3(1)};
    Field<Ref<Transform>> m_TargetTransform{"m_TargetTransform"};

protected:
    void OnUpdate() override;
};

/// Shows the area as a box.
class CubeArea final : public GizmosCubeArea {
    void OnCreate() override;
    void OnUpdate() override;
    Field<Ref<MeshRenderer>> m_MeshRenderer{"m_MeshRenderer"};
};

/// The settings of the tool that generates a map's navigation mesh.
class BuildNavMeshData final : public YondelBehaviour {
    enum class Geometry { RenderMeshes, PhysicsColliders };
    struct Bounds : Record {
        Field<Vec3> center{"center", Vec3(0)}, size{"size", Vec3(1000)};
    };
    Field<Ref<UIInput>> createMapCodeInput{"createMapCodeInput"}, buildNavMeshNumInput{"buildNavMeshNumInput"},
        applyNavMeshNumInput{"applyNavMeshNumInput"};
    Field<std::uint32_t> createMapCode{"createMapCode"}, buildNavMeshNum{"buildNavMeshNum"},
        applyNavMeshNum{"applyNavMeshNum"};
    Field<bool> isLoadingBlockData{"isLoadingBlockData"};
    Field<Ref<Transform>> buildTargetRoot{"buildTargetRoot"};
    Field<Geometry> geometry{"geometry"};
    Field<Bounds> bounds{"bounds"};
    Field<int> agentTypeId{"agentTypeId"};
    Field<std::string> exportPass{"exportPass", "Assets/ExternalResources/NavMesh/"};
    Field<Ref<SceneObject>> uiMain{"uiMain"};
};

} // namespace yondel
