/*
 * Repeats a party search at long intervals and switches a notice on or off by its result. TryRun
 * decides from the setting and the join state whether the routine runs; it is called on appearing
 * and when the join state changes. Stopping ends the routine and hides the notice together.
 */
#include "social/party/ui_field_party_auto_anounce.h"

#include "core/ui_utility.h"
#include "social/party/field_party_model.h"
#include "social/party/ui_field_party_window.h"

namespace yondel {

void UIFieldPartyAutoAnounce::OnAppear()
{
    TryRun();
    Hear<&UIFieldPartyAutoAnounce::TryRun>(FieldPartyModel::Get().onJoinStateChanged);
}

void UIFieldPartyAutoAnounce::TryRun()
{
    constexpr float secondsPerLevel = 300;
    const int level = FieldPartyModel::GetPartyAnounceTimeSetting();
    if (FieldPartyModel::Get().isJoiningParty() || level < 1 || level > 3) return StopAnounceProcess();
    // A routine that is already running keeps its interval. Level 2, for example, gives 600
    // seconds.
    if (autoAnounceRoutine.Done())
        autoAnounceRoutine = StartRoutine(Announce(secondsPerLevel * static_cast<float>(level)));
}

void UIFieldPartyAutoAnounce::StopAnounceProcess()
{
    autoAnounceRoutine.Stop();
    UIUtility::SetActive(anouceNotifyRootObj, false);
}

Routine UIFieldPartyAutoAnounce::Announce(float interval)
{
    const auto passed = static_cast<float>(FieldPartyModel::Get().GetNextAnouncedTimePassed());
    // Time already passed shortens the first wait alone: with an interval of 600, 450 passed
    // leaves 150 and 700 passed leaves 0; later rounds wait the full 600.
    for (float left = std::clamp(interval - passed, 0.0f, interval);; left = interval) {
        co_await Seconds(left);
        FieldPartyModel::Get().RequestPartyListByAuto(WhileAlive(WhileHearing(), [this](bool isFound) {
            // The answer may come after the routine was stopped, and must not bring the notice
            // back then.
            UIUtility::SetActive(anouceNotifyRootObj, isFound && !autoAnounceRoutine.Done());
        }));
    }
}

void UIFieldPartyAutoAnounce::OnClickOpenPartyListForce()
{
    UIFieldPartyWindow::ForceOpenPartyListWindow();
    UIUtility::SetActive(anouceNotifyRootObj, false);
}

} // namespace yondel
