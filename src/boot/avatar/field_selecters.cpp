#include "boot/avatar/field_selecters.h"

#include "engine/log.h"

namespace yondel {

void FieldAvatarSelecter::Open() { NOT_BUILT_YET(); }
void FieldServantSelecter::Open() { NOT_BUILT_YET(); }

} // namespace yondel
