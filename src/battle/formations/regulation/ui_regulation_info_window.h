#pragma once
#include "battle/formations/views/paging.h"
#include "masterdata/records.h"
#include "ui/window/field_window.h"

namespace yondel {

class UICharacterCellLarge;

/// The enemies of one wave.
class UIRegulationWaveContainer : public YondelBehaviour {
public:
    UIRegulationWaveContainer(); // defined where the classes of its widgets are complete
    void SetUp(std::uint32_t waveNumber, const std::vector<Row<BattleWaveTableData>>& enemies, bool showStatus);

private:
    Field<std::vector<Ref<UICharacterCellLarge>>> enemyCellList{"enemyCellList"};
    Field<Ref<UILabel>> waveLabel{"waveLabel"};
};

/// The enemies of a battle, wave by wave.
class UIRegulationInfoWindow : public FieldWindow, private Paging {
public:
    static void OpenRegulationInfoWindow(Row<BattleTableData> battle, const std::string& title);
    /// With `showStatus`, the details of an enemy include its status values.
    void SetUp(Row<BattleTableData> battle, const std::string& title, bool showStatus);

    void OnCreate() override { ConnectPages(*this, AtEnd::Hides); }

private:
    Field<Template<UIRegulationWaveContainer>> waveContainer{"WaveContainer"};
    Field<Ref<UILabel>> titleLabel{"titleLabel"}, bpLabel{"bpLabel"};

    CellList<UIRegulationWaveContainer> waves;
};

} // namespace yondel
