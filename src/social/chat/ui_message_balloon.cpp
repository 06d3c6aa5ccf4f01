/*
 * Shows a chat message above a character for a limited time. SetMessage chooses between stamp,
 * party recruitment and text, fits the balloon to it and starts the time again, while
 * UpdateCharacter keeps the balloon at the target's place on the screen. It goes dormant when the
 * time is over or the target is gone.
 */
#include "social/chat/ui_message_balloon.h"

#include "core/ui_utility.h"
#include "social/chat/chat_markup.h"
#include "social/player_text.h"
#include "ui/layout/active_3d_ui_root.h"

#include <cmath>

namespace yondel {
namespace {

std::string TextOnBalloon(const std::string& message)
{
    constexpr int longestText = 48, mostLines = 3; // so that line breaks can't make it as high as the screen
    const ChatMarkup::Match link = ChatMarkup::Find(message);
    const bool recruits = link.type == SpecialChatMessageType::GuildRecruit;
    const std::string text = recruits ? ChatMarkup::GuildRecruitText(link.text) : message;
    // Lines are cut before length, so both limits hold: five short lines become three, which are
    // then held to 48.
    return ChatMarkup::InShort(PlayerText::FirstLines(text, mostLines), longestText, "");
}

} // namespace

void UIMessageBalloon::SetTarget(YondelObjectData* newTarget)
{
    target = newTarget;
    isAttached = newTarget != nullptr;
    if (isAttached) UpdateCharacter();
}

void UIMessageBalloon::UpdateCharacter()
{
    // A target returned to the pool counts as gone, even though the pointer is still set.
    const Ref<Transform> body = target && !target->IsInPool ? &target->CollisionRootTransform() : nullptr;
    if (!body) {
        // The exchange lets Dormancy run once for each lost target; a balloon that was given no
        // target is left alone.
        if (std::exchange(isAttached, false)) Dormancy();
        return;
    }
    const Vec3 above = body->Position() + Vec3(0, target->UIHeight, 0);
    const bool seen = Active3DUIRoot::IsInsideScreen(body->Position(), std::nullopt, true);
    // Only the root is hidden, so the balloon can reappear when the character comes back into
    // view.
    UIUtility::SetActive(balloonRoot, seen);
    if (!seen) return;
    transform.SetPosition(Active3DUIRoot::ConvertPosition3Dto2D(above, depth));
    const float rise = uiOffsetY + (hasPlate ? 0 : riseWithoutPlate);
    // The offsets are in local units, so they are added after the position on the screen has been
    // set.
    const Vec3 place = transform.LocalPosition() + Vec3(uiOffsetX, rise, 0);
    transform.SetLocalPosition(Active3DUIRoot::ClampToScreenHeight({place.x, place.y, depth}, clampOffsetY));
}

bool UIMessageBalloon::IsSendStamp(std::string_view message)
{
    const auto number = ChatMarkup::GetStampFromMessage(message);
    // Any other message leaves the last stamp number unchanged.
    stampIndex = number.value_or(stampIndex);
    return number.has_value();
}
void UIMessageBalloon::SetupStamp(int num)
{
    if (stampSprite && num >= 0 && num < static_cast<int>(spriteArray.size()))
        stampSprite->SetSpriteName(spriteArray[static_cast<std::size_t>(num)]);
}

void UIMessageBalloon::SetMessage(const std::string& message, float duration, bool isOnPlate)
{
    hasPlate = isOnPlate;
    UIUtility::SetActive(plate, hasPlate);
    // Exactly one of the three contents is shown. Without a stamp sprite, a stamp's message is
    // treated like any other.
    const bool stamp = stampSprite && IsSendStamp(message),
               recruits = !stamp && ChatMarkup::IsFieldPartyRecruitMessage(message);
    UIUtility::SetActive(stampSprite, stamp);
    UIUtility::SetActive(partyRecruitRoot, recruits);
    UIUtility::SetActive(normalMsgRoot, !stamp && !recruits);
    if (stamp)
        SetupStamp(stampIndex);
    else if (!recruits && messageLabel)
        ShowText(TextOnBalloon(message));
    ResizeBallon();
    object.SetActive(true);
    // Otherwise the earlier message's timer would close this one: with 5 seconds each and a second
    // message after 3, the balloon closes at 8 and not at 5.
    closing.Stop();
    if (object.Active()) closing = StartRoutine(CloseLater(duration));
}
void UIMessageBalloon::ShowText(const std::string& text)
{
    // The text is first laid out at the greatest width, then the label shrinks to what it used,
    // rounded up so that it still fits: 120.4 becomes 121.
    if (widestText > 0) messageLabel->SetWidth(widestText);
    messageLabel->SetText(text);
    if (widestText > 0) messageLabel->SetWidth(static_cast<int>(std::ceil(messageLabel->Layout().Size().x)));
}
void UIMessageBalloon::ResizeBallon()
{
    for (const auto& part : {balloonSprite, balloonArrow})
        if (part) part->UpdateAnchors();
}
Routine UIMessageBalloon::CloseLater(float seconds)
{
    co_await Seconds(seconds);
    Dormancy();
}

} // namespace yondel
