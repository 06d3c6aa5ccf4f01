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

/// Where the player talks: a tab for each category of lines, and a line to write.
class UIChatWindow final : public FieldWindow {
public:
    using CategoryType = ChatSetting::CategoryType;
    using ChatType = enum_chattype::type;

    /// With `isWisper` on the whispers with that player.
    static void OpenChatWindow(bool isWisper = false, std::uint32_t accountId = 0, const std::string& accountName = {});
    /// When the player had it open before something hid it.
    static void RestoreChatWindow();
    static void CloseChatWindowCompletly(bool force);
    /// Opens it with its key, or goes to the text when it is open.
    static void OpenChatFromShortcutKey();

    CategoryType SelectedCategoryType() const { return selectedCategoryType; }
    /// What is seen in the window and sent with the type that is chosen there, or with another one.
    /// False when there is nothing to send or nobody to send it to.
    bool OnSubmitChat(const std::string& message, std::optional<ChatType> forceType = {});
    void SendStamp(int stampNum);
    void RefleshCategoryList(bool resetPosition);
    ChatLines Shown(const ChatLines& all) const;
    void RefleshList();
    void SetWindowPosition(float x, float y, int width, int height);
    void SetWindowPositionClose();
    void OnWisperClicked();

    void OnClickClose() override;
    /// Gone for now: it comes back by itself.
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
    // What types the next message can have.
    bool BeginOffer(bool isApart);
    void OfferPartner();
    void OfferTypes(const ChatSetting::Category& category);
    void Choose(std::size_t item);
    std::optional<ChatType> SendChatType() const;

    // The lines.
    std::vector<ChatType> ShownTypes() const;
    void ConfirmShown();
    void AddChatMessage(const ChatLine& line);
    void CreateChatMessage(const ChatLine& line, const ChatSetting& setting, std::size_t place);
    /// Rows for a page of lines above those that have some.
    void CreateOlderMessages();
    /// When the player has scrolled to the top.
    void ShowOlderMessages();
    void HoldInPlace(const Ref<UIChatMessage>& row);
    void OnClickMessage(const ChatLogModelInfo& line);
    void ScrollToEnd();

    // Sending.
    /// The player as his own lines name him.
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
    void FollowKeyboard();
    Routine PlayHelp(std::int32_t drama);

    Field<Ref<UIInput>> chatInput{"chatInput"};
    Field<Ref<UIWidget>> chatInputBG{"chatInputBG"};
    Field<Color> chatInputEnabledColor{"chatInputEnabledColor"}, chatInputDisabledColor{"chatInputDisabledColor"};
    Field<Template<UIChatMessage>> chatMessageTemplate{"chatMessageTemplate"};
    Field<Ref<UIScrollView>> chatScroll{"chatScroll"};
    Field<Ref<UITable>> chatTable{"chatTable"};
    Field<Ref<UIPopupList>> chatTypePopupList{"chatTypePopupList"};
    Field<std::vector<int>> chatTypeOrder{"chatTypeOrder"}; // in which types are offered
    Field<Ref<UITable>> categoryListTable{"categoryListTable"};
    Field<Ref<UIScrollView>> categoryListScrollView{"categoryListScrollView"};
    Field<Ref<UIButton>> stampButton{"stampButton"}, shortcutButton{"shortcutButton"}, channelButton{"channelButton"},
        selfIconButton{"selfIconButton"}, multiHelpButton{"multiHelpButton"};
    Field<Ref<UILabel>> channelLabel{"channelLabel"};
    Field<std::vector<Ref<UIChatCategoryToggleCell>>> chatCategoryTabs{"chatCategoryTabs"};
    Field<Ref<UIWidget>> backgroundSprite{"backgroundSprite"};
    Field<Ref<Transform>> chatWindowObject{"chatWindowObject"}; // that is moved; none: the whole window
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
    std::vector<Ref<UIChatMessage>> rows; // of the last of them
    float sinceOlderMessages = 0;         // seconds
    CategoryType selectedCategoryType = ChatSetting::WORLD;
    std::optional<std::pair<CategoryType, bool>> offeredFor;   // a tab, and whether far from the world
    std::map<CategoryType, std::optional<ChatType>> receivers; // of each tab, whom he chose last
    std::uint32_t wisperAccountId = 0;                         // 0: no partner
    std::string wisperAccountName;
    std::map<ChatType, DateTime> lastSpeechDateTimes; // while their cool time may still run
    float timeElapsed = 0;                            // since the input was last looked at
    std::optional<bool> openWarChat;                  // once for each window object
    Ref<UIChatStamp> chatStampWindow;
    bool chatInputSelected = false; // the window stands above the device's keyboard
    Vec3 beforeKeyboard{0};
    bool isInputEnabled = true;
    bool isLoading = false; // the loading screen tells its coming and going before its own state changes
};

} // namespace yondel
