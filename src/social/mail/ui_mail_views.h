#pragma once
#include "social/mail/mail_model.h"
#include "ui/forward.h"
#include "ui/ui_view.h"
#include "ui/widget/carousel_list.h"

// The pages of the mail window.
namespace yondel {

/// A mail in a list.
class UIMailInfoCell : public YondelBehaviour {
public:
    void SetupInfo(const Shared<MailInfo>& newInfo);
    void OnClickDelete();
    void OnClickOpen();

private:
    Field<Ref<UIWidget>> readSprite{"readSprite"}, unreadSprite{"unreadSprite"}, sendSprite{"sendSprite"},
        lockSprite{"lockSprite"}, unLockSprite{"unLockSprite"};
    Field<Ref<UILabel>> fromToTopLabel{"fromToTopLabel"}, fromNameLabel{"fromNameLabel"}, fromSirLabel{"fromSirLabel"},
        fromDisplayIdLabel{"fromDisplayIdLabel"}, titleLabel{"titleLabel"}, timeLabel{"timeLabel"};
    Field<Ref<UIButton>> deleteButton{"deleteButton"};
    Handlers<&UIMailInfoCell::OnClickDelete, &UIMailInfoCell::OnClickOpen> handlers;
    Shared<MailInfo> mailInfo;
};

class UIMailInfoCellList : public YondelBehaviour {
public:
    void SetupReceiveList() { Setup(MailModel::RequestType::Received); }
    void SetupSendList() { Setup(MailModel::RequestType::Send); }
    void OnClickDeleteAll();
    void OnClickUpdate() { MailModel::Get().RequestUpdateList(); }

private:
    void Setup(MailModel::RequestType list);
    void ShowList(bool fromTop);
    Field<Ref<UILabel>> topLabel{"topLabel"}, mailCountLabel{"mailCountLabel"};
    Field<Ref<UIScrollView>> uiScrollView{"uiScrollView"};
    Field<Ref<CarouselTableView>> tableView{"tableView"};
    Field<Template<UIMailInfoCell>> cellPrefab{"cellPrefab"};
    Field<Ref<SceneObject>> emptyObj{"emptyObj"}; // despite its name, shown while there are mails
    Handlers<&UIMailInfoCellList::OnClickDeleteAll, &UIMailInfoCellList::OnClickUpdate> handlers;
    CarouselList<UIMailInfoCell, Shared<MailInfo>> cells{&MailInfo::Id};
};

/// Shows a whole mail, and marks an unread one as read.
class UIMailInfoDetail : public YondelBehaviour {
public:
    /// Without a mail, clears the page.
    void SetupInfo(const Shared<MailInfo>& newInfo);
    void OnClickLock();
    void OnClickReply();
    void OnClickDelete();
    void OnClickClose();
    /// Lists the mail's receivers.
    void OnClickSelectedList();

private:
    void ShowLock();
    Field<Ref<UIWidget>> readSprite{"readSprite"}, sendSprite{"sendSprite"}, lockSrite{"lockSrite"},
        unLockSprite{"unLockSprite"};
    Field<Ref<UILabel>> titleLabel{"titleLabel"}, fromToTopLabel{"fromToTopLabel"}, fromToLabel{"fromToLabel"},
        sirLabel{"sirLabel"}, displayIdLabel{"displayIdLabel"}, timeLabel{"timeLabel"},
        supplemantDescriptionLabel{"supplemantDescriptionLabel"}, contentLabel{"contentLabel"};
    Field<Ref<UIButton>> sendToDetailBtn{"sendToDetailBtn"}, sendBtn{"sendBtn"}, deleteButton{"deleteButton"},
        replyButton{"replyButton"};
    Handlers<&UIMailInfoDetail::OnClickLock, &UIMailInfoDetail::OnClickReply, &UIMailInfoDetail::OnClickDelete,
        &UIMailInfoDetail::OnClickClose, &UIMailInfoDetail::OnClickSelectedList>
        handlers;
    Shared<MailInfo> mailInfo;
};

/// A mail that the player writes. The text and the receivers of a new mail stay until it is sent or discarded.
class UIMailInfoWriting : public UIView {
public:
    void OnUpdateInput();
    void OnClickSend();
    void OnClickCancel();
    void ClearInputingInfo();

protected:
    void OnCreate() override;
    void OnAppear() override;
    virtual bool MasksTitle() const = 0;
    virtual void Leave(bool isSent) = 0;
    Field<Ref<UILabel>> sendToLabel{"sendToLabel"};
    Field<Ref<UIInput>> titleInput{"titleInput"}, contentInput{"contentInput"};

private:
    Handlers<&UIMailInfoWriting::OnClickSend, &UIMailInfoWriting::OnClickCancel> handlers;
};

class UIMailInfoCreate final : public UIMailInfoWriting {
public:
    void OnClickSelectDestination();

private:
    void OnAppear() override;
    void ConfirmSelectionCallBack();
    bool MasksTitle() const override { return true; }
    void Leave(bool isSent) override;
    Field<Ref<UILabel>> sirLabel{"sirLabel"}, timeLabel{"timeLabel"};
    Handlers<&UIMailInfoCreate::OnClickSelectDestination> handlers;
};

class UIMailInfoReply final : public UIMailInfoWriting {
public:
    /// `comeFrom` is the mail to reply to.
    void SetupInfo(const MailInfo& comeFrom);

private:
    void OnDisappear() override;
    /// Only the text of a reply is checked for forbidden words.
    bool MasksTitle() const override { return false; }
    void Leave(bool isSent) override;
};

} // namespace yondel
