#pragma once
#include "items/equipment/equipment_inventory_info.h"
#include "items/equipment/ui_equipment_stat_row.h"
#include "ui/ui_view.h"

namespace yondel {

/// A piece of equipment with its stats and its awakening value.
class UIEquipCell : public UIView {
public:
    using Equipment = Shared<EquipmentInventoryInfo>;
    using Character = Shared<CharacterInventoryInfo>;

    /// Shows by how much the equipment changes each stat, compared with an empty slot.
    virtual void SetUp(const Equipment& equipment, const Character& wearer, std::uint8_t equipSlot);
    /// Shows what the stats would be with `newArmorParam`.
    void SetUpByEquipmentBoard(const Equipment& equipment, const Character& wearer, const ArmorParam& newArmorParam);
    /// Ignores the extra limit breaks that the wearer grants.
    bool IsAwakeningMax() const;

    std::function<void(UIEquipCell&)> onTapChangeEquipment, onTapLimitBreak;
    virtual void OnClickChangeEquipment() { SafeInvoke(onTapChangeEquipment, *this); }
    void OnClickLimitBreak() { SafeInvoke(onTapLimitBreak, *this); }

    const Equipment& EquipInfo() const { return equipInfo; }
    std::uint8_t Slot() const { return slot; }
    SceneObject& GetEquipIconCell() const;

    void OnCreate() override;

protected:
    /// Shows the values of the stats.
    void SetCharacterParameterLabel(const ArmorParam& param);
    /// Shows the differences between `param` and `former`.
    void SetEquipmentParameterLabel(const ArmorParam& param, const ArmorParam& former = {});

    Field<StatRows> statRows{"statRows"};
    Equipment equipInfo;
    Character characterInfo;

private:
    Field<Ref<UIItemDataIcon>> equipIcon{"equipIcon"};
    Field<Ref<UILabel>> nameLabel{"nameLabel"}, nowLevelLabel{"nowLevelLabel"}, maxLevelLabel{"maxLevelLabel"};
    Field<Ref<UISprite>> slotIcon{"slotIcon"};
    Field<std::vector<std::string>> slotSpriteNames{"slotSpriteNames"};
    Field<std::vector<Ref<SceneObject>>> fullAwakeningMarks{"fullAwakeningMarks"}, notFullMarks{"notFullMarks"};
    Field<Ref<UIScrollView>> statsScrollView{"statsScrollView"};
    Handlers<&UIEquipCell::OnClickChangeEquipment, &UIEquipCell::OnClickLimitBreak> handlers;

    std::uint8_t slot = 0;
};

/// A candidate that could replace the worn equipment.
class UIEquipmentSelectCell : public UIEquipCell {
public:
    void SetupSelectCell(const std::optional<ArmorParam>& currentArmorParam, const Equipment& equipmentInfo,
        bool isAuxiliary, bool isOnlyShowEquipmentInfo);
    UIButton* GetSetChangeEquipmentButton() const { return setEquipmentButton.Get(); }

private:
    Field<Ref<UIButton>> setEquipmentButton{"setEquipmentButton"};
    Field<Ref<SceneObject>> countRoot{"countRoot"}; // only used by layouts
    Field<Ref<UILabel>> countLabel{"countLabel"};
};

} // namespace yondel
