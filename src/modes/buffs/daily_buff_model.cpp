/*
 * Keeps the boosts of the current period and the characters whose presents are still open, both as
 * reported by the server. UpdateDailyBuffDataProcessor sends the two requests, and the reply
 * handlers registered in Listen store the codes, which the query methods then match against the
 * master tables. BuffEndTime identifies the period: it is compared with the previous reply and
 * with the saved config value to decide whether the boosts count as new.
 */
#include "modes/buffs/daily_buff_model.h"

#include "boot/common_dialog_template.h"
#include "core/settings/game_config.h"
#include "core/settings/game_settings_helper.h"
#include "masterdata/helpers/library_table_helper.h"
#include "masterdata/helpers/quest_table_helper.h"
#include "protocol/items.h"
#include "protocol/raids.h"
#include "ui/window/awaited_answer.h"

#include "engine/numbers.h"

namespace yondel {

DailyBuffModel::DailyBuffModel() : ServerTimeZone(GameSettingsHelper::ServerTimeZone) {}

void DailyBuffModel::Listen()
{
    Hear<&DailyBuffModel::OnResponseDailyBuffData, &DailyBuffModel::OnResponseHasntGottenDailypresentCharacters,
        &DailyBuffModel::OnResponseGetDailyPresent>();
}

Routine DailyBuffModel::UpdateDailyBuffDataProcessor()
{
    if (!NetworkManager::ExistSender()) co_return;
    // This reply isn't awaited: the routine waits for the boosts alone, so the presents may still
    // be outstanding when it ends.
    RequestHasntGottenDailypresentCharacters();
    co_await WaitForAnswerTo<A2C_response_dailybuff_data>(C2A_request_dailybuff_data{}, readTimeLimit);
}

void DailyBuffModel::OnResponseDailyBuffData(const A2C_response_dailybuff_data& reply)
{
    if (reply.result != enum_result_state::success) {
        todayBuffCodes.clear();
        BuffEndTime = 0; // the next reply sets it again
        return ChangeShowSate(false);
    }
    // Stores the new end time and compares it with the old one. With 0 stored, a reply of 500 goes
    // on; a second reply of 500 stops here, so a repeat neither replaces the codes nor raises the
    // show event again.
    if (std::exchange(BuffEndTime, reply.end_at) == reply.end_at) return;
    todayBuffCodes = reply.buff_code;
    const std::string seen = Config::GetGameConfig().DailyBuffEndTime;
    // The saved value is the end time of the period that the player has already seen, so an equal
    // one raises nothing.
    if (Parse<std::uint64_t>(seen) != BuffEndTime) ChangeShowSate(true);
}

std::vector<Row<DailyBuffData>> DailyBuffModel::TodayBuffDataList() const
{
    return All(DailyBuffTableHelper::DailyBuffTable(),
        [this](const DailyBuffData& buff) { return std::ranges::count(todayBuffCodes, buff.Code) > 0; });
}

void DailyBuffModel::ChangeShowSate(bool show)
{
    isShow = show;
    OnChangeShowState(show);
}

void DailyBuffModel::SaveDateToGameConfig() const
{
    Config::GetGameConfig().DailyBuffEndTime = std::to_string(BuffEndTime);
}

void DailyBuffModel::RequestHasntGottenDailypresentCharacters()
{
    Sender().Send(C2A_request_hasntgotten_dailypresent_characters{});
}

void DailyBuffModel::OnResponseHasntGottenDailypresentCharacters(
    const A2C_response_hasntgotten_dailypresent_characters& reply)
{
    // Cleared before the result is checked, so a failed reply leaves no presents on offer.
    charactersWithPresent.clear();
    if (reply.result == enum_result_state::success) charactersWithPresent = reply.characterbasecodes;
}

bool DailyBuffModel::CheckCanAnniversaryTapEvent(std::uint32_t characterBaseCode) const
{
    return bool(GetDailyPresentData(characterBaseCode));
}

Row<DailyPresentData> DailyBuffModel::GetDailyPresentData(std::uint32_t characterBaseCode) const
{
    // A row in the table isn't enough: the server must have listed the character, and the entry
    // goes away once the present is received.
    if (!std::ranges::count(charactersWithPresent, characterBaseCode)) return nullptr;
    return First(DailyBuffTableHelper::DailyPresentTable(), Is(&DailyPresentData::BaseCharacter, characterBaseCode));
}

void DailyBuffModel::RequestDailyPresentData(const DailyPresentData& data)
{
    awaitedPresent.TradeOrTell(C2A_request_get_dailypresent{data.BaseCharacter, data.RewardCode});
}

void DailyBuffModel::OnResponseGetDailyPresent(const A2C_response_get_dailypresent& reply)
{
    // Ended before the result is checked, so that a refusal ends the wait too.
    awaitedPresent.End();
    if (reply.result != enum_result_state::success) return CommonDialogTemplate::TellRefusal(reply.result);
    std::vector<stack_item_struct> rewards;
    for (const QuestRewardData& reward : QuestRewardTableHelper::GetRewards(reply.rewardcode))
        rewards.push_back({.itemcode = reward.itemCode, .count = reward.count});
    // Removed before the event is raised, so that a listener asking about this character already
    // gets none.
    std::erase(charactersWithPresent, reply.characterbasecode);
    OnReceiveGetDailyPresent(DailyBuffTableHelper::GetDailyBuffData(reply.characterbasecode), rewards);
}

} // namespace yondel
