/*
 * Declares two windows that each act on one guild member, given through SetUp before the player
 * can confirm. The first changes the rank and has a part for the question and one for the result;
 * the second removes the member from the guild.
 */
#pragma once
#include "social/guild/guild_choices.h"
#include "social/guild/members/ui_guild_member_cell.h"
#include "ui/window/field_window.h"

namespace yondel {

/// Changes a member's rank, and says when the change has taken effect.
class UIGuildAuthLevelUpdateDialog final : public FieldWindow {
public:
    void SetUp(const Shared<GuildMemberInfo>& member);
    void OnClickConfirm();

private:
    void OnAppear() override;
    void ShowResult();

    Field<Ref<SceneObject>> ChangeContainer{"ChangeContainer"}, ResultContainer{"ResultContainer"};
    Field<Ref<UIGuildMemberSmallCell>> uiGuildMemberCell{"uiGuildMemberCell"};
    Field<Ref<UILabel>> ChangeResultLabel{"ChangeResultLabel"}, subMasterLabel{"AuthLevelSubMasterLabel"};
    Field<Ref<UIToggle>> rank1Toggle{"AuthLevelRank1Toggle"}, aceToggle{"AuthLevelAceToggle"},
        subMasterToggle{"AuthLevelSubMasterToggle"};
    Handlers<&UIGuildAuthLevelUpdateDialog::OnClickConfirm> handlers;
    // An id rather than the record, so that each check finds the member's current state.
    std::uint32_t accountId = 0;
    // Empty until a request is sent; ShowResult waits for the member to have this rank.
    std::optional<std::uint32_t> askedRank;
};

class UIGuildExpulsionConfirmDialog final : public FieldWindow {
public:
    void SetUp(const Shared<GuildMemberInfo>& member);
    void OnClickConfirm();

private:
    Field<Ref<UILabel>> titleLabel{"titleLabel"};
    Field<Ref<UIGuildMemberSmallCell>> uiGuildMemberCell{"uiGuildMemberCell"};
    Handlers<&UIGuildExpulsionConfirmDialog::OnClickConfirm> handlers;
    // OnClickConfirm does nothing while this is null.
    Shared<GuildMemberInfo> memberInfo;
};

} // namespace yondel
