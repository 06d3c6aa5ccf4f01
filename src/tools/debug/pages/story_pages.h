#pragma once
#include "tools/ui_prepro_debug.h"

namespace yondel {

/// Plays a cutscene by its chapter and race.
class UIDebugCutscene final : public UIDebugPageBase {
public:
    void OnOpen() override;

private:
    void OnClickPlayCutscene();
    Field<Ref<UIInput>> CutsceneInput_Capter{"CutsceneInput_Capter"}, CutsceneInput_Race{"CutsceneInput_Race"};
    Handlers<&UIDebugCutscene::OnClickPlayCutscene> handlers;
};

/// Plays a conversation.
class UIDebugDrama final : public UIDebugPageBase {
public:
    void OnOpen() override;

private:
    void OnClickPlayDrama();
    Field<Ref<UIInput>> DramaCodeInput{"DramaCodeInput"}, DramaIndexInput{"DramaIndexInput"};
    Handlers<&UIDebugDrama::OnClickPlayDrama> handlers;
};

/// Plays an event scene, even from the title without a server.
class UIDebugEventScene final : public UIDebugPageBase {
public:
    void OnOpen() override;

private:
    void OnClickPlayEventScene();
    void OnClickBenchmarkExecute();
    Field<Ref<UIInput>> EventSceneInput{"EventSceneInput"};
    Handlers<&UIDebugEventScene::OnClickPlayEventScene, &UIDebugEventScene::OnClickBenchmarkExecute> handlers;
};

} // namespace yondel
