/*
 * Announces a new lottery or shop item and takes the player to it. Both SetUp overloads record the
 * destination, then share Show for the texts and the picture, which is loaded asynchronously.
 * Either button first runs the close callback and closes the window; the other one then follows
 * the recorded destination. The unlock window uses the same route to the lottery, but without a
 * particular lottery code.
 */
#include "shop/lottery/announcement_windows.h"

#include "core/object_helpers.h"
#include "core/settings/game_settings_helper.h"
#include "masterdata/helpers/shop_table_helper.h"
#include "menus/game_menu/ui_game_menu.h"
#include "resources/resource_store.h"
#include "resources/resources_path.h"
#include "shop/lottery/ui_lottery_window.h"
#include "shop/ui_shop_window.h"
#include "ui/widgets.h"
#include "yondel/facilities/yondel_facility_install_model.h"

#include "engine/graphics/texture.h"

namespace yondel {

namespace {

/// Opens the lottery window; without the lottery facility, the window in which the player can install it.
void GoToLottery(std::uint64_t lotteryCode)
{
    if (!YondelFacilityInstallModel::Get().IsLotteryFacility()) return UIGameMenu::Show(&UIGameMenu::OpenInterior);
    UILotteryWindow::OpenYondelLotteryWindow(true, lotteryCode);
}

} // namespace

void UIFlagGachaAnnounceWindow::SetUp(const preparation_lottery_pack& pack, std::function<void()> onClose)
{
    lotteryData = LotteryTableHelper::GetLotteryData(pack.code);
    // Clears the other destination, since OnClickOpenLottery tests lotteryData first and
    // shopTabCategory second. The other overload does the reverse, so a window set up twice can't
    // lead to its earlier offer.
    shopTabCategory.reset();
    Show(OrEmpty(lotteryData).announceIcon, OrEmpty(lotteryData).name,
        "DIC_MENU_NOTIFICATION_LOTTERY_UNLOCK_LINEUP_CONFIRM", std::move(onClose));
}

void UIFlagGachaAnnounceWindow::SetUp(
    Row<ShopTabLineUpItemData> item, std::uint32_t tabCategory, std::function<void()> onClose)
{
    lotteryData = nullptr;
    shopTabCategory = tabCategory;
    Show(OrEmpty(item).announceIcon, OrEmpty(item).name, "DIC_MENU_NOTIFICATION_SHOP_ITEM_CONFIRM", std::move(onClose));
}

void UIFlagGachaAnnounceWindow::Show(
    Row<IconData> picture, std::string_view name, std::string_view buttonKey, std::function<void()> onClose)
{
    onClickClose = std::move(onClose);
    SetTextKey(okButtonLabel, buttonKey);
    UIUtility::SetLabelText(offerNameLabel, std::string(name));
    // Stays off until the texture arrives, so no earlier picture appears beside the new name.
    // Without an icon row it remains off.
    gachaTexture->SetEnabled(false);
    if (!picture) return;
    ResourceStore::Instance().LoadResourceAsync<Texture>(ResourcesPath::GetIconTexPath(picture->type, picture->code),
        WhileAlive(WhileOpen(), [this](std::shared_ptr<Texture> texture) {
            // Has to test the texture before the next statement moves it away.
            gachaTexture->SetEnabled(texture != nullptr);
            gachaTexture->SetTexture(std::move(texture));
        }));
}

void UIFlagGachaAnnounceWindow::OnClickClose()
{
    // Empties the member before the call, so the callback runs once even if it leads back here or
    // the button is pressed twice.
    SafeInvoke(std::exchange(onClickClose, nullptr));
    Close();
}

void UIFlagGachaAnnounceWindow::OnClickOpenLottery()
{
    OnClickClose();
    if (lotteryData) return GoToLottery(lotteryData->lotteryCode);
    if (shopTabCategory) UIShopWindow::OpenShopWindow(GameSettingsHelper::MenuShopCode, *shopTabCategory);
}

void UILotteryUnlockWindow::OnClickOpenLottery()
{
    Close();
    GoToLottery(0);
}

} // namespace yondel
