#pragma once
#include "social/party/tabs/field_party_form.h"
#include "social/party/ui_field_party_member_info.h"
#include "ui/layout/cell_list.h"

namespace yondel {

/// The tab of the player's own party. What he edits counts once he has sent it; the party's next change undoes it.
class UIFieldPartyPartManagement final : public FieldPartyForm {
public:
    /// The leader sends his changes; any other member asks how the party stands.
    void OnClickUpdate();
    void OnClickSettingJoinBattle();
    void RequestLeaveParty();
    void RequestReMoveMember(const FieldPartyMemberInfo& member);
    void RequestChangeLeaderTo(const FieldPartyMemberInfo& member);

private:
    void OnAppear() override;
    void ActionUpdatePartyInfo(const std::shared_ptr<const FieldPartyInfo>& party);
    void ShowMember(UIFieldPartyMemberInfo& cell, const FieldPartyInfo& party, const FieldPartyMemberInfo& member);

    Field<Ref<UITable>> memberTable{"memberTable"};
    Field<Template<UIFieldPartyMemberInfo>> memberTemplate{"memberTemplate"};
    Field<Ref<UILabel>> partyMemberCountLabel{"partyMemberCountLabel"},
        partyMemberMaxCountLabel{"partyMemberMaxCountLabel"};
    Field<Ref<SceneObject>> alwaysJoinBtlMark{"alwaysJoinBtlMark"};
    Handlers<&UIFieldPartyPartManagement::OnClickUpdate, &UIFieldPartyPartManagement::OnClickSettingJoinBattle>
        handlers;
    CellList<UIFieldPartyMemberInfo> memberCellList;
    /// What the party has said of itself, to tell it from what the leader has changed.
    std::optional<std::tuple<std::string, std::uint32_t, FieldPartyPurposeType>> shown;
};

} // namespace yondel
