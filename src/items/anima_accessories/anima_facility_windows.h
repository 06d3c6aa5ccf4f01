#pragma once
#include "core/shared.h"
#include "masterdata/records.h"
#include "ui/window/window_base.h"

namespace yondel {

class YondelPartsInventoryInfo;

/// Makes anima out of others.
class UIAnimaSynthesisWindow : public WindowBase {
public:
    void Setup(std::uint64_t itemCode, std::optional<WindowIndex> prevWindow);
};

/// At which rate anima are converted.
class UIAnimaConverterRateSelectWindow : public WindowBase {
public:
    void Setup(std::uint32_t facilitySerial, Row<YondelFacilityData> facilityData);
};

/// What the anima converter is to work on.
class UIAnimaConverterSetWindow : public WindowBase {
public:
    void SetUpDismantle(const Shared<YondelPartsInventoryInfo>& part);
};

/// Makes characters stronger with anima.
class AnimaEnhanceModel : public Model {
public:
    static void OpenAnimaEnhanceCharacterSelectWindow();
};

} // namespace yondel
