/*
 * Takes a wish to start a battle through checks and questions to the manager's connection request.
 * StartColosseum stops the manager's other requests early on, and from there a path leads to
 * Connect, to Abandon, which restarts them, or to a dialog or window that holds the start while
 * the player decides. The menu window is looked up again at each stage instead of being kept,
 * because it may close while a question is open.
 */
#include "colosseum/menus/colosseum_start.h"

#include "colosseum/colosseum_manager.h"
#include "colosseum/menus/colosseum_stamina.h"
#include "colosseum/menus/stamina_windows.h"
#include "colosseum/menus/ui_colosseum_menu.h"
#include "colosseum/teams/colosseum_regulation_utility.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "field/objects/own_player.h"
#include "social/party/field_party_model.h"
#include "story/ui_drama.h"
#include "ui/dialog/notices.h"
#include "ui/window/window_manager.h"
#include "yondel/ui_yondel_alert_razuz.h"

namespace yondel {

namespace {

// Null if the menu, its formation data or the active team is missing, so callers need a single
// test.
const ColosseumFormationTeam* ActiveTeamOf(const UIColosseumMenu* menu)
{
    return menu && menu->ColosseumFormationData() ? menu->ColosseumFormationData()->GetActiveTeam() : nullptr;
}

bool CheckRegulation(const UIColosseumMenu& menu)
{
    if (menu.RegulationId() == 0) return true;
    // Dereferences the manager and the active team without a test, so IsReady must have succeeded
    // first. A select duel also needs its full team before the regulation is looked at.
    const bool isMet = (!menu.IsSelectDuel() || ColosseumManager::GetInstance()->IDAndFlag.IsFullSelectDuelTeam()) &&
                       ColosseumRegulationUtility::IsSafeRegulation(menu.RegulationId(), *ActiveTeamOf(&menu));
    if (!isMet) Tell("DIC_COLOSSEUM_EVENT_NOT_MEET_REGULATION");
    return isMet;
}

/// Asks a yes-or-no question. Unless the player says yes, the start is abandoned, also when the dialog closes without
/// an answer.
void AskOrAbandon(std::string_view key, std::function<void()> goOn)
{
    CommonDialogManager::AddForceCloseAction(&ColosseumStart::Abandon);
    Ask(key, {.yes = std::move(goOn), .no = &ColosseumStart::Abandon});
}

void AskToLeaveParty(ColosseumMenuType menuType)
{
    // Runs all of StartColosseum again, since conditions may have changed while the question was
    // open. Passing false keeps it from asking about the party a second time.
    const auto leave = [menuType] {
        FieldPartyModel::Get().SendRequestLeaveParty();
        ColosseumStart::StartColosseum(menuType, false);
    };
    AskOrAbandon("DIC_COLOSSEUM_LEAVE_PARTY", leave);
}

} // namespace

void ColosseumStart::StartColosseum(ColosseumMenuType menuType, bool checkParty)
{
    const auto& manager = ColosseumManager::GetInstance();
    const auto* menu = WindowManager::GetWindow<UIColosseumMenu>();
    // After the party question the requests are already stopped, so a menu that has closed
    // meanwhile must still lead to Abandon.
    if (!manager || !menu) return Abandon();
    manager->StopRequest();
    if (UIYondelAlertRazuz::AsksToWaitForBattle() || manager->IsRequestWaitting) return Abandon();
    ColosseumStart start{.seasonId = menu->SeasonId(), .type = ColosseumManager::ConvertColosseumType(menuType)};
    // The tutorial skips every check below, including stamina, and leaves isLimitParam false.
    if (menuType == ColosseumMenuType::Tutorial) return start.Connect();
    if (checkParty && FieldPartyModel::Get().isJoiningParty()) return AskToLeaveParty(menuType);
    if (UIDrama::IsDramaModeAndUIActived()) return Abandon();
    FieldManager::ForceSelfMoveStop(false);
    // The order matters: IsReady guarantees the manager and team that CheckRegulation
    // dereferences. As the first failure ends the chain, the player gets at most one message.
    if (!IsReady(*menu) || !CheckRegulation(*menu) || !CheckPlace()) return Abandon();
    start.isLimitParam = ColosseumRegulationUtility::IsLimitParam(menu->RegulationId());
    // Guild battles go on even with a stamina count of 0. For other types a count of 0 hands the
    // start to the shortage window, which takes over the duty to connect or abandon.
    if (menuType == ColosseumMenuType::Guild || ColosseumStamina::Of(menuType).count != 0)
        return start.ConfirmFillRentalCharacter();
    WindowManager::CreateAndOpen<&UIColosseumStaminaShortageWindow::Setup>(start);
}

void ColosseumStart::Abandon()
{
    if (const auto& manager = ColosseumManager::GetInstance()) manager->RestartReqest();
}

void ColosseumStart::Connect() const
{
    if (const auto& manager = ColosseumManager::GetInstance())
        manager->OnRequestConnectionColosseum(seasonId, type, accountId, message, towerLevel, isLimitParam);
}

void ColosseumStart::ConfirmFillRentalCharacter() const
{
    const auto* team = ActiveTeamOf(WindowManager::GetWindow<UIColosseumMenu>());
    if (team && team->IsFilled()) return Connect();
    // Copies the whole start, because the original is a local of the caller and is gone by the
    // time the player answers.
    AskOrAbandon("DIC_COLOSSEUM_CONFIRM_FILL_RENTAL_CHARACTER_MESSAGE", [*this] { Connect(); });
}

bool ColosseumStart::IsReady(const UIColosseumMenu& menu)
{
    const auto& manager = ColosseumManager::GetInstance();
    return manager && manager->IsGetSeasonData && manager->IsGetTeamData && manager->IsGetRewardSeasonDatas &&
           ActiveTeamOf(&menu);
}

bool ColosseumStart::CheckPlace()
{
    auto* self = OwnPlayer();
    // Without an own player there is nothing to forbid the start, so it is allowed.
    const bool canPlay = !self || self->CanPlayColosseum();
    if (!canPlay) Tell("DIC_COLOSSEUM_CAN_NOT_START");
    return canPlay;
}

} // namespace yondel
