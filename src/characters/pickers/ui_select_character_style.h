#pragma once
#include "core/shared.h"
#include "items/libraries/character_library_model.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class CharacterInventoryInfo;
class UISelectCharacterStyleCell;

/// Lets the player choose among the styles of one hero.
class UISelectCharacterStyle : public FieldWindow {
public:
    using Character = Shared<CharacterInventoryInfo>;
    /// Opens the window. `onChosen` is called only with a style that the player taps.
    static void Choose(const CharacterInventoryInfo& character, std::function<void(const Character&)> onChosen);

    /// Lists the owned styles. The chosen one becomes the current style. `onClose` gets it, or none if nothing was
    /// chosen.
    void Setup(const CharacterInventoryInfo& character, std::function<void(const Character&)> onClose);
    /// Lists all styles, owned or not.
    void SetupLibraryMode(
        std::uint64_t originalBaseCode, std::function<void(const std::optional<CharacterLibraryData>&)> onClose);
    void Close() override;

private:
    Field<Ref<UIGrid>> charaGrid{"charaGrid"};
    Field<Ref<UIScrollView>> charaScrollView{"charaScrollView"};
    Field<Template<UISelectCharacterStyleCell>> cellTemplate{"cellTemplate"};
    Handler<&UISelectCharacterStyle::Close> cancel{"ResetAndClose"};
    std::vector<Ref<UISelectCharacterStyleCell>> characterList;
    std::function<void(const Character&)> onClose;
    std::function<void(const std::optional<CharacterLibraryData>&)> onCloseLibraryMode;
    std::uint32_t openSelectSerial = 0, lastSelectSerial = 0;
    std::optional<CharacterLibraryData> lastSelectLibraryData;

    UISelectCharacterStyleCell& AddCell();
};

} // namespace yondel
