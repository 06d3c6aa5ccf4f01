#pragma once
#include "core/yondel_behaviour.h"
#include "protocol/forward.h"
#include "ui/forward.h"

namespace engine {
class UITweener;
}

namespace yondel {

/// A line that the area server sets, and clears with an empty one.
class ServerMessageView : public YondelBehaviour {
public:
    /// The server may name a text and numbers for it: <strtable/KEY$12$3>. Anything else is shown as it is.
    static std::string GetCollectMessage(std::string_view text);

protected:
    /// An empty one hides it.
    void ShowText(const std::string& text);

private:
    Field<Ref<SceneObject>> objRoot{"objRoot"};
    Field<Ref<UILabel>> labelMessage{"labelMessage"};
};

/// One that stays; a further view shows it too.
class UIFieldStasisMessage final : public ServerMessageView {
public:
    void ResetText() { ShowText(labelString = {}); }

private:
    void OnCreate() override;
    void OnDestroy() override { labelString.clear(); }
    void RecvStasisMessage(const A2C_stasis_message& message);
    static inline std::string labelString;
};

/// A banner that comes up anew with each text.
class UIFieldFieldMessage final : public ServerMessageView {
public:
    void ResetText() { ShowText({}); }

private:
    void OnCreate() override;
    void OnEnable() override { ResetText(); }
    void RecvStasisMessage(const A2C_field_message& message);
    Field<std::vector<Ref<UITweener>>> tweeners{"tweeners"};
};

/// The time of day in the game's world.
class UIFieldClock final : public Component {
private:
    void OnUpdate() override;
    Field<Ref<UILabel>> hourLabel{"hourLabel"}, minuteLabel{"minuteLabel"};
    int tempHour = -1, tempMinute = -1;
};

} // namespace yondel
