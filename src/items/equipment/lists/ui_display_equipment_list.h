/*
 * Declares the view for choosing a slot's look and the cell for one such look. The view owns the
 * state: the look in effect, the selection and the costume block. Cells only receive it through
 * SetCellStatus() and report taps through the callback given in Setup().
 */
#pragma once
#include "core/shared.h"
#include "items/libraries/character_library_model.h"
#include "protocol/quests_forward.h"
#include "ui/forward.h"
#include "ui/ui_view.h"
#include "ui/widget/carousel_list.h"
#include "ui/widget/tabs.h"

namespace yondel {

class CharacterInventoryInfo;

/// A look that the character's equipment can have. Covered until the player has had that equipment.
class UIDisplayEquipmentCell : public YondelBehaviour {
public:
    void Setup(const CharacterLibraryData& equipment, std::function<void(Row<ItemData>)> onClick);
    // Either row may be the cell's own: the first puts the equipped mark on it, the second the
    // selection frame. Call it after Setup(), which sets the row compared.
    void SetCellStatus(Row<ItemData> equippedEquipment, Row<ItemData> previewSelectedEquipment);
    void OnClickCell() { SafeInvoke(onClickCell, item); }

private:
    Field<Ref<UIItemDataIcon>> itemDataIcon{"itemDataIcon"};
    Field<Ref<SceneObject>> disableMask{"disableMask"};
    Handlers<&UIDisplayEquipmentCell::OnClickCell> handlers;

    Row<ItemData> item;
    // Empty while the look is unknown, which makes the cell ignore taps.
    std::function<void(Row<ItemData>)> onClickCell;
};

/// The looks that a character can show instead of those of its equipment. The character window's model previews them.
class UIDisplayEquipmentList : public UIView {
public:
    using Library = std::vector<CharacterLibraryData>;
    /// Whether a slot has more than one look.
    static bool OffersChoice(const Library& library);

    // Can be called repeatedly, also before the view appears. Each reload resets the selection to
    // the look in effect.
    void Setup(const Shared<CharacterInventoryInfo>& character, Library library);
    void OnClickConfirmButton();

    void OnCreate() override;

private:
    void OnAppear() override;
    void OnDisappear() override;
    void Load(std::uint8_t equipSlot);
    // Returns null if neither the avatar nor the worn item gives an equippable item.
    Row<ItemData> LookInEffect(std::uint8_t equipSlot) const;
    bool IsFixedByCostume(std::uint8_t equipSlot) const;
    void OnClickCell(Row<ItemData> item);
    void OnResponseUpdateAvatar(const A2C_response_update_avatar& reply);
    void ShowSelection();
    std::vector<std::uint64_t> GetModifiedAvatarData() const;

    Field<Ref<CarouselTableView>> grid{"grid"};
    Field<Template<UIDisplayEquipmentCell>> cellTemplate{"cellTemplate"};
    Field<Ref<UIToggle>> toggleMain{"toggleMain"}, toggleSub{"toggleSub"};
    Field<Ref<UIButton>> confirmButton{"confirmButton"};
    Field<Ref<UILabel>> costumeWarningLabel{"costumeWarningLabel"};
    Handlers<&UIDisplayEquipmentList::OnClickConfirmButton> handlers;

    Tabs<std::uint8_t> slotTabs;
    CarouselList<UIDisplayEquipmentCell, CharacterLibraryData> cells;
    Shared<CharacterInventoryInfo> characterInventoryInfo;
    // The full library for both slots. Load() filters it anew for each tab and changes the status
    // only in its filtered copy.
    Library equipments;
    // Equal after each Load(). Confirming is possible only while they differ.
    Row<ItemData> equippedEquipment, previewSelectedEquipment;
    // Applies to the slot of the current tab, not to the character as a whole.
    bool isBlockedByCostume = false;
};

} // namespace yondel
