#pragma once
#include "masterdata/arena.h"
#include "masterdata/writer.h"

#include "engine/json.h"

namespace masterdata {

/// A row with all its members by name, for people to read.
engine::Json ToJson(const RecordType& type, const void* record);
template <class T> engine::Json ToJson(const T& row) { return ToJson(T::schema, &row); }

/// Fills a record from what people write: members by name, a table also as an object by key, a date as
/// "yyyy/MM/dd HH:mm:ss". What is left out stays. Throws Error that says which member is wrong.
void FromJson(const engine::Json& json, const RecordType& type, void* record, Arena& arena);
/// The bytes of a whole master-data file.
template <class T> std::string FileFromJson(const engine::Json& json)
{
    Arena arena;
    T content{};
    const bool isTable = typeOf<T>.kind != Kind::Record;
    FromJson(isTable ? engine::Json(engine::Json::Object{{"content", json}}) : json, FileType<T>(), &content, arena);
    return WriteFile(content);
}

} // namespace masterdata
