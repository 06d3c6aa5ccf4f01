/*
 * Builds the chat's tabs from the game settings and remembers when the player last read each kind
 * of chat. Reading times are found by chat type, and for the party's tabs by the tab as well;
 * storing and querying share that one search.
 */
#include "social/chat/settings/chat_setting.h"

#include "core/game_time.h"
#include "core/settings/game_settings_helper.h"

#include <algorithm>

namespace yondel {

ChatSetting::ChatSetting()
{
    // Without the rows there are no categories, and GetCategory finds none.
    if (!GameSettingRows::IsLoaded()) return;
    const auto active = GameSettingsHelper::ChatCategoryActive();
    const auto activeFixed = GameSettingsHelper::ChatCategoryActiveFixed();
    const auto showBadge = GameSettingsHelper::ChatCategoryShowBadge();
    const auto nameFixed = GameSettingsHelper::ChatCategoryNameFixed();
    // The limit is applied while the number is still unsigned, so a huge value becomes 100 and not
    // a negative count.
    const int count = static_cast<int>(std::min(GameSettingsHelper::ChatCategoryCount.Value(), 100u));
    for (int number = 1; number <= count; ++number) {
        const auto isIn = [&](const std::vector<int>& numbers) {
            return std::ranges::find(numbers, number) != numbers.end();
        };
        const auto types = GameSettingsHelper::ChatInitialCategoryFilter(number);
        Categories.push_back({.Name = GameSettingsHelper::ChatInitialCategoryName(number),
            .Active = isIn(activeFixed) || isIn(active),
            .ActiveFixed = isIn(activeFixed),
            .ShowBadge = isIn(showBadge),
            .NameFixed = isIn(nameFixed),
            .InitChatTypes = types,
            .ChatTypes = types,
            .Type = static_cast<CategoryType>(number),
            .FixedChatTypes = GameSettingsHelper::ChatInitialFixedFilter(number)});
    }
}

// The pointer leads into Categories and is lost when that list changes. Null means that there is
// no such category.
const ChatSetting::Category* ChatSetting::GetCategory(CategoryType type) const
{
    const auto found = std::ranges::find(Categories, type, &Category::Type);
    return found == Categories.end() ? nullptr : &*found;
}

/// Each of the party's two tabs has its own entry; all other tabs share one for each chat type.
const ChatConfirmationSetting::ConfirmInfo* ChatConfirmationSetting::GetFirstChatConfirmInfo(
    enum_chattype::type chatType, ChatSetting::CategoryType categoryType) const
{
    const bool isOfParty = categoryType == ChatSetting::PARTY || categoryType == ChatSetting::PARTY_RECRUITMENT;
    const auto found = std::ranges::find_if(ChatConfirmInfos, [&](const ConfirmInfo& info) {
        // Outside the party's tabs the first entry with the chat type counts, whichever tab stored
        // it.
        return info.ChatType == chatType && (!isOfParty || info.CategoryType == categoryType);
    });
    return found == ChatConfirmInfos.end() ? nullptr : &*found;
}

void ChatConfirmationSetting::ConfirmLog(
    enum_chattype::type chatType, DateTime confirmDate, ChatSetting::CategoryType categoryType)
{
    const std::uint64_t time = UnixTime::Convert(confirmDate);
    // The search returns a constant pointer, so its distance from the start of the list gives the
    // index of the entry to change. The first reading adds an entry, later ones overwrite its
    // time.
    if (const ConfirmInfo* info = GetFirstChatConfirmInfo(chatType, categoryType))
        ChatConfirmInfos[static_cast<std::size_t>(info - ChatConfirmInfos.data())].ConfirmationTime = time;
    else
        ChatConfirmInfos.push_back({chatType, categoryType, time});
}

// Empty if this kind of chat has never been confirmed.
std::optional<DateTime> ChatConfirmationSetting::GetLastConfirmDateTime(
    enum_chattype::type chatType, ChatSetting::CategoryType categoryType) const
{
    const ConfirmInfo* info = GetFirstChatConfirmInfo(chatType, categoryType);
    return info ? std::optional(UnixTime::Convert(info->ConfirmationTime)) : std::nullopt;
}

} // namespace yondel
