/*
 * Implements the members that the header only declares for three models. The request for
 * characters hands an empty message to Sender and returns nothing, so a caller can't read an
 * answer from the call. The queries are const and give their result directly.
 */
#include "menus/present_models.h"
#include "core/object_helpers.h"
#include "net/messages.h"
#include "protocol/items.h"

#include "engine/log.h"

namespace yondel {

void PresentModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void PresentModel::OnRemoveReceiver() { NOT_BUILT_YET(); }
void ContentsRewardModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void ContentsRewardModel::OnRemoveReceiver() { NOT_BUILT_YET(); }
void DailyBuffModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void DailyBuffModel::OnRemoveReceiver() { NOT_BUILT_YET(); }
void PresentModel::RequestUpdateReceivablePresentCount() { NOT_BUILT_YET(); }
Routine DailyBuffModel::UpdateDailyBuffDataProcessor() { NOT_BUILT_YET(ConcatSerial({})); }
void DailyBuffModel::RequestHasntGottenDailypresentCharacters()
{
    // No field is set, so the request doesn't depend on the state of the model.
    Sender().Send(C2A_request_hasntgotten_dailypresent_characters{});
}

bool DailyBuffModel::IsShow() const { NOT_BUILT_YET(false); }
bool DailyBuffModel::CheckCanAnniversaryTapEvent(std::uint32_t) const { NOT_BUILT_YET(false); }
// The row can be null, so callers check it before they read from it.
Row<DailyPresentData> DailyBuffModel::GetDailyPresentData(std::uint32_t) const { NOT_BUILT_YET(nullptr); }
void DailyBuffModel::RequestDailyPresentData(const DailyPresentData&) { NOT_BUILT_YET(); }

} // namespace yondel
