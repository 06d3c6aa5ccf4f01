#pragma once
namespace yondel {

/// Registers the battle components that templates refer to by name.
void RegisterBattleComponents();

} // namespace yondel
