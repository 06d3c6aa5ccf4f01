#pragma once
#include "masterdata/arena.h"
#include "masterdata/schema.h"

#include <unordered_map>

namespace masterdata {

/// Random rows in which every member has a value, for tests and benchmarks of code that handles all types of rows.
class SampleRows {
public:
    /// Makes `rows` rows in each table of the database, and `inner` in each list and table within a row.
    SampleRows(std::uint64_t seed, std::uint32_t rows, std::uint32_t inner) : state(seed), rows(rows), inner(inner) {}

    const YondelDatabase& Database();
    void Fill(const RecordType& type, void* record);

private:
    std::uint64_t Random();
    void Fill(const Type& type, std::byte* place);
    void FillKey(const Type& type, std::byte* place, std::uint32_t index);

    Arena arena;
    YondelDatabase database;
    std::uint64_t state;
    std::uint32_t rows, inner;
    int depth = 0;
    std::unordered_map<const Type*, const void*> lastRow;
};

} // namespace masterdata
