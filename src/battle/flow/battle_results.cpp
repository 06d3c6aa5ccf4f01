/*
 * Collects the outcome of a battle from the server's messages and later leads the player out of
 * it. The handlers merely reserve a result; UpdateResult takes it, books the loot, ends the mode
 * and starts the routine that presents it. That routine then tells the server of a recovery or a
 * retreat and leaves the battle, or returns to the fight. isReserved is kept apart from the result
 * itself, because a forced end is reserved without one.
 */
#include "battle/flow/battle_results.h"

#include "battle/battle_manager.h"
#include "battle/flow/battle_ending.h"
#include "boot/game_main_object.h"
#include "field/field_scene.h"
#include "items/auto_sell/auto_sell_model.h"
#include "items/notices/get_rare_item_information_model.h"
#include "masterdata/helpers/data_utility.h"
#include "masterdata/helpers/item_table_helper.h"
#include "modes/arena/arena_model.h"
#include "modes/dungeons/dungeon_result_manager.h"
#include "protocol/battle.h"
#include "protocol/dungeons.h"
#include "protocol/raids.h"
#include "protocol/war.h"
#include "social/chat/chat_log_model.h"
#include "social/talk/real_time_talk_manager.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

// Counts the item for the dungeon's result, if there is one, and for the notices of rare items.
void Book(std::uint64_t code, std::uint32_t count)
{
    if (const auto& dungeon = DungeonResultManager::GetInstance()) dungeon->SetItem(code, count);
    GetRareItemInformationModel::Get().AddItem(code, count);
}

void BookItems(const DataResultWin& win)
{
    // Ordinary loot and the party's bonus go through the same steps. Automatic selling applies to
    // items found in the table of stacked items.
    for (const auto* items : {&win.gotItems, &win.gotPartyBonusItems}) {
        for (const result_item_struct& item : *items) {
            Book(item.itemcode, item.count);
            if (const auto stacked = Find(Master().StackedItemTable, item.itemcode))
                AutoSellModel::Get().ReserveAutoSellItem(*stacked, item.count);
        }
    }
    // Gold is booked as an item under its token's code, with base and bonus added up: 100 and 20
    // become 120.
    for (const bonus_value_struct& gold : win.gotGolds)
        Book(DataUtility::TokenToCode(enum_item_code_token::gold), gold.basevalue + gold.bonusvalue);
}

void Leave()
{
    if (const auto& scene = FieldScene::GetInstance()) scene->RequestLeaveBattle();
}

} // namespace

void BattleResults::Listen()
{
    Hear<A2C_battle_result_win>([this](const auto& win) {
        Reserve(DataResultWin{win.effectid, win.experience, win.gold, win.items, win.party_bonus_items, win.overitems,
            win.characters, win.drama, win.monster});
    });
    Hear<A2C_battle_result_lose>(
        [this](const auto& loss) { Reserve(DataResultLose{loss.type, loss.recover_expense, loss.timeout}); });
    // A forced end has no result to show, but it still has to be reserved so that UpdateResult
    // leaves the battle.
    Hear<A2C_battle_result_force_end>([this](const auto&) { Reserve(std::nullopt); });
    Hear<A2C_raid_battle_result>([this](const auto& end) { Reserve(DataRaidBattleResult{end.result}); });

    // Returns a handler with its own copy of isLegendary, so one body serves both kinds of boss
    // and outlives this call. The factories for the other modes work alike.
    const auto boss = [this](bool isLegendary) {
        return [=, this](const auto& end) {
            AddBossBattleResult(end.resulttype, end.highest_damagepoint, end.damagepoint, isLegendary);
        };
    };
    Hear<A2C_dailybossbattle_result>(boss(false));
    Hear<A2C_legendarybossbattle_result>(boss(true));
    const auto tower = [this](bool isWin) {
        return
            [=, this](const auto& end) { Reserve(DataTowerBattleResult{end.towercode, end.floor, end.result, isWin}); };
    };
    Hear<A2C_towerbattle_result_win>(tower(true));
    Hear<A2C_towerbattle_result_lose>(tower(false));
    // Reaching the limit counts as a defeat.
    Hear<A2C_towerbattle_result_limitover>(tower(false));
    const auto war = [this](bool isWin) {
        return [=, this](const auto& end) {
            Reserve(DataWarBattleResult{end.already_dead, end.dead, end.live, end.hp_decrease, end.score, isWin});
        };
    };
    Hear<A2C_war_battle_result_win>(war(true));
    Hear<A2C_war_battle_result_lose>(war(false));
    const auto arena = [this](bool isWin) {
        return [=, this](const auto& end) { Reserve(DataArenaBattleResult{end.current_score, end.earn_score, isWin}); };
    };
    Hear<A2C_arena_battle_result_win>(arena(true));
    Hear<A2C_arena_battle_result_lose>(arena(false));

    Hear<A2C_response_battle_escape>([](const auto&) { BattleHud::DontEscapeReceiveAnotherPlayerJoin(); });
    Hear<A2C_notify_enigma_character_not_available>([](const auto&) { BattleHud::OnEnigmaCharacterNotAvailable(); });
    ListenToTimers();
}

void BattleResults::ListenToTimers()
{
    // Each mode has timers of its own, so their messages also reveal the mode.
    const auto tell = [](bool& mode, const auto& event, auto... times) {
        // The flag and the event are captured by reference and belong to the battle, which must
        // outlive these listeners. The member pointers are copied. The flag is raised before the
        // event, so those who hear the event already see the mode.
        return [&mode, &event, times...](const auto& message) {
            mode = true;
            event(message.*times...);
        };
    };
    bool& isBoss = battle.IsDailyBossBattle;
    using DailySet = A2C_dailyboss_timer_set;
    using DailyStart = A2C_dailyboss_timer_start;
    using DailyPause = A2C_dailyboss_timer_pause;
    using LegendarySet = A2C_legendaryboss_timer_set;
    using LegendaryStart = A2C_legendaryboss_timer_start;
    using LegendaryPause = A2C_legendaryboss_timer_pause;
    Hear<DailySet>(tell(isBoss, battle.OnDailyBossTimerSet, &DailySet::lasttime));
    Hear<DailyStart>(tell(isBoss, battle.OnDailyBossTimerStart, &DailyStart::endtime));
    Hear<DailyPause>(tell(isBoss, battle.OnDailyBossTimerPause, &DailyPause::pausetime, &DailyPause::endtime));
    Hear<LegendarySet>(tell(isBoss, battle.OnLegendaryBossTimerSet, &LegendarySet::lasttime));
    Hear<LegendaryStart>(tell(isBoss, battle.OnLegendaryBossTimerStart, &LegendaryStart::endtime));
    Hear<LegendaryPause>(
        tell(isBoss, battle.OnLegendaryBossTimerPause, &LegendaryPause::pausetime, &LegendaryPause::endtime));
    Hear<A2C_tower_timer_start>(
        tell(battle.isTowerBattle, battle.OnTowerTimerStart, &A2C_tower_timer_start::starttime));
    Hear<A2C_battle_update_limittime>(
        tell(battle.IsTimeLimitBattle, battle.OnUpdateLimitTime, &A2C_battle_update_limittime::limit_time));
}

// A later result replaces one that UpdateResult hasn't taken yet.
void BattleResults::Reserve(std::optional<BattleResult> result)
{
    isReserved = true;
    reserved = std::move(result);
}

void BattleResults::AddBossBattleResult(
    std::uint32_t resultType, std::uint32_t highestdamagePoint, std::uint32_t damagePoint, bool isLegendary)
{
    namespace Type = enum_dailyboss_result_type;
    // The test relies on timeup being the highest known value. For an unknown value nothing is
    // reserved, so the battle isn't ended by it.
    if (resultType > Type::timeup) return Log(LogKind::Warning, Format("unknown end {0} of a boss battle", resultType));
    Reserve(DataDailyBossBattleResult{
        damagePoint, highestdamagePoint, resultType == Type::win, resultType == Type::timeup, isLegendary});
}

void BattleResults::UpdateResult()
{
    // The exchange clears the flag as it reads it, so one reserved result is handled once, however
    // often this is called.
    if (!std::exchange(isReserved, false)) return;
    const auto result = std::exchange(reserved, std::nullopt);
    // The loot is booked before the check for the screen, so a victory counts even if there is
    // nothing to present it on.
    if (const auto* win = result ? std::get_if<DataResultWin>(&*result) : nullptr) BookItems(*win);
    if (!BattleHud::Exists()) return Leave();

    // Ends an earlier presentation before a new one begins, and holds the camera.
    StopBattleResultProcess();
    battle.IsBattleResult = true;
    if (result) TellTheMode(*result);
    BattleManager::ResetBattleTimeScaler();
    battle.CancelPreparationSkill(0);
    battle.ResetTarget(false);
    if (const auto& talk = RealTimeTalkManager::GetInstance()) talk->OnBattleResult();
    if (!result) {
        BattleEnding::ForgetQuestOfMonster();
        return Leave();
    }
    hasPresented = true;
    // The routine receives its own copy of the result, because the local one is gone when this
    // method returns.
    if (const auto& scene = FieldScene::GetInstance()) BattleResultCoroutine = scene->StartRoutine(Present(*result));
}

void BattleResults::TellTheMode(const BattleResult& result)
{
    // The battle's chat goes on after an ordinary defeat, because the player may recover and fight on.
    if (!std::holds_alternative<DataResultLose>(result)) ChatLogModel::GetChatLog().FinalizeBattle();
    if (std::holds_alternative<DataDailyBossBattleResult>(result)) battle.OnDailyBossBattleEnd();
    if (std::holds_alternative<DataTowerBattleResult>(result)) battle.OnTowerBattleEnd();
    if (std::holds_alternative<DataWarBattleResult>(result)) battle.OnWarBattleEnd();
    if (const auto* arena = std::get_if<DataArenaBattleResult>(&result)) {
        battle.OnArenaBattleEnd();
        // The stored opponent is cleared only after a victory that earned a score.
        if (arena->isWin && arena->EarnedScore != 0) ArenaModel::Get().ClearPrevOpponentDeckInfo();
    }
}

Routine BattleResults::Present(BattleResult result)
{
    // This answer stands if the presentation throws, since the assignment below then doesn't take
    // place. A defeat is then treated as given up, other results as won.
    BattleHud::FinishAnswer answer{.IsWin = !std::holds_alternative<DataResultLose>(result)};
    try {
        answer = co_await BattleEnding::Present(battle, std::move(result));
    } catch (...) { // the player must leave the finished battle all the same
        LogCurrentError("end of a battle");
    }
    // Offline, the routine ends here: nothing is sent, and the battle isn't left.
    if (GameMainObject::IsOfflineMode()) co_return;
    if (answer.recovers) {
        Sender().Send(C2A_battle_result_lose_response{enum_battle_lose_response::recover});
        // Undoes what UpdateResult did for the presentation: the battle counts as running again,
        // its music returns, and the camera is released.
        battle.IsBattleResult = false;
        battle.PlayBattleBGM(false, false);
        co_return BattleEnding::StopCamera(false);
    }
    // A player who gives up sends both messages before leaving.
    if (!answer.IsWin) {
        Sender().Send(C2A_battle_result_lose_response{enum_battle_lose_response::retire});
        Sender().Send(C2A_battle_end_result{});
    }
    Leave();
}

void BattleResults::StopBattleResultProcess()
{
    BattleEnding::StopCamera(true);
    // The routine is stopped before its window is closed, so it can't go on with an answer from
    // the closing window. The flag limits the closing to battles whose presentation was begun.
    BattleResultCoroutine.Stop();
    if (std::exchange(hasPresented, false)) WindowManager::Close(WindowIndex::BattleFinish);
}

void BattleResults::Discard()
{
    isReserved = false;
    reserved.reset();
    // Without a presentation the process isn't stopped, because that would also halt the camera.
    if (hasPresented) StopBattleResultProcess();
}

} // namespace yondel
