#include "menus/photo/ui_sns_photo_mode_window.h"

#include "engine/log.h"

namespace yondel {

bool UISnsPhotoModeWindow::IsPhotoMode() { NOT_BUILT_YET(false); }
void UISnsPhotoModeWindow::EnterPhotoMode() { NOT_BUILT_YET(); }
SceneObject* UISnsPhotoModeWindow::ObjSnsCamera() { NOT_BUILT_YET(nullptr); }

} // namespace yondel
