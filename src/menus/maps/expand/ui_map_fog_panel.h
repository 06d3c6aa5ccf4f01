#pragma once
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UISimpleGetItemCell;

/// On the field map: how much of the block the player has explored, and a button that leads to the reward.
class UIMapFogPanel final : public UIView {
public:
    void OnClickFogReward();

private:
    void OnAppear() override;
    void UpdateFogInfo();

    Field<Ref<UILabel>> fogReleaseRaitoLabel{"fogReleaseRaitoLabel"};
    Field<Ref<SceneObject>> fogRewardObject{"fogRewardObject"}, receivedFogRewardObject{"receivedFogRewardObject"},
        unreceivedFogRewardObject{"unreceivedFogRewardObject"};
    Field<Ref<UINotificationBadgeController>> fogRewardNotificationControler{"fogRewardNotificationControler"};
    Handlers<&UIMapFogPanel::OnClickFogReward> handlers;
};

/// The reward for exploring all of the block that the player is in.
class UIMapFogRewardWindow final : public FieldWindow {
public:
    void Play() { Open(); }
    void OnClickConfirm();

private:
    void OnAppear() override;
    void UpdateReceiveInfo();
    void OnMapFogRewardUpdate();

    Field<Ref<UILabel>> descriptionLabel{"descriptionLabel"}, buttonLabel{"buttonLabel"};
    Field<Ref<UITable>> itemTable{"itemTable"};
    Field<Template<UISimpleGetItemCell>> itemCell{"itemCell"};
    Handlers<&UIMapFogRewardWindow::OnClickConfirm> handlers;
    CellList<UISimpleGetItemCell> ItemCellList;
    bool isSendRequested = false;
};

} // namespace yondel
