/*
 * Gives buttons, toggles and check boxes their looks and reactions. Windows push state in through
 * calls such as SetupButtonEnable, while touch callbacks drive the scaling and the sprite
 * switching; both paths end in a change to a widget, a tween or the engine's button. The classes
 * don't call each other. The help highlight also writes a user flag, which it reads when it
 * starts.
 */
#include "ui/widget/buttons.h"

#include "core/ui_utility.h"
#include "core/widget_utility.h"
#include "player/user_flag_model.h"
#include "ui/widget/editions.h"

#include "engine/sound/audio_source.h"
#include "engine/ui/tween.h"

namespace yondel {

void UIButtonController::OnCreate()
{
    // An enabled StrTableAcquisition with a label supplies the caption, so SetupButtonLabel leaves
    // it alone. This is decided once, here.
    const auto* source = buttonLabel ? buttonLabel->object.Get<StrTableAcquisition>() : nullptr;
    isLabelFixed = source && source->Enabled() && source->textLabel;
}
void UIButtonController::SetupButtonLabel(const std::string& text)
{
    if (buttonLabel && !isLabelFixed) buttonLabel->SetText(text);
}
void UIButtonController::SetupButtonAsSelected(bool selected) { UIUtility::SetActive(buttonSelectedEffect, selected); }
void UIButtonController::SetupButtonEnable(bool enable)
{
    if (button) button->SetState(enable ? UIButton::State::Normal : UIButton::State::Disabled, true);
    if (buttonCollider) buttonCollider->SetEnabled(enable);
}

void UIButtonCustomizedScale::Prepare()
{
    // Reads the resting scale once, before the first tween; a later reading could catch a
    // half-shrunk button. ScaleTo calls this too, as a touch may precede OnStart.
    if (std::exchange(prepared, true)) return;
    if (!tweenTarget) tweenTarget = &transform;
    scale = tweenTarget->LocalScale();
}
void UIButtonCustomizedScale::ScaleTo(Vec3 factor)
{
    Prepare();
    // Factors apply to the resting scale, so repeated presses don't add up: from 1.5, the default
    // `pressed` of 0.8 gives 1.2 each time.
    TweenScale::Begin(tweenTarget->object, duration, scale * factor).easing = Easing::EaseInOut;
}
void UIButtonCustomizedScale::OnEnable()
{
    if (prepared) OnHover(TouchInput::Get().Hovered() == &object);
}
void UIButtonCustomizedScale::OnDisable()
{
    auto* tween = prepared && tweenTarget ? tweenTarget->object.Get<TweenScale>() : nullptr;
    if (!tween) return;
    // Jumps back to the resting scale, or a button hidden during a press would start out shrunk
    // when shown again.
    tween->SetEnabled(false);
    tweenTarget->SetLocalScale(scale);
}
void UIButtonCustomizedScale::OnHover(bool isOver)
{
    if (Enabled()) ScaleTo(isOver ? Vec3(hover) : Vec3(1));
}
void UIButtonCustomizedScale::OnPress(bool isPressed)
{
    if (Enabled()) ScaleTo(isPressed ? Vec3(pressed) : TouchInput::Get().Hovered() == &object ? Vec3(hover) : Vec3(1));
}
void UIButtonCustomizedScale::OnSelect(bool isSelected)
{
    // Losing the selection restores the resting scale under any scheme; gaining it counts as
    // hovering just with a controller.
    if (!isSelected || TouchInput::Get().UsedScheme() == TouchInput::Scheme::Controller) OnHover(isSelected);
}

void UIButtonChanger::UpdateButtonStatus(int newStatus)
{
    status = newStatus;
    // A status out of range is still stored and reported by Status(), but the button keeps its
    // former action and sprite.
    if (status < 0 || status >= static_cast<int>(changerElements.size())) return;
    const UIButtonChangerElement& element = changerElements[static_cast<std::size_t>(status)];
    if (buttonTarget) buttonTarget->onClick = static_cast<const Calls&>(element.onClick);
    if (!spriteTarget) return;
    spriteTarget->SetSpriteName(element.spriteName);
    if (buttonTarget) buttonTarget->normal.sprite = static_cast<const std::string&>(element.spriteName);
}

void UIButtonExtentions::EnabledButton(UIButton& button, bool isEnabled)
{
    const auto wanted = isEnabled ? UIButton::State::Normal : UIButton::State::Disabled;
    // SetState must run with colour changes on, even if an earlier call left them off.
    button.changesColor = true;
    button.SetState(wanted, button.GetState() == wanted);
    button.changesColor = isEnabled;
}
void UIButtonExtentions::IsEnableWithOption(UIButton& button, bool enable, bool instantUpdateColor)
{
    button.SetEnabled(enable);
    if (instantUpdateColor) button.ShowState();
}

void UIToggleExtensions::SetValueWithOptions(UIToggle& toggle, bool isOn, bool instantUpdateColor, bool notify)
{
    if (instantUpdateColor && isOn != toggle.Value()) {
        // Marks must be set before SetValue makes the change. Turning a toggle on can switch
        // another off, so its whole group is marked.
        toggle.oneshotInstantTween = true;
        for (UIToggle* other : UIToggle::All())
            if (isOn && other->group == toggle.group) other->oneshotInstantTween = true;
    }
    toggle.SetValue(isOn, notify);
}

void ButtonSpriteChange::UpdateButtonStatus()
{
    using enum ButtonStatus;
    // The first flag set wins: locked, selected and pressed gives Status_Lock. The others are
    // kept, so unlocking then shows Status_Select.
    status = locked     ? Status_Lock
             : selected ? Status_Select
             : pressed  ? Status_Push
             : hovered  ? Status_Hover
                        : Status_Normal;
}
void ButtonSpriteChange::UpdateButtonSprite(ButtonStatus shown)
{
    // Names must be in the order of ButtonStatus: Status_Lock is 4 and takes the fifth. If the
    // list is shorter, the sprite stays.
    const auto at = static_cast<std::size_t>(shown);
    if (spriteTarget && at < spriteNames.size()) spriteTarget->SetSpriteName(spriteNames[at]);
}
void ButtonSpriteChange::Refresh()
{
    UpdateButtonStatus();
    UpdateButtonSprite();
}
void ButtonSpriteChange::SetButtonLock(bool isLock)
{
    locked = isLock;
    Refresh();
}
bool ButtonSpriteChange::SetButtonSelect(bool isSelect)
{
    if (locked) return false;
    selected = isSelect;
    Refresh();
    return true;
}
void ButtonSpriteChange::OnHover(bool isOver)
{
    if (!Enabled()) return;
    hovered = isOver;
    Refresh();
}
void ButtonSpriteChange::OnPress(bool isPressed)
{
    if (!Enabled()) return;
    pressed = isPressed;
    Refresh();
}

void CustomButtonMessage::Send()
{
    if (!ActiveAndEnabled() || functionName.empty()) return;
    if (!target) target = &object;
    if (audioClip) {
        auto& source = object.Need<AudioSource>();
        source.playOnAwake = false;
        source.clip = static_cast<const std::shared_ptr<AudioClip>&>(audioClip);
        source.volume = float(volume);
        source.Play();
    }
    // Collects first and sends afterwards, because a handler may change the tree; receivers gone
    // by their turn are skipped. The target counts even if inactive.
    std::vector<Ref<SceneObject>> receivers;
    UIUtility::ExecuteActionRecursively(target->transform, [&](Transform& at) {
        if (&at.object == target || (includeChildren && at.object.Active())) receivers.emplace_back(&at.object);
    });
    for (const auto& receiver : receivers)
        if (receiver) receiver->Send(functionName, Ref<SceneObject>(&object));
}

void UICheckBox::Toggle()
{
    // The sprite's active state is the stored value; without a sprite, handlers get false each
    // time.
    Check(!IsChecked());
    OnToggle(IsChecked());
}
void UICheckBox::Check(bool check) { UIUtility::SetActive(checkSprite, check); }

void UIFavoriteButton::ApplyLockSprite(bool favorite)
{
    UIUtility::SetActive(LockButton, favorite);
    UIUtility::SetActive(UnLockButton, !favorite);
}

void UIFilterButton::UpdateButtonView(bool isFiltering)
{
    UIUtility::SetActive(usingButton, isFiltering);
    UIUtility::SetActive(defaultButton, !isFiltering);
    // Layouts give the window's handler to a button on this object, but the two buttons cover it and get its taps.
    const Ref<UIButton> whole = object.Get<UIButton>();
    // Links just the button shown now. A linked button's onClick is no longer empty, so repeated
    // calls don't add a second link.
    const Ref<UIButton> shown = isFiltering ? usingButton : defaultButton;
    if (whole && shown && shown->onClick.Empty())
        shown->onClick.Add(*whole, [whole] { whole->onClick(whole->object); });
}
void UIFilterButton::SetActiveAll(bool active)
{
    UIUtility::SetActive(usingButton, active);
    UIUtility::SetActive(defaultButton, active);
}

std::string_view UIHelpButtonHighlight::CategoryKey() { return UserFlagKey::CategoryClientSetting; }
bool UIHelpButtonHighlight::IsOpenedHelp() const
{
    return UserFlagModel::GetCategory(CategoryKey()).GetFlag(gameSettingFlagKey);
}
void UIHelpButtonHighlight::SetOpenedHelpFlag()
{
    UserFlagModel::GetInstance().UpdateBit(CategoryKey(), gameSettingFlagKey, true);
}

void UIHelpButtonHighlight::OnStart()
{
    if (IsOpenedHelp()) return;
    target = object.Get<UIButton>();
    if (target) target->onClick.Add<&UIHelpButtonHighlight::OnClickButton>(*this);
    highlightObject = UIUtility::Instantiate(&object, highlightPrefab);
}
void UIHelpButtonHighlight::OnClickButton()
{
    SetOpenedHelpFlag();
    UIUtility::SetActive(highlightObject, false);
    // Setting the flag once is enough, so later clicks skip this handler.
    if (target) target->onClick.Remove<&UIHelpButtonHighlight::OnClickButton>(*this);
}

} // namespace yondel
