/*
 * Starts cutscenes, conversations and event scenes from codes typed into the debug pages. Each
 * page fills its inputs in OnOpen and reads them on the click under the same key strings, so the
 * two must agree. If a code doesn't parse, the click does nothing more. An event scene plays at
 * once if there is a field; without one, a routine goes from the title to the field, plays it and
 * returns.
 */
#include "tools/debug/pages/story_pages.h"

#include "boot/account/benchmark_tester.h"
#include "boot/game_main_object.h"
#include "field/field_scene.h"
#include "story/ui_drama.h"
#include "ui/widgets.h"

namespace yondel {

void UIDebugCutscene::OnOpen()
{
    CutsceneInput_Capter->SetValue(Load("CutsceneInput_Capter", "0000000"));
    CutsceneInput_Race->SetValue(Load("CutsceneInput_Race", "00"));
}

void UIDebugCutscene::OnClickPlayCutscene()
{
    const auto chapter = TryParseAndSave("CutsceneInput_Capter", *CutsceneInput_Capter);
    const auto race = TryParseAndSave("CutsceneInput_Race", *CutsceneInput_Race);
    if (!chapter || !race) return;
    CloseWindow();
    // The numbers are captured by value because the action may run after this method has returned.
    ActionInField([chapter = *chapter, race = *race] {
        FieldScene::GetInstance()->PlayCutscene(chapter, race, false, true, [] {
            if (const auto& field = FieldScene::GetInstance()) field->OnScreenFadeIn();
        });
    });
}

void UIDebugDrama::OnOpen()
{
    DramaCodeInput->SetValue(Load("DramaCodeInput", "1001014"));
    DramaIndexInput->SetValue(Load("DramaIndexInput", "0"));
}

void UIDebugDrama::OnClickPlayDrama()
{
    const auto code = TryParseAndSave("DramaCodeInput", *DramaCodeInput);
    const auto index = TryParseAndSave("DramaIndexInput", *DramaIndexInput);
    if (!code || !index) return;
    CloseWindow();
    UIDrama::Play(*code, *index);
}

namespace {

Routine OfflinePlayEventSceneFromTitle(std::uint64_t eventCode)
{
    const auto& game = GameMainObject::GetInstance();
    // Set before GoToField, so that the mode is already in place when the field starts.
    game->OfflineInit = GameMainObject::OfflineInitMode::EventScene;
    GameMainObject::GoToField();
    co_await Until([] { return FieldScene::GetInstance() && FieldScene::GetInstance()->IsInitialized(); });
    // Shared with the callback, because either the callback or this routine may outlive the other.
    const auto hasEventSceneFinished = std::make_shared<bool>(false);
    FieldScene::GetInstance()->PlayEventScene(eventCode, [hasEventSceneFinished] { *hasEventSceneFinished = true; });
    // The second condition ends the wait if the field goes away before the scene reports its end;
    // otherwise the routine would wait forever.
    co_await Until([hasEventSceneFinished] { return *hasEventSceneFinished || !FieldScene::GetInstance(); });
    GameMainObject::GoToTitle();
    co_await Until([] { return !FieldScene::GetInstance(); });
    // Cleared only once the field is gone, so the mode holds for as long as the field does.
    if (game) game->OfflineInit.reset();
}

} // namespace

void UIDebugEventScene::OnOpen() { EventSceneInput->SetValue(Load("EventSceneInput", "999999001")); }

void UIDebugEventScene::OnClickPlayEventScene()
{
    const auto code = TryParseUlongAndSave("EventSceneInput", *EventSceneInput);
    if (!code) return;
    if (const auto& field = FieldScene::GetInstance()) {
        field->PlayEventScene(*code, {});
        CloseWindow();
    } else if (GameMainObject::GetInstance()) {
        GameMainObject::StartCoroutineFromOutside(OfflinePlayEventSceneFromTitle(*code));
    }
}

void UIDebugEventScene::OnClickBenchmarkExecute()
{
    const auto& game = GameMainObject::GetInstance();
    if (!game) return;
    // A tester that is already on the game object is used again; one is added only if there is
    // none.
    auto* tester = game->object.Get<BenchmarkTester>();
    (tester ? *tester : game->object.Add<BenchmarkTester>()).Execute(true, {});
}

} // namespace yondel
