#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "ui/forward.h"

// What the windows before a battle in the arena and in a war have alike.
namespace yondel {

class CharacterWindow;
class WindowBase;

/// An effect that strengthens or weakens one side.
class UIWarBattleConfirmationBuffCell : public YondelBehaviour {
public:
    UIWarBattleConfirmationBuffCell(); // where the classes of its widgets are known
    /// Without a skill it is hidden.
    void Setup(Row<PassiveSkillData> skillData, bool isBuff);

private:
    Field<Ref<UILabel>> effectParamLabel{"effectParamLabel"};
    Field<Ref<UIIcon>> icon{"icon"};
    Field<Ref<SceneObject>> arrowUp{"arrowUp"}, arrowDown{"arrowDown"};
};

/// The window makes way for the team editor, and comes back when that closes.
void LeaveForTeamEditor(
    WindowBase& window, std::function<void(CharacterWindow&)> showTeam, std::function<void()> onReturn);

} // namespace yondel
