#pragma once
#include "core/common.h"
#include "protocol/enums.h"

#include <string_view>

namespace yondel {

class UIActiveFeed;

/// How the feeds of one type are shown, and what a tap on them does.
struct FeedKind {
    enum class Cell { Plain, Quest, Timer, RaidBanner };
    using Action = void (*)(const UIActiveFeed&);

    enum_feed_type::type type;
    Cell cell = Cell::Plain;
    std::string_view icon{};
    Action button = nullptr; // that of a quest is the list's own business
    Action background = nullptr;
    std::string_view textKey{}; // none: the record's own lines

    /// One that is unknown gets a plain cell that does nothing.
    static const FeedKind& Of(enum_feed_type::type type);
};

} // namespace yondel
