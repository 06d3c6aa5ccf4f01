#pragma once
#include "menus/photo/sharing.h"
#include "ui/window/window_base.h"

namespace engine {
class TweenAlpha;
}

namespace yondel {

/// Asks how the player wants to share a moment of the game.
class UISnsConfirmDialog final : public WindowBase {
public:
    using SnsType = yondel::SnsType;

    UISnsConfirmDialog();
    WindowTag GetTags() const override { return WindowTag::Field; }
    void Open() override;
    void Close() override;
    void SetUp(SnsType type, Screenshot newTexture, const std::string& title, const std::string& description);

    void OnClickUseScreenShot() { Share(texture); }
    void OnClickNoneScreenShot() { Share(nullptr); }
    /// Shares through the players' site in the browser.
    void OnClickPC();
    void OnClickClose() { Close(); }

private:
    void Opened() override;
    void Share(const Screenshot& picture);
    Routine Upload();

    Field<Ref<UILabel>> titleLabel{"titleLabel"}, infoLabel{"infoLabel"};
    Field<Ref<UITexture>> screenShotTexture{"screenShotTexture"};
    Handlers<&UISnsConfirmDialog::OnClickUseScreenShot, &UISnsConfirmDialog::OnClickNoneScreenShot,
        &UISnsConfirmDialog::OnClickPC, &UISnsConfirmDialog::OnClickClose>
        handlers;
    BackKey<&UISnsConfirmDialog::OnClickClose> backKey;

    SnsType snsType{};
    Screenshot texture;
    std::string titleStr, descriptionStr;
    Running upload;
};

/// Posts a screenshot to the players' site: in the player's diary, or under the topic of an event.
class UISnsFellaryDialog final : public WindowBase {
public:
    enum class DialogType { Select, Input, View, Connect };
    enum class InputType { Dialy, Event };

    UISnsFellaryDialog();
    WindowTag GetTags() const override { return WindowTag::AlWaysOpen; }
    void Open() override;
    /// Does nothing if the player has typed a message, so that the message isn't lost.
    void Close() override;
    void SetUp(Screenshot newTexture);

    void OnClickDialy() { Choose(InputType::Dialy); }
    void OnClickEvent() { Choose(InputType::Event); }
    void OnClickPublicCheck();
    void OnClickChangeNextPhase();
    void OnClickChangeBackPhase();
    /// Hides everything except the picture, or shows everything again.
    void OnClickScope() { objHideRoot->SetActive(!objHideRoot->ActiveSelf()); }
    void OnClickClose();
    void OnBackKey() { OnClickChangeBackPhase(); } // also from the first page, which has no "Back"

private:
    void Choose(InputType type);
    void ChangeDialog(DialogType newType);
    RoutineOf<FellarySite::Reply> Send(bool isDryRun) const;
    Routine Submit();
    Routine MakeCharacter();
    void TellOfSuccess(const std::string& url);

    // one for each page of the dialog; fades the page in
    Field<std::vector<Ref<TweenAlpha>>> rootObjects{"rootObjects"};
    Field<Ref<SceneObject>> objHideRoot{"objHideRoot"};
    Field<Ref<UITexture>> screenShotTexture{"screenShotTexture"};
    Field<Ref<UILabel>> LabelSecondTitle{"LabelSecondTitle"}, LabelThirdTitle{"LabelThirdTitle"},
        LabelThirdMessage{"LabelThirdMessage"};
    Field<Ref<UIInput>> inputSecondTitleMessage{"inputSecondTitleMessage"}, inputSecondMessage{"inputSecondMessage"};
    Field<Ref<SceneObject>> spriteCheckMark{"spriteCheckMark"}, spriteCheckDark{"spriteCheckDark"},
        spriteThirdCheckMark{"spriteThirdCheckMark"};
    Field<Ref<SceneObject>> objSecondOnTitle{"objSecondOnTitle"}, objThirdOnTitle{"objThirdOnTitle"};
    Field<Ref<UIScrollView>> scrThird{"scrThird"};
    using Dialog = UISnsFellaryDialog;
    Handlers<&Dialog::OnClickDialy, &Dialog::OnClickEvent, &Dialog::OnClickPublicCheck, &Dialog::OnClickChangeNextPhase,
        &Dialog::OnClickChangeBackPhase, &Dialog::OnClickScope, &Dialog::OnClickClose>
        handlers;
    BackKey<&Dialog::OnBackKey> backKey;

    DialogType phase = DialogType::Select;
    InputType inputType = InputType::Dialy;
    Screenshot texture;
    Running sending;
};

} // namespace yondel
