#include "field/map/auto_search/ui_auto_search_detail_cell.h"

#include "engine/log.h"

namespace yondel {

void UIAutoSearchDetailCell::Setup(const AutoSearchLotteryData&) { NOT_BUILT_YET(); }

} // namespace yondel
