#pragma once
namespace yondel {

/// The screen of a battle, and the windows of its end.
void RegisterBattleScreen();

} // namespace yondel
