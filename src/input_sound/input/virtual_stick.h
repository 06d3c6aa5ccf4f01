#pragma once
#include "input_sound/input/press_reactions.h"
#include "input_sound/input/touch_panel.h"

namespace engine {
class BoxCollider;
class UIRoot;
} // namespace engine

namespace yondel {

/// A round control that gives the direction in which a finger pulls it.
class VirtualStick : public TouchPanel {
public:
    Field<float> HitRadius{"HitRadius", 2};   // how near a finger must be to take hold of the stick and to keep it
    Field<float> DragRadius{"DragRadius", 1}; // distance at which the output is 1
    Field<float> DeadRadius{"DeadRadius"};    // distance up to which the output is 0
    // measured from the stick's resting place instead of where the touch began
    Field<bool> Absolute{"Absolute"};

    /// How far the knob is pulled out.
    Vec2 GetCenter() const;
    /// The direction, with a length of at most 1.
    virtual Vec2 GetPos() const;

    bool IsButtonPress() const { return press; }
    bool IsButtonDown() const { return pressJust; }
    bool IsButtonUp() const { return releaseJust; }
    void EnableInput() { enableInput = true; }
    void DisableInput() { enableInput = false; }
    virtual void SetHitRadius(float radius) { HitRadius = radius; }

    void OnStart() override;
    void OnUpdate() override;

protected:
    virtual void OnButtonPress() {}
    virtual void OnButtonRelease() {}
    virtual void OnButtonDown() {}
    virtual void OnButtonUp() {}
    void ButtonRelease();

private:
    bool Holds(const TouchInfo& touch);
    void ButtonPress(Vec2 position);

    bool press = false, pressJust = false, releaseJust = false, enableInput = true, isInDeadRadius = false;
    int fingerId = -1;
    Vec2 touchPos{0}, touchStartPos{0}, center{0};
    Vec3 baseCenterPos{0};
};

/// A stick that is a widget, in units of the interface. A touch on its collider activates it.
class UIVirtualStick : public VirtualStick, public TouchListener {
public:
    Field<Ref<Transform>> stickTarget{"m_StickTarget"}; // the knob
    Field<Ref<BoxCollider>> boxCollider{"boxCollider"};

    void OnPress(bool down) override;
    Vec2 GetPos() const override { return IsButtonPress() ? VirtualStick::GetPos() : Vec2(0); }
    void SetHitRadius(float radius) override;
    void UpdateColliderSize();
    void UpdateUIScreenScale();
    Vec2 GetScreenTouchPos(Vec2 position) const override { return position * screenScale; }

    void OnStart() override;
    void OnUpdate() override;

protected:
    void OnButtonDown() override { UpdateUIScreenScale(); }

private:
    float screenScale = 1;
    bool requestUpdate = false;
};

/// A stick whose object itself follows the finger, and which plays clips and makes objects when pressed or released.
class AnimationStick : public VirtualStick, public PressReactions {
public:
    void OnStart() override;
    void OnUpdate() override;

protected:
    void OnButtonDown() override { ReactToPress(transform); }
    void OnButtonUp() override { ReactToRelease(transform); }

private:
    Vec3 basePos{0};
};

} // namespace yondel
