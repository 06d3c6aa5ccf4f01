// The part of FieldPartyModel that finds parties for the player, and players for the player's party.
#include "core/game_time.h"
#include "core/settings/game_config.h"
#include "field/objects/field_manager.h"
#include "field/objects/field_object_data.h"
#include "player/user_info_model.h"
#include "social/friends/friend_model.h"
#include "social/guild/guild_model.h"
#include "social/party/field_party_model.h"
#include "ui/dialog/notices.h"

#include <algorithm>

namespace yondel {
namespace {

using Purpose = FieldPartyPurposeType;

// Each purpose is a bit of its own, so a whole selection fits into one stored number: bits 1 and 4
// together make 5.
std::int64_t BitOf(Purpose purpose) { return static_cast<std::int64_t>(purpose); }
std::uint64_t NowInSeconds() { return GameTime::Now().time / 1000; }

/// Left out are characters controlled by the server, which look like players but have no account.
std::vector<const FieldObjectData*> OtherPlayersInSight()
{
    // The pointers are borrowed from CharacterList, so callers must use them at once and not keep
    // them.
    std::vector<const FieldObjectData*> players;
    if (!FieldManager::GetInstance()) return players;
    for (const auto& [id, object] : FieldManager::GetInstance()->CharacterList)
        if (object && object->charaData && !object->IsSelf() && object->AccountID() != 0)
            players.push_back(object.Get());
    return players;
}

} // namespace

FieldPartyModel::FieldPartyModel()
{
    // The list is rebuilt in the order of `purposes`, and stored bits that match none of them are
    // dropped.
    const std::int64_t stored = Config::GetGameConfig().FieldPartyPurposeTypeFilter;
    for (const Purpose purpose : purposes)
        if ((stored & BitOf(purpose)) != 0) SelectingTypeList.push_back(purpose);
}

bool FieldPartyModel::ExistAllPartyMembersInSameArea() const
{
    const auto near = std::ranges::count_if(
        OtherPlayersInSight(), [this](const FieldObjectData* player) { return IsInSameParty(player->AccountID()); });
    // The player is not among the others in sight, hence the 1: in a party of three, both other
    // members must be found, as 2 + 1 == 3.
    return near + 1 == GetFieldPartyMemberCount();
}

FieldPartyModel::Members FieldPartyModel::GetAreaPlayerInfoAsPartyMemberInfo() const
{
    Members found;
    for (const FieldObjectData* player : OtherPlayersInSight())
        if (!IsInSameParty(player->AccountID())) found.emplace_back(*player);
    // This is also told when there are players near but all of them are already in the party.
    if (found.empty()) Tell("DIC_FIELD_PARTY_DIALOG_SEARCH_NOTH_IN_NEAR");
    return found;
}

FieldPartyModel::Members FieldPartyModel::GetPalyerFromGuildAsPartyMemberInfo() const
{
    const GuildModel& model = GuildModel::Get();
    const GuildInfo guild = model.GuildInfo.value_or(GuildInfo());
    Members found;
    for (const auto& [id, member] : model.GuildMemberInfoDict) {
        // The guild's members include the player, who can't be invited.
        if (id == UserInfoModel::Get().AccountId || IsInSameParty(id)) continue;
        found.push_back({*member, {guild.GuildId, guild.GuildName, model.FlagID()}});
    }
    if (found.empty()) Tell("DIC_FIELD_PARTY_DIALOG_SEARCH_NOTH_IN_GUILD");
    return found;
}

FieldPartyModel::Members FieldPartyModel::GetPalyerFromFriendAsPartyMemberInfo() const
{
    const auto& friends = FriendModel::Get().FriendInfoDict();
    // Checked before the filter below, unlike in the two methods above: if every friend is already
    // in the party, the result is empty but nothing is told.
    if (friends.empty()) Tell("DIC_FIELD_PARTY_DIALOG_SEARCH_NOTH_IN_FRIEND");
    Members found;
    for (const auto& [id, info] : friends)
        if (!IsInSameParty(id)) found.emplace_back(*info);
    return found;
}

std::string FieldPartyModel::GetPurposeStringFromType(Purpose purpose)
{
    const auto found = std::ranges::find(purposes, purpose);
    if (found == std::end(purposes)) return TextOf("FIELD_PARTY_PURPOSE_STR_ALL");
    // Text keys count from 1, so purposes[2] reads the key that ends in TYPE_3.
    return TextOf("FIELD_PARTY_PURPOSE_STR_TYPE_" + std::to_string(found - purposes + 1));
}

Purpose FieldPartyModel::GetPurposeTypeFromString(std::string_view text)
{
    // Compares the displayed texts, so `text` must come from GetPurposeStringFromType. If two
    // purposes had the same text, the first would be returned.
    const auto found = std::ranges::find(purposes, text, GetPurposeStringFromType);
    return found == std::end(purposes) ? Purpose::ALL : *found;
}

bool FieldPartyModel::IsExistPartyPurpose(Purpose purpose) const
{
    // A party open to all purposes matches as soon as the player has selected any purpose. With an
    // empty selection nothing matches.
    return purpose == Purpose::ALL ? !SelectingTypeList.empty() : std::ranges::count(SelectingTypeList, purpose) > 0;
}

void FieldPartyModel::UpdateList(std::vector<Purpose> selection)
{
    SelectingTypeList = std::move(selection);
    std::int64_t bits = 0;
    for (const Purpose purpose : SelectingTypeList) bits |= BitOf(purpose);
    Config::GetGameConfig().FieldPartyPurposeTypeFilter = bits;
    // Raised last, so that listeners find the new selection in both the list and the settings.
    onPartySearchFilterChanged();
}

void FieldPartyModel::SetPartyPurposeAll() { UpdateList({std::begin(purposes), std::end(purposes)}); }

bool FieldPartyModel::IsFilterEnable() const
{
    // An empty selection is stored as 0, which differs from ALL and so counts as a filter too.
    return Config::GetGameConfig().FieldPartyPurposeTypeFilter != BitOf(Purpose::ALL);
}

int FieldPartyModel::GetPartyAnounceTimeSetting() { return Config::GetGameConfig().AutoPartyAnounceTimeType; }

bool FieldPartyModel::SetPartyAnounceTimeSetting(int level)
{
    if (level < 0 || level > 4) return false;
    Config::GetGameConfig().AutoPartyAnounceTimeType = level;
    return true;
}

std::int64_t FieldPartyModel::GetNextAnouncedTimePassed() const
{
    // The cast makes the result negative if the clock has gone back, instead of a huge unsigned
    // number. Before the first search LastAnouncedTime is 0, so the result is the whole current
    // time.
    return static_cast<std::int64_t>(NowInSeconds() - LastAnouncedTime);
}

void FieldPartyModel::RequestPartyListByAuto(std::function<void(bool)> onResult)
{
    // Set before the reply, so the interval runs from the sending and a failed search uses it up
    // too.
    LastAnouncedTime = NowInSeconds();
    SendRequestGetPartyList(party_request_count, [this, onResult](bool) {
        // The success flag is ignored; the answer depends on what fieldPartyInfoList holds when
        // the request ends.
        onResult(std::ranges::any_of(
            fieldPartyInfoList, [this](const Party& party) { return IsExistPartyPurpose(party->PartyPurposeType); }));
    });
}

} // namespace yondel
