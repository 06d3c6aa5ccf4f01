/*
 * Runs the developers' login page in the title: one section is visible at a time, and buttons,
 * login events and server replies switch between them. Login starts a connection with a type, and
 * OnDebugLoginReady uses that type to request the account list or to open the page for a new
 * account. A chosen account goes through the detail panel into CoDebugLogin, which hands its token
 * to AccountModel. The DebugLoginInfo in AccountModel is the shared state; it can disappear while
 * a routine waits, so it is checked again afterwards. Routines that the developer waits for are
 * kept in `running`, where a cancelled login stops them.
 */
#include "tools/debug/login/ui_debug_login_parts.h"

#include "account_kit/link_auth.h"
#include "boot/common_dialog_template.h"
#include "boot/game_main_object.h"
#include "boot/title/world_list_model.h"
#include "core/player_prefs.h"
#include "core/settings/game_config.h"
#include "masterdata/helpers/yondel_facility_talk_table_helper.h"
#include "net/network_manager.h"
#include "protocol/session.h"
#include "tools/debug/masked.h"
#include "tools/ui_prepro_debug.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/awaited_answer.h"
#include "ui/window/waiting.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

using ZumbrelLink::LinkAuth;

constexpr std::string_view memoFilterKey = "DebugLoginMemoFilter";

/// Replaces the device's account by a new one. If that fails, the old account stays and the developer is told.
RoutineOf<bool> ReplaceKitAccount()
{
    const Waiting waiting;
    // Turns the callback into something the routine can await; only success or failure is passed
    // on, and the message is dropped.
    Answer<bool> answer;
    LinkAuth::ReplaceLinkAccount(
        [callback = answer.Callback()](const auto& result, const std::string&) { callback(result.IsSuccess()); });
    const bool isReplaced = co_await answer;
    if (isReplaced)
        AccountModel::Get().SessionToken.clear();
    else
        Tell("DIC_ERROR_COMMUNICATION", {.then = {}, .commonLayer = true});
    co_return isReplaced;
}

} // namespace

// Only the label shows a masked token; AccountInfo keeps the full one, which CoDebugLogin needs.
// The label named timeLabel shows the account's id.
void UIDebugAccountInfo::Setup(const Account& account, std::function<void(const Account&)> onSlotDecision)
{
    AccountInfo = account;
    OnSlotDecision = std::move(onSlotDecision);
    UIUtility::SetLabelText(memoLabel, account.memo);
    UIUtility::SetLabelText(timeLabel, std::to_string(account.accountid));
    UIUtility::SetLabelText(tokenLabel, Masked(account.token));
}

// Opening and closing this part of the title.

void UIDebugLoginParts::OnCreate()
{
    // The detail panel is made once and filled again for each account that is opened.
    selectDebugAccountInfo = UIUtility::InstantiateGetComponent(debugAccountInfoAttachObject, debugAccountInfoPrefab);
    debugAccountListFilterInput->SetValue(MyPlayerPrefs::GetString(memoFilterKey));
}

void UIDebugLoginParts::OnDestroy()
{
    // The filter text and the history outlive this page in the player prefs. Ids are stored as
    // signed numbers and cast back on reading: 3000000000 is kept as -1294967296 and comes back
    // unchanged.
    if (debugAccountListFilterInput) MyPlayerPrefs::SetString(memoFilterKey, debugAccountListFilterInput->Value());
    for (int i = 0; i < static_cast<int>(historyList.size()); ++i)
        MyPlayerPrefs::SetInt(GetHistoryKey(i), static_cast<std::int32_t>(historyList[static_cast<std::size_t>(i)]));
}

void UIDebugLoginParts::OnAppear()
{
    AccountModel& account = AccountModel::Get();
    // Set while this page is visible; OnDisappear takes it back, so the two must stay paired.
    account.LoginReadyControlMode = true;
    Hear<&UIDebugLoginParts::OnDebugLoginReady>(account.OnDebugLoginReady);
    Hear<&UIDebugLoginParts::OnLoginCancel>(account.OnLoginCancel);
    Hear<&UIDebugLoginParts::OnRecvResponceDebugAccount, &UIDebugLoginParts::OnRecvResponceDeleteDebugAccount>();
}
void UIDebugLoginParts::OnDisappear() { AccountModel::Get().LoginReadyControlMode = false; }

// Shows the given section and hides the other three. A null section matches none of them, which
// hides all four.
void UIDebugLoginParts::ShowOnly(const Ref<SceneObject>& section)
{
    for (const auto* each : {&menuRoot, &debugAccountListRoot, &debugAccountInfoRoot, &createDebugAccountRoot})
        UIUtility::SetActive(*each, section && *each == section);
}

void UIDebugLoginParts::Open()
{
    object.SetActive(true);
    OpenTopPage();
}

void UIDebugLoginParts::OpenTopPage()
{
    object.SetActive(true);
    ShowOnly(menuRoot);
    // The device's token decides the buttons: without one a new game is offered, with one
    // continuing or deleting it.
    const std::string token = LinkAuth::GetLinkDeviceToken();
    UIUtility::SetLabelText(tokenLabel, Masked(token));
    UIUtility::SetActive(newGameButton, token.empty());
    UIUtility::SetActive(continueButton, !token.empty());
    UIUtility::SetActive(tokenDeleteButton, !token.empty());
}

void UIDebugLoginParts::OnClickClose()
{
    // Cancelling comes first, because OnLoginCancel opens the top page and so activates this
    // object again. Closing last leaves it hidden.
    AccountModel::Get().LoginCancel();
    Close();
}

/// Stops waiting: no reply will come any more.
void UIDebugLoginParts::OnLoginCancel()
{
    running.Stop();
    OpenTopPage();
}

void UIDebugLoginParts::OnClickDebugOffline()
{
    AccountModel::Get().LoginCancel();
    // This page closes only once the window has been created, and returns to its top page when
    // that window is closed. WhileAlive ties the callback to the life of this page.
    WindowManager::PerformedToCreateAndWindow<UIPreproDebug>(WhileAlive(*this,
                                                                 [this](UIPreproDebug& window) {
                                                                     window.ActionOnClose.SetOnly(
                                                                         *this, [this](WindowBase&) { OpenTopPage(); });
                                                                     WindowBase::OpenWnd(&window);
                                                                     Close();
                                                                 }),
        WindowIndex::PreproDebug);
}

// The buttons for the device's own account.

void UIDebugLoginParts::OnClickNewGame()
{
    // Without a DebugLoginInfo this is a login with the device's own account. The continue button
    // uses this handler too.
    AccountModel::Get().Login();
    Close();
}

void UIDebugLoginParts::OnClickCacheClear() { CommonDialogTemplate::OpenCacheClearDialog(true); }

void UIDebugLoginParts::OnClickTokenDelete()
{
    const auto replace = WhileAlive(*this, [this] { running = StartRoutine(ReplaceToken()); });
    Ask("DIC_TITLE_TOKEN_DELETE_DIALOG", {.yes = replace, .no = {}, .commonLayer = true});
}

Routine UIDebugLoginParts::ReplaceToken()
{
    // After a failed replacement nothing is cleared, since the old account is still in use.
    if (!co_await ReplaceKitAccount()) co_return;
    AccountModel::Get().SetSelectedWorldId({});
    WorldListModel::Get().ClearFixSortInfo();
    YondelFacilityTalkTableHelper::ClearTalkFlagData();
    GameMainObject::GoToTitle();
}

// Debug accounts. The login server keeps them, so a login first connects to it and then waits until an account is
// chosen.

void UIDebugLoginParts::Login(DebugLoginInfo::DebugLoginType type)
{
    // No section is shown until the login server is ready and OnDebugLoginReady opens the next
    // step.
    Hide();
    auto info = std::make_shared<DebugLoginInfo>();
    info->Type = type;
    AccountModel::Get().Login(std::move(info));
}

void UIDebugLoginParts::OnDebugLoginReady(AccountModel& account)
{
    if (account.DebugLoginInfo->Type == DebugLoginInfo::DebugLoginType::AccountList)
        Sender().Send(C2L_request_debug_account{});
    else
        OpenCreateAccountPage();
}

void UIDebugLoginParts::OnRecvResponceDebugAccount(const L2C_response_debug_account& answer)
{
    // The accounts are stored only while a login for the list is under way. Otherwise the list
    // page opens without being refilled.
    const auto& info = AccountModel::Get().DebugLoginInfo;
    if (info && info->Type == DebugLoginInfo::DebugLoginType::AccountList) {
        info->DebugAccountList.clear();
        for (const debug_account_struct& account : answer.accounts)
            info->DebugAccountList.push_back({account.accountid, account.memo, account.token});
    }
    OpenDebugAccountListPage();
    UpdateDebugAccountList();
}

void UIDebugLoginParts::OnRecvResponceDeleteDebugAccount(const L2C_response_delete_debug_account&)
{
    // Requests the whole list anew; its answer brings the developer back from the deleted account
    // to the list.
    Sender().Send(C2L_request_debug_account{});
}

void UIDebugLoginParts::UpdateDebugAccountList()
{
    const auto& info = AccountModel::Get().DebugLoginInfo;
    if (!info || info->Type != DebugLoginInfo::DebugLoginType::AccountList) return;
    // Filters a copy, so the full list stays available when the filter changes. The match is
    // case-sensitive and may lie anywhere in the memo; an empty filter keeps every account.
    std::vector<Account> shown = info->DebugAccountList;
    std::erase_if(shown, [&filter = debugAccountListFilterInput->Value()](
                             const Account& account) { return account.memo.find(filter) == std::string::npos; });
    debugAccountInfoList.Refill(
        debugAccountListGrid, debugAccountInfoPrefab, shown, [this](UIDebugAccountInfo& cell, const Account& account) {
            cell.Setup(account, [this](const Account& chosen) { OpenDebugAccountListInfoPage(chosen); });
        });
}

void UIDebugLoginParts::OpenDebugAccountListInfoPage(const Account& account)
{
    ShowOnly(debugAccountInfoRoot);
    // No callback is given, so a click on the detail panel does nothing.
    selectDebugAccountInfo->Setup(account);
    AddHistory(account.accountid);
}

void UIDebugLoginParts::OnClickDebugLoginAccountDelete()
{
    CommonDialogManager::Open_OkCancel("トークンを削除しますか?", WhileAlive(*this, [this] {
        // The id is read when the dialog is confirmed, not when it is opened.
        Sender().Send(C2L_request_delete_debug_account{.accountid = selectDebugAccountInfo->AccountInfo.accountid});
    }));
}

void UIDebugLoginParts::OnClickDebugLoginAccountStart()
{
    if (!selectDebugAccountInfo->AccountInfo.token.empty()) running = StartRoutine(CoDebugLogin());
}

// Logs in with the account in the detail panel. If no debug login is under way any more, it starts
// one and gives it DEBUG_LOGIN_WAIT seconds.
Routine UIDebugLoginParts::CoDebugLogin()
{
    Config::Renew();
    AccountModel& account = AccountModel::Get();
    if (!account.DebugLoginInfo) {
        auto info = std::make_shared<DebugLoginInfo>();
        info->Type = DebugLoginInfo::DebugLoginType::AccountList;
        account.Login(std::move(info));
        co_await Seconds(DEBUG_LOGIN_WAIT);
    }
    // Checked after the wait as well, because the login may have been cancelled or replaced by one
    // of another type.
    const auto& info = account.DebugLoginInfo;
    if (!info || info->Type != DebugLoginInfo::DebugLoginType::AccountList) co_return;
    // The memo must be in place before the token, which sets the login going.
    info->Memo = selectDebugAccountInfo->AccountInfo.memo;
    // AccountModel continues the login as soon as the token is set
    info->Token = selectDebugAccountInfo->AccountInfo.token;
    Close();
}

void UIDebugLoginParts::OnClickCreateDebugAccountComplete()
{
    auto create =
        WhileAlive(*this, [this] { running = StartRoutine(CreateDebugAccount(debugAccountMemoInput->Value())); });
    // A device without an account has nothing to lose, so the question is skipped.
    if (LinkAuth::GetLinkDeviceToken().empty()) return create();
    Ask("DIC_TITLE_TOKEN_DELETE_DIALOG", {.yes = create, .no = {}, .commonLayer = true});
}

/// The device also gets a new account of its own, to which the debug account belongs.
Routine UIDebugLoginParts::CreateDebugAccount(std::string memo)
{
    Hide();
    // The connection is checked before the account is replaced; without one, the device keeps its
    // account.
    if (!NetworkManager::ExistSender() || !co_await ReplaceKitAccount()) co_return OpenCreateAccountPage();
    WorldListModel::Get().ClearFixSortInfo();
    const auto answer = co_await WaitForAnswerTo<L2C_response_create_debug_account>(
        C2L_request_create_debug_account{.link_auth_token = LinkAuth::GetLinkSessionToken(), .memo = std::move(memo)});
    AccountModel& account = AccountModel::Get();
    // Three cases lead back to the entry page: no answer, a refusal, and a login that was
    // cancelled during the wait.
    if (!answer || NetworkManager::IsError(answer->result) || !account.DebugLoginInfo) {
        if (answer)
            CommonDialogTemplate::TellRefusal(answer->result);
        else
            Tell("DIC_ERROR_COMMUNICATION", {.then = {}, .commonLayer = true});
        co_return OpenCreateAccountPage();
    }
    account.DebugLoginInfo->Token = answer->accounttoken;
    // ReplaceKitAccount emptied the session token, so a filled one belongs to the new account. The
    // final login has to wait for it.
    co_await Until([] { return !AccountModel::Get().SessionToken.empty(); });
    Config::Renew();
    account.Login();
    Close();
}

void UIDebugLoginParts::ReadHistory()
{
    // Replaces what was collected in memory with the stored entries, so ids added before this call
    // are lost unless they were saved.
    historyList.clear();
    for (int i = 0; i < historyKeyLimitCount; ++i)
        historyList.push_back(static_cast<std::uint32_t>(MyPlayerPrefs::GetInt(GetHistoryKey(i))));
}
bool UIDebugLoginParts::IsHistory(std::uint32_t id) const
{
    return std::ranges::find(historyList, id) != historyList.end();
}

} // namespace yondel
