#pragma once
#include "core/common.h"
#include "masterdata/records.h"
#include "ui/forward.h"

#include "engine/date_time.h"

#include <array>

namespace yondel {

/// Helpers that several windows of the guild share.
namespace GuildViews {

/// Shows a text written by a player, without its markup.
void ShowComment(const Ref<UILabel>& label, std::string text);
/// Hides the icon if there is no character.
void ShowLeader(const Ref<UIItemDataIcon>& icon, Row<CharacterData> leader, std::optional<std::uint32_t> level = {});
/// For example "25:10".
std::string HoursAndMinutes(TimeSpan left);
/// Whether the player can enter the colosseum from the current place. If not, tells them.
bool MayEnterColosseum();

struct Privilege {
    std::string_view key;
    std::uint32_t GuildPrivilegeData::* percent;
};
/// The privileges in the order in which windows show them.
extern const std::array<Privilege, 6> privileges;

} // namespace GuildViews

} // namespace yondel
