#pragma once
#include "masterdata/records.h"
#include "ui/layout/icon.h"

#include "engine/ui/touch.h"
#include "engine/ui/ui_toggle.h"

namespace yondel {

/// One of the looks from which the player chooses.
class UIAvatarItemCell final : public YondelBehaviour, public TouchListener {
public:
    Event<UIAvatarItemCell&> OnItemSelectedAction; // also called when another cell is selected instead
    Event<UIAvatarItemCell&> OnClickCell;
    void SetUp(const AvatarItemData& item, int toggleGroup, bool isOn);
    void SetLocked(bool isLocked);
    const AvatarItemData& ItemData() const { return itemData; }
    bool IsOn() const { return toggle && toggle->Value(); }

private:
    void OnCreate() override;
    void OnClick() override { OnClickCell(*this); }
    void OnItemSelected() { OnItemSelectedAction(*this); }
    Field<Ref<UIIcon>> itemIcon{"itemIcon"};
    Field<Ref<UIToggle>> toggle{"toggle"};
    Field<Ref<SceneObject>> lockedIcon{"lockedIcon"};
    AvatarItemData itemData;
};

} // namespace yondel
