#pragma once
#include "battle/formations/views/paging.h"
#include "masterdata/records.h"
#include "ui/window/field_window.h"

namespace yondel {

class UICharacterCellLarge;

/// The enemies of one wave.
class UIRegulationWaveContainer : public YondelBehaviour {
public:
    UIRegulationWaveContainer(); // where the classes of its widgets are known
    void SetUp(std::uint32_t waveNumber, const std::vector<Row<BattleWaveTableData>>& enemies, bool showStatus);

private:
    Field<std::vector<Ref<UICharacterCellLarge>>> enemyCellList{"enemyCellList"};
    Field<Ref<UILabel>> waveLabel{"waveLabel"};
};

/// The enemies of a battle, wave by wave.
class UIRegulationInfoWindow : public FieldWindow, private Paging {
public:
    static void OpenRegulationInfoWindow(Row<BattleTableData> battle, const std::string& title);
    /// With `showStatus` an enemy's details tell its values, too.
    void SetUp(Row<BattleTableData> battle, const std::string& title, bool showStatus);

    void OnCreate() override { ConnectPages(*this, AtEnd::Hides); }

private:
    Field<Template<UIRegulationWaveContainer>> waveContainer{"WaveContainer"};
    Field<Ref<UILabel>> titleLabel{"titleLabel"}, bpLabel{"bpLabel"};

    CellList<UIRegulationWaveContainer> waves;
};

} // namespace yondel
