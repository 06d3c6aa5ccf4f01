/*
 * Takes a test player into the modes of the game and back again. A table pairs each mode with a
 * function that sets it going and a condition that tells when the player is there; Begins calls
 * the first and then polls the second. Traveller adds the ways to the title and into the field,
 * and tells which windows are open, what can be touched and what holds the player up. InMode gives
 * a test one mode as its parameter, and guards the process with a timer and a last message, both
 * of which it releases at the end.
 */
#pragma once
#include "boot/game_main_object.h"
#include "colosseum/colosseum_manager.h"
#include "field/camera/camera_control.h"
#include "field/camera/camera_util.h"
#include "field/field_scene.h"
#include "field/objects/field_manager.h"
#include "input_sound/input/input_control.h"
#include "modes/enigma_model.h"
#include "modes/fishing/fishing_mode.h"
#include "modes/war_models.h"
#include "net/messages.h"
#include "player/user_info_model.h"
#include "protocol/battle.h"
#include "protocol/dungeons.h"
#include "protocol/field.h"
#include "protocol/raids.h"
#include "protocol/session.h"
#include "protocol/war.h"
#include "testworld/battle/battle_world.h"
#include "testworld/items/purse.h"
#include "testworld/modes/dungeon_world.h"
#include "testworld/modes/enigma_world.h"
#include "testworld/modes/fishing_world.h"
#include "testworld/modes/raid_world.h"
#include "testworld/modes/tap_place.h"
#include "testworld/modes/war_world.h"
#include "testworld/playing.h"
#include "testworld/yondel/battle_world.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/if_open.h"
#include "ui/window/window_manager.h"

#include "engine/physics/physics.h"
#include "engine/ui/ui_screen.h"

#include <csignal>
#include <sanitizer/common_interface_defs.h>
#include <set>
#include <sys/time.h>

namespace yondel {

class Traveller;

/// A mode of the game, and the shortest way there from the field.
struct Mode {
    // Becomes part of the test's name through NameOfMode. GoogleTest accepts only letters, digits
    // and underscores there, and no name may occur twice.
    const char* name;
    bool (*isThere)();
    void (*begin)(Traveller& player);
    enum { Waits, OpensWindows, LogsIn } meanwhile = Waits;
};
inline std::string NameOfMode(const testing::TestParamInfo<Mode>& mode) { return mode.param.name; }

/// A player who can enter every mode, and return from everywhere to the title and into the field.
class Traveller : public Playing {
public:
    using Playing::IsInField;
    using Playing::Playing;
    using Playing::Until;
    using Playing::world;

    // The patience counts only from the return of begin, which may itself wait for an area, as it
    // does for WarBattle and Fishing.
    bool Begins(const Mode& mode, float patience = 30)
    {
        mode.begin(*this);
        return Until(mode.isThere, patience);
    }
    /// Waits for the area that the server has sent.
    void Arrive()
    {
        // The old area still counts as the field until the client leaves it, so without this first
        // wait the second could end at once. Neither result is checked: if nothing changes, the
        // caller goes on after about 5 seconds, still in the old area.
        Until([] { return !IsInField(); }, 5);
        Until(&IsInField, 30);
    }
    void ReachTitle()
    {
        // Closes a dialog at each poll before it looks for the title, so that several questions in
        // a row are all dismissed. This starts only when the field scene is gone.
        const auto isTitle = [this] {
            if (!Dialog().empty()) CommonDialogManager::ForceClose();
            return IsTitleReady();
        };
        if (!Until([] { return !FieldScene::GetInstance(); }) || !Until(isTitle))
            throw Error(ErrorKind::None, "no title; " + Dialog());
    }
    /// The number in an environment variable, or `otherwise`.
    static std::uint32_t Number(const char* variable, std::uint32_t otherwise)
    {
        // Only an unset variable gives `otherwise`. A text that doesn't begin with a number gives
        // 0, and "12x" gives 12.
        const char* text = std::getenv(variable);
        return text ? static_cast<std::uint32_t>(std::strtoul(text, nullptr, 10)) : otherwise;
    }
    void EnterFieldAgain()
    {
        Login();
        constexpr float patience = 200; // seconds: longer than the client waits for servers that don't answer
        if (!Until(&IsInField, patience)) throw Error(ErrorKind::None, "no field; " + Dialog());
    }

    using Windows = std::set<WindowIndex>;
    /// The open windows, without notifications, the chat, the energy-saving screen and the developers' tools.
    static Windows Open()
    {
        Windows open;
        // Without a window manager no window can be open, so the empty set is the right answer.
        if (!WindowManager::GetInstance()) return open;
        for (int i = 0; i < windowCount; ++i)
            if (const auto* window = IfOpen(WindowIndex(i)); window && !window->IsTagged(WindowTag::Notification))
                open.insert(WindowIndex(i));
        open.erase(WindowIndex::ChatWindow);
        open.erase(WindowIndex::EnelgySavingWindow);
        open.erase(WindowIndex::PreproDebug); // opened by the developers' buttons, and empty without their tools
        return open;
    }
    static std::string Names(const Windows& windows)
    {
        std::string names;
        for (const WindowIndex window : windows) names += std::string(NameOf(window)) + " ";
        return names;
    }

    Vec2 MiddleOf(const BoxCollider& area)
    {
        return stage->scene.Service<UIScreen>().ToPixels(area.transform.WorldPoint(area.center));
    }
    bool IsReachable(const BoxCollider& area)
    {
        // Other tests of this process may have registered the developers' pages, which can start anything.
        static constexpr std::string_view forDevelopers[] = {"debugMenuButton", "settingsButton", "debugLoginButton",
            "OnClickOpenBattleMonitor", "OnClickBattleDebugMenu", "OnClickBattleMenu", "OnClickChatactersStatus"};
        // Only the middle of the area is tested. If another object lies over that pixel, the area
        // counts as out of reach, even when its edges are free.
        return stage->scene.Service<UIScreen>().Hit(MiddleOf(area)) == &area.object &&
               std::ranges::count(forDevelopers, area.object.name) == 0;
    }
    /// The touchable areas that the player can reach now, below this object or anywhere.
    std::vector<BoxCollider*> Reachable(const SceneObject* below = nullptr)
    {
        std::vector<BoxCollider*> areas = below ? below->Below<BoxCollider>() : stage->scene.All<BoxCollider>();
        std::erase_if(areas, [&](const BoxCollider* area) { return !IsReachable(*area); });
        return areas;
    }

    /// What keeps a player in the field from going on, although nothing seems to be under way.
    std::string Hindrances()
    {
        // The conditions are all read at the moment of the call, and a missing camera counts as a
        // fixed one. An empty result means that nothing was found, so it can be compared with ""
        // directly.
        const CameraControl* camera = CameraUtil::GetCameraControl();
        const std::pair<const char*, bool> all[] = {{"paused input", InputControl::GetInstance()->Pause},
            {"a changed pace of time", stage->scene.time.scale != 1},
            {"waiting for a server", CommunicationWaiting::IsWaiting()},
            {"the loading screen", stage->Shows("SceneLoading(Clone)")}, {"a dark screen", stage->Shows("Fade")},
            {"a fixed camera", !camera || !camera->EnableInteractive}, {"a question", !Dialog().empty()}};
        std::string found;
        for (const auto& [name, isThere] : all)
            if (isThere) found += std::string(name) + "; ";
        return found;
    }
};

/// A test that runs once for each mode. If the client crashes or hangs, it prints what the test was doing.
class InMode : public Traveller, public testing::WithParamInterface<Mode> {
protected:
    explicit InMode(bool forDevelopers = isDeveloperBuild) : Traveller(forDevelopers)
    {
        // The text is static because the callback is a plain function pointer and can't capture
        // the test. It therefore outlives each test, and must be emptied so that a crash doesn't
        // name the previous one.
        report.clear();
        __sanitizer_set_death_callback([] { std::fprintf(stderr, "%s\n", report.c_str()); });
    }
    ~InMode() override
    {
        // The timer and the callback belong to the process, not to the test. Left as they are, the
        // timer could end a later test that never asked for a limit.
        LimitTime(0);
        __sanitizer_set_death_callback(nullptr);
    }
    /// Ends the process when it has used so many seconds of processor time, which only an endless loop does.
    static void LimitTime(int seconds)
    {
        std::signal(SIGPROF, [](int) { __builtin_trap(); });
        // The first pair is the interval: zero makes the timer fire once. The second is the time
        // until then, and 0 seconds switches the timer off. ITIMER_PROF counts the processor time
        // of the whole process, so time spent asleep uses up nothing.
        const itimerval limit{{}, {seconds, 0}};
        setitimer(ITIMER_PROF, &limit, nullptr);
    }
    void Frame(float seconds) override
    {
        // Sets the timer anew at frames 0, 400, 800 and so on. A long test can thus run for more
        // than 120 seconds in all, but a frame that never ends gets no new time and is stopped.
        if (frames++ % 400 == 0) LimitTime(120); // 400 frames take only a few seconds
        Traveller::Frame(seconds);
    }
    /// What the test is doing, printed if the client crashes.
    static inline std::string report;
    int frames = 0;

    /// Goes to the mode from wherever the player is.
    void GoThere()
    {
        // Tries the short way only while the field is loaded and a client is connected. If the
        // mode doesn't begin in time, the long way through the title and a new login follows, and
        // only a second failure is an error.
        if (FieldScene::GetInstance() && world.area.HasClient() && Begins(GetParam())) return;
        GameMainObject::GoToTitle();
        ReachTitle();
        EnterFieldAgain();
        if (!Begins(GetParam())) throw Error(ErrorKind::None, "no way back; " + Dialog());
    }
};

inline bool IsInState(FieldScene::InternalStateType state)
{
    // False at the title, where there is no field scene, so it can be polled while scenes change.
    return FieldScene::GetInstance() && FieldScene::GetInstance()->InternalState() == state;
}
inline bool IsInArea(std::uint32_t code)
{
    return Traveller::IsInField() && UserInfoModel::Get().MasterAreaCode == code;
}
inline bool IsInBattle() { return IsInState(FieldScene::InternalStateType::BattleScene); }

// The lambdas capture nothing, since the fields are plain function pointers; what they need comes
// from the player or from a singleton. For a mode whose condition is already true in the field,
// Begins may return before the new area has arrived. A test that needs that area calls Arrive.
inline const Mode modes[] = {
    {"Field", &Traveller::IsInField, [](Traveller& player) { player.world.SendArea(); }},
    {"Menus", &Traveller::IsInField, [](Traveller& player) { player.world.SendArea(); }, Mode::OpensWindows},
    {"MakingAnAvatar", [] { return FieldScene::GetInstance() && FieldScene::GetInstance()->IsAvatarScene(); },
        [](Traveller& player) { player.world.area.Send(L2C_request_setting_avatar{}); }},
    {"Battle", &IsInBattle, [](Traveller& player) { player.world.Piece<BattleWorld>().Begin(); }},
    {"RaidBattle", &IsInBattle,
        [](Traveller& player) {
            TestWorld& world = player.world;
            const A2C_battle_initialize start = world.Piece<BattleWorld>().Start();
            // Starts like an ordinary battle but replaces the message that is sent: the same
            // battle and player go out inside a raid's message, together with the code of the
            // raid.
            world.Piece<BattleWorld>().Begin(start, {.send = [&world](const A2C_battle_initialize& base) {
                world.area.Send(A2C_battle_raid_initialize{base.battle_base, base.selfplayer, RaidWorld::doomRaidCode});
            }});
        }},
    {"Colosseum", [] { return IsInState(FieldScene::InternalStateType::ColosseumScene); },
        [](Traveller&) {
            ColosseumManager::GetInstance()->OnRequestConnectionColosseum(
                2, enum_colosseum_type::duel, 0, "", 0, false);
        }},
    {"YondelBattle", [] { return IsInState(FieldScene::InternalStateType::YondelBattleScene); },
        [](Traveller& player) { player.world.Piece<YondelBattleWorld>().Begin(); }},
    {"Arena", &IsInBattle, [](Traveller&) { Sender().Send(C2A_request_arena_battle_start{.target_deck_id = 2}); }},
    {"Tower", &IsInBattle,
        [](Traveller&) {
            constexpr std::uint32_t ofBeasts = 2;
            Sender().Send(C2A_request_tower_playerdata{ofBeasts});
            Sender().Send(C2A_request_tower_select_floor_start{.event_type = ofBeasts, .floor = 1});
        }},
    {"Dungeon", [] { return IsInArea(5703); },
        [](Traveller& player) {
            // The ticket must be in the purse before the dungeon is requested.
            player.world.Piece<Purse>().Set(DungeonWorld::ticket, 1);
            Sender().Send(C2A_request_instancedungeon_create{.param = {.dungeoncode = DungeonWorld::hardVault}});
        }},
    {"ResourceDungeon", [] { return IsInArea(5723); },
        [](Traveller&) { Sender().Send(C2A_request_join_elite_dungeon{.dungeonid = 5723, .count = 1}); }},
    {"Enigma", [] { return IsInArea(5721) && EnigmaModel::Get().IsNowEnigmaMode(); },
        [](Traveller&) { Sender().Send(C2A_request_enigma_start{EnigmaWorld::orchard}); }},
    {"War", [] { return Traveller::IsInField() && WarModel::Get().IsNowWarMode(); },
        [](Traveller&) { Sender().Send(C2A_request_war_start{}); }},
    {"WarBattle", &IsInBattle,
        [](Traveller& player) {
            // The defender stands in the area of the war, so the player has to arrive there before
            // touching it. The team is confirmed last, as the answer to that touch.
            Sender().Send(C2A_request_war_start{});
            player.Arrive();
            Sender().Send(C2A_block_objecttouch{.toobjectid = WarWorld::firstDefender + 1});
            Sender().Send(C2A_response_war_team_confirm{});
        }},
    {"Fishing", [] { return Traveller::IsInField() && FieldManager::GetInstance()->IsInFishingMode; },
        [](Traveller& player) {
            // The pond is opened and the worms are handed out before the area is sent, so that the
            // player arrives in a world where fishing is possible.
            player.world.Piece<FishingWorld>().isOpen = true;
            player.world.Piece<Purse>().Set(FishingWorld::worm, 20);
            player.world.SendArea();
            player.Arrive();
            WindowManager::CreateAndOpen(WindowIndex::FishingWindow);
            const auto isReady = [] { return FishingMode::GetInstance() && FishingMode::GetInstance()->SelfFisher(); };
            // Gives up quietly: the condition of this mode then decides in Begins whether the
            // player got there.
            if (!player.Until(isReady, 10)) return;
            FishingMode::UpdateFishingBaitCode(FishingWorld::worm);
            TapPlace({26, -0.35f, -5});
        }},
};

} // namespace yondel
