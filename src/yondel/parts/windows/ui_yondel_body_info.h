#pragma once
#include "ui/window/field_window.h"
#include "yondel/parts/windows/item_sheet.h"

namespace yondel {

/// Shows the yondel's values and, on request, what each part contributes.
class UIYondelBodyInfo final : public FieldWindow, ItemSheet {
public:
    void Set(
        Row<YondelTableData> body, Row<YondelLevelTableData> level, const std::vector<Row<YondelPartsData>>& parts);
    /// Toggles the contributions of the parts.
    void ShowDetailParam();

private:
    Handlers<&UIYondelBodyInfo::ShowDetailParam> handlers;
    YondelStats totals, details;
    bool showsDetails = false;
};

} // namespace yondel
