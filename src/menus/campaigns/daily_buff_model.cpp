/*
 * Sends the request for the characters whose daily present is still to be had, as a message
 * without any content of its own.
 */
#include "menus/campaigns/daily_buff_model.h"
#include "core/object_helpers.h"
#include "net/messages.h"
#include "protocol/items.h"

#include "engine/log.h"

namespace yondel {

void DailyBuffModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void DailyBuffModel::OnRemoveReceiver() { NOT_BUILT_YET(); }
Routine DailyBuffModel::UpdateDailyBuffDataProcessor() { NOT_BUILT_YET(ConcatSerial({})); }
// The call returns no result, so a caller can't tell from it whether the request has arrived or
// what the answer is.
void DailyBuffModel::RequestHasntGottenDailypresentCharacters()
{
    Sender().Send(C2A_request_hasntgotten_dailypresent_characters{});
}
std::vector<Row<DailyBuffData>> DailyBuffModel::TodayBuffDataList() const { NOT_BUILT_YET({}); }
void DailyBuffModel::ChangeShowSate(bool) { NOT_BUILT_YET(); }
void DailyBuffModel::SaveDateToGameConfig() { NOT_BUILT_YET(); }

bool DailyBuffModel::IsShow() const { NOT_BUILT_YET(false); }
bool DailyBuffModel::CheckCanAnniversaryTapEvent(std::uint32_t) const { NOT_BUILT_YET(false); }
Row<DailyPresentData> DailyBuffModel::GetDailyPresentData(std::uint32_t) const { NOT_BUILT_YET(nullptr); }
void DailyBuffModel::RequestDailyPresentData(const DailyPresentData&) { NOT_BUILT_YET(); }

} // namespace yondel
