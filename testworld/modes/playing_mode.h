#pragma once
#include "battle/battle_manager.h"
#include "core/ui_utility.h"
#include "testworld/battle/battle_world.h"
#include "testworld/playing.h"
#include "ui/widgets.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/window_manager.h"

namespace yondel {

/// A player in the field, for tests of the modes: their windows, and battles that the player wins.
class PlayingMode : public Playing {
protected:
    void SetUp() override { EnterField(); }

    static bool IsOpen(WindowIndex index)
    {
        const WindowBase* window = WindowManager::GetWindow(index);
        return window && window->IsOpen();
    }
    /// Waits until the window is open, has asked the server and shows the answer.
    bool Opens(WindowIndex index)
    {
        const bool opens = Until([=] { return IsOpen(index) && !CommunicationWaiting::IsWaiting(); }, 10);
        Wait(0.8f);
        return opens;
    }
    /// The objects of this name that are shown in a window, from the top down.
    static std::vector<SceneObject*> Seen(WindowIndex window, std::string_view name)
    {
        std::vector<SceneObject*> found;
        UIUtility::ExecuteActionRecursively(Ref(WindowManager::GetWindow(window))->transform, [&](Transform& part) {
            const std::string_view own = part.object.name; // items of an array have their index at the end
            if (own.substr(0, own.find_last_not_of("0123456789") + 1) == name && part.object.Active() &&
                !IsHidden(part.object))
                found.push_back(part.object.tag == UIStage::aliasTag ? &part.Parent()->object : &part.object);
        });
        std::ranges::stable_sort(found, std::greater(), [](SceneObject* one) { return one->transform.Position().y; });
        return found;
    }
    /// The texts of the first `most` labels of this name, as "Ann, Bob".
    static std::string Texts(WindowIndex window, std::string_view name, std::size_t most = 99)
    {
        std::string texts;
        for (SceneObject* label : Seen(window, name))
            if (most > 0 && most--) texts += (texts.empty() ? "" : ", ") + Ref(label->FirstBelow<UILabel>())->Text();
        return texts;
    }
    void Press(WindowIndex window, std::string_view name, std::size_t which = 0)
    {
        stage->Tap(*Seen(window, name).at(which));
        Wait(0.8f);
    }

    bool BattleBegins()
    {
        const auto hasBegun = std::make_shared<bool>();
        BattleManager::GetInstance()->OnBattleStartEffectFinishedAction.Add(world, [hasBegun] { *hasBegun = true; });
        return Until([hasBegun] { return *hasBegun; }, 30);
    }
    /// Hits the boss this many times; the third hit defeats it.
    void Strike(int blows)
    {
        for (; blows > 0; --blows) {
            Sender().Send(
                C2A_battle_request_use_skill{.objectid = BattleWorld::hero, .skillcode = BattleWorld::strike});
            Wait(1);
        }
    }
    bool Shows(const std::string& name, float limit = 15)
    {
        return Until([&] { return stage->Shows(name); }, limit);
    }
};

} // namespace yondel
