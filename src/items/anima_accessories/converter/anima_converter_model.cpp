/*
 * Sends the requests about anima converters and takes in the replies: the list of candidates, the
 * start of a conversion, its state and the taking of its result. Each reply handler first ends the
 * request it belongs to, before it looks at the result, so a refusal doesn't leave it pending.
 * Replies about start and detail both feed UpdateActiveAnimaConverterInProgress, and a successful
 * take clears what that has stored.
 */
#include "items/anima_accessories/converter/anima_converter_model.h"

#include "boot/common_dialog_template.h"
#include "field/field_scene.h"
#include "items/anima_accessories/converter/ui_anima_converter_complete_window.h"
#include "items/inventory/item_inventory_model.h"
#include "protocol/items.h"
#include "ui/window/window_manager.h"

namespace yondel {

using Converter = AnimaConverterModel;

void Converter::Listen()
{
    Hear<&Converter::OnRecvAnimaConverterRateList, &Converter::OnRecvAnimaConverterStart,
        &Converter::OnRecvAnimaConverterDetail, &Converter::OnRecvAnimaConverterTake>();
}

void Converter::OnSendAnimaConverterRateList(std::uint32_t facilitySerial, bool renew)
{
    if (renew)
        pending.SendOrTell(C2A_renew_anima_converter_candidate_list{facilitySerial});
    else
        pending.SendOrTell(C2A_request_anima_converter_candidate_list{facilitySerial});
}

void Converter::OnSendAnimaConverterStart(
    std::uint32_t facilitySerial, std::uint32_t candidateCode, std::uint64_t animaCodeSrc, std::uint64_t animaCodeDst)
{
    pending.TradeOrTell(C2A_request_anima_converter_start{facilitySerial, candidateCode, animaCodeSrc, animaCodeDst});
}

void Converter::OnSendRequestAnimaConverterDetail(std::uint32_t facilitySerial)
{
    // Tracked apart from the other requests, so its reply doesn't end one of those, nor theirs
    // this one.
    pendingDetail.Send(C2A_request_anima_converter_detail{facilitySerial});
}

void Converter::OnSendAnimaConverterTake(std::uint32_t facilitySerial)
{
    // Noted before the request goes out, because the inventory may already contain the taken anima
    // when the reply is handled, and the window that follows needs the earlier count.
    ownedBeforeTake = ItemInventoryModel::Get().GetAnimaCount(DstAnimaCode);
    pending.TradeOrTell(C2A_request_anima_converter_take{facilitySerial});
}

void Converter::OnRecvAnimaConverterRateList(const A2C_response_anima_converter_candidate_list& reply)
{
    pending.End();
    if (reply.result != enum_result_state::success) return CommonDialogTemplate::TellRefusal(reply.result);
    OnRecvAnimaConverterRateDict(reply.changetime, reply.candidatecodes);
}

void Converter::OnRecvAnimaConverterStart(const A2C_response_anima_converter_start& reply)
{
    pending.End();
    // Has to stand before the general check, which would turn this error into a refusal message
    // instead of reloading the rates.
    if (reply.result == enum_result_state::error_animaconverter_converttype) return OnRecvAnimaRateListReloadDict();
    if (reply.result != enum_result_state::success) return CommonDialogTemplate::TellRefusal(reply.result);
    UpdateActiveAnimaConverterInProgress(reply.animacode_dst, reply.startat, reply.endat);
    OnRecvAnimaConverterStartDict();
}

void Converter::OnRecvAnimaConverterDetail(const A2C_response_anima_converter_detail& reply)
{
    pendingDetail.End();
    // A refusal isn't shown to the player and leaves the last known state in place.
    if (reply.result == enum_result_state::success)
        UpdateActiveAnimaConverterInProgress(reply.dst_animacode, reply.startat, reply.endat);
}

void Converter::OnRecvAnimaConverterTake(const A2C_response_anima_converter_take& reply)
{
    pending.End();
    if (reply.result != enum_result_state::success) return CommonDialogTemplate::TellRefusal(reply.result);
    // The noted count belongs to DstAnimaCode. If the reply names another anima, the count comes
    // from the inventory as it is now.
    const std::uint32_t before = reply.anima.itemcode == DstAnimaCode
                                     ? ownedBeforeTake
                                     : ItemInventoryModel::Get().GetAnimaCount(reply.anima.itemcode);
    if (FieldScene::IsInArea()) // no window if a battle has begun meanwhile
        WindowManager::CreateAndOpen<&UIAnimaConverterCompleteWindow::Setup>(reply.anima, before);
    // Cleared before the notification, so that listeners find no conversion in progress. This also
    // happens when the window was left out.
    AnimaConverterInProgressInfo.reset();
    OnNotifyActiveAnimaConverter();
}

void Converter::UpdateActiveAnimaConverterInProgress(
    std::uint64_t dstAnimaCode, std::uint64_t startAt, std::uint64_t endAt)
{
    DstAnimaCode = dstAnimaCode;
    // A code of 0 stands for no conversion, so the times are ignored and the info is dropped.
    if (dstAnimaCode == 0) return AnimaConverterInProgressInfo.reset();
    // The server's times are scaled here and nowhere before, so callers pass them on as received:
    // 90 becomes 90000.
    FacilityWork::Update(AnimaConverterInProgressInfo, startAt * 1000, endAt * 1000);
    OnNotifyActiveAnimaConverter();
}

} // namespace yondel
