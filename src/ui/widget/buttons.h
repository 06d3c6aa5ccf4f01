#pragma once
#include "ui/widget/game_button.h"

#include "engine/object_template.h"
#include "engine/physics/physics.h"
#include "engine/sound/audio_clip.h"
#include "engine/ui/ui_button.h"
#include "engine/ui/ui_label.h"
#include "engine/ui/ui_toggle.h"

namespace yondel {

/// A button with a caption and a mark that shows whether it is selected.
class UIButtonController : public YondelBehaviour {
public:
    /// Has no effect on a caption that comes from the string table.
    void SetupButtonLabel(const std::string& text);
    void SetupButtonAsSelected(bool selected);
    void SetupButtonEnable(bool enable);
    void ShowButton(bool show) { object.SetActive(show); }
    std::uint32_t GetUinParam() const { return customerParam; }
    UIButton* Button() const { return button.Get(); }
    void OnCreate() override;

    Field<std::uint32_t> customerParam{"customerParam"}; // for use by the window that has the button

private:
    Field<Ref<UIButton>> button{"button"};
    Field<Ref<BoxCollider>> buttonCollider{"buttonCollider"};
    Field<Ref<SceneObject>> buttonSelectedEffect{"buttonSelectedEffect"};
    Field<Ref<UILabel>> buttonLabel{"buttonLabel"};
    bool isLabelFixed = false;
};

/// Shrinks a button while it is pressed.
class UIButtonCustomizedScale : public Component, public TouchListener {
public:
    void OnStart() override { Prepare(); }
    void OnEnable() override;
    void OnDisable() override;
    void OnHover(bool isOver) override;
    void OnPress(bool isPressed) override;
    void OnSelect(bool isSelected) override;

private:
    void Prepare();
    void ScaleTo(Vec3 factor);
    Field<Ref<Transform>> tweenTarget{"tweenTarget"};
    Field<Vec3> hover{"hover", Vec3(1)}, pressed{"pressed", Vec3(0.8f)};
    Field<float> duration{"duration", 0.1f};
    Vec3 scale{1};
    bool prepared = false;
};

/// A button whose sprite and action depend on a status number.
class UIButtonChanger : public YondelBehaviour {
public:
    struct UIButtonChangerElement : Record {
        Field<std::string> spriteName{"spriteName"};
        Field<Calls> onClick{"onClick"};
    };
    void UpdateButtonStatus(int status);
    int Status() const { return status; }

private:
    Field<Ref<UIButton>> buttonTarget{"buttonTarget"};
    Field<Ref<UISprite>> spriteTarget{"spriteTarget"};
    Field<std::vector<UIButtonChangerElement>> changerElements{"changerElements"};
    int status = 0;
};

struct UIButtonExtentions {
    /// While the button is disabled, nothing else changes its colour.
    static void EnabledButton(UIButton& button, bool isEnabled);
    static void IsEnableWithOption(UIButton& button, bool enable, bool instantUpdateColor);
};

struct UIToggleExtensions {
    /// With `instantUpdateColor`, neither this toggle nor the one that it switches off fades.
    static void SetValueWithOptions(UIToggle& toggle, bool isOn, bool instantUpdateColor, bool notify);
};

/// Switches between five sprites as a GameButton does, but sends no message.
class ButtonSpriteChange : public YondelBehaviour, public TouchListener {
public:
    enum class ButtonStatus { Status_Normal, Status_Hover, Status_Push, Status_Select, Status_Lock };
    void SetButtonLock(bool isLock);
    bool SetButtonSelect(bool isSelect);
    void UpdateButtonStatus();
    void UpdateButtonSprite() { UpdateButtonSprite(status); }
    void UpdateButtonSprite(ButtonStatus shown);
    void OnStart() override { UpdateButtonSprite(); }
    void OnHover(bool isOver) override;
    void OnPress(bool isPressed) override;

private:
    void Refresh();
    Field<Ref<UISprite>> spriteTarget{"m_spriteTarget"};
    Field<std::vector<std::string>> spriteNames{"m_spriteNames"}; // one for each status
    ButtonStatus status = ButtonStatus::Status_Normal;
    bool hovered = false, pressed = false, locked = false, selected = false;
};

/// Sends a message by name to an object, and if `includeChildren` is set to all active objects below it.
class CustomButtonMessage : public ButtonMessageBase {
protected:
    void Send() override;

private:
    Field<Ref<SceneObject>> target{"target"}; // none: its own object
    Field<std::string> functionName{"functionName"};
    Field<bool> includeChildren{"includeChildren"};
    Field<std::shared_ptr<AudioClip>> audioClip{"audioClip"};
    Field<float> volume{"volume", 1};
};

class UICheckBox : public Component {
public:
    Event<bool> OnToggle;
    void Toggle();
    /// Doesn't call OnToggle.
    void Check(bool check);
    bool IsChecked() const { return checkSprite && checkSprite->object.ActiveSelf(); }
    void RemoveAllEvent() { OnToggle.Clear(); }
    void OnClickBodyButton() { Toggle(); }

private:
    Field<Ref<UIWidget>> checkSprite{"checkSprite"};
    Handler<&UICheckBox::OnClickBodyButton> clickBody{"OnClickBodyButton"};
};

class UIFavoriteButton : public YondelBehaviour {
public:
    void ApplyLockSprite(bool favorite);

private:
    Field<Ref<UIWidget>> LockButton{"LockButton"}, UnLockButton{"UnLockButton"};
};

/// Shows one button while a filter is in use and another while there is none.
class UIFilterButton : public Component {
public:
    void UpdateButtonView(bool isFiltering);
    void SetActiveAll(bool active);

private:
    Field<Ref<UIButton>> defaultButton{"defaultButton"}, usingButton{"usingButton"};
};

/// Highlights a help button until the player has used it once.
class UIHelpButtonHighlight : public Component {
public:
    static std::string_view CategoryKey();
    bool IsOpenedHelp() const;
    void SetOpenedHelpFlag();
    void OnClickButton();
    void OnStart() override;

private:
    Field<std::string> gameSettingFlagKey{"gameSettingFlagKey", "FLAG_CLIENTSETTING_OPENED_HELP_"};
    Field<Template<SceneObject>> highlightPrefab{"highlightPrefab"};
    Ref<UIButton> target;
    Ref<SceneObject> highlightObject;
};

} // namespace yondel
