#include "menus/photo/ui_sns_photo_mode_window.h"

#include "engine/log.h"

namespace yondel {

bool UISnsPhotoModeWindow::IsPhotoMode() { NOT_BUILT_YET(false); }

} // namespace yondel
