/*
 * Plays item notices, gathering points and the rare item store through short scenarios and checks
 * what a player would notice: label texts, visibility, touch and collected items. The two field
 * scenarios run on a `WindowStage`, whose clock advances through `Seconds` and `Frames`, so the
 * order of enqueueing, opening, waiting and closing is itself part of what is tested. The rare
 * item scenario needs no stage; it fills the master tables by hand and runs every case on a fresh
 * model.
 */
#include "items/notices/field_notices.h"

#include "core/names.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "items/notices/get_rare_item_information_model.h"
#include "items/testing/inventory_test.h"

#include "engine/physics/physics.h"

namespace yondel {
namespace {

// Stands in for a window that covers the field: it hides the field menu for as long as it is open.
class FrontWindow : public WindowBase {
    void OnAppear() override { HideWhileOpen({WindowIndex::FieldMenu}); }
};

TEST(FieldNoticesTest, ItemRequestsOfGuildMembersAreShownOnlyWhileNoWindowCoversTheField)
{
    WindowStage stage;
    RegisterFor<FrontWindow>(WindowIndex::TutorialSellGold);
    auto& ticker = stage.Open<UIFieldItemRequestNotification>();
    // An empty list must not wake the ticker, which would otherwise become active with nothing to
    // show.
    ticker.Enqueue({});
    EXPECT_FALSE(ticker.object.Active());
    ticker.Enqueue({"Ada wants ore", "Bob wants wood"});
    // With the default opening delay of 2 seconds, nothing may be visible at 1.5. The window then
    // opens before the first check and stays until 5.5, so the checks at about 2 and 5 seconds
    // find the field covered. The one at 8 is the first to succeed, just before the 8.1 reached
    // below.
    stage.Seconds(1.5f);
    EXPECT_EQ(ticker.transform.LocalScale(), Vec3(0));
    auto& window = stage.Open<FrontWindow>();
    stage.Seconds(4);
    EXPECT_EQ(ticker.transform.LocalScale(), Vec3(0));
    window.Close();
    stage.Seconds(2.6f); // the ticker checks every 3 seconds whether the field is visible
    EXPECT_EQ(stage.Text("notificationLabel"), "Ada wants ore");
    // Adding to a running ticker must append without a restart: Bob's text still comes next and
    // Eve's follows. Each step of 1.1 seconds is slightly longer than the entry duration of 1.
    ticker.Enqueue({"Eve wants gold"});
    stage.Seconds(1.1f);
    EXPECT_EQ(stage.Text("notificationLabel"), "Bob wants wood");
    stage.Seconds(1.1f);
    EXPECT_EQ(stage.Text("notificationLabel"), "Eve wants gold");
    stage.Seconds(1.1f);
    EXPECT_FALSE(ticker.object.Active());
}

TEST(FieldNoticesTest, AGatheringPointDetectsThePlayerUntilItIsRemoved)
{
    WindowStage stage;
    SceneObject &person = stage.scene.Create("person"), &bush = stage.scene.Create("bush");
    auto& box = bush.Add<BoxCollider>();
    // An edge of 2 reaches 1 unit from the centre, so the person starts inside and is outside at x
    // = 1.5.
    box.size = Vec3(2);
    auto& self = person.Add<SelfPlayerFieldData>();
    self.IsEnable = true;
    FieldManager field;
    FieldManager::SetInstance(field);
    field.Self = &self;
    auto& marker = stage.Open<UIFieldMaterialInfo>();
    marker.SetRectInfo(BlockManager::RectInfo{.eventID = 5, .gameObj = &bush, .collider = &box, .isActive = true});
    stage.Frames(2);
    EXPECT_TRUE(marker.IsTouching());
    person.transform.SetPosition({1.5f, 0, 0});
    stage.Frames();
    EXPECT_FALSE(marker.IsTouching());
    // The event alone must hide the marker, although its rect info is still set and active.
    field.NotifyFieldUIEvent(EventActionName::Delete, {});
    EXPECT_FALSE(marker.object.Active());
}

TEST(FieldNoticesTest, RemembersNewRareItemsUntilThePlayerLooksAtThem)
{
    using Judge = GetRareItemInformationData::eJudgeType;
    TestMaster master;
    const auto item = [](std::uint64_t code, std::uint32_t rarity) {
        return masterdata::Entry<std::uint64_t, StackItem>{code, {.id = code, .rarity = rarity}};
    };
    const std::uint64_t common = 2'000'000'001, wanted = common + 1, rare = common + 2, unwanted = common + 3;
    // Rarity 3 is refused and 4 accepted, which pins the minimum at 4. The wanted item (1) and the
    // unwanted one (5) lie on the wrong side of it, so only their judge rows can explain the
    // result.
    master.Set(&YondelDatabase::StackedItemTable, {item(common, 3), item(wanted, 1), item(rare, 4), item(unwanted, 5)});
    master.Set(&YondelDatabasePartial::GetRareItemInformationTable,
        {{static_cast<std::uint32_t>(Judge::positive), wanted},
            {static_cast<std::uint32_t>(Judge::negative), unwanted}});
    for (const auto& [code, isCollected] : std::initializer_list<std::pair<std::uint64_t, bool>>{
             {common, false}, {wanted, true}, {rare, true}, {unwanted, false}, {common + 9, false}}) {
        GetRareItemInformationModel model;
        model.AddItem(code, 2);
        EXPECT_EQ(model.IsGotRareItem(), isCollected) << code;
        // Also called after refused items, where the list is empty and the call has to do nothing.
        model.CallGetRareItemWindow();
        EXPECT_FALSE(model.IsGotRareItem());
    }
}

} // namespace
} // namespace yondel
