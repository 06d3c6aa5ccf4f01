#pragma once
#include "core/names.h"
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

#include "engine/graphics/texture.h"

namespace engine {
class Camera;
class LineRenderer;
class MeshRenderer;
class Renderer;
} // namespace engine

namespace yondel {

struct WayPointInfo;

/// Something of the way-point editor that stands in the world and has a label on the screen, which follows it.
class EditWayItem : public YondelBehaviour {
public:
    /// Where it can be touched. It stands in nobody's way.
    static constexpr unsigned touchLayer = LayerUtility::FieldTapObject.Mask;

    Ref<SceneObject> UIObject; // goes with it
    Ref<Camera> mainCamera;    // through which the world is seen

    void OnDestroy() override;
    /// The label's text and the colour behind it.
    void Set(const std::string& text, Color color);
    void ChangeMatreialShaderToDefault();

protected:
    /// Takes the first label, sprite and button of the object, which may be none.
    void SetupUI(SceneObject* uiObject, Camera* camera, std::function<void()> onClick);
    void PlaceUI(Vec3 place);
    virtual Renderer* Shown() const = 0;
    void SetMaterialColor(Color color);

    Ref<UILabel> label;
    Ref<UISprite> sprite;
    Ref<UIButton> itemButton;
};

class EditWayPoint final : public EditWayItem {
public:
    Field<Color> unselectColor{"unselectColor"}, selectColor{"selectColor", Color{0, 0, 1}};
    Field<Ref<MeshRenderer>> capuselRender{"capuselRender"};

    int Index = 0;
    std::function<void(EditWayPoint&)> OnClickPoint;

    void Setup(
        int index, SceneObject* uiObject, Camera* camera, Vec3 position, std::function<void(EditWayPoint&)> onClick);
    void OnUpdate() override { UpdatePosition(); }
    /// Whether it is the one that is being edited.
    bool IsBase() const { return isBase; }
    void SetIsBase(bool on);
    void SetPosition(Vec3 position) { transform.SetPosition(position); }
    void UpdatePosition() { PlaceUI(transform.Position()); }
    void UpdateColor();
    void ChangeColor(Color color) { SetMaterialColor(color); }
    void ActiveCupselCollider(bool active);
    const Ref<UILabel>& IndexLabel() const { return label; }
    void OnClickItemButton();

private:
    Renderer* Shown() const override;
    bool isBase = false;
};

/// A connection of two way points.
class EditWayLine final : public EditWayItem {
public:
    enum class LineMode : std::int32_t { Both, OneWay_StartToEnd, OneWay_EndToStart, Delete };

    Field<Color> bothColor{"bothColor"}, onewayColor{"onewayColor", Color{0, 0, 1}},
        deleteColor{"deleteColor", Color{0, 0, 0}}, canNotMoveColor{"canNotMoveColor", Color{1, 0, 0}};
    Field<Vec3> offset{"offset", Vec3(0)};
    Field<std::shared_ptr<Texture>> bothTex{"bothTex"}, startToEndTex{"startToEndTex"}, endToStartTex{"endToStartTex"},
        deleteTex{"deleteTex"};
    Field<Ref<LineRenderer>> lineRenderer{"lineRenderer"};

    Ref<EditWayPoint> StartPoint, EndPoint;
    LineMode Mode{}; // shown by SetMode
    std::function<void(EditWayLine&)> OnClickLine;

    void Setup(SceneObject* uiObject, Camera* camera, std::function<void(EditWayLine&)> onClick);
    void OnUpdate() override { UIUpdate(); }
    void SetPoint(EditWayPoint* start, EditWayPoint* end);
    /// After one of its ends has moved.
    void OnPointUpdate();
    /// Its colour tells whether the way is free, as the mode would have it.
    void SetMode(LineMode mode);
    void OnClickChangeMode();
    float Distance() const;
    Vec3 Position() const;
    bool IsSameLine(const EditWayPoint* a, const EditWayPoint* b) const;
    bool Contains(const EditWayPoint* point) const { return point && (StartPoint == point || EndPoint == point); }
    static bool CanMove(const EditWayPoint* from, const EditWayPoint* to);
    void UIUpdate();
    void SetOffset(Vec3 vector) { offset = vector; }
    void ChangeMaterialColor(Color color) { SetMaterialColor(color); }
    void OnClickItemButton();

private:
    Renderer* Shown() const override;
};

/// Each connection of the route search's points once, with the indices of its ends.
void ForEachLink(const std::vector<WayPointInfo>& points,
    const std::function<void(int start, int end, EditWayLine::LineMode mode)>& tell);

} // namespace yondel
