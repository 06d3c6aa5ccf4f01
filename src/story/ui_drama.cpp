#include "story/ui_drama.h"

#include "engine/log.h"

namespace yondel {

void UIDrama::Play(std::int32_t, std::int32_t) { NOT_BUILT_YET(); }

} // namespace yondel
