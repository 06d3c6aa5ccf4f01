#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "ui/forward.h"

// Shared by the windows that open before a battle of the arena or a war.
namespace yondel {

class CharacterWindow;
class WindowBase;

/// An effect that strengthens or weakens one side.
class UIWarBattleConfirmationBuffCell : public YondelBehaviour {
public:
    UIWarBattleConfirmationBuffCell(); // defined where the classes of its widgets are complete
    /// Without a skill, the cell is hidden.
    void Setup(Row<PassiveSkillData> skillData, bool isBuff);

private:
    Field<Ref<UILabel>> effectParamLabel{"effectParamLabel"};
    Field<Ref<UIIcon>> icon{"icon"};
    Field<Ref<SceneObject>> arrowUp{"arrowUp"}, arrowDown{"arrowDown"};
};

/// Closes the window while the team editor is open, and opens it again afterwards.
void LeaveForTeamEditor(
    WindowBase& window, std::function<void(CharacterWindow&)> showTeam, std::function<void()> onReturn);

} // namespace yondel
