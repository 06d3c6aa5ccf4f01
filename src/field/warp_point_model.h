#pragma once
#include "core/common.h"
#include "engine/event.h"
#include "masterdata/records.h"

namespace yondel {

class WarpPointModel : public Model {
public:
    static WarpPointModel& Get() { return GetModel<WarpPointModel>(); }
    bool IsWarping() const;
    void OnSetupReceiver();
    void OnRemoveReceiver();
    void InitializeData();
    /// Whether the player can warp there.
    bool IsActive(std::uint32_t warpPointId) const;
    void RequestModifyActiveWarpPoints();
    void RequestFavoriteWarpPostInfo();
    /// Asks the server, without any presentation.
    void RequestWarp(std::uint32_t warpPointId);
    Event<const WarpPointData&> OnReceiveAddWarpPoint;
    void OnFinishInitializeArea();
    void OnFinishAreaBlockChange();
    /// The others, by their distance on the map (WarpPointsArray).
    std::vector<Row<WarpPointData>> PointsNearestTo(std::uint32_t warpPointId) const;
};

} // namespace yondel
