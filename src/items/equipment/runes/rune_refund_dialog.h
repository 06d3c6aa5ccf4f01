#pragma once
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

/// Base of the questions before runes are removed: says what percentage of the runes the player gets back.
class RuneRefundDialog : public FieldWindow {
public:
    void Open() override;
    void Close() override;

protected:
    void ShowRefund(bool hasRunes);

private:
    using Objects = std::vector<Ref<SceneObject>>;
    Field<Ref<UILabel>> redemptionRuneLabel{"redemptionRuneLabel"};
    Field<Objects> displayObjectsOnAllRedemption{"displayObjectsOnAllRedemption"},
        displayObjectsOnSomeRedemption{"displayObjectsOnSomeRedemption"},
        displayObjectsOnNoRune{"displayObjectsOnNoRune"};
};

} // namespace yondel
