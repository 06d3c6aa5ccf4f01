#pragma once
namespace yondel {

/// Registers the guild's windows, and its log for other features that show it.
void RegisterGuildWindows();

} // namespace yondel
