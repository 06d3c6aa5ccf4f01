/*
 * Writes links and stamps as markup into chat messages, and finds, reads and removes them again.
 * Find and Without share one search, FindTag, which accepts a link only if it is closed in the
 * same line. The readers of ids use the simpler Between, which ignores line ends, so they can
 * return numbers from a message in which Find sees no link. Views returned by the searches point
 * into the caller's message and are valid only as long as its text.
 */
#include "social/chat/chat_markup.h"

#include "masterdata/helpers/string_table_helper.h"
#include "social/party/field_party_model.h"

#include "engine/graphics/text_layout.h"
#include "engine/numbers.h"
#include "engine/text.h"

#include <algorithm>

namespace yondel {
namespace {

// The opening text for Location stops at the equals sign, because the target and a closing bracket
// follow before the visible name begins.
struct Tag {
    SpecialChatMessageType type;
    std::string_view open, close;
};
// If a message contains several kinds of links, the first kind in this list counts.
constexpr Tag tags[] = {
    {SpecialChatMessageType::Location, "[url=", "[/url]"},
    {SpecialChatMessageType::Recruit, "[pt_recruit]", "[/recruit]"},
    {SpecialChatMessageType::GuildRecruit, "[guild_recruit]", "[/guild_recruit]"},
};

/// From the first opening tag to the last closing tag after it in the same line.
std::string_view FindTag(std::string_view msg, const Tag& tag)
{
    // An opening tag that isn't closed in its line doesn't end the search: the next one, from the
    // following character on, gets its chance.
    for (std::size_t at = msg.find(tag.open); at != msg.npos; at = msg.find(tag.open, at + 1)) {
        const std::string_view line = msg.substr(at, msg.substr(at).find('\n'));
        std::size_t begin = tag.open.size();
        if (tag.type == SpecialChatMessageType::Location) {
            begin = line.find(']', begin);
            if (begin == line.npos) continue;
            ++begin;
        }
        const std::size_t close = line.rfind(tag.close);
        // The closing tag must lie behind the complete opening one. In "[url=[/url]x" the first
        // "]" is at 10, so the name would begin at 11, but the closing tag is at 5: no link.
        if (close != line.npos && close >= begin) return line.substr(0, close + tag.close.size());
    }
    return {};
}

/// The text between the first `open` and the next `close`.
std::optional<std::string_view> Between(std::string_view msg, std::string_view open, std::string_view close)
{
    const std::size_t at = msg.find(open);
    if (at == msg.npos) return std::nullopt;
    msg.remove_prefix(at + open.size());
    const std::size_t end = msg.find(close);
    return end == msg.npos ? std::nullopt : std::optional(msg.substr(0, end));
}

} // namespace

std::string ChatMarkup::GetFieldPartyRecruitInputKey(std::uint32_t partyCode, FieldPartyPurposeType type)
{
    // The purpose is written as its number, the form that GetPartyIdFromMessage parses.
    return Format("[pt_recruit]{0},{1}[/recruit]", partyCode, std::int64_t{static_cast<std::int32_t>(type)});
}
std::string ChatMarkup::GetGuildMemberRecruitInputKey(std::uint32_t guildId, std::string_view guildName)
{
    return Format(
        "[guild_recruit]{0},{1}[/guild_recruit]", guildId, TextOf("DIC_GUILD_MEMBER_RECRUITED_MSG", guildName));
}
std::string ChatMarkup::GetLocationInputKey(std::uint32_t areaCode, std::uint32_t warpPointId, std::string_view name)
{
    return Format("[url={0},{1}]{2}[/url]", areaCode, warpPointId, name);
}
std::string ChatMarkup::GetStampInputKey(int stamp) { return Format("</send_stamp${0}$>", stamp); }

ChatMarkup::Match ChatMarkup::Find(std::string_view msg)
{
    // The order of the table decides, not the position in the message: a place after a recruitment
    // still wins.
    for (const Tag& tag : tags)
        if (const std::string_view found = FindTag(msg, tag); !found.empty()) return {tag.type, found};
    return {};
}

std::string ChatMarkup::Without(std::string_view msg, SpecialChatMessageType type)
{
    std::string rest;
    const Tag* tag = std::ranges::find(tags, type, &Tag::type);
    // Normal has no tag, so such a message comes back unchanged.
    if (tag == std::end(tags)) return std::string(msg);
    // Both views share the same memory, so the difference of their pointers is the length of the
    // text before the link. Each round removes a match that isn't empty, so the loop ends.
    for (std::string_view found; !(found = FindTag(msg, *tag)).empty();) {
        rest += msg.substr(0, static_cast<std::size_t>(found.data() - msg.data()));
        msg.remove_prefix(static_cast<std::size_t>(found.data() - msg.data()) + found.size());
    }
    return rest.append(msg);
}

ChatMarkup::Party ChatMarkup::GetPartyIdFromMessage(std::string_view msg)
{
    const auto inner = Between(msg, "[pt_recruit]", "[/recruit]");
    if (!inner) return {};
    const auto pieces = Split(*inner, ",");
    const auto id = Parse<std::uint32_t>(pieces[0]);
    const auto purpose = pieces.size() < 2 ? std::nullopt : Parse<std::int64_t>(pieces[1]);
    // Both numbers must be readable. "1234" without a purpose gives id 0 and ALL, not party 1234.
    if (id && purpose) return {*id, *purpose};
    return {0, static_cast<std::int32_t>(FieldPartyPurposeType::ALL)};
}
std::uint32_t ChatMarkup::GetGuildIdFromMessage(std::string_view msg)
{
    return Parse<std::uint32_t>(Between(msg, "[guild_recruit]", ",").value_or("")).value_or(0);
}
ChatMarkup::Location ChatMarkup::GetLocationFromMessage(std::string_view msg)
{
    const std::string_view target = Between(msg, "[url=", "]").value_or("");
    const std::size_t comma = target.find(',');
    // A comma at the beginning doesn't separate two numbers.
    if (comma == target.npos || comma == 0) return {Parse<std::uint32_t>(target).value_or(0), 0};
    return {Parse<std::uint32_t>(target.substr(0, comma)).value_or(0),
        Parse<std::uint32_t>(target.substr(comma + 1)).value_or(0)};
}
std::optional<int> ChatMarkup::GetStampFromMessage(std::string_view msg)
{
    const auto pieces = Split(msg, "$");
    // "</send_stamp$7$>" splits at the dollar signs into three pieces, with the number as the
    // second.
    return msg.starts_with("</send_stamp") && pieces.size() > 1 ? Parse<std::int32_t>(pieces[1]) : std::nullopt;
}

std::string ChatMarkup::GuildRecruitText(std::string_view link)
{
    // The link must be a whole match from Find, with both tags, since their lengths are cut off
    // unchecked. Without a comma, find gives npos, and adding 1 wraps to 0, so the whole inner
    // text is returned.
    link.remove_prefix(std::string_view("[guild_recruit]").size());
    link.remove_suffix(std::string_view("[/guild_recruit]").size());
    return std::string(link.substr(link.find(',') + 1));
}

std::string ChatMarkup::InShort(std::string_view text, int limit, std::string_view ending)
{
    std::string result;
    bool isColored = false;
    while (!text.empty()) {
        // Without a closing bracket, npos + 1 wraps to 0 and the mark is empty. Brackets that
        // WithoutMarkup leaves standing are ordinary text and count towards the limit.
        const std::string_view mark = text.starts_with('[') ? text.substr(0, text.find(']') + 1) : "";
        if (!mark.empty() && WithoutMarkup(mark).empty()) {
            if (mark == "[c]" || mark == "[/c]") isColored = mark == "[c]";
            result += mark;
            text.remove_prefix(mark.size());
            continue;
        }
        const std::size_t before = text.size();
        const std::string_view rest = text;
        TakeCharacter(text);
        const std::string_view character = rest.substr(0, before - text.size());
        // Characters are taken whole: one that needs two units when a single one is left is
        // dropped entirely. With a limit of 3, "abcd" becomes "abc..." and "abc" stays as it is.
        limit -= static_cast<int>(Utf16Length(character));
        // A colour that is still open must be closed here, or it would run on into the ending and
        // whatever follows.
        if (limit < 0) return result.append(isColored ? "[/c]" : "").append(ending);
        result += character;
    }
    return result;
}

} // namespace yondel
