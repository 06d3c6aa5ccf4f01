/*
 * Reveals the prizes of used lottery tickets one box at a time, introduces won characters and ends
 * with the buttons for closing or using more tickets. Setup stores the prizes and starts
 * PlayResult, which runs the other steps in order. Skipping everything ends the reveals but not
 * the introductions. A single prize remains on screen in revealRoot, while any other number ends
 * in the table of ShowResultMultiple.
 */
#include "shop/lottery/results/ui_lottery_item_window.h"

#include "characters/panels/ui_character_join_detail_window.h"
#include "core/scope_exit.h"
#include "core/settings/game_config.h"
#include "field/effects/effect_id.h"
#include "items/boosts/stack_item_manager.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/shop_table_helper.h"
#include "shop/lottery/lottery_info.h"
#include "shop/lottery/results/ui_lottery_result_item_cell.h"
#include "story/quests/ui_quest_reward_detail_window.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/once_closed.h"
#include "ui/window/window_routines.h"

#include "engine/ui/touch.h"

#include <algorithm>

namespace yondel {

namespace {

// FirstTime depends on the history saved in the game settings, EveryTime ignores it. Any other
// value of effectPlayType means no introduction.
enum EffectPlayType : std::uint32_t { FirstTime = 1, EveryTime = 2 };

} // namespace

void UILotteryItemWindow::OnAppear()
{
    LotteryResultBase::OnAppear();
    for (const auto& cell : {ticketCell, resultCell}) cell->transform.SetLocalScale(Vec3(iconScale));
    // The inventory update about the used tickets may come after the prizes.
    Hear(ItemInventoryModel::Get().OnUpdateStackItemInventoryInfo, [this] {
        // A visible close button means that the presentation is over. Before that the update is
        // ignored, because PlayResult calls ShowButtons itself and reads the count then.
        if (closeButtonRoot->ActiveSelf()) ShowButtons();
    });
}

void UILotteryItemWindow::Setup(
    const IYondelItemData& ticket, const std::vector<bought_lottery_pack_item>& items, std::uint32_t usedCount)
{
    // The running routine indexes `prizes` and reads isAllSkip, so it must stop before they are
    // replaced.
    presentation.Stop();
    ticketCode = ticket.Code;
    prizes = items;
    useCount = usedCount;
    isAllSkip = false;
    cells.Clear();
    ticketCell->Setup(ticketCode, 1, false);
    UIUtility::SetActive(allSkipButton, prizes.size() > 1);
    UIUtility::SetActiveObjects({multiResultRoot, revealRoot, oneMoreButtonRoot, closeButtonRoot}, false);
    presentation = StartRoutine(PlayResult());
}

Routine UILotteryItemWindow::PlayResult()
{
    for (std::size_t next = 0; next < prizes.size() && !isAllSkip; ++next)
        co_await PlayResultDirectionCoroutine(prizes[next]);
    UIUtility::SetActiveObjects({closedBox, allSkipButton}, false);
    if (auto joins = TakeJoins(); !joins.empty()) co_await PlayJoins(std::move(joins));
    if (prizes.size() != 1) ShowResultMultiple();
    TouchInput::Get().IgnoreQuickTaps(object); // a quick tap could hit the button that uses more tickets
    ShowButtons();
}

void UILotteryItemWindow::ShowPrize(const bought_lottery_pack_item& prize)
{
    UIUtility::SetActive(closedBox, false);
    UIUtility::SetActive(revealRoot, true);
    resultCell->Setup(prize.item_code, prize.item_count, false);
    snsName = resultCell->ItemData.Name;
    UIUtility::SetLabelText(prizeNameLabel, snsName);
    IconShowRarityDirection(resultCell->ItemData.Rarity, DataUtility::ToCodeToken(prize.item_code));
}

Routine UILotteryItemWindow::PlayResultDirectionCoroutine(bought_lottery_pack_item prize)
{
    UIUtility::SetActive(closedBox, true);
    UIUtility::SetActive(revealRoot, false);
    co_await SetupEffectFromEffectID(EffectID::ItemLotteryResultEffect);
    co_await WaitForTap();
    co_await PlayOpening(StartTriggerOf(
        ItemTableHelper::GetItemData(prize.item_code).Rarity, DataUtility::ToCodeToken(prize.item_code), false));
    ShowPrize(prize);
    // A single prize needs no tap here, since it stays in view when the buttons appear.
    if (prizes.size() > 1) co_await WaitForTap();
}

// Looks up the row of each prize in the ticket's lottery, which says when and how to introduce it.
// Although const, it changes the settings: a second call for the same prizes would give just the
// EveryTime ones.
std::vector<UILotteryItemWindow::Join> UILotteryItemWindow::TakeJoins() const
{
    const auto lottery =
        LotteryTableHelper::GetLotteryData(OrEmpty(ItemTableHelper::GetStackItem(ticketCode)).effectParam);
    const std::vector<LotteryItemInfo> possible = PrizesOf(OrEmpty(lottery));
    auto& stored = Config::GetGameConfig().CharaJoinEffectPlayHistory;
    Config::CharaJoinEffectPlayHistory history = stored.Value();
    std::vector<std::uint64_t>& seen = history.JoinedAndPlayedCharaCodeList;
    const std::size_t seenBefore = seen.size();
    std::vector<Join> joins;
    for (const bought_lottery_pack_item& won : prizes) {
        const auto prize =
            std::ranges::find(possible, won.item_code, [](const auto& each) { return each.Data->itemCode; });
        // Leaves out prizes that the lottery has no row for and characters already in `joins`, so
        // one won three times is introduced once.
        if (prize == possible.end() || std::ranges::count(joins, won.item_code, &Join::itemCode) > 0) continue;
        const bool isFirstTime =
            prize->Data->effectPlayType == FirstTime && std::ranges::count(seen, won.item_code) == 0;
        if (isFirstTime) seen.push_back(won.item_code);
        if (isFirstTime || prize->Data->effectPlayType == EveryTime)
            joins.push_back({won.item_code, prize->Data->effectPlayCode});
    }
    // The list can only have grown, so an equal size means nothing new and saves the write.
    if (seen.size() != seenBefore) stored.Set(std::move(history));
    return joins;
}

Routine UILotteryItemWindow::PlayJoins(std::vector<Join> joins)
{
    UIUtility::SetActive(revealRoot, false);
    ClearAll();
    {
        // The lambda checks a Ref because the guard below may run while the window is being
        // destroyed. The inventory window comes back at the end of this block, before a single
        // prize is shown again.
        const auto hideInventory = [self = Ref<WindowBase>(this)](bool hides) {
            if (self) WindowManager::SetTemporarilyHideWindow(*self, WindowIndex::AdvancedInventoryWindow, hides);
        };
        hideInventory(true);
        const ScopeExit show([&] { hideInventory(false); });
        for (const Join join : joins) {
            co_await ShowUntilClosed<UICharacterJoinDetailWindow>([join](auto& window) {
                window.SetupCharacterDelayWithEffect(join.playCode, join.itemCode, 1, true, true, false);
            });
            WindowManager::Delete(WindowIndex::CharacterJoinDetailWindow);
            co_await NextFrame();
        }
    }
    // Several prizes go on to the table. A single one lost its effect to ClearAll above, so the
    // box is loaded again and sent straight to its result trigger, without the opening that was
    // already played. A character of rarity 6 goes from HighRareCharacterOpen, 5, to
    // HighRareCharacterResult, 10.
    if (prizes.size() != 1) co_return;
    const std::uint64_t code = prizes.front().item_code;
    co_await SetupEffectFromEffectID(EffectID::ItemLotteryResultEffect);
    Kick(ResultTriggerOf(
        StartTriggerOf(ItemTableHelper::GetItemData(code).Rarity, DataUtility::ToCodeToken(code), false)));
    co_await Seconds(0.1f);
    ShowPrize(prizes.front());
}

void UILotteryItemWindow::ShowResultMultiple()
{
    ClearAll();
    UIUtility::SetActive(revealRoot, false);
    UIUtility::SetActive(multiResultRoot, true);
    cells.Fill(
        resultItemTable, resultItemCellPrefab, prizes, [this](auto& cell, const bought_lottery_pack_item& prize) {
            cell.Setup(prize.item_code, prize.item_count, false);
            cell.IsEnableClick = true;
            cell.OnTapCell.SetOnly(*this, [this](std::uint64_t code) { OpenDetailInfoWindow(code); });
            snsName = cell.ItemData.Name;
        });
}

void UILotteryItemWindow::ShowButtons()
{
    const std::uint32_t owned = ItemInventoryModel::Get().GetPossessionCount(ticketCode);
    // With 10 tickets used and 4 left, the button offers 4. At 0 the old count stays, because a
    // useCount of 0 would remain the minimum after a later inventory update brings more tickets.
    if (owned > 0) useCount = std::min(useCount, owned);
    SetTextKey(oneMoreUseButtonLabel, "DIC_ITEM_LOTTERY_BUTTON_LABEL_ONE_MORE", useCount);
    UIUtility::SetActive(oneMoreButtonRoot, owned > 0);
    UIUtility::SetActive(closeButtonRoot, true);
}

void UILotteryItemWindow::OpenDetailInfoWindow(std::uint64_t code)
{
    WindowManager::CreateAndOpen<&UIQuestRewardDetailWindow::Setup>(
        ItemTableHelper::GetItemData(code), ItemInventoryModel::Get().GetPossessionCount(code), true);
}

void UILotteryItemWindow::OnClickOnMore()
{
    if (ItemInventoryModel::Get().GetPossessionCount(ticketCode) < useCount)
        return Tell("DIC_ITEM_LOTTERY_MESSAGE_NOT_ENOUGH_POSSESSION", {.commonLayer = true});
    StackItemManager::UseManyTicketsItem(ticketCode, useCount);
}

} // namespace yondel
