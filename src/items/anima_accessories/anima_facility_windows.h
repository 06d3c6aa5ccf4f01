#pragma once
#include "masterdata/records.h"
#include "ui/window/window_base.h"

namespace yondel {

/// Makes anima out of others.
class UIAnimaSynthesisWindow : public WindowBase {
public:
    void Setup(std::uint64_t itemCode, WindowIndex prevWindow);
};

/// At which rate anima are converted.
class UIAnimaConverterRateSelectWindow : public WindowBase {
public:
    void Setup(std::uint32_t facilitySerial, Row<YondelFacilityData> facilityData);
};

/// Makes characters stronger with anima.
class AnimaEnhanceModel : public Model {
public:
    static void OpenAnimaEnhanceCharacterSelectWindow();
};

} // namespace yondel
