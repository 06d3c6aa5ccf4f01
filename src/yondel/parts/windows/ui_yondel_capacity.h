#pragma once
#include "ui/forward.h"
#include "ui/ui_view.h"

namespace yondel {

/// Shows how many characters live in the yondel, and how many it has room for.
class UIYondelCapacity final : public UIView {
private:
    void OnAppear() override;
    void Refresh();

    Field<Ref<UIProgressBar>> gauge{"gauge"};
    Field<Ref<UILabel>> countLabel{"countLabel"}, capacityLabel{"capacityLabel"};
};

} // namespace yondel
