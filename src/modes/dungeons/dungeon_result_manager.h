#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "ui/forward.h"

namespace yondel {

/// Collects what the player finds in a dungeon of experience, gold or treasure, and shows it after the player has left.
class DungeonResultManager : public ManagerBase<DungeonResultManager> {
public:
    void SetAreaCode(std::uint32_t areaCode);
    void SetItem(std::uint64_t itemCode, std::uint32_t count);
    void SetItem(const StackItem& item, std::uint32_t count) { SetItem(item.id, count); }
    /// The server can send several time limits; the one with the most time left is kept.
    void SetLastTime(std::uint64_t remainingSeconds, std::uint64_t limit);
    void OnUpdate();

private:
    using Type = WorldAreaData::DungenType;
    enum class State { Idle, Record, Result };
    void ShowResult() const;

    State state = State::Idle;
    Type dungeonType = Type::None, resultType = Type::None;
    std::uint64_t lastTime = 0; // seconds
    std::uint64_t limitTime = 0;
    std::vector<std::pair<std::uint64_t, std::uint32_t>> getItemLists;
};

/// Disables buttons in an area that has a time limit.
class UIBonusDungeonDisableUI : public YondelBehaviour {
    void OnStart() override;
    Field<std::vector<Ref<UIButton>>> disabledButtons{"disabledButtons"};
};

} // namespace yondel
