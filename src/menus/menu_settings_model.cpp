/*
 * Passes both receiver hooks of the model to NOT_BUILT_YET and does nothing else.
 */
#include "menus/menu_settings_model.h"

#include "engine/log.h"

namespace yondel {

void MenuSettingsModel::OnSetupReceiverCommon() { NOT_BUILT_YET(); }
void MenuSettingsModel::OnRemoveReceiverCommon() { NOT_BUILT_YET(); }

} // namespace yondel
