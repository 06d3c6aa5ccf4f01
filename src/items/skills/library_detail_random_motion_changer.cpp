/*
 * Defines Initialize, whose unnamed parameters show that it reads neither argument.
 */
#include "items/skills/library_detail_random_motion_changer.h"

#include "engine/log.h"

namespace yondel {

void LibraryDetailRandomMotionChanger::Initialize(YondelObjectData&, const Ref<WindowBase>&) { NOT_BUILT_YET(); }

} // namespace yondel
