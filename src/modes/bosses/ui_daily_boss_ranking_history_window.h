#pragma once
#include "masterdata/records.h"
#include "modes/shared/late_picture.h"
#include "ui/widget/select_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIBossRankingPanel;

/// A boss in the list; its value is the boss's code.
class UIDailyBossRankingHistoryBossListCell : public UISelectListCell<std::uint32_t> {
public:
    void Draw(UISelectListCellData<std::uint32_t>& model) override;

private:
    Field<Ref<UILabel>> nameLabel{"nameLabel"};
    Field<Ref<UITexture>> iconTexture{"iconTexture"};
    LatePicture picture;
};

class UIDailyBossRankingHistoryBossList
    : public UISingleSelectList<std::uint32_t, UIDailyBossRankingHistoryBossListCell> {};

/// The last ranking of each daily and weekly boss.
class UIDailyBossRankingHistoryWindow : public FieldWindow {
public:
    void Setup();

private:
    void OnAppear() override;
    void OnDisappear() override;
    void OnSelectingBossChanged(const std::optional<std::uint32_t>& bossCode);

    Field<Ref<UIDailyBossRankingHistoryBossList>> bossList{"bossList"};
    Field<Ref<UIBossRankingPanel>> rankingPanel{"rankingPanel"};
    Field<Ref<SceneObject>> noScheduleLabel{"noScheduleLabel"};
    bool keepsTab = false;
};

} // namespace yondel
