/*
 * A debug page that plays the event bonus window for a code and an arrival number typed in by
 * hand.
 */
#include "social/others/ui_debug_others.h"

#include "masterdata/helpers/season_table_helper.h"
#include "menus/announcements/event_bonus_windows.h"
#include "ui/dialog/fade.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

#include "engine/numbers.h"

namespace yondel {

void UIDebugOthers::OnOpen()
{
    EventBonusCodeInput->SetValue("0");
    EventBonusArrivalInput->SetValue("0");
}

void UIDebugOthers::OnClickPlayEventBonus()
{
    const auto code = Parse<std::uint32_t>(EventBonusCodeInput->Value());
    const auto arrival = Parse<std::uint32_t>(EventBonusArrivalInput->Value());
    // Input that isn't a number or a code without data ends here, before the page's parent is
    // closed.
    const auto bonus = code && arrival ? EventBonusTableHelper::GetEventBonusData(*code) : nullptr;
    if (!bonus) return;
    if (parent) parent->Close();
    WindowManager::PerformedToCreateAndWindow<UIEventBonusWindow>(
        [code = *code, arrival = *arrival](UIEventBonusWindow& window) {
            // Looked up again because the window is set up in a callback, which carries only the
            // two numbers.
            const auto shown = EventBonusTableHelper::GetEventBonusData(code);
            if (!shown) return;
            window.Play(shown, EventBonusTableHelper::GetEventBonusItemList(shown->bonusItemDataCode), arrival, true);
            // Fades the screen in once the bonus window closes.
            window.ActionOnClosed.SetOnly(window, [](WindowBase&) { FadeManager::FadeIn(); });
        },
        WindowIndex::EventBonusWindow);
}

} // namespace yondel
