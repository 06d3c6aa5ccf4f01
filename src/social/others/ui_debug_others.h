#pragma once
#include "tools/ui_prepro_debug.h"
#include "ui/forward.h"

namespace yondel {

/// The developers' page for features without a page of their own.
class UIDebugOthers final : public UIDebugPageBase {
public:
    void OnOpen() override;
    /// Shows one day of a login bonus.
    void OnClickPlayEventBonus();

private:
    Field<Ref<UIInput>> EventBonusCodeInput{"EventBonusCodeInput"}, EventBonusArrivalInput{"EventBonusArrivalInput"};
    Handlers<&UIDebugOthers::OnClickPlayEventBonus> handlers;
    // For buttons that aren't implemented.
    void NoEffect() {}
    Handler<&UIDebugOthers::NoEffect> loginBonusReset{"OnClickLoginBonusReset"}, logAllFog{"OnClickLogAllFogInfo"},
        resetReminders{"OnClickResetContentReminders"}, autoSearchTime{"OnClickAutoSearchTimeChenge"};
};

} // namespace yondel
