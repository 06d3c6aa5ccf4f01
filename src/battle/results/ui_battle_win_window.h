#pragma once
#include "battle/battle_result.h"
#include "battle/results/finish_panel.h"
#include "battle/results/inspiration_notification.h"
#include "battle/results/victory_stage.h"
#include "protocol/structs.h"
#include "resources/resources_manager.h"
#include "resources/window_index.h"

#include "engine/animation/clip.h"

namespace yondel {

class ResultStage;
class UIBattleResultMonsterJoinWindow;

/// The result of a won battle, in stages: victory pose, experience and gold, items, levels, and a monster that wants to
/// join.
class UIBattleWinWindow final : public FinishPanel {
public:
    static constexpr std::uint32_t joinMonsterObjectId = 0x80000060;

    void Init(const DataResultWin& result);
    void StopCameraAnimation() const;
    /// Hides the confirm buttons in the fast mode, which doesn't need them.
    void SwitchConfirmButtonActive() const;
    std::shared_ptr<AnimationClip> WinningCameraAnimation, MonsterJoinCameraAnimation;

private:
    void OnDisappear() override;
    Routine CoWinResultStart(DataResultWin result, VictoryStage::Party party);
    Routine ShowSpoils(DataResultWin result);
    /// The stage lives until DeleteStages. None when it can't be loaded.
    template <class T> RoutineOf<Ref<T>> MakeStage(ResourceID id);
    /// Waits until the player or the automatic mode closes the stage. The automatic mode's time starts when `isReady`
    /// holds.
    Routine AwaitStage(Ref<ResultStage> stage, std::function<bool()> isReady = [] { return true; });
    void DeleteStages();
    Routine RunJoinStage(characterinformation_struct monster, VictoryStage::Party party);
    Routine AwaitJoinAnswer(Ref<UIBattleResultMonsterJoinWindow> window, bool isAutopilot);

    Field<Ref<SceneObject>> banner{"banner"}, backWindow{"backWindow"}, guiFrontRoot{"guiFrontRoot"};
    Field<Ref<UIBattleResultInspirationNotification>> inspirationNotification{"inspirationNotification"};
    std::vector<Ref<SceneObject>> stages;
};

} // namespace yondel
