#pragma once
#include "net/draft.h"
#include "protocol/social_forward.h"
#include "protocol/structs_forward.h"
#include "social/guild/guild_choices.h"
#include "ui/layout/cell_list.h"
#include "ui/ui_view.h"
#include "ui/window/field_window.h"

namespace yondel {

/// The settings and the administration of the player's guild. For a player without a guild, the form for founding one.
class UIGuildMaintenance : public UIView, GuildConditionsForm {
public:
    /// Resets everything that was typed and chosen.
    void Setup();
    void OnUpdateGuildRequestInfoDict();
    /// Raised when the page is done, so that UIGuildMaintenanceWindow closes.
    Event<> OnClickCloseAction;

    void OnUpdateNameField();
    void OnClickConfirm();
    void OnClickCancel();
    void OnClickGuildFlag();
    void OnClickRequest();
    void OnClickMember();
    void OnClickMasterChange();
    void OnClickSelfLeave();
    void OnClickDissolution();
    /// Whether the page still has to show the result of a request.
    bool IsAwaitingAnswer() const { return isCreate || isSelfLeave || isDissolving; }

private:
    void OnAppear() override;
    void ShowGuild();
    void ShowRights();
    void ChangeGuildFlag(std::uint64_t flagId);
    guild_setting_information_struct ChosenSetting() const;
    void OnCreateResult(const A2C_guild_create_result& reply);
    void OnLeaveResult(const A2C_guild_member_leave_result& reply);
    void OnDissolutionResult(const A2C_request_guild_dissolution_result& reply);

    Field<Ref<UIItemDataIcon>> masterIcon{"masterIcon"};
    Field<Ref<UILabel>> masterNameLabel{"masterNameLabel"}, fixedNameLabel{"fixedNameLabel"},
        fixedCommentLabel{"fixedCommentLabel"};
    Field<Ref<UIInput>> guildNameInput{"guildNameInput"}, guildCommentInput{"guildCommentInput"};
    Field<Ref<SceneObject>> NotMemberContainer{"NotMemberContainer"}, MainContainer{"MainContainer"},
        MemberContainer{"MemberContainer"};
    Field<Ref<UIButton>> ConfirmButton{"ConfirmButton"}, GuildFlagButton{"GuildFlagButton"},
        MemberButton{"MemberButton"}, MasterChangeButton{"MasterChangeButton"}, SecessionButton{"SecessionButton"},
        DissolutionButton{"DissolutionButton"};
    Field<Ref<UIIcon>> GuildFlagIcon{"GuildFlagIcon"};
    Field<Ref<UINumberBadgeController>> applyBadge{"ApplyNumberBadgeController"};
    using Page = UIGuildMaintenance;
    Handlers<&Page::OnUpdateNameField, &Page::OnClickConfirm, &Page::OnClickCancel, &Page::OnClickGuildFlag,
        &Page::OnClickRequest, &Page::OnClickMember, &Page::OnClickMasterChange, &Page::OnClickSelfLeave,
        &Page::OnClickDissolution>
        handlers;

    Draft<GuildSettingInfo> settings;
    std::uint64_t currentGuildFlagId = 0;
    bool isCreate = false, isSelfLeave = false, isDissolving = false; // set until the reply arrives
};

/// UIGuildMaintenance in a window of its own.
class UIGuildMaintenanceWindow final : public FieldWindow {
public:
    void Setup();
    void OnClickClose() override;

private:
    void OnAppear() override;
    Field<Ref<UIGuildMaintenance>> uiGuildMaintenance{"uiGuildMaintenance"};
};

class UIGuildFlagCell : public YondelBehaviour {
public:
    void SetUp(std::uint64_t flagId, std::function<void()> onClick);
    void OnClickFlag() { SafeInvoke(clicked); }

private:
    Field<Ref<UIIcon>> Icon{"Icon"};
    Handlers<&UIGuildFlagCell::OnClickFlag> handlers;
    std::function<void()> clicked;
};

/// Lists all flags for the player to choose one.
class UIGuildFlagWindow final : public FieldWindow {
public:
    void Setup(std::function<void(std::uint64_t flagId)> onChosen);

private:
    Field<Ref<UITable>> uiTable{"uiTable"};
    Field<Template<UIGuildFlagCell>> baseUiGuildFlagCell{"baseUiGuildFlagCell"};
    CellList<UIGuildFlagCell> cells;
};

} // namespace yondel
