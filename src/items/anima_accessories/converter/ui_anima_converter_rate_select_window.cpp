/*
 * Lists the conversion rates on offer for one converter and keeps the list current. Setup sends a
 * request through the model, and the reply, heard from OnAppear on, fills the cells and sets the
 * time of the next change. OnUpdate counts down to that time and then requests the list again. The
 * player can also pay stones for other rates, or pick an unlocked rate to go on to the window
 * where the anima are chosen.
 */
#include "items/anima_accessories/converter/ui_anima_converter_rate_select_window.h"

#include "core/game_time.h"
#include "core/settings/game_settings_helper.h"
#include "items/anima_accessories/converter/anima_converter_model.h"
#include "items/anima_accessories/converter/ui_anima_converter_set_window.h"
#include "items/spending/stones.h"
#include "masterdata/helpers/equipment_table_helper.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

#include <ranges>

namespace yondel {

using Window = UIAnimaConverterRateSelectWindow;

namespace {

std::uint64_t RenewPrice()
{
    // A negative setting is raised to 0 before the cast, which would otherwise turn -1 into a huge
    // unsigned price.
    return static_cast<std::uint64_t>(
        std::max(GameSettingRows::Read_Num<std::int32_t>("DIRECTBUY_SHOPCODE_RESET_ANIMA_CONVERT_LIST", 1, "0"), 0));
}

} // namespace

void UIAnimaConverterRateCell::Setup(
    const ConvertAnimaData& rate, std::uint32_t neededLevel, std::function<void()> onSelect)
{
    OnSelect = std::move(onSelect);
    // The callback alone decides the state: an empty one means locked.
    UIUtility::SetActive(unLockObj, bool(OnSelect));
    UIUtility::SetActive(lockObj, !OnSelect);
    UIUtility::SetActive(recommendIcon, rate.recommendation != 0);
    SetTextKey(beforeRarityLabel, "DIC_ANIMA_CONVERTER_RATE_SELECT_CELL_RARITY", rate.beforeRarity);
    SetTextKey(beforeCountLabel, "DIC_ANIMA_CONVERTER_RATE_SELECT_CELL_CONUT", rate.beforeCount);
    SetTextKey(afterRarityLabel, "DIC_ANIMA_CONVERTER_RATE_SELECT_CELL_RARITY", rate.afterRarity);
    SetTextKey(afterCountLabel, "DIC_ANIMA_CONVERTER_RATE_SELECT_CELL_CONUT", rate.afterCount);
    SetTextKey(unLockLevelLabel, "DIC_ANIMA_CONVERTER_RATE_SELECT_UNLOCK_LEVEL", neededLevel);
}

void Window::OnAppear()
{
    isShowChangedDialog = false;
    renewPriceLabel->SetText(std::to_string(RenewPrice()));
    Hear<&Window::OnRecvAnimaConverterRateList>(AnimaConverterModel::Get().OnRecvAnimaConverterRateDict);
}

void Window::Setup(std::uint32_t facilitySerial, Row<YondelFacilityData> facilityData)
{
    animafacilitySerial = facilitySerial;
    converterLevel = OrEmpty(facilityData).effectValue;
    // Stops the countdown until a reply brings a new time, so that the time of an earlier setup
    // can't trigger a request.
    rateChangeTime.reset();
    cellList.Clear();
    Request(false, false);
}

void Window::Request(bool renew, bool isChange)
{
    isShowChangedDialog = isChange;
    AnimaConverterModel::Get().OnSendAnimaConverterRateList(animafacilitySerial, renew);
}

void Window::OnRecvAnimaConverterRateList(std::uint64_t changeTime, const std::vector<std::uint32_t>& candidateCodes)
{
    constexpr std::size_t LIST_MAX = 4;
    // The flag is cleared as it is read, so one request leads to one notice at most.
    if (std::exchange(isShowChangedDialog, false)) Tell("DIC_ANIMA_CONVERTER_RENEW_LIST_COMPLETE");
    rateChangeTime = changeTime;
    cellList.Fill(cellAreaTable, uiAnimaConverterRateCellBase, candidateCodes | std::views::take(LIST_MAX),
        [this, place = 0u](UIAnimaConverterRateCell& cell, std::uint32_t code) mutable {
            const auto rate = ConvertAnimaTableHelper::Get(code);
            const std::function<void()> select = [this, rate] { OpenAnimaConverterSetWindow(*rate); };
            ++place;
            // `select` dereferences `rate`, so it is handed over only when the row exists and the
            // converter's level suffices.
            cell.Setup(OrEmpty(rate), rate ? rate->facilityLevel : place,
                rate && converterLevel >= rate->facilityLevel ? select : nullptr);
        });
}

void Window::OnUpdate()
{
    if (!rateChangeTime) return;
    const std::uint64_t now = GameTime::Now().time / 1000;
    // The exchange runs only once the time has passed, and remembers which time was asked for.
    // Later updates find the same value and send nothing until a reply brings a different time.
    if (*rateChangeTime <= now && std::exchange(askedChangeTime, rateChangeTime) != rateChangeTime)
        Request(false, true);
    // The minimum keeps the unsigned difference from wrapping after the deadline. With a change at
    // 1000, a `now` of 400 gives 10 minutes and a `now` of 1300 gives 0.
    const std::uint64_t minutes = (*rateChangeTime - std::min(*rateChangeTime, now)) / 60;
    // The label is written only when the minute changes; the empty initial value lets the first
    // one through.
    if (std::exchange(shownMinutes, minutes) == minutes) return;
    if (minutes < 60) return SetTextKey(remainTimeLavel, "DIC_ANIMA_CONVERTER_RATE_SELECT_REMAIN_MIN_FORMAT", minutes);
    // Whole hours are shown, rounded down: 150 minutes become 2 hours.
    SetTextKey(remainTimeLavel, "DIC_ANIMA_CONVERTER_RATE_SELECT_REMAIN_HOUR_FORMAT", minutes / 60);
}

void Window::OnClickRenew()
{
    if (!EnsureStones(RenewPrice())) return;
    Ask("DIC_ANIMA_CONVERTER_RENEW_LIST_CONFIRM",
        WhileAlive(WhileOpen(),
            [this] {
                // The stones are checked again because the balance may have changed while the
                // question was open.
                if (EnsureStones(RenewPrice())) Request(true, true);
            }),
        RenewPrice());
}

void Window::OpenAnimaConverterSetWindow(const ConvertAnimaData& rate)
{
    // The lambda holds copies of the serial and the rate, so it needs nothing from this window.
    WindowManager::CreateAndOpen<UIAnimaConverterSetWindow>(
        [serial = animafacilitySerial, rate](UIAnimaConverterSetWindow& window) {
            window.Setup(serial, rate);
            window.ClosePreviousWindow();
        },
        WindowIndex::AnimaConverterRateSelectWindow);
}

} // namespace yondel
