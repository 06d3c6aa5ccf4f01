/*
 * Closes an unchanged window at once; otherwise asks, runs the action that belongs to the answer
 * and then closes.
 */
#include "items/filters/save_question.h"

#include "ui/dialog/notices.h"

namespace yondel {

void CloseAfterSaveQuestion(
    WindowBase& window, bool isChanged, std::function<void()> save, std::function<void()> discard)
{
    if (!isChanged) return window.Close();
    const auto andClose = [&window](std::function<void()> action) {
        // The answer arrives after this function has returned, so the window may be gone by then.
        // The discard action is empty by default.
        return WhileAlive(window, [&window, action = std::move(action)] {
            SafeInvoke(action);
            WindowBase::CloseWnd(&window);
        });
    };
    AskYesNo("DIC_CHARACTER_FILTER_IS_SAVE", Answers{andClose(std::move(save)), andClose(std::move(discard))});
}

} // namespace yondel
