#pragma once
#include "tools/ui_prepro_debug.h"
#include "ui/forward.h"

namespace yondel {

/// The developers' page for what has no page of its own.
class UIDebugOthers final : public UIDebugPageBase {
public:
    void OnOpen() override;
    /// Shows a day of an event's bonus.
    void OnClickPlayEventBonus();

private:
    Field<Ref<UIInput>> EventBonusCodeInput{"EventBonusCodeInput"}, EventBonusArrivalInput{"EventBonusArrivalInput"};
    Handlers<&UIDebugOthers::OnClickPlayEventBonus> handlers;
    // Buttons of the page that have no effect yet.
    void NoEffect() {}
    Handler<&UIDebugOthers::NoEffect> loginBonusReset{"OnClickLoginBonusReset"}, logAllFog{"OnClickLogAllFogInfo"},
        resetReminders{"OnClickResetContentReminders"}, autoSearchTime{"OnClickAutoSearchTimeChenge"};
};

} // namespace yondel
