/*
 * Hands the key of each text lookup to NOT_BUILT_YET as a string.
 */
#include "masterdata/string_table_helper.h"

#include "engine/log.h"

namespace masterdata {

std::string StringTableHelper::Get(std::string_view key, bool) { NOT_BUILT_YET(std::string(key)); }

} // namespace masterdata
