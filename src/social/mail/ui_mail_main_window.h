#pragma once
#include "social/mail/ui_mail_views.h"
#include "ui/window/field_window.h"

namespace yondel {

/// What the player has got and sent, and new mail.
class UIMailMainWIndow final : public FieldWindow {
public:
    enum class TabState { ReciveList, SendList, Create, Reply, None };
    void OnClickReciveTab() { Show(TabState::ReciveList); }
    void OnClickSendTab() { Show(TabState::SendList); }
    void OnClickCreateTab() { Show(TabState::Create); }
    /// Over the list; none takes it away.
    void HideReciveAndOpenDetail(const Shared<MailInfo>& mail);
    /// In place of list and mail; none brings them back.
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
