/*
 * Holds the bodies of the flag queries and of the update. Each is a single macro whose argument
 * fits the return type: false for yes or no, 0 for numbers, none for UpdateBit.
 */
#include "boot/user_flag_model.h"

#include "engine/log.h"

namespace yondel {

bool UserFlagModel::IsConnectionReady() const { NOT_BUILT_YET(false); }
bool UserFlagModel::GetFlag(std::string_view, std::string_view) const { NOT_BUILT_YET(false); }
std::uint64_t UserFlagModel::GetValue(std::string_view, std::string_view) const { NOT_BUILT_YET(0); }
std::uint64_t UserFlagModel::GetValue(std::uint64_t, std::uint64_t) const { NOT_BUILT_YET(0); }
void UserFlagModel::UpdateBit(std::string_view, std::string_view, bool) { NOT_BUILT_YET(); }

} // namespace yondel
