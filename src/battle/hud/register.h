#pragma once
namespace yondel {

/// Registers the battle's screen and the windows of its result.
void RegisterBattleScreen();

} // namespace yondel
