#pragma once
#include "field/effects/effect_handle.h"
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

class StoryRewardStrip;

/// Announces the start of an episode or asks whether to start it, and announces its end.
class UIStoryStartEndWindow final : public FieldWindow {
public:
    enum class OPEN_STATUS { YES, YESNO, END };

    UIStoryStartEndWindow(); // defined where the classes of its widgets are complete
    void SetupStart(Row<CharacterStoryData> story, OPEN_STATUS status);
    void SetupEnd(Row<CharacterStoryData> story);
    /// Whether the player has chosen to start.
    bool IsStart = false;
    void ClearEffectControllerOnDormancy() { effectCtrl.Release(); }
    UIButton* EndOpenButton() const { return endOpenButton.Get(); }

    void OnClickStart();
    void OnClickOpenStoryWindow();
    void OnClickRestrictionDetail() const;

private:
    void OnAppear() override;
    void OnDisappear() override { ClearEffectControllerOnDormancy(); }
    void OnUpdate() override;
    void Show(Row<CharacterStoryData> story, OPEN_STATUS status);

    Field<Ref<UILabel>> titleLabel{"titleLabel"}, storyTitle{"storyTitle"}, characterName{"characterName"};
    Field<Ref<UIItemDataIcon>> characterIcon{"characterIcon"};
    Field<Ref<StoryRewardStrip>> rewards{"rewards"};
    Field<Ref<SceneObject>> rewardMessage{"rewardMessage"}, yesButton{"yesButton"}, openButtons{"openButtons"},
        startButton{"startButton"}, endButtons{"endButtons"}, regulationSprite{"regulationSprite"},
        restrictionArea{"restrictionArea"};
    Field<Ref<UIButton>> endOpenButton{"endOpenButton"};
    Handlers<&UIStoryStartEndWindow::OnClickStart, &UIStoryStartEndWindow::OnClickOpenStoryWindow,
        &UIStoryStartEndWindow::OnClickRestrictionDetail>
        handlers;

    Row<CharacterStoryData> storyData;
    EffectHandle effectCtrl;
};

} // namespace yondel
