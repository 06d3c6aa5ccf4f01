/*
 * Defines the two camera switches, whose bodies hold only the NOT_BUILT_YET macro.
 */
#include "field/camera_util.h"

#include "engine/log.h"

namespace yondel {

void CameraUtil::SetEffectBlurEnabled(bool) { NOT_BUILT_YET(); }
void CameraUtil::RenderingEnabled(InGameMainCamera::RendererDisableFlag, bool) { NOT_BUILT_YET(); }

} // namespace yondel
