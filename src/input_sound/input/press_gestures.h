#pragma once
#include "core/yondel_behaviour.h"
#include "engine/event.h"
#include "engine/ui/ui_button.h"

namespace yondel {

/// Repeats an action while its button is held.
class HoldPressButton : public YondelBehaviour, public TouchListener {
public:
    Field<float> intervalAction{"intervalAction", 0.8f}; // seconds, of real time
    Field<bool> callActionFirstPress{"callActionFirstPress"};
    Field<float> toleranceLength{"toleranceLength", 0.1f}; // so far the button itself may move, as in a scrolled list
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

/// Turns an object with the finger that sweeps over this one.
class SweepGesture : public YondelBehaviour, public TouchListener {
public:
    enum class ROTATELOCK {
        NONE,
        AXIS_X, // sideways only
        AXIS_Y, // up and down only
    };
    Field<Ref<SceneObject>> rotateObject{"m_RotateObject"};
    Field<ROTATELOCK> lockRotate{"m_LockRotate", ROTATELOCK::AXIS_X};
    Field<float> moveSpeed{"m_moveSpeed", 1};                    // degrees per pixel
    Field<float> resetSpeed{"m_resetSpeed", 1};                  // seconds that the turn back takes
    Field<Vec3> rotateOffset{"m_rotateOffset", Vec3(0, 180, 0)}; // from how the object was made to how it is shown

    /// Turns it back to where it began, the short way.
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

/// Tells presses, and once for each the moment in which it has become a long one.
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

/// After a click, the button's others are not told of further ones for a while.
class InterruptConsecutiveInputHelper : public Component {
public:
    Field<Ref<UIButton>> button{"button"}; // none: that of the same object
    Field<bool> isButtonDisableOnClick{"isButtonDisableOnClick"};
    Field<float> timeout{"timeout"}; // seconds; 0: until this is switched off

    void Reset() { button = object.Get<UIButton>(); }
    /// Ends the guard at once.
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
