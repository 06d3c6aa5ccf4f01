/*
 * Lists the day's boosts and counts down to their end. Opening the window starts Follow, which
 * waits for the model's update, rebuilds the list and refreshes the time once a second. When the
 * time has run out it asks for the update again, and an empty list ends the routine.
 */
#include "menus/campaigns/ui_anniversary_info_window.h"

#include "core/game_time.h"
#include "field/effects/effect_id.h"
#include "menus/presents/interface_effect.h"
#include "menus/widgets/small_widgets.h"
#include "modes/buffs/daily_buff_model.h"
#include "ui/widgets.h"

namespace yondel {

namespace {

TimeSpan RestTime() { return GameTime(DailyBuffModel::Get().BuffEndTime) - GameTime::Now(); }

} // namespace

void UIAnniversaryInfoWindow::OnAppear()
{
    HideWhileOpen({{WindowIndex::FieldMenu, FieldMenuTemporarilyHideInfo::ForceCloseFieldMenuBar}});
    StartRoutine(Follow());
}

void UIAnniversaryInfoWindow::OnDisappear()
{
    resultEffect.Release();
    parts.Clear();
}

Routine UIAnniversaryInfoWindow::Follow()
{
    for (;;) {
        co_await DailyBuffModel::Get().UpdateDailyBuffDataProcessor();
        Initialize();
        if (parts.size() == 0) co_return;
        // The wait comes before the check, so an end time that is already past still costs a
        // second per round and can't make the loop spin.
        do {
            ShowRestTime();
            co_await Seconds(1);
        } while (RestTime() >= TimeSpan{});
    }
}

void UIAnniversaryInfoWindow::Initialize()
{
    DailyBuffModel& model = DailyBuffModel::Get();
    // The server's offset is already added, so the calendar must read the sum as UTC or the zone
    // would count twice.
    const Calendar today(GameTime::DateTimeNow() + TimeSpan{model.ServerTimeZone * 3'600'000LL}, Zone::Utc);
    SetTextKey(dateLabel, "DIC_DAILYBUFF_DATE", today.month, today.day);

    const auto buffs = model.TodayBuffDataList();
    UIUtility::SetActive(noneObject, buffs.empty());
    UIUtility::SetActive(restTimeLabel, !buffs.empty());
    parts.Fill(contentTable, infoPartPrefab, buffs, [](UIAnniversaryInfoPart& part, Row<DailyBuffData> buff) {
        part.Setup(std::string(buff->DateName), std::string(buff->DateText), buff->DateCharacter);
    });
    // This method runs again after each update, so the effect depends on IsShow and not on the
    // opening of the window.
    if (buffs.empty() || !model.IsShow()) return;
    PlayEffectAt(resultEffect, {.id = EffectID::AnniversaryOpen}, &object);
    model.ChangeShowSate(false);
    model.SaveDateToGameConfig();
}

void UIAnniversaryInfoWindow::ShowRestTime()
{
    const TimeSpan rest = std::max(RestTime(), TimeSpan{});
    // Days are turned into hours: 1 day and 3 hours show as 27.
    SetTextKey(restTimeLabel, "DIC_DAILYBUFF_RESTTIME", rest.Days() * 24 + rest.Hours(), rest.Minutes());
}

} // namespace yondel
