/*
 * Shows one chat line in one of two forms: in full, with link labels, stamp and the player's
 * sizes, or as a short log entry with name and text cut. Setup stores the line first, since its
 * helpers read it from chatLogModelInfo; they return the text, and ShowStamp or ShowText puts the
 * result on the widgets. The same stored line later serves the taps, which follow a link, raise
 * click events or open the speaker's profile. Many of the widgets are optional and are tested
 * before use.
 */
#include "social/chat/ui_chat_message.h"

#include "boot/scene_loading.h"
#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "core/widget_utility.h"
#include "field/map/block_manager.h"
#include "field/objects/field_manager.h"
#include "masterdata/helpers/string_table_helper.h"
#include "social/chat/chat_links.h"
#include "social/chat/chat_log_model.h"
#include "social/chat/ui_chat_window.h"
#include "social/player_text.h"
#include "social/profile/ui_user_information.h"
#include "ui/widgets.h"

namespace yondel {
namespace {

using Type = SpecialChatMessageType;

constexpr int mostLines = 20; // so that one message can't push all others away

std::string Underlined(const std::string& text) { return "[u]" + text + "[/u]"; }

} // namespace

void UIChatMessage::Setup(
    const ChatLine& line, bool isLog, bool isSelf, ChatSetting::FontSize size, ChatSetting::StampType stampType)
{
    chatLogModelInfo = line;
    UIUtility::EnableButton(messageLabelButton, !ChatLogModel::IsSystemChatType(line->ChatType));
    if (!isLog) {
        const Sizes sizes[] = {{fontSizeSmall, nameFontSizeSmall, iconSizeSmall},
            {fontSizeMedium, nameFontSizeMedium, iconSizeMedium}, {fontSizeLarge, nameFontSizeLarge, iconSizeLarge}};
        // The clamp keeps the index inside the array whatever number the setting holds: 7 would
        // give the large sizes.
        SetSizes(sizes[std::clamp(static_cast<int>(size), 0, 2)]);
    }
    const std::string text = isLog ? SetupLog() : SetupMessage(stampType);
    // False in a log, where SetupLog has already put a fixed text in place of the stamp.
    const bool isStamp = !isLog && ChatMarkup::GetStampFromMessage(line->Message).has_value();
    UIUtility::SetLabelText(timeLabel, line->Timestamp());
    // With the Text setting, or without a stampSprite, a stamp goes through ShowText instead.
    const bool isPicture = isStamp && stampType != ChatSetting::StampType::Text && stampSprite;
    UIUtility::SetActive(messageLabel, !isPicture);
    UIUtility::SetActive(stampSprite, isPicture);
    if (isPicture)
        ShowStamp(stampType);
    else
        ShowText(text, isSelf, isStamp);
    if (icon) line->HasIcon() ? icon->Set(line->Icon) : icon->Clear();
    object.SetActive(true);
}

std::string UIChatMessage::SetupMessage(ChatSetting::StampType stampType)
{
    const ChatLogModelInfo& line = *chatLogModelInfo;
    UIUtility::SetLabelText(nameLabel, Underlined(PlayerText::Literal(line.NickName)) + "：");
    // Hidden first, since this widget may have shown another line with another link before; at
    // most one of them is shown again below.
    for (const auto& label : {locationLabel, recruitLabel, guildRecruitLabel, stampLabel})
        UIUtility::SetActive(label, false);
    const auto stamp = ChatMarkup::GetStampFromMessage(line.Message);
    const auto show = [](const Ref<UILabel>& label, const std::string& text) {
        UIUtility::SetActive(label, true);
        UIUtility::SetLabelText(label, text);
    };
    const ChatMarkup::Match link = ChatMarkup::Find(line.Message);
    if (link.type == Type::Location) show(locationLabel, Underlined(std::string(link.text)));
    if (link.type == Type::Recruit) show(recruitLabel, Underlined(TextOf("DIC_CHAT_PT_RECRUIT_BUTTON")));
    if (link.type == Type::GuildRecruit) show(guildRecruitLabel, Underlined(ChatMarkup::GuildRecruitText(link.text)));
    if (link.type == Type::Recruit || link.type == Type::GuildRecruit)
        ChatLogModel::GetChatLog().AddSpcChatLogModelInfo(link.type, chatLogModelInfo);
    // A link takes precedence over a stamp: only a message without one can show the stamp's text.
    const bool isStampText = link.type == Type::Normal && stamp && stampType == ChatSetting::StampType::Text;
    if (isStampText) show(stampLabel, StringTableHelper::Get(Format("DIC_CHAT_STAMP_MESSAGE_{0}", *stamp)));
    // Hidden by a scale of 0, so that the widget keeps its place in the layout.
    if (sepcialMessageWidget)
        sepcialMessageWidget->transform.SetLocalScale(Vec3(link.type != Type::Normal || isStampText ? 1 : 0));
    return PlayerText::FirstLines(ChatMarkup::Without(line.Message, link.type), mostLines);
}

std::string UIChatMessage::SetupLog()
{
    const ChatLogModelInfo& line = *chatLogModelInfo;
    SetTextKey(nameLabel, "DIC_CHAT_LOG_NAME_FORMAT",
        ChatMarkup::InShort(PlayerText::Literal(line.NickName), GameSettingsHelper::ChatLogNameLimit));
    if (ChatMarkup::GetStampFromMessage(line.Message)) return TextOf("DIC_CHAT_LOG_STAMP");
    std::string first = PlayerText::FirstLines(line.Message, 1);
    // Measured before the recruitment texts replace first, as it is about the message itself.
    const bool goesOn = first.size() < line.Message.size();
    if (line.SpcMsgType == Type::Recruit) first = TextOf("DIC_CHAT_PT_RECRUIT_SIMPLE");
    if (line.SpcMsgType == Type::GuildRecruit) first = TextOf("DIC_CHAT_GUILD_RECRUIT_SIMPLE");
    const std::string shown = ChatMarkup::InShort(first, GameSettingsHelper::ChatLogMessageLimit);
    // Dots mark that more lines follow, unless InShort has already changed the text. For a message
    // of two short lines, goesOn is true and shown equals first, so the dots are added; a single
    // short line stays as it is.
    return goesOn && shown == first ? shown + "..." : shown;
}

void UIChatMessage::ShowStamp(ChatSetting::StampType stampType)
{
    // Needs a message with a stamp, which Setup has made sure of. A negative number would turn
    // into a huge one here and fail the test against the array's size.
    const auto stamp = static_cast<std::size_t>(*ChatMarkup::GetStampFromMessage(chatLogModelInfo->Message));
    const Vec2 size = stampType == ChatSetting::StampType::Small ? smallStampSize : defaultStampSize;
    if (stamp < spriteArray.size()) stampSprite->SetSpriteName(spriteArray[stamp]);
    stampSprite->SetSize(static_cast<int>(size.x), static_cast<int>(size.y));
}

void UIChatMessage::ShowText(const std::string& text, bool isSelf, bool isStamp)
{
    if (messageBackground) {
        const Color color = selfBackgroundColor;
        if (isSelf) {
            for (UISprite* sprite : messageBackground->object.Below<UISprite>(true)) sprite->SetColor(color);
            if (auto* button = messageBackground->object.Get<UIButton>())
                for (const auto state : {UIButton::State::Hover, UIButton::State::Pressed, UIButton::State::Disabled})
                    button->LookOf(state).color = color;
        }
        if (isStamp && stampLabel) {
            // The message label is left empty for a stamp, so the background ends at the stamp's
            // label instead.
            messageBackground->bottomAnchor.target = &stampLabel->transform;
            messageBackground->ResetAnchors();
        }
    }
    if (!messageLabel) return;
    messageLabel->SetText(isStamp ? "" : text);
    const ChatLogModelInfo& line = *chatLogModelInfo;
    // A whisper error is grey whatever the chat type, so this comes before the table; there the
    // first entry for the type wins.
    if (line.IsWisperError) return messageLabel->SetColor({0.5f, 0.5f, 0.5f, 1});
    for (const MessageTypeColor& one : messageTypeColors)
        if (one.ChatType == line.ChatType) return messageLabel->SetColor(one.Color);
}

void UIChatMessage::SetSizes(const Sizes& sizes)
{
    for (const auto& label : {messageLabel, locationLabel, recruitLabel, stampLabel})
        if (label) label->SetFontSize(sizes.message);
    for (const auto& label : {nameLabel, timeLabel})
        if (label) label->SetFontSize(sizes.name);
    if (iconWidget) iconWidget->SetSize(sizes.icon, sizes.icon);
    if (!icon) return;
    icon->iconWidth = icon->iconHeight = sizes.icon;
    if (auto* settings = icon->IconSettings(); settings && settings->IconSprite())
        settings->IconSprite()->SetSize(sizes.icon, sizes.icon);
}

void UIChatMessage::ClearChatLog()
{
    for (const auto& label : {timeLabel, nameLabel, messageLabel}) UIUtility::SetLabelText(label, "");
}
void UIChatMessage::UpdateAnchors()
{
    if (messageLabel) messageLabel->UpdateAnchors();
}
void UIChatMessage::ShowMessageBalloon() const
{
    const auto& block = BlockManager::GetInstance();
    // Does nothing for other chat types, before a line is set, or while there is no BlockManager.
    if (block && chatLogModelInfo && chatLogModelInfo->ChatType == enum_chattype::normal)
        block->ShowMessageBalloon(chatLogModelInfo->ObjectId, chatLogModelInfo->Message, true, 5);
}

void UIChatMessage::OnMessageLabel()
{
    if (!chatLogModelInfo || UISceneLoading::IsUISceneAwakeAndLoading) return;
    // A local copy, so that the line stays the same here even if Follow or a listener makes this
    // widget show another.
    const ChatLine line = chatLogModelInfo;
    // A followed link ends the tap: no click event is raised.
    if (ChatLinks::Follow(*line)) return;
    const auto stamp = ChatMarkup::GetStampFromMessage(line->Message);
    // Without a stamp, -1 becomes the largest size_t, fails the test below and leaves picture
    // empty, so only ClickMessage is raised.
    const auto number = static_cast<std::size_t>(stamp.value_or(-1));
    const std::string picture = number < spriteArray.size() ? spriteArray[number] : "";
    ClickMessage(*line);
    if (!picture.empty()) ClickStampMessage(picture);
}
void UIChatMessage::OnTapUsernameArea()
{
    const auto& field = FieldManager::GetInstance();
    if (!chatLogModelInfo || UISceneLoading::IsUISceneAwakeAndLoading || (field && field->IsInFishingMode)) return;
    if (chatLogModelInfo->AccountId == 0) return; // a line of the game has no speaker
    UIUserInformation::Show(chatLogModelInfo->AccountId);
    // A message outside the chat window finds none above it and closes nothing.
    if (auto* window = object.Above<UIChatWindow>()) window->Close();
}
void UIChatMessage::OpenChatWindow()
{
    // An empty message, as after ClearChatLog, doesn't open the window.
    if (messageLabel && !messageLabel->Text().empty()) UIChatWindow::OpenChatWindow();
}

} // namespace yondel
