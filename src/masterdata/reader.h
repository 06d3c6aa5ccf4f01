#pragma once
#include "masterdata/arena.h"
#include "masterdata/schema.h"

namespace masterdata {

/// Fills a record from the bytes of a file; texts are copied into the arena. Throws Error when the bytes are damaged or
/// don't match the type.
void ReadRecord(std::string_view bytes, const RecordType& type, void* record, Arena& arena);

/// Builds the hash index of a table. Throws Error when a key occurs twice.
void IndexTable(const Type& entry, IndexedSpan& table, Arena& arena);

/// Reads a whole file: a YondelDatabase, or a single table (texts by key, the dramas of one group). The result owns all
/// rows and texts that it refers to.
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
