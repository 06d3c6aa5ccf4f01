#pragma once
#include <string>
#include <string_view>

/// What players write: as it goes to others, and as it comes from them.
namespace yondel::PlayerText {

/// Without the white space around it.
std::string_view Trimmed(std::string_view text);
/// Without line breaks: for names and titles.
std::string OneLine(std::string_view text);
/// With "****" for forbidden words.
std::string Masked(std::string_view text);
/// At most so many lines.
std::string FirstLines(std::string_view text, int lines);

} // namespace yondel::PlayerText
