/*
 * Runs the form with which a player founds a guild or, as a member, changes its settings, leaves
 * it or dissolves it. Setup chooses between the two uses, ShowGuild fills in the guild's values,
 * and ShowRights locks what the player's rank doesn't allow. Requests that change the guild are
 * sent after a confirmation, and the handlers registered in OnAppear deal with the replies. Flags
 * such as isCreate and isSelfLeave remember that this page made the request. Two windows complete
 * it: one holds the form on its own, the other offers the guild flags.
 */
#include "social/guild/members/ui_guild_maintenance.h"

#include "core/settings/game_settings_helper.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/spending/awaited_change.h"
#include "masterdata/helpers/guild_table_helper.h"
#include "masterdata/helpers/ngword_table_helper.h"
#include "modes/shared/guild_flag.h"
#include "modes/shared/ranking_list.h"
#include "net/network_manager.h"
#include "player/user_info_model.h"
#include "protocol/enums.h"
#include "protocol/social.h"
#include "social/guild/guild_model.h"
#include "social/guild/guild_views.h"
#include "social/guild/members/ui_guild_member_window.h"
#include "social/guild/members/ui_guild_request_window.h"
#include "social/guild/ui_guild_window.h"
#include "ui/dialog/notices.h"
#include "ui/widget/grey_button.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

using CellType = UIGuildMemberCell::CellType;
using UIUtility::SetActive;

/// The player's record as a member; one without any rights until the server has sent it.
GuildMemberInfo OwnMember()
{
    const auto self = GuildModel::Get().SelfGuildMemberInfo();
    return self ? *self : GuildMemberInfo();
}

// Each of these functions returns whether the player has a right, and tells them if they don't.
bool MayMaintain()
{
    // Without a guild anyone may go on, because the same form then founds one.
    const bool may = !GuildModel::Get().IsBelongingGuild() || OwnMember().IsMaintainer();
    if (!may) Tell("DIC_GUILD_DIALOG_ONLY_MASTER_AND_SUBMASTER");
    return may;
}

bool MayRule()
{
    const bool may = OwnMember().IsMaster();
    if (!may) Tell("DIC_GUILD_DIALOG_ONLY_MASTER");
    return may;
}

void ShowInfoTab() { UIGuildWindow::ToggleTo(UIGuildWindow::GuildTabType::Info); }

} // namespace

void UIGuildMaintenance::OnAppear()
{
    // A reply that came while the page was hidden was missed, but the membership shows its result.
    if (GuildModel::Get().IsBelongingGuild())
        isCreate = false;
    else
        isSelfLeave = isDissolving = false;
    Hear<&UIGuildMaintenance::OnUpdateGuildRequestInfoDict>(GuildModel::Get().OnUpdateGuildRequestInfoDict);
    Hear<&UIGuildMaintenance::OnCreateResult, &UIGuildMaintenance::OnLeaveResult,
        &UIGuildMaintenance::OnDissolutionResult>();
    Hear<A2C_guild_setting_update>([this](const auto&) {
        Tell("DIC_GUILD_DIALOG_UPDATE_OK");
        // The player may have left the guild before the reply came, and then there is nothing to
        // show.
        if (!GuildModel::Get().IsBelongingGuild()) return;
        // The form has to be read before ShowGuild, which writes the settings back into the same
        // widgets.
        settings.Set(GuildSettingInfo(ChosenSetting())); // the form may have changed since the request
        settings.Answer(true);
        ShowGuild();
    });
}

void UIGuildMaintenance::Setup()
{
    const GuildModel& model = GuildModel::Get();
    // A player can belong to a guild before their own record has arrived. MainContainer then stays
    // hidden, as neither the form for founding nor the one for members would fit.
    const bool isMember = model.IsBelongingGuild(), isListed = bool(model.SelfGuildMemberInfo());
    applyBadge->SetNumber(0);
    NotMemberContainer->SetActive(!isMember);
    MemberContainer->SetActive(isListed);
    MainContainer->SetActive(!isMember || isListed);
    SetActive(guildNameInput, !isMember);
    SetActive(fixedNameLabel, isMember);
    guildNameInput->characterLimit = static_cast<int>(GameSettingsHelper::GuildNameLengthMax.Value());
    guildNameInput->SetDefaultText(TextOf("DIC_GUILD_GUILD_NAME_INPUT_MASSAGE"));
    guildNameInput->SetValue("");
    guildCommentInput->SetDefaultText(TextOf("DIC_GUILD_GUILD_COMMENT_INPUT_MASSAGE"));
    guildCommentInput->SetValue("");
    OfferConditions(false);
    // The first flag in the table is the choice for a new guild; for a member ShowGuild replaces
    // it below.
    ChangeGuildFlag(OrEmpty(First(GuildFlagTableHelper::GuildFlagTable())).code);
    // Drops what is left of an earlier guild or an unanswered save before ShowGuild takes the
    // model's settings.
    settings = {};
    if (isMember) ShowGuild();
    ShowRights();
    if (isListed) GuildModel::RequestGuildRequests();
}

void UIGuildMaintenance::ShowGuild()
{
    const GuildModel& model = GuildModel::Get();
    const auto master = model.GetGuildMaster();
    // The master may not be known yet, so icon, level and name each have an empty value to fall
    // back on.
    GuildViews::ShowLeader(masterIcon, master ? master->LeaderCharacterData() : nullptr, master ? master->Level : 0);
    ShowPlayersName(masterNameLabel, master ? master->Name : "");
    ShowPlayersName(fixedNameLabel, model.GuildInfo->GuildName);
    settings.Take(model.GuildSettingInfo.value_or(GuildSettingInfo()));
    // The widgets are filled from here and not straight from the model, because after a save this
    // holds the form's latest values.
    const GuildSettingInfo& setting = *settings;
    guildCommentInput->SetValue(setting.Comment);
    GuildViews::ShowComment(fixedCommentLabel, setting.Comment);
    ChangeGuildFlag(setting.FlagID);
    permit->Select(setting.Permit);
    style->Select(setting.Style);
    infoLevel->Select(setting.InfoLevel);
    needLevel->Select(setting.NeedLevel);
}

void UIGuildMaintenance::ShowRights()
{
    const GuildMemberInfo self = OwnMember();
    // Outside a guild OwnMember has no rights, yet the form must stay open for founding one.
    const bool isLocked = GuildModel::Get().IsBelongingGuild() && !self.IsMaintainer();
    SetActive(guildCommentInput, !isLocked);
    SetActive(fixedCommentLabel, isLocked);
    for (GuildChoices* group : Groups()) group->SetLocked(isLocked);
    // Grey buttons still react to a tap. Their handlers check the right again and tell the player
    // which rank is needed.
    for (const auto* button : {&ConfirmButton, &GuildFlagButton, &MemberButton}) GreyButton(*button, isLocked);
    for (const auto* button : {&MasterChangeButton, &DissolutionButton}) GreyButton(*button, !self.IsMaster());
    // The other way round from the line above: the master is the one who can't leave.
    GreyButton(SecessionButton, self.IsMaster());
}

void UIGuildMaintenance::OnUpdateGuildRequestInfoDict() { applyBadge->SetNumber(GuildModel::GetNewGuildRequestNum()); }
void UIGuildMaintenance::OnUpdateNameField() { NgwordTableHelper::OnUpdateNameField(*guildNameInput); }

void UIGuildMaintenance::ChangeGuildFlag(std::uint64_t flagId)
{
    // ChosenSetting reads the flag from here, since the icon can't give back its id.
    currentGuildFlagId = flagId;
    ShowGuildFlag(GuildFlagIcon, flagId);
}

guild_setting_information_struct UIGuildMaintenance::ChosenSetting() const
{
    // A group in which nothing is selected is sent as 0.
    return {.permit = permit->Selected().value_or(0),
        .style = style->Selected().value_or(0),
        .info_level = infoLevel->Selected().value_or(0),
        .need_level = needLevel->Selected().value_or(0),
        .comment = NgwordTableHelper::AnalysisNGWord(guildCommentInput->Value()),
        .flag_id = currentGuildFlagId};
}

void UIGuildMaintenance::OnClickConfirm()
{
    if (!MayMaintain()) return;
    // The settings are copied when the question is asked, so the player confirms what was in the
    // form at that moment.
    if (GuildModel::Get().IsBelongingGuild())
        return Ask("DIC_GUILD_DIALOG_UPDATE_CONFIRM", WhileAlive(*this, [this, setting = ChosenSetting()] {
            settings.Send(GuildSettingInfo(setting));
            Sender().Send(C2A_request_guild_setting_update{setting});
        }));
    const std::string name = guildNameInput->Value();
    if (name.empty())
        return Tell("DIC_AVATAR_SETUP_NAME_INPUT_IS_EMPTY_DIALOG", GameSettingsHelper::GuildNameLengthMax.Value());
    if (NgwordTableHelper::IsNameContainNGWord(name)) return Tell("DIC_AVATAR_SETUP_NAME_INPUT_INCLUDE_NGWORD_DIALOG");
    Ask("DIC_GUILD_DIALOG_CREATE_CONFIRM", WhileAlive(*this, [this, name, setting = ChosenSetting()] {
        // Set only once the player has agreed, so that a cancelled question doesn't claim a later
        // reply.
        isCreate = true;
        SendAndWait<A2C_guild_create_result>(C2A_request_guild_create{name, setting});
    }));
}

void UIGuildMaintenance::OnCreateResult(const A2C_guild_create_result& reply)
{
    // The flag is cleared as it is read, so one request leads to one announcement at most.
    const bool wasAsked = std::exchange(isCreate, false), isDone = reply.result == enum_result_state::success;
    if (wasAsked)
        Tell(isDone                                                     ? "DIC_GUILD_DIALOG_CREATE_OK"
             : reply.result == enum_result_state::error_guild_sql_error ? "DIC_GUILD_DIALOG_CREATE_SAME_NAME_NG"
                                                                        : "DIC_GUILD_DIALOG_CREATE_NG");
    // Success closes the page even if the request wasn't made here, but only the player who asked
    // here is taken to the info tab.
    if (isDone) OnClickCloseAction();
    if (isDone && wasAsked) ShowInfoTab();
}

void UIGuildMaintenance::OnClickCancel() { ShowInfoTab(); }

void UIGuildMaintenance::OnClickGuildFlag()
{
    // The chosen flag goes into the form alone; the guild keeps its old one until the settings are
    // confirmed.
    if (MayMaintain())
        WindowManager::CreateAndOpen<&UIGuildFlagWindow::Setup>(
            WhileAlive(*this, [this](std::uint64_t flagId) { ChangeGuildFlag(flagId); }));
}

void UIGuildMaintenance::OnClickRequest()
{
    // The form also appears as a tab of the guild window. Only when it has a window of its own is
    // there one to come back to after the requests.
    const bool isInOwnWindow = object.Above<UIGuildMaintenanceWindow>() != nullptr;
    WindowManager::CreateAndOpen<UIGuildRequestWindow>(&UIGuildRequestWindow::Setup,
        isInOwnWindow ? std::optional(WindowIndex::GuildMaintenanceWindow) : std::nullopt);
}

void UIGuildMaintenance::OnClickMember()
{
    if (MayMaintain()) WindowManager::CreateAndOpen<&UIGuildMemberWindow::Setup>(CellType::MemberMaintenance);
}

void UIGuildMaintenance::OnClickMasterChange()
{
    if (MayRule()) WindowManager::CreateAndOpen<&UIGuildMemberWindow::Setup>(CellType::MasterChange);
}

void UIGuildMaintenance::OnClickSelfLeave()
{
    // This is checked before the question, so a master never gets to confirm a request to leave.
    if (OwnMember().IsMaster()) return Tell("DIC_GUILD_DIALOG_NOT_SECESSION");
    Ask("DIC_GUILD_DIALOG_SELF_LEAVE_CONFIRM", WhileAlive(*this, [this, id = OwnMember().AccountId] {
        // Without a sender nothing goes out, and the flag must stay false so that an unrelated
        // reply isn't taken for an answer.
        isSelfLeave = NetworkManager::ExistSender();
        Sender().Send(C2A_request_guild_leave{.account_id = id});
    }));
}

void UIGuildMaintenance::OnLeaveResult(const A2C_guild_member_leave_result& reply)
{
    const bool isDone = reply.result == enum_result_state::success;
    // This comes before the flag is cleared: if member 2 leaves while the player waits, the
    // player's own reply must still find the flag set. Failures pass whatever their account id and
    // are sorted out by the flag.
    if (isDone && reply.leave_account_id != UserInfoModel::Get().AccountId) return; // another member has left
    if (!std::exchange(isSelfLeave, false)) return;
    if (!isDone)
        return Tell(reply.result == enum_result_state::error_guild_in_enigma_season
                        ? "DIC_GUILD_DIALOG_UNLEAVABLE_DURING_ENIGMA"
                        : "DIC_GUILD_DIALOG_SELF_LEAVE_NG");
    Tell("DIC_GUILD_DIALOG_SELF_LEAVE_OK");
    // The model has to forget the guild before the info tab is shown, or the tab would still treat
    // the player as a member.
    GuildModel::Get().Clear();
    ShowInfoTab();
}

void UIGuildMaintenance::OnClickDissolution()
{
    if (!MayRule()) return;
    // The master has to be the last one left: with 2 members the player is turned away, with 1 the
    // question follows.
    if (GuildModel::Get().GetGuildMemberNum() > 1) return Tell("DIC_GUILD_DIALOG_NOT_DISSOLUTION");
    Ask("DIC_GUILD_DIALOG_DISSOLUTION_CONFIRM", WhileAlive(*this, [this] {
        isDissolving = NetworkManager::ExistSender();
        Sender().Send(C2A_request_guild_dissolution{});
    }));
}

void UIGuildMaintenance::OnDissolutionResult(const A2C_request_guild_dissolution_result& reply)
{
    isDissolving = false;
    const bool isDone = reply.result == enum_result_state::success;
    Tell(isDone ? "DIC_GUILD_DIALOG_DISSOLUTION_OK"
         : reply.result == enum_result_state::error_guild_in_enigma_season
             ? "DIC_GUILD_DIALOG_UNDISSOLVABLE_DURING_ENIGMA"
             : "DIC_GUILD_DIALOG_DISSOLUTION_NG");
    // Raised after a refusal too, so the form's own window closes either way; only success leads
    // on to the info tab.
    OnClickCloseAction();
    if (isDone) ShowInfoTab();
}

void UIGuildMaintenanceWindow::OnAppear()
{
    // The form doesn't close its window itself. It raises this action, and the window around it
    // decides what closing means.
    Hear<&UIGuildMaintenanceWindow::OnClickClose>(uiGuildMaintenance->OnClickCloseAction);
    uiGuildMaintenance->OnUpdateGuildRequestInfoDict();
}

void UIGuildMaintenanceWindow::Setup()
{
    uiGuildMaintenance->Setup();
    ClosePreviousWindow();
}

void UIGuildMaintenanceWindow::OnClickClose()
{
    // Read first, because the window is already closed when the base method returns.
    const bool leadsToGuild = previousWindow == WindowIndex::GuildWindow;
    FieldWindow::OnClickClose();
    if (leadsToGuild) ShowInfoTab();
}

void UIGuildFlagCell::SetUp(std::uint64_t flagId, std::function<void()> onClick)
{
    ShowGuildFlag(Icon, flagId);
    clicked = std::move(onClick);
}

void UIGuildFlagWindow::Setup(std::function<void(std::uint64_t)> onChosen)
{
    cells.Fill(uiTable, baseUiGuildFlagCell, GuildFlagTableHelper::GuildFlagTable(),
        [&](UIGuildFlagCell& cell, const GuildFlagData& flag) {
            // The callback runs long after Setup has returned, so it holds copies of `onChosen`
            // and the code instead of references to them.
            cell.SetUp(flag.code, [this, onChosen, code = flag.code] {
                // The choice is passed on before closing, which may end the life of the cell that
                // owns this callback.
                onChosen(code);
                Close();
            });
        });
}

} // namespace yondel
