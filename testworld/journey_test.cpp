// One player's way through the whole game, using only taps, drags and typed text.
//   JOURNEY=Guild,Tower build/test/testworld_test --gtest_filter='Journey*'   only these stages
#include "battle/hud/pallet/ui_action_pallet.h"
#include "battle/hud/ui_battle_main.h"
#include "characters/cells/character_cells.h"
#include "characters/character_inventory_info.h"
#include "characters/menu/character_window.h"
#include "characters/menu_models/ui_model_view.h"
#include "characters/pickers/ui_character_list_window.h"
#include "colosseum/battle/colosseum_battle.h"
#include "colosseum/hud/ui_colosseum_card.h"
#include "core/names.h"
#include "field/field_scene.h"
#include "field/map/block_manager.h"
#include "field/map/navigation/auto_move_model.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "items/inventory/item_inventory_model.h"
#include "menus/field_menu/ui_field_menu.h"
#include "modes/dungeon_models.h"
#include "modes/enigma_model.h"
#include "modes/war_models.h"
#include "net/vectors.h"
#include "player/user_info_model.h"
#include "social/guild/guild_model.h"
#include "story/quests/quest_model.h"
#include "story/ui_drama.h"
#include "testworld/characters/characters_world.h"
#include "testworld/error_log.h"
#include "testworld/field/objects_world.h"
#include "testworld/items/purse.h"
#include "testworld/items/smithing_world.h"
#include "testworld/modes/dungeon_world.h"
#include "testworld/modes/enigma_world.h"
#include "testworld/modes/fishing_world.h"
#include "testworld/modes/playing_mode.h"
#include "testworld/modes/raid_world.h"
#include "testworld/modes/war_world.h"
#include "testworld/open_world.h"
#include "testworld/story/quests_world.h"
#include "testworld/yondel/battle_world.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"
#include "yondel/battle/fighters/yondel_battle_field_characters.h"
#include "yondel/battle/yondel_battle_manager.h"
#include "yondel/facilities/floor/facility_camera.h"
#include "yondel/facilities/floor/facility_floor.h"
#include "yondel/facilities/ui_yondel_facility_edit.h"
#include "yondel/facilities/yondel_facility_install_model.h"

#include "engine/camera.h"
#include "engine/physics/physics.h"
#include "engine/screen.h"
#include "engine/text.h"
#include "engine/ui/ui_input.h"
#include "engine/ui/ui_screen.h"

namespace yondel {
namespace {

using enum WindowIndex;

// Plays the whole game through its screen as one chain of stages. Go runs them in list order on
// this one fixture, so the world, the client and the player's progress carry over from stage to
// stage. A stage drives the game with taps and drags, waits for the next window or state, and
// takes pictures through See, which names them after the running stage. ASSERT failures leave only
// the function they stand in, so Go checks for failures after each stage and stops there. Most
// stages hand over with the player back in the field; Smithy ends inside the rooms, and Facility
// accepts either start.
class Journey : public PlayingMode {
protected:
    // Return opens the world a second time with this same folder, which is how the progress of the
    // first run can be found again after the restart.
    void SetUp() override { StartWorld(worldFolder); }

    // The name does two jobs: it is compared exactly with the names in JOURNEY, and it becomes the
    // prefix of the stage's pictures.
    struct Stage {
        std::string name;
        void (Journey::*play)();
    };
    /// Each stage begins where the last one has ended, so a failure ends the journey.
    void Go(const std::vector<Stage>& stages)
    {
        // An unset variable gives a null pointer and plays all stages. A value that is set but
        // empty matches no stage name, so no stage is played.
        const char* chosen = std::getenv("JOURNEY");
        const auto names = Split(chosen ? chosen : "", ",");
        // Arrival normally brings the player into the field and may be left out of a selection, so
        // the player is put there first. In the full journey the client is started by Arrival
        // instead, after the world has been opened.
        if (chosen) EnterField();
        OpenToPlayers(world);
        if (chosen) {
            // In a selection the player entered before OpenToPlayers ran. The area is therefore
            // sent and entered again before a stage looks for its objects.
            world.SendArea();
            ASSERT_TRUE(EntersAgain());
        }
        for (const Stage& stage : stages) {
            // The list decides the order, not the variable: JOURNEY=Tower,Guild still plays Guild
            // before Tower.
            if (chosen && std::ranges::count(names, stage.name) == 0) continue;
            SCOPED_TRACE(stage.name);
            std::fprintf(stderr, "%s\n", stage.name.c_str()); // shown above a sanitizer's report
            // Must be set before the stage runs, since See builds its file names from it: in the
            // stage Guild, See("none") saves Guild_none.
            place = stage.name;
            // An exception, such as one from a control that can't be tapped, becomes an ordinary
            // test failure here. The error log is then still checked and the picture of the failed
            // screen still taken.
            try {
                (this->*stage.play)();
            } catch (const std::exception& error) {
                ADD_FAILURE() << error.what();
            }
            // Checked after each stage and not once at the end, so that a logged error is reported
            // under the stage that caused it.
            EXPECT_EQ(errors.Take(), "");
            // HasFailure also counts EXPECT failures. A stage with one of those plays to its end,
            // but no later stage is started on top of it.
            if (!HasFailure()) continue;
            Playing::Picture(place + "_failed");
            return;
        }
    }
    /// Saves a picture of the screen and expects readable texts on it.
    void See(const std::string& what)
    {
        // Gives opening windows a second to settle, so that neither the text check nor the picture
        // catches them half open. The check is an EXPECT, so the picture is saved even when a text
        // doesn't fit.
        Wait(1);
        EXPECT_EQ(UnfitTexts(), "") << what;
        Picture(place + "_" + what);
    }

    // Needs a loaded field, since the instance is used without a test. WalkTo and Touch ask
    // IsInField first wherever a walk may have led into a battle.
    static FieldManager& Field() { return *FieldManager::GetInstance(); }
    // Takes a point of the screen, not a control, so it taps whatever lies there. The half second
    // afterwards gives the game time to react before the caller looks at the result.
    void TapAt(Vec2 pixels)
    {
        stage->Down(pixels);
        stage->Up(pixels);
        Wait(0.5f);
    }
    /// Walks by dragging a thumb, as on a stick. Returns whether the player arrives in this time.
    bool WalkTo(Vec3 goal, float seconds = 15)
    {
        constexpr Vec2 thumb(560, 430);
        // the pressure changes a little, since a thumb at rest is no drag
        auto steer = [=, this, pressure = 100.0f]() mutable {
            // Worked out anew at each poll, because both the player and the camera move while the
            // thumb is down.
            const Vec3 way = goal - Field().Self->Position();
            // The stick is relative to the camera, so the drag needs the angle between the view
            // and the way to the goal. A turn of 0 degrees drags along +y, which walks away from
            // the camera; 90 degrees drags along +x.
            const float turn = glm::radians(DeltaAngle(YawOf(Camera::Main()->transform.Forward()), YawOf(way)));
            // Starting at 100, the distance from the thumb's first point alternates: 120, 100, 120
            // and so on.
            pressure = 220 - pressure;
            stage->Move(thumb + Vec2(std::sin(turn), std::cos(turn)) * pressure);
            // Arrival is measured on the ground plane within a distance of 1, so the height given
            // in the goal doesn't matter.
            return glm::length(Horizontal(way)) < 1;
        };
        stage->Down(thumb);
        // Lets the game see the press at the starting point before the first move, so that what
        // follows counts as a drag from there.
        stage->Frames();
        // Leaving the field also ends the walk, for example when the player runs into a monster.
        // True can therefore mean that a battle has begun. IsInField has to be asked first,
        // because steer reads the player from the field.
        const bool isThere = Until([&] { return !IsInField() || steer(); }, seconds);
        // Also reached when the time runs out, so the thumb never stays down for the next gesture.
        stage->Up(thumb);
        Wait(1); // lets the camera catch up with the player
        return isThere;
    }
    /// What a tap at this point would reach: an object of the field, the ground (a null pointer), or nothing in the
    /// field (none).
    std::optional<FieldObjectData*> SeenAt(Vec2 pixels)
    {
        using namespace LayerUtility;
        const Vec2 screen = ScreenSize();
        const bool isOnScreen = pixels.x > 0 && pixels.y > 0 && pixels.x < screen.x && pixels.y < screen.y;
        // Where the UI lies over the field a tap would go to the UI, so no ray is cast and the
        // answer is none, just as for a point outside the screen.
        if (!isOnScreen || stage->scene.Service<UIScreen>().Hit(pixels)) return {};
        const auto hit = BlockManager::MoveRaycast(*Field().Self, Field().Self->Position(),
            Camera::Main()->RayThrough(pixels), 1000, Enemy.Mask | Friend.Mask);
        if (!hit || !hit->collider) return {};
        // Looks upwards from the collider, since it may sit on a child of the object. For the
        // ground this yields a null pointer inside a filled optional, which differs from the empty
        // one returned above.
        return hit->collider->object.Above<FieldObjectData>();
    }
    /// Taps an object of the field, after walking until it is in view.
    void Touch(std::uint32_t id)
    {
        // The object may still be on its way from the server after a change of area or a battle.
        ASSERT_TRUE(Until([=] { return Field().GetFieldData(id); }, 10));
        for (int step = 0; step < 15; ++step) {
            if (!IsInField() || !Field().GetFieldData(id)) return; // the player has run into it
            // Fetched again in each step, because the object can disappear while the player walks.
            FieldObjectData& other = *Field().GetFieldData(id);
            // Aims 0.7 above the object's position, so that the ray meets its body and not the
            // ground at its foot.
            const Vec2 pixels = Camera::Main()->ToScreen(other.Position() + upAxis * 0.7f);
            // An empty optional is never equal to a pointer, so a point that is off the screen,
            // under the UI or hidden by another object leads to another step of walking.
            if (SeenAt(pixels) == &other) return TapAt(pixels);
            const Vec3 from = Field().Self->Position();
            // Walks only briefly, so that the view is tested again after each short stretch and
            // the tap comes as soon as the object can be seen.
            WalkTo(other.Position(), 0.6f);
            // Less than 0.5 of progress counts as blocked, and the player steps aside at a right
            // angle to the way. From (0, 0, 0) to an object at (0, 0, 4), the sidestep heads for
            // (4, 0, 0).
            if (IsInField() && HorizontalDistance(from, Field().Self->Position()) < 0.5f) // something is in the way
                WalkTo(from + Vec3(other.Position().z - from.z, 0, from.x - other.Position().x), 0.8f);
        }
        // This ends Touch but not the stage that called it. The stage goes on until one of its own
        // checks fails or it ends, and Go then stops the journey.
        FAIL() << "never in view: " << id;
    }
    void TapInBar(const char* button)
    {
        Wait(1); // the bar may still be closing
        // The bar may be open already: Dungeon opens it for a picture before it calls this.
        if (!UIFieldMenu::Current()->IsOpenedFieldMenu()) Tap("OnClickGameMenu");
        Tap(button);
    }
    void TapInOthers(const char* button)
    {
        TapInBar("OnClickOthers");
        ASSERT_TRUE(Opens(OthersPopupMenuWindow));
        Tap(button);
    }

    /// Taps the control with this name in the entry that has this text.
    void TapBeside(WindowIndex window, std::string_view text, std::string_view control)
    {
        // Climbs from a label with exactly this text towards the root and searches below each
        // ancestor. The first hit lies under the closest common ancestor, so in a list of like
        // entries the control is the one of the text's own entry.
        const auto find = [&]() -> SceneObject* {
            for (UILabel* label : Ref(WindowManager::GetWindow(window))->object.Below<UILabel>())
                for (Transform* at = &label->transform; label->Text() == text && at; at = at->Parent())
                    if (SceneObject* found = Utility::FindSceneObject(at->object, control)) return found;
            return nullptr;
        };
        // The entry may still be loading, so it gets 3 seconds before the list is scrolled in
        // search of it.
        if (!Until([&] { return find() != nullptr; }, 3)) ScrollUntil([&] { return find() != nullptr; });
        SceneObject& found = *find();
        // An object with the alias tag only lends its name to its parent, so the tap has to go to
        // the parent.
        stage->Tap(found.tag == UIStage::aliasTag ? found.transform.Parent()->object : found);
    }
    /// Closes windows as a player does, until only the field is left.
    void GoHome()
    {
        // Uses PointOn as a probe: it throws when the button can't be reached, and that answer is
        // all that is wanted, so no tap is made.
        const auto isFree = [this] {
            try {
                stage->PointOn(stage->Find("gameMenuButton"));
                return true;
            } catch (const Error&) {
                return false; // something covers the control
            }
        };
        const auto isHome = [&] {
            // The button is probed first, so the field menu is only asked once its button has been
            // found and is free.
            return isFree() && UIFieldMenu::Current()->IsClosedFieldMenu() && !IsOpen(GameMenu);
        };
        // One action per round, in this order: a dialog is answered first because it blocks the
        // rest, then an open bar is closed with its own button, and otherwise the topmost window
        // is left by going back. The state is judged anew after each action, so windows may be
        // stacked in different ways.
        for (int step = 0; step < 8 && !isHome(); ++step) {
            if (!Dialog().empty())
                Read();
            else if (isFree())
                Tap("gameMenuButton");
            else
                stage->Back();
            Wait(0.8f);
        }
        ASSERT_TRUE(isHome());
    }
    static UIYondelFacilityEdit& Editor() { return *Ref(WindowManager::GetWindow<UIYondelFacilityEdit>()); }
    /// Enters the rooms of the player's yondel.
    void Enter()
    {
        Tap("OnClickGameMenu");
        Tap("OpenInterior");
        // IsOpen has to come first, since Editor() needs the window to exist. The floor is ready
        // later than the window.
        ASSERT_TRUE(Until([] { return IsOpen(YondelFacilityEdit) && Editor().floor->IsReady(); }, 20));
        Wait(2);
    }
    void TapFacility(std::uint32_t serial)
    {
        // The facility must be on the floor being shown, which is why Smithy goes up a floor
        // before it calls this.
        ASSERT_TRUE(Until([=] { return Editor().floor->FindInstalled(serial); }, 10));
        // The block is turned into a point of the model, then of the world, then of the screen.
        // The last step uses the camera of the rooms, not the main camera. Nothing checks whether
        // something stands in front of that point.
        const GridPlace block = Editor().floor->FindInstalled(serial)->Place().block;
        const FacilityCamera& camera = *Editor().camera;
        TapAt(camera.ViewCamera()->ToScreen(
            camera.View()->ModelRootTransform().WorldPoint(Editor().floor->Grid().CenterOf({block, 1}))));
    }

    /// Turns the view by a drag beside the buttons of a yondel battle.
    void TurnTo(Vec3 goal)
    {
        const YondelBattleBattleData& own = *YondelBattleManager::GetInstance()->SelfBattleData();
        Vec2 finger(1100, 700);
        stage->Down(finger);
        // Corrects the view in up to 20 small drags and reads the yaw again after each, so the
        // relation of pixels to degrees needn't be known exactly. It stops within 3 degrees.
        for (int step = 0; step < 20; ++step) {
            const float turn = DeltaAngle(own.Yaw(), YawOf(goal - own.Position()));
            if (std::abs(turn) < 3) break;
            // The drag is half the angle in pixels, held between 5 and 40, to the right for a
            // positive turn. A turn of 90 degrees drags 40 pixels, 20 degrees drag 10, and 4
            // degrees drag 5 instead of 2, so small corrections still move the view.
            finger.x += std::copysign(std::clamp(std::abs(turn) / 2, 5.0f, 40.0f), turn);
            stage->Move(finger);
            Wait(0.05f);
        }
        stage->Up(finger);
    }

    /// Uses every skill that is ready until the battle's result is shown.
    void Win(const char* result)
    {
        // Taps the first skill that is visible, cooled down and usable, then returns, so at most
        // one skill is used per turn. The buttons are looked up anew each time, and without a
        // battle screen nothing is tapped.
        const auto strike = [this] {
            if (UIBattleMain::Get())
                for (const auto& pallet : UIBattleMain::Get()->ActionPallet->SkillPallets())
                    for (const auto& button : pallet->SkillButtons())
                        if (button->object.Active() && !button->IsCoolDowning() && button->IsAvailableSkill())
                            return stage->Tap(button->object), true;
            return false;
        };
        // Result names a control that belongs to the result screen of the mode, such as "banner"
        // after a field battle or "maxPointLabel" after the daily boss. With a second of waiting
        // per turn, the battle has at least 40 seconds.
        for (int turn = 0; turn < 40 && !stage->Shows(result); ++turn) {
            try {
                strike();
            } catch (const Error&) {
                // The result covers the buttons.
            }
            Wait(1);
        }
        ASSERT_TRUE(Shows(result));
    }

    /// Taps a control that may not have appeared, or may have disappeared by itself. Returns whether it was tapped.
    bool TapIfThere(const char* name)
    {
        Wait(0.5f);
        // A missing or covered control throws, which is an expected answer here and not a failure.
        try {
            stage->Tap(name);
            return true;
        } catch (const Error&) {
            return false;
        }
    }
    /// Leaves a battle's results, and sends away the monster that wants to join.
    void LeaveBattle()
    {
        const auto isOut = [this] {
            // Taps at most one control per round and starts over, because the pages follow one
            // another in varying number. The refusal is tried first. Each name that isn't there
            // costs the half second that TapIfThere waits.
            for (const char* next : {"OnJoinCancel", "OnClickMessage", "OnConfTap"})
                if (TapIfThere(next)) break;
            return IsInField();
        };
        ASSERT_TRUE(Until(isOut, 40));
        Wait(1);
    }
    /// Closes the day's login bonus and news.
    void HearGreetings()
    {
        const auto isOver = [this] {
            // Both are tried in each round, so the bonus and the news may come in either order or
            // not at all. The picture is taken before the tap that closes the page.
            for (const auto& [button, what] : {std::pair("OnScreenTapped", "bonus"), {"OnClickAnnounceOk", "news"}}) {
                if (stage->Shows(button)) See(what);
                TapIfThere(button);
            }
            return IsInField();
        };
        ASSERT_TRUE(Until(isOver));
    }

public: // the stages of the journey
    // The stages are public because the test body belongs to a class derived from Journey, and
    // there &J::Arrival would not compile for a protected member.
    void Arrival();
    void Lessons();
    void Quest();
    void Battle();
    void Reward();
    void Growth();
    void Equipment();
    void Smithy();
    void Facility();
    void Shop();
    void Lottery();
    void Guild();
    void Tower();
    void DailyBoss();
    void Raid();
    void Dungeon();
    void Enigma();
    void War();
    void Arena();
    void Duel();
    void YondelBattle();
    void Fishing();
    void Return();

private:
    const std::filesystem::path worldFolder = platform.device.DataFolder() / "world";
    // The name of the running stage, set by Go and used as the prefix of its pictures.
    std::string place;
    ErrorLog errors;
};

// Goes through the screens of a first start in their fixed order, up to the first steps in the
// field. Each screen is awaited before it is tapped, so a missing one fails at its own check.
void Journey::Arrival()
{
    Start();
    ASSERT_TRUE(Shows("worldList", 60));
    See("worlds");
    Tap("worldListItemPrefab(Clone)");
    Tap("worldList/OnClickConfirm");
    // The title may count as ready while the list of worlds still covers it, so both conditions
    // are needed.
    ASSERT_TRUE(Until([this] { return IsTitleReady() && !stage->Shows("worldList"); }));
    See("title");
    Tap("OnClickBackGround");
    ASSERT_TRUE(Shows("OnClickAccept"));
    See("terms");
    Tap("OnClickAccept");
    ASSERT_TRUE(Shows("WebViewWindow/OnClickClose"));
    See("news");
    Tap("WebViewWindow/OnClickClose");
    ASSERT_TRUE(Shows("GraphicsSetupWindow/OnClickConfirm"));
    See("graphics");
    Tap("OnClickNormal"); // at lower quality the pictures don't show what is behind a menu
    Tap("GraphicsSetupWindow/OnClickConfirm");
    ASSERT_TRUE(Shows("OnClickDownloadEveryTime"));
    See("download");
    Tap("OnClickDownloadEveryTime");
    WaitForAvatars();
    See("travellers");
    ChooseAvatar("Linnet");
    Wait(3);
    See("looks");
    Tap("AvatarSetup/OnClickOK");
    ASSERT_TRUE(Until(IsInField));
    See("field");
}

void Journey::Lessons()
{
    ASSERT_TRUE(Until([&] { return stage->Shows("messageLabel"); }, 20));
    See("move");
    EXPECT_TRUE(WalkTo({-0.5f, 0, 7.5f}));
    const auto isToTurn = [&] {
        // Touches move the talk along until the arrow of the camera lesson appears.
        if (const auto& drama = UIDrama::Instance; drama && UIDrama::IsDramaMode()) drama->OnTouch();
        return stage->Shows("arrowBGGameObject");
    };
    ASSERT_TRUE(Until(isToTurn, 20));
    See("camera");
    stage->Down({1700, 600});
    // Sixteen moves of 50 pixels, 0.05 seconds apart, make a steady drag of 0.8 seconds instead of
    // one jump.
    for (float x = 1650; x >= 900; x -= 50) stage->Move({x, 600}), Wait(0.05f);
    stage->Up({900, 600});
    // The lesson is over only when the arrow has gone on the screen and the world no longer holds
    // the visitor as new.
    EXPECT_TRUE(Until([this] { return !stage->Shows("arrowBGGameObject") && !world.Visitor().isNew; }, 5));
    See("free");
}

void Journey::Quest()
{
    Touch(ObjectsWorld::npc);
    ASSERT_TRUE(Shows("talkBalloon"));
    See("story_begins");
    Tap("OnClickSkip");
    // The second talk belongs to the next step of the story, so the quest must be active before
    // the same person is touched again.
    ASSERT_TRUE(Until([] { return QuestModel::Get().ActiveQuestCode == QuestsWorld::arch; }, 10));
    Touch(ObjectsWorld::npc);
    ASSERT_TRUE(Shows("talkBalloon"));
    See("tamsin");
    // The question is looked for before the touch, so that no further touch is sent once the
    // answers are on the screen.
    const auto isAsked = [this] {
        if (stage->Shows("questionButtonList")) return true;
        if (UIDrama::Instance) UIDrama::Instance->OnTouch();
        return false;
    };
    ASSERT_TRUE(Until(isAsked, 20));
    See("question");
    // Picks the second answer, as children are counted from 0.
    stage->Tap(stage->Find("lineUp").transform.Children()[1]->object);
    Tap("CommonDialog/foot/buttons/YES");
    Tap("OnClickSkip");
    Tap("WebViewWindow/OnClickClose");
    ASSERT_TRUE(Shows("OnClickAccept"));
    See("offer");
    Tap("OnClickAccept");
    See("track");
    Tap("OnClickActive");
    Tap("OnClickSkip");
    ASSERT_TRUE(Until([] { return !UIDrama::IsDramaModeAndUIActived(); }));
    ASSERT_TRUE(Until([] { return QuestModel::Get().ActiveQuestCode == QuestsWorld::leaves; }, 10));
    See("tracked");
    const auto hasLeaves = [] { return QuestModel::Get().GetQuestInfo(QuestsWorld::leaves)->IsRewardWaiting(); };
    EXPECT_TRUE(Until(hasLeaves, 30)) << "the player walks to where the last leaves grow";
    AutoMoveModel::Get().SetAutoQuestId({}); // otherwise the player walks on for this quest after the next battle
}

void Journey::Battle()
{
    Touch(ObjectsWorld::otherMonster);
    const auto isOffered = [this] { return stage->Shows("OnClickGoButton"); };
    // Touch can end with the team page or directly in the battle, if the player has run into the
    // monster while walking.
    ASSERT_TRUE(Until([&] { return isOffered() || !IsInField(); }, 20));
    if (isOffered()) { // otherwise the player has run into the object
        See("team");
        Tap("OnClickGoButton");
    }
    ASSERT_TRUE(BattleBegins());
    See("begins");
    ASSERT_TRUE(Shows("dragLineSprite"));
    See("attack_lesson");
    // The imp's place on the screen is taken before the drag begins, and the same point serves for
    // the move and for the release.
    const Vec2 imp = Camera::Main()->ToScreen(
        BattleManager::GetInstance()->GetBattleData(BattleWorld::imp)->Position() + upAxis * 0.7f);
    stage->Down(stage->PointOn(stage->Find("targetCharaButton")));
    Wait(0.1f);
    stage->Move(imp);
    Wait(0.3f);
    stage->Up(imp);
    ASSERT_TRUE(Shows("tapObject"));
    See("skill_lesson");
    Win("banner");
    See("won");
    // The pages of the result share the button OnConfTap. The check for something found on the
    // next page shows that the tap has turned the page.
    Tap("OnConfTap");
    ASSERT_TRUE(Shows("itemGrid"));
    Wait(2);
    See("spoils");
    Tap("OnConfTap");
    ASSERT_TRUE(Shows("m_gaugeProgress"));
    See("grown");
    Tap("OnConfTap");
    ASSERT_TRUE(Shows("OnJoin"));
    See("joins");
    Tap("OnJoin");
    Wait(2);
    See("new_monster");
    TapAt({100, 500});
    Tap("characterParamsView/OnClickClose");
    ASSERT_TRUE(Until(IsInField));
    See("field");
}

void Journey::Reward()
{
    TapBeside(FieldMenu, "Your reward is waiting!", "backgroundSprite");
    See("quest");
    stage->Back();
    // The same entry as before, but another control: the background opens the quest's page, while
    // this button sets the player walking to the reward. Hence the 40 seconds below.
    TapBeside(FieldMenu, "Your reward is waiting!", "activeFeedButton"); // the player walks there
    Tap("OnClickSkip");
    ASSERT_TRUE(Until([] { return IsOpen(QuestReward); }, 40));
    See("reward");
    GoHome();
}

void Journey::Growth()
{
    TapInBar("OnClickCharacter");
    ASSERT_TRUE(Shows("OnClickCellLevelUp"));
    See("menu");
    Tap("OnClickCellLevelUp");
    ASSERT_TRUE(Shows("materialTable/OnClickIncrease"));
    See("page");
    Tap("materialTable/OnClickIncrease");
    See("chosen");
    Tap("tabArea/OnClickConfirm");
    ASSERT_TRUE(Shows("expGot"));
    See("stronger");
    Tap("UILevelUpResultDialog/OnClickClose");
    GoHome();
}

void Journey::Equipment()
{
    TapInBar("OnClickCharacter");
    Tap("OnClickCellEquipment");
    See("page");
    // Cells without a character have no info, so that is tested before the serial.
    stage->Tap(Seek<UICharacterCellSmall>([](const auto& cell) {
        return cell.CharacterInfo() && cell.CharacterInfo()->Serial == tove;
    }).object);
    See("tove");
    Tap("OnClickChangeEquipment");
    See("choice");
    Tap("setEquipmentButton");
    See("comparison");
    Tap("OnClickConfirm");
    // The label is polled because the new value arrives after the confirmation. Return compares
    // the same hero's equipment again after the restart.
    ASSERT_TRUE(Until([this] { return stage->Text("standardList/statRows1/valueLabel") == "48"; }, 5));
    See("worn");
    GoHome();
}

void Journey::Smithy()
{
    // Finds the hero's cell in the list of characters, which goes by this number and not by the
    // serial that Equipment uses.
    constexpr std::uint64_t tovesBase = 601'340'007;
    Enter();
    Tap("upFloorButton");
    See("workshops");
    TapFacility(SampleSmithing::smithy);
    See("smithy");
    Tap("OnSelectedMenuClickUse");
    ASSERT_TRUE(Opens(EquipSmithingTopMenu));
    See("orders");
    Press(EquipSmithingTopMenu, "OnClickCell");
    ASSERT_TRUE(Opens(CharacterListWindow));
    See("for_whom");
    stage->Tap(Ref(WindowManager::GetWindow<UICharacterListWindow>())->GetCharacterCell(tovesBase)->object);
    ASSERT_TRUE(Opens(EquipSmithingCraftWindow));
    See("craft");
    Tap("OnClickRecommended");
    See("recommended");
    Tap("OnClickCreate");
    See("order");
    Tap("OnClickStartSmithing");
    Read();
    // The order has to be finished before the smithy is tapped again, since that tap is meant to
    // open the window of the completed work.
    Wait(62);
    const auto isTaken = [this] { // a hero may walk in front of the smithy
        TapFacility(SampleSmithing::smithy);
        Wait(1);
        return IsOpen(EquipSmithingCompleteWindow);
    };
    ASSERT_TRUE(Until(isTaken, 20) && Opens(EquipSmithingCompleteWindow));
    See("done");
    Press(EquipSmithingCompleteWindow, "OnClickClose");
}

void Journey::Facility()
{
    // In the full journey the rooms are still open from Smithy. When this stage is chosen alone it
    // starts in the field and has to enter them.
    if (!IsOpen(YondelFacilityEdit)) Enter();
    Tap("OnCoreMenuClickShop");
    ASSERT_TRUE(Opens(ShopWindow));
    See("shop");
    // Return compares whether the player has a lottery facility, so this purchase is also followed
    // across the restart.
    TapBeside(ShopWindow, "Lottery Booth", "buyItemButton");
    See("question");
    Tap("OnClickBuyItemButton");
    ASSERT_TRUE(Opens(PurchaseYondelPartsInfo));
    See("bought");
    Press(PurchaseYondelPartsInfo, "closeButton");
    See("place");
    Tap("buttonDecision");
    See("placed");
    GoHome();
}

void Journey::Shop()
{
    TapInBar("OnClickShop");
    ASSERT_TRUE(Opens(ShopWindow));
    See("shop");
    TapBeside(ShopWindow, "Stamina Potion", "buyItemButton");
    See("question");
    Tap("OnClickBuyItemButton");
    // Read returns the text of the dialog it answers. Only the item's name is looked for, so the
    // rest of the sentence may change.
    EXPECT_NE(Read().find("Stamina Potion"), std::string::npos);
    See("bought");
    GoHome();
}

void Journey::Lottery()
{
    TapInBar("OnClickLottery");
    ASSERT_TRUE(Opens(LotteryWindow));
    Wait(2);
    See("lottery");
    TapBeside(LotteryWindow, "Heroes of the Vale", "OnTapProductCell");
    Wait(1);
    Press(LotteryWindow, "OnTapOpenButton", 1); // a single draw, not ten
    See("question");
    Tap("OnClickBuy");
    ASSERT_TRUE(Shows("tapHint"));
    See("box");
    const auto isOver = [this] {
        // Checked before any tap, so that no tap falls on the finished result. Until then each
        // round closes a character's page if one is shown, or taps the screen to move on.
        if (stage->Shows("onceMoreButton")) return true;
        stage->Shows("characterParamsView/OnClickClose") ? Tap("characterParamsView/OnClickClose") : TapAt({100, 400});
        return false;
    };
    ASSERT_TRUE(Until(isOver));
    See("result");
    Tap("OnTapReturnButton");
    if (!Dialog().empty()) Read();
    GoHome();
}

void Journey::Guild()
{
    TapInBar("OnClickGuild");
    ASSERT_TRUE(Opens(GuildWindow));
    See("none");
    Tap("SearchButtonObj");
    See("search");
    Press(GuildWindow, "joinButton", 1);
    See("joining");
    // The first Read answers the question about joining, and the second must return the guild's
    // reply. Enigma is later opened from the guild's window, and Return checks the membership
    // again.
    Read();
    EXPECT_EQ(Read(), "You have joined the guild.");
    ASSERT_TRUE(Shows("bbsTab"));
    See("member");
    GoHome();
}

void Journey::Tower()
{
    TapInOthers("OnClickTower");
    ASSERT_TRUE(Opens(TowerMenu));
    See("menu");
    Tap("battleButton");
    ASSERT_TRUE(Opens(TowerBattleStartWindow));
    See("floor");
    Tap("OnClickBattleStart");
    ASSERT_TRUE(BattleBegins());
    See("battle");
    Win("itemTable/itemDataIcon(Clone)");
    See("result");
    Tap("OnCloseButton");
    // The way back from the battle may take up to 40 seconds.
    ASSERT_TRUE(Until([] { return IsOpen(TowerMenu); }, 40) && Opens(TowerMenu));
    See("menu_again");
    GoHome();
}

void Journey::DailyBoss()
{
    TapInOthers("OnClickDailyBoss");
    ASSERT_TRUE(Opens(DailyBossMenu));
    See("menu");
    Tap("battleButton");
    ASSERT_TRUE(BattleBegins());
    See("battle");
    Win("maxPointLabel");
    See("result");
    Tap("OnCloseButton");
    // This battle leads back to the field and not to its menu, so there is no window left for
    // GoHome to close.
    ASSERT_TRUE(Until(IsInField, 40));
    See("field");
}

void Journey::Raid()
{
    ASSERT_TRUE(Until([] { return Field().GetFieldData(RaidWorld::bossObject); }, 10));
    Touch(RaidWorld::bossObject);
    ASSERT_TRUE(Opens(RaidBattleConfirmWindow));
    See("question");
    Tap("OnClickRaidBattleStart");
    ASSERT_TRUE(Opens(WindowIndex::CharacterWindow));
    See("team");
    Tap("sallyButton");
    ASSERT_TRUE(BattleBegins());
    See("battle");
    Win("battleRaidBossWindow");
    See("result");
    Tap("OnClose");
    ASSERT_TRUE(Until(IsInField, 40));
    See("field");
}

void Journey::Dungeon()
{
    TapInOthers("OnClickInstanceDungeon");
    ASSERT_TRUE(Opens(InstanceDungeonMenuWindow));
    See("menu");
    Press(InstanceDungeonMenuWindow, "OnClickQuickButton");
    ASSERT_TRUE(Opens(UseTicketSelectionWindow));
    See("ticket");
    Press(UseTicketSelectionWindow, "OnConfirmButton");
    // Needs all three conditions: after a battle the player can be back in the field before the
    // boss for the next round exists.
    const auto isInside = [] {
        return IsInField() && InstanceDungeonModel::Get().IsNowInstanceDungeon() &&
               Field().GetFieldData(DungeonWorld::boss);
    };
    // The boss has the same id in both rounds. LeaveBattle returns to the dungeon after the first
    // win, and the loop waits there for the next boss.
    for (int battle = 0; battle < 2; ++battle) {
        ASSERT_TRUE(Until(isInside));
        See("inside");
        Touch(DungeonWorld::boss);
        ASSERT_TRUE(BattleBegins());
        Win("banner");
        LeaveBattle();
    }
    ASSERT_TRUE(Until(IsInField));
    See("cleared");
    Tap("OnClickGameMenu");
    See("menu_inside");
    TapInBar("OnClickExit");
    See("leave");
    Tap("CommonDialog/foot/buttons/YES");
    ASSERT_TRUE(Until([] { return IsOpen(InstanceDungeonResultWindow); }, 30));
    See("result");
    GoHome();
}

void Journey::Enigma()
{
    TapInBar("OnClickGuild");
    ASSERT_TRUE(Opens(GuildWindow));
    Tap("OnClickEnigma");
    ASSERT_TRUE(Opens(EnigmaMenuWindow));
    See("menu");
    Press(EnigmaMenuWindow, "OnClickStartButton");
    ASSERT_TRUE(Shows("OnClickSally", 30));
    See("team");
    Tap("OnClickSally");
    // The mode and the field don't change at the same moment, so both are awaited. On the way out
    // the same pair is checked with the mode switched off.
    ASSERT_TRUE(Until([] { return EnigmaModel::Get().IsNowEnigmaMode() && IsInField(); }, 30));
    See("stage");
    Touch(EnigmaWorld::core);
    ASSERT_TRUE(BattleBegins());
    See("battle");
    Win("banner");
    LeaveBattle();
    See("stage_again");
    TapInBar("OnClickExit");
    See("leave");
    Tap("CommonDialog/foot/buttons/YES");
    ASSERT_TRUE(Until([] { return !EnigmaModel::Get().IsNowEnigmaMode() && IsInField(); }, 30));
}

void Journey::War()
{
    TapInBar("OnClickColosseum");
    ASSERT_TRUE(Opens(ColosseumPopupMenuWindow));
    See("popup");
    Tap("OnClickWar");
    ASSERT_TRUE(Opens(WarMenuWindow));
    See("menu");
    Press(WarMenuWindow, "OnClickEntry");
    See("entered");
    GoHome();
    TapInOthers("OnClickWarMenu");
    ASSERT_TRUE(Opens(WarMenuWindow));
    See("round");
    Press(WarMenuWindow, "OnClickStart");
    ASSERT_TRUE(Until([] { return WarModel::Get().IsNowWarMode() && IsInField(); }, 30));
    See("front");
    // Ids of defenders count up from the first, so this is the second one.
    Touch(WarWorld::firstDefender + 1);
    ASSERT_TRUE(Opens(WarBattleConfirmationWindow));
    See("question");
    // Searches only in the confirmation window, since the war menu has a control of the same name.
    // If there is none, at(0) throws and Go reports it as a failure.
    stage->Tap(*Seen(WarBattleConfirmationWindow, "OnClickStart").at(0));
    ASSERT_TRUE(BattleBegins());
    See("battle");
    Win("hpDecreaseLabel");
    See("result");
    Tap("OnCloseButton");
    ASSERT_TRUE(Until([] { return IsOpen(WarRoundResultWindow); }, 40));
    See("report");
    Press(WarRoundResultWindow, "OnClickSkip");
    Press(WarRoundResultWindow, "OnClickClose");
    TapInBar("OnClickExit");
    See("leave");
    Tap("CommonDialog/foot/buttons/YES");
    ASSERT_TRUE(Until([] { return !WarModel::Get().IsNowWarMode() && IsInField(); }, 30));
}

void Journey::Arena()
{
    TapInBar("OnClickColosseum");
    Tap("OnClickArena");
    ASSERT_TRUE(Opens(ArenaTopMenu));
    See("menu");
    Press(ArenaTopMenu, "OnClickOpenOpponentWindow");
    ASSERT_TRUE(Opens(ArenaOpponentWindow));
    See("opponents");
    Press(ArenaOpponentWindow, "OnClickBattle");
    See("question");
    stage->Tap(*Seen(ArenaBattleConfirmationWindow, "OnClickStart").at(0));
    ASSERT_TRUE(BattleBegins());
    See("battle");
    Win("scoreEarnedLabel");
    See("result");
    Tap("OnCloseButton");
    ASSERT_TRUE(Until([] { return IsOpen(ArenaOpponentWindow); }, 30));
    See("opponents_again");
    GoHome();
}

void Journey::Duel()
{
    TapInBar("OnClickColosseum");
    Tap("OnClickDuel");
    ASSERT_TRUE(Opens(ColosseumMenu));
    See("menu");
    Press(ColosseumMenu, "OnClickStart");
    See("start");
    if (!Dialog().empty()) Tap("CommonDialog/foot/buttons/OK");
    ASSERT_TRUE(Until([] { return IsOpen(ColosseumBattleMainOnline); }, 60) && Opens(ColosseumBattleMainOnline));
    See("battle");
    // Plays at most one card per round. The lane is kept between rounds and changes sign with each
    // card played, so the cards go to -3, 3, -3 and so on.
    const auto isOver = [this, lane = 3.0f]() mutable {
        // The battle can also close by itself, so a closed window counts as the end just like the
        // button.
        if (stage->Shows("EndColosseum") || !IsOpen(ColosseumBattleMainOnline)) return true;
        auto* hand = WindowManager::GetWindow(ColosseumBattleMainOnline)->object.FirstBelow<ColosseumHand>();
        for (std::size_t place = 0; hand && place < 4; ++place) {
            // Skips places without a character. A card that costs too much at the moment or is
            // still busy is skipped below and tried again in a later round.
            if (!hand->GetCard(place)->Character()) continue;
            UIColosseumCard& card = *hand->GetCard(place);
            if (!card.IsEnoughElixir() || card.IsBusy()) continue;
            lane = -lane;
            const Vec2 from = stage->PointOn(card.object), to = Vec2(Camera::Main()->ToScreen({lane, 0, -2}));
            stage->Down(from);
            // Moves in six equal parts: step 3 is halfway and step 6 is exactly the target.
            // Without the cast, the integer division would give 0 for the first five steps.
            for (int step = 1; step <= 6; ++step)
                stage->Move(from + (to - from) * (static_cast<float>(step) / 6)), Wait(0.05f);
            stage->Up(to);
            Wait(0.5f);
            break;
        }
        return false;
    };
    // Only the end of the duel is required, not a victory.
    ASSERT_TRUE(Until(isOver, 240));
    See("result");
    TapIfThere("EndColosseum"); // otherwise the battle ends by itself
    ASSERT_TRUE(Until([] { return IsInField() && FieldScene::IsInArea(); }));
    if (Opens(ColosseumMenu)) See("menu_again");
    GoHome();
}

void Journey::YondelBattle()
{
    TapInBar("OnClickColosseum");
    Tap("OnClickYondelBattle");
    ASSERT_TRUE(Opens(YondelBattleTopMenu));
    See("menu");
    Press(YondelBattleTopMenu, "OnClickPvE");
    // The same window shows first the modes and then the rooms, so Opens alone could already be
    // satisfied by the page that is being left.
    Wait(1);
    ASSERT_TRUE(Opens(YondelBattleTopMenu));
    See("rooms");
    Press(YondelBattleTopMenu, "OnClickRoomCreate");
    ASSERT_TRUE(Opens(YondelBattleGameSelectWindow));
    See("games");
    Press(YondelBattleGameSelectWindow, "OnClickStart");
    ASSERT_TRUE(Opens(YondelBattleRoomCreateWindow));
    See("new_room");
    Press(YondelBattleRoomCreateWindow, "OnClickCreateRoomConfirm");
    ASSERT_TRUE(Opens(YondelBattleRoomWindow));
    // Two ready marks mean that both places in the room are taken, which is awaited before the
    // start is pressed.
    ASSERT_TRUE(Until([] { return Seen(YondelBattleRoomWindow, "readyObj").size() == 2; }, 10));
    See("room");
    Press(YondelBattleRoomWindow, "OnClickStart");
    Tap("OK");
    ASSERT_TRUE(Until([] { return YondelBattleManager::GetInstance()->IsRoundStart(); }, 60));
    See("battle");
    const Vec2 pad = stage->PointOn(stage->Find("movePadRootWidget"));
    stage->Down(pad);
    stage->Move(pad + Vec2(-40, 40));
    Wait(1);
    stage->Up(pad + Vec2(-40, 40));
    Tap("OnClickAutoAimOnOff");
    const auto isOver = [this] {
        if (stage->Shows("skipButtonRootObj")) return true;
        // Looked up in each round, and used only while the leader exists, is active and is alive.
        // Each round then turns towards its present position and fires once.
        const auto* leader = YondelBattleManager::GetInstance()->GetFieldCharacter(YondelBattleWorld::boss);
        if (leader && leader->BattleData->object.Active() && !leader->IsDead()) {
            TurnTo(leader->BattleData->Position());
            TapIfThere("fireButtonRootObj");
        }
        return false;
    };
    ASSERT_TRUE(Until(isOver, 90));
    See("result");
    EXPECT_EQ(stage->Text("outcomeLabel"), "Victory");
    // The comma drops the result of the tap, so only the return to the field ends the wait. The
    // skip button is tapped again as long as it is there.
    ASSERT_TRUE(Until([this] { return TapIfThere("OnClickSkip"), IsInField(); }));
    See("field");
}

void Journey::Fishing()
{
    constexpr Vec3 water(18, -0.35f, -5); // a point of the pond that is in view from the shore
    // Walks in two legs, and the second starts only if the first arrives. WalkTo heads straight
    // for its goal, so the point between them sets the route.
    EXPECT_TRUE(WalkTo({6, 0, -5}) && WalkTo(s3cVector(FishingWorld::shore)));
    ASSERT_TRUE(Shows("balloonRoot"));
    See("shore");
    Tap("balloonRoot");
    ASSERT_TRUE(Opens(FishingWindow));
    See("tackle");
    Press(FishingWindow, "OnClickFishingBait");
    ASSERT_TRUE(Opens(FishingEquipmentWindow));
    Press(FishingEquipmentWindow, "OnClickEquipment", 1);
    Press(FishingEquipmentWindow, "OnClickClose");
    TapAt(Vec2(Camera::Main()->ToScreen(water)));
    ASSERT_TRUE(Opens(FishingActionWindow));
    See("cast");
    ASSERT_TRUE(Shows("popMsgLabel"));
    // The wait counts from the moment the message appears, so anything slow added between the two
    // would shift the moment of the stop.
    Wait(1.1f);
    stage->Tap("OnClickStop");
    ASSERT_TRUE(Shows("mainContainer", 20));
    Wait(2);
    See("catch");
    Press(FishingResultWindow, "OnClickClose");
    // These windows depend on the catch, so each gets 3 seconds to appear and is no failure if it
    // doesn't.
    for (const WindowIndex window : {SimpleGetItemWindow, FishingLevelUpWindow})
        if (Until([=] { return IsOpen(window); }, 3)) Press(window, "OnClickClose");
    Press(FishingWindow, "OnClickClose");
}

/// The client and the servers end. The player comes back on the next day.
void Journey::Return()
{
    // Collects what must survive the restart. It is called once before and once after, and the
    // tuple holds copies, so the first result stays valid when the old client is gone.
    const auto things = [&] {
        const auto& inventory = ItemInventoryModel::Get(); // the restarted client has a new model
        std::map<std::uint32_t, std::uint32_t> levels;
        // The list of heroes comes from the world's records but their levels from the client, so
        // the two must agree on the serials. The map sorts by serial, so the order of the list
        // doesn't matter.
        for (const auto& hero : world.Piece<Purse>().Owned().character.characters)
            levels[hero.serial] = inventory.GetCharacterFromSerial(hero.serial)->Level;
        return std::tuple(UserInfoModel::Get().Name, inventory.GetGoldCount(), inventory.GetStoneCount(), levels,
            GuildModel::Get().IsBelongingGuild(), YondelFacilityInstallModel::Get().IsLotteryFacility(),
            inventory.GetCharacterFromSerial(tove)->Equipments[0].itemcode);
    };
    const auto before = things();
    End();
    // Has to come before StartWorld, since the new world can only take up what has been kept in
    // the folder.
    world.Keep();
    StartWorld(worldFolder);
    OpenToPlayers(world);
    // 24 * 60 * 60 * 1000 milliseconds.
    constexpr std::int64_t day = 86'400'000;
    // The day passes before the client starts, so that the login already falls on the next day and
    // brings its greetings.
    clock.Pass(TimeSpan{day});
    Start();
    ASSERT_TRUE(Until([this] { return IsTitleReady(); })) << Dialog();
    See("title");
    Login();
    HearGreetings();
    See("field");
    // Compared after the greetings, so a bonus that changed the gold, the stones or a level would
    // show up here as a difference.
    EXPECT_EQ(things(), before);
}

// A single test, because googletest creates a new fixture for each one and the progress would be
// lost between them. The order of the list matters: Guild comes before Enigma, which is opened
// from the guild's window, and Return comes last, as it compares what the others have left behind.
TEST_F(Journey, ANewPlayerPlaysEveryFeatureAndKeepsTheirProgressAfterARestart)
{
    using J = Journey;
    Go({{"Arrival", &J::Arrival}, {"Lessons", &J::Lessons}, {"Quest", &J::Quest}, {"Battle", &J::Battle},
        {"Reward", &J::Reward}, {"Growth", &J::Growth}, {"Equipment", &J::Equipment}, {"Smithy", &J::Smithy},
        {"Facility", &J::Facility}, {"Shop", &J::Shop}, {"Lottery", &J::Lottery}, {"Guild", &J::Guild},
        {"Tower", &J::Tower}, {"DailyBoss", &J::DailyBoss}, {"Raid", &J::Raid}, {"Dungeon", &J::Dungeon},
        {"Enigma", &J::Enigma}, {"War", &J::War}, {"Arena", &J::Arena}, {"Duel", &J::Duel},
        {"YondelBattle", &J::YondelBattle}, {"Fishing", &J::Fishing}, {"Return", &J::Return}});
}

} // namespace
} // namespace yondel
