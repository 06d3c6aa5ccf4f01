#pragma once
#include "core/common.h"

#include "engine/routine.h"

// What the player is shown when he has come into an area, one thing after the other.
namespace yondel::AfterAreaNotices {

/// Still behind the loading screen.
Routine PlayLoginProduct();
/// The day's bonuses and news, what has happened meanwhile, and the window that must come up by itself. Answers whether
/// the start of a war was among them.
RoutineOf<bool> Play();
/// Last: the question whether he wants to see the war, or the new options.
void OfferWhatIsNew(bool toldOfWar);

/// While the player's character walks by itself, `stepNextProcess` takes the routine past its windows.
Routine ExcuteDailyLoginProcess(std::function<void()> stepNextProcess, Routine routine);

} // namespace yondel::AfterAreaNotices
