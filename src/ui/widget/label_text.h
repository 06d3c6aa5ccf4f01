#pragma once
#include "core/widget_utility.h"
#include "masterdata/helpers/string_table_helper.h"

namespace yondel {

/// Sets a label's text from the string table. Does nothing if there is no label.
///     SetTextKey(countLabel, "DIC_FRIEND_COUNT", count, limit);
template <class... A>
void SetTextKey(const engine::Ref<engine::UILabel>& label, std::string_view key, const A&... values)
{
    UIUtility::SetLabelText(label, TextOf(key, values...));
}

} // namespace yondel
