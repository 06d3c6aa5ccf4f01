#pragma once
namespace yondel {

/// With the sort buttons.
void RegisterFilterWindows();

} // namespace yondel
