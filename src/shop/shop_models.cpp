#include "shop/shop_models.h"

#include "engine/log.h"

namespace yondel {

void ShopModel::OpenShop(std::uint32_t) { NOT_BUILT_YET(); }

void ShopModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void ShopModel::OnRemoveReceiver() { NOT_BUILT_YET(); }
void LotteryModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void LotteryModel::OnRemoveReceiver() { NOT_BUILT_YET(); }

} // namespace yondel
