/*
 * Two managers that share nothing but the ManagerBase pattern: one takes an area code, items and
 * times, the other has calls to initialize, finalize and request an exit.
 */
#pragma once
#include "core/common.h"
#include "masterdata/records.h"

namespace yondel {

/// What a dungeon has brought.
class DungeonResultManager : public ManagerBase<DungeonResultManager> {
public:
    void OnUpdate();
    void SetAreaCode(std::uint32_t areaCode);
    void SetItem(std::uint64_t itemCode, std::uint32_t count);
    void SetLastTime(std::uint64_t remainingSeconds, std::uint64_t limitTime);
    // Same as the overload above, but for callers that hold a StackItem instead of a code.
    void SetItem(const StackItem& item, std::uint32_t count);
};

/// The guild's campaign.
class EnigmaManager : public ManagerBase<EnigmaManager> {
public:
    void InitializeManager();
    void FinalizeManager();
    void RequestEnigmaExit();
};

} // namespace yondel
