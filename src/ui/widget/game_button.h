#pragma once
#include "core/yondel_behaviour.h"

#include "engine/event.h"
#include "engine/ui/touch.h"
#include "engine/ui/ui_sprite.h"

#include <set>

namespace yondel {

class GameButtonGroup;

/// Identifies what a button does, so that all buttons for it can be locked at once. Templates define the other numbers.
enum class ButtonEventID { NoSetting = 0, ToAll = 1 };

/// The touch that triggers a button, in the order of the numbers in templates.
enum class ButtonTrigger { OnClick, OnMouseOver, OnMouseOut, OnPress, OnRelease, OnCustomRelease };
bool ReadName(std::string_view name, ButtonTrigger& trigger);

/// Base of game buttons and message buttons: decides whether a touch triggers the button.
class ButtonMessageBase : public YondelBehaviour, public TouchListener {
public:
    /// A release triggers OnCustomRelease only within this many seconds after the press.
    static constexpr float CUSTOM_RELEASE_TIME = 0.2f;
    void OnHover(bool isOver) override;
    void OnPress(bool isPressed) override;
    void OnClick() override;
    void OnUpdate() override;
    bool IsPress() const { return press; }

protected:
    explicit ButtonMessageBase(const char* triggerField = "trigger") : trigger(triggerField, ButtonTrigger::OnClick) {}
    virtual bool Listens() const { return true; }
    virtual void Send() = 0;
    virtual void StateChanged() {}
    Field<ButtonTrigger> trigger;
    bool hover = false, press = false;

private:
    float pressTime = 0;
};

/// Sends a message by name to an object and plays a sound. Three independent locks can disable it, one of them through
/// its ButtonEventID.
class GameButton : public ButtonMessageBase {
public:
    enum class Status { Normal, Hover, Push, Select, Lock };
    enum LockFlag { None = 0, ProgTemporary = 1, ScriptTemporary = 2, Function = 4 };

    /// Locks all buttons with this id, also those that are made later. ToAll locks the existing buttons that have any
    /// id.
    static void AddFunctionLock(ButtonEventID id);
    static void RemoveFunctionLock(ButtonEventID id);
    static bool IsFunctionLocked(ButtonEventID id) { return functionLocks.contains(id); }

    GameButton();
    ButtonEventID ButtonEvent() const { return buttonEventID; }
    void SetButtonEvent(ButtonEventID id);
    void SetButtonLock(bool isLock) { UpdateLockFlags(ProgTemporary, isLock); }
    void SetScriptLock(bool isLock) { UpdateLockFlags(ScriptTemporary, isLock); }
    void SetFunctionLock(bool isLock) { UpdateLockFlags(Function, isLock); }
    bool IsLock() const { return lockFlags != None; }
    bool IsFunctionLock() const { return (lockFlags & Function) != 0; }
    /// Returns false and does nothing if a locked button is to be selected.
    bool SetButtonSelect(bool isSelect);
    bool IsSelected() const { return select; }
    bool IsHover() const { return hover; }
    void ResetStatus();
    void UpdateSprite() { UpdateSprite(status); }
    void UpdateSprite(Status shown);
    /// Sends the message for the back key and the game controller, whatever the trigger is.
    void OnBackEvent();
    void OnGameControllerEvent() { OnBackEvent(); }
    void SetMessage(SceneObject& target, std::string functionName);

    Field<Ref<GameButtonGroup>> buttonGroup{"buttonGroup"};

    void OnCreate() override;
    void OnStart() override;
    void OnEnable() override;
    void OnDisable() override;

protected:
    bool Listens() const override { return Enabled() && !IsLock(); }
    void Send() override;
    void StateChanged() override;

private:
    void UpdateLockFlags(LockFlag flag, bool on);
    void FunctionLockUpdate(ButtonEventID id, bool isLock);

    static inline std::set<ButtonEventID> functionLocks;
    static inline Event<ButtonEventID, bool> functionLockAction;

    Field<Ref<SceneObject>> messageTarget{"m_messageTarget"}; // none: its own object
    Field<std::string> functionName{"m_functionName"};
    Field<int> seID{"m_seID", 10010}, sePrefabValue{"m_sePrefabValue"};
    Field<float> seVolume{"m_seVolume", 1};
    Field<Ref<UISprite>> spriteTarget{"m_spriteTarget"};
    Field<Ref<SceneObject>> functionLockObject{"m_functionLockObject"}; // shown while the function lock is on
    Field<ButtonEventID> buttonEventID{"m_buttonEventID", ButtonEventID::NoSetting};
    Field<bool> inValidLock{"m_inValidLock"};                     // locks have no effect on this button
    Field<std::vector<std::string>> spriteNames{"m_spriteNames"}; // one for each status
    Status status = Status::Normal;
    int lockFlags = None;
    bool select = false;
    bool started = false;
    Vec3 scale{1};
};

/// A group in which no button acts while another is held down.
class GameButtonGroup : public YondelBehaviour {
public:
    enum class GroupType { CantSameTimeSendTheButton, Free };
    void AddGroup(GameButton* button);
    void FindGameButton();
    bool IsCanSend(const GameButton& sender) const;
    bool IsCanPress_CantSameTimeSendTheButton(const GameButton& sender) const;

private:
    Field<std::vector<Ref<GameButton>>> buttons{"buttons"};
    Field<GroupType> type{"type", GroupType::CantSameTimeSendTheButton};
};

} // namespace yondel
