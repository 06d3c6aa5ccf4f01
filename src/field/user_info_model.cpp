/*
 * Defines the name query and the activity update, both as NOT_BUILT_YET.
 */
#include "field/user_info_model.h"

#include "engine/log.h"

namespace yondel {

std::string UserInfoModel::Name() const { NOT_BUILT_YET({}); }
void UserInfoModel::OnUpdateSendUserActiveState() { NOT_BUILT_YET(); }

} // namespace yondel
