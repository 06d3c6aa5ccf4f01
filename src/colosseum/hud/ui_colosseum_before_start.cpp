/*
 * Presents both players before a battle and then hands over to the battle's screen. The server's
 * countdown drives the animations, while StartFinalizeUI makes the switch and can be reached from
 * several events. A battle that is already running or decided skips the presentation.
 */
#include "colosseum/hud/ui_colosseum_before_start.h"

#include "colosseum/battle/colosseum_battle.h"
#include "colosseum/hud/ui_colosseum_battle_main_online.h"
#include "colosseum/hud/ui_colosseum_chat_stamp.h"
#include "colosseum/hud/ui_colosseum_player_info.h"
#include "core/ui_utility.h"
#include "input_sound/sound/sound_manager.h"
#include "masterdata/helpers/colosseum_table_helper.h"
#include "ui/widget/label_text.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

namespace {

// The player's side uses the negative value and the enemy's the positive one, so each leaves on
// the side it came from.
constexpr float beyondScreen = 1400;

} // namespace

UIColosseumBeforeStart::UIColosseumBeforeStart() = default;

void UIColosseumBeforeStart::Initialize()
{
    ColosseumBattle& battle = ColosseumBattle::Get();
    const ColosseumIDAndFlag& state = battle.IDAndFlag;
    const bool isNpcOpen = state.ColosseumType() == enum_colosseum_type::npcbattle &&
                           OrEmpty(ColosseumNpcTableHelper::Get(state.NpcTeamId)).isVisibleDeck;
    // The enemy's second flag is set only in a replay, or against an NPC whose table row has
    // isVisibleDeck.
    playerInfo->SetInfo(true, true);
    enemyInfo->SetInfo(false, battle.IsReplay() || isNpcOpen);
    WindowManager::CreateAndOpen<&UIColosseumChatStamp::Initialize>();
    if (state.IsAlreadyStart || state.Result) return StartFinalizeUI();
    playerInfo->PlaySlidInAnime(-beyondScreen);
    enemyInfo->PlaySlidInAnime(beyondScreen);
    Hear<&UIColosseumBeforeStart::BeforeBattleCountDown>(battle.OnBeforeBattleCountDownTimer);
    Hear<&UIColosseumBeforeStart::StartFinalizeUI>(battle.OnUpdateColosseumSpawnTimer);
    Hear<&UIColosseumBeforeStart::StartFinalizeUI>(battle.OnBattleResult);
}

void UIColosseumBeforeStart::BeforeBattleCountDown(std::uint32_t count)
{
    if (count == 0) return StartFinalizeUI();
    // Counts above 1 change nothing. At 1 the players slide out and the start sign appears, and at
    // 0 the battle's screen opens.
    if (count != 1) return;
    playerInfo->PlaySlidOutAnime(-beyondScreen);
    enemyInfo->PlaySlidOutAnime(beyondScreen);
    UIUtility::SetActive(systemLabel, false);
    startObject->SetActive(true);
}

void UIColosseumBeforeStart::StartFinalizeUI()
{
    // The countdown, the first spawn timer and the result can each lead here; only the first may
    // open the battle's screen.
    if (std::exchange(isFinalizing, true)) return;
    const auto type = ColosseumBattle::Get().IDAndFlag.ColosseumType();
    constexpr int colosseumMusic = 320, tutorialMusic = 321, duelMusic = 330, replayMusic = 332;
    // The type is tested before the replay, so a replay of type colosseum plays 320 and not 332.
    SoundManager::PlayBGM(type == enum_colosseum_type::colosseum  ? colosseumMusic
                          : type == enum_colosseum_type::tutorial ? tutorialMusic
                          : ColosseumBattle::IsReplay()           ? replayMusic
                                                                  : duelMusic);
    WindowManager::CreateAndOpen<&UIColosseumBattleMainOnline::Initialize>();
    // This removes the window itself, so it comes last.
    WindowManager::Delete(WindowIndex::ColosseumBeforeStart);
}

} // namespace yondel
