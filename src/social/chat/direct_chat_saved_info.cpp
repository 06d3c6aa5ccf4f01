#include "social/chat/direct_chat_saved_info.h"

#include "core/game_time.h"
#include "core/settings/game_settings_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "protocol/enums.h"

namespace yondel {
namespace {

/// Removes the oldest entries, so that there is room for one more. A `limit` below 1 counts as 1.
template <class T> void RemoveOldest(std::vector<T>& list, int limit)
{
    const auto kept = static_cast<std::size_t>(std::max(limit, 1)) - 1;
    if (list.size() > kept) list.erase(list.begin(), list.end() - static_cast<std::ptrdiff_t>(kept));
}

/// A pointer to the user in a constant or a changeable list.
auto* Find(auto& users, std::uint32_t accountId)
{
    const auto found = std::ranges::find(users, accountId, &DirectChatSavedInfo::ChatUserInfo::Id);
    return found == users.end() ? nullptr : &*found;
}

} // namespace

std::string DirectChatSavedInfo::ErrorName() { return TextOf("DIC_CHAT_WISPER_ERROR_NAME"); }

void DirectChatSavedInfo::ChatUserInfo::AddLog(ChatLog log)
{
    RemoveOldest(Log, GameSettingsHelper::ChatDirectLogLimit);
    Log.push_back(std::move(log));
}

const DirectChatSavedInfo::ChatUserInfo* DirectChatSavedInfo::GetUser(std::uint32_t accountId) const
{
    return Find(Users, accountId);
}

void DirectChatSavedInfo::ConfirmUser(std::uint32_t accountId)
{
    // The client's clock is slightly behind the server's, so the newest line can be later than "now".
    if (ChatUserInfo* user = Find(Users, accountId))
        user->ConfirmationTime = std::max(UnixTime::Convert(GameTime::DateNow()), user->Time);
}

void DirectChatSavedInfo::AddLog(const ChatLogModelInfo& line)
{
    if (line.ChatType != enum_chattype::wisper) return;
    const bool isError = !line.FromActionServer; // not by the name, which a player could choose
    const std::uint64_t time = UnixTime::Convert(line.Date);
    ChatUserInfo* user = Find(Users, line.AccountId);
    if (!user) {
        RemoveOverLimitedUser();
        user = &Users.emplace_back(ChatUserInfo{.Id = line.AccountId, .Name = line.NickName});
    }
    if (!isError) user->Name = line.NickName;
    user->Icon = {line.Icon.type, line.Icon.code};
    user->Time = time;
    user->AddLog({isError ? 0 : line.AccountId, time, line.Message});
    UpdateUser(line.AccountId);
}

void DirectChatSavedInfo::AddDerivedLog(
    const ChatLogModelInfo& line, std::uint32_t targetAccountId, const std::string& targetName)
{
    const std::uint64_t time = UnixTime::Convert(line.Date);
    ChatUserInfo* user = Find(Users, targetAccountId);
    if (!user) user = &Users.emplace_back(ChatUserInfo{.Id = targetAccountId, .Time = time});
    user->Name = targetName;
    user->AddLog({line.AccountId, time, line.Message});
    UpdateUser(targetAccountId);
}

bool DirectChatSavedInfo::RemoveUser(std::uint32_t accountId)
{
    return std::erase_if(Users, [&](const ChatUserInfo& user) { return user.Id == accountId; }) > 0;
}

void DirectChatSavedInfo::UpdateUser(std::uint32_t accountId)
{
    const auto user = std::ranges::find(Users, accountId, &ChatUserInfo::Id);
    std::rotate(user, user + 1, Users.end());
}
void DirectChatSavedInfo::RemoveOverLimitedUser() { RemoveOldest(Users, GameSettingsHelper::ChatDirectMemberLimit); }

} // namespace yondel
