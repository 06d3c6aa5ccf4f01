#pragma once
#include "ui/ui_view.h"

namespace yondel {

class UIOptionSettingToggleGroup;

/// The tab with the player's party settings, which take effect at once. Its rows are those of the options window.
class UIFieldPartyPartOption final : public UIView {
public:
    UIFieldPartyPartOption();

private:
    void OnAppear() override;
    void Bind(UIOptionSettingToggleGroup& group, int value, std::function<void(int)> onValueChanged);

    Field<Ref<UIOptionSettingToggleGroup>> autoAnouce{"autoAnouce"}, neverRecvPTInvite{"neverRecvPTInvite"},
        autoJoinBattle{"autoJoinBattle"};
};

} // namespace yondel
