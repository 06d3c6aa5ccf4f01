#pragma once
#include "masterdata/arena.h"
#include "masterdata/writer.h"

#include "engine/json.h"

namespace masterdata {

/// A row as readable JSON: all members by name, dates as ticks.
engine::Json ToJson(const RecordType& type, const void* record);
template <class T> engine::Json ToJson(const T& row) { return ToJson(T::schema, &row); }

/// Fills a record from JSON: members by name, tables as lists or as objects by key, dates in Japan as
/// "yyyy/MM/dd HH:mm:ss". Members that are left out keep their value. Throws Error with the name of the wrong member.
void FromJson(const engine::Json& json, const RecordType& type, void* record, Arena& arena);
/// Converts a whole master-data file from JSON to its binary form.
template <class T> std::string FileFromJson(const engine::Json& json)
{
    Arena arena;
    T content{};
    const bool isTable = typeOf<T>.kind != Kind::Record;
    FromJson(isTable ? engine::Json(engine::Json::Object{{"content", json}}) : json, FileType<T>(), &content, arena);
    return WriteFile(content);
}

} // namespace masterdata
