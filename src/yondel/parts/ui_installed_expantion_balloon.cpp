#include "yondel/parts/ui_installed_expantion_balloon.h"

#include "engine/log.h"

namespace yondel {

void UIInstalledExpantionBalloon::SetUp(const std::string&, const std::vector<ContentsLine>&, std::uint32_t)
{
    NOT_BUILT_YET();
}

} // namespace yondel
