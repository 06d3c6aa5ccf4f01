/*
 * Declares the panel where costumes are tried on and equipped. Its owner calls SetUp with a
 * character and a callback that dresses the model, and the cells report their clicks back to the
 * panel. The character, the list of cells and the chosen code belong together, and Refresh brings
 * them back in step.
 */
#pragma once
#include "core/shared.h"
#include "ui/forward.h"
#include "ui/ui_view.h"

#include "engine/object_template.h"

namespace yondel {

class CharacterInventoryInfo;
class CostumeCell;
class RarityCostumeCell;
class UIPremiumCostumeCell;

/// Lets the player try costumes on a character, and make it wear an owned one.
class UICharacterOutfit : public UIView {
public:
    using Character = Shared<CharacterInventoryInfo>;
    using Dress = std::function<void(const Character&, std::uint64_t costumeCode)>;
    // An empty callback keeps the one given earlier.
    void SetUp(const Character& charaInfo, Dress onChangeCharacterModelView);
    /// Rebuilds the list of costumes.
    void Refresh();
    void CloseClear();
    const Character& CurrentCharacter() const { return character; }
    /// Whether a costume has been chosen for the model since SetUp.
    bool IsDressingRoom() const { return isDressingRoom; }
    // Called after the character has been cleared, so CurrentCharacter is already null inside it.
    std::function<void()> OnDeactivatedOutfitWindow;

    void OnChangedCostume(CostumeCell& selectedCell);
    // Remembers the code and dresses the model, but marks no cell and leaves the confirm button as
    // it is.
    void OnChangedCostume(std::uint64_t costumeCode);
    void SelectPremiumCostumeCell(std::uint64_t itemCode);
    void DeselectAllCostume();
    void OnClickConfirmWear();
    UIScrollView* CostumeScrollView() const { return costumeScrollView.Get(); }
    static std::string GetConfirmWearText(std::uint32_t currentCharacterSerial);

private:
    void OnDisappear() override;
    void AddRarityForms(std::uint64_t worn);
    Routine Wear(Character wearer, std::uint64_t costume);

    Field<Ref<UITable>> costumeTable{"costumeTable"};
    Field<Ref<UIScrollView>> costumeScrollView{"costumeScrollView"};
    Field<Template<RarityCostumeCell>> rarityCellTemplate{"rarityCellTemplate"};
    Field<Template<UIPremiumCostumeCell>> premiumCellTemplate{"premiumCellTemplate"};
    Field<Ref<UIButton>> confirmWearButton{"confirmWearButton"};
    Handler<&UICharacterOutfit::OnClickConfirmWear> confirm;

    Character character;
    Dress dress;
    std::vector<Ref<CostumeCell>> cells;
    // Is 0 while nothing is chosen.
    std::uint64_t costumeCodeForChange = 0;
    bool isDressingRoom = false;
};

} // namespace yondel
