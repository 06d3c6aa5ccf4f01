#pragma once
#include "ui/forward.h"
#include "ui/window/window_base.h"

namespace yondel {

/// The balloon in which a player's stamp shows for a while.
class UIColosseumChatStampMessage final : public YondelBehaviour {
public:
    UIColosseumChatStampMessage(); // where the classes of its widgets are known
    void SetMessage(int stampID);
    void SetMute(bool mute) { isMute = mute; }

private:
    void OnUpdate() override;

    Field<Ref<SceneObject>> balloon{"balloon"};
    Field<std::vector<Ref<SceneObject>>> stampSprites{"stampSprites"}; // by their ids
    Field<float> displayTime{"displayTime", 2.5f};
    float secondsLeft = 0;
    bool isMute = false;
};

/// What the two players can say to each other.
class UIColosseumChatStamp final : public WindowBase {
public:
    void Initialize();
    void OnClickChatStampButton() { picker->SetActive(!picker->ActiveSelf()); }
    void OnClickStamp(int stampID);
    void OnClickMute() { SetMute(!isMute); }

private:
    void UpdateChatMessage(std::uint32_t accountId, const std::string& message);
    void SetMute(bool mute);

    Field<Ref<UIColosseumChatStampMessage>> playersChatStampMessage{"playersChatStampMessage"},
        enemysChatStampMessage{"enemysChatStampMessage"};
    Field<Ref<SceneObject>> chatStampButton{"chatStampButton"}, picker{"picker"}, muteMark{"muteMark"};
    Handlers<&UIColosseumChatStamp::OnClickChatStampButton, &UIColosseumChatStamp::OnClickStamp,
        &UIColosseumChatStamp::OnClickMute>
        handlers;
    bool isMute = false;
};

} // namespace yondel
