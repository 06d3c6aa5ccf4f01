/*
 * Turns two text fields into a year and month of birth that can't lie after the current month of
 * the game clock, which is read when the window appears. OnUpdate rewrites the fields with the
 * limited values once neither is selected. Decide reads them again through the same GetYear and
 * GetMonth, then asks for confirmation before the result reaches endAction.
 */
#include "account_kit/purchases/ui_link_age_confirm_window.h"

#include "core/game_time.h"
#include "masterdata/helpers/string_table_helper.h"
#include "player/surroundings.h"
#include "ui/dialog/common_dialog_manager.h"

#include "engine/numbers.h"
#include "engine/text.h"

#include <algorithm>

namespace yondel {
namespace {

constexpr std::uint32_t firstYear = 1900;
constexpr int cCommonDialogDepth = 10000;

/// A text that isn't a number counts as 0, which is then limited to `least`.
std::uint32_t Read(const Ref<UIInput>& input, std::uint32_t least, std::uint32_t most)
{
    // std::clamp requires that the lower bound isn't above the upper one; the max guarantees it
    // even if timeNow holds a year before 1900.
    return std::clamp(Parse<std::uint32_t>(input->Value()).value_or(0), least, std::max(least, most));
}

} // namespace

void UILinkAgeConfirmWindow::OnAppear()
{
    timeNow = Calendar(GameTime::DateTimeNow(), Zone::Japan);
    Surroundings::StopWalking();
}

std::uint32_t UILinkAgeConfirmWindow::GetYear() const
{
    return Read(yearInput, firstYear, static_cast<std::uint32_t>(timeNow.year));
}

std::uint32_t UILinkAgeConfirmWindow::GetMonth(std::uint32_t year) const
{
    const bool isThisYear = year == static_cast<std::uint32_t>(timeNow.year);
    // In June 2019, month 7 becomes 6 for the year 2019 but stays 7 for 2018.
    return Read(montheInput, 1, isThisYear ? static_cast<std::uint32_t>(timeNow.month) : 12);
}

void UILinkAgeConfirmWindow::OnUpdate()
{
    // The exchange stores the new state and returns the old one, so this fires only in the frame
    // in which typing ended.
    if (std::exchange(wasTyping, IsTyping()) && !wasTyping) OnUpdateInput();
}

void UILinkAgeConfirmWindow::OnUpdateInput()
{
    if (IsTyping()) return;
    const std::uint32_t year = GetYear();
    yearInput->SetValue(std::to_string(year));
    montheInput->SetValue(std::to_string(GetMonth(year)));
}

void UILinkAgeConfirmWindow::OnClickDecide()
{
    const std::uint32_t year = GetYear(), month = GetMonth(year);
    // The window closes before the question is shown; refusing the question opens it again.
    Close();
    if (!endAction) return;
    CommonDialog::RequestDepthOnce = cCommonDialogDepth;
    CommonDialogManager::Open_OkCancel(Format(StringTableHelper::Get("DIC_LINK_AGE_CONFIRM_DEC_FORMAT"), year, month),
        WhileAlive(*this, [this, year, month] { endAction(eResult::Decide, year, month); }),
        WhileAlive(*this, [this] { Open(); }), true);
}

void UILinkAgeConfirmWindow::OnClickCancel()
{
    SafeInvoke(endAction, eResult::Cancel, 0u, 0u);
    Close();
}

} // namespace yondel
