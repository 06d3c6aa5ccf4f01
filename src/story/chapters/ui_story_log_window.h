#pragma once
#include "story/chapters/story_model.h"
#include "story/chapters/story_views.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIStoryLogRegulationCell;

/// Shows one episode of a story. The player can watch it again or continue the story from here.
class UIStoryLogWindow final : public FieldWindow {
public:
    UIStoryLogWindow(); // defined where the classes of its widgets are complete
    static void OpenStoryLogWindow(const CharacterStoryInfo& info);
    void OnClickReadLog();
    void OnClickProgress();
    void OnClickRestrictionDetailButton() const;

private:
    void OnAppear() override;
    void SetUp(const CharacterStoryInfo& info);

    Field<Ref<StoryDetails>> details{"details"};
    Field<Ref<StoryChest>> chest{"chest"};
    Field<Ref<SceneObject>> restrictionArea{"restrictionArea"};
    Field<std::vector<Ref<UIStoryLogRegulationCell>>> regulationcellList{"regulationcellList"};
    Field<Ref<UIButton>> progressButton{"progressButton"}, readLogButton{"readLogButton"};
    Handlers<&UIStoryLogWindow::OnClickReadLog, &UIStoryLogWindow::OnClickProgress,
        &UIStoryLogWindow::OnClickRestrictionDetailButton>
        handlers;

    CharacterStoryInfo storyInfo;
};

} // namespace yondel
