#pragma once
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIQuestOrderRewardCell;

/// Something that the player may own, and the additional reward for it.
class UIQuestExtendRewardCell : public YondelBehaviour {
public:
    UIQuestExtendRewardCell();
    /// `newShowDetails` is called when the player taps the details button. Without it, the button is hidden.
    void Setup(const QuestItemExtendRewardData& extendData, std::function<void()> newShowDetails);
    void OnClickCell() { SafeInvoke(showDetails); }

private:
    Field<Ref<UILabel>> conditionTitleLabel{"conditionTitleLabel"};
    Field<Ref<SceneObject>> achievementIcon{"achievementIcon"}, detailButtonGo{"detailButtonGo"};
    Field<Ref<UITable>> table{"table"};
    Field<Template<UIQuestOrderRewardCell>> icon{"icon"};
    Handlers<&UIQuestExtendRewardCell::OnClickCell> handlers;
    CellList<UIQuestOrderRewardCell> icons;
    std::function<void()> showDetails;
};

/// The additional rewards of a quest. Several grades of one condition share a line; a tap on it lists all of them.
class UIQuestExtendRewardWindow : public FieldWindow {
public:
    /// Does nothing if the quest has no additional rewards.
    static void OpenQuestExtendRewardWindow(const QuestData& questData);
    /// Returns to the list of conditions if the grades of one of them are shown; otherwise closes the window.
    void OnClickClose() override;

private:
    enum class Show { Normal, Detail };
    using Rows = std::vector<Row<QuestItemExtendRewardData>>;
    void OnAppear() override;
    void Setup(Row<QuestData> questData);
    void SwitchShowTable(Show show);
    void ShowRows(Show show, const Rows& rows);

    Field<Ref<UILabel>> questTitle{"questTitle"};
    Field<Ref<SceneObject>> normalPage{"normalPage"}, detailPage{"detailPage"};
    Field<Ref<UITable>> table{"table"}, detailTable{"detailTable"};
    Field<Template<UIQuestExtendRewardCell>> extendRewardCell{"extendRewardCell"}, detailCell{"detailCell"};
    CellList<UIQuestExtendRewardCell> rewardCells, rewardDetailCells;
    Show currentShowMode = Show::Normal;
};

} // namespace yondel
