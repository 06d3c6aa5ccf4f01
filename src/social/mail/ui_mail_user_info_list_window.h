/*
 * Declares the window that lists mail users and the cell for one of them. Neither holds the
 * choice: it lives in MailModel, which lets it outlast the cells, a change of list and the window
 * itself. The window keeps only the mode, the list type and the callback.
 */
#pragma once
#include "social/mail/mail_model.h"
#include "ui/forward.h"
#include "ui/widget/carousel_list.h"
#include "ui/window/field_window.h"

namespace yondel {

// One user in the list; a tap adds the user to the chosen receivers or takes them out.
class UIMailUserInfoCell : public YondelBehaviour {
public:
    /// `isSelectable` shows a check box.
    void SetupInfo(const MailUserInfo& newInfo, bool isSelectable);
    // Does nothing in a list that is only viewed.
    void OnClickCell();

private:
    // Must run after each change of the choice made through this cell, as the mark doesn't follow
    // the model by itself.
    void UpdateCell();
    Field<Ref<UILabel>> nameLabel{"nameLabel"}, loginLabel{"loginLabel"};
    Field<Ref<UIWidget>> selectSprite{"selectSprite"};
    Field<Ref<SceneObject>> selectBtnObj{"selectBtnObj"};
    Handlers<&UIMailUserInfoCell::OnClickCell> handlers;
    // A copy, so the cell doesn't depend on the list it was filled from.
    MailUserInfo mailUserInfo;
    bool isSelectable = true;
};

/// Lists friends and guild members, of whom the player chooses the receivers of a mail; or the receivers of a sent
/// mail.
class UIMailUserInfoListWindow final : public FieldWindow {
public:
    /// `onFinished` is called when the player has confirmed or cleared the choice.
    void Choose(std::function<void()> onFinished);
    // Shows the users without letting the player choose, and drops a callback set by Choose.
    void UpdateAsCustomer(const std::vector<MailUserInfo>& users);
    void OnClickFriend() { ShowSelectable(SelectingMode::Friend); }
    void OnClickGuild() { ShowSelectable(SelectingMode::Guild); }
    void OnClickClear();
    void OnClickOK();
    void OnClickClose() override;

private:
    enum class SelectingMode { Guild, Friend };
    void ShowSelectable(SelectingMode mode);
    void ShowUsers(std::vector<MailUserInfo> users);

    Field<Ref<UILabel>> titleLabel{"titleLabel"}, unexistDatalabel{"unexistDatalabel"};
    Field<Ref<SceneObject>> UnselectableBtnGroup{"UnselectableBtnGroup"}, SelectableBtnGroup{"SelectableBtnGroup"};
    Field<Ref<UIScrollView>> uiScrollView{"uiScrollView"};
    Field<Ref<CarouselTableView>> tableView{"tableView"};
    Field<Template<UIMailUserInfoCell>> cellPrefab{"cellPrefab"};
    Field<Ref<UIWidget>> guildSelectBtnSpr{"guildSelectBtnSpr"}, friendSelectBtnSpr{"friendSelectBtnSpr"};
    Handlers<&UIMailUserInfoListWindow::OnClickFriend, &UIMailUserInfoListWindow::OnClickGuild,
        &UIMailUserInfoListWindow::OnClickClear, &UIMailUserInfoListWindow::OnClickOK>
        handlers;
    CarouselList<UIMailUserInfoCell, MailUserInfo> cells;
    // Remembered so that clearing the choice shows the same list again.
    SelectingMode selectingMode = SelectingMode::Friend;
    // Must be set before ShowUsers, which passes it to the cells and picks the group of buttons.
    bool isAllowSelect = true;
    // Empty while receivers are only viewed.
    std::function<void()> OnFininshedSelectionCallBack;
};

} // namespace yondel
