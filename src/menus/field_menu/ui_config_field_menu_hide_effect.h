#pragma once
#include "ui/ui_view.h"

namespace yondel {

/// Hides parts of the field menu while the player wants to see the field without them.
class UIConfigFieldMenuHideEffect final : public UIView {
    void OnAppear() override;
    void UpdateHideFieldMenu(bool hide);

    Field<std::vector<Ref<SceneObject>>> hideObjectList{"hideObjectList"};
};

} // namespace yondel
