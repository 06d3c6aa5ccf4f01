/*
 * Runs the menu from which the player picks a battle mode. Each time it appears, it fills the
 * balloons, labels and campaign bands from the master tables and the current time, then asks the
 * server for reward seasons, whose reply sets the badges. The colosseum and duel buttons share
 * OpenColoseummenu, which may refuse and otherwise closes this window only when the next menu has
 * been made. War, arena and yondel battle just send their request and close.
 */
#include "colosseum/menus/ui_colosseum_popup_menu_window.h"

#include "colosseum/colosseum_manager.h"
#include "colosseum/menus/ui_colosseum_menu.h"
#include "field/objects/field_manager.h"
#include "masterdata/helpers/duel_table_helper.h"
#include "menus/campaigns/ui_campaign_band.h"
#include "modes/arena/arena_model.h"
#include "modes/war_models.h"
#include "protocol/colosseum.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"
#include "yondel/lobby/yondel_battle_model.h"

namespace yondel {

using UIUtility::SetActive;

namespace {

/// Shows whether the duels are open, and during a campaign its band instead of the open label. Hides all three if there
/// is no season.
void ActivateSeasonState(enum_colosseum_type::type type, bool hasSeason, const Ref<SceneObject>& openLabel,
    const Ref<SceneObject>& closeLabel, UICampaignBand& band)
{
    // The band's own active state after this call tells whether a campaign runs, so it must be
    // read before SetActive overwrites it below. In an open season with a campaign only the band
    // shows; outside the opening hours only the close label does.
    band.ActivateAndSetUp(CampaignType::Duel);
    const bool isCampaign = band.object.ActiveSelf();
    const bool isOpen = hasSeason && DuelHours::At(GameTime::DateTimeNow(), type).isOpen;
    SetActive(openLabel, isOpen && !isCampaign);
    band.object.SetActive(isOpen && isCampaign);
    SetActive(closeLabel, hasSeason && !isOpen);
}

} // namespace

UIColosseumPopupMenuWindow::UIColosseumPopupMenuWindow() = default;

void UIColosseumPopupMenuWindow::OnAppear()
{
    // The handler is registered before the request at the end of this function, so that the reply
    // finds it.
    Hear<&Self::RcvGetRewardSeasonInfo>();
    ShowBalloons();
    SetupArenaReward(false);
    colosseumBand->ActivateAndSetUp(CampaignType::Colosseum);
    const bool hasCarnival =
        bool(NewDuelSeasonTableHelper::GetNowSeason(GameTime::DateTimeNow(), enum_colosseum_type::duel_event));
    SetActive(carnivalSeasonOffLabel, !hasCarnival);
    // Ordinary duels pass true for the season, so one of their labels or the band always shows;
    // the carnival depends on the season table.
    ActivateSeasonState(enum_colosseum_type::duel, true, duelOpenLabel, duelCloseLabel, *duelBand);
    ActivateSeasonState(
        enum_colosseum_type::duel_event, hasCarnival, carnivalOpenLabel, carnivalCloseLabel, *carnivalBand);
    if (const auto& manager = ColosseumManager::GetInstance()) manager->RequestRewardSeasonInfo();
}

void UIColosseumPopupMenuWindow::ShowBalloons()
{
    const auto messages = ColosseumPopMessageTableHelper::GetNowData(GameTime::DateTimeNow());
    // Labels are matched by position: the first shows the message of type 1, the second that of
    // type 2. A type without a message gets an empty text and a hidden balloon.
    for (int type = 1; const auto& balloon : balloonMessages) {
        const auto found = std::ranges::find(messages, DisplayType(type++), [](const auto& row) { return row->type; });
        const std::string text(found != messages.end() ? (*found)->message : "");
        UIUtility::SetLabelText(balloon, text);
        SetActive(balloon, !text.empty());
    }
}

void UIColosseumPopupMenuWindow::SetBadge(DisplayType type, bool visible)
{
    // Type 1 belongs to badge 0. A type of 0 would wrap round to the largest size_t, so the single
    // comparison rejects it along with numbers that are too high.
    if (const auto index = static_cast<std::size_t>(type) - 1; index < rewardBadges.size())
        rewardBadges[index]->SetVisible(visible);
}

void UIColosseumPopupMenuWindow::RcvGetRewardSeasonInfo(const A2C_response_new_colosseum_reward_season_info& reply)
{
    const auto hasReward = [&](std::uint32_t type) {
        return std::ranges::any_of(reply.seasons, [=](const auto& season) {
            return OrEmpty(NewDuelSeasonTableHelper::GetSeasonData(season.season_id)).colosseumType == type;
        });
    };
    SetBadge(DisplayType::Colosseum, hasReward(enum_colosseum_type::colosseum));
    SetBadge(DisplayType::Duel, hasReward(enum_colosseum_type::duel));
    SetBadge(DisplayType::EventDuel, hasReward(enum_colosseum_type::duel_event));
}

void UIColosseumPopupMenuWindow::OpenColoseummenu(ColosseumMenuType menuType)
{
    const bool isDuel = IsDuelKind(menuType);
    // Duel kinds ask duelBand, all others colosseumBand; carnivalBand isn't asked. If the band
    // refuses, it has the callback for closing this window, and nothing more happens here.
    if ((isDuel ? duelBand : colosseumBand)->RefusesRequest(WhileAlive(WhileOpen(), [this] { Close(); }))) return;
    if (isDuel && !ColosseumManager::CanPlayDuel()) return Tell("DIC_COLOSSEUMMENU_UNOPENED");
    FieldManager::ForceSelfMoveStop(false);
    WindowManager::CreateAndOpen<UIColosseumMenu>([popup = Ref(this), menuType](UIColosseumMenu& menu) {
        menu.InitOpen(menuType);
        // The window may be gone by the time the menu is made. The menu is initialised all the
        // same, and only the farewell is skipped.
        if (!popup) return;
        popup->OnWindowTransition(menu);
        // Clearing after the call makes the event fire once for each subscription.
        popup->OnWindowTransition.Clear();
        popup->ClearAction();
        popup->Close();
    });
}

void UIColosseumPopupMenuWindow::OnClickWar()
{
    WarModel::Get().RequestWarMenuOpen();
    Close();
}

void UIColosseumPopupMenuWindow::OnClickArena()
{
    ArenaModel::RequestOpenArenaTopMenu();
    Close();
}

void UIColosseumPopupMenuWindow::OnClickYondelBattle()
{
    YondelBattleModel::Get().OpenYondelBattleTopMenu();
    Close();
}

} // namespace yondel
