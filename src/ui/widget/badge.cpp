/*
 * Makes badges pulse together and fills in their content. One shared heartbeat counts down and
 * raises OnTimer; each enabled badge is subscribed to it and restarts its clip at every beat. A
 * badge must unsubscribe when it is disabled, and it works without a pulse when no heartbeat
 * exists.
 */
#include "ui/widget/badge.h"

#include "core/widget_utility.h"

#include "engine/scene.h"

namespace yondel {

void UIBadgeHeartbeat::OnCreate()
{
    SetInstance(*this);
    timeLeft = interval;
}
void UIBadgeHeartbeat::OnUpdate()
{
    timeLeft -= object.GetScene().time.delta;
    if (timeLeft > 0) return;
    // Starts a full interval again instead of carrying over the overshoot, so PlayTime is 0 at the
    // beat.
    timeLeft = interval;
    OnTimer();
}

void UIBadgeBase::OnEnable()
{
    constexpr int overNeighbours = 20; // keeps badges in front of widgets that come later in the tree
    // Only raises depths: 5 becomes 20, while 30 stays.
    for (UIWidget* part : object.Below<UIWidget>(true)) part->SetDepth(std::max(part->Depth(), overNeighbours));
    const auto& heart = UIBadgeHeartbeat::GetInstance();
    if (!heart) return;
    heart->OnTimer.Add<&UIBadgeBase::StartAnimation>(*this);
    // Joins the pulse under way. At 0.3 seconds after the beat, a clip of 0.5 seconds starts at
    // 0.3; at 0.8 it would be over, so the badge is just shown opaque until the next beat.
    if (anim && !anim->States().empty() && anim->States().front().Length() > heart->PlayTime())
        Play(heart->PlayTime());
    else if (container)
        container->SetAlpha(1);
}
void UIBadgeBase::OnDisable()
{
    if (const auto& heart = UIBadgeHeartbeat::GetInstance()) heart->OnTimer.Remove<&UIBadgeBase::StartAnimation>(*this);
}
void UIBadgeBase::StartAnimation()
{
    if (anim && !anim->States().empty()) Play(0);
    SafeInvoke(onStartAnimation);
}
void UIBadgeBase::Play(float from)
{
    const std::string clip = anim->States().front().name;
    anim->Play(clip);
    anim->State(clip)->time = from;
}

void UINumberBadge::SetNumber(int newNumber)
{
    number = newNumber;
    UIUtility::SetLabelText(label, std::to_string(number));
    // Only 0 hides the badge; a negative number is shown.
    SetVisible(number != 0);
}

void UIStringBadge::SetText(const std::string& text)
{
    SetVisible(!text.empty());
    UIUtility::SetLabelText(label, text);
    // Comes after the new text, because the sprites are anchored to the label.
    for (const Ref<UISprite>& around : {sprite, effectSprite})
        if (around) around->UpdateAnchors();
}

void UINotificationBadge::SetType(BadgeType type)
{
    // None looks the same as Normal; hiding the badge is up to SetVisible.
    if (badgeSprite) badgeSprite->SetSpriteName(type == BadgeType::Special ? "feed_badge02" : "feed_badge01");
}

void UIDisableBadge::SetText(const std::string& text) { UIUtility::SetLabelText(label, text); }

} // namespace yondel
