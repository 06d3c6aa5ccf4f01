#pragma once
#include "testworld/playing.h"
#include "tools/debug_manager.h"
#include "tools/ui_prepro_debug.h"
#include "ui/widgets.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/window_manager.h"

namespace yondel {

/// A player in a client with the developers' tools.
class PlayingDeveloper : public Playing {
protected:
    ~PlayingDeveloper() override
    {
        if (!stage) return;
        for (const auto type : {DebugManager::FPS, DebugManager::DebugInfo, DebugManager::MemMonitor})
            DebugManager::ShowUI(type, false);
    }
    static bool IsOpen(WindowIndex index)
    {
        const WindowBase* window = WindowManager::GetWindow(index);
        return window && window->IsOpen();
    }
    /// Opens a page of the debug menu, in the field or on the title.
    void Open(std::string_view page)
    {
        if (!IsOpen(WindowIndex::PreproDebug)) WindowManager::CreateAndOpen(WindowIndex::PreproDebug);
        ASSERT_TRUE(Until([] { return IsOpen(WindowIndex::PreproDebug); }, 10));
        WindowManager::GetWindow<UIPreproDebug>(WindowIndex::PreproDebug)->OpenPage(*UIPreproDebug::FindPage(page));
        Wait(0.5f);
    }
    void Type(std::string_view input, const std::string& text) { stage->Find(input).Get<UIInput>()->SetValue(text); }
    /// The button whose caption begins like this; a null pointer without one.
    UIButton* Button(std::string_view caption) const
    {
        for (UIButton* button : stage->scene.All<UIButton>()) {
            const UILabel* label = button->object.FirstBelow<UILabel>();
            if (label && label->Text().starts_with(caption)) return button;
        }
        return nullptr;
    }
    void Press(const std::string& caption)
    {
        if (!Until([&] { return Button(caption); }, 20))
            throw Error(ErrorKind::None, "no button " + caption + "; " + Dialog());
        Wait(0.3f);
        stage->Tap(Button(caption)->object);
        Wait(0.3f);
    }
    /// Taps a button, agrees, and returns the text of the notice at the end.
    std::string Run(const std::string& button)
    {
        Tap(button);
        Tap("CommonDialog/foot/buttons/OK");
        Wait(0.5f);
        EXPECT_TRUE(Until([this] { return !CommunicationWaiting::IsWaiting() && !Dialog().empty(); }, 900));
        return Read();
    }
};

} // namespace yondel
