/*
 * Shows the end of a battle, as one of seven result panels or as the escape question. SetUp picks
 * the panel by the type held in the result, and Show opens the window for an escape. Both go
 * through SetUpState, which remembers the state and switches the widgets. IsMove, Response and
 * Close later depend on that state. The auto button's mode is kept in the game config, so it
 * carries over from one result to the next.
 */
#include "battle/results/ui_battle_finish.h"

#include "battle/results/finish_panel.h"
#include "battle/results/mode_panels.h"
#include "battle/results/ui_battle_lose_window.h"
#include "battle/results/ui_battle_win_window.h"
#include "boot/game_main_object.h"
#include "core/settings/game_config.h"
#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "field/map/navigation/auto_move_model.h"
#include "field/map/navigation/autopilot_manager.h"
#include "items/icons/ui_item_data_icon.h"
#include "net/network_manager.h"
#include "player/user_flag_model.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/window/window_manager.h"

namespace yondel {

namespace {

// Joins several lambdas into one overload set, so that std::visit can choose between them by the
// type of the data.
template <class... Cases> struct Either : Cases... {
    using Cases::operator()...;
};

// The setting holds two numbers, a flag index and a bit within that flag. The fast mode stays
// locked if either can't be parsed or the bit is above 63.
bool IsFastModeUnlocked()
{
    constexpr std::string_view key = "FLAG_SINARIO_CONTENTS_OPEN_SPEED_RESULT_INDEX";
    const auto index = Parse<std::uint64_t>(GameSettingsHelper::TryRead(key, 0).value_or(""));
    const auto bit = Parse<std::uint32_t>(GameSettingsHelper::TryRead(key, 1).value_or(""));
    return index && bit && *bit < 64 && UserFlagModel::GetCategory("FLAG_CATEGORY_MENU_ITEM").GetFlag(*index, *bit);
}

void StopAutopilot()
{
    const auto& autopilot = AutopilotManager::GetInstance();
    // Without an active autopilot, the movement and the quest id are left alone.
    if (!autopilot || !autopilot->IsAutopilotActive()) return;
    AutoMoveModel::Get().Clear(true);
    AutoMoveModel::Get().SetAutoQuestId(0);
    autopilot->DeactivateAutopilot();
}

} // namespace

UIBattleFinish::UIBattleFinish() = default;

void UIBattleFinish::Show(FinishState state)
{
    WindowManager::CreateAndOpen<UIBattleFinish>([state](UIBattleFinish& window) {
        if (window.IsMove()) return; // the battle has ended meanwhile, and its result is being shown
        window.SetUpState(state);
        window.battleEscapeWindow->Init(state == FinishState::EnigmaEscape);
        // Only the plain escape can stop the autopilot, and only if the player's config asks for
        // it. An EnigmaEscape leaves it running.
        if (state == FinishState::Escape && Config::GetGameConfig().IsAutopilotEscapeOff) StopAutopilot();
    });
}

void UIBattleFinish::SetUp(const BattleResult& result)
{
    using enum FinishState;
    // The clips are handed over before the visit below, so that they are in place when Init runs.
    battleWinWindow->WinningCameraAnimation = battleRaidBossWindow->WinningCameraAnimation = winningCameraAnimation;
    battleWinWindow->MonsterJoinCameraAnimation = monsterJoinCameraAnimation;
    // Builds the handler for one kind of result, taking the panel and data types from the Init
    // method it is given. The cast is unchecked, so each state paired with an Init below must be
    // the one for which PanelOf returns that panel class. The panel is activated before its Init
    // runs.
    const auto by = [this]<class Panel, class Data>(FinishState state, void (Panel::*init)(const Data&)) {
        return [=, this](const Data& data) {
            SetUpState(state);
            (static_cast<Panel*>(PanelOf(state))->*init)(data);
        };
    };
    std::visit(Either{by(Win, &UIBattleWinWindow::Init), by(Lose, &UIBattleLoseWindow::Init),
                   by(RaidBoss, &UIFinishRaidBossWindow::Init), by(DailyBoss, &UIFinishDailyBossWindow::Init),
                   by(Tower, &UIFinishTowerWindow::Init), by(War, &UIFinishWarBattleWindow::Init),
                   by(Arena, &UIArenaFinishBattleWindow::Init)},
        result);
    // This must come after the visit, because SetUpState has just shown the button for every daily
    // boss.
    if (const auto* boss = std::get_if<DataDailyBossBattleResult>(&result); boss && boss->isLegendary)
        UIUtility::SetActive(autoButton, false);
}
void UIBattleFinish::SetUpState(FinishState state)
{
    using enum FinishState;
    finishStateCache = state;
    // A dialog about a lost connection stays open.
    if (NetworkManager::ExistSender() || GameMainObject::IsOfflineMode()) CommonDialogManager::ForceClose();
    // Exactly one panel stays active for a result. An escape state matches none of them, so all
    // seven are hidden.
    for (const FinishState each : {Win, Lose, RaidBoss, DailyBoss, Tower, War, Arena})
        PanelOf(each)->object.SetActive(each == state);
    UIUtility::SetActive(battleEscapeWindow, state == Escape || state == EnigmaEscape);
    UIUtility::SetActive(autoButton, state == Win || state == DailyBoss || state == Tower || state == War);
    UpdateAutoButtonSprite();
}
// Returns null for the escape states, which have no result panel. Callers that pass on the current
// state have to check for that.
FinishPanel* UIBattleFinish::PanelOf(FinishState state) const
{
    switch (state) {
    case FinishState::Win:
        return battleWinWindow.Get();
    case FinishState::Lose:
        return battleLoseWindow.Get();
    case FinishState::RaidBoss:
        return battleRaidBossWindow.Get();
    case FinishState::DailyBoss:
        return finishDailyBossWindow.Get();
    case FinishState::Tower:
        return finishTowerWindow.Get();
    case FinishState::War:
        return finishWarBattleWindow.Get();
    case FinishState::Arena:
        return finishArenaBattleWindow.Get();
    default:
        return nullptr;
    }
}

// True while a result panel still waits to be finished. It is false during an escape, so Show may
// replace one escape question with another but not an open result.
bool UIBattleFinish::IsMove() const
{
    const FinishPanel* panel = PanelOf(finishStateCache);
    return panel && panel->IsMove();
}
// Retire is the answer in every case but one: a defeat in which the player has chosen to recover.
enum_battle_lose_response::type UIBattleFinish::Response() const
{
    const bool recovers = finishStateCache == FinishState::Lose && battleLoseWindow->IsRecovering();
    return recovers ? enum_battle_lose_response::recover : enum_battle_lose_response::retire;
}
void UIBattleFinish::EffectObjectDelete()
{
    if (FinishPanel* panel = PanelOf(finishStateCache)) panel->DeleteEffectObject();
}
void UIBattleFinish::Close()
{
    if (finishStateCache == FinishState::Win) battleWinWindow->StopCameraAnimation();
    WindowBase::Close();
}

// Each tap moves one step from off to on to fast and back to off, and a locked fast mode is
// skipped. From on, isFast becomes true and both settings are set. From fast, it becomes false and
// both are cleared.
void UIBattleFinish::OnAutoButtonClick()
{
    auto& config = Config::GetGameConfig();
    const bool wasOn = config.AutoResultButton;
    const bool isFast = wasOn && !config.AutoResultSpeed && IsFastModeUnlocked();
    config.AutoResultButton = !wasOn || isFast;
    config.AutoResultSpeed = isFast;
    UpdateAutoButtonSprite();
    battleWinWindow->SwitchConfirmButtonActive();
}
// Exactly one of the three sprites is visible. A speed setting without the automatic one still
// shows as disabled.
void UIBattleFinish::UpdateAutoButtonSprite()
{
    const bool isOn = Config::GetGameConfig().AutoResultButton, isFast = Config::GetGameConfig().AutoResultSpeed;
    UIUtility::SetActive(autoButtonDisabledSprite, !isOn);
    UIUtility::SetActive(autoButtonEnabledSprite, isOn && !isFast);
    UIUtility::SetActive(autoButtonSpeedSprite, isOn && isFast);
}

} // namespace yondel
