/*
 * Defines two account methods, each of which consists of one macro call.
 */
#include "boot/account_model.h"

#include "engine/log.h"

namespace yondel {

std::optional<std::uint32_t> AccountModel::SelectedWorldId() const { NOT_BUILT_YET(std::nullopt); }

void AccountModel::LoginCancel() { NOT_BUILT_YET(); }

} // namespace yondel
