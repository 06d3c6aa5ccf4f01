#pragma once
namespace yondel {

/// Also registers the sort buttons.
void RegisterFilterWindows();

} // namespace yondel
