#pragma once
#include <string>

namespace yondel {

/// What the modes show as a battle begins.
namespace ModeNotices {
/// A line in InstanceDungeonNotificationWindow, which opens for it.
void AddBattleFieldInfo(const std::string& line);
/// The window WarBattleStart, for so many seconds.
void ShowWarBattleStart(float productionRemainingTime);
} // namespace ModeNotices

} // namespace yondel
