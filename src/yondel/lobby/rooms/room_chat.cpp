/*
 * Runs the chat of a room: it masks the player's input, sends it, and shows incoming lines with
 * the newest first. The player's own message is listed when it comes back through OnRecvChat(),
 * not when it is sent.
 */
#include "yondel/lobby/rooms/room_chat.h"

#include "protocol/yondel_battle.h"
#include "social/player_text.h"
#include "ui/widget/ui_text_analysis.h"
#include "ui/widgets.h"

namespace yondel {

void UIYondelBattleRoomMessage::Setup(const YondelBattleRoomLine& line)
{
    // The player's own colour wins over the owner's, so an owner sees their own lines as self.
    lineLabel->SetColor(line.isSelf ? selfMsgColor : line.isOwner ? ownerMsgColor : otherMsgColor);
    lineLabel->SetMarkup(false);
    SetTextKey(lineLabel, "DIC_Qvx_ROOM_CHAT_MESSAGE", line.userName, line.message);
}

YondelBattleRoomChat::YondelBattleRoomChat() = default;

void YondelBattleRoomChat::InitializeChat()
{
    lines.clear();
    messages.Clear();
    messageInput->characterLimit = maxMessageCharaCount;
    messageInput->SetDefaultText(TextOf("DIC_CMN_UNITINPUT_DEFAULT_CONTENT", maxMessageCharaCount));
}

void YondelBattleRoomChat::OnMessageInputChanged()
{
    // Writes back only if masking changed something, so unchanged input is left alone.
    if (const std::string masked = PlayerText::Masked(messageInput->Value()); masked != messageInput->Value())
        messageInput->SetValue(masked);
}

void YondelBattleRoomChat::OnClickSendChat()
{
    if (messageInput->Value().empty()) return;
    // The input is emptied only if the message was sent; otherwise the text stays for another try.
    if (sending.Send(C2T_yondelbattle_chat{.message = messageInput->Value()})) messageInput->SetValue("");
}

void YondelBattleRoomChat::OnRecvChat(YondelBattleRoomLine line)
{
    // The return of the player's own message ends the wait begun by sending.
    if (line.isSelf) sending.End();
    lines.push_front(std::move(line));
    if (lines.size() > maxMessageCount + 1) lines.pop_back();
    messages.Refill(messageTable, messageTemplate, lines, &UIYondelBattleRoomMessage::Setup);
}

std::string YondelBattleRoomChat::Cut(std::string_view message)
{
    // Joined into one line first, so that the limit applies to the text as it will be shown.
    return UITextAnalysis::LengthLimit(PlayerText::OneLine(message), maxMessageCharaCount);
}

} // namespace yondel
