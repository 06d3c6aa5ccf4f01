#pragma once
#include "items/character_library_model.h"
#include "ui/window/window_base.h"

namespace yondel {

// What the library tells of one thing.

class UICharacterLibraryDetailWindow : public WindowBase {
public:
    void SetUp(const CharacterLibraryData& data);
    void ToggleToAttributeTab();
    /// With a way back to the character window; a rarity of 0 is the first.
    void SetUpWithSwitchCharacterWindow(const CharacterLibraryData& data, std::int32_t targetRarity);
    enum class Tab { Ability, Skill, Equipments };
    void ToggleToTab(Tab tab);
    void RefreshCharacterEquipmentLibrary();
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
