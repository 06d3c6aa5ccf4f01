#pragma once
#include "core/common.h"
#include "protocol/enums.h"

#include <string_view>

namespace yondel {

class UIActiveFeed;

/// How the feeds of one type are shown, and the action for a tap on them.
struct FeedKind {
    enum class Cell { Plain, Quest, Timer, RaidBanner };
    using Action = void (*)(const UIActiveFeed&);

    enum_feed_type::type type;
    Cell cell = Cell::Plain;
    std::string_view icon{};
    Action button = nullptr; // null: does nothing; the list handles the buttons of quests itself
    Action background = nullptr;
    std::string_view textKey{}; // empty: the feed has lines of its own

    /// An unknown type gets a plain cell without an action.
    static const FeedKind& Of(enum_feed_type::type type);
};

} // namespace yondel
