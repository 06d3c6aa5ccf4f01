#pragma once
#include "core/yondel_behaviour.h"
#include "social/chat/chat_log_model_info.h"
#include "ui/forward.h"

namespace yondel {

class UIChatMessage;

/// The newest lines of the chat, shown over the field for a while.
class FieldChatLine : public YondelBehaviour {
public:
    static constexpr float chatDisplaySecond = 10;

    FieldChatLine();
    void AddChatMessage(const ChatLine& info);
    /// Call while the chat window is open. New lines are still added.
    void HideChatMessages();
    void ShowChatMessages();
    void ClearChatMessages();
    void RepositionChatTable();
    /// Oldest first.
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
