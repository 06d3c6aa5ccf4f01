#pragma once
#include "core/common.h"
#include "protocol/enums.h"

#include "engine/date_time.h"

#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace yondel {

/// The tabs of the chat, and the look of its window. All accounts on this device share them.
struct ChatSetting {
    /// The numbers are also the positions of the categories in the master data, from 1.
    enum CategoryType : std::int32_t {
        WORLD = 1,
        GUILD,
        PARTY,
        BATTLE,
        CUSTOM,
        LINE, // not a tab: the new lines that the field shows
        WARGROUP,
        NORMAL,
        PARTY_RECRUITMENT,
        WISTPER,
    };
    enum class FontSize : std::int32_t { SMALL, MEDIUM, LARGE };
    enum class StampType : std::int32_t { Text, Small, Default };
    using ChatTypeList = std::vector<enum_chattype::type>;

    struct Category {
        std::string Name;
        bool Active = false, ActiveFixed = false;
        bool ShowBadge = false, NameFixed = false;
        ChatTypeList InitChatTypes; // the default from the master data
        ChatTypeList ChatTypes;     // the player's choice
        CategoryType Type{};
        ChatTypeList FixedChatTypes; // types that the player can't remove
        void Fields(auto& f)
        {
            f("Name", Name), f("Active", Active), f("ActiveFixed", ActiveFixed), f("ShowBadge", ShowBadge),
                f("NameFixed", NameFixed), f("InitChatTypes", InitChatTypes), f("ChatTypes", ChatTypes),
                f("Type", Type), f("FixedChatTypes", FixedChatTypes);
        }
    };
    struct Point {
        float x = 0, y = 0;
        void Fields(auto& f) { f("x", x), f("y", y); }
    };

    std::vector<Category> Categories;
    CategoryType SelectedCategoryType = WORLD;
    FontSize MessageFontSize = FontSize::MEDIUM;
    StampType MessageStampType = StampType::Default;
    // 0 until the player changes them.
    Point ChatWindowPosition;
    std::int32_t ChatWindowWidth = 0, ChatWindowHeight = 0;
    void Fields(auto& f)
    {
        f("Categories", Categories), f("SelectedCategoryType", SelectedCategoryType),
            f("MessageFontSize", MessageFontSize), f("MessageStampType", MessageStampType),
            f("ChatWindowPosition", ChatWindowPosition), f("ChatWindowWidth", ChatWindowWidth),
            f("ChatWindowHeight", ChatWindowHeight);
    }

    /// Has the categories of the master data; none if that isn't loaded yet.
    ChatSetting();
    /// None if there is no such category.
    const Category* GetCategory(CategoryType type) const;
    Category* GetCategory(CategoryType type)
    {
        return const_cast<Category*>(std::as_const(*this).GetCategory(type));
    }
};

/// When the logged-in account last saw the lines of each chat type.
struct ChatConfirmationSetting {
    struct ConfirmInfo {
        enum_chattype::type ChatType{};
        ChatSetting::CategoryType CategoryType{};
        std::uint64_t ConfirmationTime = 0; // milliseconds
        void Fields(auto& f)
        {
            f("ChatType", ChatType), f("CategoryType", CategoryType), f("ConfirmationTime", ConfirmationTime);
        }
    };
    std::vector<ConfirmInfo> ChatConfirmInfos;
    void Fields(auto& f) { f("ChatConfirmInfos", ChatConfirmInfos); }

    void ConfirmLog(enum_chattype::type chatType, DateTime confirmDate, ChatSetting::CategoryType categoryType);
    std::optional<DateTime> GetLastConfirmDateTime(
        enum_chattype::type chatType, ChatSetting::CategoryType categoryType) const;

private:
    const ConfirmInfo* GetFirstChatConfirmInfo(
        enum_chattype::type chatType, ChatSetting::CategoryType categoryType) const;
};

} // namespace yondel
