#pragma once
#include "core/yondel_behaviour.h"
#include "items/equipment/equipment_board_info.h"
#include "ui/forward.h"

#include "engine/color.h"

namespace engine {
class TweenHeight;
}

// The parts of a board's picture. UIEquipmentBoard decides what they show.
namespace yondel {

/// Plays the only clip of an animation player. Does nothing if `player` is none.
void PlayOnlyClip(const Ref<AnimationPlayer>& player);

/// The line from its own slot to another slot.
class UIEquipmentBoardRelationLine : public YondelBehaviour {
public:
    static constexpr int LineBaseWidth = 50, LineBaseHeight = 32;

    /// Points the line at the target slot. The line is short at first; LineAnimation lets it grow.
    void Setup(SceneObject& targetSlot);
    void SetupLine(SceneObject& targetSlot, bool open);
    void SetOpen(bool open);
    /// Lets the line grow until it reaches the target.
    Routine LineAnimation(float duration);

    Field<Color> slotColor{"slotColor"};

private:
    /// The vector from the target to the line's own slot.
    Vec3 Offset() const;
    int FullHeight() const;

    Field<Ref<UISprite>> sprite{"sprite"};
    Field<Ref<TweenHeight>> tweenHeight{"tweenHeight"};

    Ref<SceneObject> target;
};

class UIEquipmentBoardSlot : public YondelBehaviour {
public:
    void SetUp(const EquipmentBoardSlotInfo& slotInfo, std::function<void(std::uint32_t)> onClick);
    void SetOpen(bool open);
    void PlayAnimation() { PlayOnlyClip(setAnim); }
    void OnSlotClick() { SafeInvoke(onSlotClick, SlotCode); }
    UIButton* GetButton() const { return button.Get(); }
    /// The slot's own picture, without the line to its parent slot.
    UISprite* Picture() const { return icon.Get(); }
    /// The sprite of a rune slot; empty for an unknown type.
    static std::string SpriteNameOf(std::uint32_t slotType);

    std::uint32_t SlotCode = 0;
    /// The line to the slot's first parent.
    Field<Ref<UIEquipmentBoardRelationLine>> RelationLine{"RelationLine"};

private:
    Field<Ref<UISprite>> icon{"icon"};
    Field<Ref<UIButton>> button{"button"};
    Field<Ref<UILabel>> effectLabel{"effectLabel"};
    Field<Ref<AnimationPlayer>> setAnim{"setAnim"};
    Handlers<&UIEquipmentBoardSlot::OnSlotClick> handlers;

    std::function<void(std::uint32_t)> onSlotClick;
};

/// The centre of the board: the item itself, with an arrow towards the recommended slots.
class UIEquipmentBoardCenterSlot : public YondelBehaviour {
public:
    void Setup(const IconData& iconData, std::uint32_t recommendation);

private:
    Field<Ref<UIIcon>> itemIcon{"itemIcon"};
    Field<std::vector<Ref<SceneObject>>> arrowSprites{"arrowSprites"};
};

} // namespace yondel
