/*
 * Declares a cell that shows one player and leaves the party operations to its owner. Inviting,
 * removing, leaving and changing the leader go out through callbacks, while the profile, warp and
 * channel move are handled by the cell itself. The methods that fill it choose the visible
 * buttons, and a click passes on the member stored at that time.
 */
#pragma once
#include "core/yondel_behaviour.h"
#include "social/party/field_party_info.h"
#include "ui/forward.h"

namespace yondel {

/// A player in the lists of the party windows, with buttons for what the player can do; or an empty place. Call one of
/// the four methods below to fill it.
class UIFieldPartyMemberInfo final : public YondelBehaviour {
public:
    // Offers leaving on the player's own entry, and removal and change of leader on the others if
    // the player leads. An empty place offers adding a member.
    void ShowOfOwnParty(const FieldPartyInfo& party, const FieldPartyMemberInfo& member);
    // Needs the party just to tell whether the member is its leader; no button is shown.
    void ShowOfOtherParty(const FieldPartyInfo& party, const FieldPartyMemberInfo& member);
    void ShowCandidate(const FieldPartyMemberInfo& member);
    void SetUpDummyCellAsSelf();

    /// Callbacks that the list sets.
    using MemberAction = std::function<void(const FieldPartyMemberInfo&)>;
    // The three get the cell's stored member, so one function can serve a whole list of cells.
    MemberAction RequestActionInvite, ActionChangeLeader, ActionRemoveMember;
    std::function<void()> ActionLeaveParty;

    void OnClickMember();
    void OnClickAddMember();
    // Needs no member, since this button is shown on the player's own entry alone.
    void OnClickLeave() { SafeInvoke(ActionLeaveParty); }
    void OnClickRemoveMember() { SafeInvoke(ActionRemoveMember, memberInfo); }
    void OnClickChangeLeader() { SafeInvoke(ActionChangeLeader, memberInfo); }
    void OnClickInvite() { SafeInvoke(RequestActionInvite, memberInfo); }
    void OnClickWarp();
    void OnClickChangeChanel();

private:
    /// Shows the member without any button.
    void Show(const FieldPartyMemberInfo& member, bool isLeader);
    void UpdateGuildInfo();
    void SetUpFormation();

    Field<Ref<SceneObject>> characterCellObj{"characterCellObj"}, characterAddObj{"characterAddObj"},
        addMemberBtnObj{"addMemberBtnObj"}, leaveBtnObj{"leaveBtnObj"}, removeBtnObj{"removeBtnObj"},
        changeLeaderBtnObj{"changeLeaderBtnObj"}, inviteBtnObj{"inviteBtnObj"}, warpBtnObj{"warpBtnObj"},
        channelMoveBtnObj{"channelMoveBtnObj"}, isLeaderSprObj{"isLeaderSprObj"};
    Field<Ref<UILabel>> characterLvLabel{"characterLvLabel"}, characterNameLabel{"characterNameLabel"},
        characterGuildNameLabel{"characterGuildNameLabel"}, blockNameLabel{"blockNameLabel"};
    Field<Ref<UIIcon>> guildFlagIcon{"guildFlagIcon"};
    Field<Ref<UIItemDataIcon>> characterIcon{"characterIcon"};
    Field<Ref<SceneObject>> formationInfoRoot{"formationInfoRoot"};
    Field<Ref<UILabel>> formationNameLabel{"formationNameLabel"}, formationLevelLabel{"formationLevelLabel"};
    // The number of icons set here limits how many characters of a formation can be shown.
    Field<std::vector<Ref<UIItemDataIcon>>> formationMemberIcon{"formationMemberIcon"};
    using Cell = UIFieldPartyMemberInfo;
    Handlers<&Cell::OnClickMember, &Cell::OnClickAddMember, &Cell::OnClickLeave, &Cell::OnClickRemoveMember,
        &Cell::OnClickChangeLeader, &Cell::OnClickInvite, &Cell::OnClickWarp, &Cell::OnClickChangeChanel>
        handlers;
    // A copy of the member shown last, so the cell doesn't depend on the party object it was
    // filled from. Account id 0 marks an empty place.
    FieldPartyMemberInfo memberInfo;
};

} // namespace yondel
