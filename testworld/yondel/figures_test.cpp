/*
 * Plays the figures that stand on the yondel's floors, and the guide's advice, the way a player
 * meets them. A test sets up the pieces of the test world, enters the field, opens an editor, and
 * taps figures through the helpers of the fixture. It then checks the open window, the balloon
 * text or the requests that Watch has recorded. Since the world can change between two openings of
 * an editor, some tests close and reopen it to have the figures chosen anew. Most steps wait for a
 * condition, because models, dramas and answers arrive some time after the tap.
 */
#include "characters/character_inventory_info.h"
#include "engine/physics/physics.h"
#include "masterdata/helpers/yondel_facility_talk_table_helper.h"
#include "player/user_flag_keys.h"
#include "player/user_flag_model.h"
#include "protocol/battle.h"
#include "protocol/quests.h"
#include "protocol/session.h"
#include "story/drama/drama_commands.h"
#include "story/ui_drama.h"
#include "testworld/characters/characters_world.h"
#include "testworld/items/purse.h"
#include "testworld/shop/lottery_world.h"
#include "testworld/shop/shop_world.h"
#include "testworld/story/chapters_world.h"
#include "testworld/story/quests_world.h"
#include "testworld/yondel/facilities_world.h"
#include "testworld/yondel/parts_world.h"
#include "testworld/yondel/yondel_playing.h"
#include "yondel/facilities/figures/beast_floor.h"
#include "yondel/facilities/figures/facility_guides.h"
#include "yondel/facilities/figures/facility_npcs.h"
#include "yondel/facilities/figures/listing_shop_object_data.h"
#include "yondel/facilities/figures/npc_talks.h"
#include "yondel/facilities/floor/facility_object_data.h"
#include "yondel/facilities/ui_yondel_facility_select_talk_cell.h"

namespace yondel {

namespace {

using World = FacilitiesWorld;

// The helpers aim at what the camera really shows, so a figure that is hidden behind a window or
// another object can't be tapped by accident.
class FiguresTest : public PlayingYondel {
protected:
    // A figure's entry can exist while its model is still missing or inactive, so the entry alone
    // does not prove that the figure can be seen.
    static bool Stands(const FloorFigure& figure) { return figure.Model && figure.Model->Active(); }

    /// Taps the figure that `isHit` recognises, as soon as nothing covers it.
    bool TapFigure(const std::function<bool(const Collider&)>& isHit)
    {
        const FacilityCamera& camera = *Editor().camera;
        // Filled by isFound as a side effect. It stays empty if the time runs out, and that is
        // what the return value reports.
        std::optional<Vec2> place;
        const auto isFound = [&] {
            for (const Collider* collider : camera.View()->object.Below<Collider>()) {
                const Vec2 pixels = camera.ViewCamera()->ToScreen(collider->transform.Position() + upAxis * 0.6f);
                // The ray through the pixel has to hit a collider that isHit accepts too.
                // Otherwise something else stands in front of the figure and would receive the
                // tap.
                const auto hit = isHit(*collider) ? camera.Pick(pixels) : std::nullopt;
                // The topmost UI object at this pixel must be the editor's own touch surface. Any
                // other object, such as a button or a window, would swallow the tap.
                const SceneObject* ui = Editor().object.GetScene().Service<UIScreen>().Hit(pixels);
                if (hit && isHit(*hit->collider) && ui == Editor().interactiveColliderObject.Get()) place = pixels;
            }
            return place.has_value();
        };
        // The tap happens once, after the search. The result says that a place was found, not that
        // the tap had an effect, so callers check the effect themselves.
        if (Until(isFound, 30)) TapAt(*place);
        return place.has_value();
    }
    bool TapFigure(const FloorFigure& figure)
    {
        return TapFigure([&](const Collider& collider) { return figure.IsHit(collider); });
    }

    /// Skips to the end of a drama, during which the editor's controls are hidden.
    void HearDrama()
    {
        // A failed ASSERT leaves only this helper, not the test that called it, so the test goes
        // on with its next step.
        ASSERT_TRUE(Until(UIDrama::IsDramaMode, 5));
        EXPECT_FALSE(stage->Shows("beastFloorButton"));
        Tap("UIDrama/OnClickSkip");
        // The drama mode must be over and the button back before the next tap, since the editor's
        // controls are still hidden until then.
        EXPECT_TRUE(Until([&] { return !UIDrama::IsDramaMode() && stage->Shows("beastFloorButton"); }, 5));
    }

    bool GuideSays(const std::string& text)
    {
        const char* label = "UIRealTimeTalkBalloon/textLabel";
        return Until([&] { return stage->Shows(label) && stage->Text(label) == text; }, 20);
    }
};

TEST_F(FiguresTest, ThePlayerCanTalkToHeroesAndEventCharactersInTheYondel)
{
    constexpr std::uint64_t fair = 46, corin = 601'340'002;
    const auto& ends = Watch<C2A_end_yondel_facility_talk>();
    world.Piece<Purse>().KeepCharactersFrom(traveller); // the other heroes have no lines
    EnterField();
    ASSERT_TRUE(OpenEditor());
    // Shared by the predicates and the checks: it holds the hero that was recognised first, whose
    // codes are compared with the request later.
    Row<CharacterData> tapped;
    const auto ofSeries = [&](std::uint32_t first, std::uint32_t last) {
        // The series limits are copied, as they end with the outer call, while tapped is captured
        // by reference so that the choice outlives the predicate.
        return [=, &tapped](const Collider& collider) {
            const auto hero = Editor().npcs->CharacterHit(collider);
            // The last operand assigns and so remembers the first hero that fits. From then on
            // only this hero is accepted, so the collider that is aimed at and the one that is hit
            // must belong to the same hero.
            return hero && (!tapped || hero == tapped) && SeriesOf(*hero) >= first && SeriesOf(*hero) <= last &&
                   (tapped = hero);
        };
    };
    ASSERT_TRUE(TapFigure(ofSeries(3401, 3408)));
    HearDrama();
    ASSERT_TRUE(Until([&] { return !ends.empty(); }, 5));
    // The lines of a hero have the code of the series plus 1200, for example 3401 + 1200 = 4601.
    EXPECT_EQ(std::pair(ends[0].characterbasecode, ends[0].talktablecode),
        std::pair(tapped->baseCharacterCode, SeriesOf(*tapped) + 1200));

    // The event begins while the editor is closed. Its two heroes share their lines, so only the first one appears.
    Editor().OnClickClose();
    world.area.Send(A2C_request_flag{.flagcategory = fair, .flags = {{.index = 1, .value = 1}}});
    Wait(1);
    ASSERT_TRUE(OpenEditor());
    // Without this the predicate would go on insisting on the hero of the first talk.
    tapped = nullptr;
    ASSERT_TRUE(TapFigure(ofSeries(3401, 3401)));
    EXPECT_TRUE(stage->Shows("storySprite"));
    Wait(1);
    Picture("facilities_talks");
    const auto cells = stage->Find("UIYondelFacilitySelectTalkWindow").Below<UIYondelFacilitySelectTalkCell>();
    ASSERT_EQ(cells.size(), 2u);
    stage->Tap(cells[1]->object);
    HearDrama();
    ASSERT_TRUE(Until([&] { return ends.size() == 2; }, 5));
    // The second cell leads to the talk of the event, 4612, and not to the 4601 that the rule
    // above gives for series 3401.
    EXPECT_EQ(std::pair(ends[1].characterbasecode, ends[1].talktablecode), std::pair(corin, 4612u));
    EXPECT_EQ(Editor().npcs->GetNpcCount(), 0u) << "the figures leave, and others will be chosen";
}

TEST_F(FiguresTest, TheScholarExplainsFavouritesAtTheFirstTapAndThenLetsThePlayerChooseThem)
{
    EnterField();
    ASSERT_TRUE(OpenEditor());
    ASSERT_TRUE(TapFigure(Editor().guides->AdventureGuideObjectInfo));
    // This is read while the drama still plays, because HearDrama skips to its end.
    EXPECT_TRUE(Until([] { return UIDrama::AchievementCheckIrregular; }, 5));
    HearDrama();
    ASSERT_TRUE(TapFigure(Editor().guides->AdventureGuideObjectInfo));
    EXPECT_TRUE(Until([] { return WindowManager::IsActiveWindow(WindowIndex::CharacterMultiSelectWindow); }, 5));
}

TEST_F(FiguresTest, TheGuideRecommendsAnUpgradeOrElseAPurchase)
{
    world.Piece<World>().Own(World::pump, {{1, 0, 3, 0}});
    world.Piece<Purse>().Remove({22'000'460'401, World::treasury});
    world.Piece<PartsWorld>().WearCannon();
    EnterField();
    UserFlagModel::GetInstance().Set(UserFlagKey::CategoryMenuItem, UserFlagKey::IndexMenuAdventureGuide, 1);
    ASSERT_TRUE(OpenEditor());
    FacilityGuides& guides = *Editor().guides;
    // Clears the previous advice before the tap, so that each question is answered from the
    // current state and not from an earlier recommendation.
    const auto ask = [&] {
        guides.SetRecommendation(false);
        return TapFigure(guides.RecommendationObjectInfo);
    };
    ASSERT_TRUE(ask());
    EXPECT_TRUE(GuideSays("Our Gold Pump could be better. Tap it!"));
    Picture("facilities_guide");
    // Selecting the recommended facility moves the advice on to its second step, from the facility
    // itself to the button.
    Editor().SetSelectedFacilityObject(Editor().floor->FindInstalled(World::pump));
    EXPECT_TRUE(GuideSays("Now tap \"Build up\"."));
    Editor().SelectFacility(FacilityEffect::sound_player);
    EXPECT_TRUE(Until([&] { return !guides.IsRecommended(); }, 10))
        << "the advice ends when the player chooses something else";

    Editor().SetSelectedFacilityObject(nullptr);
    Tap("upFloorButton");
    ASSERT_TRUE(IsFloorShown() && ask());
    EXPECT_TRUE(GuideSays("The shop has something for us: Treasury."));
    WindowManager::ShowFieldMenu();
    EXPECT_TRUE(Until([this] { return !stage->Shows("UIRealTimeTalkBalloon/textLabel"); }, 1))
        << "the guide's balloon closes with the yondel's menu";

    ASSERT_TRUE(OpenExterior());
    // Unlike the guide on the floors, the one in the exterior editor speaks without being tapped.
    EXPECT_TRUE(GuideSays("Our Acorn Cannon could be better. Tap it!"));
    TapPart();
    EXPECT_TRUE(GuideSays("Now tap \"Build up\"."));
    Picture("exterior_guide");
}

TEST_F(FiguresTest, TheGuideRecommendsTheShopIfTheYondelHasNoWeapon)
{
    // WearCannon is not called here, so there is no weapon to build up and the advice turns to
    // buying one.
    EnterField();
    ASSERT_TRUE(OpenExterior());
    EXPECT_TRUE(GuideSays("The shop has something for us: Acorn Cannon."));
}

TEST_F(FiguresTest, TheSalesmanStaysWhileHeHasAnOfferAndATapOnHimOpensIt)
{
    // These are references into the world's pieces, so the offers can be switched between two
    // openings of the editor.
    bool& offersItem = world.Piece<ShopWorld>().offersFlagItem;
    bool& offersLottery = world.Piece<LotteryWorld>().offersFlagGacha;
    EnterField();
    offersItem = offersLottery = true;
    const auto openAnew = [&]() -> ListingShopObjectData& {
        WindowManager::Close({WindowIndex::ShopWindow, WindowIndex::GameMenu});
        Wait(1);
        // This is an EXPECT because ASSERT can't be used in a lambda that returns a value. The
        // salesman is returned by reference, so callers see his later state.
        EXPECT_TRUE(OpenEditor());
        return *Editor().ListingShopObjectInfo;
    };
    ASSERT_TRUE(TapFigure(openAnew()));
    Agree(TextOf("DIC_LOTTERY_MENU_DIALOG")); // the player has no lottery booth

    offersLottery = false;
    ListingShopObjectData& salesman = openAnew();
    ASSERT_TRUE(Until([&] { return salesman.IsSetTypeComplete(); }, 5));
    // An answer that isn't about his offer must not send the salesman away: the tap below still
    // has to find him and open the shop.
    world.area.Send(A2C_response_open_shop{}); // the answer for another shop
    Wait(0.5f);
    ASSERT_TRUE(TapFigure(salesman));
    EXPECT_TRUE(Until([] { return WindowManager::IsActiveWindow(WindowIndex::ShopWindow); }, 5));
    Wait(1);

    offersItem = false;
    openAnew();
    // A missing model alone could mean that it is still loading. Only together with the completed
    // choice does it show that no salesman comes. The reference stems from the earlier opening, so
    // the editor has to keep the same object.
    EXPECT_TRUE(Until([&] { return salesman.IsSetTypeComplete() && !salesman.Model; }, 5));
}

TEST_F(FiguresTest, ASalesmanWithWaresAndALotteryLetsThePlayerChoose)
{
    using enum WindowIndex;
    constexpr std::uint64_t booth = 22'000'590'101;
    world.Piece<World>().Own(World::pump, {{1, 0, 5, 0}});
    // The booth is stored under the serial that Own has just used for the pump. With a booth the
    // lottery can be opened, where the test above got only a dialog.
    world.Piece<Purse>().Put(item_struct{.serial = World::pump, .itemcode = booth, .count = 1});
    world.Piece<ShopWorld>().hasSalesman = true;
    EnterField();
    world.Piece<LotteryWorld>().offersFlagGacha = true;
    // The first pair determines the type of the list, so the second one can be written in plain
    // braces.
    for (const auto& [choice, window] :
        {std::pair("OnClickListingShop", ListingShopWindow), {"OnClickGacha", LotteryWindow}}) {
        ASSERT_TRUE(OpenEditor());
        ASSERT_TRUE(TapFigure(*Editor().ListingShopObjectInfo));
        ASSERT_TRUE(Until([] { return WindowManager::IsActiveWindow(RazuzShopWindow); }, 5));
        Wait(1);
        Picture("shop_salesmans_choice");
        Tap(choice);
        ASSERT_TRUE(Until([window = window] { return WindowManager::IsActiveWindow(window); }, 10)) << choice;
        EXPECT_FALSE(WindowManager::IsActiveWindow(RazuzShopWindow));
        Wait(2);
        Picture(std::string("shop_salesman_") + choice);
        // Both windows have to go, as the next round opens the editor again and expects to meet
        // the salesman there.
        WindowManager::Close({window, GameMenu});
        Wait(1);
    }
}

TEST_F(FiguresTest, ABoughtPartIsPresentedAndCanBePlacedOnTheYondel)
{
    EnterField();
    ASSERT_TRUE(OpenExterior());
    // Copied before the purchase, to prove at the end that placing the part brings the view back
    // to where it was.
    const Vec3 home = Exterior().uiYondel->GroundTargetPositionLerp.End;
    Tap("YondelExteriorEdit/OnClickShop");
    Tap("buyItemButton");
    Tap("OnClickBuyItemButton");
    ASSERT_TRUE(Until([] { return WindowManager::IsActiveWindow(WindowIndex::PurchaseYondelPartsExteriorInfo); }, 10));
    Wait(1);
    Picture("exterior_bought");
    stage->Back();
    TapOver("YondelExteriorEdit/OnClickWarehouse");
    EXPECT_FALSE(WindowManager::GetOpenedInventoryWindow()) << "the part is about to be placed";
    Tap("confirmButton");
    EXPECT_EQ(Exterior().uiYondel->GroundTargetPositionLerp.End, home);
    EXPECT_TRUE(Until([&] { return world.Piece<PartsWorld>().worn.size() == 1; }, 5));
}

TEST_F(FiguresTest, AStoryRewardIsRequestedEvenIfADramaHasOfferedAQuestBefore)
{
    const auto& bounties = Watch<C2A_request_story_quest_bounty>();
    EnterField();
    UIDrama::Play(4601, 0);
    ASSERT_TRUE(Until([] { return UIDrama::Instance && UIDrama::Instance->PlayingCode == 4601; }, 10));
    // Only {0} is replaced, by the code of the quest. The dollar signs separate the arguments of
    // the command.
    RunDramaCommand(*UIDrama::Instance, Format("/open_menu_quest_order$0$0${0}", QuestsWorld::leaves));
    ASSERT_TRUE(Until([&] { return stage->Shows("OnClickReject"); }, 10));
    Tap("OnClickReject");
    Tap("UIDrama/OnClickSkip");
    ASSERT_TRUE(Until([] { return !UIDrama::IsDramaModeAndUIActived(); }, 10));

    ASSERT_TRUE(OpenEditor());
    // The second drama is started from its talk data instead of a tap on a figure. The pointer is
    // dereferenced at once, so the table must have a row for this story.
    Editor().talks->ShowNpcTapEvent(
        *YondelFacilityTalkTableHelper::GetYondelFacilityTalkDataByStoryCode(ChaptersWorld::crossStory), false);
    ASSERT_TRUE(Until([&] { return stage->Shows("UIEventSceneMenu/OnClickSkip"); }, 20));
    Tap("UIEventSceneMenu/OnClickSkip");
    Tap("CommonDialog/foot/buttons/YES");
    EXPECT_TRUE(Until([&] { return !bounties.empty(); }, 20));
}

TEST_F(FiguresTest, BeastsAreStrokedAndGiveNoMorePresentsThanTheDayAllows)
{
    const auto& presents = Watch<C2A_request_beastfloor_get_monster_present>();
    const auto& strokes = Watch<C2A_request_monster_favorability_up>();
    EnterField();
    ASSERT_TRUE(OpenEditor());
    Tap("upFloorButton");
    ASSERT_TRUE(IsFloorShown());
    Tap("beastFloorButton");
    // A reference to the editor's own list, so the size checks below follow each change.
    const auto& beasts = Editor().beasts->Beasts();
    // The last entry is the keeper. Once the keeper's model stands, the test goes on to tap the
    // beasts.
    ASSERT_TRUE(Until([&] { return beasts.size() == 5 && Stands(beasts.back()); }, 20));
    EXPECT_FALSE(beasts.back().CharacterInfo->IsMonster());
    Picture("facilities_beasts");

    ASSERT_TRUE(TapFigure(beasts[0]));
    ASSERT_TRUE(Until([&] { return stage->Shows("descriptionDetailLabel") && strokes.size() == 1; }, 15));
    EXPECT_EQ(presents.at(0).monsterserialcode, beasts[0].CharacterInfo->Serial);
    Picture("facilities_present");
    stage->Back();
    Wait(3);
    // A beast with another base code is stroked next. The stroke is counted, but the number of
    // presents stays at 1, so the limit is not one for each kind.
    const auto other = std::ranges::find_if(beasts, [&](const auto& beast) {
        return beast.CharacterInfo->BaseCharacterCode() != beasts[0].CharacterInfo->BaseCharacterCode();
    });
    ASSERT_TRUE(TapFigure(*other));
    ASSERT_TRUE(Until([&] { return strokes.size() == 2; }, 15));
    EXPECT_EQ(presents.size(), 1u);

    // Menus request all characters again. After that the keeper of the beasts must still react to a tap.
    ItemInventoryModel::Get().RequestItemInventory(ItemInventoryModel::Characters);
    ASSERT_TRUE(Until([] { return !ItemInventoryModel::Get().IsProcessingResponseInventory; }, 5));
    ASSERT_TRUE(TapFigure(beasts.back()));
    HearDrama();

    // Naming a single deleted beast clears the whole list. The button then leads back to floor 2,
    // from which the beast floor was entered.
    Editor().CheckIsBeastDeleted({beasts.front().CharacterInfo->Serial});
    EXPECT_TRUE(beasts.empty());
    Tap("beastFloorButton");
    EXPECT_EQ(Editor().floor->DisplayFloor(), 2u);
}

} // namespace

} // namespace yondel
