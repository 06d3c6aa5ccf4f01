#pragma once
#include "masterdata/records.h"
#include "ui/window/window_base.h"

namespace yondel {

/// The bosses of the day and of the week.
class UIDailyBossMenu : public WindowBase {
public:
    void SetUpAreaBoss(std::uint32_t bossCode);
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
