/*
 * Fills the result panels of the daily boss, tower, war, arena and raid battles. Each Init starts
 * an effect and writes its labels. All but the raid panel then call Present, which shows the win
 * or lose title and starts a routine that finishes the panel in time. The raid panel takes over
 * the party instead and makes its closing object active itself.
 */
#include "battle/results/mode_panels.h"

#include "battle/results/victory_stage.h"
#include "core/object_helpers.h"
#include "core/settings/game_config.h"
#include "core/ui_utility.h"
#include "field/effects/effect_id.h"
#include "field/objects/states/object_state.h"
#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/boss_table_helper.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "masterdata/lookup.h"
#include "social/talk/real_time_talk_manager.h"
#include "ui/widgets.h"

#include "engine/numbers.h"
#include "engine/scene.h"

namespace yondel {

namespace {
constexpr float aboveTheBoard = 380;
constexpr std::uint32_t raidWinTalk = 29, raidLoseTalk = 44;
} // namespace

void ModeFinishPanel::Present(bool isWin, std::optional<float> limit, std::string countdownKey)
{
    UIUtility::SetActive(winTitle, isWin);
    UIUtility::SetActive(loseTitle, !isWin);
    // The flag has to be set before the routine starts, because its loop would otherwise end at
    // once.
    Begin();
    // A countdown from an earlier call would finish the new showing too soon.
    StopRoutines();
    StartRoutine(CloseInTime(limit, std::move(countdownKey)));
}
Routine ModeFinishPanel::CloseInTime(std::optional<float> limit, std::string countdownKey)
{
    float passed = 0, autoWaitTimer = 0;
    // Ends on whichever comes first: the flag is cleared, the limit is reached or the automatic
    // wait is over. Without a limit and with the automatic setting off, only the flag ends it.
    while (IsMove() && (!limit || passed < *limit) && autoWaitTimer < autoWaitLimitTime) {
        const float delta = object.GetScene().time.delta;
        // Read anew each frame, so the setting can change while the panel is open. Switching it
        // off halts the automatic timer without resetting it.
        const bool isAutomatic = Config::GetGameConfig().AutoResultButton;
        passed += delta;
        if (isAutomatic) autoWaitTimer += delta;
        if (!countdownKey.empty()) {
            // A countdown key needs a limit, which is read here without a check. The label shows
            // the nearer end: limit 30 with 4 seconds passed leaves 26, but an automatic wait of
            // 10 with 4 seconds used leaves 6.
            const float left = std::min(*limit - passed, isAutomatic ? autoWaitLimitTime - autoWaitTimer : *limit);
            SetTextKey(timeoutLabel, countdownKey, TruncateTo<std::uint32_t>(left));
        }
        co_await NextFrame();
    }
    Finish();
}

void UIFinishDailyBossWindow::Init(const DataDailyBossBattleResult& result)
{
    // A win is tested first, so it gets the winning effect even if the time is up as well.
    ShowEffect(result.isWin      ? EffectID::WeeklyBossWin
               : result.isTimeUp ? EffectID::DailyBossTimeUp
                                 : EffectID::DailyBossLose,
        aboveTheBoard, effectPositionObject);
    const auto points = [](std::uint32_t value) {
        return Format("{0:#,0}", value) + TextOf("DIC_DAILYBOSS_DAMAGE_POINT");
    };
    damagePointLabel->SetText(points(result.damagePoint));
    maxPointLabel->SetText(points(result.highestdamagePoint));
    // Equal points don't count as a record: 500 against 500 keeps the window hidden.
    UIUtility::SetActive(newRecordeWindow, result.damagePoint > result.highestdamagePoint);
    Present(result.isWin, result.isLegendary ? autoWaitLimitTime : closeWaitTime);
}

void UIFinishTowerWindow::Init(const DataTowerBattleResult& result)
{
    ShowEffect(result.isWin ? EffectID::BattleWin : EffectID::DailyBossLose, result.isWin ? aboveTheBoard : 150);
    const towerbattle_result_struct& figures = result.resultStruct;
    const bool isRewarded = result.isWin && figures.get_reward;
    UIUtility::SetActive(scoreContainer, result.isWin);
    UIUtility::SetActive(rewardGridLabel, isRewarded);
    UIUtility::SetActive(rewardGrid, isRewarded);
    // The three rows depend on the tower's own setting, not on the outcome.
    for (const auto& row : {currentScoreContainer, totalScoreContainer, totalTimeContainer})
        UIUtility::SetActive(row, OrEmpty(TowerTableHelper::GetTowerData(result.towerCode)).displayScore);
    currentScoreLabel->SetText(std::to_string(figures.score));
    totalScoreLabel->SetText(std::to_string(figures.total_score));
    // Times arrive in milliseconds. A total of 3725000 becomes 3725 seconds and is shown as 1
    // hour, 2 minutes and 5 seconds. The current time has no hours, so the same value would show
    // 62 minutes and 5 seconds.
    const std::uint64_t seconds = figures.cleartime / 1000, total = figures.total_cleartime / 1000;
    SetTextKey(currentTimeLabel, "DIC_CMN_TIME_FORMAT", seconds / 60, seconds % 60);
    SetTextKey(totalTimeLabel, "DIC_CMN_TIME_HMS_FORMAT", total / 3600, total / 60 % 60, total % 60);
    if (isRewarded && rewardGrid) {
        const auto floors = TowerTableHelper::GetAllFloorData(result.towerCode);
        const auto floor = std::ranges::find_if(floors, [&](const auto& row) { return row->floor == result.floor; });
        // If no row matches the floor, the grid is set up with null.
        rewardGrid->SetUp(floor != floors.end() ? *floor : nullptr);
    }
    // No limit is given, so the panel stays open until it is ended or the automatic wait runs out.
    Present(result.isWin);
}

void UIFinishWarBattleCharacterCell::Set(const war_character_struct& character, bool isDead, bool isKill)
{
    UIUtility::SetActive(deadFilterObject, isDead);
    UIUtility::SetActive(killFilterObject, isKill);
    if (const auto data = CharacterTableHelper::GetCharacterData(character.character_code, character.gender))
        icon->SetupWithLevel(data, character.level);
    else
        icon->Clear();
}

void UIFinishWarBattleWindow::Init(const DataWarBattleResult& result)
{
    ShowEffect(result.isWin ? EffectID::BattleWin : EffectID::WarBattleLose, aboveTheBoard);
    std::vector<std::tuple<war_character_struct, bool, bool>> entries;
    // The two flags choose the filter of a cell: the dead filter for those who were dead already,
    // the kill filter for those in `dead`, and none for the living. The cells keep this order.
    for (const auto& character : result.alreadyDead) entries.emplace_back(character, true, false);
    for (const auto& character : result.dead) entries.emplace_back(character, false, true);
    for (const auto& character : result.live) entries.emplace_back(character, false, false);
    cells.Fill(characterCellGrid.Get(), cellPrefab, entries, [](auto& cell, const auto& entry) {
        const auto& [character, isDead, isKill] = entry;
        cell.Set(character, isDead, isKill);
    });
    SetTextKey(hpDecreaseLabel, "DIC_WAR_BATTLE_FINISH_HP_DECREASE_FORMAT", result.hpDecrease);
    scoreLabel->SetText(std::to_string(result.score));
    Present(result.isWin, timeoutSeconds, "DIC_WAR_BATTLE_FINISH_TIMEOUT_FORMAT");
}

void UIArenaFinishBattleWindow::Init(const DataArenaBattleResult& result)
{
    ShowEffect(result.isWin ? EffectID::BattleWin : EffectID::WarBattleLose, aboveTheBoard);
    scoreEarnedLabel->SetText(std::to_string(result.EarnedScore));
    scoreTotalLabel->SetText(std::to_string(result.CurrentScore));
    Present(result.isWin, timeoutSeconds, "DIC_INFO_BATTLE_DEFEAT_LEFT_SECOND");
}

void UIFinishRaidBossWindow::Init(const DataRaidBattleResult& result)
{
    constexpr float effectHeight = 350, poseSeconds = 5;
    const bool isWin = result.result == enum_raid_battle_result_type::victory;
    // Present isn't used here, so no routine closes this panel after a time.
    Begin();
    UIUtility::SetActive(closeMatObject, !isWin);
    RealTimeTalkManager::Request(isWin ? raidWinTalk : raidLoseTalk);
    // A defeat needs this call too, for the DEAD state; the returned party is used only after a
    // win.
    const auto party = VictoryStage::TakeOverParty(isWin ? OBJECT_STATE::VICTORY : OBJECT_STATE::DEAD);
    if (!isWin) {
        const bool areBeaten = result.result == enum_raid_battle_result_type::lose;
        // Every result other than victory and lose is shown as a timeout, in the text and in the
        // effect.
        SetTextKey(reasonLabel, areBeaten ? "DIC_BATTLE_RESULT_RAID_LOSE" : "DIC_BATTLE_RESULT_RAID_TIMEOUT");
        return ShowEffect(areBeaten ? EffectID::BattleLoseRaidDeath : EffectID::BattleLoseRaidTime, effectHeight);
    }
    SetTextKey(reasonLabel, "DIC_BATTLE_RESULT_RAID_WIN");
    VictoryStage::PlayCameraAnimation(WinningCameraAnimation);
    ShowEffect(EffectID::BattleWin, effectHeight);
    VictoryStage::LineUp(party);
    // After a win the closing object appears only after 5 seconds, whereas a defeat shows it at
    // once.
    Delay(*this, poseSeconds, [this] { UIUtility::SetActive(closeMatObject, true); });
}

} // namespace yondel
