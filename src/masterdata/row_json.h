#pragma once
#include "masterdata/schema.h"

#include "engine/json.h"

namespace masterdata {

/// A row with all its members by name, for people to read.
engine::Json ToJson(const RecordType& type, const void* record);
template <class T> engine::Json ToJson(const T& row) { return ToJson(T::schema, &row); }

} // namespace masterdata
