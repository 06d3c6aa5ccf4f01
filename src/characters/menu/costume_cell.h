/*
 * Holds the state shared by the cells of a costume list, and the variant that shows a hero's look
 * at one rarity. A derived cell passes its data to Show, which ties it to the outfit panel. Later
 * the panel sets the selected and equipped marks, and clicks reach the derived class through
 * OnClickSelected.
 */
#pragma once
#include "core/ui_utility.h"
#include "core/yondel_behaviour.h"
#include "masterdata/item_data.h"
#include "ui/forward.h"

namespace yondel {

class CharacterInventoryInfo;
class UICharacterOutfit;

/// A costume that a character can wear.
class CostumeCell : public YondelBehaviour {
public:
    std::uint64_t CostumeCode() const { return code; }
    bool IsEquiped() const { return isEquiped; }
    bool IsSelected() const { return isSelected; }
    bool IsPossenssion() const { return isPossenssion; }
    // Flag and frame change together, so what the getter returns matches what was last shown.
    void SetIsEquiped(bool value) { UIUtility::SetActive(equipedFrame, isEquiped = value); }
    void SetIsSelected(bool value) { UIUtility::SetActive(selectFrame, isSelected = value); }
    void SetIsPossenssion(bool value);
    virtual void OnClickSelected() = 0;

protected:
    // Clears the selection but leaves the equipped and possession flags alone, so callers must set
    // those themselves.
    void Show(UICharacterOutfit& outfit, const IYondelItemData& costume, const std::string& name);
    Ref<UICharacterOutfit> outfitInfo;

private:
    Field<Ref<UILabel>> costumeName{"costumeName"};
    Field<Ref<UIItemDataIcon>> costumeIcon{"costumeIcon"};
    Field<Ref<SceneObject>> selectFrame{"selectFrame"}, equipedFrame{"equipedFrame"}, enabledGroup{"enabledGroup"},
        disabledGroup{"disabledGroup"};
    Handler<&CostumeCell::OnClickSelected> click;
    std::uint64_t code = 0;
    bool isEquiped = false, isSelected = false, isPossenssion = false;
};

/// The look of a hero at one rarity, which stays available after further evolutions.
class RarityCostumeCell : public CostumeCell {
public:
    void Setup(const CharacterInventoryInfo& charaInfo, const CharacterData& form, UICharacterOutfit& outfit);
    void OnClickSelected() override;

private:
    Field<Ref<UILabel>> releaseDescriptionLabel{"ReleaseDescriptionLabel"};
};

} // namespace yondel
