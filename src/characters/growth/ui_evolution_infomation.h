#pragma once
#include "core/remaining_time_control.h"
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UICharacterCellSmall;

/// One material of an evolution.
class UIEvolutionCell : public YondelBehaviour {
public:
    void SetUp(const EvolutionCostData& cost);
    void OnTap();
    void OnCreate() override;

private:
    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<UILabel>> requiredCountLabel{"requiredCountLabel"}, ownedCountLabel{"ownedCountLabel"};
    std::uint64_t itemCode = 0;
};

/// One form and the materials for evolving into it.
class UIEvolutionInfoCell : public YondelBehaviour {
public:
    void SetUp(const CharacterData& character, Row<CharacterData> baseCharacter);

private:
    Field<Ref<UICharacterCellSmall>> characterCell{"characterCell"};
    Field<std::vector<Ref<UIEvolutionCell>>> materialCells{"materialCells"};
};

/// All forms of a hero, from the first on.
class UIEvolutionInfomation : public FieldWindow {
public:
    void SetUp(std::uint64_t baseCode);

private:
    Field<Ref<UILabel>> headerLabel{"headerLabel"};
    Field<Ref<UITable>> table{"table"};
    Field<Ref<UIScrollView>> scrollView{"scrollView"};
    Field<Template<UIEvolutionInfoCell>> cellTemplate{"cellTemplate"};
    CellList<UIEvolutionInfoCell> cells;
};

/// Counts down to the end of an evolution that takes time.
class UIEvolutionRemainingTime : public YondelBehaviour {
public:
    /// `evolutionCompleteTime` is in server time.
    void Set(std::uint64_t evolutionCompleteTime, std::uint64_t totalSeconds);
    bool IsComplete() const { return control.IsComplete(); }
    bool InProgress() const { return inProgress; }
    std::function<void()> evolutionComplete; // called once

    void OnCreate() override;
    void OnUpdate() override { control.Update(); }

private:
    void Show(TimeSpan remaining);

    Field<Ref<UIProgressBar>> evolutionTimeBar{"evolutionTimeBar"};
    Field<Ref<UILabel>> evolutionTimeLabel{"evolutionTimeLabel"};
    RemainingTimeControl control;
    bool inProgress = false;
};

} // namespace yondel
