#pragma once
#include <string>
#include <string_view>

/// Cleans texts written by players, before they are sent and when they arrive.
namespace yondel::PlayerText {

/// Without white space at both ends.
std::string_view Trimmed(std::string_view text);
/// Without line breaks, for names and titles.
std::string OneLine(std::string_view text);
/// For labels whose text has markup of its own: in it, the player's text is shown letter by letter, brackets too. Don't
/// store or send the result. For a label that shows only a name, there is ShowPlayersName.
std::string Literal(std::string_view text);
/// Forbidden words are replaced by "****".
std::string Masked(std::string_view text);
/// At most this many lines.
std::string FirstLines(std::string_view text, int lines);

} // namespace yondel::PlayerText
