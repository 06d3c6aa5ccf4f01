/*
 * Turns presses and pointer positions into stamps and map markers, which are sent through
 * YondelBattleFieldMenu. SelectStampInput divides the circle around its origin into equal sectors
 * and sends the chosen one on release. OpenStampMenuButtonInput opens the stamp menu after a short
 * press and the marker menu during a long one. MapMarkerInput remembers where the map was pressed
 * and uses the same sectors to choose the marker.
 */
#include "yondel/stamp_inputs.h"

#include "core/ui_utility.h"
#include "engine/input/raw_input.h"
#include "engine/platform/device.h"
#include "engine/platform/platform.h"
#include "engine/ui/ui_screen.h"

namespace yondel {
namespace {

YondelBattleFieldMenu* FindMenu(const Component& from)
{
    const auto menus = from.object.GetScene().All<YondelBattleFieldMenu>();
    return menus.empty() ? nullptr : menus.front();
}

/// The place of the finger that presses this control, or else of the mouse. Another finger may be steering.
Vec2 Pointer(const Component& control)
{
    const TouchInput& touches = TouchInput::Get();
    if (touches.Current()) return touches.Current()->position;
    for (const Touch* touch : touches.Down())
        if (touch->pressed == &control.object) return touch->position;
    return control.object.GetScene().Service<RawInput>().Pointer();
}

Vec2 PointerIn(const Transform& space, const Component& control)
{
    return Vec2(space.LocalPoint(Vec3(ScreenOf(control).ToUnits(Pointer(control)), 0)));
}

} // namespace

void SelectStampInput::OnCreate()
{
    if (!menu) menu = FindMenu(*this);
    isPC = !Platform::Current().device->IsPhone();
}

void SelectStampInput::OnEnable()
{
    lastSelectNum.reset();
    isPressing = false;
    for (const auto& stamp : stamps) {
        if (stamp) stamp->ResetState();
    }
}

std::optional<int> SelectStampInput::GetSelectNum() const
{
    const int count = stampSettings ? static_cast<int>(stampSettings->stamps.size()) : 0;
    if (count == 0) return std::nullopt;
    const Vec2 pointer = PointerIn(transform, *this);
    // With x before y, atan2 gives 0 for straight up and grows clockwise, from -180 to 180.
    const float clockwise = glm::degrees(std::atan2(pointer.x, pointer.y)), sector = 360.0f / static_cast<float>(count);
    // Half a sector is added so that stamp 0 is centered on straight up. With 8 stamps a sector is
    // 45 degrees: a pointer to the right is at 90, and 112.5 / 45 gives stamp 2.
    const float fromFirst = clockwise + sector / 2;
    // Negative angles wrap around, and the modulo catches a full turn: with one stamp, straight
    // down gives 360 / 360 = 1, which becomes 0.
    return TruncateTo<int>((fromFirst < 0 ? fromFirst + 360 : fromFirst) / sector) % count;
}

void SelectStampInput::OnUpdate()
{
    // With a mouse the highlight follows the pointer without a press; on a phone it needs a finger
    // on the control.
    if (isPC || isPressing) Highlight(GetSelectNum());
}

void SelectStampInput::Highlight(std::optional<int> select)
{
    const auto before = std::exchange(lastSelectNum, select);
    if (before == select) return;
    const auto stampOf = [this](std::optional<int> number) {
        // The number is based on stampSettings, so it can exceed the list of controllers; then
        // nothing is highlighted.
        const bool known = number && static_cast<std::size_t>(*number) < stamps.size();
        return known ? stamps[static_cast<std::size_t>(*number)] : Ref<StampController>();
    };
    if (const auto stamp = stampOf(select)) stamp->Select();
    if (const auto stamp = stampOf(before)) stamp->Deselect();
}

void SelectStampInput::OnPress(bool isDown)
{
    isPressing = isDown;
    if (isDown) {
        // On a phone the last choice belongs to an earlier press. On PC it is the stamp under the
        // mouse and must survive the press.
        if (!isPC) lastSelectNum.reset();
    } else if (menu) {
        if (lastSelectNum)
            menu->SendStamp(*lastSelectNum);
        else
            menu->OnClickCloseStampMenuButton();
    }
}

void SelectStampInput::ForceSendCurrentMousePositionStamp()
{
    // Computes the choice afresh, since the press may belong to another control, as it does after
    // a long press on the menu button.
    if (const auto select = GetSelectNum(); select && menu) menu->SendStamp(*select);
}

void OpenStampMenuButtonInput::OnCreate()
{
    if (!menu) return;
    menu->talking.onSendStampOrMarker.Add<&OpenStampMenuButtonInput::HideProgress>(*this);
    menu->talking.onCancelStampOrMarker.Add<&OpenStampMenuButtonInput::HideProgress>(*this);
}

void OpenStampMenuButtonInput::OnPress(bool isDown)
{
    if (isDown) {
        pressTime = 0;
        isPressing = true;
        alreadyOpened = false;
        UIUtility::SetActive(progressBar, true);
        UIUtility::SetActive(longPressTextLabel, true);
    } else if (alreadyOpened) {
        // Holding, sliding to a marker and letting go is one gesture, so the release sends the
        // choice.
        if (selectMarker) selectMarker->ForceSendCurrentMousePositionStamp();
    } else {
        // Stops the timer, or OnUpdate would go on to open the marker menu after a short press.
        isPressing = false;
        OpenStampMenu();
        HideProgress();
    }
}

void OpenStampMenuButtonInput::OnUpdate()
{
    if (!isPressing) return;
    pressTime += object.GetScene().time.delta;
    // A time of 0 shows a full bar and avoids the division; 0.25 of 0.5 seconds fills half.
    if (progressBar) progressBar->SetFillAmount(openMarkerTime > 0 ? std::min(pressTime / openMarkerTime, 1.0f) : 1.0f);
    if (!IsOpenMarker()) return;
    // Ends the timing so that the marker menu opens once per press; alreadyOpened tells OnPress
    // how to treat the release.
    isPressing = false;
    alreadyOpened = true;
    OpenMarkerMenu();
}

void OpenStampMenuButtonInput::Open(bool isMarker)
{
    if (menu) menu->OpenStampMenu(isMarker);
    UIUtility::SetActive(longPressTextLabel, false);
    UIUtility::SetActive(progressBar, IsOpenMarker());
}

void OpenStampMenuButtonInput::HideProgress() { UIUtility::SetActive(progressBar, false); }

void MapMarkerInput::OnCreate() { menu = FindMenu(*this); }

void MapMarkerInput::OnEnable()
{
    isFirstDown = true;
    UIUtility::SetActive(selectStamp, false);
}

void MapMarkerInput::OnPress(bool isDown)
{
    if (!menu || !map || !selectStamp) return;
    if (isDown) {
        // Further presses before a release are ignored, so a second finger can't move the marker.
        if (!std::exchange(isFirstDown, false)) return;
        // Kept for the release, because by then the pointer has moved away to choose a sector.
        screenPosition = Pointer(*this);
        selectStamp->transform.SetLocalPosition(Vec3(PointerIn(map->transform, *this), 0));
        UIUtility::SetActive(selectStamp, true);
        return;
    }
    isFirstDown = true;
    const auto select = selectStamp->GetSelectNum();
    UIUtility::SetActive(selectStamp, false);
    const Vec3 place = map->ScreenToWorld(screenPosition);
    // A place of exactly zero counts as no place, and nothing is sent.
    if (select && place != Vec3(0)) menu->ForceSendMarker(*select, place);
}

} // namespace yondel
