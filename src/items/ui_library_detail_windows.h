#pragma once
#include "items/character_library_model.h"
#include "ui/window/window_base.h"

namespace yondel {

// What the library tells of one thing.

class UICharacterLibraryDetailWindow : public WindowBase {
public:
    void SetUp(const CharacterLibraryData& data);
    void ToggleToAttributeTab();
};

struct UIEquipmentLibraryDetailWindow {
    static void Open(const ItemData& item);
};

class UIMaterialLibraryDetailWindow : public WindowBase {
public:
    static void OpenByStackItemId(std::uint64_t itemCode, bool isAcquirable = false, bool isEnableBottomButton = true);
    void SetupByAnimaData(const IYondelItemData& anima);
};

} // namespace yondel
