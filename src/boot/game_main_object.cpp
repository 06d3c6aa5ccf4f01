#include "boot/game_main_object.h"

#include "engine/log.h"

namespace yondel {

bool GameMainObject::WorldConnectionInfo::IsExistAvatar() const { NOT_BUILT_YET(false); }
bool GameMainObject::IsGlobalSetupFinished() { NOT_BUILT_YET(true); }
std::string GameMainObject::CdnUrl() { NOT_BUILT_YET({}); }

} // namespace yondel
