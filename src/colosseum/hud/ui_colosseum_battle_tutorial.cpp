/*
 * Leads the player through a battle with the time stopped, as one coroutine that alternates
 * between drama parts, highlighted frames and one card played by the player. Screen() is looked up
 * anew at each use, because the battle's window can disappear while the coroutine waits.
 */
#include "colosseum/hud/ui_colosseum_battle_tutorial.h"

#include "colosseum/battle/colosseum_camera_control.h"
#include "colosseum/hud/ui_colosseum_battle_main_online.h"
#include "colosseum/hud/ui_colosseum_cards_controller.h"
#include "input_sound/input/input_control.h"
#include "story/ui_drama.h"
#include "ui/window/window_manager.h"

namespace yondel {

namespace {

UIColosseumBattleMainOnline* Screen() { return WindowManager::GetWindow<UIColosseumBattleMainOnline>(); }

// Only an event raised after this call counts. The handler writes to a local of the coroutine, so
// it is registered under `waiting`, which lives in the same frame.
template <class... A> Routine WaitFor(Event<A...>* event)
{
    struct : Tracked {
    } waiting;
    bool hasHappened = false;
    event->Add(waiting, [&hasHappened](A...) { hasHappened = true; });
    co_await Until([&hasHappened] { return hasHappened; });
}

} // namespace

Routine UIColosseumBattleTutorial::Lead()
{
    if (!Screen()) co_return;
    Screen()->StopTime(true);
    Screen()->HideMenuButton();
    filterObject->SetActive(true);
    co_await Explain(0);
    co_await PointAt(cardsFrame);
    co_await Explain(1);
    co_await PointAt(costFrame);
    co_await Explain(2);
    filterObject->SetActive(false);
    // This event follows the server's acceptance, so dropping a card that is then refused does not
    // move the lesson on.
    if (Screen()) co_await WaitFor(&Screen()->GetCardsController().OnCreateCharacter);
    filterObject->SetActive(true);
    co_await Explain(3);
    Close();
}

Routine UIColosseumBattleTutorial::Explain(int part)
{
    Answer<bool> isOver;
    UIDrama::Play(dramaCode, part, [end = isOver.Callback()] { end(true); });
    co_await isOver;
}

Routine UIColosseumBattleTutorial::PointAt(Ref<SceneObject> frame)
{
    frame->SetActive(true);
    co_await WaitFor(&InputControl::makeInstance().ScreenTapped);
    frame->SetActive(false);
}

void UIColosseumBattleTutorial::OnDisappear()
{
    if (auto* camera = ColosseumCameraControl::Current()) camera->EnableInteractive = true;
    // The time stopped in Lead starts again here rather than at the end of Lead, so closing the
    // window early resumes it too.
    if (Screen()) Screen()->StopTime(false);
}

} // namespace yondel
