#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// What can be made at the smithy.
class UIEquipSmithingTopMenu : public WindowBase {
public:
    void SetUp(bool isFromFacility);
};

/// Makes materials out of others.
class UIItemSynthesisWindow : public WindowBase {
public:
    void SetupUpward(std::uint64_t itemCode, WindowIndex prevWindow);
    void SetupGenerate(std::uint64_t itemCode, WindowIndex prevWindow);
    void ClearClose(bool forceCloseInventory);
};

/// Makes equipment out of other equipment.
class UIEquipmentSynthesisWindow : public WindowBase {
public:
    void Clear(bool all);
    void Setup(bool isFromFacility);
};

} // namespace yondel
