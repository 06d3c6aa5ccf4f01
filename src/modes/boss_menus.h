#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// The bosses of the day and of the week.
class UIDailyBossMenu : public WindowBase {
public:
    enum class BossType { Daily, Weekly, Legendary };
    enum class BossDifficulty { Easy, Normal, Hard };
    void SetUp(BossType type, BossDifficulty difficulty, std::uint32_t legendaryBossCode);
};

class UITowerMenu : public WindowBase {
public:
    void SetUp(std::uint32_t towerEventCode);
};

class UIInstanceDungeonMenuWindow : public WindowBase {
public:
    void Setup(std::uint32_t code);
};

} // namespace yondel
