// Which chat lines the player has not seen yet.
#include "core/game_time.h"
#include "core/settings/game_config.h"
#include "social/chat/chat_log_model.h"
#include "social/chat/direct_chat_saved_info.h"
#include "social/party/field_party_model.h"

namespace yondel {
namespace {

ChatSetting Setting() { return Config::GetGameConfig().ChatSetting.Value(); }
DirectChatSavedInfo Wispers() { return Config::GetGameConfig().DirectChatHistory.Value(); }

/// A category that is missing in the player's settings shows badges.
bool ShowsBadge(ChatSetting::CategoryType categoryType)
{
    ChatSetting setting = Setting();
    const ChatSetting::Category* category = setting.GetCategory(categoryType);
    return !category || category->ShowBadge;
}

} // namespace

void ChatLogModel::ConfirmChatCategory(ChatSetting::CategoryType categoryType)
{
    ChatSetting setting = Setting();
    if (const auto* category = setting.GetCategory(categoryType)) ConfirmChattype(category->ChatTypes, categoryType);
}
void ChatLogModel::ConfirmChattype(std::span<const enum_chattype::type> types, ChatSetting::CategoryType categoryType)
{
    auto& stored = Config::GetGameConfig().ChatConfirmation;
    ChatConfirmationSetting marks = stored.Value();
    for (const enum_chattype::type type : types) {
        // The client's clock is slightly behind the server's, so the newest line can be later than "now".
        DateTime seen = GameTime::DateNow();
        if (const auto kept = ChatLogModelInfoDic.find(type);
            kept != ChatLogModelInfoDic.end() && !kept->second.empty())
            seen = std::max(seen, kept->second.back()->Date + TimeSpan{1});
        marks.ConfirmLog(type, seen, categoryType);
    }
    stored = marks;
    LogConfirmUpdated();
}

bool ChatLogModel::HasUnconfirmedLog(ChatSetting::CategoryType categoryType) const
{
    ChatSetting setting = Setting();
    const ChatSetting::Category* category = setting.GetCategory(categoryType);
    if (!category) return false;
    const ChatConfirmationSetting marks = Config::GetGameConfig().ChatConfirmation.Value();
    return std::ranges::any_of(category->ChatTypes, [&](enum_chattype::type type) {
        const auto kept = ChatLogModelInfoDic.find(type);
        if (kept == ChatLogModelInfoDic.end()) return false;
        const ChatLines lines = GetSortedPartyLogList(kept->second, categoryType);
        if (lines.empty()) return false;
        const auto seen = marks.GetLastConfirmDateTime(type, categoryType);
        return !seen || lines.back()->Date >= *seen;
    });
}
bool ChatLogModel::HasUnconfirmedLog(std::optional<std::vector<ChatSetting::CategoryType>> categories) const
{
    if (!categories) {
        categories.emplace();
        for (const auto& category : Setting().Categories)
            if (category.Active && category.Type != ChatSetting::LINE) categories->push_back(category.Type);
    }
    return std::ranges::any_of(*categories, [this](auto category) { return HasUnconfirmedLog(category); });
}

bool ChatLogModel::ShouldShowBadgeAnyOne() const
{
    std::vector<ChatSetting::CategoryType> categories;
    for (const auto& category : Setting().Categories)
        if (category.Active && category.ShowBadge) categories.push_back(category.Type);
    return HasUnconfirmedLog(std::move(categories));
}
bool ChatLogModel::ShouldShowBadgeCategory(ChatSetting::CategoryType categoryType) const
{
    return ShowsBadge(categoryType) && HasUnconfirmedLog(categoryType);
}
bool ChatLogModel::ShouldShowBadgeWhisper() const
{
    return ShowsBadge(ChatSetting::WISTPER) && GetNewWisperUserCount() > 0;
}

bool ChatLogModel::HasNewWisper(std::uint32_t accountId) const
{
    DirectChatSavedInfo wispers = Wispers();
    const auto* partner = wispers.GetUser(accountId);
    return partner && !partner->Confirmed();
}
int ChatLogModel::GetNewWisperUserCount() const
{
    const DirectChatSavedInfo wispers = Wispers();
    return static_cast<int>(std::ranges::count(wispers.Users, false, &DirectChatSavedInfo::ChatUserInfo::Confirmed));
}
int ChatLogModel::GetWisperUserCount() const { return static_cast<int>(Wispers().Users.size()); }

ChatLines ChatLogModel::GetSortedPartyLogList(const ChatLines& lines, ChatSetting::CategoryType categoryType) const
{
    const bool recruitments = categoryType == ChatSetting::PARTY_RECRUITMENT;
    if (!recruitments && categoryType != ChatSetting::PARTY) return lines;
    ChatLines shown;
    std::ranges::copy_if(lines, std::back_inserter(shown), [&](const ChatLine& line) {
        const bool isRecruitment = line->SpcMsgType == SpecialChatMessageType::Recruit;
        if (!recruitments) return !isRecruitment;
        return isRecruitment && FieldPartyModel::Get().IsExistPartyPurpose(line->partyPurposeType);
    });
    return shown;
}

} // namespace yondel
