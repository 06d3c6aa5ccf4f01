#pragma once
#include "social/mail/ui_mail_views.h"
#include "ui/window/field_window.h"

namespace yondel {

/// The player's received and sent mails, and the page for a new one.
class UIMailMainWIndow final : public FieldWindow {
public:
    enum class TabState { ReciveList, SendList, Create, Reply, None };
    void OnClickReciveTab() { Show(TabState::ReciveList); }
    void OnClickSendTab() { Show(TabState::SendList); }
    void OnClickCreateTab() { Show(TabState::Create); }
    /// Shows the mail over the list. Without a mail, shows the list again.
    void HideReciveAndOpenDetail(const Shared<MailInfo>& mail);
    /// Shows the page for a reply to the mail instead of the list and the mail. Without a mail, shows those again.
    void HideDetailAndOpenReply(const Shared<MailInfo>& mail);
    void OnClickClose() override;
    void Close() override;

private:
    void OnAppear() override;
    void Show(TabState tab);
    void ColseAll();

    Field<Ref<SceneObject>> reciveTabObj{"reciveTabObj"}, sendTabObj{"sendTabObj"}, createTabObj{"createTabObj"};
    Field<Ref<UIMailInfoCellList>> mailList{"mailList"};
    Field<Ref<UIMailInfoDetail>> mailDetail{"mailDetail"};
    Field<Ref<UIMailInfoCreate>> mailCreate{"mailCreate"};
    Field<Ref<UIMailInfoReply>> mailReply{"mailReply"};
    Handlers<&UIMailMainWIndow::OnClickReciveTab, &UIMailMainWIndow::OnClickSendTab,
        &UIMailMainWIndow::OnClickCreateTab>
        handlers;
    TabState tabState = TabState::None, beforeReply = TabState::None;
};

} // namespace yondel
