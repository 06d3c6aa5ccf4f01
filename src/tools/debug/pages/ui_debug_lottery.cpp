/*
 * Tries out lotteries in two ways. OnClickPlay draws by the weights in the master data and plays
 * the result window without a purchase. BuyLottery sends purchase requests one after another, and
 * a second window lists how often each prize came out. The lineup for buying is filled not by
 * OnOpen but by OnChangeLotteryCategoryDict, once the model reports its lotteries; selectedLottery
 * carries the choice from there to BuyLottery.
 */
#include "tools/debug/pages/ui_debug_lottery.h"

#include "core/scope_exit.h"
#include "core/settings/game_config.h"
#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/shop_table_helper.h"
#include "protocol/items.h"
#include "shop/lottery/lottery_model.h"
#include "shop/lottery/results/ui_lottery_result.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/widgets.h"
#include "ui/window/awaited_answer.h"
#include "ui/window/window_manager.h"

namespace yondel {

// A prize of 5 pieces that came out 3 times in 8 draws shows 15 pieces and 37.5%. The division is
// never by 0, since SetUp makes cells only for tallies, and a tally means at least one counted
// draw.
void UIDebugLotteryResultCell::Set(const Tally& tally, std::uint32_t executeCount)
{
    const std::uint64_t total = std::uint64_t{tally.itemAmount} * tally.emissionCount;
    const auto item = ItemTableHelper::GetItemData(tally.itemCode, true);
    _itemNameLabel->SetText(Format("{0}x{1}", item.Name, tally.itemAmount));
    _emissionCountLabel->SetText(Format("{0}回", tally.emissionCount));
    _totalCountLabel->SetText(Format("計{0}個", total));
    _emissionRateLabel->SetText(
        Format("{0:0.#####}%", static_cast<float>(tally.emissionCount) / static_cast<float>(executeCount) * 100));
    _itemIcon->SetupWithReceiveCount(item, static_cast<std::uint32_t>(total));
}

// Groups prizes by code and amount together: if an item came out twice as x1 and once as x5, there
// are two tallies, with 2 and 1 of 3 draws. Bonus items are left out of the tallies and of
// executeCount alike, so the rates add up to 100% apart from rounding.
void UIDebugLotteryResultListWindow::SetUp(const std::vector<bought_lottery_pack_item>& itemList)
{
    std::vector<UIDebugLotteryResultCell::Tally> tallies;
    std::uint32_t executeCount = 0;
    for (const bought_lottery_pack_item& item : itemList) {
        if (item.isbonus) continue;
        ++executeCount;
        const auto same = std::ranges::find_if(tallies,
            [&](const auto& tally) { return tally.itemCode == item.item_code && tally.itemAmount == item.item_count; });
        if (same == tallies.end())
            tallies.push_back({item.item_code, item.item_count, 1});
        else
            ++same->emissionCount;
    }
    // The sort is stable, so prizes that were drawn equally often stay in the order in which they
    // first came out.
    std::ranges::stable_sort(tallies, std::greater{}, &UIDebugLotteryResultCell::Tally::emissionCount);
    cells.Fill(itemGrid, _resultCellPrefab, tallies,
        [executeCount](UIDebugLotteryResultCell& cell, const auto& tally) { cell.Set(tally, executeCount); });
}

void UIDebugLottery::OnAppear()
{
    Hear<&UIDebugLottery::OnChangeLotteryCategoryDict>(LotteryModel::Get().OnChangeLotteryCategoryDict);
}

void UIDebugLottery::OnOpen()
{
    LotteryCodeInput->SetValue(std::to_string(LotteryTableHelper::GetDebugLotteryCode()));
    CategoryInput->SetValue(std::to_string(static_cast<int>(LOTTERY_CATEGORY::SPECIAL)));
    DrawCountInput->SetValue("1");
    // With no former choice, the next update from the model selects the first lottery that has
    // data.
    selectedLottery.reset();
    LotteryModel::RequestPreparationLotteryPacks();
}

void UIDebugLottery::OnChangeLotteryCategoryDict()
{
    // Keeps the selected lottery, with its updated remaining counts.
    const auto former = std::exchange(selectedLottery, {});
    lineupList->Clear();
    for (const LotteryInfo& lottery : LotteryModel::Get().GetLotteryInfoList(LOTTERY_CATEGORY::SPECIAL)) {
        if (!lottery.Data) continue;
        lineupList->AddItem(std::string(lottery.Data->name), lottery);
        // The first lottery with data is the fallback, and a later one replaces it only if it has
        // the code of the former choice. If the former lottery is no longer offered, the fallback
        // stays.
        if (!selectedLottery || (former && lottery.code == former->code)) selectedLottery = lottery;
    }
    if (selectedLottery) lineupList->SetValue(std::string(selectedLottery->Data->name), false);
}

void UIDebugLottery::OnChangeLottery()
{
    const auto* chosen = lineupList->Data<LotteryInfo>();
    // Keeps a copy, so the choice doesn't depend on the list's entries, which the next update
    // clears.
    selectedLottery = chosen ? std::optional(*chosen) : std::nullopt;
}

namespace {

/// Draws a prize by the weights in the master data; null if no prize has a weight.
Row<LotteryItemData> DebugCLDraw(const List<LotteryItemData>& prizes)
{
    std::uint64_t sum = 0;
    for (const LotteryItemData& prize : prizes) sum += prize.probability;
    if (sum == 0) return nullptr;
    std::uint64_t left = static_cast<std::uint64_t>(
        UIUtility::Random(0, TruncateTo<int>(static_cast<double>(std::min<std::uint64_t>(sum, INT32_MAX) - 1))));
    // Walks through the prizes and takes off each weight until the rest falls within one. With
    // weights 1, 3 and 6 and a random number of 4, the rest goes from 4 to 3 to 0, and the third
    // prize is taken. A prize of weight 0 can't be drawn.
    for (const LotteryItemData& prize : prizes) {
        if (left < prize.probability) return &prize;
        left -= prize.probability;
    }
    return nullptr;
}

// Adds up equal items over all draws, so an item of 2 pieces that is drawn three times becomes one
// entry of 6. Bonuses are added once for the lottery and kept apart, so that their entries can be
// marked as bonuses.
std::vector<bought_lottery_pack_item> Draw(const LotteryData& lottery)
{
    std::map<std::uint64_t, std::uint32_t> drawn, bonuses;
    for (const auto& draw : lottery.lotteryDrawList)
        for (std::uint32_t i = 0; i < draw.count; ++i)
            if (const auto prize = DebugCLDraw(LotteryTableHelper::GetLotteryItemList(draw.lotteryItemDataCode)))
                drawn[prize->itemCode] += prize->itemCount;
    for (const auto& bonus : lottery.lotteryBonusList) bonuses[bonus.itemCode] += bonus.count;
    std::vector<bought_lottery_pack_item> items;
    for (const auto& [code, count] : drawn) items.push_back({.item_code = code, .item_count = count});
    for (const auto& [code, count] : bonuses)
        items.push_back({.item_code = code, .item_count = count, .isbonus = true});
    return items;
}

} // namespace

void UIDebugLottery::OnClickPlay()
{
    const auto code = Parse<std::uint64_t>(LotteryCodeInput->Value());
    const auto category = Parse<std::int32_t>(CategoryInput->Value());
    // Both texts must be numbers, so an unreadable category also stops the play, though the draw
    // itself uses only the code.
    const auto lottery = code && category ? LotteryTableHelper::GetLotteryData(*code) : nullptr;
    if (!lottery) return;
    // The prizes are drawn while the callback is being made, so the result is settled before the
    // window plays it.
    WindowManager::PerformedToCreateAndWindow<UILotteryResult>(
        [draw = UILotteryResult::Draw{.code = *code, .category = LOTTERY_CATEGORY(*category), .items = Draw(*lottery)}](
            UILotteryResult& result) { result.Play(draw); });
}

void UIDebugLottery::BuyLottery()
{
    constexpr int most = 100;
    const auto count = Parse<std::int32_t>(DrawCountInput->Value());
    // Does nothing while an earlier series is still running. A count of 250 is cut to 100.
    if (selectedLottery && count && buyingCoroutine.Done())
        buyingCoroutine = StartRoutine(RequestBuyLottery(*selectedLottery, std::min(*count, most)));
}

// Takes the lottery by value, because selectedLottery can change while the routine waits for an
// answer. The remaining count goes down in this copy, so CanBuy sees the purchases of this series.
Routine UIDebugLottery::RequestBuyLottery(LotteryInfo lottery, int count)
{
    std::vector<bought_lottery_pack_item> items;
    {
        LotteryModel::Get().OnRemoveReceiver(); // otherwise the model would show an animation for each draw
        // Puts the receiver back however the block is left, also after a failed purchase.
        const ScopeExit listen([] { LotteryModel::Get().OnSetupReceiver(); });
        for (int i = 0; i < count && lottery.CanBuy(); ++i) {
            const auto answer = co_await WaitForAnswerTo<A2C_response_buy_lottery_pack>(
                C2A_request_buy_lottery_pack{.code = lottery.code, .price_number = 0});
            if (!answer || answer->result != enum_result_state::success) {
                // By now i purchases have succeeded, so a failure at the fourth of 10 shows 3/10
                // and the result, or 0 if there was no answer. The prizes bought before it are
                // still listed below.
                CommonDialogManager::Open_Ok(Format("{0}/{1} : {2}", i, count, answer ? answer->result : 0));
                break;
            }
            items.insert(items.end(), answer->items.begin(), answer->items.end());
            --lottery.RemainingCount;
        }
    }
    // Asks for the lotteries again, since the countdown above changed only the local copy.
    LotteryModel::RequestPreparationLotteryPacks();
    // The window is made when it is first needed and used again for later series.
    if (!resultWindow && parent)
        if (SceneObject* made = UIUtility::Instantiate(&parent->object, "Layouts/UIDebugLotteryResultListWindow"))
            resultWindow = made->Get<UIDebugLotteryResultListWindow>();
    if (!resultWindow) co_return;
    WindowBase::OpenWnd(resultWindow);
    resultWindow->SetUp(items);
}

void UIDebugLottery::OnClickResetFlagGacha()
{
    // Both records are emptied together, the one for the announcements and the one for the badge.
    Config::GetGameConfig().FlagGachaAnnouncedDatas = {};
    Config::GetGameConfig().FlagGachaAnnouncedDatasForBadge = {};
    CommonDialogManager::Open_Ok("初期化完了");
}

} // namespace yondel
