/*
 * Declares the window that lists whisper partners and the cell for one of them. A cell does not
 * know the window: it reports through its two events, passing the account id that its SetUp
 * stored, so SetUp has to run before the cell is used. The window turns these events into opening
 * a chat or keeping a set of checked ids.
 */
#pragma once
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

#include <set>

namespace yondel {

/// A player with whom the player has whispered.
class UIChatWisperCell : public UIView {
public:
    void SetUp(const std::string& name, std::uint32_t id);
    Event<std::uint32_t, const std::string&> Select;
    Event<std::uint32_t, bool> OnTapCheckBox;
    void OnClickCell() { Select(accountId, accountName); }
    void OnClickCheckBox();

private:
    void OnAppear() override;
    void OnWisperUpdated();
    Field<Ref<UILabel>> playerNameLabel{"playerNameLabel"};
    Field<Ref<UINotificationBadgeController>> badgeController{"badgeController"};
    Field<Ref<UIWidget>> deleteCheckSpr{"deleteCheckSpr"};
    Handlers<&UIChatWisperCell::OnClickCell, &UIChatWisperCell::OnClickCheckBox> handlers;
    std::uint32_t accountId = 0;
    std::string accountName;
    bool checking = false;
};

/// Lists the whisper partners: the player continues with one, or deletes some.
class UIChatWisperWindow final : public FieldWindow {
public:
    void SetUp();
    void OnClickDeleteAll();
    // Building the list anew is what removes the checks, from the set and from the cells.
    void OnClickUnSelectAll() { SetUp(); }

private:
    void OpenWisperChat(std::uint32_t accountId, const std::string& name);
    void OnWhisperChecked(std::uint32_t accountId, bool checking);
    Field<Ref<UIScrollView>> scrollView{"scrollView"};
    Field<Ref<UITable>> uiTable{"uiTable"};
    Field<Template<UIChatWisperCell>> chatWisperCellPrefab{"chatWisperCellPrefab"};
    Handlers<&UIChatWisperWindow::OnClickDeleteAll, &UIChatWisperWindow::OnClickUnSelectAll> handlers;
    CellList<UIChatWisperCell> cells;
    // OnWhisperChecked keeps this in step with the check boxes; a deletion goes by this set alone.
    std::set<std::uint32_t> checkedAccountIdList;
};

} // namespace yondel
