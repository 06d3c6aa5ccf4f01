#pragma once
#include <string>

namespace yondel {

/// What the modes show as a battle begins.
namespace ModeNotices {
/// A line in InstanceDungeonNotificationWindow, which opens for it.
void AddBattleFieldInfo(const std::string& line);
} // namespace ModeNotices

} // namespace yondel
