#pragma once
#include "input_sound/input/touch_panel.h"

namespace yondel {

/// A rectangle of the screen that works as a button.
class VirtualButton : public TouchPanel {
public:
    enum class ButtonType { Default, Toggle, Radio };
    using ButtonCallback = std::function<void(VirtualButton&)>;

    Field<Vec4> HitRect{"HitRect", Vec4(0)}; // left, bottom, width and height, relative to the object
    Field<ButtonType> buttonType{"m_ButtonType"};
    ButtonCallback OnPressCallback, OnReleaseCallback;

    bool IsButtonPress() const { return press; }
    bool IsButtonDown() const { return pressJust; } // only in the frame of the press
    bool IsButtonUp() const { return releaseJust; }
    /// Released because the finger was lifted, not because it slid off.
    bool IsButtonAndFingerUp() const { return releaseJust && touchType == TouchType::TouchNot; }
    void EnableInput() { enableInput = true; }
    void DisableInput() { enableInput = false; }
    int FingerId() const { return fingerId; }
    bool Checked() const { return checked; }
    void SetChecked(bool on) { checked = on; }

    using TouchPanel::IsTouchJust;
    bool IsTouchJust() const override { return touchType == TouchType::TouchJust; }
    bool IsHit(Vec2 position) const;

    void OnUpdate() override;

protected:
    /// Called in every frame while the button is pressed; for toggles only while they are also checked.
    virtual void OnButtonPress() {}
    /// For buttons of the type Default: called in every frame while the button isn't pressed.
    virtual void OnButtonRelease() {}
    virtual void OnButtonDown();
    virtual void OnButtonUp();

private:
    const TouchInfo* HitByNewTouch() const;
    void ButtonPress();
    void ButtonRelease();

    bool press = false, pressJust = false, releaseJust = false, enableInput = true, checked = false;
    int fingerId = -1;
    TouchType touchType = TouchType::TouchNot;
};

} // namespace yondel
