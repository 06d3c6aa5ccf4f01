#pragma once
#include "core/common.h"

namespace yondel {

/// Raids, their bosses and those who take part.
class RaidManager : public ManagerBase<RaidManager> {
public:
    void InitializeManager();
    void OnUpdate();
    void FinalizeManager();
};

/// The day's boss.
class DailyBossManager : public ManagerBase<DailyBossManager> {
public:
    void InitializeManager();
    void FinalizeManager();
};

/// The tower.
class TowerManager : public ManagerBase<TowerManager> {
public:
    void InitializeManager();
    void FinalizeManager();
};

/// Battles of the past.
class BattleMemoriesManager : public ManagerBase<BattleMemoriesManager> {
public:
    void InitializeManager();
};

/// What a dungeon has brought.
class DungeonResultManager : public ManagerBase<DungeonResultManager> {
public:
    void OnUpdate();
};

/// The guild's campaign.
class EnigmaManager : public ManagerBase<EnigmaManager> {
public:
    void InitializeManager();
    void FinalizeManager();
};

} // namespace yondel
