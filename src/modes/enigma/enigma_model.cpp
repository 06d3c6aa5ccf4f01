/*
 * Handles the enigma's menus: top menu, stage progress, season result, ranking, history and
 * message board. A method sends a request, and a handler registered in Listen takes the reply and
 * ends the pending request. The handlers for the top menu, the season result and the board use
 * what End returns to tell an awaited reply from one that nothing here is waiting for.
 */
#include "modes/enigma_model.h"

#include "boot/common_dialog_template.h"
#include "core/settings/game_config.h"
#include "core/settings/game_settings_helper.h"
#include "field/objects/field_manager.h"
#include "masterdata/helpers/dungeon_table_helper.h"
#include "modes/enigma/menu/reward_windows.h"
#include "modes/enigma/menu/ui_enigma_top_menu.h"
#include "player/user_flag_keys.h"
#include "player/user_flag_model.h"
#include "player/user_info_model.h"
#include "protocol/dungeons.h"
#include "story/ui_drama.h"
#include "ui/window/awaited_answer.h"
#include "ui/window/window_manager.h"

#include "engine/numbers.h"

namespace yondel {

namespace {

// Runs once per player: the flag is set even if no drama is configured, and later calls return at
// the flag check.
void PlayEnigmaTopMenuTutorial()
{
    const std::string_view category = UserFlagKey::CategoryTutorial, flag = UserFlagKey::IndexTutoriaEnigmaTopMenu;
    if (UserFlagModel::GetCategory(category).GetFlag(flag)) return;
    FieldManager::ForceSelfMoveStop(false);
    if (const int drama = GameSettingsHelper::EnigmaTopMenuTutorialDramaId; drama != 0) UIDrama::Play(drama, 0);
    UserFlagModel::GetInstance().Set(category, flag, 1);
}

} // namespace

void EnigmaModel::Listen()
{
    Hear<&EnigmaModel::OnReceiveEnigmaTopInformation, &EnigmaModel::OnReceiveEnigmaResultInformation,
        &EnigmaModel::OnReceiveEnigmaBoard>();
    Hear<A2C_response_enigma_ranking>([this](const auto& reply) {
        rankingRequest.End();
        OnUpdateEnigmaRanking(reply);
    });
    Hear<A2C_response_enigma_history_information>(
        [this](const auto& reply) { history.Take(reply.history, reply.account); });
    Hear<A2C_response_enigma_formation>(
        [this](const auto& reply) { TakeFormation(reply.formation, reply.character_info); });
    Hear<A2C_response_update_enigma_formation>([this](const auto& reply) {
        const bool isAccepted = reply.result == enum_result_state::success;
        // The pending change is answered first, whether accepted or not. Only an accepted reply
        // goes on to replace the formation and the character records.
        battleFormation.Answer(isAccepted);
        if (!isAccepted) return CommonDialogTemplate::TellRefusal(reply.result);
        TakeFormation(reply.formation, reply.character_info);
    });
    ListenToStage();
}

void EnigmaModel::OpenEnigmaTopMenu()
{
    PlayEnigmaTopMenuTutorial();
    topRequest.SendOrTell(C2A_request_enigma_top_information{});
}

void EnigmaModel::OnReceiveEnigmaTopInformation(const A2C_response_enigma_top_information& reply)
{
    // Kept for later because every reply updates the times and requests the history, while only an
    // awaited one opens the menu.
    const bool shouldOpenEnigmaTopMenu = topRequest.End();
    timeInfo = reply.time_information;
    // Must be requested before the menu requests the stages' progress, after which the menu draws the histories.
    EnigmaHistory::RequestDefaultHistory(reply.season_code);
    if (!shouldOpenEnigmaTopMenu) return;
    WindowManager::CreateAndOpen<UIEnigmaTopMenu>(
        [reply](UIEnigmaTopMenu& menu) {
            menu.Init(reply.season_code, reply.enigma_status, reply.score_information, reply.treasure_informaiton);
            // An unseen season result is requested as soon as the menu is initialized; its own
            // handler opens that window.
            if (UserInfoModel::Get().IsExsistNewEnigmaResult) Get().OpenEnigmaSeasonResult();
        },
        WindowIndex::GuildWindow);
}

// Drops stages without master data, then asks for progress one stage at a time, each request
// waiting for the previous reply. A missing reply ends the asking but not the result: with three
// stages and no reply for the second, all three are returned and only the first has progress.
RoutineOf<std::vector<EnigmaTopMenuInformation>> EnigmaModel::GetEnigmaTopMenuInformationCoroutine(
    std::vector<enigma_status_information_struct> statusInfos)
{
    std::vector<EnigmaTopMenuInformation> stages;
    for (const auto& status : statusInfos)
        if (const auto stage = EnigmaTableHelper::GetEnigmaData(status.code)) stages.push_back({stage, status, {}});
    for (EnigmaTopMenuInformation& stage : stages) {
        const auto reply =
            co_await WaitForAnswerTo<A2C_response_enigma_progress>(C2A_request_enigma_progress{stage.statusData.code});
        if (!reply) break; // otherwise the player would wait just as long for the reply about each further stage
        stage.progressData = reply->progress;
    }
    co_return stages;
}

void EnigmaModel::OpenEnigmaSeasonResult() { resultRequest.Send(C2A_request_enigma_result_information{}); }

void EnigmaModel::OnReceiveEnigmaResultInformation(const A2C_response_enigma_result_information& reply)
{
    if (!resultRequest.End()) return;
    // Cleared once the result has arrived, so opening the top menu again does not request it
    // again.
    UserInfoModel::Get().IsExsistNewEnigmaResult = false;
    WindowManager::CreateAndOpen<&UIEnigmaSeasonResultWindow::SetUp>(
        reply.world_information, reply.score_information, reply.treasure_informaiton);
}

// An end time of 0 stands for no known end and becomes an empty optional.
std::optional<std::uint64_t> EnigmaModel::EnigmaSeasonEndTime() const
{
    return timeInfo.season_end_time == 0 ? std::nullopt : std::optional(timeInfo.season_end_time);
}

bool EnigmaModel::IsEnigmaChallengeablePeriod() const
{
    // The end time itself is already outside the period, as the comparison is strict. now_time is
    // the value from the last message taken, so it does not advance by itself.
    return !IsBeforeSeason() && timeInfo.now_time < timeInfo.season_end_time;
}

void EnigmaModel::UpdateLatestBoardMessageTime() { boardRequest.Send(C2A_request_enigma_board{}); }

void EnigmaModel::OnReceiveEnigmaBoard(const A2C_response_enigma_board& reply)
{
    if (!boardRequest.End()) return;
    // Tells listeners whether a message is newer than the last check. A message created exactly at
    // the checked time counts as seen.
    OnUpdateEnigmaBoardNewMessage(std::ranges::any_of(
        reply.message, [seen = LastCheckedEnigmaBoardTime()](const auto& one) { return one.created_at > seen; }));
}

std::uint64_t EnigmaModel::LastCheckedEnigmaBoardTime()
{
    // A setting that does not parse as a number counts as 0, so messages with any later time are
    // new.
    return Parse<std::uint64_t>(Config::GetGameConfig().CheckedEnigmaBoardLogDate.Value()).value_or(0);
}

void EnigmaModel::SetLastCheckedEnigmaBoardTime(std::uint64_t serverTime)
{
    // Stored in the coarser unit that created_at is compared with; the last three digits are cut,
    // so 1234567 is saved as 1234.
    Config::GetGameConfig().CheckedEnigmaBoardLogDate = std::to_string(serverTime / 1000);
}

void EnigmaModel::RequestEnigmaRanking() { rankingRequest.SendOrTell(C2A_request_enigma_ranking{}); }

} // namespace yondel
