/*
 * Shows the stamps that the two players send each other during a battle. A tap only sends the
 * stamp's id as text and closes the picker. The battle's chat event brings messages to
 * UpdateChatMessage, which picks a balloon by account id, and that balloon then counts down its
 * own display time every frame.
 */
#include "colosseum/hud/ui_colosseum_chat_stamp.h"

#include "colosseum/battle/colosseum_battle.h"
#include "core/settings/game_config.h"
#include "protocol/colosseum.h"

#include "engine/scene.h"
#include "engine/ui/tween.h"

namespace yondel {

UIColosseumChatStampMessage::UIColosseumChatStampMessage() = default;

void UIColosseumChatStampMessage::SetMessage(int stampID)
{
    // An id without a sprite changes nothing, so a balloon already on show keeps its stamp and its
    // remaining time.
    if (stampID < 0 || stampID >= std::ssize(stampSprites)) return;
    for (int id = 0; const auto& stamp : stampSprites) stamp->SetActive(id++ == stampID);
    secondsLeft = displayTime;
    balloon->transform.SetLocalScale(Vec3(0.3f));
    TweenScale::Begin(*balloon, 0.15f, Vec3(1));
}

void UIColosseumChatStampMessage::OnUpdate()
{
    // The time also runs while muted: after one muted second of 2.5, unmuting shows the stamp for
    // the remaining 1.5 seconds.
    secondsLeft = std::max(secondsLeft - object.GetScene().time.delta, 0.0f);
    balloon->SetActive(secondsLeft > 0 && !isMute);
}

void UIColosseumChatStamp::Initialize()
{
    Hear<&UIColosseumChatStamp::UpdateChatMessage>(ColosseumBattle::Get().OnUpdateChatStamp);
    chatStampButton->SetActive(!ColosseumBattle::IsReplay());
    SetMute(!Config::GetGameConfig().IsLookDuelStamp);
}

void UIColosseumChatStamp::OnClickStamp(int stampID)
{
    Sender().Send(C2B_send_chat_message{std::to_string(stampID)});
    picker->SetActive(false);
}

// Silences the opponent's balloon only; the player's own stamps still appear.
void UIColosseumChatStamp::SetMute(bool mute)
{
    isMute = mute;
    enemysChatStampMessage->SetMute(mute);
    muteMark->SetActive(mute);
    picker->SetActive(false);
}

void UIColosseumChatStamp::UpdateChatMessage(std::uint32_t accountId, const std::string& message)
{
    const bool isOwn = accountId == ColosseumBattle::Get().IDAndFlag.PlayerInfo.account_id;
    if (const auto stampID = Parse<int>(message))
        (isOwn ? playersChatStampMessage : enemysChatStampMessage)->SetMessage(*stampID);
}

} // namespace yondel
