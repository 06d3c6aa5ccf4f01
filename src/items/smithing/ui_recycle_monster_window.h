/*
 * Declares a window that takes a facility's row and serial in one call and a character's serial in
 * another.
 */
#pragma once
#include "masterdata/records.h"
#include "ui/window/window_base.h"

namespace yondel {

/// Turns monsters into anima.
class UIRecycleMonsterWindow : public WindowBase {
public:
    void SetUp(Row<YondelFacilityData> facilityData, std::uint32_t facilitySerial);
    void SetActiveCharacter(std::uint32_t serial);
};

} // namespace yondel
