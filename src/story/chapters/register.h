#pragma once
namespace yondel {

/// Registers the heroes' stories and the bookshelf for templates and the window manager.
void RegisterStoryWindows();

} // namespace yondel
