/*
 * Switches one window between waiting for somebody's answer and asking the player for theirs. Both
 * ways of opening go through Show, which sets notifyProcess; EndWaiting and Answer check it before
 * they act. Yes, no and the end of the countdown all lead to Answer, which sends a single reply
 * per invitation.
 */
#include "social/party/ui_field_party_notifycation_window.h"

#include "core/settings/game_settings_helper.h"
#include "social/party/field_party_model.h"
#include "social/player_text.h"
#include "ui/widgets.h"

#include "engine/device_clock.h"
#include "engine/scene.h"

namespace yondel {

void UIFieldPartyNotifycationWindow::Show(Process process)
{
    // A countdown left from an earlier invitation would otherwise refuse the new one when it ran
    // out.
    countdown.Stop();
    OpenWnd(this);
    notifyProcess = process;
    UIUtility::SetActive(sendInviteJoingParty, process == Process::Sending);
    UIUtility::SetActive(recieveInviteJointParty, process == Process::Receiving);
}

void UIFieldPartyNotifycationWindow::OpenUpSendInviteJoinParty(const std::string& userName)
{
    Show(Process::Sending);
    SetTextKey(sendInviteNameLabel, "DIC_FIELD_PARTY_DIALOG_REQUEST_WAITING", PlayerText::Literal(userName));
}

void UIFieldPartyNotifycationWindow::EndWaiting()
{
    if (notifyProcess == Process::Sending) Close();
}

void UIFieldPartyNotifycationWindow::OpenUpRecieveInviteJoinParty(const FieldPartyInfo& party)
{
    const auto maxWaitTime = static_cast<float>(GameSettingsHelper::FieldPartyWaitTimeRequestJoin.Value());
    Show(Process::Receiving);
    const FieldPartyMemberInfo* leader = party.GetLeaderInfo();
    // If the party has no leader entry, its own name takes the place of the inviter's.
    SetTextKey(recieveInviteLabel, "DIC_FIELD_PARTY_DIALOG_RECIEVE_INVITE",
        PlayerText::Literal(leader ? leader->Name : party.PartyName));
    countdown = StartRoutine(CountDown(maxWaitTime));
}

Routine UIFieldPartyNotifycationWindow::CountDown(float seconds)
{
    // The device's uptime also counts while the game is suspended.
    const TimeSpan end = DeviceUptime() + TimeSpan{static_cast<std::int64_t>(seconds * 1000)};
    // Ends by whichever clock runs out first. The label drops the fraction: from 10 seconds it
    // shows 10 in the first frame, then 9, and 0 during the last second.
    for (float left = seconds; left > 0 && DeviceUptime() < end; left -= Scene::Current().time.realDelta) {
        UIUtility::SetLabelText(timeLeftLabel, std::to_string(static_cast<std::int64_t>(left)));
        co_await NextFrame();
    }
    // Does nothing if the state was cleared meanwhile, as when the window has disappeared.
    Answer(false);
}

void UIFieldPartyNotifycationWindow::Answer(bool accepts)
{
    if (notifyProcess != Process::Receiving) return;
    // Cleared before sending and closing, so a second click or the countdown can't answer again.
    notifyProcess.reset();
    FieldPartyModel::Get().SendRequestInviteAnswer(accepts);
    Close();
}

} // namespace yondel
