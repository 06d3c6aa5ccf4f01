#pragma once
#include "core/yondel_behaviour.h"

#include "engine/event.h"

namespace yondel {

/// The buttons for the slot that the player has tapped. Any tap hides the panel.
class UITeamFormationButtonPanel : public YondelBehaviour {
public:
    static constexpr std::string_view MoveEvent = "move", ReplaceToListEvent = "replace", DeleteEvent = "delete",
                                      CancelEvent = "cancel";
    Event<std::string_view /*event*/, int /*index*/> OnClickedEvent;

    /// The caller has to activate the panel's object afterwards.
    void SetButtonsPositionAndIndex(Vec3 position, int newIndex);
    void Hide();

    void OnClickMove() { Report(MoveEvent); }
    void OnClickReplace() { Report(ReplaceToListEvent); }
    void OnClickDelete() { Report(DeleteEvent); }
    /// Called by a tap beside the buttons.
    void OnClick() { Report(CancelEvent); }

    void OnStart() override;

private:
    static constexpr int closed = -1;
    void Report(std::string_view event);

    Field<Ref<SceneObject>> buttons{"buttons"};
    Handlers<&UITeamFormationButtonPanel::OnClickMove, &UITeamFormationButtonPanel::OnClickReplace,
        &UITeamFormationButtonPanel::OnClickDelete, &UITeamFormationButtonPanel::OnClick>
        handlers;

    int index = closed;
};

} // namespace yondel
