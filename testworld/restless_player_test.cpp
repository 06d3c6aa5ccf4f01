/*
 * Plays the client at random against the test world and checks after each round that a player
 * could still go on. Random choices become short texts, which Do builds and Follow records and
 * carries out, so that a replay hands the same texts to Follow without the code that drew them. A
 * random game is one "begin", then rounds of "go", a stretch of Play and "rest". Play gathers
 * inputs, server events and owed steps before each frame, and leaves no finger, key or debt
 * behind, because the checks of Rest start from free hands. Begin and Rest seed the random numbers
 * themselves, so their taps are the same in a replay.
 */
#include "boot/title/title_scene.h"
#include "core/settings/game_config.h"
#include "field/objects/data/self_player_field_data.h"
#include "menus/game_menu/ui_game_menu.h"
#include "menus/tutorials/tutorial_type.h"
#include "protocol/items.h"
#include "protocol/quests.h"
#include "protocol/social.h"
#include "testworld/error_log.h"
#include "testworld/field/area_world.h"
#include "testworld/field/away.h"
#include "testworld/field/objects_world.h"
#include "testworld/open_world.h"
#include "testworld/social/party_world.h"
#include "testworld/story/quests_world.h"
#include "testworld/story/scenes_world.h"
#include "testworld/traveller.h"

#include "engine/input/raw_input.h"
#include "engine/numbers.h"
#include "engine/platform/files.h"
#include "engine/screen.h"
#include "engine/ui/touch.h"
#include "engine/ui/ui_button.h"

#include <deque>
#include <random>

namespace yondel {

namespace {

bool IsInYondelBattle() { return IsInState(FieldScene::InternalStateType::YondelBattleScene); }

constexpr std::uint32_t yondelLesson = 4901;

// Each entry has a name, a test for being there and a way to get there. The name also goes into
// the seed of the random game, so renaming an entry makes it play another game.
const Mode otherPlaces[] = {
    {"Title", [] { return TitleScene::GetInstance() && TitleScene::GetInstance()->IsInitialized(); },
        [](Traveller&) { GameMainObject::GoToTitle(); }},
    {"YondelBoss", &IsInYondelBattle,
        [](Traveller& player) { player.world.Piece<YondelBattleWorld>().Begin(YondelBattleWorld::bossGame); }},
    {"YondelLesson", &IsInYondelBattle,
        [](Traveller& player) { player.world.Piece<YondelBattleWorld>().Begin(yondelLesson); }},
    {"YondelVisit", &IsInYondelBattle, [](Traveller& player) { player.world.Piece<YondelBattleWorld>().Show(); }},
    {"Scene", &FieldScene::IsPlayingSpecialScene,
        [](Traveller& player) { player.world.area.Send(A2C_play_eventscene{.scenecode = ScenesWorld::greatRace}); }},
    {"Exterior", [] { return bool(IfOpen(WindowIndex::YondelExteriorEdit)); },
        [](Traveller&) { UIGameMenu::Show([](UIGameMenu& menu) { menu.OpenExterior(); }); }},
    {"Interior", [] { return bool(IfOpen(WindowIndex::YondelFacilityEdit)); },
        [](Traveller&) { UIGameMenu::Show([](UIGameMenu& menu) { menu.OpenInterior(); }); }},
};

/// Something that a server may send at any moment, with one of `numbers` as its argument.
struct Event {
    // The first word of the step, by which Meet finds the event. It must contain no space, must
    // differ from the words that Follow handles itself, and must be unique in `events` and `moves`
    // together, because the first match wins.
    std::string_view name;
    // Must not be empty, since AnyOf divides by the size; an event that needs no argument lists a
    // single 0. The numbers pass through the step's text and are read back as int, so they must
    // fit into one.
    std::vector<std::uint32_t> numbers;
    // A plain function pointer, so the lambdas can't capture anything. What happens depends on the
    // world and the number alone, which is all that a replayed step can supply.
    void (*happen)(TestWorld& world, std::uint32_t number);
    std::string_view end = {}; // a step that must follow a little later
};

/// Tutorials that don't move the player to another place.
std::vector<std::uint32_t> AllLessons()
{
    using enum TutorialType;
    // The code sent is 1000 plus the tutorial's value in the enum: a lesson with the value 7 would
    // go out as 1007.
    std::vector<std::uint32_t> codes;
    for (const TutorialType lesson : {FieldCamera, SellGold, Shop, StaminaEmpty, Map, YondelFacility, YondelExterior,
             Smithing, Kibidango, Lottery, evolutionLevel, EquipStrengthening, YondelFacilityLevelUp,
             SkillStrengthening, Autopilot, Friend, HighRarityEquipStrengthening, LotteryFacilitySetting, AnimaEnhance})
        codes.push_back(1000 + std::uint32_t(lesson));
    return codes;
}

/// Skills with each kind of bullet, and one with several steps.
std::vector<std::uint32_t> AllShots()
{
    // Both ends are included, which makes thirteen codes.
    constexpr std::uint32_t first = 3700001, last = 3700013;
    std::vector<std::uint32_t> codes;
    for (std::uint32_t code = first; code <= last; ++code) codes.push_back(code);
    return codes;
}

// MeetSomething draws the event first and its number afterwards, so an entry with eleven numbers
// comes no more often than one with a single number. The initializer calls AllLessons and AllShots
// when the program starts.
const std::vector<Event> events = {
    {"drama", {1, 100, 3901, 4201, 5201},
        [](TestWorld& world, std::uint32_t code) { world.area.Send(A2C_play_drama{{.code = code}}); }},
    {"menu_drama", {0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10},
        [](TestWorld& world, std::uint32_t index) { world.area.Send(A2C_play_drama{{.code = 6201, .index = index}}); }},
    {"end_drama", {0}, [](TestWorld& world, std::uint32_t) { world.area.Send(A2C_end_drama{}); }},
    {"lesson", AllLessons(), [](TestWorld& world, std::uint32_t lesson) { world.area.Send(tutorial_start{lesson}); }},
    {"party", {PartyWorld::travellersParty},
        [](TestWorld& world, std::uint32_t party) { world.Piece<PartyWorld>().Invite(party, PartyWorld::self); }},
    {"gold", {1, 100}, [](TestWorld& world, std::uint32_t count) { world.Piece<Purse>().Give(Purse::gold, count); }},
    {"worms", {0, 5},
        [](TestWorld& world, std::uint32_t count) { world.Piece<Purse>().Set(FishingWorld::worm, count); }},
    {"message", {0},
        [](TestWorld& world, std::uint32_t) { world.area.Send(A2C_field_message{"The bridge is open."}); }},
    {"stasis", {0}, [](TestWorld& world, std::uint32_t) { world.area.Send(A2C_stasis_message{"Wait."}); }},
    {"information", {1, 2, 3},
        [](TestWorld& world, std::uint32_t number) { world.area.Send(A2C_show_information_window{number}); }},
    {"offer", {QuestsWorld::beyond},
        [](TestWorld& world, std::uint32_t quest) { world.Piece<QuestsWorld>().Offer(quest); }},
    {"ask", {QuestsWorld::greeting},
        [](TestWorld& world, std::uint32_t quest) { world.area.Send(A2C_request_quest_order_window{quest, 0}); }},
    {"advance", {QuestsWorld::geese},
        [](TestWorld& world, std::uint32_t quest) { world.Piece<QuestsWorld>().Advance(quest); }},
    {"dark", {0}, [](TestWorld& world, std::uint32_t) { world.area.Send(A2C_screen_fade_out{}); }, "light"},
    {"light", {0}, [](TestWorld& world, std::uint32_t) { world.area.Send(A2C_screen_fade_in{}); }},
    {"hold", {0}, [](TestWorld& world, std::uint32_t) { world.area.Send(A2C_block_able_move{false}); }, "let_go"},
    {"let_go", {0}, [](TestWorld& world, std::uint32_t) { world.area.Send(A2C_block_able_move{true}); }},
    {"camera", {1}, [](TestWorld& world, std::uint32_t code) { world.area.Send(A2C_request_camera_effect{code}); }},
    {"remove", {ObjectsWorld::npc, ObjectsWorld::monster},
        [](TestWorld& world, std::uint32_t id) { world.area.Send(A2C_block_remove_object{id}); }},
    {"monster", {ObjectsWorld::monster},
        [](TestWorld& world, std::uint32_t id) {
            world.area.Send(A2C_block_pop_object{{world.Piece<ObjectsWorld>().Monster(id, {2, 0, 3, 0})}});
        }},
    // What a battle may bring; elsewhere these change nothing.
    {"skill", AllShots(),
        [](TestWorld& world, std::uint32_t skill) {
            world.Piece<BattleWorld>().TellSkill(BattleWorld::hero, skill, BattleWorld::imp);
        }},
    {"condition", {1, 2, 3, 4, 10, 11, 12, 13, 15, 105, 111, 122, 401, 404},
        [](TestWorld& world, std::uint32_t type) {
            for (const std::uint32_t fighter : {BattleWorld::hero, BattleWorld::imp})
                world.Piece<BattleWorld>().TellCondition(fighter, type, BattleWorld::partner);
        }},
    {"blow", {enum_reaction::done, enum_reaction::knockback, enum_reaction::blowoff, enum_reaction::nomotion_knockback},
        [](TestWorld& world, std::uint32_t reaction) {
            for (const std::uint32_t fighter : {BattleWorld::hero, BattleWorld::imp})
                world.Piece<BattleWorld>().TellBlow(fighter, reaction);
        }},
    {"delay", {0, 200, 1000, 3000}, [](TestWorld& world, std::uint32_t time) { world.delay = {time}; }},
};

/// Rarer events, most of which move the player to another place.
const std::vector<Event> moves = {
    {"area", {0}, [](TestWorld& world, std::uint32_t) { world.SendArea(); }},
    {"block", {AreaWorld::exit},
        [](TestWorld& world, std::uint32_t way) {
            // Checked when the step runs, not when it is drawn. The step is therefore in the
            // report even if the player was elsewhere and nothing was sent.
            if (world.Piece<Away>().Area() == 0 && Traveller::IsInField())
                Sender().Send(C2A_block_recttouch{.rectid = way});
        }},
    {"battle", {0}, [](TestWorld& world, std::uint32_t) { world.Piece<BattleWorld>().Begin(); }},
    {"strike", {BattleWorld::hero},
        [](TestWorld&, std::uint32_t hero) {
            Sender().Send(C2A_battle_request_use_skill{.objectid = hero, .skillcode = BattleWorld::strike});
        }},
    {"defeat", {0}, [](TestWorld& world, std::uint32_t) { world.Piece<BattleWorld>().Lose(); }},
    {"figure", {101},
        [](TestWorld&, std::uint32_t hero) { Sender().Send(C2A_request_change_fieldavatar{.serial = hero}); }},
    {"scene", {ScenesWorld::turnipThief, ScenesWorld::nightWatch, ScenesWorld::greatRace, ScenesWorld::bothTales},
        [](TestWorld& world, std::uint32_t code) { world.area.Send(A2C_play_eventscene{.scenecode = code}); }},
    {"yondel_battle", {YondelBattleWorld::game, YondelBattleWorld::bossGame, yondelLesson},
        [](TestWorld& world, std::uint32_t game) { world.Piece<YondelBattleWorld>().Begin(game); }},
    {"end_yondel_battle", {0}, [](TestWorld& world, std::uint32_t) { world.Piece<YondelBattleWorld>().Finish(); }},
    {"hang_up", {0}, [](TestWorld& world, std::uint32_t) { world.area.HangUp(); }},
    {"title", {0}, [](TestWorld&, std::uint32_t) { GameMainObject::GoToTitle(); }},
};

/// Plays at random with up to three fingers or a mouse, while frames vary in length and servers send events at any
/// moment. Every input and event is a step; the steps are printed after a failure and can be replayed.
class RestlessPlayer : public InMode {
protected:
    RestlessPlayer() : InMode(false) {}
    void TearDown() override
    {
        if (!HasFailure()) return;
        // Printed before the picture, because Picture runs further frames, and an error there
        // would otherwise come before the steps are out.
        std::fprintf(stderr, "The steps:\n%s\n", report.c_str());
        Picture(std::string("restless_") + GetParam().name);
    }

    // Joins the word and its arguments with spaces, in their order: Do("key", 27, 1) follows the
    // step "key 27 1". The random game thus takes the same way through the text as a replay and
    // can't depend on anything that the text leaves out.
    template <class... A> void Do(std::string_view what, const A&... arguments)
    {
        std::string step(what);
        ((step += Format(" {0}", arguments)), ...);
        Follow(step);
    }
    // Carries out one step, whether it was just drawn, was owed or comes from a file. Words that
    // aren't handled here are looked up as events by Meet.
    void Follow(const std::string& step)
    {
        LimitTime(120);
        // Recorded before it runs, so a step that throws is the last one in the report. A line
        // ends with a frame and holds the inputs and events before it. Since the replay splits at
        // semicolons and line breaks, a step must contain neither.
        report += step + (step.starts_with("frame") ? "\n" : ";");
        const auto words = Split(step, " ");
        // A word that is missing or isn't a number counts as 0, so steps such as "go" need no
        // arguments.
        const auto number = [&](std::size_t index) {
            return index < words.size() ? Parse<int>(words[index]).value_or(0) : 0;
        };
        // Takes two words in a row: in "down 0 700 500 Button", place(2) is (700, 500). The name
        // at the end is ignored here and only helps whoever reads the steps.
        const auto place = [&](std::size_t index) { return Vec2(number(index), number(index + 1)); };
        // The position in this list is cast to engine::TouchPhase, so the order must be that of
        // the enum.
        constexpr std::string_view touches[] = {"down", "move", "up", "cancel"};
        const std::string_view what = words.front();
        if (what == "frame") {
            // The step gives milliseconds: "frame 67" runs 0.067 seconds.
            Frame(float(number(1)) / 1000);
            // Taking the errors after each frame ties them to the inputs just before it. The line
            // break of this step is already in the report, so the count is the number of its line,
            // starting at 1.
            EXPECT_EQ(errors.Take(), "") << "in line " << std::ranges::count(report, '\n') << " of the steps";
            ExpectNoGhost();
        } else if (const auto touch = std::ranges::find(touches, what); touch != std::end(touches)) {
            // Negative numbers stand for mouse buttons, so the pointer is moved to the place
            // before the button's own event.
            if (number(1) < 0) Post(engine::PointerEvent{place(2)});
            // The time comes from the scene and not from the machine's clock, so that a replay on
            // a slower machine gives the touches the same times.
            Post(engine::TouchEvent{
                number(1), engine::TouchPhase(touch - touches), place(2), stage->scene.time.realNow});
        } else if (what == "key") {
            Post(engine::KeyEvent{.key = engine::Key(number(1)), .down = number(2) != 0});
        } else if (what == "wheel") {
            Post(engine::WheelEvent{{0, number(1)}, place(2)});
        } else if (what == "text") {
            // Takes all that follows the first space, not the split words, so a text may itself
            // contain spaces. It must not be empty, or substr would throw.
            Post(engine::TextEvent{step.substr(what.size() + 1)});
        } else if (what == "compose") {
            // Without an argument the composition becomes empty, which is the step that PressKeys
            // owes. The length is compared first because substr would throw beyond the end of a
            // bare "compose".
            Post(engine::CompositionEvent{step.size() > what.size() ? step.substr(what.size() + 1) : ""});
        } else if (what == "device") {
            Post(engine::AppEvent(number(1)));
        } else if (what == "size") {
            Post(engine::ResizeEvent{number(1), number(2)});
        } else if (what == "away") {
            LeaveFor(TimeSpan{number(1) * 1000});
        } else if (what == "begin") {
            Begin(std::uint32_t(number(1)));
        } else if (what == "go") {
            GoThere();
        } else if (what == "rest") {
            Rest();
        } else {
            Meet(what, std::uint32_t(number(1)));
        }
    }
    void Post(engine::RawEvent event) { stage->scene.Service<engine::RawInput>().Post(std::move(event)); }
    void Meet(std::string_view name, std::uint32_t number)
    {
        for (const auto* some : {&events, &moves})
            for (const Event& event : *some)
                if (event.name == name) return event.happen(world, number);
        // Reached if a file of steps names an event that doesn't exist or has been renamed since.
        throw Error(ErrorKind::Argument, "unknown step: " + std::string(name));
    }

    // The player's random inputs.
    struct Finger {
        int id = 0;     // negative for mouse buttons
        int frames = 0; // frames until the finger is lifted; 0: it is lifted
        // A finger that only taps has its goal where it is; a drag has it elsewhere.
        Vec2 at{0}, goal{0};
        float pace = 0; // pixels per frame
        int again = 0;  // how many more taps follow in the same place
    };
    // Chance(7, 10) holds for the remainders 0 to 6. The standard fixes the numbers of
    // std::mt19937 but not those of its distributions, so the remainder keeps a seed's game
    // independent of the library.
    bool Chance(unsigned one, unsigned of) { return random() % of < one; }
    // `things` must not be empty, because the remainder of a division by zero is undefined; the
    // callers check that where a list may be empty.
    template <class T> const auto& AnyOf(const T& things) { return things[random() % std::size(things)]; }
    Vec2 AnyPlace()
    {
        const Vec2 size = ScreenSize();
        // Braces evaluate from left to right, so x takes the first random number and y the second
        // with any compiler.
        return {random() % unsigned(size.x), random() % unsigned(size.y)};
    }
    void Touch(std::string_view how, const Finger& finger, const std::string& name = {})
    {
        // The step holds whole pixels, while the finger keeps its fractions, so rounding doesn't
        // add up during a slow drag.
        Do(how, finger.id, int(finger.at.x), int(finger.at.y), name);
    }
    void PutDown(Finger& finger)
    {
        finger.at = AnyPlace();
        std::string name;
        const auto areas = stage->scene.All<BoxCollider>();
        // Seven times in ten the finger aims at an object. Up to twelve colliders are tried,
        // because many may be covered or off the screen; if none can be reached, the finger stays
        // at the random place chosen above.
        for (int tries = Chance(7, 10) && !areas.empty() ? 12 : 0; tries > 0; --tries)
            if (const BoxCollider& area = *AnyOf(areas); IsReachable(area)) {
                finger.at = MiddleOf(area);
                name = area.object.name;
                break;
            }
        finger.goal = finger.at;
        // Four contacts in five last one or two frames, the others up to 40. The result must never
        // be 0, because Play takes that for a lifted finger and would never send the "up".
        finger.frames = 1 + int(random() % (Chance(1, 5) ? 40 : 2));
        finger.again = Chance(1, 8) ? 1 + int(random() % 4) : 0;
        if (Chance(4, 10)) {
            finger.frames += 4 + int(random() % 60);
            finger.goal = AnyPlace();
            // Stretches the goal to 30 percent beyond each edge: with a width of 1920, x = 0
            // becomes -576 and x = 1920 becomes 2496. A mouse can be dragged out of a window while
            // its button is down.
            if (finger.id < 0) finger.goal = finger.goal * 1.6f - ScreenSize() * 0.3f; // may be outside the window
            finger.pace = float(10 + random() % 200);
        }
        Touch("down", finger, name);
    }
    // Must be called only for a finger that is down, as Play does. With `frames` 2 and `again` 1,
    // the first call may move the finger, the second lifts it and puts it down again, and the
    // third lifts it for good.
    void MoveOn(Finger& finger)
    {
        if (--finger.frames == 0) {
            Touch(Chance(1, 30) ? "cancel" : "up", finger);
            if (finger.again == 0) return;
            --finger.again;
            // The repeated contact lasts until the next call, so the client gets one frame in
            // between to see it.
            finger.frames = 1;
            return Touch("down", finger);
        }
        const float way = glm::distance(finger.at, finger.goal);
        // Also keeps the division below from dividing by zero. A tap stops here, since its goal is
        // its own place, so a pace left from an earlier drag doesn't matter.
        if (way < 1) return;
        // The limit of 1 ends the drag at its goal instead of beyond it: a way of 100 pixels at a
        // pace of 30 takes steps of 30, 30, 30 and 10.
        finger.at += (finger.goal - finger.at) * std::min(1.0f, finger.pace / way);
        Touch("move", finger);
    }
    void PressKeys()
    {
        constexpr int back = 27;
        constexpr int keys[] = {8, 9, 13, 32, 97, 99, 100, 115, 118, 119, 120, 127, 273, 274, 275, 276, 278, 279};
        constexpr std::string_view texts[] = {"Mira", "7", "[ff0000]x", "旅人", "é", "/"};
        const unsigned kind = random() % 7;
        if (kind < 2) {
            // Pressed and released before the same frame. This key isn't in `keys`, so it never
            // gets mixed up with those that are held.
            Do("key", back, 1);
            Do("key", back, 0);
        } else if (kind == 2) {
            Do("wheel", int(random() % 7) - 3, random() % 1920, random() % 1080);
        } else if (kind == 3) {
            Do("text", AnyOf(texts));
        } else if (kind == 4) {
            Do("compose", "たび");
            owed.push_back("compose");
        } else {
            const int key = AnyOf(keys);
            // The first draw of a key presses it and the next one releases it: "key 97 1", later
            // "key 97 0". In between it stays down across frames, at the latest until the end of
            // Play.
            const bool wasDown = held.erase(key) > 0;
            if (!wasDown) held.insert(key);
            Do("key", key, int(!wasDown));
        }
    }
    void MeetSomething()
    {
        // Without a connected client the area server has nobody to send to, so nothing is drawn
        // until the client is back.
        if (!world.area.HasClient()) return;
        constexpr const char* sizes[] = {"1600 720", "960 720", "2400 1080"};
        const unsigned kind = random() % 40;
        if (kind < 2) {
            Do("device", int(engine::AppEvent::FocusLost));
            owed.push_back("device " + std::to_string(int(engine::AppEvent::FocusGained)));
        } else if (kind == 2) {
            // Both numbers are one argument here, which gives a step such as "size 1600 720". The
            // old size is owed because Walks later puts its finger at fixed places, with y up to
            // 900.
            Do("size", AnyOf(sizes));
            owed.push_back("size 1920 1080");
        } else if (kind == 3) {
            Do("away", 1 + random() % 50);
        } else {
            // Of 40 draws, 36 come here on average, and three of those take a move.
            const Event& event = Chance(1, 12) ? AnyOf(moves) : AnyOf(events);
            Do(event.name, AnyOf(event.numbers));
            if (!event.end.empty()) owed.emplace_back(event.end);
        }
    }
    void PayDebt()
    {
        // A copy, because the reference to the front would dangle after the removal. The oldest
        // debt is paid first, and the queue must not be empty.
        const std::string step = owed.front();
        owed.pop_front();
        Follow(step);
    }
    void Play(std::uint32_t frames)
    {
        // Together with the odds of 12 in 40 below, each entry comes once in 40 frames on average.
        // So one frame in 40 takes no time, one a whole second, eight take 17 milliseconds and 28
        // the usual 67.
        constexpr int times[] = {0, 1000, 300, 300, 17, 17, 17, 17, 17, 17, 17, 17}; // milliseconds
        for (; frames > 0; --frames) {
            // The first finger comes down about every fourth frame once it is lifted, the others
            // once in 80, so that most of the play is with one finger and some of it with several.
            for (Finger& finger : hand)
                if (finger.frames > 0)
                    MoveOn(finger);
                else if (Chance(1, &finger == hand ? 4 : 80))
                    PutDown(finger);
            if (Chance(1, 20)) PressKeys();
            if (Chance(1, 25)) MeetSomething();
            if (!owed.empty() && Chance(1, 15)) PayDebt();
            Do("frame", Chance(12, 40) ? AnyOf(times) : 67);
        }
        // Leaves nothing pressed and nothing owed: otherwise a darkened screen or a held character
        // would look like a fault in Rest. Following a step never adds a debt, so the last loop
        // ends. The frames in which the client handles all this are run by Rest.
        for (Finger& finger : hand)
            if (std::exchange(finger.frames, 0) > 0) Touch("up", finger);
        for (const int key : std::exchange(held, {})) Do("key", key, 0);
        while (!owed.empty()) PayDebt();
    }

    /// Checks that the character doesn't follow a finger that has been lifted, on the screen or outside it.
    void ExpectNoGhost()
    {
        // Asks both the touches that the client's input knows and the raw ones, so that a finger
        // seen by just one of them doesn't count as lifted.
        const bool isTouched =
            !TouchInput::Get().Down().empty() || !stage->scene.Service<engine::RawInput>().Touches().empty();
        const auto& field = FieldManager::GetInstance();
        // This runs after each frame; the test for an earlier failure keeps one ghost from being
        // reported again in all later frames.
        if (!isTouched && field && field->IsDirectMove() && !HasFailure())
            ADD_FAILURE() << "the character still follows the finger";
    }
    /// Checks that no touch or pressed button is left after all fingers have been lifted.
    void ExpectFreeHands()
    {
        EXPECT_TRUE(TouchInput::Get().Down().empty());
        ExpectNoGhost();
        for (const UIButton* button : stage->scene.All<UIButton>())
            EXPECT_NE(button->GetState(), UIButton::State::Pressed) << button->object.name;
    }

    // Whether the player can go on playing.
    bool IsFree()
    {
        // The open windows must be exactly the field menu: a further window counts as not free,
        // and so does a missing menu.
        return IsInField() && Open() == Windows{WindowIndex::FieldMenu} && Dialog().empty() &&
               !IfOpen(WindowIndex::EnelgySavingWindow) && !IfOpen(WindowIndex::ChatWindow);
    }
    static bool LeadsOut(const BoxCollider* area)
    {
        const auto isWay = [](const SceneObject& object) {
            constexpr std::string_view ways[] = {"YES", "OK", "OnTouch", "Close", "Cancel", "Skip", "Escape", "Back",
                "teamformationTab"}; // some windows can only be left by the team tab
            // Finds the words anywhere in a name, with their case: "OnClickClose" counts because
            // of "Close", but "OnClickBackGround" also does because of "Back". LeavesAll merely
            // prefers such objects, so a wrong match costs it one tap.
            return std::ranges::any_of(ways, [&](std::string_view way) { return object.name.find(way) != way.npos; });
        };
        // An object may carry further names as children with the alias tag, so the word may be in
        // one of those instead.
        return isWay(area->object) || std::ranges::any_of(area->transform.Children(), [&](const Transform* child) {
            return child->object.tag == UIStage::aliasTag && isWay(child->object);
        });
    }
    /// Closes all windows as a patient player would who reads nothing. Returns whether the field is free.
    bool LeavesAll(float patience)
    {
        // Counts seconds of the game, with 0.7 as the rough length of one turn. A patience of 90
        // thus allows about 129 turns.
        for (float played = 0; played < patience && !IsFree(); played += 0.7f) {
            if (!FieldScene::GetInstance()) return false;
            const auto areas = Reachable();
            std::vector<BoxCollider*> ways;
            std::ranges::copy_if(areas, std::back_inserter(ways), &LeadsOut);
            // With nothing to tap, going back is the only way on, and AnyOf below needs a list
            // that isn't empty.
            if (areas.empty() || Chance(1, 4)) {
                stage->Back();
            } else {
                const Vec2 place = MiddleOf(*AnyOf(!ways.empty() && Chance(2, 3) ? ways : areas));
                stage->Down(place);
                // Wait(0) still runs one frame, so the client sees the finger down before it is
                // lifted.
                Wait(0);
                if (Chance(1, ways.empty() ? 3 : 8)) stage->Move(AnyPlace()); // some tutorials require a drag
                stage->Up(place);
            }
            Wait(0.6f);
        }
        return IsFree();
    }
    /// Checks that the character walks while a finger leads it, and stops afterwards. Returns the fault.
    std::string Walks()
    {
        Config::GetGameConfig().IsSwipeFieldMove = true; // the player may have changed this setting
        const auto place = [] {
            const auto& field = FieldManager::GetInstance();
            return field && field->Self ? field->Self->Position() : Vec3(0);
        };
        const auto moves = [&](float seconds) {
            const Vec3 before = place();
            Wait(seconds);
            return glm::distance(before, place()) > 0.3f;
        };
        // one direction may be blocked
        for (const Vec2 way : {Vec2(0, -120), Vec2(0, 120), Vec2(120, 0), Vec2(-120, 0)}) {
            // a finger on a button or on a monster's panel doesn't lead the character
            constexpr Vec2 places[] = {{700, 500}, {600, 800}, {900, 300}, {900, 900}};
            // If the interface covers all the places, the first is used nevertheless, and the walk
            // probably fails; PlaysOn then tries again.
            const auto isFree = [&](Vec2 place) { return !stage->scene.Service<UIScreen>().Hit(place); };
            const Vec2* free = std::ranges::find_if(places, isFree);
            const Vec2 from = free != std::end(places) ? *free : places[0];
            stage->Down(from);
            Wait(0);
            // Two moves with a frame between them, 60 and then 120 pixels from the start, make
            // this a drag and not a jump.
            stage->Move(from + way / 2.0f);
            Wait(0);
            stage->Move(from + way);
            const bool walks = moves(0.8f);
            stage->Up(from + way);
            Wait(0.3f);
            // Comes before the result of the walk, because a character that walks but doesn't stop
            // is a fault too.
            if (const auto& field = FieldManager::GetInstance(); field && field->IsDirectMove())
                return "the character still follows the finger";
            if (walks) return {};
        }
        return "the player can't walk";
    }
    std::string OpensMenu()
    {
        try {
            // Uses the stage directly, since Playing::Tap would keep trying for up to a minute and
            // then throw. Here a covered or missing button becomes a fault that PlaysOn can
            // compare.
            stage->Tap("OnClickGameMenu");
        } catch (const Error& error) {
            return error.what();
        }
        if (!Until([] { return bool(IfOpen(WindowIndex::GameMenu)); }, 4)) return "no menu opens";
        stage->Back();
        return {};
    }
    /// Returns what keeps the player from going on, if anything. Closes windows that open meanwhile and tries again.
    std::string PlaysOn()
    {
        constexpr float patience = 90; // the longest tutorial has twenty steps
        std::string before;            // a scene may have caused one fault, so only a repeated one counts
        for (int tries = 5; tries > 0; --tries) {
            if (!LeavesAll(patience)) return "the player can't leave " + Names(Open()) + Dialog();
            if (!Until([this] { return Hindrances().empty(); }, 15)) return Hindrances();
            Wait(1);
            std::string fault = Walks();
            // A window may have opened during the walk and would cover the button. Then the walk
            // alone decides.
            if (fault.empty() && IsFree()) fault = OpensMenu();
            // "the player can't walk" twice in a row is returned as the fault, but if "no menu
            // opens" follows it, the comparison starts anew. A fault found while something is open
            // never counts here.
            if (fault.empty() || (IsFree() && fault == before)) return fault;
            before = fault;
        }
        return "something always comes up: " + Names(Open()) + Dialog();
    }
    void Begin(std::uint32_t seed)
    {
        random.seed(seed);
        // The device has random numbers of its own, which must be the same in a replay as well.
        // Both are seeded before the client starts.
        platform.random = Random(seed);
        const bool hasMouse = seed % 3 == 0;
        if (hasMouse) platform.device.system = SystemKind::Linux;
        // The seed also chooses the setting: 9 plays with mouse buttons -1, -2 and -3 and with the
        // places opened, 10 with fingers 0, 1 and 2 and without them.
        for (int i = 0; i < int(std::size(hand)); ++i) hand[i].id = hasMouse ? -1 - i : i;
        if (seed % 2) OpenPlaces(world);
        EnterField();
        Wait(2);
        LeavesAll(20);
        // Drops the errors logged so far, so that the first frame step isn't blamed for them.
        errors.Take();
        // If the field isn't free by now, the list stays empty, and Missing will find nothing
        // missing.
        if (IsFree()) buttons = Buttons();
    }
    /// Checks that the player can close everything and play on, first in the same place and then in a newly entered
    /// area.
    void Rest()
    {
        // A replay doesn't draw the numbers that Play has drawn, so the generator would be in
        // another state. Seeding with the count makes the first rest tap the same way in both, and
        // likewise the second.
        random.seed(++rests);
        // A "delay" event may have left the servers slow, and the limits below are meant for
        // prompt answers.
        world.delay = {};
        Wait(3);
        ExpectFreeHands();
        // At the title, without a connection or while an avatar is being chosen, there is no field
        // to play on in, so this rest checks nothing more.
        if (!world.area.HasClient() || !FieldScene::GetInstance() || FieldScene::GetInstance()->IsAvatarScene()) return;
        const std::string before = Names(Open());
        const bool wasInField = IsInField();
        const std::string fault = PlaysOn();
        // The fault counts only if the player was in the field before and after. A scene or battle
        // that was still running may rightly keep the player from walking.
        if (wasInField && IsInField()) EXPECT_EQ(fault, "") << before << "was open";
        if (HasFailure() || !world.area.HasClient()) return;
        for (int tries = 3; tries > 0; --tries) { // a battle may begin at the same moment
            world.SendArea();
            Arrive();
            if (IsInField()) break;
        }
        EXPECT_EQ(PlaysOn(), "") << "after entering the area again";
        if (HasFailure()) return;
        // Done in the newly entered area with the windows closed, so that the counts of different
        // rests are comparable.
        CompareObjects();
        std::string missing = Missing();
        // Buttons may come back late, so they get up to five more waits of two seconds.
        for (int tries = 5; tries > 0 && !missing.empty(); --tries, missing = Missing()) Wait(2);
        EXPECT_EQ(missing, "") << "buttons that the field had at the start";
        if (IsFree()) EXPECT_TRUE(Begins(GetParam())) << "the player can't enter this mode again";
    }
    std::set<std::string> Buttons()
    {
        std::set<std::string> names;
        for (const BoxCollider* area : Reachable())
            // leaves out the button that disappears once the news have been read
            if (area->object.Get<UIButton>() && area->object.name != "anouceNotifyRootObj")
                names.insert(area->object.name);
        return names;
    }
    std::string Missing()
    {
        // An open window covers buttons, so nothing is called missing unless the field is free.
        if (!IsFree()) return {};
        const auto now = Buttons();
        std::string missing;
        for (const std::string& name : buttons)
            if (!now.contains(name)) missing += name + " ";
        return missing;
    }
    /// Compares the number of objects with the highest one after the earlier rests. A few more may belong to a cache or
    /// to another part of the area.
    void CompareObjects()
    {
        constexpr int deepest = 2, few = 10;
        std::map<std::string, int> now;
        const auto count = [&](const auto& self, const Transform& at, const std::string& path, int depth) -> void {
            // Objects with the same path are counted together: twelve equal children of one root
            // make a single entry of 12. Roots have depth 0, so three levels are counted.
            ++now[path + at.object.name];
            if (depth == deepest) return;
            for (const Transform* child : at.Children()) self(self, *child, path + at.object.name + "/", depth + 1);
        };
        for (const Transform* root : stage->scene.Roots())
            if (root->object.name != "BlockDataRoot") count(count, *root, "", 0); // the player may be in another block
        for (const auto& [name, number] : now) {
            int& most = objects[name];
            // The first rest only sets the measure. If the highest count so far is 5, then 15
            // still passes and 16 fails.
            if (rests > 1) EXPECT_LE(number, most + few) << name;
            most = std::max(most, number);
        }
    }

    std::mt19937 random;
    Finger hand[3];
    // Ordered, so the keys are released in the same order in each run.
    std::set<int> held;
    std::deque<std::string> owed;
    unsigned rests = 0;
    std::map<std::string, int> objects;
    std::set<std::string> buttons; // the buttons that the field had at the start
    ErrorLog errors;
};

/// RESTLESS_SEED sets the random game, RESTLESS_FRAMES and RESTLESS_ROUNDS its length. RESTLESS_STEPS names a file with
/// the steps to replay, as they are printed after a failure.
TEST_P(RestlessPlayer, CanAlwaysPlayOn)
{
    if (const char* file = std::getenv("RESTLESS_STEPS")) {
        const std::string steps = ReadFile(file).value();
        for (const std::string_view step : Split(steps, ";\n"))
            if (!step.empty()) Follow(std::string(step));
    } else {
        std::uint32_t seed = Number("RESTLESS_SEED", 1);
        // Mixes in the name so that each mode plays another game with the same RESTLESS_SEED. From
        // 1, the letter T (84) leads to 31 + 84 = 115, and i (105) then to 115 * 31 + 105 = 3670.
        // Overflow wraps around, as the type is unsigned.
        for (const char letter : std::string_view(GetParam().name)) seed = seed * 31 + std::uint32_t(letter);
        // The remainder keeps the seed within int, as which Follow reads it back.
        Do("begin", seed % 1'000'000);
        for (std::uint32_t rounds = Number("RESTLESS_ROUNDS", 1); rounds > 0 && !HasFailure(); --rounds) {
            Do("go");
            Play(Number("RESTLESS_FRAMES", 150));
            Do("rest");
        }
    }
    if (HasFailure()) return; // leaves the screen as it is, for the picture of the failure
    // Even after a game without faults, the way out to the title and back into the field must
    // still work.
    GameMainObject::GoToTitle();
    ReachTitle();
    EnterFieldAgain();
}
// The prefixes In and At must differ, because both lines instantiate the same suite.
INSTANTIATE_TEST_SUITE_P(In, RestlessPlayer, testing::ValuesIn(modes), NameOfMode);
INSTANTIATE_TEST_SUITE_P(At, RestlessPlayer, testing::ValuesIn(otherPlaces), NameOfMode);

} // namespace

} // namespace yondel
