/*
 * Keeps the player's party in step with the server and carries out requests about it. `Send`
 * stores each request as a `Pending` entry, which `Finish` removes and reports to its caller when
 * a reply comes, when an update of the party shows the result, or when `GiveUpLater` finds it too
 * old. Updates replace `fieldPartyInfo` as a whole through `UpdateModel`, and `RecvUpdateParty`
 * then tells the windows and the field icons what changed. Invitations and calls to join a battle
 * arrive as pushes and lead to a dialog or are turned down.
 */
#include "social/party/field_party_model.h"

#include "battle/formations/battle_formation_model.h"
#include "battle/formations/questions/ui_battle_select_team_window.h"
#include "characters/menu/character_window.h"
#include "core/settings/game_config.h"
#include "core/settings/game_settings_helper.h"
#include "field/objects/field_manager.h"
#include "net/answers.h"
#include "net/messages.h"
#include "net/network_manager.h"
#include "player/user_flag_keys.h"
#include "player/user_flag_model.h"
#include "player/user_info_model.h"
#include "protocol/battle.h"
#include "protocol/social.h"
#include "social/friends/friend_model.h"
#include "social/party/ui_field_party_notifycation_window.h"
#include "social/party/ui_field_party_window.h"
#include "social/player_text.h"
#include "ui/dialog/notices.h"
#include "ui/window/waiting.h"
#include "ui/window/window_manager.h"

#include <algorithm>

namespace yondel {
namespace {

using Process = FieldPartyModel::ModelProcess;

std::uint32_t SelfAcctountId() { return UserInfoModel::Get().AccountId; }

// A party with the id 0 means that there is none, which the model expresses as null.
FieldPartyModel::Party PartyOf(const field_party_struct& party)
{
    return party.id != 0 ? std::make_shared<const FieldPartyInfo>(party) : nullptr;
}

// Without a field manager the player counts as not fishing.
bool IsFishing() { return FieldManager::GetInstance() && FieldManager::GetInstance()->IsInFishingMode; }
bool IgnoresBattles() { return Config::GetGameConfig().IsNeverJoinBattle || IsFishing(); }

} // namespace

/// A request that ends by its reply, by an update of the party that shows its success, or by a timeout.
struct FieldPartyModel::Pending {
    Process process;
    Outcome then;
    // Empty for requests that no update can confirm, such as a search; those need a reply
    std::function<bool(const FieldPartyInfo&)> isShownBy{};
    // Seconds until the request counts as failed
    float limit = answerTimeLimit;
};

bool FieldPartyModel::IsLeader() const { return fieldPartyInfo && fieldPartyInfo->LeaderId == SelfAcctountId(); }

// The id 0 is never in the party, although empty places carry it, because `FindMember` rejects it.
bool FieldPartyModel::IsInSameParty(std::uint32_t accountId) const
{
    return fieldPartyInfo && fieldPartyInfo->FindMember(accountId);
}

// The pointer leads into the current party object. Don't keep it, since the next update replaces
// that object.
const FieldPartyMemberInfo* FieldPartyModel::GetSelfInfo() const
{
    return fieldPartyInfo ? fieldPartyInfo->FindMember(SelfAcctountId()) : nullptr;
}

int FieldPartyModel::GetFieldPartyMemberCount() const
{
    return fieldPartyInfo ? static_cast<int>(fieldPartyInfo->GetPartyMemberCount()) : 0;
}

bool FieldPartyModel::IsPartyEnabled() const
{
    // The flag has the opposite sense: while it is set, the party is switched off.
    return !UserFlagModel::GetCategory(UserFlagKey::CategoryMenuItem).GetFlag(UserFlagKey::IndexMenuItemParty);
}

// Sends a request and keeps `wait` until it ends. If this returns false, nothing was sent and
// `wait.then` is not called, so the caller has to deal with that case itself.
template <class Request> bool FieldPartyModel::Send(const Request& request, Pending wait)
{
    if (!NetworkManager::ExistSender()) return false;
    Sender().Send(request);
    const auto added = pending.emplace_back(std::make_shared<Pending>(std::move(wait)));
    // Runs on the window manager, since the window that sent the request may close meanwhile.
    if (const auto& windows = WindowManager::GetInstance())
        windows->StartRoutine(GiveUpLater(this, added, added->limit));
    return true;
}

// Holds the request only weakly: once it has ended in another way, the pointer has expired and the
// timeout does nothing.
Routine FieldPartyModel::GiveUpLater(Ref<FieldPartyModel> model, std::weak_ptr<Pending> wait, float seconds)
{
    co_await RealSeconds(seconds);
    // Compares addresses rather than processes, so a newer request of the same kind isn't ended
    // along with the old one.
    if (const auto late = wait.lock(); late && model)
        model->Finish([&](const Pending& one) { return &one == late.get(); }, false);
}

// Ends all requests that `which` selects. They are removed before the first outcome runs, so
// `IsRunning` no longer reports them there, and an outcome can call `Send` without disturbing the
// loop over `pending`.
void FieldPartyModel::Finish(const std::function<bool(const Pending&)>& which, bool success)
{
    std::vector<Outcome> told; // called last, since they may send new requests
    std::erase_if(pending, [&](const auto& one) {
        if (!which(*one)) return false;
        told.push_back(one->then);
        return true;
    });
    for (const Outcome& then : told) SafeInvoke(then, success);
}

// Replies aren't matched to single requests: with two searches pending, the first reply ends both.
void FieldPartyModel::Finish(Process process, bool success)
{
    Finish([process](const Pending& one) { return one.process == process; }, success);
}

// The newest request, if several are pending.
std::optional<Process> FieldPartyModel::runingProcess() const
{
    return pending.empty() ? std::nullopt : std::optional(pending.back()->process);
}

bool FieldPartyModel::IsRunning(Process process) const
{
    return std::ranges::any_of(pending, [process](const auto& one) { return one->process == process; });
}

void FieldPartyModel::ClearProcess()
{
    // Requests for a new leader stay pending, since a refusal must still undo the change.
    std::erase_if(pending, [](const auto& one) {
        // These requests are dropped without calling their outcomes, and their timeouts find
        // nothing left to end.
        return one->process == Process::Kicking || one->process == Process::ParamChanging ||
               one->process == Process::Requesting;
    });
}

void FieldPartyModel::Listen()
{
    using Self = FieldPartyModel;
    Hear<&Self::RecvResposeGetPartyList, &Self::RecvResponseCreateParty, &Self::RecvResponseWantToJoinParty,
        &Self::RecvPushInviteParty, &Self::RecvpushPartyInviteResponse, &Self::RecvResponseEncountPartyMember,
        &Self::OnRecvEncountRegulationBattlePartyMember>();
    Hear<A2C_update_party>([this](const auto& push) { RecvUpdateParty(push.party); });
    // Success only means that the reply came. It is reported for a player without a party as well,
    // whose `fieldPartyInfo` is null then.
    Hear<A2C_response_party_data>([this](const auto& reply) {
        RecvUpdateParty(reply.party);
        Finish(Process::Requesting, true);
    });
    Hear<A2C_response_party_detail>([this](const auto& reply) {
        // Must be set before `Finish`, because the outcome of the request reads it.
        otherParty = PartyOf(reply.party);
        Finish(Process::Viewing, true);
    });
    Hear<A2C_response_change_party_param>([this](const auto& reply) {
        // Passes the same party again to raise the update event and to check the pending requests
        // against it. A request whose change is already visible ends here as a success; the
        // reply's result decides about those that are left.
        UpdateModel(fieldPartyInfo);
        Finish(Process::ParamChanging, reply.result == 0);
    });
    // These replies only report failures. A success shows in the next update of the party.
    Hear<A2C_response_invite_party>([this](const auto& reply) {
        if (reply.result != 0) FailInvitation(InviteState::Failed);
    });
    Hear<A2C_response_kick_party_member>([this](const auto& reply) {
        if (reply.result != 0) Finish(Process::Kicking, false);
    });
    Hear<A2C_response_party_leader_change>([this](const auto& reply) {
        if (reply.result != 0) Finish(Process::LeaderChanging, false);
    });
}

void FieldPartyModel::OnRemoveReceiver()
{
    // No outcomes are called here: the requests just vanish, and their timeouts expire with them.
    pending.clear();
    inviteState = InviteState::Noth;
    ListeningModel::OnRemoveReceiver();
}

// The common path for party updates, both pushed and requested. The model is replaced first, so
// everything told afterwards sees the new party.
void FieldPartyModel::RecvUpdateParty(const field_party_struct& party)
{
    UpdateModel(PartyOf(party));
    // What was last told is kept apart from `fieldPartyInfo`, because the reply to a join request
    // already sets the party without raising events. Comparing the old party with the new one
    // would miss that join.
    const bool wasJoined = std::exchange(isToldAsJoined, isJoiningParty());
    if (!wasJoined && isJoiningParty()) UIFieldPartyWindow::ShowTabIfOpen(UIFieldPartyWindow::Tab::Management);
    // Silent only if the player was in a party and still is. Joining, leaving, and an update that
    // again shows no party all raise the event.
    if (!wasJoined || !isJoiningParty()) onJoinStateChanged();
    ActionUpdatePartyInfoFieldMenu(fieldPartyInfo);
    ChangeFieldIcon();
}

// Replaces the party and ends the requests whose wish it fulfils, for example a kick once the
// member is gone. `fieldPartyInfo` is set first so that their outcomes read the new state.
void FieldPartyModel::UpdateModel(Party party)
{
    fieldPartyInfo = party;
    // When the player has no party any more, these requests end as failed.
    Finish([&](const Pending& one) { return one.isShownBy && (!party || one.isShownBy(*party)); }, party != nullptr);
    ActionUpdatePartyInfo(fieldPartyInfo);
}

// Changes only the icons that differ from the last call. If the others were 2 and 3 and are now 3
// and 4, then 4 gets the member icon, 2 gets the normal one and 3 isn't touched.
void FieldPartyModel::ChangeFieldIcon()
{
    std::vector<std::uint32_t> others;
    if (fieldPartyInfo) {
        for (const FieldPartyMemberInfo& member : fieldPartyInfo->PartyMemberList)
            if (member.AccountId != 0 && member.AccountId != SelfAcctountId()) others.push_back(member.AccountId);
    }
    // The new list is stored before any event is raised.
    const auto before = std::exchange(memberListPrev, others);
    for (const std::uint32_t id : others)
        if (std::ranges::count(before, id) == 0) OnChangeFieldIcon(id, partyMemberIcon);
    for (const std::uint32_t id : before)
        if (std::ranges::count(others, id) == 0) OnChangeFieldIcon(id, otherPlayerIcon);
}

bool FieldPartyModel::SendRequestGetSelfPartyInfo(Outcome then)
{
    return Send(C2A_request_party_data{1}, {Process::Requesting, std::move(then)});
}

bool FieldPartyModel::SendRequestCreateParty(
    const std::string& name, std::uint32_t optionFlag, FieldPartyPurposeType purpose, Outcome then)
{
    return Send(C2A_request_create_party{name, optionFlag, static_cast<std::uint32_t>(purpose)},
        {Process::Creating, std::move(then)});
}

void FieldPartyModel::RecvResponseCreateParty(const A2C_response_create_party& reply)
{
    // A reply without an error but with party id 0 still counts as a failure.
    const Party party = reply.result == 0 ? PartyOf(reply.party) : nullptr;
    if (party) {
        fieldPartyInfo = party;
        // Marks the join as told, so the next update neither raises `onJoinStateChanged` again nor
        // switches the tab.
        isToldAsJoined = true;
        onJoinStateChanged();
    }
    Finish(Process::Creating, party != nullptr);
}

bool FieldPartyModel::SendRequestChangeParam(
    const std::string& name, std::uint32_t optionFlag, FieldPartyPurposeType purpose, Outcome then)
{
    // Ends with the reply, or earlier if an update already carries the requested name and flags.
    return Send(C2A_request_change_party_param{name, optionFlag, static_cast<std::uint32_t>(purpose)},
        {Process::ParamChanging, std::move(then),
            [=](const FieldPartyInfo& party) { return party.PartyName == name && party.OptionFlag == optionFlag; }});
}

bool FieldPartyModel::SendRequestRemoveMember(std::uint32_t accountId, Outcome then)
{
    return Send(C2A_request_kick_party_member{accountId},
        {Process::Kicking, std::move(then), [=](const FieldPartyInfo& party) { return !party.FindMember(accountId); }});
}

// Shows the new leader at once, before the server has agreed, and takes the change back if the
// request fails.
bool FieldPartyModel::SendRequestChangeLeader(std::uint32_t accountId, Outcome then)
{
    if (!fieldPartyInfo) return false;
    // Works on a copy, since the current party object is shared with others and must not change
    // under them.
    const auto expected = std::make_shared<FieldPartyInfo>(*fieldPartyInfo);
    expected->LeaderId = accountId;
    const auto end = [this, expected, before = fieldPartyInfo, then](bool success) {
        // Undone only while our own copy is still in place. If an update has replaced it, or the
        // player has left the party, the newer state must not be overwritten with `before`.
        if (!success && fieldPartyInfo == expected) UpdateModel(before);
        SafeInvoke(then, success);
    };
    const bool isSent = Send(C2A_request_party_leader_change{accountId},
        {Process::LeaderChanging, end, [=](const FieldPartyInfo& party) { return party.LeaderId == accountId; }});
    // Applied only after sending, so a request that never went out leaves the party as it was.
    if (isSent) fieldPartyInfo = expected;
    return isSent;
}

// Doesn't wait for an answer: the party is dropped at once, and requests that an update could have
// confirmed end as failed. `onJoinStateChanged` isn't raised here but by the next update.
bool FieldPartyModel::SendRequestLeaveParty()
{
    if (!NetworkManager::ExistSender()) return false;
    Sender().Send(C2A_request_exit_party{1});
    fieldPartyInfoList.clear();
    UpdateModel(nullptr);
    ChangeFieldIcon();
    return true;
}

bool FieldPartyModel::SendRequestGetPartyList(std::uint64_t count, Outcome then)
{
    // Keeps the last list until the reply: the player may be looking at it during an automatic search.
    const auto end = [this, then = std::move(then)](bool success) {
        // A search that fails leaves no outdated results behind.
        if (!success) fieldPartyInfoList.clear();
        SafeInvoke(then, success);
    };
    return Send(C2A_request_party_list{count}, {Process::Searching, end});
}

void FieldPartyModel::RecvResposeGetPartyList(const A2C_response_party_list& reply)
{
    fieldPartyInfoList.clear();
    for (const auto& party : reply.parties) fieldPartyInfoList.push_back(std::make_shared<FieldPartyInfo>(party));
    // Fullest parties first, and higher ids first among equals: (3 members, id 9), (5, 2), (5, 7)
    // become (5, 7), (5, 2), (3, 9).
    std::ranges::stable_sort(fieldPartyInfoList, std::greater(),
        [](const Party& party) { return std::pair(party->GetPartyMemberCount(), party->PartyId); });
    Finish(Process::Searching, true);
}

void FieldPartyModel::SendRequestGetOtherPartyInfo(std::uint32_t partyId, std::function<void(const Party&)> onResponse)
{
    // Hands over null on failure, since `otherParty` may still hold a party that was viewed
    // earlier.
    const auto end = [this, onResponse](bool success) { SafeInvoke(onResponse, success ? otherParty : nullptr); };
    Send(C2A_request_party_detail{partyId}, {Process::Viewing, end});
}

bool FieldPartyModel::SendRequestWantToJoint(std::uint32_t partyId, Outcome then)
{
    // `waiting` isn't used in the body; it is captured for its lifetime. It is destroyed with the
    // last copy of this outcome, whether the request ends by reply or timeout or could not be
    // sent.
    const auto end = [then, waiting = std::make_shared<Waiting>()](bool success) { SafeInvoke(then, success); };
    return Send(C2A_request_join_party{partyId}, {Process::Joining, end});
}

// Asks the player before the request is sent. While the question is open,
// `confirmingWantToJoinParty` makes `RecvPushInviteParty` turn down invitations.
void FieldPartyModel::RequestJoinToParty(const Party& party, Outcome then)
{
    if (!party) return;
    const auto end = [] { Get().confirmingWantToJoinParty = false; };
    const auto join = [id = party->PartyId, then, end] {
        end();
        // `Send` doesn't call the outcome when nothing was sent, so the failure is reported here.
        if (!Get().SendRequestWantToJoint(id, then)) SafeInvoke(then, false);
    };
    // Resets the flag also when the dialog is closed without an answer; otherwise later
    // invitations would go on being refused.
    CommonDialogManager::AddForceCloseAction(end);
    Ask("DIC_FIELD_PARTY_DIALOG_REQUEST_JOIN", {.yes = join, .no = end}, PlayerText::Literal(party->PartyName));
    Get().confirmingWantToJoinParty = true;
}

/// Raises no events: the server also sends an update of the party, which does.
void FieldPartyModel::RecvResponseWantToJoinParty(const A2C_response_join_party& reply)
{
    const Party party = reply.result == 0 ? PartyOf(reply.party) : nullptr;
    // `isToldAsJoined` stays false here, so that the following update still counts as the join and
    // raises the events.
    if (party) fieldPartyInfo = party;
    Finish(Process::Joining, party != nullptr);
}

// Only one invitation runs at a time. It ends as a success when an update shows the invited player
// in the party.
void FieldPartyModel::RequestInvite(
    const std::string& userName, std::uint32_t accountId, std::function<void()> onFailed)
{
    // An earlier invitation is dropped without calling its outcome.
    std::erase_if(pending, [](const auto& one) { return one->process == Process::Inviting; });
    // The limit is the time that the invited player has for an answer plus the usual one for a
    // reply, so the server's own timeout can arrive before this one.
    const Pending wait{Process::Inviting, [=, this](bool hasJoined) { EndInvitation(userName, hasJoined, onFailed); },
        [accountId](const FieldPartyInfo& party) { return party.FindMember(accountId) != nullptr; },
        static_cast<float>(GameSettingsHelper::FieldPartyWaitTimeRequestJoin.Value()) + answerTimeLimit};
    if (!Send(C2A_request_invite_party{accountId}, wait)) return;
    inviteState = InviteState::Inviting;
    WindowManager::PerformedToCreateAndWindow<UIFieldPartyNotifycationWindow>([userName](auto& window) {
        // The window may be ready only after the invitation has ended, and would then wait for an
        // answer that no longer comes.
        if (Get().IsRunning(Process::Inviting)) window.OpenUpSendInviteJoinParty(userName);
    });
}

// Results other than a timeout or a refusal count as `StatusError`.
void FieldPartyModel::RecvpushPartyInviteResponse(const A2C_push_party_invite_response& push)
{
    FailInvitation(push.result == enum_party_invite_response::timeoout ? InviteState::TimeOut
                   : push.result == enum_party_invite_response::cancel ? InviteState::Cancel
                                                                       : InviteState::StatusError);
}

void FieldPartyModel::FailInvitation(InviteState why)
{
    // A late answer must not leave a state behind that the next invitation would take for its own.
    if (!IsRunning(Process::Inviting)) return;
    // Set before `Finish`, as `EndInvitation` reads the reason from it.
    inviteState = why;
    Finish(Process::Inviting, false);
}

void FieldPartyModel::EndInvitation(const std::string& userName, bool hasJoined, const std::function<void()>& onFailed)
{
    // Reads the reason and resets it in one step. If our own time limit ran out, the state is
    // still `Inviting`, which leads to the general error text below.
    const InviteState state = std::exchange(inviteState, InviteState::Noth);
    // The window may not exist yet or any more.
    if (auto* window = WindowManager::GetWindow<UIFieldPartyNotifycationWindow>()) window->EndWaiting();
    // A timeout by the server is handled like a success apart from its text: `onFailed` isn't
    // called, and the management tab is shown.
    if (hasJoined || state == InviteState::TimeOut) {
        Tell(hasJoined ? "DIC_FIELD_PARTY_DIALOG_REQUEST_INVITE_SUCCESS"
                       : "DIC_FIELD_PARTY_DIALOG_REQUEST_INVITE_FAIL_TIMEOUT",
            PlayerText::Literal(userName));
        return UIFieldPartyWindow::ShowTabIfOpen(UIFieldPartyWindow::Tab::Management);
    }
    // `onFailed` may open a dialog itself, so it runs after this one is closed.
    Tell(state == InviteState::Cancel ? "DIC_FIELD_PARTY_DIALOG_REQUEST_INVITE_FAIL_NAGATIVE"
                                      : "DIC_FIELD_PARTY_DIALOG_REQUEST_INVITE_FAIL_ERROR",
        {.then = onFailed});
}

void FieldPartyModel::RecvPushInviteParty(const A2C_push_invite_party& push)
{
    // Refuses without asking: during a question about joining another party, if the player wants
    // no invitations, if the leader is on the black list, and while fishing.
    if (confirmingWantToJoinParty || Config::GetGameConfig().IsNeverRecvPTInvite ||
        FriendModel::Get().IsInBlackList(push.party.leaderid) || IsFishing())
        return void(SendRequestInviteAnswer(false));
    pushInvitePartyInfo = std::make_shared<FieldPartyInfo>(push.party);
    WindowManager::PerformedToCreateAndWindow<&UIFieldPartyNotifycationWindow::OpenUpRecieveInviteJoinParty>(
        *pushInvitePartyInfo);
}

// Sent without a `Pending` entry, so neither an outcome nor a timeout follows. The result only
// says whether there is a connection.
bool FieldPartyModel::SendRequestInviteAnswer(bool accepts)
{
    Sender().Send(C2A_pop_invite_party{accepts});
    return NetworkManager::ExistSender();
}

void FieldPartyModel::RecvResponseEncountPartyMember(const A2C_push_encount_party_member& push)
{
    // The push is dropped without an answer to the server.
    if (IgnoresBattles()) return;
    WindowManager::CloseLastOpenWindow();
    WindowManager::CreateAndOpen<&UIFieldPartyBattleJoinWindow::SetupPartyBattleJoinWindow>(
        push.accountid, push.battleid, push.battlecode);
}

void FieldPartyModel::OnRecvEncountRegulationBattlePartyMember(
    const A2C_push_encount_regulation_battle_party_member& push)
{
    if (IgnoresBattles()) return;
    WindowManager::CloseLastOpenWindow();
    // The dialog and the window outlast this call, so both callbacks hold their own copy of
    // `push`.
    Ask("DIC_FIELD_PARTY_BATTLE_MSG", [push] {
        WindowManager::ShowCharacterWindow([push](WindowBase& opened) {
            // Throws if the opened window is of another type.
            auto& window = dynamic_cast<CharacterWindow&>(opened);
            // Set before the formation is shown, so that the window already knows which battle it
            // is for.
            window.BattleInstanceID = push.battleid;
            window.ShowRegulationTeamFormation(BattleFormationModel::Get().BattleFormationInfo(),
                {push.regulationcode, UITeamFormation::EntoryStatus::Guest, push.accountid, push.battlecode, ""});
        });
    });
}

// Reports the player's decision about a battle; like the answer to an invitation it isn't tracked
// in `pending`.
void FieldPartyModel::RequestEncountPartyMember(
    std::uint32_t accountId, std::uint32_t battleId, bool accepted, std::uint32_t team)
{
    Sender().Send(C2A_pop_encount_party_member{accountId, battleId, accepted, team});
}

// The counterpart for regulation battles, which sends the whole formation instead of a team
// number.
void FieldPartyModel::SendPopEncountRegulationBattlePartyMember(
    std::uint32_t accountId, std::uint32_t battleId, bool join, const battleformation_struct& team)
{
    Sender().Send(C2A_pop_encount_regulation_battle_party_member{accountId, battleId, join, team});
}

} // namespace yondel
