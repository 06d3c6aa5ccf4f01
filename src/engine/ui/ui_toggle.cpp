/*
 * Switches toggles on and off and keeps at most one per group on. A shared list holds the enabled
 * toggles, and a running number tells which was chosen last. Until its start a toggle only records
 * the wish in `startsOn`; OnStart settles it against the group, and from then on `value` counts.
 */
#include "engine/ui/ui_toggle.h"

#include "engine/ui/tween.h"

#include <algorithm>

namespace engine {

UIToggle* UIToggle::ActiveOf(int group)
{
    const auto found =
        std::ranges::find_if(all, [&](const UIToggle* toggle) { return toggle->group == group && toggle->Value(); });
    return found == all.end() ? nullptr : *found;
}

void UIToggle::OnEnable()
{
    // Another toggle of the group may have been chosen while this one was inactive.
    UIToggle* other = value && group != 0 ? ActiveOf(group) : nullptr;
    // The earlier choice loses, without an event. This toggle joins the list only afterwards, so
    // ActiveOf can't return it here.
    if (other) (other->choice > choice ? this : other)->SetValue(false, false);
    all.push_back(this);
}
void UIToggle::OnDisable() { std::erase(all, this); }

void UIToggle::OnStart()
{
    started = true;
    oneshotInstantTween = true;
    // Finds a toggle yet to start that was chosen later: with numbers 0 and 2, the one with 0
    // stays off even if it starts first. At equal numbers the first to start wins, since SetValue
    // then clears `startsOn` of the others.
    const auto goesBefore = [this](const UIToggle* other) {
        return other->group == group && !other->started && other->startsOn && other->choice > choice;
    };
    const bool on = startsOn && (group == 0 || std::ranges::none_of(all, goesBefore));
    if (!on || quiet) startsOn = false; // a copy of this toggle starts off
    if (on)
        SetValue(true, !quiet);
    else
        Show(true);
}

void UIToggle::SetValue(bool on, bool notify)
{
    if (!started) {
        startsOn = on;
        choice = ++choices;
        quiet = !notify;
        Show(true);
        return;
    }
    if (on == value) return;
    value = on;
    choice = ++choices;
    if (on && group != 0) {
        // Handlers may enable or disable toggles and so alter the list. The loop therefore runs
        // over a copy and skips those that have left meanwhile.
        const std::vector<UIToggle*> others = all;
        for (UIToggle* other : others) {
            if (other != this && other->group == group && std::ranges::find(all, other) != all.end())
                other->SetValue(false, notify);
        }
        if (!value) return; // a handler of another toggle has switched this one off again
    }
    Show(oneshotInstantTween);
    if (notify) Report(*this, onChange);
}

void UIToggle::Show(bool immediately)
{
    oneshotInstantTween = false;
    if (!activeSprite) return;
    const float alpha = Value() ? 1.0f : 0.0f;
    if (immediately || !fades || !activeSprite->ActiveAndEnabled()) {
        if (auto* tween = activeSprite->object.Get<TweenAlpha>()) tween->SetEnabled(false);
        activeSprite->SetAlpha(alpha);
    } else {
        TweenAlpha::Begin(activeSprite->object, 0.15f, alpha);
    }
}

void UIToggle::OnClick()
{
    const Touch* touch = TouchInput::Get().Current();
    if (!Enabled() || (touch && !touch->First())) return;
    if (!Value() || group == 0 || mayBeNone) return SetValue(!Value());
    onTapAgain();
}

} // namespace engine
