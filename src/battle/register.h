#pragma once
namespace yondel {

/// Registers the battle components that templates refer to by name, and the windows for forming teams.
void RegisterBattleComponents();

} // namespace yondel
