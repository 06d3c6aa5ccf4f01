#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"

namespace yondel {

struct ArenaBattleCharacterInfo;

/// A guild's name beside its flag.
class UISimplePlayerGuildInfo : public YondelBehaviour {
public:
    void Setup(const std::string& name, Row<GuildFlagData> flagData);
};

/// A member of a team in the arena.
class UIArenaCharacterCell : public YondelBehaviour {
public:
    void Setup(const ArenaBattleCharacterInfo& info, bool isLeader);
};

} // namespace yondel
