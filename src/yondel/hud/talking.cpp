/*
 * Runs the chat and the stamp and marker wheels of the battle HUD. Player input leaves through
 * OnSubmitChat, SendStamp and ForceSendMarker; what arrives from the battle comes in through the
 * listeners added by Begin and ends up as chat lines, popups and markers. OpenStampMenu stores the
 * chosen wheel in isMarkerMode, which SendStamp reads when a number is picked. The field menu
 * calls ConnectWheels once when it is created and Begin each time it appears. Opening and sending
 * do nothing while the HUD is being edited.
 */
#include "yondel/hud/talking.h"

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
#include "yondel/hud/stamps/stamp_settings.h"
#include "yondel/hud/yondel_battle_field_menu.h"
#include "yondel/stamp_inputs.h"

#include "engine/camera.h"
#include "engine/physics/physics.h"
#include "engine/ui/ui_screen.h"

namespace yondel {
namespace {

using Self = YondelBattleTalking;

constexpr std::size_t longestName = 30, longestMessage = 200; // in UTF-16 units

// The text is made one line first and cut afterwards, so the limit counts the units that are
// really shown.
std::string Cut(std::string_view text, std::size_t length)
{
    return std::string(Utf16Cut(PlayerText::OneLine(text), length));
}

/// A yondel has one stamp at a time, which is used again. Otherwise an unused stamp is taken, or a new one made.
template <class T> T& StampOf(const YondelBattleFieldCharacterBase* yondel, std::vector<Ref<T>>& stamps,
    const Ref<SceneObject>& root, const Template<T>& from)
{
    // The search goes on after an unused stamp is found, because a later entry may be the active
    // one of this yondel, and that one has to win. A reused stamp still holds its old content, so
    // callers run Setup on the result.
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

Self::YondelBattleTalking(YondelBattleFieldMenu& hud) : hud(hud) {}
// Defaulted here, where the widget classes that the header only declares are known.
Self::~YondelBattleTalking() = default;

void Self::ConnectWheels()
{
    // A wheel that already has settings keeps them; just the empty ones get the shared
    // stampSettings.
    for (SelectStampInput* wheel : hud.object.Below<SelectStampInput>(true))
        if (!wheel->stampSettings) wheel->stampSettings = stampSettings;
    for (OpenStampMenuButtonInput* button : hud.object.Below<OpenStampMenuButtonInput>(true)) {
        button->menu = &hud;
        button->selectMarker = markerMenu->FirstBelow<SelectStampInput>(true);
    }
}

// Puts everything back to the closed, empty state before listening. The reset comes before the
// test for a battle, so it also happens when there is none. The templates are hidden because only
// their copies made by StampOf are meant to be seen.
void Self::Begin(const Tracked& whileOpen)
{
    CloseStampMenus();
    OnClickCloseChatButton();
    UIUtility::SetActive(Ref<SceneObject>(stampPopupTemplate.Pattern()), false);
    UIUtility::SetActive(Ref<SceneObject>(markerTemplate.Pattern()), false);
    chatMessages.clear();
    for (const auto& line : chatLines) line->Set({});
    const auto& battle = YondelBattleManager::GetInstance();
    if (!battle) return;
    battle->onRecvStamp.Add(whileOpen, std::bind_front(&Self::ReceiveStamp, this));
    battle->onRecvChat.Add(whileOpen, std::bind_front(&Self::ReceiveChat, this));
    battle->onRecvMarker.Add(whileOpen, std::bind_front(&Self::ReceiveMarker, this));
}

void Self::ReceiveChat(std::uint32_t, const yondelbattle_player_struct& player, const std::string& message)
{
    AddChat({false, Cut(player.name, longestName), Cut(message, longestMessage)});
}

// Puts the message in front and writes the lines again from the top, so each older message moves
// down by one. With 3 lines and 3 messages, a fourth pushes out the oldest.
void Self::AddChat(ChatMessage message)
{
    // Any time set by the caller is replaced, for system messages too. With the default timeout of
    // 10, a message added at 100 s gets 110.
    message.stopDisplayTime = hud.object.GetScene().time.realNow + chatMessageTimeout;
    chatMessages.push_front(std::move(message));
    // Keeps the count of messages within the count of lines, which the loop below relies on when
    // it indexes chatLines.
    if (chatMessages.size() > chatLines.size()) chatMessages.pop_back();
    for (std::size_t i = 0; i < chatMessages.size(); ++i) chatLines[i]->Set(chatMessages[i]);
}

bool Self::IsWriting() const { return chatMenu->Active(); }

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
    // The input is emptied only when SendChat reports success. Otherwise the text stays in it for
    // another try, although the menu closes in both cases.
    if (YondelBattleManager::GetInstance()->SendChat(chatInput->Value())) chatInput->SetValue("");
    OnClickCloseChatButton();
}

void Self::OpenStampMenu(bool isMarker)
{
    if (UIYondelBattleHUDController::IsEditMode) return;
    // Has to be set here, as SendStamp gets a bare number from either wheel and can't tell which
    // one it came from.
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
    // The HUD editor shows the stamp wheel itself, so a close click or key must not hide it during
    // editing.
    if (UIYondelBattleHUDController::IsEditMode) return;
    CloseStampMenus();
    onCancelStampOrMarker();
}

void Self::SendStamp(int selectedNum)
{
    // The marker wheel uses the codes of the stamp wheel.
    const auto& stamps = stampSettings->stamps;
    // The negative test stands before the cast, which would turn -1 into a huge index. A refused
    // number leaves the wheel open and raises no event.
    if (UIYondelBattleHUDController::IsEditMode || selectedNum < 0 || std::size_t(selectedNum) >= stamps.size()) return;
    const auto& stamp = stamps[std::size_t(selectedNum)];
    const auto& battle = YondelBattleManager::GetInstance();
    if (isMarkerMode) {
        const Camera* camera = CameraUtil::FindMainCamera();
        // A marker goes where the aim ray meets the map. If the ray hits nothing, for example when
        // aiming at the sky, no marker is sent, yet the wheel still closes below.
        const Ray ray = hud.firing.AimRay();
        const auto ground =
            PhysicsOf(hud.object.GetScene()).Ray(ray.from, ray.direction, endless, LayerUtility::MapCollision);
        if (camera && ground) SendMarker(stamp.stampCode, ground->point);
    } else if (stamp.leaderOnly && !battle->IsSelfTeamLeader) {
        // This notice is added to the player's own chat lines and isn't sent to the battle.
        AddChat({true, "", "Leader Only Stamp"});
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

// Takes a finished position instead of casting the aim ray, and looks the number up in
// markerSettings. The index is checked as in SendStamp.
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
    // One test covers three numbers: an infinite or NaN component makes the sum infinite or NaN,
    // so such a place is dropped before it reaches a marker.
    if (!std::isfinite(place.x + place.y + place.z)) return;
    auto* yondel = YondelBattleManager::GetInstance()->GetFieldPlayerYondelByAccountId(player.accountid);
    StampOf(yondel, markerCache, markerRoot, markerTemplate)
        .Setup(yondel, place, markerSettings->GetStampSpriteName(stampCode));
}

// Shows the wheel as a sample to be moved around, without its filter. OnSelfStampMenuHUDEditEnd
// must follow to bring the filter back.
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

} // namespace yondel
