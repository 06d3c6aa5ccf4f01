/*
 * Draws the rune board in two ways: Redraw rebuilds it at once, while the routine DrawLine
 * animates newly opened slots and then sets up slots and lines again. PlaceSlots gives the slot
 * objects their positions and names with their codes, SetupSlots reads the codes back and fills
 * slotDict, and SetupLines finds both ends of a line through slotDict, so they must run in this
 * order. Redraw stops a running animation first, because that still uses the old slots and lines.
 */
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

#include <algorithm>
#include <cmath>
#include <numbers>
#include <set>

namespace yondel {
namespace {

// "EquipmentSlot_12" gives 12, and a name without the prefix gives none.
std::optional<std::uint32_t> SlotCodeIn(const std::string& objectName)
{
    constexpr std::string_view prefix = "EquipmentSlot_";
    if (objectName.find(prefix) == std::string::npos) return {};
    return Parse<std::uint32_t>(Replace(objectName, prefix, ""));
}

/// Places for slots that the layout doesn't know: in rings around the centre, each slot one ring farther out than the
/// one that it hangs from.
std::map<std::uint32_t, Vec3> PlacesAroundCenter(const BoardSlots& slots)
{
    constexpr float wayToNextRing = 620, wayToNeighbour = 450, circle = 2 * std::numbers::pi_v<float>;
    struct Place {
        std::uint32_t code = EquipmentBoardSlotInfo::center;
        std::size_t parent = 0, ring = 0;
        float ends = 0; // how many slots without children hang from this one; its share of the circle depends on it
        float angle = 0, childrenFrom = 0;
    };
    std::vector<Place> places(1); // the centre, then each slot after its parent
    std::set<std::uint32_t> known{EquipmentBoardSlotInfo::center};
    const auto add = [&](std::uint32_t code, std::size_t parent) {
        // A slot with several parents is placed once, under the parent that is reached first and
        // so lies nearest to the centre.
        if (!known.insert(code).second) return;
        const std::size_t ring = places[parent].ring + 1;
        places.push_back({.code = code, .parent = parent, .ring = ring});
    };
    for (std::size_t at = 0; at < places.size(); ++at) {
        for (const EquipmentBoardSlotInfo& slot : slots)
            if (slot.HangsFrom(places[at].code)) add(slot.slotCode, at);
        // Takes effect only when all slots placed so far have been searched for children. Adding
        // one makes the condition false again, so its own children are placed before another such
        // slot is hung from the centre.
        for (const EquipmentBoardSlotInfo& slot : slots) // slots whose parents aren't on the board
            if (at + 1 == places.size()) add(slot.slotCode, 0);
    }
    // Goes backwards, so that a slot's sum is complete before it's added to its parent's. If one
    // of the centre's two slots has three childless children and the other has none, they get 3
    // and 1, and the centre gets 4.
    for (std::size_t at = places.size(); at-- > 1;) {
        places[at].ends = std::max(places[at].ends, 1.0f);
        places[places[at].parent].ends += places[at].ends;
    }
    // The first slot lies to the left of the centre, since the window is wider than it is high.
    places.front().childrenFrom = circle * (0.75f - places[1].ends / places.front().ends / 2);

    std::map<std::size_t, std::vector<float>> rings; // the angles on each, in ascending order
    for (std::size_t at = 1; at < places.size(); ++at) {
        Place &place = places[at], &parent = places[place.parent];
        const float share = circle * place.ends / places.front().ends;
        place.childrenFrom = parent.childrenFrom;
        place.angle = parent.childrenFrom + share / 2;
        parent.childrenFrom += share;
        rings[place.ring].push_back(place.angle);
    }
    std::map<std::size_t, float> radii;
    for (float radius = 0; const auto& [ring, angles] : rings) {
        // The way round from the last angle to the first is a gap, too; with a single slot it's
        // the full circle.
        float gap = circle - (angles.back() - angles.front());
        for (std::size_t next = 1; next < angles.size(); ++next) gap = std::min(gap, angles[next] - angles[next - 1]);
        // Keeps neighbours wayToNeighbour apart along the ring: 12 evenly spaced slots have a gap
        // of about 0.52, so the first ring's radius grows from 620 to about 859.
        radius = std::max(radius + wayToNextRing, wayToNeighbour / gap);
        radii[ring] = radius;
    }
    std::map<std::uint32_t, Vec3> found;
    for (std::size_t at = 1; at < places.size(); ++at) {
        const float angle = places[at].angle, radius = radii[places[at].ring];
        found[places[at].code] = Vec3(radius * std::sin(angle), radius * std::cos(angle), 0);
    }
    return found;
}

/// The durations of a row of line animations: each is shorter than the one before, down to 0.2 seconds.
class LineDurations {
public:
    float Next()
    {
        // The calls give 0.4, 0.32, 0.22 and from then on 0.2 seconds: the step doubles from 0.04
        // to 0.08 and is then capped at 0.1.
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
    PlaceSlots();
    SetupSlots();
    SetupLines();
    UpdateAwakeLabel();
}

void UIEquipmentBoard::PlaceSlots()
{
    std::map<std::uint32_t, UIEquipmentBoardSlot*> made;
    for (UIEquipmentBoardSlot* slot : slotRoot->Below<UIEquipmentBoardSlot>(true))
        if (const auto code = SlotCodeIn(slot->object.name)) made.emplace(*code, slot);
    // Recorded before anything is moved, so the layout's own places are still known after another
    // board has been arranged in rings.
    if (layoutPlaces.empty()) // this is the window's first board
        for (const auto& [code, slot] : made) layoutPlaces.emplace(code, slot->transform.LocalPosition());

    // A world's own layout may have no template for further slots. Then those that it knows stay in their places.
    const bool fitsLayout = !slotTemplate || std::ranges::all_of(Board().Slots(), [this](const auto& slot) {
        return slot.slotCode == EquipmentBoardSlotInfo::center || layoutPlaces.contains(slot.slotCode);
    });
    reach = Vec2(0);
    for (const auto& [code, place] : fitsLayout ? layoutPlaces : PlacesAroundCenter(Board().Slots())) {
        UIEquipmentBoardSlot*& slot = made[code];
        if (!slot) slot = UIUtility::InstantiateGetComponent(slotRoot, slotTemplate);
        if (!slot) continue;
        slot->object.name = "EquipmentSlot_" + std::to_string(code);
        slot->transform.SetLocalPosition(place);
        // The farthest distance on each axis: places (-620, 0) and (300, 500) give a reach of
        // (620, 500).
        if (!fitsLayout) reach = glm::max(reach, glm::abs(Vec2(place)));
    }
}

void UIEquipmentBoard::SetupSlots()
{
    slotDict.clear();
    for (UIEquipmentBoardSlot* place : slotRoot->Below<UIEquipmentBoardSlot>(true)) {
        const auto code = SlotCodeIn(place->object.name);
        if (!code || code == EquipmentBoardSlotInfo::center) continue;
        const auto* slot = Board().GetEquipmentBoardSlotInfo(*code);
        // Places whose code isn't on this board are hidden but kept for other boards.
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
            // The first parent with an object gets the slot's own line and the others get copies:
            // three such parents mean the own line and two copies.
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
            // The board already has the new slots as open, so a line from one new slot to another
            // is drawn as well.
            if (!lines.contains({slot.slotCode, parent}) || !Board().IsSlotOpen(parent)) continue;
            // Started with the slot's first line and not awaited, so it plays while the line
            // grows.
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
    // Kept in a member so that StopDrawing can delete the line if the routine is stopped halfway.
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
    // A copy, because the routine waits below and the board may change meanwhile.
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
    // Drops handles that have no effect any more, but keeps those that are still loading.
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
    // A stopped routine doesn't reach its own clean-up, so the growing line is deleted here.
    lineDrawing.Stop();
    UIUtility::DeleteObject(growingLine);
}

} // namespace yondel
