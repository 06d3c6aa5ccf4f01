#pragma once
#include "masterdata/helpers/string_table_helper.h"

namespace yondel {

/// Translates a text that is its own key, as the captions of layouts are. Without a translation, returns the text.
inline std::string Translated(std::string_view text)
{
    std::string translation = StringTableHelper::Get(text, false);
    return translation.empty() ? std::string(text) : translation;
}

} // namespace yondel
