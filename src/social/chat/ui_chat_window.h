#pragma once
#include "protocol/enums.h"
#include "social/chat/chat_log_model_info.h"
#include "social/chat/settings/chat_setting.h"
#include "ui/forward.h"
#include "ui/widget/tabs.h"
#include "ui/window/field_window.h"

#include "engine/date_time.h"
#include "engine/object_template.h"

#include <map>

namespace yondel {

class UIChatCategoryToggleCell;
class UIChatMessage;
class UIChatStamp;
class UIChatWindowSizeSetting;

/// The chat: a tab for each category of lines, and an input for messages.
class UIChatWindow final : public FieldWindow {
public:
    using CategoryType = ChatSetting::CategoryType;
    using ChatType = enum_chattype::type;

    /// `isWisper` opens the whispers with this account.
    static void OpenChatWindow(bool isWisper = false, std::uint32_t accountId = 0, const std::string& accountName = {});
    /// Opens the window if the player had opened it before something hid it.
    static void RestoreChatWindow();
    static void CloseChatWindowCompletly(bool force);
    /// If the chat's key is pressed, opens the window, or selects the input if the window is already open.
    static void OpenChatFromShortcutKey();

    CategoryType SelectedCategoryType() const { return selectedCategoryType; }
    /// Sends the message with `forceType`, or else with the type that is selected in the window.
    /// False if the message is empty or has no receiver.
    bool OnSubmitChat(const std::string& message, std::optional<ChatType> forceType = {});
    void SendStamp(int stampNum);
    void RefleshCategoryList(bool resetPosition);
    ChatLines Shown(const ChatLines& all) const;
    void RefleshList();
    void SetWindowPosition(float x, float y, int width, int height);
    void SetWindowPositionClose();
    void OnWisperClicked();

    void OnClickClose() override;
    /// Closes only for now: RestoreChatWindow opens the window again.
    void OnClickFilter() { Close(); }
    void OnClickEmojiButton();
    void OnClickShortcutButton();
    void OnClickSetting();
    void OnClickSelfIcon();
    void OnClickChannelButton();
    void OnClickMultiHelpButton();
    void OnClickSizeSetting();
    void OnClickHideStampDisplay();

    WindowTag GetTags() const override { return WindowTag::Common; }
    void Open() override;
    void Close() override;
    void TemporirityDisplay(bool show) override;
    bool IsCallItFromTemporarilyHideCountUpdate() const override { return true; }
    void OnCreate() override;
    void OnUpdate() override;

private:
    void OnAppear() override;
    void SetUp(CategoryType category, std::uint32_t partnerId, const std::string& partnerName);
    void OnCategorySelected(CategoryType category);
    void ResetTabStrip();
    void UpdateTabs(ChatSetting& setting);
    // Choosing the type of the next message, and so its receivers.
    bool BeginOffer(bool isApart);
    void OfferPartner();
    void OfferTypes(const ChatSetting::Category& category);
    void Choose(std::size_t item);
    std::optional<ChatType> SendChatType() const;

    // The chat lines in the window.
    std::vector<ChatType> ShownTypes() const;
    void ConfirmShown();
    void AddChatMessage(const ChatLine& line);
    void ShowNewLines();
    void CreateChatMessage(const ChatLine& line, const ChatSetting& setting, std::size_t place);
    /// Creates rows for one more page of older lines, above the current rows.
    void CreateOlderMessages();
    /// Adds a page when the player has scrolled to the top.
    void ShowOlderMessages();
    void HoldInPlace(const Ref<UIChatMessage>& row);
    void OnClickMessage(const ChatLogModelInfo& line);
    void ScrollToEnd();

    // Sending the player's messages.
    /// The player, as named in their own lines.
    struct Speaker {
        std::uint32_t accountId = 0, objectId = 0;
        std::string name;
    };
    static Speaker Self();
    void OnSubmitInput();
    void Send(ChatType type, const std::string& message);
    void CheckInput();
    void EnableInput(bool enable, const std::string& text);

    Transform& Moved();
    void UpdateControls();
    void OnPartyChanged();
    void PlaceAsChosen();
    void FollowScreen();
    void FollowKeyboard();
    Routine PlayHelp(std::int32_t drama);

    Field<Ref<UIInput>> chatInput{"chatInput"};
    Field<Ref<UIWidget>> chatInputBG{"chatInputBG"};
    Field<Color> chatInputEnabledColor{"chatInputEnabledColor"}, chatInputDisabledColor{"chatInputDisabledColor"};
    Field<Template<UIChatMessage>> chatMessageTemplate{"chatMessageTemplate"};
    Field<Ref<UIScrollView>> chatScroll{"chatScroll"};
    Field<Ref<UITable>> chatTable{"chatTable"};
    Field<Ref<UIPopupList>> chatTypePopupList{"chatTypePopupList"};
    Field<std::vector<int>> chatTypeOrder{"chatTypeOrder"}; // the order in which types are offered
    Field<Ref<UITable>> categoryListTable{"categoryListTable"};
    Field<Ref<UIScrollView>> categoryListScrollView{"categoryListScrollView"};
    Field<Ref<UIButton>> stampButton{"stampButton"}, shortcutButton{"shortcutButton"}, channelButton{"channelButton"},
        selfIconButton{"selfIconButton"}, multiHelpButton{"multiHelpButton"};
    Field<Ref<UILabel>> channelLabel{"channelLabel"};
    Field<std::vector<Ref<UIChatCategoryToggleCell>>> chatCategoryTabs{"chatCategoryTabs"};
    Field<Ref<UIWidget>> backgroundSprite{"backgroundSprite"};
    // The part that the player moves; none: the whole window.
    Field<Ref<Transform>> chatWindowObject{"chatWindowObject"};
    Field<Ref<UIChatWindowSizeSetting>> chatWindowSizeSetting{"chatWindowSizeSetting"};
    Field<Ref<SceneObject>> chatWindowContents{"chatWindowContents"};
    Field<Ref<UIIcon>> selfIcon{"selfIcon"};
    Field<Ref<UISprite>> selfIconButtonFrameSprite{"selfIconButtonFrameSprite"}, stampDisplay{"stampDisplay"};
    Field<Color> selfIconButtonFrameSpriteEnableColor{"selfIconButtonFrameSpriteEnableColor"},
        selfIconButtonFrameSpriteDisableColor{"selfIconButtonFrameSpriteDisableColor"};
    Handlers<&UIChatWindow::OnClickFilter, &UIChatWindow::OnClickEmojiButton, &UIChatWindow::OnClickShortcutButton,
        &UIChatWindow::OnClickSetting, &UIChatWindow::OnClickSelfIcon, &UIChatWindow::OnClickChannelButton,
        &UIChatWindow::OnClickMultiHelpButton, &UIChatWindow::OnClickSizeSetting,
        &UIChatWindow::OnClickHideStampDisplay>
        handlers;

    Tabs<std::size_t> tabs;
    ChatLines lines;                      // oldest first
    ChatLines newLines;                   // to be added in this frame
    std::vector<Ref<UIChatMessage>> rows; // the rows of the newest entries of `lines`
    float sinceOlderMessages = 0;         // seconds since the last page was added
    CategoryType selectedCategoryType = ChatSetting::WORLD;
    std::optional<std::pair<CategoryType, bool>> offeredFor;   // the tab, and whether in a dungeon or war
    std::map<CategoryType, std::optional<ChatType>> receivers; // the last choice on each tab
    std::uint32_t wisperAccountId = 0;                         // 0: no partner
    std::string wisperAccountName;
    std::map<ChatType, DateTime> lastSpeechDateTimes; // only types that may still have to wait
    float timeElapsed = 0;                            // seconds since the input was last updated
    // whether the war's tab is shown; determined once for each window object
    std::optional<bool> openWarChat;
    Ref<UIChatStamp> chatStampWindow;
    bool chatInputSelected = false; // the window has moved up above the device's keyboard
    Vec3 beforeKeyboard{0};
    Vec2 screen{0}; // the screen's size when the window was placed
    bool isInputEnabled = true;
    bool isLoading = false; // set by the events, which come before the loading screen's own state changes
};

} // namespace yondel
