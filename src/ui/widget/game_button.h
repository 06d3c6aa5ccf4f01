#pragma once
#include "core/yondel_behaviour.h"

#include "engine/event.h"
#include "engine/ui/touch.h"
#include "engine/ui/ui_sprite.h"

#include <set>

namespace yondel {

class GameButtonGroup;

/// Number of what a button does, under which all buttons for it can be locked at once. Templates choose the others.
enum class ButtonEventID { NoSetting = 0, ToAll = 1 };

/// When a button acts, in the order of the templates' numbers.
enum class ButtonTrigger { OnClick, OnMouseOver, OnMouseOut, OnPress, OnRelease, OnCustomRelease };
bool ReadName(std::string_view name, ButtonTrigger& trigger);

/// The part that game buttons and message buttons share: whether a touch is what the button waits for.
class ButtonMessageBase : public YondelBehaviour, public TouchListener {
public:
    /// A release counts as OnCustomRelease only when it comes so soon after the press.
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

/// Sends a message by name to an object, with a sound. It can be locked in three ways of its own, and by what it does.
class GameButton : public ButtonMessageBase {
public:
    enum class Status { Normal, Hover, Push, Select, Lock };
    enum LockFlag { None = 0, ProgTemporary = 1, ScriptTemporary = 2, Function = 4 };

    /// For all buttons with this id, those that are made later too.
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
    /// False when a locked button is to be selected.
    bool SetButtonSelect(bool isSelect);
    bool IsSelected() const { return select; }
    bool IsHover() const { return hover; }
    void ResetStatus();
    void UpdateSprite() { UpdateSprite(status); }
    void UpdateSprite(Status shown);
    /// From the back key and the game controller: whatever it waits for.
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
    Field<Ref<SceneObject>> functionLockObject{"m_functionLockObject"}; // seen while what it does is locked
    Field<ButtonEventID> buttonEventID{"m_buttonEventID", ButtonEventID::NoSetting};
    Field<bool> inValidLock{"m_inValidLock"};                     // can't be locked
    Field<std::vector<std::string>> spriteNames{"m_spriteNames"}; // one for each status
    Status status = Status::Normal;
    int lockFlags = None;
    bool select = false;
    bool started = false;
    Vec3 scale{1};
};

/// Of its buttons, none acts while another is held down.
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
