#pragma once
#include "battle/formations/views/paging.h"
#include "battle/formations/views/team_summary.h"
#include "battle/formations/views/ui_team_formation_list.h"
#include "ui/window/field_window.h"

namespace yondel {

/// A team in its formation, with the formation's effects and the team's battle power.
class UITeamFormationViewCell : public YondelBehaviour, private TeamSummary {
public:
    /// If `bp` is 0, the team's battle power is computed.
    void Setup(const BattleFormationTeam& team, const std::optional<FormationHpList>& hpList, std::uint32_t bp);

protected:
    Field<Ref<UITeamFormationList>> teamFormationList{"teamFormationList"};
};

/// A team inside another window. Its slots can be tapped, and a button can open the team editor.
class UISimpleTeamFormationView : public UITeamFormationViewCell {
public:
    void Setup(const BattleFormationTeam& team, const std::optional<FormationHpList>& hpList, bool enableCellTap,
        bool enableTeamformationEdit);
    Event<int> OnClickSlotEvent;
    Field<Ref<UIButton>> formationButton{"formationButton"};
};

/// The teams of an opponent, page by page.
class UITeamFormationViewWindow : public FieldWindow, private Paging {
public:
    void Setup(const std::vector<BattleFormationTeam>& teams, const std::optional<FormationHpList>& hpList,
        const std::vector<std::uint32_t>& teamBPList);
    void SetupCharaCountLabel(bool show, std::uint32_t current, std::uint32_t total);

    void OnCreate() override { ConnectPages(*this, AtEnd::Hides); }

private:
    void OnAppear() override;

    Field<Template<UITeamFormationViewCell>> cellTemplate{"cellTemplate"};
    Field<Ref<UILabel>> enemyCharacterRemainingLabel{"enemyCharacterRemainingLabel"};

    CellList<UITeamFormationViewCell> cellList;
};

} // namespace yondel
