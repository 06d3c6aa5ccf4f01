/*
 * Holds what the detail window needs for one guild: the id asked for, the two records from the
 * reply, and the widgets that show them. Callers go through Show, which opens the window and then
 * runs Setup with the id.
 */
#pragma once
#include "protocol/social_forward.h"
#include "social/guild/guild_records.h"
#include "ui/forward.h"
#include "ui/widget/tabs.h"
#include "ui/window/field_window.h"

namespace yondel {

class GuildSummary;
class UIGuildMember;
class UIGuildPrivilege;

/// Shows any guild, as the server describes it.
class UIGuildDetailWindow final : public FieldWindow {
public:
    UIGuildDetailWindow(); // defined where its pages' classes are complete
    // OnCreate lists the toggles in this same order, so a new tab needs its place in both.
    enum class GuildDetailTabType { Info, Member, Privilege };
    /// `onOpened` can set the window to return to.
    static void Show(std::uint32_t guildId, std::function<void(WindowBase&)> onOpened = {});
    void Setup(std::uint32_t guildId);
    void OnClickApply();
    void OnCreate() override;

private:
    void OnAppear() override;
    void OnGuild(const A2C_get_guild_data_by_id& reply);
    // Reacts to the toggle, but for the members it only sends a request. ShowPage is what changes
    // the visible page.
    void ShowTab(GuildDetailTabType tab);
    void ShowPage(GuildDetailTabType tab);
    void ShowGuild();

    Field<Ref<UIToggle>> infoTab{"detailInfoTab"}, memberTab{"detailMemberTab"}, privilegeTab{"detailPrivilegeTab"};
    Field<Ref<SceneObject>> infoPage{"infoPage"};
    Field<Ref<GuildSummary>> summary{"summary"};
    Field<Ref<UILabel>> GuildMessageLabel{"GuildMessageLabel"}, joinButtonLabel{"joinButtonLabel"};
    Field<Ref<UIGuildMember>> uiGuildMember{"uiGuildMember"};
    Field<Ref<UIGuildPrivilege>> uiGuildPrivilege{"uiGuildPrivilege"};
    Field<Ref<UIButton>> joinButton{"joinButton"};
    Handlers<&UIGuildDetailWindow::OnClickApply> handlers;

    Tabs<GuildDetailTabType> tabs;
    // The guild last asked for. OnGuild ignores replies with another id.
    std::uint32_t otherGuildId = 0;
    GuildInfo guildInfo; // empty until the reply arrives
    // Reset and filled together with guildInfo, so that both describe the same guild.
    GuildSettingInfo guildSettingInfo;
};

} // namespace yondel
