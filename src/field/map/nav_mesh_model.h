#pragma once
#include "core/common.h"

#include <cstdint>

namespace yondel {

/// The navigation mesh of the map on which yondels fight.
class NavMeshModel : public Model {
public:
    static NavMeshModel& Get() { return GetModel<NavMeshModel>(); }

    /// In place of the one in use, which stays when the map has none. Calls back in either case.
    void ApplyNavMeshData(std::uint32_t id, std::function<void()> onLoadFinish);
};

} // namespace yondel
