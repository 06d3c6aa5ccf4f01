#pragma once
#include "ui/forward.h"
#include "ui/window/window_base.h"

namespace yondel {

/// The balloon that shows a player's stamp for a while.
class UIColosseumChatStampMessage final : public YondelBehaviour {
public:
    UIColosseumChatStampMessage(); // defined where its widgets' classes are complete
    void SetMessage(int stampID);
    void SetMute(bool mute) { isMute = mute; }

private:
    void OnUpdate() override;

    Field<Ref<SceneObject>> balloon{"balloon"};
    Field<std::vector<Ref<SceneObject>>> stampSprites{"stampSprites"}; // indexed by stamp id
    Field<float> displayTime{"displayTime", 2.5f};
    float secondsLeft = 0;
    bool isMute = false;
};

/// Lets the player send stamps to the opponent.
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
