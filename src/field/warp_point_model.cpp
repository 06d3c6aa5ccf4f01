/*
 * Defines the model's queries, receiver hooks, requests and area callbacks, each as a single
 * NOT_BUILT_YET. The queries hand it a value that fits their return type: false for IsActive and
 * IsWarping, an empty list for PointsNearestTo. Parameters stay unnamed because they aren't used.
 */
#include "field/warp_point_model.h"

#include "engine/log.h"

namespace yondel {

bool WarpPointModel::IsActive(std::uint32_t) const { NOT_BUILT_YET(false); }
bool WarpPointModel::IsWarping() const { NOT_BUILT_YET(false); }
void WarpPointModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void WarpPointModel::OnRemoveReceiver() { NOT_BUILT_YET(); }
void WarpPointModel::InitializeData() { NOT_BUILT_YET(); }
void WarpPointModel::RequestModifyActiveWarpPoints() { NOT_BUILT_YET(); }
void WarpPointModel::RequestFavoriteWarpPostInfo() { NOT_BUILT_YET(); }
void WarpPointModel::RequestWarp(std::uint32_t) { NOT_BUILT_YET(); }
void WarpPointModel::OnFinishInitializeArea() { NOT_BUILT_YET(); }
void WarpPointModel::OnFinishAreaBlockChange() { NOT_BUILT_YET(); }
std::vector<Row<WarpPointData>> WarpPointModel::PointsNearestTo(std::uint32_t) const { NOT_BUILT_YET({}); }

} // namespace yondel
