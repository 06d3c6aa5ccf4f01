/*
 * Keeps the lists of lotteries that the server offers, sends draws and hands the prizes to the
 * result window. A draw runs from ConfirmPurchase through the dialog's buy callback to
 * RequestBuyLotteryPack, which stores the purchase in `bought` and starts the wait in `draw`;
 * OnResponseBuyLotteryPack ends that wait and uses `bought` to label the result. A draw that is
 * refused or gets no answer ends in OnBuyResultError instead. The daily draw is a separate routine
 * with its own reply store, `dailyPrizes`. The flag gacha functions compare the offered packs with
 * two independent lists of codes in the game config.
 */
#include "shop/lottery/lottery_model.h"

#include "core/game_time.h"
#include "core/platform/attribution_handler.h"
#include "core/settings/game_config.h"
#include "items/equipment/ui_equipment_skill_detail_window.h"
#include "items/icons/item_detail.h"
#include "items/inventory/item_inventory_model.h"
#include "items/spending/awaited_change.h"
#include "items/spending/stones.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/shop_table_helper.h"
#include "protocol/items.h"
#include "shop/lottery/lottery_purchase_dialog.h"
#include "shop/lottery/results/ui_lottery_result.h"
#include "story/quests/ui_quest_reward_detail_window.h"
#include "ui/dialog/notices.h"
#include "ui/window/awaited_answer.h"
#include "ui/window/if_open.h"
#include "ui/window/window_routines.h"
#include "yondel/ui_yondel_alert_razuz.h"

#include "engine/numbers.h"

namespace yondel {

namespace {

/// Whether the player has enough tickets. If not, tells them.
bool HasTickets(const LotteryData& lottery, std::uint32_t count)
{
    if (ItemInventoryModel::Get().GetPossessionCount(lottery.priceCode) >= count) return true;
    Tell("DIC_LOTTERY_NO_TICKET_NO_OPEN_LABEL");
    return false;
}

// Keeps the order in which the server sent the packs, which decides what GetFlagGachaData finds
// first. A code without a table row counts as not flagged.
std::vector<preparation_lottery_pack> FlagGachasAmong(const LotteryModel::Packs& packs)
{
    std::vector<preparation_lottery_pack> flagged;
    for (const preparation_lottery_packs& category : packs)
        for (const preparation_lottery_pack& pack : category.pack_data)
            if (OrEmpty(LotteryTableHelper::GetLotteryData(pack.code)).isFlagGacha) flagged.push_back(pack);
    return flagged;
}

} // namespace

void LotteryModel::Listen()
{
    Hear<&LotteryModel::OnResponsePreparationLotteryPacks, &LotteryModel::OnResponseBuyLotteryPack>();
}

void LotteryModel::RequestPreparationLotteryPacks(std::optional<LOTTERY_CATEGORY> category)
{
    Sender().Send(C2A_request_preparation_lottery_packs{category ? static_cast<std::uint32_t>(*category) : 0});
}

void LotteryModel::OnResponsePreparationLotteryPacks(const A2C_response_preparation_lottery_packs& reply)
{
    // Destroys the old lists, so a reference obtained earlier from GetLotteryInfoList must not be
    // used after a reply has arrived.
    LotteryCategoryDict.clear();
    for (const preparation_lottery_packs& packs : reply.lottery_packes)
        for (const preparation_lottery_pack& pack : packs.pack_data)
            LotteryCategoryDict[static_cast<LOTTERY_CATEGORY>(packs.category)].emplace_back(pack);
    // Raised after the loops, so listeners read complete lists.
    OnChangeLotteryCategoryDict();
}

const std::vector<LotteryInfo>& LotteryModel::GetLotteryInfoList(LOTTERY_CATEGORY category) const
{
    // Static, because the function returns a reference and must not return one to a local.
    static const std::vector<LotteryInfo> none;
    const auto found = LotteryCategoryDict.find(category);
    return found != LotteryCategoryDict.end() ? found->second : none;
}

void LotteryModel::ConfirmPurchase(Purchase purchase)
{
    // Only one ticket is required here; the full price is checked after the player confirms. With
    // 3 of 10 tickets the dialog still opens and shows the cost in the lack colour, and the draw
    // is then refused.
    if (UIYondelAlertRazuz::AsksToWaitForBattle() ||
        (!purchase.isPaidWithStones && !HasTickets(*purchase.info.Data, 1)))
        return;
    WindowManager::CreateAndOpen<LotteryPurchaseDialog>([purchase](LotteryPurchaseDialog& dialog) {
        dialog.SetUp({.title = TextOf("DIC_CHARACTER_MENU_STAMINA_RECOVERY_STONE_CONFIRM"),
            .description = TextOf("DIC_PURCHASE_CONFIRM_HAVE"),
            .buyText = TextOf("DIC_CMN_YES"),
            .cancelText = TextOf("DIC_CMN_NO"),
            .onBuy = [purchase] { Get().RequestBuyLotteryPack(purchase); }});
        dialog.SetUpLotteryPurchase(purchase.info, purchase.isOnceMore);
    });
}

void LotteryModel::RequestBuyLotteryPack(const Purchase& purchase)
{
    const LotteryData& lottery = *purchase.info.Data;
    // Comes before the payment check, so a draw that may not begin yet ends here without any
    // message or question about stones.
    if (!draw.MayBegin()) return;
    if (!(purchase.isPaidWithStones ? EnsureStones(lottery.priceCount) : HasTickets(lottery, lottery.priceCount)))
        return;
    // Set before sending, so that the reply handler finds it. It stays set after the reply,
    // because BoughtCode() answers from it.
    bought = purchase;
    Sender().Send(C2A_request_buy_lottery_pack{.code = lottery.lotteryCode, .price_number = 0});
    draw.Begin({}, [this] { OnBuyResultError(); });
    SafeInvoke(purchase.onSent);
}

void LotteryModel::OnResponseBuyLotteryPack(const A2C_response_buy_lottery_pack& reply)
{
    // Ends the wait before the result is examined, so a refusal releases it as well.
    draw.End();
    if (reply.result != enum_result_state::success) {
        Tell("DIC_SIMPLE_LOTTERY_DIALOG_NG");
        return OnBuyResultError();
    }
    AttributionHandler::TrackEvent(
        AttributionHandler::AttributionEventType::DrawLottery, {}, {{"gacha_id", std::to_string(reply.code)}});
    UILotteryResult::Draw drawn{.code = reply.code, .items = reply.items, .overflowItems = reply.exclude_items};
    // The code and the prizes come from the reply itself; without a stored purchase they are still
    // shown, just without its category and product.
    if (bought) {
        drawn.category = bought->category;
        drawn.product = bought->info;
    }
    // The callback holds its own copy of `drawn`, so it depends neither on the locals here nor on
    // `reply`.
    WindowManager::PerformedToCreateAndWindow<UILotteryResult>([drawn](UILotteryResult& result) {
        result.Play(drawn);
        Get().OnBuyResult(result);
    });
}

// Asks only if the stored date has passed, shows a successful reply and waits until its window is
// closed. An absent or unsuccessful reply opens no window, but the routine still ends normally.
Routine LotteryModel::DrawDailyLottery()
{
    const std::uint64_t now = GameTime::Now().time; // in milliseconds
    // A stored date that can't be parsed counts as 0, which makes the draw due at once.
    if (now >= Parse<std::uint64_t>(Config::GetGameConfig().NextDailyLotteryDate.Value()).value_or(0))
        dailyPrizes.Ask(AnswerTo<A2C_response_get_login_bonus>(C2A_request_get_login_bonus{}),
            [now](const A2C_response_get_login_bonus& reply) {
                // `next` is in seconds and the stored date in milliseconds: 3600 moves the date
                // 3,600,000 ahead of the time of asking. After a failure the date stays as it was,
                // so the draw remains due.
                if (reply.result == enum_result_state::success)
                    Config::GetGameConfig().NextDailyLotteryDate = std::to_string(now + reply.next * 1000);
            });
    if (const auto reply = co_await dailyPrizes.Unseen(); reply && reply->result == enum_result_state::success) {
        co_await ShowUntilClosed<UILotteryResult>([&](UILotteryResult& result) {
            result.Play({reply->code, LOTTERY_CATEGORY::LOGIN, reply->items, reply->exclude_items,
                TextOf("DIC_LOGIN_BONUS_RESULT_TITLE")});
        });
    }
    // Reached only after the window has closed, so the prizes don't count as seen while they are
    // still on show.
    Get().dailyPrizes.MarkSeen();
}

void LotteryModel::StepNextProcess()
{
    if (auto* result = IfOpen<UILotteryResult>()) result->StepNextProduction();
}

// For example, with packs 4, 1, 2 of which 1 and 2 are flagged and 1 is already announced, the
// result is 2, or 1 with `isAnnounce`.
std::optional<preparation_lottery_pack> LotteryModel::GetFlagGachaData(const Packs& packs, bool isAnnounce)
{
    for (const preparation_lottery_pack& pack : FlagGachasAmong(packs))
        if (isAnnounce || !Config::GetGameConfig().FlagGachaAnnouncedDatas.Contains(pack.code)) return pack;
    return std::nullopt;
}

// Uses a different config list from GetFlagGachaData, so announcing a lottery doesn't remove its
// badge.
std::vector<Row<LotteryData>> LotteryModel::GetAllUnconfirmedFlagGachaData(const Packs& packs)
{
    std::vector<Row<LotteryData>> unseen;
    for (const preparation_lottery_pack& pack : FlagGachasAmong(packs))
        if (!Config::GetGameConfig().FlagGachaAnnouncedDatasForBadge.Contains(pack.code))
            unseen.push_back(LotteryTableHelper::GetLotteryData(pack.code));
    return unseen;
}

void LotteryModel::UpdateConfirmedFlagGachaBadge(const std::vector<LotteryInfo>& lotteryInfos)
{
    for (const LotteryInfo& info : lotteryInfos)
        if (OrEmpty(info.Data).isFlagGacha) Config::GetGameConfig().FlagGachaAnnouncedDatasForBadge.AddValue(info.code);
}

void LotteryModel::OpenDetailInfoWindow(std::uint64_t code)
{
    namespace Token = enum_item_code_token;
    const IYondelItemData item = ItemTableHelper::GetItemData(code, true);
    switch (DataUtility::ToCodeToken(code)) {
    case Token::material:
    case Token::evolution:
    case Token::rune:
    case Token::stack:
    case Token::character:
        OpenItemDetail({item});
        return;
    // Equipment without a table row opens nothing. The skill window needs a rarity of at least 5
    // and a normal or active skill; other equipment, such as rarity 4 with a skill, goes on to the
    // reward window below.
    case Token::equipment: {
        const auto equipment = ItemTableHelper::GetItem(code);
        if (!equipment) return;
        if (item.Rarity > 4 && (equipment->equipNormalSkillId != 0 || equipment->equipActiveSkillId != 0))
            return WindowManager::CreateAndOpen<&UIEquipmentSkillDetailWindow::SetUp>(code);
        break;
    }
    default:
        break;
    }
    WindowManager::CreateAndOpen<&UIQuestRewardDetailWindow::Setup>(
        item, ItemInventoryModel::Get().GetPossessionCount(code), true);
}

} // namespace yondel
