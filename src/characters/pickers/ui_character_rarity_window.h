#pragma once
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

#include "engine/object_template.h"

namespace yondel {

class UICharacterCellSmall;
struct CharacterLibraryData;

/// All rarities and styles of one hero or monster that the library has opened, to choose a look from.
class UICharacterRarityWindow : public FieldWindow {
public:
    // Subscribe before Setup. Closing the window removes all subscribers.
    /// Raised with the icon of the tapped form.
    Event<const IconData&> OnTapCell;
    Event<const CharacterData&> OnTapCharacter; // raised by the same tap, with the form's row
    Event<std::uint64_t> OnTapCostumeCell;

    void Setup(const CharacterLibraryData& entry, bool showCostume);
    void Close() override;

private:
    /// False for an avatar whose gender the player has not chosen.
    bool AddForm(const CharacterData& form);
    void AddCostumes(std::uint64_t baseCharacterCode);

    Field<Ref<UIGrid>> grid{"grid"};
    Field<Ref<UIScrollView>> scrollView{"scrollView"};
    Field<Template<UICharacterCellSmall>> cellTemplate{"cellTemplate"};
    Field<Template<UIItemDataIcon>> iconTemplate{"iconTemplate"};
    std::vector<Ref<SceneObject>> cells;
};

} // namespace yondel
