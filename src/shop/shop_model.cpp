/*
 * Sends shop requests and hands the answers to whoever asked. Line-ups are awaited in a routine,
 * while purchases of all kinds go through one Buy, which remembers a single buyer and starts the
 * wait. The replies come in through the handlers set up in Listen and meet again in AnswerBuyer,
 * which ends the wait and calls the buyer. The model also keeps the listing shop's offers and
 * their counts, and opens the views that explain an offer.
 */
#include "shop/shop_model.h"

#include "boot/game_main_object.h"
#include "characters/menu/character_window.h"
#include "core/game_time.h"
#include "core/settings/game_config.h"
#include "items/filters/inventory_filter_model.h"
#include "items/inventory/item_inventory_model.h"
#include "items/spending/awaited_change.h"
#include "masterdata/helpers/person_table_helper.h"
#include "masterdata/helpers/shop_table_helper.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "menus/badges/badge_manager.h"
#include "menus/game_menu/facility_windows.h"
#include "net/network_manager.h"
#include "protocol/items.h"
#include "shop/lottery/ui_pack_item_detail_window.h"
#include "ui/dialog/notices.h"
#include "ui/window/awaited_answer.h"
#include "ui/window/window_manager.h"
#include "yondel/parts/windows/ui_yondel_parts_info.h"

#include <algorithm>

namespace yondel {

namespace {

namespace Token = enum_item_code_token;

// Makes a callback for one result fit the package form. front() needs at least one result, which
// AnswerBuyer checks before it calls.
ShopModel::OnPackageBought FirstResultTo(ShopModel::OnBought onAnswer)
{
    return [onAnswer = std::move(onAnswer)](const auto& results) { SafeInvoke(onAnswer, results.front()); };
}

} // namespace

Row<ListingShopData> ListingShopInfo::MasterData() const { return ListingShopTableHelper::GetShopData(Code); }

void ShopModel::Listen()
{
    Hear<&ShopModel::OnReceivedResponseBuyShopItems, &ShopModel::OnReceivedResponseOpenListingShop,
        &ShopModel::OnReceivedResponeceBuyListingShopItem>();
}

void ShopModel::RequestOpenShop(std::uint32_t shopCode, OnLineUp onAnswer)
{
    GameMainObject::StartCoroutineFromOutside(Ask(shopCode, std::move(onAnswer)));
}

Routine ShopModel::Ask(std::uint32_t shopCode, OnLineUp onAnswer)
{
    // Without a fitting reply, onAnswer isn't called at all.
    if (const auto reply = co_await AwaitLineUp(shopCode)) SafeInvoke(onAnswer, *reply);
}

RoutineOf<std::optional<A2C_response_open_shop>> ShopModel::AwaitLineUp(std::uint32_t shopCode)
{
    // Set before the reply arrives, so a SyncShop for the same shop in the meantime sends no
    // second request.
    Get().CurrentShopCode = shopCode;
    // A reply doesn't name its shop, but few shops have the same tabs.
    const auto fits = [shopCode](const A2C_response_open_shop& reply) {
        const auto& own = FindOrEmpty(Master().ShopTabLineUpTable, shopCode);
        const auto isOwn = [&own](const shoplineup_struct& tab) { return bool(Find(own, tab.tab_category)); };
        // One shared tab is enough. If the shop has no rows in the table or the reply has no tabs,
        // there is nothing to compare and the reply is accepted.
        return own.empty() || reply.lineup.tabs.empty() || std::ranges::any_of(reply.lineup.tabs, isOwn);
    };
    co_return co_await AnswerTo<A2C_response_open_shop>(C2A_request_open_shop{shopCode}, {}, answerTimeLimit, fits);
}

void ShopModel::SyncShop(std::uint32_t shopCode, OnLineUp onAnswer)
{
    // For the current shop nothing is sent and onAnswer isn't called.
    if (shopCode != CurrentShopCode) RequestOpenShop(shopCode, std::move(onAnswer));
}

template <class Request>
void ShopModel::Buy(const Request& request, std::uint32_t shopItemCode, OnPackageBought onAnswer)
{
    // If refused, the callback is dropped and an earlier buyer stays in place.
    if (!purchase.MayBegin()) return;
    buyer = std::move(onAnswer);
    Sender().Send(request);
    const ShopTabLineUpItemData& offer = OrEmpty(ShopTabLineUpItemTableHelper::GetByShopItemCode(shopItemCode));
    // A free offer lowers no currency, so any inventory update counts as the sign of the purchase.
    // Otherwise the sign is that the offer's currency has been spent.
    purchase.Begin(offer.priceCount == 0 ? AnyUpdate : HasSpent(offer.priceCode));
}

void ShopModel::AnswerBuyer(const std::vector<Result>& results)
{
    purchase.End();
    // The wait is over and the buyer is taken out before the call. The callback can thus start
    // another purchase without being refused or having its own buyer overwritten. An empty answer
    // ends the wait too, but calls nobody.
    const OnPackageBought onAnswer = std::exchange(buyer, nullptr);
    if (!results.empty()) SafeInvoke(onAnswer, results);
}

void ShopModel::BuyItem(std::uint32_t shopCode, std::uint32_t shopItemCode, std::uint32_t count, OnBought onAnswer)
{
    Buy(C2A_request_buy_shopitem{shopCode, shopItemCode, count}, shopItemCode, FirstResultTo(std::move(onAnswer)));
}

void ShopModel::PackagePurchaseItems(
    std::uint32_t shopCode, const std::vector<shopbuylineupitem_struct>& itemList, OnPackageBought onAnswer)
{
    // The wait watches the price of the first offer only, even if others in the package use
    // another currency.
    Buy(C2A_request_buy_shopitems{shopCode, itemList}, itemList.empty() ? 0 : itemList.front().shopitemcode,
        std::move(onAnswer));
}

// The server answers a single purchase like a package with one item.
void ShopModel::OnReceivedResponseBuyShopItems(const A2C_response_buy_shopitems& reply) { AnswerBuyer(reply.result); }

bool ShopModel::PackagePurchasePaymentValidation(std::uint64_t priceCode)
{
    // Looks at the kind of currency and not at the amount: a package with an offer priced in
    // stones or gold is turned down.
    const auto kind = DataUtility::ToCodeToken(priceCode);
    return kind != Token::stone && kind != Token::gold;
}

void ShopModel::RequestIsOpenedListingShop()
{
    ClearListingShopCache();
    Sender().Send(C2A_request_open_listingshop{});
}

void ShopModel::OnReceivedResponseOpenListingShop(const A2C_response_open_listingshop& reply)
{
    listingShopInfo = {reply.code, reply.limittime, MakeLineUp(reply.items)};
}

bool ShopModel::IsOpeningListingShop() const
{
    // Not open without a received line-up, from the closing second on, or when none of its offers
    // can be bought any more.
    return listingShopInfo && GameTime::UnixTimeNow() < listingShopInfo->ClosedAt &&
           std::ranges::any_of(listingShopInfo->LineUpList, &ShopTabLineUpItemInfo::CanBoughtItem);
}

void ShopModel::RequestBuyListingShopItem(
    std::uint32_t shopCode, std::uint32_t lineUpCode, std::uint32_t count, OnBought onAnswer)
{
    Buy(C2A_request_buy_listingshop{shopCode, lineUpCode, count}, lineUpCode, FirstResultTo(std::move(onAnswer)));
}

void ShopModel::OnReceivedResponeceBuyListingShopItem(const A2C_response_buy_listingshop& reply)
{
    const auto code = static_cast<std::uint32_t>(reply.lineupcode);
    if (reply.result == enum_result_state::success && listingShopInfo) {
        LineUp& offers = listingShopInfo->LineUpList;
        if (const auto bought = std::ranges::find(offers, code, &ShopTabLineUpItemInfo::Code); bought != offers.end()) {
            bought->BuyCount += reply.count;
            // Removes the offer once its count has reached the limit. This makes `bought` invalid,
            // so nothing may use it afterwards; the code is captured by value for that reason.
            if (bought->IsSoldOut()) std::erase_if(offers, [code](const auto& offer) { return offer.Code() == code; });
        }
    }
    // Wrapped as a package with one result to take the same way as other purchases. The list is
    // updated first, so the buyer already sees the new counts.
    AnswerBuyer({{reply.result, {.shopitemcode = code, .count = reply.count}}});
}

bool ShopModel::HasFlagShopItem(const shop_struct& shop, bool ignoreAnnounced)
{
    Row<ShopTabLineUpItemData> item;
    std::uint32_t tab = 0;
    // The flag is turned round for this call: true here also counts offers that were already
    // announced, while true in SetFlagShopItemData skips them.
    SetFlagShopItemData(shop, item, tab, !ignoreAnnounced);
    return static_cast<bool>(item);
}

// Takes the first match in the order of tabs and offers. Without a match both outputs keep the
// caller's values, so they need a start value such as the empty row in HasFlagShopItem.
void ShopModel::SetFlagShopItemData(
    const shop_struct& shop, Row<ShopTabLineUpItemData>& item, std::uint32_t& tabCategory, bool ignoreAnnounced)
{
    for (const shoplineup_struct& tab : shop.tabs) {
        for (const ShopTabLineUpItemInfo& offer : MakeLineUp(tab.items)) {
            if (!offer.Data->isFlagShopItem) continue;
            if (ignoreAnnounced && Config::GetGameConfig().FlagShopItemAnnouncedDatas.Contains(offer.Code())) continue;
            item = offer.Data;
            tabCategory = tab.tab_category;
            return;
        }
    }
}

// Kinds without a view of their own are ignored, so callers needn't check the kind first.
void ShopModel::OpenDetailWindow(Row<ShopTabLineUpItemData> item, bool isPurchasable)
{
    const std::uint64_t code = OrEmpty(item).itemCode;
    switch (DataUtility::ToCodeToken(code)) {
    case Token::yondel_facilities:
        if (const auto facility = YondelFacilityTableHelper::GetItem(code))
            UIYondelFacilityDescriptionWindow::Create(facility->descriptionBundleId);
        if (isPurchasable) BadgeManager::CheckYondelFacilityShopData(code);
        return;
    case Token::yondel_parts:
        if (const auto part = YondelPartsTableHelper::GetItem(code)) UIYondelPartsExteriorInfo::Open(part);
        return;
    case Token::packitem:
        return WindowManager::CreateAndOpen<UIPackItemDetailWindow>([code](auto& window) { window.SetUp(code); });
    default:
        return;
    }
}

void ShopModel::OpenCharacterOutfitView(const ShopTabLineUpItemData& item, WindowBase* window)
{
    constexpr int delayFrames = 20;
    const auto costume = CostumeTableHelper::GetData(item.itemCode);
    if (!costume) return;
    const auto hero = ItemInventoryModel::Get().GetCharacterFromBase(costume->baseCharacterCode);
    if (!hero) return Tell("DIC_COSTUME_SHOP_DRESSROOM_ERROR_1_DIALOG_LABEL");
    // Windows are closed only after costume and hero have been found; a failed look-up leaves the
    // player where they were.
    WindowBase::CloseWnd(window);
    // Closing the shop must not lead back to its opener, since the character window opens next.
    if (WindowBase* shop = WindowManager::GetWindow(WindowIndex::ShopWindow)) shop->SetWayBack({});
    WindowManager::Close({WindowIndex::ShopWindow, WindowIndex::ListingShopWindow});
    // Reset before the character window opens, so that a filter set earlier doesn't carry over to
    // it.
    InventoryFilterModel::Get().ResetCharacterFilter();
    WindowManager::CreateAndOpen<&CharacterWindow::ShowCharacterOutfitView>(hero, item.itemCode, delayFrames);
}

} // namespace yondel
