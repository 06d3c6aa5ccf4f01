/*
 * Sells currency for real money, through the store in this window or through a web site in the
 * browser, as PlatformConfigs decides. In the window, SetUp records the kind of currency and its
 * present total, and each later update of the purchased points is compared with that total to tell
 * whether something was bought. The site path opens no window: it needs a linked account, and asks
 * the server for the new amounts after the player has been to the browser.
 */
#include "shop/ui_purchase_window.h"

#include "account_kit/link_auth.h"
#include "boot/account/account_model.h"
#include "boot/account/export_pages.h"
#include "boot/game_main_object.h"
#include "boot/title/ui_term_of_service_window.h"
#include "core/platform/platform_configs.h"
#include "field/objects/field_manager.h"
#include "protocol/items.h"
#include "shop/money/currency_amounts.h"
#include "shop/money/link_purchase_listener.h"
#include "shop/money/ui_stone_detail_window.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/temporarily_hide.h"
#include "ui/window/waiting.h"
#include "ui/window/window_manager.h"

#include "engine/platform/device.h"
#include "engine/platform/platform.h"

namespace yondel {

namespace {

void LinkAccountToSite()
{
    // Shared between this function and the callback, because the indicator is created after the
    // request but has to be removed by the answer.
    const auto waiting = std::make_shared<std::optional<Waiting>>();
    ZumbrelLink::LinkAuth::CreateLinkExportToken([waiting](const auto& result, const std::string& token) {
        // Comes before the check of the result, so that a failure also removes the indicator.
        waiting->reset();
        if (!result.IsSuccess()) return;
        AccountModel::Get().IsFellarySiteConnected = true;
        OpenExportPage(ExportPage::Entry, token);
    });
    waiting->emplace(); // the indicator appears only now, since the call throws if nobody is logged in
}

} // namespace

void UIPurchaseCode::OnClickPurchase()
{
    // Without a store or a product code the click has no effect.
    if (const auto& store = LinkPurchaseListener::GetInstance(); store && !AndroidPurchaseCode.empty())
        store->TryPurchase(AndroidPurchaseCode);
}

void UIPurchaseWindow::OpenPurchaseWindow(
    PurchaseLineupType type, bool, std::function<void()> onCloseButtonAction, bool)
{
    // The site sells everything on one page, so the type isn't passed on.
    if (PlatformConfigs::IsPurchaseOnFellarySite) return OrderOnFellarySite(std::move(onCloseButtonAction));
    WindowManager::CreateAndOpen<&UIPurchaseWindow::SetUp>(type, std::move(onCloseButtonAction));
}

void UIPurchaseWindow::OrderOnFellarySite(std::function<void()> onCloseButtonAction)
{
    if (AccountModel::Get().IsFellarySiteConnected)
        return OpenFellarySitePurchaseWindow(std::move(onCloseButtonAction));
    // This way ends with the linking: the close action isn't called, and the player has to start
    // the order again.
    AskYesNo("DIC_LINK_PURCHASE_NOT_FELLARY_SITE_CONNECTED", LinkAccountToSite);
}

void UIPurchaseWindow::OpenFellarySitePurchaseWindow(std::function<void()> onCloseButtonAction)
{
    const auto* world = GameMainObject::SelectedWorld();
    // Both the address and the number in the link come from the selected world.
    if (!world) return;
    Platform::Current().device->OpenUrl(
        Format("{0}/my/purchase/order?world_number={1}", world->AccountSvUrl, world->WorldId));
    // The game can't see what happens in the browser. The recount is therefore requested from the
    // notice, and the close action follows it.
    Tell("DIC_LINK_PURCHASE_AS_RELOAD", Reading{[then = std::move(onCloseButtonAction)] {
        Sender().Send(C2A_request_update_purchase_point{});
        SafeInvoke(then);
    }});
}

void UIPurchaseWindow::OnAppear()
{
    using Index = WindowIndex;
    BlurWhileOpen();
    HideWhileOpen({Index::FieldMenu, {Index::GameMenu, GameMenuTemporarilyHideInfo::CloseCurrencyMenuDisplayStatus},
        Index::InventoryWindow, Index::AnimaEnhanceLargeConfirmWindow, Index::AnimaEnhanceSmallConfirmWindow});
    Hear<&UIPurchaseWindow::OnResponceUpdatePurchasePoint>(LinkPurchaseListener::OnUpdatePurchasePoint);
    Hear(itemsScroll->onDragStarted, [] { SoundManager::OneShotSE(Sound::SEID::Swipe); });
}

void UIPurchaseWindow::SetUp(PurchaseLineupType type, std::function<void()> onCloseButtonAction)
{
    // Has to be set before SetUpCurrecyData, which derives the currency from it.
    lineupType = type;
    onCloseButton = std::move(onCloseButtonAction);
    SetUpCurrecyData();
    SwitchItemRoot(type == PurchaseLineupType::Gold);
    itemsScroll->ResetPosition();
    if (const auto& field = FieldManager::GetInstance()) field->AbortAutopilot();
    if (const auto& store = LinkPurchaseListener::GetInstance()) store->PurchaseIntitialize();
}

enum_item_code_token::type UIPurchaseWindow::GetNowLineupItemToke() const
{
    // Everything but Gold counts as stones, Item included.
    return lineupType == PurchaseLineupType::Gold ? enum_item_code_token::gold : enum_item_code_token::stone;
}

void UIPurchaseWindow::SetUpCurrecyData()
{
    stoneCountLabel->SetText(std::to_string(ItemInventoryModel::Get().GetStoneCount()));
    goldCountLabel->SetText(std::to_string(ItemInventoryModel::Get().GetGoldCount()));
    // The starting point for the comparison in OnResponceUpdatePurchasePoint.
    shownAmount = CurrencyAmounts(GetNowLineupItemToke()).Total();
}

void UIPurchaseWindow::SwitchItemRoot(bool isBuyGold)
{
    const bool isTaiwan = PlatformConfigs::CurrentServiceRegionCode() == PlatformConfigs::ServiceRegionCode::Taiwan;
    // Hides the whole list of the other currency first; the loop then decides only about the list
    // on sale.
    UIUtility::SetActiveObjects(isBuyGold ? stoneRoots : goldRoots, false);
    for (const Ref<SceneObject>& root : isBuyGold ? goldRoots : stoneRoots)
        if (root) root->SetActive(root->name.ends_with("All") || root->name.ends_with(isTaiwan ? "Taiwan" : "Japan"));
}

void UIPurchaseWindow::OnResponceUpdatePurchasePoint()
{
    // An update with an unchanged total stays silent: with 100 shown, another 100 brings no
    // notice, but 160 does.
    if (const CurrencyAmounts amounts(GetNowLineupItemToke()); amounts.Total() != shownAmount)
        Tell("DIC_LINK_PURCHASE_COMPLETE", amounts.paidItem ? amounts.paidItem->Data()->name : "", amounts.Total(),
            amounts.Paid(), amounts.Free());
    // Only after the comparison, as it overwrites shownAmount. From here on the new total is the
    // one to compare with.
    SetUpCurrecyData();
}

void UIPurchaseWindow::OnClickStoneDetail()
{
    WindowManager::CreateAndOpen<&UIStoneDetailWindow::Setup>(GetNowLineupItemToke(), false);
}

void UIPurchaseWindow::OnClickFundSettlementLaw()
{
    WindowManager::PerformedToCreateAndWindow<UITermOfServiceWindow>(
        [](auto& window) { window.Request(UITermOfServiceWindow::DisplayCategory::FundSettlementLaw); });
}

void UIPurchaseWindow::OnClickClose()
{
    FieldWindow::OnClickClose();
    // Taken out of the member before the call, so that a second click on close can't run it again.
    SafeInvoke(std::exchange(onCloseButton, nullptr));
}

} // namespace yondel
