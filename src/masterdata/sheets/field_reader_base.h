#pragma once
#include "core/text/string_parse_helper.h"

#include <map>
#include <set>
#include <string>
#include <vector>

namespace yondel {

/// Reads the cells of a master-data sheet. Texts can be translated; those without a translation can be listed in a
/// file.
class FieldReaderBase {
public:
    virtual ~FieldReaderBase() = default;
    /// The cell in this column of the current line; empty when there is no such column.
    virtual std::string Get(std::string_view key) const = 0;
    /// The cells of all columns whose name matches a regular expression.
    virtual std::vector<std::string> GetMatching(const std::string& pattern) const = 0;

    std::uint8_t Read_byte(std::string_view key) const { return StringParseHelper::Read_byte(Get(key)); }
    std::int16_t Read_short(std::string_view key) const { return StringParseHelper::Read_short(Get(key)); }
    std::uint16_t Read_ushort(std::string_view key) const { return StringParseHelper::Read_ushort(Get(key)); }
    std::int32_t Read_int(std::string_view key) const { return StringParseHelper::Read_int(Get(key)); }
    std::int64_t Read_long(std::string_view key) const { return StringParseHelper::Read_long(Get(key)); }
    std::uint64_t Read_ulong(std::string_view key) const { return StringParseHelper::Read_ulong(Get(key)); }
    float Read_float(std::string_view key) const { return StringParseHelper::Read_float(Get(key)); }
    double Read_double(std::string_view key) const { return StringParseHelper::Read_double(Get(key)); }
    std::uint32_t Read_uint(std::string_view key, std::uint32_t defaultValue = 0) const
    {
        return StringParseHelper::Read_uint(Get(key), defaultValue);
    }
    /// Also returns the default for an unreadable number.
    bool Read_intbool(std::string_view key, bool defaultValue = false) const;
    /// Accepts a number, "True" or "False" in any case, or an empty cell (false). Throws Error for other text.
    bool Read_bool(std::string_view key) const;
    std::string Read_Text(std::string_view key) const { return StringParseHelper::Read_Text(Get(key)); }
    std::vector<std::string> Read_All(const std::string& pattern) const;
    /// The cell holds unix seconds.
    std::optional<DateTime> Read_DateTime(std::string_view key) const
    {
        return StringParseHelper::Read_DateTime(Get(key));
    }
    // These functions throw Error when the cell has another format.
    Calendar Read_yyyyMMddHHmm(std::string_view key) const
    {
        return StringParseHelper::Read_DateTimeExact(Get(key), "yyyyMMddHHmm");
    }
    Calendar Read_yyyyMMddHHmmConverted(std::string_view key) const;

    std::optional<std::uint8_t> Read_Nullablebyte(std::string_view key) const
    {
        return StringParseHelper::Read_Nullablebyte(Get(key));
    }
    std::optional<std::int16_t> Read_Nullableshort(std::string_view key) const
    {
        return StringParseHelper::Read_Nullableshort(Get(key));
    }
    std::optional<std::int32_t> Read_Nullableint(std::string_view key) const
    {
        return StringParseHelper::Read_Nullableint(Get(key));
    }
    std::optional<std::uint32_t> Read_Nullableuint(std::string_view key) const
    {
        return StringParseHelper::Read_Nullableuint(Get(key));
    }
    std::optional<std::int64_t> Read_Nullablelong(std::string_view key) const
    {
        return StringParseHelper::Read_Nullablelong(Get(key));
    }
    std::optional<std::uint64_t> Read_Nullableulong(std::string_view key) const
    {
        return StringParseHelper::Read_Nullableulong(Get(key));
    }
    std::optional<float> Read_Nullablefloat(std::string_view key) const
    {
        return StringParseHelper::Read_Nullablefloat(Get(key));
    }
    std::optional<bool> Read_Nullableintbool(std::string_view key) const
    {
        return StringParseHelper::Read_Nullableintbool(Get(key));
    }

    /// Translations by column name and original text: "column,text".
    void SetTranslateDictionary(std::map<std::string, std::string> dic) { translateDictionary = std::move(dic); }
    bool IsWithoutTranslate = false;
    /// The path of the sheet, as it appears in the list of untranslated texts.
    void SetFilePath(std::string path) { filePath = std::move(path); }
    std::string fileName() const { return filePath.substr(filePath.find_last_of("/\\") + 1); }

    /// Starts a new list of untranslated texts. The texts in "IgnoreNoExistStrings_<variant>.txt" are never listed. The
    /// variant "common" isn't translated, unless a list is wanted.
    static void NoExistStringsInitialize(const std::string& variant, bool isNoExistDump);
    static std::string GetNoExistStringsDumpName(const std::string& variant)
    {
        return "NoExistStringsDump_" + variant + ".txt";
    }
    static void AppendNoExistStrings(std::string_view pathWithComma, const std::string& str);
    static void NoExistStringsDump(const std::string& variant);

protected:
    std::string Translate(std::string_view columnName, const std::string& source) const;

private:
    std::map<std::string, std::string> translateDictionary;
    std::string filePath;
};

} // namespace yondel
