/*
 * Display helpers for the guild's windows: they fill labels and leader icons, format a remaining
 * time and check whether the colosseum can be entered. They keep no state of their own, and the
 * table of privileges at the end is constant.
 */
#include "social/guild/guild_views.h"

#include "core/ui_utility.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/own_player.h"
#include "items/icons/ui_item_data_icon.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"

namespace yondel {

void GuildViews::ShowComment(const Ref<UILabel>& label, std::string text)
{
    // Markup goes off before the text is set, so that tags typed by a player aren't interpreted.
    label->SetMarkup(false);
    label->SetText(std::move(text));
}

void GuildViews::ShowLeader(
    const Ref<UIItemDataIcon>& icon, Row<CharacterData> leader, std::optional<std::uint32_t> level)
{
    UIUtility::SetActive(icon, bool(leader));
    if (!leader) return;
    icon->Show(leader, {.level = level});
    icon->ShowCollider(false);
}

std::string GuildViews::HoursAndMinutes(TimeSpan left)
{
    // Days are folded into the hours, and seconds are dropped: 59 seconds give "00:00".
    return Format("{0:D2}:{1:D2}", left.Days() * 24 + left.Hours(), left.Minutes());
}

bool GuildViews::MayEnterColosseum()
{
    auto* self = OwnPlayer();
    // Without a player object there is nothing to object to, so entry is allowed and no message
    // appears.
    if (!self || self->CanPlayColosseum()) return true;
    Tell("DIC_COLOSSEUM_CAN_NOT_START");
    return false;
}

// Each entry pairs a text key with a pointer to a member, so a window can loop over the table and
// read the percentage from any GuildPrivilegeData row.
const std::array<GuildViews::Privilege, 6> GuildViews::privileges = {{
    {"DIC_GUILD_LEVELUP_PRVILEGE_MANA", &GuildPrivilegeData::mana},
    {"DIC_GUILD_LEVELUP_PRVILEGE_EQUIP", &GuildPrivilegeData::equipEnhancement},
    {"DIC_GUILD_LEVELUP_PRVILEGE_CHARACTER", &GuildPrivilegeData::levelUp},
    {"DIC_GUILD_LEVELUP_PRVILEGE_SKILL", &GuildPrivilegeData::skillLevelUp},
    {"DIC_GUILD_LEVELUP_PRVILEGE_EVOLUTION", &GuildPrivilegeData::evolution},
    {"DIC_GUILD_LEVELUP_PRVILEGE_LIMITBREAK", &GuildPrivilegeData::limitbreak},
}};

} // namespace yondel
