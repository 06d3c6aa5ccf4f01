#pragma once
#include "battle/formations/battle_formation_team.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

/// A team member, with the leader skill that the team would get.
class UITeamformationLeaderSelectCell : public YondelBehaviour {
public:
    void SetUp(const BattleFormationSlot& slot, std::function<void(std::uint32_t serial)> onChosen);
    void LeaderStatus(std::uint32_t leaderSerial);
    void OnTapped();

private:
    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<UILabel>> skillTitleLabel{"skillTitleLabel"}, skillDescriptionLabel{"skillDescriptionLabel"};
    Field<Ref<UISprite>> toggleFrame{"toggleFrame"};
    Field<Ref<SceneObject>> disableMonsterObj{"disableMonsterObj"}, disableObj{"disableObj"};
    Handler<&UITeamformationLeaderSelectCell::OnTapped> tap;

    std::function<void(std::uint32_t)> choose;
    std::uint32_t serial = 0; // 0 when the place is empty or its character can't lead
};

class UITeamformationLeaderSelectWindow : public FieldWindow {
public:
    /// `onConfirm` receives the serial of the chosen character, even if it is the leader already.
    void SetUp(const BattleFormationTeam& team, std::function<void(std::uint32_t serial)> onConfirm);
    void OnConfirmButton();

private:
    void Select(std::uint32_t serial);

    Field<Ref<UITable>> teamTable{"teamTable"};
    Field<Template<UITeamformationLeaderSelectCell>> formationSelectCellBase{"formationSelectCellBase"};
    Handler<&UITeamformationLeaderSelectWindow::OnConfirmButton> confirm;

    CellList<UITeamformationLeaderSelectCell> cells;
    std::function<void(std::uint32_t)> onConfirmed;
    std::uint32_t curSelectedLeaderSerial = 0;
};

} // namespace yondel
