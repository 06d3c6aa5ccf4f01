#pragma once
#include "modes/shared/ranking_list.h"
#include "modes/war/results/war_announcement.h"
#include "modes/war/ui_field_war_banner.h"
#include "protocol/structs.h"

namespace yondel {

/// The state of a round at half time, or its result.
struct WarRoundResult {
    enum class Outcome { Win, Lose, Draw };
    war_group_information_struct allyInfo, enemyInfo;
    std::uint64_t selfScore = 0;
    std::vector<war_other_player_result_struct> otherPlayer;

    /// Decided by the number of survivors, and then by the score.
    Outcome GetOutcome() const;
    /// The allies' share of all survivors.
    float AllyShare() const;
    /// The player comes first among players with the same score.
    RankingRows ScoreRanking() const;
};

class UIWarRoundResultWindow : public WarAnnouncement {
public:
    void PlayProduction(const WarRoundResult& newResult, bool isIntermediate);
    void OnClickRanking();
    void OnCLickFieldSituation();

private:
    Routine Steps();
    void ShowEnd() override;
    void ReflectBoundPosition();
    void MoveBound(float share);
    void ShowRanking(bool show);

    Field<Ref<WarGroupBanner>> allyBanner{"allyBanner"}, enemyBanner{"enemyBanner"};
    Field<Ref<UILabel>> selfScoreLabel{"selfScoreLabel"}, allyScoreLabel{"allyScoreLabel"},
        allyCharaCountLabel{"allyCharaCountLabel"}, enemyScoreLabel{"enemyScoreLabel"},
        enemyCharaCountLabel{"enemyCharaCountLabel"};
    Field<Ref<UIProgressBar>> gauge{"gauge"};
    Field<Ref<SceneObject>> gaugeBound{"gaugeBound"}, counts{"counts"}, flashEffectRoot{"flashEffectRoot"},
        messageEffectRoot{"messageEffectRoot"}, standing{"standing"}, rankingButtonObject{"rankingButtonObject"};
    Field<Ref<SceneObject>> intermediateTitle{"intermediateTitle"}, resultTitle{"resultTitle"};
    Field<Ref<UILabel>> messageLabel{"messageLabel"};
    Field<Ref<BareRankingList>> rankingWindow{"rankingWindow"};
    Field<float> gaugeWidth{"gaugeWidth", 1000.0f};
    Handlers<&UIWarRoundResultWindow::OnClickRanking, &UIWarRoundResultWindow::OnCLickFieldSituation> handlers;
    WarRoundResult result;
    bool isIntermediateMode = false;
};

} // namespace yondel
