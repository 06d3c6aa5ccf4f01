/*
 * Gives each method of the shop and lottery models a body of one NOT_BUILT_YET; where the method
 * has a result, the macro's argument is the value for it.
 */
#include "shop/shop_models.h"
#include "core/object_helpers.h"

#include "engine/log.h"

namespace yondel {

void ShopModel::OpenShop(std::uint32_t) { NOT_BUILT_YET(); }

void ShopModel::BuyItem(std::uint32_t, std::uint32_t, std::uint32_t) { NOT_BUILT_YET(); }
void ShopModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void ShopModel::OnRemoveReceiver() { NOT_BUILT_YET(); }
void LotteryModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void LotteryModel::OnRemoveReceiver() { NOT_BUILT_YET(); }
// The value is a routine joined from an empty list of steps, so there is nothing in it to wait
// for.
Routine LotteryModel::DrawDailyLottery() { NOT_BUILT_YET(ConcatSerial({})); }
void LotteryModel::StepNextProcess() { NOT_BUILT_YET(); }
void ShopModel::RequestIsOpenedListingShop() { NOT_BUILT_YET(); }
std::vector<Row<LotteryData>> LotteryModel::GetAllUnconfirmedFlagGachaData(
    const std::vector<preparation_lottery_packs>&) const
{
    NOT_BUILT_YET({});
}

bool ShopModel::IsOpeningListingShop() const { NOT_BUILT_YET(false); }
bool ShopModel::HasListingShopInfo() const { NOT_BUILT_YET(false); }
bool ShopModel::HasFlagShopItem(const shop_struct&, bool) { NOT_BUILT_YET(false); }
void ShopModel::SetFlagShopItemData(const shop_struct&, Row<ShopTabLineUpItemData>&, std::uint32_t&, bool)
{
    NOT_BUILT_YET();
}

std::optional<preparation_lottery_pack> LotteryModel::GetFlagGachaData(
    const std::vector<preparation_lottery_packs>&, bool)
{
    // The value is an empty optional, so a caller has to test the result before it reads a pack.
    NOT_BUILT_YET(std::nullopt);
}

} // namespace yondel
