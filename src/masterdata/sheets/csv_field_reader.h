#pragma once
#include "masterdata/sheets/field_reader_base.h"

namespace yondel {

/// A table in CSV form. The header names the columns; after SetLine, the cells of that line are read by column name.
class CsvFieldReader : public FieldReaderBase {
public:
    static constexpr int INVALID_FIELD_INDEX = -1;

    /// The header is the first line that begins with "##" or "#column"; the last line of the sheet is never one. None
    /// without a header.
    static std::optional<CsvFieldReader> FindAndParseFields(
        const std::vector<std::string>& lineList, int& fieldsLineNum);

    void ReadField(const std::vector<std::string_view>& fieldLine);
    bool IsValidField() const { return !dic.empty(); }
    int GetNumFields() const { return static_cast<int>(dic.size()); }
    /// The name of each column; empty for unnamed columns and repeated names.
    std::vector<std::string> GetOrderedFields() const;
    int GetFieldIndex(std::string_view key) const;
    bool ContainsKey(std::string_view key) const { return GetFieldIndex(key) != INVALID_FIELD_INDEX; }
    std::vector<std::pair<std::string, int>> GetFieldIndices(const std::string& pattern) const;

    void SetLine(std::vector<std::string> cells) { lineCode = std::move(cells); }
    const std::vector<std::string>& GetLine() const { return lineCode; }
    std::string Get(std::string_view key) const override;
    std::vector<std::string> GetMatching(const std::string& pattern) const override;

    /// Reads std::uint32_t, std::string and bool; for other types it always returns the default value.
    template <class T> T SafeRead(std::string_view key) const
    {
        if constexpr (std::is_same_v<T, std::uint32_t>)
            return Read_uint(key);
        else if constexpr (std::is_same_v<T, std::string>)
            return Read_Text(key);
        else if constexpr (std::is_same_v<T, bool>)
            return Read_bool(key);
        else
            return T{};
    }

    // Replace a cell of the current line.
    void SetLineData(int fieldIndex, std::string value);
    void SetLineData(int fieldIndex, bool value) { SetLineData(fieldIndex, std::string(value ? "1" : "0")); }
    void SetLineData(int fieldIndex, DateTime value)
    {
        SetLineData(fieldIndex, std::to_string(value.milliseconds / 1000));
    }
    template <class T> void SetLineData(std::string_view fieldName, T value)
    {
        SetLineData(GetFieldIndex(fieldName), std::move(value));
    }

private:
    std::string Cell(int index) const;
    std::vector<std::pair<std::string, int>> dic; // names and column numbers, in the order of the columns
    int m_maxColIndex = INVALID_FIELD_INDEX;
    std::vector<std::string> lineCode;
};

} // namespace yondel
