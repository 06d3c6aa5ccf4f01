#pragma once
#include "ui/forward.h"
#include "ui/ui_view.h"

namespace yondel {

/// How many characters the yondel houses, and has room for.
class UIYondelCapacity final : public UIView {
private:
    void OnAppear() override;
    void Refresh();

    Field<Ref<UIProgressBar>> gauge{"gauge"};
    Field<Ref<UILabel>> countLabel{"countLabel"}, capacityLabel{"capacityLabel"};
};

} // namespace yondel
