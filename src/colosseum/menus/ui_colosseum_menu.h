#pragma once
#include "colosseum/menus/menu_type.h"
#include "ui/window/field_window.h"

#include "engine/log.h"

namespace yondel {

class UIColosseumMenu final : public FieldWindow {
public:
    void InitOpen(ColosseumMenuType) { NOT_BUILT_YET(); }
    void UpdatePointDisplay(ColosseumMenuType) { NOT_BUILT_YET(); }
    ColosseumMenuType MenuTypeData{};
};

} // namespace yondel
