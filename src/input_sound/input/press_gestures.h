#pragma once
#include "core/yondel_behaviour.h"
#include "engine/event.h"
#include "engine/ui/ui_button.h"

namespace yondel {

/// Repeats an action while its button is held down.
class HoldPressButton : public YondelBehaviour, public TouchListener {
public:
    Field<float> intervalAction{"intervalAction", 0.8f}; // seconds of real time
    Field<bool> callActionFirstPress{"callActionFirstPress"};
    // how far the button may move while it is held, as in a scrolled list
    Field<float> toleranceLength{"toleranceLength", 0.1f};
    Event<> actionHoldPress;

    void SetActionHoldPress(const Tracked& owner, std::function<void()> action)
    {
        actionHoldPress.SetOnly(owner, std::move(action));
    }
    void ClearHoldPressAction() { actionHoldPress.Clear(); }
    bool pressed() const { return held; }
    UIButton* UiButton() const { return object.Get<UIButton>(); }

    void OnPress(bool down) override;
    void OnDrag(Vec2 delta) override;
    void OnUpdate() override;
    void OnDisable() override { held = false; }

private:
    bool held = false;
    double nextTime = 0;
    Vec3 startPos{0};
};

/// Turns an object while a finger slides over this one.
class SweepGesture : public YondelBehaviour, public TouchListener {
public:
    enum class ROTATELOCK {
        NONE,
        AXIS_X, // turns sideways only
        AXIS_Y, // turns up and down only
    };
    Field<Ref<SceneObject>> rotateObject{"m_RotateObject"};
    Field<ROTATELOCK> lockRotate{"m_LockRotate", ROTATELOCK::AXIS_X};
    Field<float> moveSpeed{"m_moveSpeed", 1};   // degrees per pixel
    Field<float> resetSpeed{"m_resetSpeed", 1}; // seconds for turning back
    // the rotation that is shown at first, relative to the object's own
    Field<Vec3> rotateOffset{"m_rotateOffset", Vec3(0, 180, 0)};

    /// Turns the object to `rotateOffset`, by the shorter way.
    void RotateReset();

    static float GetRoundAngle(float angle) { return angle < 0 ? angle + 360 : angle > 360 ? angle - 360 : angle; }
    static Vec3 GetRoundAngle(Vec3 angles)
    {
        return {GetRoundAngle(angles.x), GetRoundAngle(angles.y), GetRoundAngle(angles.z)};
    }
    static float GetResetVector(float now, float offset);

    void OnPress(bool down) override;
    void OnStart() override;
    void OnUpdate() override;

private:
    void Sweep();
    void TurnBack();

    Vec3 nowResetAngle{0}, resetVector{0};
    Vec2 lastPointer{0};
    bool isPressed = false, isResetRotate = false;
};

/// Reports presses, and once per press that it has become a long one.
class UILongTapComponent : public YondelBehaviour, public TouchListener {
public:
    Field<float> longTapThreshold{"longTapThreshold", 0.8f}; // seconds
    Event<bool> Pressed;
    Event<> LongTapped;
    void OnLongTap() { LongTapped(); }

    void OnPress(bool down) override;
    void OnUpdate() override;

private:
    float longTapTimer = 0;
    bool isPressing = false;
};

/// After a click, keeps further clicks from the button's other handlers for a while.
class InterruptConsecutiveInputHelper : public Component {
public:
    Field<Ref<UIButton>> button{"button"}; // none: the button on the same object
    Field<bool> isButtonDisableOnClick{"isButtonDisableOnClick"};
    Field<float> timeout{"timeout"}; // seconds; 0: until this component is disabled

    void Reset() { button = object.Get<UIButton>(); }
    /// Lets clicks through again at once.
    void Revert();

    void OnStart() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void OnClickButton();
    Routine TimeoutRoutine();

    bool initialButtonState = true;
    std::optional<Calls> heldBack;
    Running timeoutRoutine;
};

} // namespace yondel
