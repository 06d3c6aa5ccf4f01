/*
 * Builds the view of each member of a legendary boss party and judges whether the party may go on.
 * The constructor works in layers: first the field party or the player, then the team in the
 * message, which wins. CheckChallenge and the duplicate checks only read the finished entries and
 * rely on the flags and teams set there.
 */
#include "modes/bosses/legendary/legendary_party.h"

#include "battle/formations/battle_formation_model.h"
#include "characters/character_inventory_info.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/own_player.h"
#include "masterdata/helpers/character_table_helper.h"
#include "modes/shared/ranking_row.h"
#include "player/user_info_model.h"
#include "social/party/field_party_model.h"

namespace yondel {

LegendaryBossDisplayFormationInfo::LegendaryBossDisplayFormationInfo(const legendaryboss_team_member_struct& member)
    : Status(static_cast<LegendaryBossReadyStatus>(member.status)), AccountId(member.accountid)
{
    if (FieldPartyModel::Get().isJoiningParty())
        TakeFromParty();
    else
        TakeFromPlayer();
    // Has to come last, because SetTeam replaces the team taken above. With a formation code of 0
    // the team from the party or the player stays.
    if (member.formation.formation_code != 0) SetTeam(member.formation.formation_code, member.formation.characters);
}

void LegendaryBossDisplayFormationInfo::TakeFromParty()
{
    const FieldPartyInfo& party = *FieldPartyModel::Get().fieldPartyInfo;
    // Both flags are set before the lookup, so they hold even for an account missing from the
    // member list. Such an entry has no name, and no team unless the message brings one.
    IsSelf = AccountId == UserInfoModel::Get().AccountId;
    IsPartyLeader = AccountId == party.LeaderId;
    const auto known = std::ranges::find(party.PartyMemberList, AccountId, &FieldPartyMemberInfo::AccountId);
    if (known == party.PartyMemberList.end()) return;
    PlayerName = known->Name;
    GuildDisplayInfo = known->guildInfo.value_or(guild_display_information_struct{});
    FieldCharacterInfo = {known->GetMemberAsCharacter(), known->Level};
    SetTeam(known->FormationCode, known->PartyCharacters);
}

void LegendaryBossDisplayFormationInfo::TakeFromPlayer()
{
    // Without a party one entry is both self and leader, so CheckChallenge finds both. The account
    // in the message is overwritten.
    IsSelf = IsPartyLeader = true;
    AccountId = UserInfoModel::Get().AccountId;
    PlayerName = UserInfoModel::Get().Name;
    GuildDisplayInfo = OwnGuildDisplay();
    if (auto* self = OwnPlayer())
        FieldCharacterInfo = {self->charaData, self->CurrentPlayerInfo().displayinfo.account_level};
    const BattleFormationTeam* team = BattleFormationModel::Get().GetActiveFormationTeam();
    if (!team) return;
    FormationCode = team->FormationCode;
    for (const BattleFormationSlot& slot : team->FormationSlots) {
        const auto own = slot.InventoryInfo();
        PartyCharaterInfos.push_back({slot.CharacterData(), own ? own->Level : 1});
    }
}

void LegendaryBossDisplayFormationInfo::SetTeam(
    std::uint64_t formationCode, const std::vector<field_party_character_struct>& characters)
{
    FormationCode = formationCode;
    PartyCharaterInfos.clear();
    for (const auto& character : characters)
        PartyCharaterInfos.push_back({CharacterTableHelper::GetCharacterData(character.code), character.level});
}

WindowShouldCloseType CheckChallenge(const LegendaryParty& party)
{
    using enum LegendaryBossReadyStatus;
    const auto leader = std::ranges::find_if(party, &LegendaryBossDisplayFormationInfo::IsPartyLeader);
    const auto self = std::ranges::find_if(party, &LegendaryBossDisplayFormationInfo::IsSelf);
    const auto prepares = [&](auto one) {
        return one != party.end() && (one->Status == Ready || one->Status == ReadyWait);
    };
    // An empty party, or one without leader or self, fails here too. With the leader at ReadyWait
    // and self at Blank the result is IsLocked; with another member leading at NoJoinarea it is
    // LeaderNoJoinArea.
    if (prepares(leader) && prepares(self)) return WindowShouldCloseType::None;
    const bool isAway = leader != party.end() && leader != self && leader->Status == NoJoinarea;
    return isAway ? WindowShouldCloseType::LeaderNoJoinArea : WindowShouldCloseType::IsLocked;
}

bool IsUsedTwice(const LegendaryParty& party, Row<CharacterData> character)
{
    int uses = 0;
    // The slot that holds the character is counted as well, hence the test for more than one. An
    // empty character matches nothing, so empty slots are no duplicates.
    for (const auto& member : party)
        for (const auto& other : member.PartyCharaterInfos)
            uses += character && other.CharacterData &&
                    other.CharacterData->baseCharacterCode == character->baseCharacterCode;
    return uses > 1;
}

bool HasDuplicate(const LegendaryParty& party)
{
    for (const auto& member : party)
        for (const auto& one : member.PartyCharaterInfos)
            if (IsUsedTwice(party, one.CharacterData)) return true;
    return false;
}

} // namespace yondel
