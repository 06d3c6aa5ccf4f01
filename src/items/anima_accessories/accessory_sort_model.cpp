#include "items/anima_accessories/accessory_sort_model.h"

#include "engine/log.h"

namespace yondel {

void AccessorySortModel::FilterSort(AccessoryInfos&) { NOT_BUILT_YET(); }

} // namespace yondel
