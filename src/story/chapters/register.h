#pragma once
namespace yondel {

/// Makes the heroes' stories and the bookshelf known to templates and to the window manager.
void RegisterStoryWindows();

} // namespace yondel
