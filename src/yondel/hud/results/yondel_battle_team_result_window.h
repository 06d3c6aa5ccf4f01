#pragma once
#include "ui/layout/cell_list.h"
#include "ui/window/window_base.h"
#include "yondel/hud/results/team_member_result_info.h"
#include "yondel/lobby/player_badge.h"

namespace yondel {

class UIYondelBattleDifficultyIcon;

/// The results of one player, and during the battle the player's current state.
class UIYondelBattleTeamResultMemberCell final : public YondelBattlePlayerCell {
public:
    UIYondelBattleTeamResultMemberCell(); // defined where the classes of its widgets are complete
    void Setup(const YondelBattleTeamMemberResultInfo& info);

private:
    void ShowStatus(const yondelbattle_player_struct& player);

    Field<Ref<UILabel>> killLabel{"killLabel"}, deathLabel{"deathLabel"}, surppotLabel{"surppotLabel"},
        objLabel{"objLabel"}, scoreLabel{"scoreLabel"}, statusLabel{"statusLabel"};
    Field<Color> statusLabelDeadColor{"statusLabelDeadColor", Color{1, 0.4f, 0.4f, 1}};
};

/// The players of one team, or of all teams.
class YondelBattleTeamResultMemberList final : public YondelBehaviour {
public:
    YondelBattleTeamResultMemberList(); // defined where the classes of its widgets are complete
    void Setup(const std::vector<const YondelBattleTeamMemberResultInfo*>& infoList, bool isInterval);

private:
    Field<Ref<SceneObject>> intervalTags{"intervalTags"}, resultTags{"resultTags"};
    Field<Ref<UITable>> table{"table"};
    Field<Template<UIYondelBattleTeamResultMemberCell>> intervalCellTemplate{"intervalCellTemplate"},
        resultCellTemplate{"resultCellTemplate"};
    CellList<UIYondelBattleTeamResultMemberCell> displayingCells;
};

/// Lists all players of a battle by team, during and after the battle.
class YondelBattleTeamResultWindow final : public WindowBase {
public:
    using InfoList = std::vector<YondelBattleTeamMemberResultInfo>;
    YondelBattleTeamResultWindow(); // defined where the classes of its widgets are complete
    WindowTag GetTags() const override { return WindowTag::Field; }

    /// Asks the battle server for the current results and shows them.
    void RequestOpen(bool isInterval);
    void SetupAsInterval(const InfoList& infoList) { Setup(infoList, true); }
    void SetupAsResult(const InfoList& infoList) { Setup(infoList, false); }
    void OnClickClose() { Close(); }

private:
    void Setup(const InfoList& infoList, bool isInterval);

    Field<Ref<UILabel>> gameTitlelabel{"gameTitlelabel"};
    Field<Ref<UIYondelBattleDifficultyIcon>> difficultyIcon{"difficultyIcon"};
    Field<Ref<YondelBattleTeamResultMemberList>> allyMemberList{"allyMemberList"}, enemyMemberList{"enemyMemberList"},
        singleMemberList{"singleMemberList"};
    Handlers<&YondelBattleTeamResultWindow::OnClickClose> handlers;
    BackKey<&YondelBattleTeamResultWindow::OnClickClose> backKey;
};

} // namespace yondel
