#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"
#include "ui/widget/tabs.h"
#include "yondel/parts/ui_yondel_object_parts_info.h"

namespace yondel {

class UIYondelBattleEquipLoadCharacter;

/// Marks a bone that a part can be attached to.
class UIYondelBattleTouchPoint final : public UIYondelObjectPartsInfo {};

/// Moves and turns the accessory that is being tried on in the loadout window: to another bone, or to any place on the
/// yondel that the player taps.
class UIYondelBattlePartPlacement final : public YondelBehaviour {
public:
    /// `rotation` is the part's present rotation.
    void Begin(const UIYondelBattleEquipLoadCharacter& yondel, Camera& viewCamera, Vec3 rotation);
    void End();
    std::function<void(Vec3 worldPos)> onRepositionViewPart;
    std::function<void(Vec3 eulerAngles)> onRerotateViewPart;

    void OnClickManualEdit() { ActiveManualEditorMode(!isManualPartEditModeOn); }
    void OnClickNextDefaultPoint() { GoToTouchPoint(currentTouchPointSlotPos + 1); }
    void OnClickPrevDefaultPoint() { GoToTouchPoint(currentTouchPointSlotPos - 1); }
    void OnClickViewRotationXUp() { TurnPart(rightAxis); }
    void OnClickViewRotationXDown() { TurnPart(-rightAxis); }
    void OnClickViewRotationYRight() { TurnPart(upAxis); }
    void OnClickViewRotationYLeft() { TurnPart(-upAxis); }
    void OnClickViewRotationZRight() { TurnPart(forwardAxis); }
    void OnClickViewRotationZLeft() { TurnPart(-forwardAxis); }

private:
    using This = UIYondelBattlePartPlacement;
    /// The range of mount positions that aren't weapon slots.
    static constexpr int firstTouchPoint = 4, lastTouchPoint = 13;
    enum class Axis { X, Y, Z };

    void OnCreate() override;
    void OnUpdate() override;
    void ActiveManualEditorMode(bool open);
    void ShowDefaultSlotPosPoint(bool open);
    void GoToTouchPoint(int slotPos);
    void TurnPart(Vec3 axis);
    void OnTapped(SceneObject* touched, Vec2 screenPos);

    Field<Ref<SceneObject>> manualMark{"manualMark"}, defaultTouchPointBtnRootObj{"defaultTouchPointBtnRootObj"},
        touchPointRoot{"touchPointRoot"}, manualEditModeTapArea{"manualEditModeTapArea"};
    Field<Template<UIYondelBattleTouchPoint>> defaultTouchPointTemplate{"defaultTouchPointTemplate"};
    Field<std::vector<Ref<UIToggle>>> axisTypeButtons{"axisTypeButtons"};
    Field<std::vector<Ref<SceneObject>>> rotationButtons{"rotationButtons"}; // indexed by axis
    Field<float> viewPartRoationRange{"viewPartRoationRange", 15};           // degrees per press
    Field<float> viewPartRotationSpeed{"viewPartRotationSpeed", 0.5f};
    Handlers<&This::OnClickManualEdit, &This::OnClickNextDefaultPoint, &This::OnClickPrevDefaultPoint,
        &This::OnClickViewRotationXUp, &This::OnClickViewRotationXDown, &This::OnClickViewRotationYRight,
        &This::OnClickViewRotationYLeft, &This::OnClickViewRotationZRight, &This::OnClickViewRotationZLeft>
        handlers;

    Tabs<Axis> axes;
    Ref<Camera> camera;
    std::map<int, Ref<Transform>> bones; // bones of the touch points
    std::vector<Ref<SceneObject>> touchPoints;
    int currentTouchPointSlotPos = lastTouchPoint;
    bool isManualPartEditModeOn = false;
    Vec3 targetViewPartRotation{0}, currentViewPartRotation{0};
    float viewPartRotationTimeStep = 0; // share of the remaining rotation for the next frame
};

} // namespace yondel
