/*
 * Fills one cell with a party member, a candidate or an empty place, and carries out the clicks on
 * it. The public methods all go through Show, which stores the member, hides the buttons and draws
 * the texts and icons; afterwards ShowOfOwnParty and ShowCandidate switch on the buttons that
 * apply. The click methods work from the stored member, so they act on whoever was shown last. An
 * account id of 0 stands for an empty place throughout.
 */
#include "social/party/ui_field_party_member_info.h"

#include "battle/formations/battle_formation_model.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/own_player.h"
#include "items/icons/ui_item_data_icon.h"
#include "masterdata/database_asset.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/world_table_helper.h"
#include "menus/maps/warp/ui_yondel_warp_window.h"
#include "menus/maps/warp/warp_point_model.h"
#include "modes/shared/guild_flag.h"
#include "modes/shared/ranking_list.h"
#include "modes/shared/ranking_row.h"
#include "player/user_info_model.h"
#include "social/chat/channels/channel_model.h"
#include "social/party/field_party_model.h"
#include "social/party/ui_field_party_window.h"
#include "social/profile/ui_user_information.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"

namespace yondel {
namespace {

using UIUtility::SetActive;
using UIUtility::SetLabelText;

bool IsOnOtherChannel(const FieldPartyMemberInfo& member)
{
    const auto& channels = ChannelModel::Get().ChannelList;
    const auto own = std::ranges::find_if(channels, &ChannelInfo::IsSelf);
    // If the list has no channel marked as the player's own, there is nothing to compare with, and
    // the answer is false.
    return own != channels.end() && own->instanceId != member.JoinedServerInstanceId;
}

// Builds a member entry for the player, for use without a party. If there is no player object, the
// entry still gets its guild, name, account and place, but no characters from the object. The
// assignments must follow the construction from the object, which would overwrite them.
FieldPartyMemberInfo PlayerAsMember()
{
    auto* self = OwnPlayer();
    FieldPartyMemberInfo member;
    if (self) {
        member = FieldPartyMemberInfo(*self);
        member.Level = self->CurrentPlayerInfo().displayinfo.account_level;
    }
    member.SetGuild(OwnGuildDisplay());
    const UserInfoModel& user = UserInfoModel::Get();
    member.AccountId = user.AccountId;
    member.Name = user.Name;
    member.JoinAreaCode = user.MasterAreaCode;
    member.JoinBlockId = user.MasterAreaBlock;
    return member;
}

} // namespace

void UIFieldPartyMemberInfo::Show(const FieldPartyMemberInfo& member, bool isLeader)
{
    // Stored even for an empty place, so that OnClickMember finds the id 0 and doesn't open the
    // profile of the previous member.
    memberInfo = member;
    SetActive(characterCellObj, member.AccountId != 0);
    SetActive(characterAddObj, member.AccountId == 0);
    // The cell may be filled again for somebody else, so buttons of the earlier use have to go
    // before a caller switches on its own.
    UIUtility::SetActiveObjects(
        {addMemberBtnObj, leaveBtnObj, removeBtnObj, changeLeaderBtnObj, inviteBtnObj, warpBtnObj, channelMoveBtnObj},
        false);
    if (member.AccountId == 0) return;

    SetActive(isLeaderSprObj, isLeader);
    const auto character = member.GetMemberAsCharacter();
    if (character)
        characterIcon->Show(character);
    else
        characterIcon->Clear();
    characterIcon->ShowCollider(false);
    SetTextKey(characterLvLabel, "DIC_CMN_LV_FORMAT", member.Level);
    ShowPlayersName(characterNameLabel, member.Name);
    SetLabelText(blockNameLabel, member.GetBlockName());
    UpdateGuildInfo();
    SetUpFormation();
}

void UIFieldPartyMemberInfo::UpdateGuildInfo()
{
    ShowPlayersName(characterGuildNameLabel, memberInfo.GuildName());
    // Without a guild, the flag is drawn with id 0.
    ShowGuildFlag(guildFlagIcon, memberInfo.guildInfo ? memberInfo.guildInfo->flag_id : 0);
}

void UIFieldPartyMemberInfo::SetUpFormation()
{
    const auto& characters = memberInfo.PartyCharacters;
    SetActive(formationInfoRoot, !characters.empty());
    if (characters.empty()) return;
    // The formation may be missing from the database; OrEmpty stands in for it below, so the
    // characters are still shown.
    const auto formation = DatabaseAsset::GetInstance().GetBattleFormationData(memberInfo.FormationCode);
    SetLabelText(formationNameLabel, BattleFormationModel::GetBattleFormationDataName(OrEmpty(formation)));
    SetLabelText(formationLevelLabel, BattleFormationModel::GetBattleFormationDataLevel(OrEmpty(formation)));
    // The loop runs over the icons, not the characters: with 5 icons and 3 characters, icons 3 and
    // 4 are hidden, and characters beyond the last icon are left out. A code without a table row
    // hides its icon too.
    for (std::size_t i = 0; i < formationMemberIcon.size(); ++i) {
        const auto row = i < characters.size() ? CharacterTableHelper::GetCharacterData(characters[i].code) : nullptr;
        SetActive(formationMemberIcon[i], bool(row));
        if (!row) continue;
        formationMemberIcon[i]->Show(row, {.level = characters[i].level});
        formationMemberIcon[i]->ShowCollider(false);
    }
}

void UIFieldPartyMemberInfo::ShowOfOtherParty(const FieldPartyInfo& party, const FieldPartyMemberInfo& member)
{
    Show(member, member.AccountId == party.LeaderId);
}

void UIFieldPartyMemberInfo::ShowOfOwnParty(const FieldPartyInfo& party, const FieldPartyMemberInfo& member)
{
    // Has to come first, because it hides the buttons that the lines below switch on.
    ShowOfOtherParty(party, member);
    const UserInfoModel& user = UserInfoModel::Get();
    if (member.AccountId == 0) return SetActive(addMemberBtnObj, true);
    if (member.AccountId == user.AccountId) return SetActive(leaveBtnObj, true);
    UIUtility::SetActiveObjects({removeBtnObj, changeLeaderBtnObj}, FieldPartyModel::Get().IsLeader());
    // Another area calls for a warp; the same area on another channel calls for a channel move.
    // Thus at most one of the two buttons is visible, and neither if the member is in the same
    // area and channel.
    const bool isElsewhere = member.JoinAreaCode != user.MasterAreaCode;
    SetActive(warpBtnObj, isElsewhere);
    SetActive(channelMoveBtnObj, !isElsewhere && IsOnOtherChannel(member));
}

void UIFieldPartyMemberInfo::ShowCandidate(const FieldPartyMemberInfo& member)
{
    Show(member, false);
    SetActive(inviteBtnObj, true);
}

// Shown as the leader and without buttons, although the player need not be in a party.
void UIFieldPartyMemberInfo::SetUpDummyCellAsSelf() { Show(PlayerAsMember(), true); }

void UIFieldPartyMemberInfo::OnClickMember()
{
    if (memberInfo.AccountId != 0) UIUserInformation::Show(memberInfo.AccountId);
}

void UIFieldPartyMemberInfo::OnClickAddMember() { UIFieldPartyWindow::ShowTabIfOpen(UIFieldPartyWindow::Tab::Invite); }

void UIFieldPartyMemberInfo::OnClickWarp()
{
    const auto point = WarpPointTableHelper::Get(memberInfo.NearestWarpPointCode);
    // Two different refusals: here the member's warp point is not in the table; below, the search
    // found no active point and returned 0.
    if (!point) return Tell("DIC_FIELD_PARTY_DIALOG_CAN_NOT_WARP_POINT");
    const std::uint32_t nearest = WarpPointModel::Get().GetNearestActiveWarpPointId(
        point->insteadWarpPointId != 0 ? point->insteadWarpPointId : memberInfo.NearestWarpPointCode);
    if (nearest == 0) return Tell("DIC_FIELD_PARTY_DIALOG_NOT_ACTIVATE_WARP_POINT");
    UIYondelWarpWindow::OpenYondelWarpWindow(nearest);
}

void UIFieldPartyMemberInfo::OnClickChangeChanel()
{
    AskYesNo("DIC_FIELD_PARTY_DIALOG_CHANNEL_MOVE",
        [instance = memberInfo.JoinedServerInstanceId] { ChannelModel::Get().RequestChannelMove(instance); });
}

} // namespace yondel
