#pragma once
#include "core/yondel_behaviour.h"
#include "social/chat/chat_log_model_info.h"
#include "ui/forward.h"

namespace yondel {

class UIChatMessage;

/// The newest lines of the chat, over the field for a while.
class FieldChatLine : public YondelBehaviour {
public:
    static constexpr float chatDisplaySecond = 10;

    FieldChatLine();
    void AddChatMessage(const ChatLine& info);
    /// Behind the chat's window; it goes on following the chat.
    void HideChatMessages();
    void ShowChatMessages();
    void ClearChatMessages();
    void RepositionChatTable();
    /// The oldest first.
    const std::vector<Ref<UIChatMessage>>& ChatMessages() const { return chatMessages; }
    static bool IsSendStamp(std::string_view message) { return message.starts_with("</send_stamp"); }

private:
    void OnCreate() override;
    void OnUpdate() override;

    Field<Ref<SceneObject>> chatPanel{"chatPanel"};
    Field<Ref<UITable>> chatTable{"chatTable"};
    Field<std::vector<Ref<UIChatMessage>>> chatMessages{"chatMessages"};
    std::optional<double> disappearTime; // by the scene's clock
};

} // namespace yondel
