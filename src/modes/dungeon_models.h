#pragma once
#include "core/common.h"
#include "core/shared.h"
#include "masterdata/records.h"

namespace yondel {

class CharacterInventoryInfo;

class EliteDungeonModel : public Model {
public:
    static EliteDungeonModel& Get() { return GetModel<EliteDungeonModel>(); }
    bool IsNowEliteDungeon() const;
    void OnSetupReceiver();
    void OnRemoveReceiver();
    /// None outside of one.
    Row<EliteDungeonData> CurrentEliteDungeonData() const;
    /// Gives mana to stay longer.
    void RequestUpdateExtraFieldConditon(std::uint32_t count);
    void OnInitializeAreaImmediatelyFollowing(std::uint32_t areaCode);
};

class InstanceDungeonModel : public Model {
public:
    static InstanceDungeonModel& Get() { return GetModel<InstanceDungeonModel>(); }
    bool IsNowInstanceDungeon() const;
    void OnSetupReceiver();
    void OnRemoveReceiver();
    void OnInitializeAreaImmediatelyFollowing(std::uint32_t areaCode);
    void OpenGetItemListIfAreaMoveAndNotEmpty();
    bool IsSpectateMode() const;
    void RequestInstanceDungeonExit();
    /// None outside of a dungeon with a team of its own.
    Shared<CharacterInventoryInfo> GetInstanceDungeonLeaderInfo() const;
};

} // namespace yondel
