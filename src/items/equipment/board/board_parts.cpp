/*
 * Draws the pieces of a board: the lines between slots, the slots' pictures and the item in the
 * centre. A line needs its target from Setup before anything else, because its angle and its full
 * height both come from the offset between the two slots. The open state can change later without
 * a new setup.
 */
#include "items/equipment/board/board_parts.h"

#include "core/ui_utility.h"
#include "ui/widgets.h"

#include "engine/numbers.h"

namespace yondel {

void PlayOnlyClip(const Ref<AnimationPlayer>& player)
{
    if (player && !player->States().empty()) player->Play(player->States().front().name);
}

Vec3 UIEquipmentBoardRelationLine::Offset() const
{
    // The line's parent is its own slot. The two local positions can be compared only if both
    // slots have the same parent.
    return transform.Parent()->LocalPosition() - target->transform.LocalPosition();
}

// An offset of (30, 40) has the length 50, which gives a height of 82.
int UIEquipmentBoardRelationLine::FullHeight() const { return LineBaseHeight + TruncateTo<int>(glm::length(Offset())); }

void UIEquipmentBoardRelationLine::Setup(SceneObject& targetSlot)
{
    target = &targetSlot;
    const Vec3 offset = Offset();
    // The unturned line points up: for a target straight above, the offset points down, and -90 +
    // 90 gives 0.
    transform.SetLocalAngles({0, 0, glm::degrees(std::atan2(offset.y, offset.x)) + 90});
    sprite->SetSize(LineBaseWidth, LineBaseHeight);
}

void UIEquipmentBoardRelationLine::SetupLine(SceneObject& targetSlot, bool open)
{
    Setup(targetSlot);
    SetOpen(open);
    sprite->SetHeight(FullHeight());
}

void UIEquipmentBoardRelationLine::SetOpen(bool open)
{
    sprite->SetColor(open ? static_cast<const Color&>(slotColor) : Color{});
    sprite->SetSpriteName(open ? "Line_on" : "Line_off");
}

Routine UIEquipmentBoardRelationLine::LineAnimation(float duration)
{
    SetOpen(true);
    sprite->SetDepth(sprite->Depth() + 1);
    const Ref<TweenHeight> growth = tweenHeight;
    growth->duration = duration;
    growth->from = float{LineBaseHeight};
    growth->to = static_cast<float>(FullHeight());
    growth->PlayForward();
    // Waits on its own Ref instead of the member, and ends when the tween is disabled or no longer
    // exists.
    co_await Until([growth] { return !growth || !growth->Enabled(); });
}

std::string UIEquipmentBoardSlot::SpriteNameOf(std::uint32_t slotType)
{
    // The slot types for one stat have consecutive numbers: first those that add a fixed amount, then those that
    // multiply.
    struct Family {
        // `count` includes the fixed ones: 2 and 4 mean two types that add and two that multiply.
        std::uint32_t firstType, fixed, count;
        const char* name;
    };
    constexpr Family families[] = {{31001, 2, 4, "HP"}, {32001, 2, 4, "ATK"}, {33001, 2, 4, "MGC"},
        {34001, 2, 4, "DEF"}, {35001, 2, 4, "RES"}, {37001, 0, 2, "INT"}, {38001, 0, 2, "Dup"}, {39001, 0, 2, "Ddown"},
        {31101, 0, 2, "Summon"}};
    constexpr std::uint32_t firstLock = 36001, locks = 3;

    // The subtraction is unsigned, so a type below the first lock wraps to a huge number and one
    // comparison tests both ends. 36002 gives "Rune_Lock2".
    if (slotType - firstLock < locks) return Format("Rune_Lock{0}", slotType - firstLock + 1);
    for (const auto& [firstType, fixed, count, name] : families) {
        // Wraps in the same way for types below the family. 31004 is place 3 of the first family:
        // not below 2 but below 4, so it becomes "Rune_HP_magnification2".
        const std::uint32_t place = slotType - firstType;
        if (place < fixed) return Format("Rune_{0}_fixed{1}", name, place + 1);
        if (place < count) return Format("Rune_{0}_magnification{1}", name, place - fixed + 1);
    }
    return {};
}

void UIEquipmentBoardSlot::SetUp(const EquipmentBoardSlotInfo& slotInfo, std::function<void(std::uint32_t)> onClick)
{
    object.SetActive(true);
    SlotCode = slotInfo.slotCode;
    onSlotClick = std::move(onClick);
    // The icon's colour shows whether the slot is open, so the button must not change colours
    // itself.
    button->changesColor = false;
    icon->SetSpriteName(SpriteNameOf(slotInfo.equipmentBoardData->slotType));
    UIUtility::SetLabelText(effectLabel, std::to_string(SlotCode));
    SetOpen(slotInfo.open);
}

void UIEquipmentBoardSlot::SetOpen(bool open)
{
    constexpr float grey = 128.0f / 255;
    icon->SetColor(open ? Color{} : Color{grey, grey, grey});
}

void UIEquipmentBoardCenterSlot::Setup(const IconData& iconData, std::uint32_t recommendation)
{
    itemIcon->Set(iconData);
    // Arrows count from 1, so 0 or a number beyond the last arrow hides them all.
    for (std::uint32_t number = 1; const auto& arrow : arrowSprites)
        UIUtility::SetActive(arrow, number++ == recommendation);
}

} // namespace yondel
