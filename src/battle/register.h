#pragma once
namespace yondel {

/// Makes the components of battles that templates name known to them.
void RegisterBattleComponents();

} // namespace yondel
