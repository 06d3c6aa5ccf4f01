#pragma once
#include "masterdata/records.h"
#include "ui/window/window_base.h"

namespace yondel {

/// The enemies of a battle, wave by wave.
class UIRegulationInfoWindow : public WindowBase {
public:
    void SetUp(Row<BattleTableData> battle, const std::string& title, bool showStatus);
};

} // namespace yondel
