/*
 * Presents one draw from a lottery: the box opens for one main prize after another, then come a
 * grid, introductions of won heroes, bonus prizes and the buttons for leaving or drawing again.
 * Play stores the draw and starts PlayResult; the presentation ends in ShowReturnButtonEtc, either
 * directly or after the bonus button. resultPlaying is set from Play until Finish or OnDisappear
 * and keeps a second Play out. Which buttons are visible also serves as state, as
 * StepNextProduction picks its action by them.
 */
#include "shop/lottery/results/ui_lottery_result.h"

#include "characters/character_inventory_info.h"
#include "characters/panels/ui_character_join_detail_window.h"
#include "core/containers.h"
#include "core/settings/game_config.h"
#include "field/effects/effect_id.h"
#include "input_sound/sound/sound_manager.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/shop_table_helper.h"
#include "menus/presents/present_model.h"
#include "menus/widgets/ui_join_description.h"
#include "protocol/items.h"
#include "shop/lottery/lottery_model.h"
#include "shop/lottery/lottery_product_cells.h"
#include "shop/lottery/results/ui_lottery_result_item_cell.h"
#include "shop/lottery/ui_pack_item_detail_window.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/once_closed.h"
#include "ui/window/window_routines.h"

#include "engine/ui/touch.h"

#include <algorithm>

namespace yondel {

namespace {

namespace Token = enum_item_code_token;
using Prize = UILotteryResult::LotteryResultItem;

/// The drawn prize, before it was converted into anima.
std::uint64_t DrawnCode(const Prize& prize)
{
    return prize.convanima_characode != 0 ? static_cast<std::uint64_t>(prize.convanima_characode) : prize.item_code;
}

bool IsA(std::uint64_t code, DataUtility::ItemKind kind) { return DataUtility::ToCodeToken(code) == kind; }

/// How many anima the hero needs to join, to evolve or for the next limit break; none if no such step is left.
std::optional<std::uint32_t> NeededAnima(std::uint64_t animaCode)
{
    const std::uint64_t baseCode = DataUtility::CutToken(animaCode);
    const auto hero = ItemInventoryModel::Get().GetCharacterFromBase(baseCode);
    const CharacterData& data = OrEmpty(hero ? hero->Data() : CharacterTableHelper::GetBaseCharacterData(baseCode));
    const auto costs = EvolutionCostTableHelper::GetEvolutionCostItems(OrEmpty(data.evolution).evolutionCostCode);
    if (!hero) {
        const auto rate =
            LotteryAnimaConvRateTableHelper::GetLotteryAnimaConvRateData(static_cast<std::uint32_t>(data.rarity));
        // The count for joining depends on the rarity alone, but a character without evolution
        // costs gives none.
        return rate && !costs.empty() ? std::optional(rate->animaToCharacterCount) : std::nullopt;
    }
    // A code here means that a further evolution exists, and its cost in this anima is what
    // counts. Limit breaks are considered after the last evolution, until the hero has reached the
    // highest level.
    if (OrEmpty(data.evolution).characterCode != 0) {
        const auto cost = First(costs, Is(&EvolutionCostData::itemCode, animaCode));
        return cost ? std::optional(cost->count) : std::nullopt;
    }
    if (hero->LimitBreakCount >= OrEmpty(hero->MaxLimitBreakData()).limitBreakLevel) return std::nullopt;
    return OrEmpty(hero->LimitBreakData()).cost;
}

int EffectOf(LOTTERY_CATEGORY category)
{
    return category == LOTTERY_CATEGORY::LOGIN  ? EffectID::DailyLotteryResultEffect
           : category == LOTTERY_CATEGORY::PRAY ? EffectID::PrayResultEffect
                                                : EffectID::LotteryResultEffect;
}

} // namespace

// Rank is 2 if a character of rarity 5 or more was drawn, 1 for such an item, else 0. Bonus prizes
// and anima don't count, but a character converted into anima does, because DrawnCode is looked
// at. With rank 2 a roll of 20 gives 0, 50 gives 1 and 80 gives 2, so a good draw can hide behind
// a plain background, but not the reverse.
std::size_t UILotteryResult::BackgroundOf(const std::vector<Prize>& items, int roll)
{
    constexpr std::int32_t rare = 5;
    std::size_t rank = 0;
    for (const Prize& prize : items) {
        const std::uint64_t code = DrawnCode(prize);
        if (!prize.isbonus && !IsA(code, Token::anima) && ItemTableHelper::GetItemData(code).Rarity >= rare)
            rank = std::max<std::size_t>(rank, IsA(code, Token::character) ? 2 : 1);
    }
    return roll <= 33 || rank == 0 ? 0 : roll <= 66 ? rank - 1 : rank;
}

void UILotteryResult::PlayDailyRoulette(
    const A2C_response_get_timeunit_lottery_pack& drawn, const std::string& title, std::function<void()> onClosed)
{
    WindowManager::PerformedToCreateAndWindow<UILotteryResult>([=](UILotteryResult& result) {
        result.Play({0, LOTTERY_CATEGORY::PRAY, drawn.items, drawn.exclude_items, title});
        OnceClosed(result, onClosed);
    });
}

void UILotteryResult::OnAppear()
{
    LotteryResultBase::OnAppear();
    HideWhileOpen({WindowIndex::ColosseumMenu});
    Reset();
    // A further draw from this window has failed.
    Hear(LotteryModel::Get().OnBuyResultError, [this] {
        // DrawAgain has Finish called once its request is sent, which clears resultPlaying and
        // empties the window. After an error there would be nothing left to show, so the window
        // closes; during a presentation the event is ignored.
        if (!resultPlaying) Close();
    });
}

void UILotteryResult::OnDisappear()
{
    resultPlaying = isTutorial = false;
    LotteryResultBase::OnDisappear();
}

void UILotteryResult::Reset()
{
    ItemCellList.Clear();
    UIUtility::SetActiveObjects(
        {closedBox, revealRoot, gridRoot, allSkipButton, returnButton, onceMoreButton, openNextButton, openBonusButton},
        false);
    UIUtility::SetActive(remainingCountLabel, false);
    UIUtility::SetActive(stepUpCountLabel, false);
}

bool UILotteryResult::IsBought() const
{
    return !isTutorial && draw.category != LOTTERY_CATEGORY::PRAY && draw.category != LOTTERY_CATEGORY::LOGIN;
}

void UILotteryResult::Play(Draw newDraw)
{
    if (resultPlaying) return;
    // OnAppear calls Reset, which hides controls that are shown further down, so the window is
    // opened first.
    OpenWnd(this);
    resultPlaying = true;
    draw = std::move(newDraw);
    mainItemList.clear();
    bonusItemList.clear();
    for (const Prize& prize : draw.items) (prize.isbonus ? bonusItemList : mainItemList).push_back(prize);

    titleLabel->SetText(draw.title.empty() ? TextOf("DIC_LOTTERY_RESULT_TITLE") : draw.title);
    const std::size_t background = BackgroundOf(draw.items, UIUtility::Random(1, 100));
    // The index is limited to the last picture: with two pictures, background 2 shows picture 1.
    // An empty array skips the loop, so size() - 1 isn't evaluated for it.
    for (std::size_t i = 0; i < backGroundObjArray.size(); ++i)
        UIUtility::SetActive(backGroundObjArray[i], i == std::min(background, backGroundObjArray.size() - 1));
    UIUtility::SetActive(normalVisibleRoot, draw.category != LOTTERY_CATEGORY::PRAY);
    UIUtility::SetActive(prayVisibleRoot, draw.category == LOTTERY_CATEGORY::PRAY);
    isAllSkip = false;
    UIUtility::SetActiveObjects({allSkipButton, closedBox}, true);
    presentation = StartRoutine(PlayResult());
}

Routine UILotteryResult::PlayResult()
{
    co_await SetupEffectFromEffectID(EffectOf(draw.category));
    co_await Seconds(waitEffectStartTime);
    co_await WaitForTap();
    for (std::size_t index = 0; index < mainItemList.size() && !isAllSkip; ++index) co_await Reveal(index);
    UIUtility::SetActiveObjects({allSkipButton, closedBox}, false);
    // The box gets a second to play its ending before ClearAll removes it.
    Kick(EffectTrigger::End);
    co_await Seconds(1);
    ClearAll();

    ShowGrid(); // IntroduceHeroes hides it again before it is drawn
    DescribeLegend();
    co_await IntroduceHeroes();
    UIUtility::SetActive(gridRoot, true);
    if (bonusItemList.empty())
        ShowReturnButtonEtc();
    else
        UIUtility::SetActive(openBonusButton, true);
}

Routine UILotteryResult::Reveal(std::size_t index)
{
    const Prize prize = mainItemList[index];
    const IYondelItemData item = ItemTableHelper::GetItemData(prize.item_code);
    if (!item) co_return;
    snsName = item.Name;
    // The opening follows what was drawn, the reveal what the player received. For a character of
    // rarity 5 without pick-up that became anima, the box opens with RareCharacterOpen, then the
    // cell shows the anima, without stars and with convertLabel.
    const std::uint64_t drawnCode = DrawnCode(prize);
    const IYondelItemData drawn = ItemTableHelper::GetItemData(drawnCode);
    const bool isPickUp = std::ranges::count(LotteryTableHelper::GetPickUpItemCodeList(draw.code), drawnCode) > 0;
    UIUtility::SetActive(closedBox, true);
    co_await PlayOpening(StartTriggerOf(drawn ? drawn.Rarity : 1, DataUtility::ToCodeToken(drawnCode), isPickUp));

    IconShowRarityDirection(item.Rarity, DataUtility::ToCodeToken(prize.item_code));
    if (seID != 0) SoundManager::OneShotSE(seID);
    UIUtility::SetActive(closedBox, false);
    UIUtility::SetActive(revealRoot, true);
    revealedCell->transform.SetLocalScale(Vec3(iconScale));
    revealedCell->Setup(prize.item_code, prize.item_count, false);
    UIUtility::SetLabelText(prizeNameLabel, std::string(item.Name));
    UIUtility::SetActive(convertLabel, prize.convanima_characode != 0);
    ShowAnimaGauge(index);
    co_await WaitForTap();
    UIUtility::SetActive(revealRoot, false);
}

void UILotteryResult::ShowAnimaGauge(std::size_t index)
{
    const std::uint64_t code = mainItemList[index].item_code;
    const bool isAnima = IsA(code, Token::anima);
    const auto needed = isAnima ? NeededAnima(code) : std::nullopt;
    UIUtility::SetActive(animaCountLabel, isAnima);
    UIUtility::SetActive(animaGauge, needed.has_value());
    if (!isAnima) return;
    // The inventory already contains prizes that haven't been shown yet.
    std::uint32_t owned = ItemInventoryModel::Get().GetPossessionCount(code);
    // With 50 owned after the draw and 10 in each of two later prizes, the label shows 30.
    // std::min keeps the unsigned count from wrapping below 0.
    for (const Prize& later : std::span(mainItemList).subspan(index + 1))
        if (later.item_code == code) owned -= std::min(owned, later.item_count);
    animaCountLabel->SetText(needed ? TextOf("DIC_CMN_FRACTION_FORMAT2", owned, *needed) : std::to_string(owned));
    // 30 of 40 gives 0.75. A need of 0 takes the first branch, so nothing is divided by 0.
    if (needed) animaGauge->SetValue(owned >= *needed ? 1 : static_cast<float>(owned) / static_cast<float>(*needed));
}

void UILotteryResult::ShowGrid()
{
    // Starts below 0 so that a prize of rarity 0 can still supply the name for sharing. A later
    // prize replaces the name if it is rarer, not on a tie.
    std::int32_t rarest = -1;
    UIUtility::SetActive(gridRoot, true);
    TouchInput::Get().IgnoreRepeatedTaps(object); // a last tap for the next prize mustn't open a prize's details
    ItemCellList.Fill(resultItemTable, resultItemCellPrefab, mainItemList, [&](auto& cell, const Prize& prize) {
        cell.Setup(prize.item_code, prize.item_count, true);
        cell.IsEnableClick = true;
        cell.OnTapCell.SetOnly(*this, LotteryModel::OpenDetailInfoWindow);
        if (!cell.ItemData || cell.ItemData.Rarity <= rarest) return;
        rarest = cell.ItemData.Rarity;
        snsName = cell.ItemData.Name;
    });
}

void UILotteryResult::DescribeLegend()
{
    const auto isLegend = [](const Prize& prize) {
        return IsA(prize.item_code, Token::character) &&
               OrEmpty(CharacterTableHelper::GetCharacterData(prize.item_code)).isLegendCharacter;
    };
    // The description is left out if the setting is on or no main prize is a legend. PlayResult
    // doesn't wait for it. The callback closes this window and is bound to it being alive and
    // open.
    if (Config::GetGameConfig().LegendDescriptionButton || std::ranges::none_of(mainItemList, isLegend)) return;
    WindowManager::CreateAndOpen<&UIJoinDescription::SetType>(
        UIJoinDescription::DialogType::Legend, std::function<void()>(WhileAlive(WhileOpen(), [this] { Close(); })));
}

// Shows the introductions one after another. A character drawn twice appears once, and one
// converted into anima is passed over, since its item_code is the anima.
Routine UILotteryResult::IntroduceHeroes()
{
    for (const Prize& prize : Distinct(mainItemList, [](const Prize& each) { return each.item_code; })) {
        const auto data =
            IsA(prize.item_code, Token::character) ? CharacterTableHelper::GetCharacterData(prize.item_code) : nullptr;
        if (!data) continue;
        const auto hero = ItemInventoryModel::Get().GetCharacterFromBase(data->baseCharacterCode);
        const auto gender = static_cast<std::uint32_t>(hero ? hero->Avatar(enum_avatar_index::gender) : 0);
        // Done inside the loop, so the grid stays visible if there is no hero to introduce.
        // PlayResult shows it again afterwards.
        UIUtility::SetActive(gridRoot, false);
        co_await ShowUntilClosed<UICharacterJoinDetailWindow>(
            [&](auto& window) { window.SetUpCharacter(prize.item_code, gender, true, true, true); });
        WindowManager::Delete(WindowIndex::CharacterJoinDetailWindow);
        co_await NextFrame();
    }
}

void UILotteryResult::OnTapOpenBounusButton()
{
    UIUtility::SetActive(openBonusButton, false);
    presentation = StartRoutine(ShowBonus());
}

Routine UILotteryResult::ShowBonus()
{
    co_await ShowUntilClosed<UIPackItemDetailWindow>([this](auto& window) { window.SetUp(bonusItemList); });
    ShowReturnButtonEtc();
}

void UILotteryResult::ShowReturnButtonEtc()
{
    UIUtility::SetActive(returnButton, true);
    nextLotteryInfo.reset();
    if (!draw.product) return;
    // The product describes the lottery before this draw, so the copy is counted down by one. If a
    // lottery with a next step had 3 draws left, 2 remain and the same lottery is offered; from 1
    // it drops to 0 and the next step from the table is offered, if there is one.
    LotteryInfo after = *draw.product;
    --after.RemainingCount;
    ShowRemainingDraws(remainingCountLabel, after);
    ShowNextStep(stepUpCountLabel, after);
    if (after.NextStep()) {
        if (after.RemainingCount > 0)
            nextLotteryInfo = after;
        else if (const auto next = LotteryTableHelper::GetNextStepUpGacha(after.code))
            nextLotteryInfo = LotteryInfo(*next);
    }
    UIUtility::SetActive(openNextButton, nextLotteryInfo.has_value());
    UIUtility::SetActive(onceMoreButton, IsBought() && !after.HasLimit);
}

// The overflow notice comes first and the purchase dialog follows it. Both callbacks run later, so
// WhileAlive ties them to this window still being there and open.
void UILotteryResult::DrawAgain(std::optional<LotteryInfo> info)
{
    if (!info) return;
    TellOverflow(WhileAlive(WhileOpen(), [this, info] {
        LotteryModel::ConfirmPurchase(
            {.info = *info, .category = draw.category, .isOnceMore = true, .onSent = WhileAlive(WhileOpen(), [this] {
                 Finish();
             })});
    }));
}

void UILotteryResult::TellOverflow(std::function<void()> then)
{
    // std::exchange empties the list, so the notice appears once per draw even though both
    // DrawAgain and Close call this. Without overflow `then` runs at once.
    if (std::exchange(draw.overflowItems, {}).empty()) return SafeInvoke(then);
    PresentModel::Get().RequestUpdateReceivablePresentCount();
    Tell("DIC_CMN_ITEM_GET_INVENTORY_SEND_GIFTBOX_MESSAGE2", Reading{std::move(then)});
}

void UILotteryResult::Finish()
{
    // Clearing the flag within the test keeps repeated calls from running OnFinish more than once
    // per Play.
    if (!std::exchange(resultPlaying, false)) return;
    // The routine has to stop before Reset, or it could show controls again that were just hidden.
    presentation.Stop();
    ClearAll();
    Reset();
    OnFinish();
}

// Goes further than the base class: during the reveals it skips all remaining prizes, not just the
// current wait. If the bonus button is showing, the list of bonus prizes is passed over.
void UILotteryResult::StepNextProduction()
{
    if (returnButton->ActiveSelf()) return OnTapReturnButton();
    if (openBonusButton->ActiveSelf()) return ShowReturnButtonEtc();
    isAllSkip = true;
}

void UILotteryResult::OnBackButtonEvent()
{
    if (onceMoreButton->ActiveSelf()) OnTapReturnButton();
}

void UILotteryResult::OnTapReturnButton()
{
    // Read before Close, since OnDisappear clears isTutorial, on which IsBought depends too. Login
    // draws lead to the field, as do tutorial draws outside the PRAY category.
    const bool leadsToField = !IsBought() && draw.category != LOTTERY_CATEGORY::PRAY, keepsGameMenu = isTutorial;
    Close();
    if (leadsToField) WaitUIProcessController::CloseWindowsWhenEventStart(keepsGameMenu);
}

void UILotteryResult::Close()
{
    // Worked out in advance, because closing changes IsOpen and isTutorial. Finish must also run
    // before the base class closes the window, as OnDisappear clears resultPlaying and Finish
    // would then return without calling OnFinish.
    const bool returnsToTop = IsOpen() && (IsBought() || isTutorial);
    Finish();
    LotteryResultBase::Close();
    if (returnsToTop) OnReturnToLotteryTop();
    TellOverflow();
}

} // namespace yondel
