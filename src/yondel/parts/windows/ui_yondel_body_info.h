#pragma once
#include "ui/window/field_window.h"
#include "yondel/parts/windows/item_sheet.h"

namespace yondel {

/// How strong the yondel is, and on request what each of its parts adds.
class UIYondelBodyInfo final : public FieldWindow, ItemSheet {
public:
    void Set(
        Row<YondelTableData> body, Row<YondelLevelTableData> level, const std::vector<Row<YondelPartsData>>& parts);
    /// On and off.
    void ShowDetailParam();

private:
    Handlers<&UIYondelBodyInfo::ShowDetailParam> handlers;
    YondelStats totals, details;
    bool showsDetails = false;
};

} // namespace yondel
