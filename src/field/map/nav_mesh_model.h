#pragma once
#include "core/common.h"

#include <cstdint>

namespace yondel {

/// The navigation mesh of the map of a yondel battle.
class NavMeshModel : public Model {
public:
    static NavMeshModel& Get() { return GetModel<NavMeshModel>(); }

    /// Replaces the current mesh. If the map has none, the current one stays. Calls `onLoadFinish` in either case.
    void ApplyNavMeshData(std::uint32_t id, std::function<void()> onLoadFinish);
};

} // namespace yondel
