#pragma once
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

#include <array>

namespace yondel {

class UIAutoSearchDetailCell;
class UIDailyBossCharacterCell;

/// What an automatic search of this area can find with the current team.
class UIAutoSearchDetailWindow final : public FieldWindow {
public:
    UIAutoSearchDetailWindow();
    void Open() override;
    /// The entries of this search lottery, in the order in which the window shows them.
    static std::vector<Row<AutoSearchLotteryData>> Lineup(std::uint32_t lotteryCode);
    void OnClickStartAutoSearch();

private:
    /// The list of items, or that of beasts.
    struct TableViewContainer : Record {
        Field<Ref<SceneObject>> rooObjectt{"rooObjectt"};
        Field<Ref<UITable>> uiTable{"uiTable"};
        Field<Ref<UILabel>> numLabel{"numLabel"};
    };

    void OnAppear() override;
    void OnDisappear() override;
    void ShowAutoSearchInfo(const AutoSearchAreaData& area);
    Routine CreateTable(std::array<std::uint32_t, 2> lotteryCodes);

    Field<Template<UIAutoSearchDetailCell>> cellPrefab{"cellPrefab"};
    Field<std::vector<TableViewContainer>> viewContainer{"viewContainer"};
    Field<Ref<UILabel>> areaNameLabel{"areaNameLabel"}, getGoldLabel{"getGoldLabel"}, getExpLabel{"getExpLabel"},
        tryBeastCatchRatioLabel{"tryBeastCatchRatioLabel"}, tryItemCatchRatioExpLabel{"tryItemCatchRatioExpLabel"},
        partyBattlePowerLabel{"partyBattlePowerLabel"};
    Field<Ref<UIGrid>> formationGrid{"formationGrid"};
    Field<Template<UIDailyBossCharacterCell>> rootCharacterItem{"rootCharacterItem"};
    Handlers<&UIAutoSearchDetailWindow::OnClickStartAutoSearch> handlers;

    std::array<CellList<UIAutoSearchDetailCell>, 2> cellLists;
    CellList<UIDailyBossCharacterCell> deck;
    Running drawing;
};

} // namespace yondel
