// The parts of the chat window besides its lines: buttons, sending, place and size.
#include "social/chat/ui_chat_window.h"

#include "battle/battle_manager.h"
#include "boot/scene_loading.h"
#include "core/game_time.h"
#include "core/settings/game_config.h"
#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "core/widget_utility.h"
#include "field/field_scene.h"
#include "field/map/block_manager.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "field/objects/own_player.h"
#include "input_sound/input/key_input.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "items/libraries/ui_character_library_window.h"
#include "masterdata/database_asset.h"
#include "masterdata/helpers/story_table_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "menus/field_menu/ui_field_menu.h"
#include "net/messages.h"
#include "player/user_flag_model.h"
#include "player/user_info_model.h"
#include "protocol/social.h"
#include "social/chat/channels/channel_model.h"
#include "social/chat/channels/ui_channel_window.h"
#include "social/chat/chat_log_model.h"
#include "social/chat/settings/chat_icon_selecter.h"
#include "social/chat/settings/ui_chat_config_window.h"
#include "social/chat/settings/ui_chat_window_size_setting.h"
#include "social/chat/ui_chat_shortcut_windows.h"
#include "social/chat/ui_chat_stamp.h"
#include "social/chat/ui_chat_wisper_window.h"
#include "social/player_text.h"
#include "story/ui_drama.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/if_open.h"
#include "ui/window/window_manager.h"

#include "engine/physics/physics.h"
#include "engine/scene.h"
#include "engine/ui/touch.h"
#include "engine/ui/ui_screen.h"

namespace yondel {

// Sending the player's messages

/// Sends what the player has typed.
void UIChatWindow::OnSubmitInput()
{
    const std::string message = PlayerText::Masked(PlayerText::Trimmed(chatInput->Value()));
    // After a refusal the text stays in the input, so the player can still change it or choose a
    // receiver.
    if (!OnSubmitChat(message)) return;
    chatInput->SetValue("");
    CheckInput(); // shows the time to wait instead of the emptied text
}

bool UIChatWindow::OnSubmitChat(const std::string& message, std::optional<ChatType> forceType)
{
    // A given `forceType` wins over the window's selection; with neither, `type` stays empty and
    // the message is refused.
    const auto type = forceType ? forceType : SendChatType();
    // The checks come before the sound and the sending, so a refused message leaves no trace. A
    // whisper also needs a partner, and id 0 stands for none.
    if (message.empty() || !type || (type == enum_chattype::wisper && wisperAccountId == 0)) return false;
    SoundManager::OneShotSE(Sound::SEID::Decided2);
    Send(*type, message);
    // Looks at the selected type, not at `forceType`: a message sent with another type starts that
    // type's wait but leaves this input enabled.
    CheckInput();
    return true;
}
// A stamp is sent as an ordinary message whose text is the key for its number, under the same rule
// for whispers as typed text. The wait that it starts is noticed at the next check in OnUpdate.
void UIChatWindow::SendStamp(int stampNum)
{
    const auto type = SendChatType();
    if (type && (type != enum_chattype::wisper || wisperAccountId != 0))
        Send(*type, ChatMarkup::GetStampInputKey(stampNum));
}

// In battle the ids and the name come from the battle's own data, otherwise from the account and
// the character on the field. `objectId` is 0 if there is no such character, and Send then shows
// no balloon.
UIChatWindow::Speaker UIChatWindow::Self()
{
    if (const auto& battle = BattleManager::GetInstance(); battle && FieldScene::IsInBattle()) {
        const battle_playerinformation_struct self = battle->SelfPlayerInfo();
        return {self.playerid, self.objectid, self.playername};
    }
    auto* self = OwnPlayer();
    return {UserInfoModel::Get().AccountId, self ? self->ObjectID : 0, UserInfoModel::Get().Name};
}

/// Shows the line at once, without waiting for the servers.
void UIChatWindow::Send(ChatType type, const std::string& message)
{
    const bool isWisper = type == enum_chattype::wisper;
    const auto number = static_cast<std::uint32_t>(type);
    // A whisper goes out as a separate request, because it must carry the partner's id.
    if (isWisper)
        Sender().Send(
            C2A_send_chat_message_by_id{.chattype = number, .message = message, .wisper_target_id = wisperAccountId});
    else
        Sender().Send(C2A_send_chat_message{.chattype = number, .message = message});
    chatInput->SetSelected(false);

    const auto [accountId, objectId, name] = Self();
    if (const auto& block = BlockManager::GetInstance(); block && objectId != 0 && !FieldScene::IsInBattle())
        block->ShowMessageBalloon(objectId, message, true, 5);
    // The line is built from local data alone. The target stays 0 and empty except for whispers.
    ChatLogModel& log = ChatLogModel::GetChatLog();
    log.AddChatLog({.type = type,
        .icon = log.SelfIconData,
        .accountId = accountId,
        .objectId = objectId,
        .nickName = name,
        .message = message,
        .targetAccountId = isWisper ? wisperAccountId : 0,
        .targetName = isWisper ? wisperAccountName : ""});
    // Kept by type, so speaking in one type does not make the others wait. CheckInput measures the
    // remaining time from here.
    lastSpeechDateTimes[type] = GameTime::DateNow();
}

/// Disables the input until the player may send another message of the selected type.
void UIChatWindow::CheckInput()
{
    // Every call restarts the interval of OnUpdate, including the calls made straight after
    // sending.
    timeElapsed = 0;
    const auto type = SendChatType();
    if (!type) return EnableInput(false, "");
    const auto last = lastSpeechDateTimes.find(*type);
    if (last != lastSpeechDateTimes.end()) {
        // With a cool time of 10 seconds and 3.4 seconds gone, 6.6 remain and the text says 7.
        // Rounding up keeps the text from saying 0 while the wait still lasts.
        const double remaining =
            GameSettingsHelper::ChatCoolTime(*type) - (GameTime::DateNow() - last->second).TotalSeconds();
        if (remaining > 0) return EnableInput(false, TextOf("DIC_CHAT_COOL_TIME_MESSAGE_FORMAT", std::ceil(remaining)));
        // The wait is over, so the entry goes; later checks then find nothing to calculate for
        // this type.
        lastSpeechDateTimes.erase(last);
    }
    // Only on the change from disabled to enabled: this runs several times a second and must leave
    // an input in use alone. The disabled case does repeat, because its text counts down.
    if (!isInputEnabled) EnableInput(true, TextOf("DIC_CHAT_INPUT_EXPLAIN_MESSAGE"));
}
void UIChatWindow::EnableInput(bool enable, const std::string& text)
{
    isInputEnabled = enable;
    chatInput->SetDefaultText(text);
    if (!enable) UIUtility::SetLabelText(chatInput->label, text); // hides what the player has typed
    if (auto* area = chatInput->object.Get<BoxCollider>()) area->SetEnabled(enable);
    if (chatInputBG) chatInputBG->SetColor(enable ? chatInputEnabledColor : chatInputDisabledColor);
    // Stamps and shortcuts are other ways to speak, so they wait together with the input.
    UIUtility::EnableButton(stampButton, enable);
    UIUtility::EnableButton(shortcutButton, enable);
    // SendStamp does not look at the wait itself, so the stamp window must not stay open during
    // it.
    if (!enable && chatStampWindow && chatStampWindow->IsOpen()) chatStampWindow->Close();
}

// The order matters: FollowScreen does nothing while `chatInputSelected` is set, so FollowKeyboard
// has to bring that flag up to date first. Otherwise a screen change in the frame in which the
// keyboard opens would place the window anew.
void UIChatWindow::OnUpdate()
{
    timeElapsed += object.GetScene().time.delta;
    // Five checks a second are enough for a countdown in whole seconds.
    if (timeElapsed >= 0.2f) CheckInput();
    FollowKeyboard();
    FollowScreen();
    ShowNewLines();
    ShowOlderMessages();
}

// The window's buttons

void UIChatWindow::OnClickClose()
{
    // OnClickFilter leaves this flag as it is; clearing it here makes the closing count as the
    // player's decision and not as a temporary one.
    ChatLogModel::GetChatLog().ChatWindowOpend = false;
    Close();
}
void UIChatWindow::OnClickHideStampDisplay() { UIUtility::SetActive(stampDisplay, false); }

void UIChatWindow::OnClickEmojiButton()
{
    // The stamp window is kept in `chatStampWindow` so that EnableInput can close it when a wait
    // begins.
    WindowManager::CreateAndOpen<UIChatStamp>(WhileAlive(*this, [this](UIChatStamp& window) {
        chatStampWindow = &window;
        window.Setup(*this);
    }));
}
void UIChatWindow::OnClickShortcutButton()
{
    WindowManager::CreateAndOpen<UIChatShortcutWindow>([](UIChatShortcutWindow& window) { window.SetUp(); });
}
void UIChatWindow::OnClickSetting()
{
    WindowManager::CreateAndOpen<UIChatConfigWindow>(WhileAlive(*this, [this](UIChatConfigWindow& window) {
        window.SetUp();
        // The tabs are built again once the settings close, since the player may have changed them
        // there. The action is then cleared, so it serves one opening.
        window.ActionOnClose.SetOnly(*this, [this](WindowBase& closed) {
            RefleshCategoryList(true);
            closed.ClearAction();
        });
    }));
    UIFieldMenu::ClearChatMessages();
}
void UIChatWindow::OnClickSelfIcon()
{
    ChatIconSelecter::Open(WhileAlive(*this, [this] {
        // Read from the same place as the icon that Send puts in the player's own lines, so the
        // two agree.
        if (selfIcon) selfIcon->Set(ChatLogModel::GetChatLog().SelfIconData);
    }));
}
void UIChatWindow::OnClickChannelButton() { WindowManager::CreateAndOpen<UIChannelWindow>(); }

void UIChatWindow::OnWisperClicked()
{
    // With nobody to list, the player gets a notice instead of an empty window, and the tabs are
    // refreshed without resetting their position.
    if (ChatLogModel::GetChatLog().GetWisperUserCount() > 0)
        return WindowManager::CreateAndOpen<UIChatWisperWindow>([](UIChatWisperWindow& window) { window.SetUp(); });
    Tell("DIC_CHAT_EMPTY_WISPER_PLAYER_MESSAGE");
    RefleshCategoryList(false);
}

void UIChatWindow::OnClickMultiHelpButton()
{
    if (FieldScene::IsInBattle() || UISceneLoading::IsUISceneAwakeAndLoading) return;
    StartRoutine(PlayHelp(GameSettingRows::Read_Num<std::int32_t>("CHAT_MULTI_HELP_DRAMA", 0, "0")));
}

Routine UIChatWindow::PlayHelp(std::int32_t drama)
{
    // The drama's rows can be looked up only after this load has finished. If there are none,
    // nothing plays; otherwise the first row's index is where it starts.
    co_await DatabaseAsset::GetInstance().LoadDramaTable(drama);
    if (const auto lines = DramaTableHelper::GetDramaList(drama); !lines.empty()) UIDrama::Play(drama, lines[0].index);
}

/// Enables the buttons that the player can use now.
void UIChatWindow::UpdateControls()
{
    const auto& field = FieldManager::GetInstance();
    // The own icon needs only this; changing the channel also requires that the player isn't
    // fishing and that the channel model allows it.
    const bool isFree = !isLoading && !FieldScene::IsInBattle();
    const bool isFishing = field && field->IsInFishingMode;
    SetTextKey(channelLabel, "DIC_CHAT_CHANNEL", ChannelModel::Get().CurrentChannel);
    UIUtility::EnableButton(channelButton, isFree && !isFishing && ChannelModel::Get().CanChannnelMove());
    UIUtility::EnableButton(selfIconButton, isFree);
    if (selfIconButtonFrameSprite)
        selfIconButtonFrameSprite->SetColor(
            isFree ? selfIconButtonFrameSpriteEnableColor : selfIconButtonFrameSpriteDisableColor);
}

void UIChatWindow::OpenChatFromShortcutKey()
{
    KeyInputTransfer& keys = KeyInputTransfer::Instance();
    if (!keys.GetKeyOnHeatTime(ShortcutKeyCode::Chat1) && !keys.GetKeyOnHeatTime(ShortcutKeyCode::Chat2)) return;
    // While this flag is set the keys do nothing, and their time is not reset either.
    if (UserFlagModel::GetCategory(UserFlagKey::CategoryMenuItem).GetFlag(UserFlagKey::IndexMenuItemFieldMenuButton))
        return;
    auto* window = IfOpen<UIChatWindow>();
    if (!window)
        OpenChatWindow();
    else if (window->isInputEnabled)
        window->chatInput->SetSelected(true);
    // Also reached when the window is open but its input is disabled: the press counts as answered
    // although nothing was selected.
    keys.ResetHeatTime();
}

// The window's position and size

Transform& UIChatWindow::Moved() { return chatWindowObject ? *chatWindowObject : transform; }

/// Gives the window the place and size that the player has chosen. If that was on a larger screen, the window moves and
/// shrinks so that its right and lower edges are on this one.
void UIChatWindow::PlaceAsChosen()
{
    // Remembered so that FollowScreen can tell when the size has changed since this placing.
    screen = ScreenOf(*this).Bounds().Size();
    const ChatSetting chosen = Config::GetGameConfig().ChatSetting.Value();
    const int width = std::min(chosen.ChatWindowWidth, static_cast<int>(screen.x)),
              height = std::min(chosen.ChatWindowHeight, static_cast<int>(screen.y));
    const auto& [x, y] = chosen.ChatWindowPosition;
    // x counts to the right and y upwards from the upper left corner, so a place on the screen has
    // a negative y. On a screen of 1280 by 720, a window of 600 by 500 chosen at (900, -400) moves
    // to (680, -220): its right edge is then at 1280 and its lower edge at -720.
    if (x > 0 && y < 0)
        Moved().SetLocalPosition(
            {std::min(x, screen.x - static_cast<float>(width)), std::max(y, static_cast<float>(height) - screen.y), 0});
    if (!backgroundSprite) return;
    // A size below 1 is not applied, and the sprite keeps the one it has.
    if (width >= 1) backgroundSprite->SetWidth(width);
    if (height >= 1) backgroundSprite->SetHeight(height);
}

void UIChatWindow::FollowScreen()
{
    // While the keyboard is open the window is lifted, and placing it now would undo that.
    // `screen` is not updated either, so the change is still noticed after the keyboard has
    // closed.
    if (chatInputSelected || !backgroundSprite || ScreenOf(*this).Bounds().Size() == screen) return;
    const int width = backgroundSprite->Width();
    PlaceAsChosen();
    // Lines break according to the width, so a change of height alone needs no new rows.
    if (backgroundSprite->Width() != width) RefleshList();
}

void UIChatWindow::OnClickSizeSetting()
{
    // The contents and the size setting are never meant to show together; SetWindowPositionClose
    // swaps them back.
    const Vec3 at = Moved().LocalPosition();
    UIUtility::SetActive(chatWindowContents, false);
    UIUtility::SetActive(chatWindowSizeSetting, true);
    chatWindowSizeSetting->SetUp(*this, at.x, at.y, backgroundSprite->Width(), backgroundSprite->Height());
}
void UIChatWindow::SetWindowPosition(float x, float y, int width, int height)
{
    Moved().SetLocalPosition({x, y, 0});
    backgroundSprite->SetSize(width, height);
    // This is a copy, so it has to be assigned back as a whole for the config to change.
    // PlaceAsChosen reads these values at the next placing.
    ChatSetting setting = Config::GetGameConfig().ChatSetting.Value();
    setting.ChatWindowPosition = {x, y};
    setting.ChatWindowWidth = width;
    setting.ChatWindowHeight = height;
    Config::GetGameConfig().ChatSetting = setting;
    SetWindowPositionClose();
    // The collider takes its size from the sprite, so this must follow the resizing.
    backgroundSprite->FitCollider();
}
// The contents are active again before the rows are rebuilt, and the sprite already has its final
// width by then.
void UIChatWindow::SetWindowPositionClose()
{
    UIUtility::SetActive(chatWindowSizeSetting, false);
    UIUtility::SetActive(chatWindowContents, true);
    RefleshList();
}

/// While the device's keyboard is open, the window moves above the middle of the screen.
void UIChatWindow::FollowKeyboard()
{
    // `chatInputSelected` holds the keyboard state that was last acted on, so the rest runs only
    // when that state changes.
    if (UIInput::KeyboardVisible() == chatInputSelected || !backgroundSprite) return;
    // Not while a finger is on a button: pressing it has closed the keyboard, and moving the button now would lose the
    // tap.
    if (!object.GetScene().Service<TouchInput>().Down().empty()) return;
    chatInputSelected = !chatInputSelected;
    if (!chatInputSelected) return Moved().SetLocalPosition(beforeKeyboard);
    // Saved before the move, because closing the keyboard puts the window back exactly here.
    beforeKeyboard = Moved().LocalPosition();
    // Negative if the lower edge is under the middle of the screen. With a screen height of 720, a
    // window 500 high at y -100 gives 360 - 600 = -240, so it rises to y 140 and its lower edge
    // lies at -360, the middle. A window 200 high at the same place gives 60 and stays.
    const float below =
        ScreenOf(*this).Height() / 2 - (static_cast<float>(backgroundSprite->Height()) - beforeKeyboard.y);
    if (below < 0) Moved().SetLocalPosition(beforeKeyboard - Vec3(0, below, 0));
}

} // namespace yondel
