#pragma once
#include "net/draft.h"
#include "social/party/tabs/field_party_form.h"
#include "social/party/ui_field_party_member_info.h"
#include "ui/layout/cell_list.h"

namespace yondel {

/// The tab of the player's own party. The leader's edits stay while members join and leave, until the leader closes the
/// tab.
class UIFieldPartyPartManagement final : public FieldPartyForm {
public:
    /// Sends the leader's changes; for other members, requests the party's current state.
    void OnClickUpdate();
    void OnClickSettingJoinBattle();
    void RequestLeaveParty();
    void RequestReMoveMember(const FieldPartyMemberInfo& member);
    void RequestChangeLeaderTo(const FieldPartyMemberInfo& member);

private:
    void OnAppear() override;
    void OnEdited() override;
    void ActionUpdatePartyInfo(const std::shared_ptr<const FieldPartyInfo>& party);
    void ShowSettings();
    void ShowMember(UIFieldPartyMemberInfo& cell, const FieldPartyInfo& party, const FieldPartyMemberInfo& member);

    Field<Ref<UITable>> memberTable{"memberTable"};
    Field<Template<UIFieldPartyMemberInfo>> memberTemplate{"memberTemplate"};
    Field<Ref<UILabel>> partyMemberCountLabel{"partyMemberCountLabel"},
        partyMemberMaxCountLabel{"partyMemberMaxCountLabel"};
    Field<Ref<SceneObject>> alwaysJoinBtlMark{"alwaysJoinBtlMark"}, updateBtnObj{"updateBtnObj"},
        refreshBtnObj{"refreshBtnObj"};
    Handlers<&UIFieldPartyPartManagement::OnClickUpdate, &UIFieldPartyPartManagement::OnClickSettingJoinBattle>
        handlers;
    CellList<UIFieldPartyMemberInfo> memberCellList;
    Draft<std::tuple<std::string, std::uint32_t, FieldPartyPurposeType>> settings; // name, options, purpose
};

} // namespace yondel
