#pragma once
#include "ui/widget/carousel_list.h"
#include "ui/window/field_window.h"
#include "yondel/lobby/yondel_battle_model.h"

namespace yondel {

class UIYondelBattlePlayerBadge;

/// A badge in a list, with its marks.
class UIYondelBattleBadgeSelectCell final : public YondelBehaviour {
public:
    void Setup(const YondelBattleBadgeInfo& info);
    void SetMarks(bool isEquiping, bool isSelecting);
    std::uint64_t Code() const { return code; }
    std::function<void(UIYondelBattleBadgeSelectCell&)> onClickCell;
    void OnClickCell() { SafeInvoke(onClickCell, *this); }

private:
    Field<Ref<UIYondelBattlePlayerBadge>> badge{"badge"};
    Field<Ref<UILabel>> nameLabel{"nameLabel"};
    Field<Ref<SceneObject>> usingRootObj{"usingRootObj"}, selectingRootObj{"selectingRootObj"},
        lockedRootObj{"lockedRootObj"};
    Handlers<&UIYondelBattleBadgeSelectCell::OnClickCell> handlers;
    std::uint64_t code = 0;
};

/// Lists all badges and lets the player choose one to wear.
class YondelBattleBadgeSelectWindow final : public FieldWindow {
public:
    YondelBattleBadgeSelectWindow(); // defined where the classes of its widgets are complete
    void SetupBadgeData(std::vector<YondelBattleBadgeInfo> badgeInfos, std::uint64_t usingCode);
    void OnClickConfirm();

private:
    void UpdateDisplayingCell();

    Field<Ref<UILabel>> selectingCellDescriptionLabel{"selectingCellDescriptionLabel"};
    Field<Ref<SceneObject>> selectingCellRootObj{"selectingCellRootObj"}; // shows the selected badge enlarged
    Field<Template<UIYondelBattleBadgeSelectCell>> cellTemplate{"cellTemplate"};
    Field<Ref<CarouselTableView>> tableView{"tableView"};
    Handlers<&YondelBattleBadgeSelectWindow::OnClickConfirm> handlers;
    CarouselList<UIYondelBattleBadgeSelectCell, YondelBattleBadgeInfo> badges;
    Ref<UIYondelBattleBadgeSelectCell> displayingCell;
    std::uint64_t selectingCode = 0, usingCode = 0;
};

} // namespace yondel
