#pragma once
#include "core/yondel_behaviour.h"
#include "items/equipment/equipment_board_info.h"
#include "ui/forward.h"

#include "engine/color.h"

namespace engine {
class TweenHeight;
}

// What the picture of a board is made of. The window decides what they show.
namespace yondel {

/// Of a player that has just one; none is no error.
void PlayOnlyClip(const Ref<AnimationPlayer>& player);

/// From the slot that it lies in to another.
class UIEquipmentBoardRelationLine : public YondelBehaviour {
public:
    static constexpr int LineBaseWidth = 50, LineBaseHeight = 32;

    /// Points at it, but doesn't reach it yet.
    void Setup(SceneObject& targetSlot);
    void SetupLine(SceneObject& targetSlot, bool open);
    void SetOpen(bool open);
    /// It grows until it reaches its target.
    Routine LineAnimation(float duration);

    Field<Color> slotColor{"slotColor"};

private:
    /// From the target to its own slot.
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
    /// Without the line to its parent, which belongs to the button.
    UISprite* Picture() const { return icon.Get(); }
    /// Of the picture of a rune; empty for an unknown type.
    static std::string SpriteNameOf(std::uint32_t slotType);

    std::uint32_t SlotCode = 0;
    /// To its first parent.
    Field<Ref<UIEquipmentBoardRelationLine>> RelationLine{"RelationLine"};

private:
    Field<Ref<UISprite>> icon{"icon"};
    Field<Ref<UIButton>> button{"button"};
    Field<Ref<UILabel>> effectLabel{"effectLabel"};
    Field<Ref<AnimationPlayer>> setAnim{"setAnim"};
    Handlers<&UIEquipmentBoardSlot::OnSlotClick> handlers;

    std::function<void(std::uint32_t)> onSlotClick;
};

/// The item itself, with an arrow towards the slots that are recommended.
class UIEquipmentBoardCenterSlot : public YondelBehaviour {
public:
    void Setup(const IconData& iconData, std::uint32_t recommendation);

private:
    Field<Ref<UIIcon>> itemIcon{"itemIcon"};
    Field<std::vector<Ref<SceneObject>>> arrowSprites{"arrowSprites"};
};

} // namespace yondel
