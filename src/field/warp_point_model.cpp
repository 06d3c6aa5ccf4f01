#include "field/warp_point_model.h"

#include "engine/log.h"

namespace yondel {

bool WarpPointModel::IsWarping() const { NOT_BUILT_YET(false); }

} // namespace yondel
