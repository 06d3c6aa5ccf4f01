#pragma once
#include "core/common.h"
#include "masterdata/records.h"
#include "ui/forward.h"

#include "engine/date_time.h"

#include <array>

namespace yondel {

/// What the guild's windows have in common.
namespace GuildViews {

/// What a player has written, without its markup.
void ShowComment(const Ref<UILabel>& label, std::string text);
/// Hidden without a character.
void ShowLeader(const Ref<UIItemDataIcon>& icon, Row<CharacterData> leader, std::optional<std::uint32_t> level = {});
/// "25:10"
std::string HoursAndMinutes(TimeSpan left);
/// The player is told when he can't, where he is.
bool MayEnterColosseum();

struct Privilege {
    std::string_view key;
    std::uint32_t GuildPrivilegeData::* percent;
};
/// In the order in which they are listed.
extern const std::array<Privilege, 6> privileges;

} // namespace GuildViews

} // namespace yondel
