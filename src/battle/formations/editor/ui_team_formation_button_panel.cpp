#include "battle/formations/editor/ui_team_formation_button_panel.h"

namespace yondel {

void UITeamFormationButtonPanel::OnStart()
{
    // The panel may have been opened already before OnStart runs.
    if (index == closed) Hide();
}

void UITeamFormationButtonPanel::SetButtonsPositionAndIndex(Vec3 position, int newIndex)
{
    buttons->transform.SetLocalPosition(position);
    index = newIndex;
}

void UITeamFormationButtonPanel::Hide()
{
    index = closed;
    object.SetActive(false);
}

void UITeamFormationButtonPanel::Report(std::string_view event)
{
    OnClickedEvent(event, index);
    Hide();
}

} // namespace yondel
