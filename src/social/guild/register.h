#pragma once
namespace yondel {

/// The guild's windows, and its log for others that show it.
void RegisterGuildWindows();

} // namespace yondel
