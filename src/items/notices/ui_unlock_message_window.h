#pragma once
#include "items/icons/ui_item_data_icon.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

/// Announces a yondel facility that has been unlocked.
class UIUnlockMessageWindow : public FieldWindow {
public:
    void Set(const YondelFacilityData& itemData, const std::string& name, const std::string& text);

private:
    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<UILabel>> nameLabel{"nameLabel"}, messageLabel{"messageLabel"}, itemDetailLabel{"itemDetailLabel"};
};

} // namespace yondel
