#pragma once
#include "core/common.h"

#include "engine/routine.h"

// The notices that are shown one after the other when the player has entered an area.
namespace yondel::AfterAreaNotices {

/// Plays the story that is due at a login, before the loading screen is closed.
Routine PlayLoginProduct();
/// Shows the day's bonuses, the news since the last visit, and a window that the player is to return to. Returns
/// whether the start of a war was among the news.
RoutineOf<bool> Play();
/// Asks whether the player wants to see the war, or else the new options.
void OfferWhatIsNew(bool toldOfWar);

/// Runs a routine of the daily login; a failure is logged. While the player's character walks automatically,
/// `stepNextProcess` closes its windows.
Routine ExcuteDailyLoginProcess(std::function<void()> stepNextProcess, Routine routine);

} // namespace yondel::AfterAreaNotices
