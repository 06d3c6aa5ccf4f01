/*
 * Fills the entries of the lottery list and the draw buttons from LotteryInfo. An entry shows its
 * first lottery, renamed by a sale setting if there is one, and renews its remaining time as
 * frames pass. The buttons belong to the lotteries of one entry, and a tap passes the button's own
 * copy of its lottery to the callback. Two free functions put the remaining draws or the next step
 * on a label.
 */
#include "shop/lottery/lottery_product_cells.h"

#include "core/game_time.h"
#include "masterdata/helpers/item_table_helper.h"
#include "shop/offer_marks.h"
#include "ui/widgets.h"

#include "engine/scene.h"

#include <algorithm>

namespace yondel {

void UILotteryProductCell::SetUp(const LotteryProductCategory& product, std::function<void()> onTap)
{
    // `infos` must not be empty, since the first lottery supplies everything that the sale setting
    // doesn't.
    Info = product.infos.front();
    tapCategoryCallback = std::move(onTap);
    const auto setting = product.settingData;
    productIcon->Set(OrEmpty(setting ? setting->icon : Info.Data->icon));
    productNameLabel->SetText(std::string(setting ? setting->name : Info.Data->name));
    const PickupMarks marks(Info.Data->pickupState);
    UIUtility::SetActive(newEmphasis, marks.isNew);
    UIUtility::SetActive(recommendedEmphasis, marks.isRecommended);
    UIUtility::SetActive(soldOutSprite, !Info.CanBuy());
    UIUtility::SetActive(twoStepSprite, product.IsTwoStep());
    UIUtility::SetActive(remainingCountLabel, Info.ShownRemainingCount() > 0);
    SetTextKey(remainingCountLabel,
        product.IsTwoStep() ? "DIC_LOTTERY_LIMIT_COUNT_TITLE" : "DIC_LOTTERY_CAN_OPEN_REMAINING_COUNT_SEPARATE_2",
        Info.RemainingCount);
    endTime = Info.End;
    UIUtility::SetActive(limitTimeLabel, endTime.has_value());
    if (endTime) ShowLeftTime();
}

void UILotteryProductCell::OnUpdate()
{
    // Subtracts the frame time on each update that has an end time; ShowLeftTime sets the counter
    // back to 1, so the text isn't rebuilt every frame.
    if (endTime && (untilRefresh -= object.GetScene().time.delta) <= 0) ShowLeftTime();
}

void UILotteryProductCell::ShowLeftTime()
{
    untilRefresh = 1;
    // Dereferences `endTime`, so callers check first that there is one.
    limitTimeLabel->SetText(RemainingSaleTimeText(*endTime - GameTime::DateTimeNow()));
}

void UILotteryOpenButtonSetting::SetUp(const LotteryInfo& info, OnTap onTap)
{
    Info = info;
    tapOpenButtonCallback = std::move(onTap);
    std::uint64_t draws = 0;
    // One purchase can consist of several draws: counts of 10 and 1 are shown as 11.
    for (const auto& draw : info.Data->lotteryDrawList) draws += draw.count;
    countLabel->SetText(std::to_string(draws) + TextOf("DIC_GUILD_TIMES") + TextOf("DIC_LOTTERY_OPEN"));
    priceLabel->SetText(std::to_string(info.Data->priceCount));
    priceIcon->Set(ItemTableHelper::GetItemData(info.Data->priceCode, true).Icon);
    button->SetEnabled(info.CanBuy());
}

void UILotteryOpenButtons::SetUp(std::vector<LotteryInfo> infos, const UILotteryOpenButtonSetting::OnTap& onTap)
{
    // Must come before the sort, because the label belongs to the first lottery in the given
    // order, while sorting moves the highest code to the front.
    ShowRemainingDraws(remainingCountLabel, infos.front());
    // Highest code first, so lottery 2 gets its button before lottery 1. `infos` is a copy, so the
    // caller's order is kept.
    std::ranges::sort(infos, std::greater(), &LotteryInfo::code);
    buttons.Fill(lotteryOpenGrid, lotteryOpenButtonObject, infos,
        [&](UILotteryOpenButtonSetting& button, const LotteryInfo& info) { button.SetUp(info, onTap); });
}

UIButton* UILotteryOpenButtons::ButtonOf(const LotteryInfo& info) const
{
    for (const auto& button : buttons)
        if (button->Info.code == info.code) return button->GetUIButton();
    return nullptr;
}

void ShowRemainingDraws(const Ref<UILabel>& label, const LotteryInfo& info)
{
    UIUtility::SetActive(label, info.ShownRemainingCount() > 0);
    SetTextKey(label, "DIC_LOTTERY_CAN_OPEN_REMAINING_COUNT", info.RemainingCount);
}

void ShowNextStep(const Ref<UILabel>& label, const LotteryInfo& info)
{
    const auto step = info.NextStep();
    UIUtility::SetActive(label, step.has_value());
    if (step) SetTextKey(label, "DIC_LOTTERY_STEP_UP_COUNT_FORMAT", step->next, step->total);
}

} // namespace yondel
