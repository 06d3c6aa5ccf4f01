#pragma once
#include "core/yondel_behaviour.h"
#include "protocol/field_forward.h"
#include "ui/forward.h"

namespace engine {
class UITweener;
}

namespace yondel {

/// A line of text that the area server sets, and clears with an empty text.
class ServerMessageView : public YondelBehaviour {
public:
    /// Expands <strtable/KEY$12$3>, by which the server names a text and its numbers. Other texts stay as they are.
    static std::string GetCollectMessage(std::string_view text);

protected:
    /// An empty text hides the line.
    void ShowText(const std::string& text);

private:
    Field<Ref<SceneObject>> objRoot{"objRoot"};
    Field<Ref<UILabel>> labelMessage{"labelMessage"};
};

/// A line that stays visible until the server clears it. A view that is created while another one exists also shows the
/// last text.
class UIFieldStasisMessage final : public ServerMessageView {
public:
    void ResetText() { ShowText(labelString = {}); }

private:
    void OnCreate() override;
    void OnDestroy() override { labelString.clear(); }
    void RecvStasisMessage(const A2C_stasis_message& message);
    static inline std::string labelString;
};

/// A banner whose animation starts again with each text.
class UIFieldFieldMessage final : public ServerMessageView {
public:
    void ResetText() { ShowText({}); }

private:
    void OnCreate() override;
    void OnEnable() override { ResetText(); }
    void RecvStasisMessage(const A2C_field_message& message);
    Field<std::vector<Ref<UITweener>>> tweeners{"tweeners"};
};

/// Shows the time of day in the game's world.
class UIFieldClock final : public Component {
private:
    void OnUpdate() override;
    Field<Ref<UILabel>> hourLabel{"hourLabel"}, minuteLabel{"minuteLabel"};
    int tempHour = -1, tempMinute = -1;
};

} // namespace yondel
