/*
 * Keeps a walking merchant on the floors while at least one of three kinds of offer is open, and
 * picks the window that opens for him. RequestOffers begins a round: one offer is decided at once
 * from ShopModel, the other two when the server's answers are passed in. Each decision goes
 * through SetShopType, which sets or clears the offer's bit, loads or deletes the model, and
 * refreshes the panel. The panel is made only once the model has loaded, so answers may come
 * before or after it.
 */
#include "yondel/facilities/figures/listing_shop_object_data.h"

#include "characters/models/materials/chara_material_control.h"
#include "core/game_time.h"
#include "core/settings/game_settings_helper.h"
#include "masterdata/helpers/shop_table_helper.h"
#include "menus/game_menu/ui_game_menu.h"
#include "net/network_manager.h"
#include "protocol/items.h"
#include "shop/listing/listing_shop_windows.h"
#include "shop/listing/ui_yondel_facility_listing_shop_info.h"
#include "shop/lottery/lottery_model.h"
#include "shop/shop_model.h"
#include "shop/ui_shop_window.h"
#include "ui/dialog/notices.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/floor/facility_camera.h"
#include "yondel/facilities/ui_yondel_facility_edit.h"
#include "yondel/facilities/yondel_facility_install_model.h"

namespace yondel {

namespace {

constexpr std::uint32_t salesmanIndex = std::numeric_limits<std::int32_t>::max();

} // namespace

ListingShopObjectData::ListingShopObjectData(UIYondelFacilityEdit& owner)
    : StrollingFigure("ListingShop", "Listing"), editor(owner),
      ListingShopModelLoader(owner, 0x80000042, [this](std::uint32_t, SceneObject& model) {
          OnLoadModel(*editor.camera->View(), model);
          AddTapCollider();
          if (auto* materials = model.FirstBelow<CharaMaterialControl>(true))
              materials->charaMaterialControlType = CharaMaterialControlType::UI_YondelFacility;
          auto& panel = editor.MakeOverlay(editor.ListingShopTemplate);
          OnLoadUI(panel, 2);
          panel.Show(true);
          // Offers decided while the model was loading found no panel, so their data is filled in
          // now.
          UpdatePanel();
      })
{
}

void ListingShopObjectData::RequestOffers(std::function<void(const A2C_response_open_shop&)> onLineUp)
{
    // Clears what is decided but not shopBit, so a merchant already there stays until a decision
    // removes his last offer.
    decided = 0;
    OnListingShop();
    LotteryModel::RequestPreparationLotteryPacks();
    ShopModel::Get().RequestOpenShop(GameSettingsHelper::MenuShopCode, std::move(onLineUp));
}

void ListingShopObjectData::OnListingShop() { SetShopType(ListingShop, ShopModel::Get().IsOpeningListingShop()); }

void ListingShopObjectData::OnResponsePreparationLotteryPacks(const A2C_response_preparation_lottery_packs& reply)
{
    const auto pack = LotteryModel::GetFlagGachaData(reply.lottery_packes, true);
    if (pack) {
        LotteryPackData = *pack;
        FlagGachaData = LotteryTableHelper::GetLotteryData(pack->code);
    }
    SetShopType(FlagGacha, pack.has_value());
}

void ListingShopObjectData::OnResponsePreparationShop(const A2C_response_open_shop& reply)
{
    // A failed request leaves the offer as it was but still counts as decided, or
    // IsSetTypeComplete would stay false.
    if (reply.result != 0) return SetShopType(FlagShopItem, IsActiveType(FlagShopItem));
    const bool isOffered = ShopModel::HasFlagShopItem(reply.lineup, true);
    if (isOffered) ShopModel::SetFlagShopItemData(reply.lineup, FlagShopItemData, FlagShopTabCategory, false);
    SetShopType(FlagShopItem, isOffered);
}

void ListingShopObjectData::SetShopType(ShopTypeBit bit, bool isOffered)
{
    decided |= bit;
    // With shopBit 5, an offered lottery gives 5 | 2 = 7; a listing shop that then closes gives 7
    // & ~1 = 6.
    shopBit = isOffered ? shopBit | bit : shopBit & ~bit;
    NeedModel();
    UpdatePanel();
}

void ListingShopObjectData::NeedModel()
{
    if (shopBit == 0) {
        ListingShopModelLoader.Clear();
        return Delete();
    }
    // Every decision leads here, so a second load must be held back while the first is running or
    // done.
    if (Model || ListingShopModelLoader->IsLoading(salesmanIndex)) return;
    AvatarPreview preview;
    preview.addActionPath = floorActionPath;
    preview.isHideWeapons = true;
    ListingShopModelLoader->LoadPlayer(
        salesmanIndex, GameSettingsHelper::YondelFacilityListingShopSalesManModelID, preview);
}

void ListingShopObjectData::UpdatePanel()
{
    auto* panel = static_cast<UIYondelFacilityListingShopInfo*>(PartsUI.Get());
    if (!panel) return;
    panel->SetData(*this);
    // Only one time is shown, chosen in the order listing shop, lottery, shop item.
    if (IsActiveType(ListingShop)) return panel->SetRemainingTime(ShopModel::Get().ListingShopClosedAt());
    if (IsActiveType(FlagGacha))
        return panel->SetRemainingTime(GameTime::Now().AddSeconds(static_cast<double>(LotteryPackData.alive_sec)).time);
    // Widened before the multiplication, since a value such as 1,700,000,000 times 1000 doesn't
    // fit in 32 bits.
    panel->SetRemainingTime(std::uint64_t{OrEmpty(FlagShopItemData).expiredAt} * 1000);
}

void ListingShopObjectData::OpenUI()
{
    // With both offers open, a missing listingShopInfo leaves just the lottery to show.
    if (IsActiveType(ListingShop) && IsActiveType(FlagGacha)) {
        if (!ShopModel::Get().listingShopInfo) return OpenLotteryWindow();
        return WindowManager::CreateAndOpen(WindowIndex::RazuzShopWindow);
    }
    if (IsActiveType(ListingShop)) return UIListingShopWindow::OpenWindow();
    if (IsActiveType(FlagGacha)) return OpenLotteryWindow();
    if (IsActiveType(FlagShopItem)) OpenShopWindow();
}

void ListingShopObjectData::OpenLotteryWindow()
{
    if (!YondelFacilityInstallModel::Get().IsLotteryFacility()) return Tell("DIC_LOTTERY_MENU_DIALOG");
    if (auto* menu = WindowManager::GetWindow<UIGameMenu>()) menu->OnClickLottery();
}

void ListingShopObjectData::OpenShopWindow() const
{
    if (!FlagShopItemData || FlagShopTabCategory == 0) return;
    // The category is copied, so the callback doesn't need this object to exist any longer.
    WindowManager::CreateAndOpen<UIShopWindow>([category = FlagShopTabCategory](UIShopWindow& shop) {
        shop.SetUp(GameSettingsHelper::MenuShopCode, category, {}, {});
    });
}

} // namespace yondel
