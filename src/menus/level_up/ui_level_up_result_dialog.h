/*
 * Declares a window with two alternative setups that fill the same widgets, one from two states of
 * a character and one from two level records of the yondel. Whichever ran last determines how
 * closing behaves.
 */
#pragma once
#include "core/shared.h"
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

class CharacterInventoryInfo;
class UICharacterCellLarge;
class UIStatChangeRow;
class UIStatChanges;

/// The levels and stats that a character or the yondel has gained.
class UILevelUpResultDialog : public FieldWindow {
public:
    void SetUp(
        const Shared<CharacterInventoryInfo>& before, const Shared<CharacterInventoryInfo>& after, bool isInParty);
    // Takes the gained experience as a number of its own, whereas `SetUp` works it out from its
    // two states.
    void SetUpYondel(const IconData& iconData, const std::string& name, const YondelLevelTableData& before,
        const YondelLevelTableData& after, std::uint32_t addExp);
    void OnClickClose() override;

private:
    void ShowLevels(std::uint32_t before, std::uint32_t after);

    Field<Ref<UIStatChangeRow>> levelRow{"levelRow"};
    Field<Ref<SceneObject>> characterOnly{"characterOnly"}; // the gauge and the level limit of a character
    Field<Ref<UICharacterCellLarge>> characterCell{"characterCell"};
    Field<Ref<UIStatChanges>> statChanges{"statChanges"};
    Field<Ref<UILabel>> nameLabel{"nameLabel"}, expGot{"expGot"};
    Field<Ref<UILabel>> beforeMaxLevelLabel{"beforeMaxLevelLabel"}, afterMaxLevelLabel{"afterMaxLevelLabel"};
    Field<Ref<UIProgressBar>> expGauge{"expGauge"};
    // Set anew by each setup, because one window object can show both kinds of result in turn.
    bool isCharacterLevelUp = false;
};

} // namespace yondel
