#include "boot/game_main_object.h"

#include "engine/log.h"

namespace yondel {

std::string GameMainObject::CdnUrl() { NOT_BUILT_YET({}); }

} // namespace yondel
