#pragma once
#include "ui/ui_view.h"

namespace yondel {

/// While the player is in no party, searches for one now and then, and shows a notice if there is one.
class UIFieldPartyAutoAnounce final : public UIView {
public:
    void TryRun();
    void StopAnounceProcess();
    void OnClickOpenPartyListForce();

private:
    void OnAppear() override;
    void OnDisappear() override { StopAnounceProcess(); }
    Routine Announce(float interval);

    Field<Ref<SceneObject>> anouceNotifyRootObj{"anouceNotifyRootObj"};
    Handlers<&UIFieldPartyAutoAnounce::OnClickOpenPartyListForce> handlers;
    Running autoAnounceRoutine;
};

} // namespace yondel
