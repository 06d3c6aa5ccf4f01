#pragma once
#include "core/yondel_behaviour.h"
#include "protocol/structs.h"
#include "ui/forward.h"

#include "engine/object_template.h"

namespace yondel {

/// One kind of achievement, with its score.
class UIYondelBattleSelfScoreListCell final : public YondelBehaviour {
public:
    UIYondelBattleSelfScoreListCell(); // defined where the classes of its widgets are complete
    void Setup(const yondelbattle_personalscore_struct& info);

private:
    Field<Ref<UILabel>> scoreNameLabel{"scoreNameLabel"}, scoreCountlabel{"scoreCountlabel"},
        scoreTotalLabel{"scoreTotalLabel"};
};

/// Counts up the player's scores, and the experience gained by them.
class UIYondelBattleResultSelfScoreView final : public YondelBehaviour {
public:
    UIYondelBattleResultSelfScoreView(); // defined where the classes of its widgets are complete
    void StartScoreView(
        std::uint64_t before_exp, std::uint64_t reward_exp, const yondelbattle_team_member_result_struct& self_result);
    /// Shows everything that is left at once.
    void RequestSkip() { isInSkip = true; }
    void OnDisable() override { DeleteAll(); }

private:
    Routine ShowSelfScore(
        std::vector<yondelbattle_personalscore_struct> scores, std::uint64_t experience, std::uint64_t won);
    void ShowExperience(std::uint64_t experience);
    void DeleteAll();

    Field<Template<UIYondelBattleSelfScoreListCell>> cellTemplate{"cellTemplate"};
    Field<Ref<UITable>> cellGrid{"cellGrid"};
    Field<Ref<SceneObject>> cellComingRoot{"cellComingRoot"}, expRootObj{"expRootObj"};
    Field<Ref<UILabel>> battleScoreTotalLabel{"battleScoreTotalLabel"}, playerExpTotalLabel{"playerExpTotalLabel"},
        playerNowLvLabel{"playerNowLvLabel"}, nextLvLeftLabel{"nextLvLeftLabel"};
    Field<Ref<UIProgressBar>> expProgressBar{"expProgressBar"};
    std::vector<Ref<UIYondelBattleSelfScoreListCell>> displayingCell;
    Running selfPlayerScoreShowRoutine;
    bool isInSkip = false;
};

} // namespace yondel
