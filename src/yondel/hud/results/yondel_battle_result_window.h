/*
 * Declares a window that presents a battle's result as a series of phases with time limits. Its
 * data comes in through Setup, or through SetupSimple for the tutorial, and the members below keep
 * it for the phases that follow. The current phase and the time left are shared state, which
 * clicks can change between updates.
 */
#pragma once
#include "field/effects/effect_handle.h"
#include "masterdata/records.h"
#include "protocol/structs.h"
#include "ui/forward.h"
#include "ui/window/window_base.h"
#include "yondel/hud/results/team_member_result_info.h"

namespace yondel {

class UIYondelBattleAwardView;
class UIYondelBattleDifficultyIcon;
class UIYondelBattleResultSelfScoreView;

/// The result of a yondel battle: the outcome, the player's scores and rewards, and the awards. Afterwards it returns
/// to the room by itself.
class YondelBattleResultWindow final : public WindowBase {
public:
    YondelBattleResultWindow(); // defined where the classes of its widgets are complete
    WindowTag GetTags() const override { return WindowTag::Field; }

    void Setup(std::uint32_t gamecode, std::uint32_t selfId, std::uint32_t before_exp, std::uint32_t reward_exp,
        const std::vector<yondelbattle_award_struct>& awards,
        const std::vector<yondelbattle_team_member_result_struct>& memberscores,
        const std::vector<stack_item_struct>& rewards);
    /// Shows the result of the tutorial battle.
    void SetupSimple();

    void Close() override;
    void OnClickClose();
    // Changes only the time left and leaves the phase alone. The value is assigned, not capped, so
    // a click with 0.05 seconds left raises it to 0.1.
    void OnClickSkip() { currentTimeLeft = 0.1f; }
    void OnClickTeamResultDetail();
    void OnUpdate() override;

private:
    // The phases after None match the time limit fields below by name. If the four from
    // ResultEffect to PlayerPerformance run for their default limits, they take 5 + 10 + 3 + 10 =
    // 28 seconds.
    enum class ResultPahse { None, ResultEffect, PlayerScore, PlayerScoreResult, PlayerPerformance, SimpleFinish };
    // The text is a bare pointer that the struct does not own, so the string must outlive the
    // outcome.
    struct Outcome {
        const char* text;
        int effect, music;
    };
    static const Outcome win, lost, draw;
    const Outcome& OutcomeOf(const std::vector<yondelbattle_team_member_result_struct>& memberscores) const;
    void Begin(Row<YondelBattleGameData> game);
    void Show(const Outcome& outcome);
    void RequestChangePhase(ResultPahse next);
    void ShowButtons(bool canSkip);

    Field<Vec3> resultEffectOffset{"resultEffectOffset", Vec3(0)};
    Field<Ref<UIYondelBattleResultSelfScoreView>> selfScoreView{"selfScoreView"};
    Field<Ref<UIYondelBattleAwardView>> awardView{"awardView"};
    Field<Ref<UILabel>> returnToRoomTimeLeftLabel{"returnToRoomTimeLeftLabel"}, gameTitleLabel{"gameTitleLabel"},
        outcomeLabel{"outcomeLabel"};
    Field<Ref<UIYondelBattleDifficultyIcon>> difficultyIcon{"difficultyIcon"};
    Field<Ref<SceneObject>> skipButtonRootObj{"skipButtonRootObj"}, closeButtonRootObj{"closeButtonRootObj"};
    // Time limits for the parts of the result, in seconds.
    Field<int> effectTimeLimit{"effectTimeLimit", 5}, playerScoreTimeLimit{"playerScoreTimeLimit", 10},
        playerScoreResultTimeLimit{"playerScoreResultTimeLimit", 3},
        playerPerformanceTimeLimit{"playerPerformanceTimeLimit", 10},
        simpleFinishTimeLimit{"simpleFinishTimeLimit", 10};
    using Self = YondelBattleResultWindow;
    Handlers<&Self::OnClickClose, &Self::OnClickSkip, &Self::OnClickTeamResultDetail> handlers;
    // The back key runs the same method as the close button, so a change to OnClickClose affects
    // both.
    BackKey<&Self::OnClickClose> backKey;

    ResultPahse phase = ResultPahse::None;
    float currentTimeLeft = 0, returnToRoomTimeLeft = 0;
    EffectHandle resultEffect;
    // Null until an outcome is chosen. It does not own its target, which therefore has to outlive
    // the window, as the static outcomes above do.
    const Outcome* outcome = nullptr;
    Row<YondelBattleGameData> gameData;
    std::uint32_t before_exp = 0, reward_exp = 0;
    // Held by value, so these lists do not depend on the lifetime of the vectors that Setup
    // receives by reference.
    std::vector<yondelbattle_award_struct> awards;
    std::vector<stack_item_struct> rewards;
    yondelbattle_team_member_result_struct selfScores;
    std::vector<YondelBattleTeamMemberResultInfo> resultList;
};

} // namespace yondel
