#include "testworld/error_log.h"
#include "testworld/traveller.h"

#include "engine/ui/ui_button.h"
#include "engine/ui/ui_screen.h"
#include "engine/ui/ui_toggle.h"

#include <random>

namespace yondel {

namespace {

class RestlessPlayer : public InMode {
protected:
    RestlessPlayer() : InMode(false) { report = "after"; }

    /// Something that he sees and can touch now.
    SceneObject* AnyControl()
    {
        std::vector<SceneObject*> controls;
        for (const BoxCollider* area : stage->scene.All<BoxCollider>())
            if (area->object.Active() && (area->object.Get<UIButton>() || area->object.Get<UIToggle>()))
                controls.push_back(&area->object);
        // Other tests of this process may have registered the developers' pages, where anything can be started.
        static constexpr std::string_view forDevelopers[] = {"debugMenuButton", "settingsButton",
            "OnClickOpenBattleMonitor", "OnClickBattleDebugMenu", "OnClickBattleMenu", "OnClickChatactersStatus"};
        std::erase_if(controls, [](SceneObject* one) { return std::ranges::count(forDevelopers, one->name) > 0; });
        std::ranges::shuffle(controls, random);
        const auto isSeen = [&](SceneObject* control) {
            return stage->scene.Service<UIScreen>().Hit(PointOn(*control)) == control;
        };
        const auto seen = std::ranges::find_if(controls, isSeen);
        return seen == controls.end() ? nullptr : *seen;
    }
    Vec2 PointOn(SceneObject& control)
    {
        return stage->scene.Service<UIScreen>().ToPixels(
            control.transform.WorldPoint(control.Get<BoxCollider>()->center));
    }
    Vec2 AnyPoint() { return {float(random() % 1920), float(random() % 1080)}; }

    void Act()
    {
        const unsigned kind = random() % 12;
        SceneObject* control = kind < 9 ? AnyControl() : nullptr;
        Vec2 from = control ? PointOn(*control) : AnyPoint();
        if (control) {
            report += " " + control->name;
        } else if (kind == 9) {
            report += " (back)";
            return stage->Back();
        } else {
            report += " (" + std::to_string(int(from.x)) + "," + std::to_string(int(from.y)) + ")";
        }
        stage->Down(from);
        if (kind == 10) {
            const Vec2 to = AnyPoint();
            for (float way = 0.25f; way <= 1; way += 0.25f) stage->Move(from + (to - from) * way), stage->Frames();
        }
        stage->Up(from);
    }

    std::mt19937 random{Number("RESTLESS_SEED", 1)};
    ErrorLog errors;
};

/// RESTLESS_SEED takes other taps, RESTLESS_TAPS more of them. What he did stands in the report of a death.
TEST_P(RestlessPlayer, CannotEndTheClient)
{
    EnterField();
    GoThere();
    for (std::uint32_t taps = Number("RESTLESS_TAPS", 60); taps > 0; --taps) {
        Act();
        Wait(random() % 4 * 0.2f);
        EXPECT_EQ(errors.Take(), "") << report;
        if (taps % 10 == 0 && !GetParam().isThere()) GoThere();
    }
    GameMainObject::GoToTitle();
    ReachTitle();
    EnterFieldAgain();
    EXPECT_EQ(Dialog(), "");
}
INSTANTIATE_TEST_SUITE_P(In, RestlessPlayer, testing::ValuesIn(modes), NameOfMode);

} // namespace

} // namespace yondel
