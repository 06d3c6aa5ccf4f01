#include "items/equipment/board/ui_equipment_board.h"

#include "core/ui_utility.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "items/equipment/runes/rune_price.h"
#include "items/equipment/runes/ui_rune_status_popup.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"

namespace yondel {
namespace {

std::optional<std::uint32_t> SlotCodeIn(const std::string& objectName)
{
    constexpr std::string_view prefix = "EquipmentSlot_";
    if (objectName.find(prefix) == std::string::npos) return {};
    return Parse<std::uint32_t>(Replace(objectName, prefix, ""));
}

/// The durations of a row of line animations: each is shorter than the one before, down to 0.2 seconds.
class LineDurations {
public:
    float Next()
    {
        acceleration = std::min(acceleration * 2, 0.1f);
        return std::exchange(duration, std::max(duration - acceleration, 0.2f));
    }

private:
    float duration = 0.4f, acceleration = 0.04f;
};

} // namespace

SceneObject* UIEquipmentBoard::GetSlotObject(std::uint32_t slotCode) const
{
    if (slotCode == EquipmentBoardSlotInfo::center) return &centerSlot->object;
    const auto found = slotDict.find(slotCode);
    return found != slotDict.end() ? &found->second->object : nullptr;
}

void UIEquipmentBoard::Redraw()
{
    StopDrawing();
    if (!inventoryInfo) return;
    centerSlot->Setup(OrEmpty(OrEmpty(inventoryInfo->Data()).icon), Board().recommendation);
    SetupSlots();
    SetupLines();
    UpdateAwakeLabel();
}

void UIEquipmentBoard::SetupSlots()
{
    slotDict.clear();
    for (UIEquipmentBoardSlot* place : slotRoot->Below<UIEquipmentBoardSlot>(true)) {
        const auto code = SlotCodeIn(place->object.name);
        if (!code || code == EquipmentBoardSlotInfo::center) continue;
        const auto* slot = Board().GetEquipmentBoardSlotInfo(*code);
        place->object.SetActive(slot != nullptr);
        if (!slot) continue;
        place->SetUp(*slot, [this](std::uint32_t tapped) { OnSlotClick(tapped); });
        slotDict.emplace(*code, place);
    }
}

void UIEquipmentBoard::SetupLines()
{
    lines.clear();
    UIUtility::DeleteObjects(furtherLines);
    for (const auto& [code, place] : slotDict) {
        const EquipmentBoardSlotInfo& slot = *Board().GetEquipmentBoardSlotInfo(code);
        bool hasLine = false;
        for (const std::uint32_t parent : slot.Parents()) {
            SceneObject* target = GetSlotObject(parent);
            if (!target) continue;
            Ref<Line> line = place->RelationLine;
            if (std::exchange(hasLine, true)) {
                line = UIUtility::InstantiateGetComponent(&place->object, relationLineTemplate);
                furtherLines.emplace_back(&line->object);
            }
            line->SetupLine(*target, slot.open && Board().IsSlotOpen(parent));
            lines[{code, parent}] = line;
        }
        UIUtility::SetActive(place->RelationLine, hasLine);
    }
}

void UIEquipmentBoard::UpdateAwakeLabel()
{
    if (!inventoryInfo->CharacterInfo()) return levelLabel->SetText("");
    levelLabel->SetText(TextOf("DIC_EQUIP_AWAKENING_VALUE_LABEL") + " " +
                        TextOf("DIC_CMN_FRACTION_FORMAT2", Board().AwakeCount(), inventoryInfo->MaxAwakeningValue()));
}

Routine UIEquipmentBoard::DrawLine(std::vector<std::uint32_t> openedSlots, bool isEasySet)
{
    LineDurations durations;
    for (const EquipmentBoardSlotInfo& slot : Board().SlotsOf(openedSlots)) {
        bool isShown = false;
        for (const std::uint32_t parent : slot.Parents()) {
            if (!lines.contains({slot.slotCode, parent}) || !Board().IsSlotOpen(parent)) continue;
            if (!std::exchange(isShown, true)) StartRoutine(ShakeEffect(slot.slotCode));
            co_await GrowLine(parent, slot.slotCode, durations.Next());
        }
    }
    // Open slots may also be children of the new ones: draw their lines, too.
    SetupSlots();
    SetupLines();
    UpdateAwakeLabel();
    if (isEasySet) Tell("DIC_EQUIP_RUNE_EASY_SET_FINISH_MESSAGE");
}

Routine UIEquipmentBoard::GrowLine(std::uint32_t parentCode, std::uint32_t slotCode, float duration)
{
    const Ref<Line> standing = lines.at({slotCode, parentCode}),
                    growing = UIUtility::InstantiateGetComponent(GetSlotObject(parentCode), relationLineTemplate);
    growingLine = &growing->object;
    growing->slotColor = Color(standing->slotColor);
    growing->Setup(*GetSlotObject(slotCode));
    co_await growing->LineAnimation(duration);
    standing->SetOpen(true);
    UIUtility::DeleteObject(growingLine);
}

Routine UIEquipmentBoard::ShakeEffect(std::uint32_t slotCode)
{
    const Ref<UIEquipmentBoardSlot> place = slotDict.at(slotCode);
    const EquipmentBoardSlotInfo slot = *Board().GetEquipmentBoardSlotInfo(slotCode);
    place->SetOpen(true);
    place->PlayAnimation();
    SoundManager::OneShotSE(Sound::SEID::RuneSet);
    co_await Seconds(0.1f);

    if (auto* popup = UIUtility::InstantiateGetComponent(&place->object, statusPopupTemplate)) {
        const EquipmentBoardEffectData& effect = *slot.equipmentBoardEffectData;
        popup->Setup(effect.effectCode, TruncateTo<std::int32_t>(effect.effectValue),
            RunePrice(slot.equipmentBoardData->itemUpgradePrice, paidCampaign));
        popup->PlayAnimation();
    }
    std::erase_if(effects, [](const EffectHandle& effect) { return !effect && !effect.IsLoading(); });
    EffectRootController::CreateOneShotUIEffect(
        {.id = EffectID::RuneOpenEffect}, effects.emplace_back().Expect([this, place](EffectController& effect) {
            EffectRootController::PlaceInInterface(effect, &place->transform);
            onCreateEffect(effect);
        }));
    co_await Seconds(0.05f);
    PlayOnlyClip(boardShakeAnim);
}

void UIEquipmentBoard::StopDrawing()
{
    lineDrawing.Stop();
    UIUtility::DeleteObject(growingLine);
}

} // namespace yondel
