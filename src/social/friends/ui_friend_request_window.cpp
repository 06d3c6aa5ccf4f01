/*
 * Shows an account with a confirmation text and, on confirm, sends the one message that fits the
 * mode. Ask opens the window; Setup fills it and keeps the account and mode, which OnClickConfirm
 * then reads. Only a friend request carries a comment and waits for its reply.
 */
#include "social/friends/ui_friend_request_window.h"

#include "items/icons/ui_item_data_icon.h"
#include "items/spending/awaited_change.h"
#include "masterdata/helpers/string_table_helper.h"
#include "modes/shared/ranking_list.h"
#include "net/messages.h"
#include "net/network_manager.h"
#include "protocol/social.h"
#include "social/player_text.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

void UIFriendRequestWindow::Ask(Mode mode, const FriendInfo& info, GuildName guildName, std::optional<WindowIndex> from)
{
    WindowManager::CreateAndOpen<UIFriendRequestWindow>(
        [=](UIFriendRequestWindow& window) { window.Setup(info, guildName, mode); }, from);
}

void UIFriendRequestWindow::Setup(const FriendInfo& newInfo, const GuildName& guildName, Mode newMode)
{
    info = newInfo;
    mode = newMode;
    // Indexed by Mode, so the rows follow the enum's order: BlackListRegist is 1 and takes the
    // second pair. A new mode needs its row here.
    constexpr struct {
        std::string_view title, confirmation;
    } texts[] = {{"DIC_FRIEND_REQUEST", "DIC_FRIEND_REQUEST_CONFIRM"},
        {"DIC_BLACKLIST_REGIST", "DIC_BLACKLIST_REGIST_CONFIRM"},
        {"DIC_BLACKLIST_UNREGIST", "DIC_BLACKLIST_UNREGIST_CONFIRM"}};
    const auto& text = texts[static_cast<std::size_t>(mode)];
    titleLabel->SetText(StringTableHelper::Get(text.title));
    SetTextKey(confirmationLabel, text.confirmation, PlayerText::Literal(info.AccountName));
    commentInput->object.SetActive(mode == Mode::FriendRequest);
    commentInput->SetValue("");
    ShowPlayersName(nameLabel, info.AccountName);
    playerIcon->Show(info.LeaderCharacterData(), {.level = info.LeaderCharacterLevel});
    lastLoginLabel->SetText(info.LastLoginString());
    // An empty name gives the text for no guild. An unknown one doesn't compare equal to an empty
    // string and leaves the label empty.
    ShowPlayersName(
        guildNameLabel, guildName == "" ? TextOf("DIC_GUILD_MEMBER_CELL_NOT_BELONG_GUILD") : guildName.value_or(""));
}

void UIFriendRequestWindow::OnClickConfirm()
{
    // Without a sender the window stays open, so the typed comment isn't lost.
    if (!NetworkManager::ExistSender()) return;
    // An input left empty sends its default text.
    const std::string& comment = commentInput->Value().empty() ? commentInput->defaultText : commentInput->Value();
    if (mode == Mode::FriendRequest)
        SendAndWait<A2C_request_friend_result>(
            C2A_request_friend{.target_account_id = info.AccountId, .comment = comment});
    if (mode == Mode::BlackListRegist) Sender().Send(C2A_add_blacklist{.target_account_id = info.AccountId});
    if (mode == Mode::BlackListRemove) Sender().Send(C2A_remove_blacklist{.target_account_id = info.AccountId});
    OnClickClose();
}

} // namespace yondel
