#pragma once
#include "ui/forward.h"
#include "ui/window/window_base.h"

namespace yondel {

struct FieldPartyInfo;

/// Shown during an invitation: either the player waits for somebody's answer, or has some seconds to answer.
class UIFieldPartyNotifycationWindow final : public WindowBase {
public:
    WindowTag GetTags() const override { return WindowTag::Field; }
    void OpenUpSendInviteJoinParty(const std::string& userName);
    /// Closes the window, unless it already shows an invitation to the player.
    void EndWaiting();
    void OpenUpRecieveInviteJoinParty(const FieldPartyInfo& party);
    void OnClickYes() { Answer(true); }
    void OnClickNo() { Answer(false); }

private:
    enum class Process { Sending, Receiving };
    void OnDisappear() override { notifyProcess.reset(); }
    void Show(Process process);
    Routine CountDown(float seconds);
    void Answer(bool accepts);

    Field<Ref<SceneObject>> sendInviteJoingParty{"sendInviteJoingParty"},
        recieveInviteJointParty{"recieveInviteJointParty"};
    Field<Ref<UILabel>> sendInviteNameLabel{"sendInviteNameLabel"}, recieveInviteLabel{"recieveInviteLabel"},
        timeLeftLabel{"timeLeftLabel"};
    Handlers<&UIFieldPartyNotifycationWindow::OnClickYes, &UIFieldPartyNotifycationWindow::OnClickNo> handlers;
    std::optional<Process> notifyProcess;
    Running countdown;
};

} // namespace yondel
