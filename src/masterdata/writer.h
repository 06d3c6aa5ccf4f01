#pragma once
#include "masterdata/schema.h"

#include <string>

namespace masterdata {

/// The bytes of a record, as ReadRecord reads them. Throws Error when an enumeration has an unknown value.
std::string WriteRecord(const RecordType& type, const void* record);

/// The bytes of a whole file, as ReadFile reads them.
template <class T> std::string WriteFile(const T& content) { return WriteRecord(FileType<T>(), &content); }

} // namespace masterdata
