#pragma once
#include "battle/battle_result.h"
#include "battle/results/finish_panel.h"
#include "core/yondel_behaviour.h"
#include "items/icons/ui_item_data_icon.h"
#include "modes/tower/tower_floor_windows.h"
#include "protocol/structs.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"

#include "engine/animation/clip.h"

namespace yondel {

/// The result of a battle in a special mode. It closes with its button, or by itself if the player has switched that
/// on.
class ModeFinishPanel : public FinishPanel {
public:
    void OnCloseButton() { Finish(); }

protected:
    static constexpr float autoWaitLimitTime = 3, timeoutSeconds = 20;
    /// With a `limit`, the panel closes after that many seconds in any case. With a `countdownKey`, the remaining
    /// seconds are shown.
    void Present(bool isWin, std::optional<float> limit = {}, std::string countdownKey = {});

private:
    Routine CloseInTime(std::optional<float> limit, std::string countdownKey);

    Field<Ref<SceneObject>> winTitle{"winTitle"}, loseTitle{"loseTitle"};
    Field<Ref<UILabel>> timeoutLabel{"timeoutLabel"};
    Handler<&ModeFinishPanel::OnCloseButton> closeButton;
};

class UIFinishDailyBossWindow final : public ModeFinishPanel {
public:
    void Init(const DataDailyBossBattleResult& result);

private:
    static constexpr float closeWaitTime = 10;
    Field<Ref<UILabel>> damagePointLabel{"damagePointLabel"}, maxPointLabel{"maxPointLabel"};
    Field<Ref<SceneObject>> newRecordeWindow{"newRecordeWindow"}, effectPositionObject{"effectPositionObject"};
};

class UIFinishTowerWindow final : public ModeFinishPanel {
public:
    void Init(const DataTowerBattleResult& result);

private:
    Field<Ref<UILabel>> currentScoreLabel{"currentScoreLabel"}, totalScoreLabel{"totalScoreLabel"},
        currentTimeLabel{"currentTimeLabel"}, totalTimeLabel{"totalTimeLabel"};
    Field<Ref<SceneObject>> scoreContainer{"scoreContainer"}, rewardGridLabel{"rewardGridLabel"};
    // These widgets are only shown in towers that count points.
    Field<Ref<SceneObject>> currentScoreContainer{"currentScoreContainer"}, totalScoreContainer{"totalScoreContainer"},
        totalTimeContainer{"totalTimeContainer"};
    Field<Ref<UITowerRewardGrid>> rewardGrid{"rewardGrid"};
};

class UIFinishWarBattleCharacterCell final : public YondelBehaviour {
public:
    void Set(const war_character_struct& character, bool isDead, bool isKill);

private:
    Field<Ref<SceneObject>> deadFilterObject{"deadFilterObject"}, killFilterObject{"killFilterObject"};
    Field<Ref<UIItemDataIcon>> icon{"icon"};
};

class UIFinishWarBattleWindow final : public ModeFinishPanel {
public:
    void Init(const DataWarBattleResult& result);

private:
    Field<Ref<UITable>> characterCellGrid{"characterCellGrid"};
    Field<Template<UIFinishWarBattleCharacterCell>> cellPrefab{"cellPrefab"};
    Field<Ref<UILabel>> hpDecreaseLabel{"hpDecreaseLabel"}, scoreLabel{"scoreLabel"};
    CellList<UIFinishWarBattleCharacterCell> cells;
};

class UIArenaFinishBattleWindow final : public ModeFinishPanel {
public:
    void Init(const DataArenaBattleResult& result);

private:
    Field<Ref<UILabel>> scoreEarnedLabel{"scoreEarnedLabel"}, scoreTotalLabel{"scoreTotalLabel"};
};

/// Shows the result of a battle against a raid boss, until the player taps.
class UIFinishRaidBossWindow final : public FinishPanel {
public:
    void Init(const DataRaidBattleResult& result);
    void OnClose() { Finish(); }
    std::shared_ptr<AnimationClip> WinningCameraAnimation;

private:
    Field<Ref<SceneObject>> closeMatObject{"closeMatObject"};
    Field<Ref<UILabel>> reasonLabel{"reasonLabel"};
    Handlers<&UIFinishRaidBossWindow::OnClose> handlers;
};

} // namespace yondel
