/*
 * Declares a page whose buttons reach their methods through a Handlers list, while OnUpdate
 * refreshes the raid labels. The displayed result and the test object are the state it keeps
 * between clicks.
 */
#pragma once
#include "protocol/enums.h"
#include "tools/ui_prepro_debug.h"
#include "ui/forward.h"

namespace yondel {

/// The developers' page for raids.
class UIDebugRaid final : public UIDebugPageBase {
public:
    void OnOpen() override;
    void OnClick() { WindowBase::CloseWnd(parent); }
    void OnRaidBattleClick();
    void OnRaidNextPhase();
    void OnResultChange();
    void OnTestCreateEniguma();
    void OnDeleteObj();
    /// The result that the page shows. No battle uses it.
    enum_raid_phase_status::type ResultStatus = enum_raid_phase_status::destroy;

private:
    void OnUpdate() override;
    // Sets ResultStatus and its label together; writing the public field directly would leave the
    // label behind.
    void ShowResult(enum_raid_phase_status::type result);
    void OnRaidEventStartClick() {} // not implemented

    // OnOpen fills these inputs, and OnTestCreateEniguma reads the animation from the last one.
    Field<Ref<UIInput>> weatherCodeInput{"weatherCodeInput"}, weatherTypeInput{"weatherTypeInput"},
        enigmaActionCodeInput{"enigmaActionCodeInput"};
    Field<Ref<UILabel>> raidEventIdLabel{"raidEventIdLabel"}, raidNowPhaseLabel{"raidNowPhaseLabel"},
        raidNextPhaseCountLabel{"raidNextPhaseCountLabel"}, raidResultChangeLabel{"raidResultChangeLabel"};
    Handlers<&UIDebugRaid::OnClick, &UIDebugRaid::OnRaidEventStartClick, &UIDebugRaid::OnRaidBattleClick,
        &UIDebugRaid::OnRaidNextPhase, &UIDebugRaid::OnResultChange, &UIDebugRaid::OnTestCreateEniguma,
        &UIDebugRaid::OnDeleteObj>
        handlers;
    // Null while there is no test object. OnTestCreateEniguma sets it, and OnDeleteObj clears it.
    Ref<SceneObject> enigmaObj;
};

} // namespace yondel
