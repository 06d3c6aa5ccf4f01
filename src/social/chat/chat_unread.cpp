// Which chat lines the player has not seen yet.
#include "core/game_time.h"
#include "core/settings/game_config.h"
#include "social/chat/chat_log_model.h"
#include "social/chat/direct_chat_saved_info.h"
#include "social/party/field_party_model.h"

#include <ranges>

namespace yondel {
namespace {

// Each new line updates a dozen badges, so these records aren't copied.
const ChatSetting& Setting() { return Config::GetGameConfig().ChatSetting.Value(); }
const DirectChatSavedInfo& Wispers() { return Config::GetGameConfig().DirectChatHistory.Value(); }

/// A category that is missing in the player's settings shows badges.
bool ShowsBadge(ChatSetting::CategoryType categoryType)
{
    const ChatSetting::Category* category = Setting().GetCategory(categoryType);
    return !category || category->ShowBadge;
}

/// Whether the tab shows this line, which is of one of its types. Of the party's two tabs, one shows the recruitments
/// that the player looks for, the other all lines but recruitments.
bool IsShown(const ChatLogModelInfo& line, ChatSetting::CategoryType categoryType)
{
    // Tabs other than the party's two let every line through. A recruitment whose purpose the
    // player doesn't look for appears in neither party tab, so it causes no badge there.
    const bool isRecruitment = line.SpcMsgType == SpecialChatMessageType::Recruit;
    if (categoryType == ChatSetting::PARTY) return !isRecruitment;
    return categoryType != ChatSetting::PARTY_RECRUITMENT ||
           (isRecruitment && FieldPartyModel::Get().IsExistPartyPurpose(line.partyPurposeType));
}

} // namespace

void ChatLogModel::ConfirmChatCategory(ChatSetting::CategoryType categoryType)
{
    // For a category that is missing in the settings, nothing is marked and no event is raised.
    if (const auto* category = Setting().GetCategory(categoryType)) ConfirmChattype(category->ChatTypes, categoryType);
}
void ChatLogModel::ConfirmChattype(std::span<const enum_chattype::type> types, ChatSetting::CategoryType categoryType)
{
    auto& stored = Config::GetGameConfig().ChatConfirmation;
    // The marks are changed in a copy and assigned once after the loop, so the stored setting
    // changes in one step for all types.
    ChatConfirmationSetting marks = stored.Value();
    for (const enum_chattype::type type : types) {
        // The client's clock is slightly behind the server's, so the newest line can be later than "now".
        DateTime seen = GameTime::DateNow();
        // Lines are kept oldest first, so the last one is the newest. The mark must lie one step
        // beyond it, because a line dated exactly at the mark counts as unread: with now at 1000
        // and a line at 5000, the mark becomes 5001.
        if (const auto kept = ChatLogModelInfoDic.find(type);
            kept != ChatLogModelInfoDic.end() && !kept->second.empty())
            seen = std::max(seen, kept->second.back()->Date + TimeSpan{1});
        marks.ConfirmLog(type, seen, categoryType);
    }
    stored = marks;
    // Raised after the marks are stored, so that listeners who ask again for badges get the new
    // state.
    LogConfirmUpdated();
}

bool ChatLogModel::HasUnconfirmedLog(ChatSetting::CategoryType categoryType) const
{
    const ChatSetting::Category* category = Setting().GetCategory(categoryType);
    // A missing category has nothing unread, although ShowsBadge would let it have a badge.
    if (!category) return false;
    const ChatConfirmationSetting& marks = Config::GetGameConfig().ChatConfirmation.Value();
    return std::ranges::any_of(category->ChatTypes, [&](enum_chattype::type type) {
        const auto kept = ChatLogModelInfoDic.find(type);
        if (kept == ChatLogModelInfoDic.end()) return false;
        // Searches from the newest line backwards for one that this tab shows. Looking at the last
        // line alone would go wrong for the party: a recruitment after an unread "hello" would
        // hide it from the party's tab.
        const auto newest = std::ranges::find_if(
            kept->second | std::views::reverse, [=](const ChatLine& line) { return IsShown(*line, categoryType); });
        if (newest == kept->second.rend()) return false;
        const auto seen = marks.GetLastConfirmDateTime(type, categoryType);
        // A type that was never confirmed in this tab is unread as soon as it has a line to show.
        return !seen || (*newest)->Date >= *seen;
    });
}
bool ChatLogModel::HasUnconfirmedLog(std::optional<std::vector<ChatSetting::CategoryType>> categories) const
{
    // No list means all active tabs except LINE. An empty list is different: it checks nothing and
    // gives false.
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
    // If no active tab shows badges, the list is empty but present, so the result is false instead
    // of falling back to all active tabs.
    return HasUnconfirmedLog(std::move(categories));
}
bool ChatLogModel::ShouldShowBadgeCategory(ChatSetting::CategoryType categoryType) const
{
    return ShowsBadge(categoryType) && HasUnconfirmedLog(categoryType);
}
bool ChatLogModel::ShouldShowBadgeWhisper() const
{
    // Whispers are judged by the read state stored with each partner, not by the marks that
    // ConfirmChattype sets for tabs.
    return ShowsBadge(ChatSetting::WISTPER) && GetNewWisperUserCount() > 0;
}

bool ChatLogModel::HasNewWisper(std::uint32_t accountId) const
{
    const auto* partner = Wispers().GetUser(accountId);
    // An account without stored whispers has nothing new.
    return partner && !partner->Confirmed();
}
int ChatLogModel::GetNewWisperUserCount() const
{
    // Counts partners, not lines: several unread whispers from one partner add 1.
    return static_cast<int>(std::ranges::count(Wispers().Users, false, &DirectChatSavedInfo::ChatUserInfo::Confirmed));
}
int ChatLogModel::GetWisperUserCount() const { return static_cast<int>(Wispers().Users.size()); }

ChatLines ChatLogModel::GetSortedPartyLogList(const ChatLines& lines, ChatSetting::CategoryType categoryType) const
{
    ChatLines shown;
    // Keeps the order of the given lines. The new list shares the lines themselves with the old
    // one.
    std::ranges::copy_if(
        lines, std::back_inserter(shown), [=](const ChatLine& line) { return IsShown(*line, categoryType); });
    return shown;
}

} // namespace yondel
