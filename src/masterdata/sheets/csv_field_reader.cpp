/*
 * Finds the header of a CSV sheet, records the column number of each name, and then gives the
 * cells of the current line by column name. Texts pass through the base class's Translate on the
 * way out, while changed cells are stored in the line as they are.
 */
#include "masterdata/sheets/csv_field_reader.h"

#include "engine/error.h"
#include "engine/text.h"

#include <algorithm>
#include <regex>

namespace yondel {

std::optional<CsvFieldReader> CsvFieldReader::FindAndParseFields(
    const std::vector<std::string>& lineList, int& fieldsLineNum)
{
    fieldsLineNum = 0;
    // Comparing i + 1 keeps an empty list from wrapping around, as size() - 1 would.
    for (std::size_t i = 0; i + 1 < lineList.size(); ++i) {
        if (!lineList[i].starts_with("##") && !lineList[i].starts_with("#column")) continue;
        fieldsLineNum = static_cast<int>(i);
        CsvFieldReader reader;
        // The marker stays in the name: "##id,code" gives the columns "##id" and "code".
        reader.ReadField(Split(lineList[i], ","));
        return reader;
    }
    return std::nullopt;
}

void CsvFieldReader::ReadField(const std::vector<std::string_view>& fieldLine)
{
    for (std::size_t i = 0; i < fieldLine.size(); ++i) {
        // Skipped names still count as positions: "id,,id,code" gives id 0 and code 3.
        if (!fieldLine[i].empty() && !ContainsKey(fieldLine[i])) dic.emplace_back(fieldLine[i], static_cast<int>(i));
    }
    m_maxColIndex = static_cast<int>(fieldLine.size()) - 1;
}

std::vector<std::string> CsvFieldReader::GetOrderedFields() const
{
    std::vector<std::string> fields(static_cast<std::size_t>(m_maxColIndex + 1));
    for (const auto& [name, index] : dic) fields[static_cast<std::size_t>(index)] = name;
    return fields;
}

int CsvFieldReader::GetFieldIndex(std::string_view key) const
{
    const auto found = std::ranges::find(dic, key, &std::pair<std::string, int>::first);
    return found == dic.end() ? INVALID_FIELD_INDEX : found->second;
}

std::vector<std::pair<std::string, int>> CsvFieldReader::GetFieldIndices(const std::string& pattern) const
{
    const std::regex matches(pattern);
    std::vector<std::pair<std::string, int>> fields;
    // The pattern may match anywhere in a name: "name" also finds "nickname", "^name" doesn't.
    std::ranges::copy_if(
        dic, std::back_inserter(fields), [&](const auto& field) { return std::regex_search(field.first, matches); });
    return fields;
}

std::string CsvFieldReader::Cell(int index) const
{
    // A line may be shorter than the header; its missing cells read as empty.
    return static_cast<std::size_t>(index) < lineCode.size() ? lineCode[static_cast<std::size_t>(index)] : "";
}

std::string CsvFieldReader::Get(std::string_view key) const
{
    const int index = GetFieldIndex(key);
    return index == INVALID_FIELD_INDEX ? "" : Translate(key, Cell(index));
}

std::vector<std::string> CsvFieldReader::GetMatching(const std::string& pattern) const
{
    std::vector<std::string> cells;
    for (const auto& [name, index] : GetFieldIndices(pattern)) cells.push_back(Translate(name, Cell(index)));
    return cells;
}

void CsvFieldReader::SetLineData(int fieldIndex, std::string value)
{
    // The index -1 of an unknown column becomes the greatest size_t, so it throws here too.
    if (static_cast<std::size_t>(fieldIndex) >= lineCode.size())
        throw Error(ErrorKind::OutOfRange, fileName() + ": the line has no such cell");
    lineCode[static_cast<std::size_t>(fieldIndex)] = std::move(value);
}

} // namespace yondel
