#include "core/names.h"
#include "core/ui_utility.h"
#include "field/camera/camera_util.h"
#include "net/messages.h"
#include "protocol/yondel_battle.h"
#include "social/player_text.h"
#include "ui/widgets.h"
#include "yondel/battle/fighters/yondel_battle_field_characters.h"
#include "yondel/battle/yondel_battle_manager.h"
#include "yondel/hud/editing/hud_editor.h"
#include "yondel/hud/small_widgets.h"
#include "yondel/hud/stamps/battle_stamps.h"
#include "yondel/hud/yondel_battle_field_menu.h"

#include "engine/camera.h"
#include "engine/physics/physics.h"
#include "engine/ui/ui_screen.h"

// What the players of a battle say to each other: words, stamps, and marks on the field.
namespace yondel {
namespace {

using Self = YondelBattleFieldMenu;

constexpr std::size_t longestName = 30, longestMessage = 200; // in UTF-16 units

std::string Cut(std::string_view text, std::size_t length)
{
    return std::string(Utf16Cut(PlayerText::OneLine(text), length));
}

/// Each yondel has one stamp at a time: its own, or else one that is free, or a new one.
template <class T> T& StampOf(const YondelBattleFieldCharacterBase* yondel, std::vector<Ref<T>>& stamps,
    const Ref<SceneObject>& root, const Template<T>& from)
{
    T* found = nullptr;
    for (const Ref<T>& stamp : stamps) {
        if (stamp->object.ActiveSelf() && stamp->yondel == yondel) return *stamp;
        if (!stamp->object.ActiveSelf()) found = stamp.Get();
    }
    if (!found) found = stamps.emplace_back(UIUtility::InstantiateGetComponent(root, from)).Get();
    found->object.SetActive(true);
    return *found;
}

} // namespace

void Self::InitializeChat()
{
    CloseStampMenus();
    OnClickCloseChatButton();
    UIUtility::SetActive(Ref<SceneObject>(stampPopupTemplate.Pattern()), false);
    UIUtility::SetActive(Ref<SceneObject>(markerTemplate.Pattern()), false);
    chatMessages.clear();
    for (const auto& line : chatLines) line->Set({});
    const auto& battle = YondelBattleManager::GetInstance();
    if (!battle) return;
    Hear<&Self::ReceiveStamp>(battle->onRecvStamp);
    Hear<&Self::ReceiveChat>(battle->onRecvChat);
    Hear<&Self::ReceiveMarker>(battle->onRecvMarker);
}

void Self::ReceiveChat(std::uint32_t, const yondelbattle_player_struct& player, const std::string& message)
{
    AddChat({false, Cut(player.name, longestName), Cut(message, longestMessage)});
}

void Self::SystemChat(std::string message) { AddChat({true, "", std::move(message)}); }

void Self::AddChat(ChatMessage message)
{
    message.stopDisplayTime = object.GetScene().time.realNow + chatMessageTimeout;
    chatMessages.push_front(std::move(message));
    if (chatMessages.size() > chatLines.size()) chatMessages.pop_back();
    for (std::size_t i = 0; i < chatMessages.size(); ++i) chatLines[i]->Set(chatMessages[i]);
}

void Self::OnClickOpenChatButton()
{
    if (UIYondelBattleHUDController::IsEditMode) return;
    UIUtility::SetActive(chatMenu, true);
    chatInput->SetSelected(true);
}

void Self::OnClickCloseChatButton() { UIUtility::SetActive(chatMenu, false); }

void Self::OnSubmitChat()
{
    if (UIYondelBattleHUDController::IsEditMode) return;
    if (YondelBattleManager::GetInstance()->SendChat(chatInput->Value())) chatInput->SetValue("");
    OnClickCloseChatButton();
}

void Self::OpenStampMenu(bool isMarker)
{
    if (UIYondelBattleHUDController::IsEditMode) return;
    isMarkerMode = isMarker;
    UIUtility::SetActive(stampMenu, !isMarker);
    UIUtility::SetActive(markerMenu, isMarker);
    YondelBattleManager::GetInstance()->AddShowCursorWindow(WindowIndex::YondelBattleFieldMenu, true);
}

void Self::CloseStampMenus()
{
    UIUtility::SetActive(stampMenu, false);
    UIUtility::SetActive(markerMenu, false);
    if (const auto& battle = YondelBattleManager::GetInstance())
        battle->AddShowCursorWindow(WindowIndex::YondelBattleFieldMenu, false);
}

void Self::OnClickCloseStampMenuButton()
{
    if (UIYondelBattleHUDController::IsEditMode) return;
    CloseStampMenus();
    onCancelStampOrMarker();
}

void Self::SendStamp(int selectedNum)
{
    // Both wheels offer the same.
    const auto& stamps = stampSettings->stamps;
    if (UIYondelBattleHUDController::IsEditMode || selectedNum < 0 || std::size_t(selectedNum) >= stamps.size()) return;
    const auto& stamp = stamps[std::size_t(selectedNum)];
    const auto& battle = YondelBattleManager::GetInstance();
    if (isMarkerMode) {
        const Camera* camera = CameraUtil::FindMainCamera();
        const Ray ray = RayThrough(AimCentre());
        const auto ground =
            PhysicsOf(object.GetScene()).Ray(ray.from, ray.direction, endless, LayerUtility::MapCollision);
        if (camera && ground) SendMarker(stamp.stampCode, ground->point);
    } else if (stamp.leaderOnly && !battle->IsSelfTeamLeader) {
        SystemChat("Leader Only Stamp");
    } else {
        battle->SendStamp(stamp.stampCode);
    }
    CloseStampMenus();
    onSendStampOrMarker();
}

void Self::SendMarker(std::uint64_t stampCode, Vec3 place)
{
    Sender().Send(C2T_yondelbattle_marker{.stampcode = stampCode, .position = {place.x, place.y, place.z}});
}

void Self::ForceSendMarker(int selectedNum, Vec3 worldPosition)
{
    const auto& stamps = markerSettings->stamps;
    if (UIYondelBattleHUDController::IsEditMode || selectedNum < 0 || std::size_t(selectedNum) >= stamps.size()) return;
    SendMarker(stamps[std::size_t(selectedNum)].stampCode, worldPosition);
    UIUtility::SetActive(markerMenu, false);
    onSendStampOrMarker();
}

void Self::ReceiveStamp(std::uint32_t, const yondelbattle_player_struct& player, std::uint64_t stampCode)
{
    auto* yondel = YondelBattleManager::GetInstance()->GetFieldPlayerYondelByAccountId(player.accountid);
    StampOf(yondel, stampPopupCache, stampPopupRoot, stampPopupTemplate)
        .Setup(yondel, stampSettings->stampTimeout, stampSettings->GetStampSpriteName(stampCode));
}

void Self::ReceiveMarker(const yondelbattle_player_struct& player, std::uint64_t stampCode, Vec3 place)
{
    if (!std::isfinite(place.x + place.y + place.z)) return;
    auto* yondel = YondelBattleManager::GetInstance()->GetFieldPlayerYondelByAccountId(player.accountid);
    StampOf(yondel, markerCache, markerRoot, markerTemplate)
        .Setup(yondel, place, markerSettings->GetStampSpriteName(stampCode));
}

void Self::OnSelfStampMenuHUDEditStart()
{
    UIUtility::SetActive(stampMenu, true);
    UIUtility::SetActive(stampMenuFilter, false);
}

void Self::OnSelfStampMenuHUDEditEnd()
{
    UIUtility::SetActive(stampMenu, false);
    UIUtility::SetActive(stampMenuFilter, true);
}

/// z is the distance ahead.
Vec3 Self::PlaceOnHud(Vec3 place) const
{
    const Camera* camera = CameraUtil::FindMainCamera();
    const Vec3 seen = camera ? camera->ToViewport(place) : Vec3(0.5f, 0.5f, -1);
    return Vec3((Vec2(seen) - 0.5f) * ScreenOf(*this).Bounds().Size(), seen.z);
}

Self::ScreenPositionStruct Self::CalcuateScreenPosition(
    Vec3 worldPosition, float height, float sizeOffset, float screenHeightOffset) const
{
    const Vec2 half = ScreenOf(*this).Bounds().Size() * 0.5f;
    const Vec3 seen = PlaceOnHud(worldPosition + upAxis * height);
    const bool isVisible = glm::all(glm::lessThan(glm::abs(Vec2(seen)), half)) && seen.z > 0;
    const Vec2 room = glm::max(half - sizeOffset, Vec2(0)), shift(0, -screenHeightOffset);
    Vec2 place(seen.z < 0 ? -seen.x : seen.x, seen.y);
    place = glm::clamp(place, -room + shift, room + shift);
    return {isVisible, Vec3(place, 0), glm::degrees(std::atan2(place.y, place.x))};
}

} // namespace yondel
