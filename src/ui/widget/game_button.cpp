/*
 * Turns touches into named messages, subject to locks and groups. The base class tracks hover and
 * press, reports each change through StateChanged and calls Send when the configured trigger fits.
 * GameButton derives its status and sprite from those flags, its selection and its lock bits.
 * Function locks are kept in a static set and announced through a static event, so existing
 * buttons hear of changes and new ones look them up. Send makes the last checks, including the
 * group's, before the sound and the message.
 */
#include "ui/widget/game_button.h"

#include "core/ui_utility.h"
#include "input_sound/sound/sound_manager.h"
#include "ui/window/communication_waiting.h"

#include "engine/enum_names.h"
#include "engine/scene.h"
#include "engine/ui/tween.h"

#include <algorithm>

namespace yondel {

constexpr EnumName<ButtonTrigger> triggerNames[] = {{ButtonTrigger::OnClick, "OnClick"},
    {ButtonTrigger::OnMouseOver, "OnMouseOver"}, {ButtonTrigger::OnMouseOut, "OnMouseOut"},
    {ButtonTrigger::OnPress, "OnPress"}, {ButtonTrigger::OnRelease, "OnRelease"},
    {ButtonTrigger::OnCustomRelease, "OnCustomRelease"}};
bool ReadName(std::string_view name, ButtonTrigger& trigger) { return FindName(triggerNames, name, trigger); }

// The state is updated before the message goes out, so a receiver already sees the new hover value
// and sprite.
void ButtonMessageBase::OnHover(bool isOver)
{
    if (!Listens()) return;
    hover = isOver;
    StateChanged();
    if (trigger == (isOver ? ButtonTrigger::OnMouseOver : ButtonTrigger::OnMouseOut)) Send();
}

void ButtonMessageBase::OnPress(bool isPressed)
{
    if (!Listens()) return;
    press = isPressed;
    StateChanged();
    if (isPressed) {
        pressTime = 0;
        if (trigger == ButtonTrigger::OnPress) Send();
    } else if (trigger == ButtonTrigger::OnRelease ||
               (trigger == ButtonTrigger::OnCustomRelease && pressTime < CUSTOM_RELEASE_TIME)) {
        Send();
    }
}

void ButtonMessageBase::OnClick()
{
    if (Listens() && trigger == ButtonTrigger::OnClick) Send();
}

void ButtonMessageBase::OnUpdate()
{
    if (press) pressTime += object.GetScene().time.delta;
}

GameButton::GameButton() : ButtonMessageBase("m_trigger") {}

void GameButton::AddFunctionLock(ButtonEventID id)
{
    // The event is raised just for an id that was not locked yet.
    if (functionLocks.insert(id).second) functionLockAction(id, true);
}
void GameButton::RemoveFunctionLock(ButtonEventID id)
{
    // ToAll empties the whole set, and the event then clears the function lock of every subscribed
    // button.
    if (id == ButtonEventID::ToAll)
        functionLocks.clear();
    else
        functionLocks.erase(id);
    functionLockAction(id, false);
}

void GameButton::FunctionLockUpdate(ButtonEventID id, bool isLock)
{
    if (id == ButtonEventID::ToAll || id == buttonEventID) SetFunctionLock(isLock);
}

void GameButton::SetButtonEvent(ButtonEventID id)
{
    if (id == buttonEventID) return;
    // Subscribes just when the button had no id, since one with an id is already subscribed.
    // Changing from one id to another keeps the subscription.
    if (buttonEventID == ButtonEventID::NoSetting) functionLockAction.Add<&GameButton::FunctionLockUpdate>(*this);
    buttonEventID = id;
    if (id == ButtonEventID::NoSetting) functionLockAction.RemoveAll(*this);
    SetFunctionLock(id != ButtonEventID::NoSetting && IsFunctionLocked(id));
}

void GameButton::SetMessage(SceneObject& target, std::string name)
{
    messageTarget = &target;
    functionName = std::move(name);
}

// Each lock has its own bit: with ProgTemporary and Function set the flags are 5, and removing
// Function leaves 1, so the button stays locked.
void GameButton::UpdateLockFlags(LockFlag flag, bool on)
{
    if (!inValidLock) lockFlags = on ? lockFlags | flag : lockFlags & ~flag;
    // Before OnStart the flags are just stored, because the resting scale is not known yet.
    if (!started) return;
    UIUtility::SetActive(functionLockObject, IsFunctionLock());
    if (IsLock()) {
        // A locked button ignores touches, so the release that would clear these flags would be
        // lost.
        hover = press = false;
        transform.SetLocalScale(scale);
    }
    StateChanged();
}

void GameButton::StateChanged()
{
    // The first match wins: a lock hides the selection, which hides press and hover.
    status = IsLock() ? Status::Lock
             : select ? Status::Select
             : press  ? Status::Push
             : hover  ? Status::Hover
                      : Status::Normal;
    UpdateSprite();
}

void GameButton::UpdateSprite(Status shown)
{
    const auto at = static_cast<std::size_t>(shown);
    // The status is the index into the names. With a shorter list the sprite stays as it is.
    if (spriteTarget && at < spriteNames.size()) spriteTarget->SetSpriteName(spriteNames[at]);
}

bool GameButton::SetButtonSelect(bool isSelect)
{
    // A locked button can still be deselected.
    if (IsLock() && isSelect) return false;
    select = isSelect;
    StateChanged();
    return true;
}

void GameButton::ResetStatus()
{
    press = false;
    StateChanged();
}

void GameButton::OnBackEvent()
{
    if (Listens()) Send();
}

void GameButton::OnCreate()
{
    if (buttonEventID == ButtonEventID::NoSetting) return;
    functionLockAction.Add<&GameButton::FunctionLockUpdate>(*this);
    SetFunctionLock(IsFunctionLocked(buttonEventID));
}
void GameButton::OnStart()
{
    started = true;
    scale = transform.LocalScale();
    // `None` changes no bit; the call applies the flags gathered before the start.
    UpdateLockFlags(None, false);
}
void GameButton::OnEnable()
{
    // The pointer may have moved away while the button was disabled, so a remembered hover is
    // checked again. This can send OnMouseOut.
    if (started && hover) OnHover(TouchInput::Get().Hovered() == &object);
}
void GameButton::OnDisable()
{
    // Cleared here because a disabled button does not listen for the release.
    press = false;
    if (auto* tween = object.Get<TweenScale>()) {
        // Stopping the tween halfway would leave an odd size, so the resting scale is restored.
        tween->SetEnabled(false);
        if (started) transform.SetLocalScale(scale);
    }
}

void GameButton::Send()
{
    if (!ActiveAndEnabled() || functionName.empty()) return;
    if (buttonGroup && !buttonGroup->IsCanSend(*this)) return;
    if (CommunicationWaiting::IsWaiting()) return; // a request still waits for its reply
    if (!messageTarget) messageTarget = &object;
    // The sound comes after all checks, so a rejected touch stays silent. An id of 0 plays
    // nothing.
    if (const int se = SoundManager::SEID(seID, sePrefabValue); se != 0)
        SoundManager::OneShotSE(se, transform.Position(), object.name, seVolume);
    messageTarget->Send(functionName, Ref<SceneObject>(&object));
}

void GameButtonGroup::AddGroup(GameButton* button)
{
    if (!button || std::ranges::find(buttons, button, &Ref<GameButton>::Get) != buttons.end()) return;
    buttons.emplace_back(button);
    // A button that already has a group keeps asking that one, though it is listed here as well.
    if (!button->buttonGroup) button->buttonGroup = this;
}
void GameButtonGroup::FindGameButton()
{
    for (GameButton* button : object.Below<GameButton>()) AddGroup(button);
}
bool GameButtonGroup::IsCanSend(const GameButton& sender) const
{
    return type != GroupType::CantSameTimeSendTheButton || IsCanPress_CantSameTimeSendTheButton(sender);
}
bool GameButtonGroup::IsCanPress_CantSameTimeSendTheButton(const GameButton& sender) const
{
    return std::ranges::none_of(buttons, [&](const Ref<GameButton>& button) {
        // The sender is left out because OnPress sets its own press flag before sending, and it
        // would otherwise block itself. Buttons on inactive objects do not block either.
        return button && button != &sender && button->object.Active() && button->IsPress();
    });
}

} // namespace yondel
