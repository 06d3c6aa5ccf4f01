/*
 * Defines the daily announcements, which are handed to the caller as Routine objects, and a check
 * of the time that is const and leaves the model unchanged.
 */
#include "menus/presents/daily_announce_model.h"
#include "core/object_helpers.h"

#include "engine/log.h"

namespace yondel {
bool DailyAnnounceModel::IsNextExecuteTimePassed(std::uint64_t) const { NOT_BUILT_YET(false); }
Routine DailyAnnounceModel::ShowDailyAnnounceRoutine(std::uint64_t) { NOT_BUILT_YET(ConcatSerial({})); }
Routine DailyAnnounceModel::AnnounceFlagGacha() { NOT_BUILT_YET(ConcatSerial({})); }
Routine DailyAnnounceModel::AnnounceFlagShop() { NOT_BUILT_YET(ConcatSerial({})); }
void DailyAnnounceModel::StepNextProcess() { NOT_BUILT_YET(); }

} // namespace yondel
