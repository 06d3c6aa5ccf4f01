#pragma once
#include "battle/battle_result.h"
#include "masterdata/arena.h"
#include "protocol/enums.h"
#include "ui/window/window_base.h"

#include "engine/animation/clip.h"

namespace yondel {

class FinishPanel;
class UIArenaFinishBattleWindow;
class UIBattleEscapeWindow;
class UIBattleLoseWindow;
class UIBattleWinWindow;
class UIFinishDailyBossWindow;
class UIFinishRaidBossWindow;
class UIFinishTowerWindow;
class UIFinishWarBattleWindow;

/// The result window of a battle. It shows one of its panels, and the caller waits until that is done.
class UIBattleFinish final : public WindowBase {
public:
    enum class FinishState { Win, Lose, Escape, EnigmaEscape, RaidBoss, DailyBoss, Tower, War, Arena };

    UIBattleFinish(); // defined where the classes of its panels are complete
    /// Asks whether the player wants to escape. `state` is Escape or EnigmaEscape.
    static void Show(FinishState state);
    void SetUp(const BattleResult& result);
    bool IsMove() const;
    bool IsWin() const { return finishStateCache == FinishState::Win || finishStateCache == FinishState::RaidBoss; }
    enum_battle_lose_response::type Response() const;
    void EffectObjectDelete();
    /// Switches the automatic mode between off, on and, once that is unlocked, fast.
    void OnAutoButtonClick();

    WindowTag GetTags() const override { return WindowTag::Battle; }
    void Close() override;

private:
    void SetUpState(FinishState state);
    FinishPanel* PanelOf(FinishState state) const;
    void UpdateAutoButtonSprite();

    Field<Ref<UIBattleWinWindow>> battleWinWindow{"battleWinWindow"};
    Field<Ref<UIBattleLoseWindow>> battleLoseWindow{"battleLoseWindow"};
    Field<Ref<UIBattleEscapeWindow>> battleEscapeWindow{"battleEscapeWindow"};
    Field<Ref<UIFinishRaidBossWindow>> battleRaidBossWindow{"battleRaidBossWindow"};
    Field<Ref<UIFinishDailyBossWindow>> finishDailyBossWindow{"finishDailyBossWindow"};
    Field<Ref<UIFinishTowerWindow>> finishTowerWindow{"finishTowerWindow"};
    Field<Ref<UIFinishWarBattleWindow>> finishWarBattleWindow{"finishWarBattleWindow"};
    Field<Ref<UIArenaFinishBattleWindow>> finishArenaBattleWindow{"finishArenaBattleWindow"};
    Field<Ref<SceneObject>> autoButton{"autoButton"}, autoButtonEnabledSprite{"autoButtonEnabledSprite"},
        autoButtonDisabledSprite{"autoButtonDisabledSprite"}, autoButtonSpeedSprite{"autoButtonSpeedSprite"};
    Field<std::shared_ptr<AnimationClip>> winningCameraAnimation{"winningCameraAnimation"},
        monsterJoinCameraAnimation{"monsterJoinCameraAnimation"};
    Handlers<&UIBattleFinish::OnAutoButtonClick> handlers;
    FinishState finishStateCache = FinishState::Escape;
};

} // namespace yondel
