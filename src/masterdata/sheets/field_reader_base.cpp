/*
 * Turns sheet cells into flags, dates and translated texts, and collects texts that have no
 * translation. The list is shared by the readers: NoExistStringsInitialize resets it, Translate
 * adds to it while cells are read, and NoExistStringsDump writes it out, so they have to run in
 * that order.
 */
#include "masterdata/sheets/field_reader_base.h"

#include "engine/error.h"
#include "engine/numbers.h"
#include "engine/text.h"

#include <algorithm>
#include <filesystem>
#include <fstream>

namespace yondel {
namespace {

struct MissingTranslations {
    bool wanted = false;
    bool translateNothing = false;
    std::set<std::string> ignored = {};
    std::string list = {};
} missing;

bool IsAscii(std::string_view text)
{
    return std::ranges::all_of(text, [](char c) { return static_cast<unsigned char>(c) < 0x80; });
}

/// Removes notes for the translators, which are enclosed in "^" before the text.
std::string WithoutNotes(const std::string& text)
{
    if (!text.starts_with('^')) return text;
    // The search for the last "^" ends at the first line break, so later lines may contain one. In
    // "^a^b" it finds position 2 and leaves "b".
    const std::size_t end = text.rfind('^', text.find('\n'));
    return end == 0 ? text : text.substr(end + 1);
}

} // namespace

bool FieldReaderBase::Read_intbool(std::string_view key, bool defaultValue) const
{
    const auto value = StringParseHelper::ReadExactly<std::int32_t>(Get(key));
    return value ? *value != 0 : defaultValue;
}

bool FieldReaderBase::Read_bool(std::string_view key) const
{
    const std::string cell = Get(key);
    if (cell.empty()) return false;
    if (const auto number = Parse<std::int32_t>(cell)) return *number != 0;
    if (EqualIgnoringCase(cell, "true")) return true;
    if (EqualIgnoringCase(cell, "false")) return false;
    throw Error(ErrorKind::Format, fileName() + ", " + std::string(key) + ": neither true nor false");
}

std::vector<std::string> FieldReaderBase::Read_All(const std::string& pattern) const
{
    std::vector<std::string> texts = GetMatching(pattern);
    // Translation has already happened, so the dictionary needs the text as it is in the cell,
    // before an escaped \n becomes a line break.
    for (std::string& text : texts) text = StringParseHelper::Read_Text(text);
    return texts;
}

Calendar FieldReaderBase::Read_yyyyMMddHHmmConverted(std::string_view key) const
{
    return StringParseHelper::Read_DateTimeExact(Replace(Get(key), "-", "/"), "yyyy/MM/dd HH:mm:ss");
}

std::string FieldReaderBase::Translate(std::string_view columnName, const std::string& source) const
{
    if (missing.translateNothing || IsWithoutTranslate) return source;
    const auto found = translateDictionary.find(std::string(columnName) + "," + source);
    if (found != translateDictionary.end() && !found->second.empty()) return found->second;
    // ASCII texts can be translated above, but without a translation they are returned unchanged
    // and not listed.
    if (IsAscii(source)) return source;
    // The list gets the text with its notes; the caller gets it without them.
    AppendNoExistStrings(filePath + ",", source);
    return WithoutNotes(source);
}

void FieldReaderBase::NoExistStringsInitialize(const std::string& variant, bool isNoExistDump)
{
    // This also clears the ignored texts and the list, so it has to come before the file is read.
    missing = {.wanted = isNoExistDump, .translateNothing = variant == "common" && !isNoExistDump};
    std::ifstream ignored("IgnoreNoExistStrings_" + variant + ".txt");
    for (std::string line; std::getline(ignored, line);) missing.ignored.insert(line);
    std::filesystem::remove(GetNoExistStringsDumpName(variant));
}

void FieldReaderBase::AppendNoExistStrings(std::string_view pathWithComma, const std::string& str)
{
    if (missing.wanted && !missing.ignored.contains(str)) missing.list.append(pathWithComma).append(str).append("\n");
}

void FieldReaderBase::NoExistStringsDump(const std::string& variant)
{
    if (variant == "common") return;
    // The file is created even when the list is empty.
    std::ofstream(GetNoExistStringsDumpName(variant)) << missing.list;
}

} // namespace yondel
