#pragma once
#include "core/common.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace yondel {

enum class FieldPartyPurposeType : std::int32_t;

/// The kinds of links in a message. Every client writes and reads them as markup in the text itself:
///     [url=area,warp point]place[/url]   [pt_recruit]party,purpose[/recruit] [guild_recruit]guild,text[/guild_recruit]
enum class SpecialChatMessageType : std::int32_t { Normal, Location, Recruit, GuildRecruit };

struct ChatMarkup {
    static std::string GetFieldPartyRecruitInputKey(std::uint32_t partyCode, FieldPartyPurposeType type);
    static std::string GetGuildMemberRecruitInputKey(std::uint32_t guildId, std::string_view guildName);
    static std::string GetLocationInputKey(std::uint32_t areaCode, std::uint32_t warpPointId, std::string_view name);
    static std::string GetStampInputKey(int stamp);

    // Whether the message begins with this kind of link.
    static bool IsFieldPartyRecruitMessage(std::string_view msg) { return msg.starts_with("[pt_recruit]"); }
    static bool IsGuildMemberRecruitMessage(std::string_view msg) { return msg.starts_with("[guild_recruit]"); }

    /// The link in a message; type Normal for a message without one. Of several kinds, the first one in
    /// SpecialChatMessageType counts.
    struct Match {
        SpecialChatMessageType type = SpecialChatMessageType::Normal;
        std::string_view text;
    };
    static Match Find(std::string_view msg);
    /// The message without any link of this kind.
    static std::string Without(std::string_view msg, SpecialChatMessageType type);

    // The numbers in a link. An id of 0 means that there is no such link, or that it can't be read.
    struct Party {
        std::uint32_t id = 0;
        std::int64_t purpose = 0;
    };
    static Party GetPartyIdFromMessage(std::string_view msg);
    static std::uint32_t GetGuildIdFromMessage(std::string_view msg);
    struct Location {
        std::uint32_t areaCode = 0, warpPointId = 0;
    };
    static Location GetLocationFromMessage(std::string_view msg);
    /// The number of the stamp, if the message is one.
    static std::optional<int> GetStampFromMessage(std::string_view msg);

    /// The guild's own text in a link of the type GuildRecruit.
    static std::string GuildRecruitText(std::string_view link);
    /// Cuts the text after this many UTF-16 units and adds the ending. Markup of colours and links doesn't count.
    static std::string InShort(std::string_view text, int limit, std::string_view ending = "...");
};

} // namespace yondel
