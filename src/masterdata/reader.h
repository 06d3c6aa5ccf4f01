#pragma once
#include "masterdata/arena.h"
#include "masterdata/schema.h"

namespace masterdata {

/// Fills a record from a file's bytes; texts are copied. Throws Error when the bytes are damaged or don't fit.
void ReadRecord(std::string_view bytes, const RecordType& type, void* record, Arena& arena);

/// Makes the rows of a table answer by key. Throws when there is a key twice.
void IndexTable(const Type& entry, IndexedSpan& table, Arena& arena);

/// Reads a whole file: the YondelDatabase, or a table that stands alone (texts by key, the drama of one group). All
/// that it refers to lives as long as the result.
template <class T> std::shared_ptr<const T> ReadFile(std::string_view bytes)
{
    struct Loaded {
        Arena arena;
        T content{};
    };
    const auto loaded = std::make_shared<Loaded>();
    ReadRecord(bytes, FileType<T>(), &loaded->content, loaded->arena);
    return {loaded, &loaded->content};
}

} // namespace masterdata
