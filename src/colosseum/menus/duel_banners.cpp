/*
 * Answers a click on a duel banner with NOT_BUILT_YET.
 */
#include "colosseum/menus/duel_banners.h"

#include "engine/log.h"

namespace yondel {

void UIBannerDuel::OnClickBanner() { NOT_BUILT_YET(); }

} // namespace yondel
