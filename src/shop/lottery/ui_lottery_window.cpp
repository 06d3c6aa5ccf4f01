/*
 * Runs the lottery screen: it requests the list of lotteries, groups them into entries and shows
 * the selected one either as a two-step offer or as a simple page with banners and draw buttons.
 * Each new list arrives through an event of LotteryModel and ends in ShowItems, which rebuilds the
 * entries and selects one again. Taps lead to a purchase confirmation; its result hides the top
 * page until the player returns, and then the list is requested anew. currentLotteryCategory,
 * hasPacks and showsTop together decide whether an arriving list is used and whether the notice
 * about an empty list may appear.
 */
#include "shop/lottery/ui_lottery_window.h"

#include "core/game_time.h"
#include "core/platform/ui_web_view.h"
#include "masterdata/helpers/shop_table_helper.h"
#include "menus/web_windows.h"
#include "player/user_flag_keys.h"
#include "player/user_flag_model.h"
#include "shop/lottery/lottery_model.h"
#include "shop/lottery/lottery_product_cells.h"
#include "shop/lottery/results/ui_lottery_result.h"
#include "shop/lottery/ui_lottery_info_dialog.h"
#include "shop/lottery/ui_lottery_pickup_view.h"
#include "shop/lottery/ui_lottery_two_step.h"
#include "shop/offer_view.h"
#include "shop/ui_purchase_window.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

#include "engine/ui/into_sight.h"

#include <algorithm>

namespace yondel {

namespace {

// A link of 0 stands for no particular page, and the address is then built with an empty page name
// instead of "0".
void OpenHelpPage(std::uint32_t link)
{
    UIWebViewWindow::OpenWindow(
        UIWebView::GetUrl(UIWebView::UrlType::Lottery, link != 0 ? std::to_string(link) : "", true));
}

void ShowProductContents(const LotteryInfo& info)
{
    // The lottery is captured by value, so the set-up of the dialog doesn't depend on an entry
    // that a newly arriving list replaces.
    WindowManager::CreateAndOpen<UILotteryInfoDialog>([info](UILotteryInfoDialog& dialog) {
        dialog.SetUp(*info.Data, LotteryTableHelper::GetLotterySaleSettingData(info.code));
    });
}

} // namespace

void UILotteryBanner::SetUp(const IconData& picture) { bannerImage->Set(picture); }

// The category is SPECIAL whatever the caller passes, and the first argument has no effect.
void UILotteryWindow::OpenYondelLotteryWindow(bool, std::uint64_t openLotteryCode)
{
    WindowManager::CreateAndOpen<&UILotteryWindow::SetUp>(LOTTERY_CATEGORY::SPECIAL, openLotteryCode);
}

void UILotteryWindow::OnAppear()
{
    BlurWhileOpen();
    HideWhileOpen({WindowIndex::GameMenu, WindowIndex::CharacterWindow, WindowIndex::FieldMenu});
    Hear<&Window::ShowItems>(LotteryModel::Get().OnChangeLotteryCategoryDict);
    Hear<&Window::OnBuyResult>(LotteryModel::Get().OnBuyResult);
    Hear<&Window::SetUpCurrecyData>(ItemInventoryModel::Get().OnUpdateStackItemInventoryInfo);
    Hear<&Window::OpenPurchaseConfirmWindow>(uiLotteryTwoStep->OnTapPurchaseConfirm);
    Hear(uiLotteryTwoStep->OnTapProductContents, ShowProductContents);
    Hear(uiLotteryTwoStep->OnTapWebviewDetail, OpenHelpPage);
}

void UILotteryWindow::SetUp(LOTTERY_CATEGORY initCategory, std::uint64_t lotteryCode)
{
    currentLotteryCategory = initCategory;
    openLotteryCode = lotteryCode;
    // With the code of an earlier draw forgotten, FirstChoice falls back to the first entry unless
    // the opener asked for a lottery.
    buyedLotteryCode = 0;
    // Lotteries that were loaded for an earlier opening of the window may have ended.
    hasPacks = false;
    lotteryProducts.clear();
    productsList.Clear();
    // With the list empty and hasPacks false, this hides both kinds of page and also the notice
    // that there are no lotteries, so nothing outdated shows while the request is under way.
    UpdateLotteryProductCategoryInfo(0);
    ReSetupLotterryTop();
    UserFlagModel& flags = UserFlagModel::GetInstance();
    flags.UpdateBit(UserFlagKey::CategoryTutorial, UserFlagKey::IndexTutorialNewGacha, false);
    flags.Request(UserFlagKey::CategoryTutorial);
}

// Also runs when the player comes back from a draw result. The top has to be marked as shown
// before the request, because ShowItems drops a list that arrives while showsTop is false.
void UILotteryWindow::ReSetupLotterryTop()
{
    UpdateLotteryTopUIStatus(true);
    SetUpCurrecyData();
    LotteryModel::RequestPreparationLotteryPacks();
}

// Hiding only makes the panel transparent; the window stays open behind the draw result and keeps
// its selection. The pickup view is emptied here and filled again by ShowSimpleProduct.
void UILotteryWindow::UpdateLotteryTopUIStatus(bool isShown)
{
    showsTop = isShown;
    if (UIPanel* panel = uiPanel()) panel->SetAlpha(isShown ? 1 : 0);
    if (!isShown) pickupView->Clear();
}

void UILotteryWindow::SetUpCurrecyData()
{
    for (const CurrencyObjectInfo& counter : currencyInfoList) {
        const auto type = static_cast<ItemInventoryModel::CurrencyType>(int{counter.currencyType});
        UIUtility::SetLabelText(counter.countLabel, std::to_string(ItemInventoryModel::Get().GetCurrecyCount(type)));
        if (counter.countIcon)
            counter.countIcon->Set(OrEmpty(PriceItemOf(ItemInventoryModel::GetCurrencyCode(type)).icon));
    }
}

void UILotteryWindow::ShowItems()
{
    // A list can arrive after Close or while a draw result is on top. It is dropped then; SetUp
    // and ReSetupLotterryTop each request a new one.
    if (!currentLotteryCategory || !showsTop) return;
    const std::vector<LotteryInfo>& packs = LotteryModel::Get().GetLotteryInfoList(*currentLotteryCategory);
    // exchange returns the old value, so this is true just for the first list after SetUp. Later
    // lists leave the scroll position alone.
    const bool hasJustOpened = !std::exchange(hasPacks, true);
    std::vector<LotteryProductCategory> listed = ArrangeLotteryProductList(packs);
    // The player may have selected another entry since the request. It stays selected while one of its lotteries is
    // left.
    if (const auto* product = CurrentProduct())
        for (const LotteryInfo& pack : product->infos)
            if (std::ranges::any_of(listed, [&](const auto& other) { return other.Holds(pack.code); }))
                buyedLotteryCode = pack.code;
    // Replaced only after the loop above, since CurrentProduct points into the old vector.
    lotteryProducts = std::move(listed);
    productsList.Refill(
        products, uiProductCell, lotteryProducts, [this](UILotteryProductCell& cell, const auto& product) {
            // The position follows from the address: the third element gives 2. This works only
            // while Refill passes references to the elements of lotteryProducts itself, not to
            // copies.
            const auto index = static_cast<std::size_t>(&product - lotteryProducts.data());
            cell.SetUp(product, [this, index] { UpdateLotteryProductCategoryInfo(index); });
        });
    UpdateLotteryProductCategoryInfo(FirstChoice());
    // For an empty list the index is 0 and there is no cell to scroll to, hence the range check.
    if (hasJustOpened && currentProductIndex < productsList.size())
        BringIntoSight(productsList[currentProductIndex].object);
    LotteryModel::UpdateConfirmedFlagGachaBadge(packs);
    FollowSales(packs);
}

/// When the next lottery ends, requests the list again.
void UILotteryWindow::FollowSales(const std::vector<LotteryInfo>& packs)
{
    // Lotteries without an end, or whose end has passed, don't count; one that has ended but is
    // still listed would otherwise set the timer to a past time. If it is 12:00 and the ends are
    // 11:00, 15:00 and 13:00, `end` becomes 15:00 and then 13:00.
    const DateTime now = GameTime::DateTimeNow();
    std::optional<DateTime> end;
    for (const LotteryInfo& pack : packs)
        if (pack.End && *pack.End > now) end = std::min(*pack.End, end.value_or(*pack.End));
    // Stopped even if no new end follows, so that the timer of the previous list can't go on.
    saleEnd.Stop();
    if (!end) return;
    saleEnd.Start(*this, {}, GameTime(UnixTime::Convert(*end)), PhaseTimer::FullClock,
        [] { LotteryModel::RequestPreparationLotteryPacks(); });
}

/// The index of the entry with the lottery that the opener asked for, or else with the one that the player drew or
/// selected last; 0 if neither is listed.
std::size_t UILotteryWindow::FirstChoice()
{
    // A sale setting can name the lottery as its left or right pack, which counts as a match even
    // if the entry doesn't hold it. The test for 0 keeps a setting with an unset pack code from
    // matching when the opener asked for nothing.
    auto found = std::ranges::find_if(lotteryProducts, [this](const LotteryProductCategory& product) {
        const LotterySaleSettingData& setting = OrEmpty(product.settingData);
        return openLotteryCode != 0 && (setting.leftPackCode == openLotteryCode ||
                                           setting.rightPackCode == openLotteryCode || product.Holds(openLotteryCode));
    });
    // The opener's wish is used up once it is met, so later lists follow the player's own
    // selection. Until then it stays and is tried again with the next list.
    if (found != lotteryProducts.end())
        openLotteryCode = 0;
    else
        found = std::ranges::find_if(
            lotteryProducts, [this](const auto& product) { return product.Holds(buyedLotteryCode); });
    return found != lotteryProducts.end() ? static_cast<std::size_t>(found - lotteryProducts.begin()) : 0;
}

// The pointer is valid only until lotteryProducts is next changed, so don't keep it across a
// refresh.
const LotteryProductCategory* UILotteryWindow::CurrentProduct() const
{
    return currentProductIndex < lotteryProducts.size() ? &lotteryProducts[currentProductIndex] : nullptr;
}

void UILotteryWindow::UpdateLotteryProductCategoryInfo(std::size_t productIndex)
{
    currentProductIndex = productIndex;
    for (std::size_t i = 0; i < productsList.size(); ++i) productsList[i].UpdateSeletedFrame(i == productIndex);
    const LotteryProductCategory* product = CurrentProduct();
    // An empty list is reported only once a list has arrived; before that, having no entry just
    // means that loading isn't finished.
    UIUtility::SetActive(noLotteryObject, hasPacks && !product);
    UIUtility::SetActive(simpleLotteryObjectRoot, product && !product->IsTwoStep());
    UIUtility::SetActive(uiLotteryTwoStep, product && product->IsTwoStep());
    if (!product) return;
    if (product->IsTwoStep())
        uiLotteryTwoStep->SetUp(*product);
    else
        ShowSimpleProduct(*product);
}

// Needs at least one lottery in the entry. Name and banners come from the sale setting if there is
// one, or else from the first lottery.
void UILotteryWindow::ShowSimpleProduct(const LotteryProductCategory& product)
{
    const LotteryInfo& first = product.infos.front();
    std::vector<IconData> pictures;
    // Icons whose type is zero are left out, so three icons with one unset give two banners.
    if (product.settingData)
        std::ranges::copy_if(product.settingData->icons2, std::back_inserter(pictures), &IconData::type);
    else
        pictures.push_back(OrEmpty(first.Data->icon2));
    banners.Fill(*bannerPager, bannerGrid, bannerTemplate, pictures, &UILotteryBanner::SetUp);
    UIUtility::SetLabelText(
        headingLabel, std::string(product.settingData ? product.settingData->name : first.Data->name));
    ShowNextStep(stepUpCountLabel, first);
    openButtons->SetUp(product.infos, [this](const LotteryInfo& info) { OpenPurchaseConfirmWindow(info); });
    pickupView->SetUp(first.code);
}

// Close resets the category, so a tap that is handled afterwards offers nothing.
void UILotteryWindow::OpenPurchaseConfirmWindow(const LotteryInfo& info)
{
    if (currentLotteryCategory) LotteryModel::ConfirmPurchase({.info = info, .category = *currentLotteryCategory});
}

void UILotteryWindow::OnTapBuyButton()
{
    if (const auto* product = CurrentProduct(); product && currentLotteryCategory)
        LotteryModel::ConfirmPurchase(
            {.info = product->infos.front(), .category = *currentLotteryCategory, .isPaidWithStones = true});
}

void UILotteryWindow::OnBuyResult(UILotteryResult& result)
{
    buyedLotteryCode = LotteryModel::Get().BoughtCode();
    UpdateLotteryTopUIStatus(false);
    // If the same result object is reported again, its earlier subscription has to go first, or
    // one return to the top would request the list twice.
    result.OnReturnToLotteryTop.RemoveAll(WhileOpen());
    Hear<&Window::ReSetupLotterryTop>(result.OnReturnToLotteryTop);
    OnCreateWindow(result);
}

void UILotteryWindow::OnClickAddStone() { UIPurchaseWindow::OpenPurchaseWindow(PurchaseLineupType::Stone); }

void UILotteryWindow::OnTapProductContentsButton()
{
    if (const auto* product = CurrentProduct()) ShowProductContents(product->infos.front());
}

void UILotteryWindow::OnTapWebviewDetailButton()
{
    if (const auto* product = CurrentProduct())
        OpenHelpPage(product->settingData ? product->settingData->webLink : product->infos.front().Data->webLink);
}

// Holds a Ref instead of `this`, so the wait also ends if the window is destroyed meanwhile. As
// closing ends it too, a caller can't take the cells for granted afterwards.
Routine UILotteryWindow::LoadCheckItemCell()
{
    co_await Until([window = Ref<Window>(this)] { return !window || !window->IsOpen() || window->hasPacks; });
}

int UILotteryWindow::GetItemCellIndex(std::uint64_t lotteryCode) const
{
    const auto found =
        std::ranges::find_if(productsList, [=](const auto& cell) { return cell->Info.code == lotteryCode; });
    return found != productsList.end() ? static_cast<int>(found - productsList.begin()) : -1;
}

UILotteryProductCell* UILotteryWindow::GetLotteryItemCell(std::uint64_t lotteryCode) const
{
    const int index = GetItemCellIndex(lotteryCode);
    // The sign is tested before the cast, because -1 as std::size_t would be a huge index.
    return index >= 0 ? &productsList[static_cast<std::size_t>(index)] : nullptr;
}

// Looks up the button by the first lottery of the entry, the same one that OnTapBuyButton offers.
UIButton* UILotteryWindow::GetBuyButton() const
{
    const auto* product = CurrentProduct();
    return product ? openButtons->ButtonOf(product->infos.front()) : nullptr;
}

void UILotteryWindow::Close()
{
    pickupView->Clear();
    // From here on ShowItems and the purchase handlers do nothing, even if an answer or a tap
    // still comes in.
    currentLotteryCategory.reset();
    WithSounds::Close();
    WindowManager::Close(WindowIndex::LotteryPurchaseDialog);
}

} // namespace yondel
