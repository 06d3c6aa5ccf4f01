#pragma once
#include "protocol/structs.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIEnigmaPassiveInfo;
class UIFieldTargetInfo;
class UIRemainingTime;

/// An order's task, progress, score and deadline.
class UIEnigmaOrderBase : public UIView {
public:
    void Setup(const enigma_order_struct& order);
    /// The badge marks orders with a deadline.
    void SetBadge(bool isShown);

private:
    Field<Ref<UILabel>> orderTitleLabel{"orderTitleLabel"}, orderDescriptionLabel{"orderDescriptionLabel"},
        currentCountLabel{"currentCountLabel"}, maxCountLabel{"maxCountLabel"}, scoreLabel{"scoreLabel"};
    Field<Ref<UIRemainingTime>> remainingTime{"remainingTime"};
    Field<Ref<UINotificationBadgeController>> badgeController{"badgeController"};
};

/// The order that the player follows, shown over the field. Hidden while the panel of a target is open.
class UIEnigmaOrderFeed : public UIEnigmaOrderBase {
public:
    void SetTargetInfo(UIFieldTargetInfo* info);
    void OnClickFeed();

private:
    Field<Ref<SceneObject>> enigmaOrderRoot{"enigmaOrderRoot"};
    Handlers<&UIEnigmaOrderFeed::OnClickFeed> handlers;
};

class UIEnigmaOrderCell : public UIEnigmaOrderBase {
public:
    void Setup(const enigma_order_struct& order);
    void OnClickActivate();

private:
    Field<Ref<UIItemDataIcon>> targetIcon{"targetIcon"};
    Field<Ref<SceneObject>> blankIcon{"blankIcon"};
    Field<Ref<UIEnigmaPassiveInfo>> passiveInfo{"passiveInfo"};
    Handlers<&UIEnigmaOrderCell::OnClickActivate> handlers;
    std::uint32_t orderCode = 0;
};

/// The stage's orders. The player chooses one to follow.
class UIEnigmaOrderListWindow : public FieldWindow {
public:
    void Setup();

private:
    Field<Ref<UITable>> orderGrid{"orderGrid"};
    Field<Template<UIEnigmaOrderCell>> orderCellPrefab{"orderCellPrefab"};
    CellList<UIEnigmaOrderCell> orderCells;
};

} // namespace yondel
