#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/layout/icon.h"

namespace yondel {

struct ArenaBattleCharacterInfo;

/// A guild's name beside its flag.
class UISimplePlayerGuildInfo : public YondelBehaviour {
public:
    UISimplePlayerGuildInfo(); // defined where its widgets' classes are complete
    void Setup(const std::string& name, Row<GuildFlagData> flagData);

private:
    Field<Ref<UIIcon>> guildFlagIcon{"guildFlagIcon"};
    Field<Ref<UILabel>> guildName{"guildName"};
};

/// A member of a team in the arena.
class UIArenaCharacterCell : public YondelBehaviour {
public:
    UIArenaCharacterCell(); // defined where its widgets' classes are complete
    void Setup(const ArenaBattleCharacterInfo& info, bool isLeader);
    void ShowCharacter(Row<CharacterData> character);

private:
    Field<Ref<UIItemDataIcon>> charaIcon{"charaIcon"};
    Field<Ref<UIElementIcon>> elementIcon{"elementIcon"};
};

} // namespace yondel
