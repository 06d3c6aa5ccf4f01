#pragma once
#include "core/yondel_behaviour.h"
#include "social/chat/chat_log_model_info.h"
#include "social/chat/settings/chat_setting.h"
#include "ui/forward.h"
#include "ui/layout/anchoring.h"
#include "ui/layout/icon.h"

#include "engine/event.h"

namespace yondel {

/// A line of the chat, in the chat window or shortened in the field menu. Links of other players only act when they are
/// tapped.
class UIChatMessage : public YondelBehaviour {
public:
    void Setup(
        const ChatLine& line, bool isLog, bool isSelf, ChatSetting::FontSize size, ChatSetting::StampType stampType);
    void ClearChatLog();
    void UpdateAnchors();
    /// Shows the text over the speaker in the field.
    void ShowMessageBalloon() const;
    UIAnchorAdjuster* AnchorAdjuster() const { return anchorAdjuster.Get(); }

    /// The player has tapped a message without a link. For a stamp, ClickStampMessage is raised as well.
    Event<const ChatLogModelInfo&> ClickMessage;
    Event<const std::string&> ClickStampMessage;
    void OnMessageLabel();
    void OnTapUsernameArea();
    void OpenChatWindow();

private:
    struct MessageTypeColor : Record {
        Field<int> ChatType{"ChatType"};
        Field<engine::Color> Color{"Color"};
    };
    /// Sizes of the message's letters, the name's letters, and the icon.
    struct Sizes {
        int message, name, icon;
    };
    std::string SetupLog();
    std::string SetupMessage(ChatSetting::StampType stampType);
    void ShowStamp(ChatSetting::StampType stampType);
    void ShowText(const std::string& text, bool isSelf, bool isStamp);
    void SetSizes(const Sizes& sizes);

    Field<Ref<UILabel>> timeLabel{"timeLabel"}, nameLabel{"nameLabel"}, messageLabel{"messageLabel"};
    Field<Ref<SceneObject>> sepcialMessageWidget{"sepcialMessageWidget"};
    Field<Ref<UILabel>> locationLabel{"locationLabel"}, recruitLabel{"recruitLabel"},
        guildRecruitLabel{"guildRecruitLabel"}, stampLabel{"stampLabel"};
    Field<Ref<UIButton>> messageLabelButton{"messageLabelButton"};
    Field<Ref<UISprite>> stampSprite{"stampSprite"};
    Field<Ref<UIWidget>> iconWidget{"iconWidget"};
    Field<Ref<UIIcon>> icon{"icon"};
    Field<std::vector<std::string>> spriteArray{"spriteArray"}; // the stamps' pictures, by number
    Field<int> fontSizeSmall{"fontSizeSmall", 30}, fontSizeMedium{"fontSizeMedium", 30},
        fontSizeLarge{"fontSizeLarge", 30};
    Field<int> nameFontSizeSmall{"nameFontSizeSmall", 30}, nameFontSizeMedium{"nameFontSizeMedium", 30},
        nameFontSizeLarge{"nameFontSizeLarge", 30};
    Field<int> iconSizeSmall{"iconSizeSmall", 30}, iconSizeMedium{"iconSizeMedium", 30},
        iconSizeLarge{"iconSizeLarge", 30};
    Field<Ref<UIWidget>> messageBackground{"messageBackground"};
    Field<Color> selfBackgroundColor{"selfBackgroundColor", Color{0, 1, 1, 1}};
    Field<std::vector<MessageTypeColor>> messageTypeColors{"messageTypeColors"};
    Field<Vec2> defaultStampSize{"defaultStampSize", Vec2(0)}, smallStampSize{"smallStampSize", Vec2(0)};
    Field<Ref<UIAnchorAdjuster>> anchorAdjuster{"anchorAdjuster"};
    Handlers<&UIChatMessage::OnMessageLabel, &UIChatMessage::OnTapUsernameArea, &UIChatMessage::OpenChatWindow>
        handlers;
    ChatLine chatLogModelInfo;
};

} // namespace yondel
