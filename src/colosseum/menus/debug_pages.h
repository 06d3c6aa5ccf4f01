#pragma once
#include "tools/ui_prepro_debug.h"
#include "ui/forward.h"

namespace yondel {

/// For developers: the values of the characters in a running battle.
class UIDebugColosseumMenu final : public YondelBehaviour {
public:
    void OnClickChatactersStatus();

private:
    void OnDestroy() override;

    Handlers<&UIDebugColosseumMenu::OnClickChatactersStatus> handlers;
};

/// For developers: starts a battle against any computer-controlled team.
class UIDebugNpcColosseum final : public UIDebugPageBase {
public:
    UIDebugNpcColosseum(); // defined where its widgets' classes are complete
    void OnClickStartButton();

private:
    Field<Ref<UIInput>> teamIdInput{"teamIdInput"};
    Handlers<&UIDebugNpcColosseum::OnClickStartButton> handlers;
};

} // namespace yondel
