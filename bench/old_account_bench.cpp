// How long the client's frames last for a player who has collected things for years. Opens each window that lists them,
// turns to each of its tabs, sorts each list in every order and scrolls through it; then items arrive, alone and many
// at once. Prints the processor time of the slowest frame of each, in milliseconds. At 30 frames a second it may
// last 33.
//   build/client/old_account_bench [NAME...]    only these windows
#include "boot/show_inventory.h"
#include "characters/menu/character_window.h"
#include "core/settings/game_config.h"
#include "grown_master_data.h"
#include "items/anima_accessories/accessories/ui_accessory_composition_window.h"
#include "items/anima_accessories/accessories/ui_accessory_enhance_window.h"
#include "items/anima_accessories/accessories/ui_accessory_select_list_window.h"
#include "items/anima_accessories/anima/ui_anima_synthesis_window.h"
#include "items/auto_sell/ui_auto_sell_setting_window.h"
#include "items/inventory/item_inventory_model.h"
#include "items/smithing/forge/equip_smithing_model.h"
#include "items/smithing/forge/material_windows.h"
#include "items/smithing/recycling/ui_recycle_monster_window.h"
#include "items/smithing/synthesis/synthesis_model.h"
#include "items/spending/ui_sell_gold_item_window.h"
#include "masterdata/builder.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/shop_table_helper.h"
#include "menus/game_menu/ui_game_menu.h"
#include "menus/presents/ui_present_box_window.h"
#include "protocol/items.h"
#include "protocol/social.h"
#include "resources/bundles/content_packer.h"
#include "shop/lottery/ui_lottery_info_dialog.h"
#include "shop/lottery/ui_lottery_window.h"
#include "shop/ui_shop_window.h"
#include "social/guild/support/ui_guild_item_support_window.h"
#include "testworld/clock.h"
#include "testworld/items/anima_accessories_world.h"
#include "testworld/items/equipment_world.h"
#include "testworld/items/smithing_world.h"
#include "testworld/menus/rewards_world.h"
#include "testworld/shop/lottery_world.h"
#include "testworld/shop/shop_world.h"
#include "testworld/traveller.h"
#include "timed.h"
#include "ui/widgets.h"
#include "yondel/parts/synthesis/ui_yondel_parts_synthesis_window.h"

#include <cstdio>

namespace yondel {
namespace {

constexpr std::uint32_t parts = 800, accessories = 1'000, letters = 1'000;

// Plays the part of the old player. Play sets up the account and passes each chosen window to Try,
// which wraps its steps in During. During names the current action in `now`, and OnFrame charges
// every frame to that action, so the steps themselves need no clock.
class OldAccount : public Timed<Traveller> {
public:
    void Play(const std::vector<std::string>& names)
    {
        // The grown tables have to be published before EnterField, so that the client enters with
        // them. `master` refers into `files`, so assigning to it changes what PackContent gets.
        ContentFiles files = world.Content("PRESENT_REQUEST_LIST_COUNT", "100");
        std::string& master = files["Masters/YondelData.bytes"];
        master = Grown(master);
        world.content.Publish(PackContent(files));
        EnterField();
        Wait(3);
        Collect();
        // The columns follow the order of Action, with the count of objects added at the end.
        std::printf("%-24s %9s %9s %9s %9s %9s %11s %9s\n", "", "opening", "tabs", "sorting", "scrolling", "an item",
            "1,000 items", "objects");
        for (const Window& window : windows)
            if (names.empty() || std::ranges::count(names, window.name) > 0) Try(window);
    }

private:
    // `open` is a plain function pointer, so the lambdas in the table cannot capture anything.
    struct Window {
        const char* name;
        void (*open)();
    };
    static const std::vector<Window> windows;
    // The values index `slowest`, and their order is that of the printed columns. ActionCount has
    // to stay last, as it gives the size of the array.
    enum Action { Opening, Turning, Sorting, Scrolling, AnItem, ManyItems, ActionCount };

    // The base class demands a body, but main calls Play directly.
    void TestBody() override {}

    /// Fifty times as many rows, and lotteries with hundreds of prizes.
    static std::string Grown(const std::string& master)
    {
        const masterdata::GrownMasterData grown(masterdata::ReadFile<YondelDatabase>(master), 50);
        const auto whole = masterdata::ReadFile<YondelDatabase>(grown.File());
        // Takes up to 400 heroes, then fills up with stacked items to at most 600 prizes. Every
        // lottery pool gets this same list in place of its own few.
        std::vector<LotteryItemData> prizes;
        for (const auto& [code, hero] : whole->CharacterTable)
            if (prizes.size() < 400) prizes.push_back({.itemCode = code, .itemCount = 1, .requiredYondelLevel = 1});
        for (const auto& [code, item] : whole->StackedItemTable)
            if (prizes.size() < 600) prizes.push_back({.itemCode = code, .itemCount = 1, .requiredYondelLevel = 1});
        std::vector<Entry<std::uint32_t, List<LotteryItemData>>> pools;
        // The list is made from a pointer and a size, so `prizes` must neither grow nor go away
        // from here until WriteFile is done.
        for (const auto& [code, few] : whole->LotteryItemTable) pools.push_back({code, {prizes.data(), prizes.size()}});
        // Only the lottery items are replaced in this copy; the other tables are those of `whole`.
        YondelDatabase database = *whole;
        masterdata::MasterBuilder builder;
        database.LotteryItemTable = builder.Entries(std::span(std::as_const(pools)));
        return masterdata::WriteFile(database);
    }

    // Keeps the maximum: frames of 12, 41 and 9 ms leave 41. A single long frame is what the
    // player notices, and an average would hide it.
    void OnFrame(double milliseconds) override { slowest[now] = std::max(slowest[now], milliseconds); }
    /// The player gets some of everything that there is.
    void Collect()
    {
        Purse& purse = world.Piece<Purse>();
        std::uint32_t number = 0;
        const auto give = [&](std::uint64_t code) {
            // Amounts lie between 1 and 900 and differ from item to item: the first is 38, the
            // 25th 26. What the purse holds already keeps its amount.
            if (purse.Count(code) == 0) purse.Set(code, 1 + ++number * 37 % 900);
        };
        for (const auto& [code, item] : Master().StackedItemTable) give(code);
        for (const auto& [code, item] : Master().ItemTable) give(code);
        // Several characters can share a base character. The set lets each base through once, up
        // to 600 of them.
        std::set<std::uint64_t> heroes;
        for (const auto& [code, hero] : Master().CharacterTable)
            if (heroes.size() < 600 && heroes.insert(hero.baseCharacterCode).second)
                give(DataUtility::TokenToCode(enum_item_code_token::anima) + hero.baseCharacterCode);
        // Goes through the table again and again until there are 800 parts: with 300 rows, the
        // third pass stops giving after 200. The table must have rows, or the outer loop would not
        // end.
        for (std::uint32_t i = 0; i < parts;)
            for (const auto& [code, part] : Master().YondelPartsTable)
                if (i++ < parts) purse.Put(yondel_parts_struct{.serial = purse.NewSerial(), .code = code});
        // Works like the loop for the parts. `i` has already been raised when the fields are
        // filled, so the first accessory has 100 experience and both effects at 2. The different
        // cycles of 7, 9 and 5 give the sort orders something to do.
        for (std::uint32_t i = 0; i < accessories;)
            for (const auto& [code, ring] : Master().PartialData->AccessoryEquipmentTable)
                if (i++ < accessories)
                    purse.Put(accessory_item_struct{.inventoryslotid = purse.NewSerial(),
                        .itemcode = code,
                        .experience = i % 7 * 100,
                        .geted_at = Now() - i * 1000,
                        .effects = {{5702, float(1 + i % 9)}, {5703, float(1 + i % 5)}}});
        auto& presents = world.Piece<RewardsWorld>();
        // Six kinds of items in turn, in amounts from 1 to 20.
        for (std::uint32_t i = 0; i < letters; ++i)
            presents.PutPresent("For a season of the tower.", RewardsWorld::leaf + i % 6, 1 + i % 20);
        world.Ignore<C2A_request_mail_get_list>();
        // Letters are made up when the client asks for a range, whose end is exclusive and cut off
        // at 1,000. A request for 990 to 1,010 gets ten letters, with ids 991 to 1,000. Higher ids
        // are older, and every third letter has the type `sender`.
        world.area.On<C2A_request_mail_get_list>([this](const C2A_request_mail_get_list& request) {
            A2C_response_mail_get_list reply{request.begin, request.end};
            for (std::uint32_t id = request.begin; id < std::min(request.end, letters); ++id)
                reply.data.push_back({.mailid = id + 1,
                    .from = {.accountid = 500 + id % 50, .name = "Corin"},
                    .title = "A letter",
                    .time = Now() - id * 60'000,
                    .mailtype =
                        std::uint32_t(id % 3 ? enum_mail_reference_type::receiver : enum_mail_reference_type::sender),
                    .text = "See you at the coast!"});
            world.area.Send(reply);
        });
        // Gives the client a second of frames to take in the purse before its own model is counted
        // below.
        During(Opening, [this] { Wait(1); });
        const ItemInventoryModel& owned = ItemInventoryModel::Get();
        std::printf("%zu items, %zu kinds of equipment, %zu accessories, %zu parts, %zu kinds of anima: %.1f ms\n",
            owned.StackItemInventoryInfoDic().size(), owned.EquipmentInventoryInfoDic().size(),
            owned.AccessoryInventoryDic().size(), owned.YondelPartsInventoryDic().size(),
            owned.AnimaInventoryDic().size(), slowest[Opening]);
    }

    // Measures one window: opens it, sorts and scrolls what it shows, repeats that for each tab,
    // sends changed items, prints a line and closes everything again for the next one.
    void Try(const Window& window)
    {
        slowest = {};
        // Remembers what was open before, so that only windows which this entry brings up are
        // worked on, be it one or several.
        const Windows before = Open();
        During(Opening, [&] {
            window.open();
            Wait(2);
        });
        Picture(window.name);
        // Held as Refs, since a window can disappear during the steps below; each use tests them
        // first.
        std::vector<Ref<WindowBase>> opened;
        for (const WindowIndex index : Open())
            if (!before.contains(index)) opened.emplace_back(WindowManager::GetWindow(index));
        const auto sortAndScroll = [&] {
            During(Sorting, [&] { ForEach<UIPopupList>(opened, &OldAccount::TryOrders); });
            During(Scrolling, [&] { ForEach<UIScrollView>(opened, &OldAccount::Scroll); });
        };
        // Once for the tab that shows at first, then again after each turn.
        sortAndScroll();
        ForEach<UIToggle>(opened, [&](OldAccount&, const Ref<UIToggle>& tab) {
            // Toggles without a group are single switches, not tabs that exclude each other.
            if (tab->group == 0) return;
            During(Turning, [&] {
                tab->SetValue(true);
                Wait(0.3f);
            });
            sortAndScroll();
        });
        for (const auto& [action, count] : {std::pair(AnItem, 1u), {ManyItems, 1000u}}) {
            During(action, [&] {
                // All the updates are sent before the next frame runs, so the client meets the
                // 1,000 as one burst.
                for (std::uint32_t i = 0; i < count; ++i) Change(i);
                Wait(0.3f);
            });
        }
        std::printf("%-24s", window.name);
        for (const double milliseconds : slowest) std::printf(" %9.1f", milliseconds);
        std::size_t objects = 0;
        for (const auto& one : opened)
            if (one) objects += ObjectsBelow(one->transform);
        std::printf(" %9zu\n", objects);
        // A finished line is visible at once, even if a later window ends the program.
        std::fflush(stdout);
        CloseAll();
    }
    // Charges the frames that run within `play` to `action`, then goes back to the action before,
    // so calls may be nested.
    void During(Action action, const std::function<void()>& play)
    {
        const Action before = std::exchange(now, action);
        Guard("the benchmark", play);
        now = before;
    }
    /// Calls `use` with each component of this class that the player sees in the windows.
    template <class T, class Use> void ForEach(const std::vector<Ref<WindowBase>>& windows, Use use)
    {
        // Collected in full before the first use, because sorting or turning a tab can create and
        // destroy components. That is also why each is tested again when its turn comes.
        // std::invoke takes member functions such as Scroll as well as lambdas with an OldAccount&
        // in front.
        std::vector<Ref<T>> seen;
        for (const auto& window : windows)
            if (window)
                for (T* component : window->object.Below<T>()) seen.emplace_back(component);
        for (const auto& component : seen)
            if (component && component->ActiveAndEnabled()) std::invoke(use, *this, component);
    }
    void TryOrders(const Ref<UIPopupList>& orders)
    {
        // Walks through a copy of the names: choosing an order may rebuild the list or remove it,
        // which would break a loop over the original.
        for (const std::string& order : std::vector<std::string>(orders->items)) {
            if (orders) orders->SetValue(order);
            Wait(0.1f);
        }
    }
    void Scroll(const Ref<UIScrollView>& list)
    {
        // A list that fits its view runs no frames, so a window with only such lists adds nothing
        // to its scrolling time.
        if (!list->Overflows()) return;
        // Thirty steps of 90 make 2,700 units in one second of game time, only in the directions
        // in which the list can move.
        for (int i = 0; i < 30 && list; ++i) {
            list->MoveRelative({list->CanMoveHorizontally() ? -90 : 0, list->CanMoveVertically() ? 90 : 0});
            Frame(1.0f / 30);
        }
        // Unlike the small steps above, a jump can change all visible rows within a single frame.
        for (const float place : {0.3f, 0.9f, 0.5f, 1.0f}) {
            if (list) list->SetDragAmount(place, place, true);
            Frame(1.0f / 30);
        }
    }

    // Counts the root too: a root with two childless children gives 3.
    static std::size_t ObjectsBelow(const Transform& root)
    {
        std::size_t count = 1;
        for (const Transform* child : root.Children()) count += ObjectsBelow(*child);
        return count;
    }

    /// One of the player's things of each kind has changed.
    void Change(std::uint32_t number)
    {
        const inventory_struct& owned = world.Piece<Purse>().Owned();
        // Makes a container of the same type with a single element. The factor 31 spreads the
        // picks: of 800 parts, change 2 takes number 62 and change 30 number 130. The container
        // must not be empty, which Collect has seen to.
        const auto one = [number](const auto& things) {
            return std::remove_cvref_t<decltype(things)>{things[number * 31 % things.size()]};
        };
        // Starts as a copy of everything owned; the lists are then cut down to one element each.
        // The flag names the kinds that this update carries, and the characters are emptied
        // because they are not among them.
        A2C_update_inventory update{owned};
        update.changeitems.flag = ItemInventoryModel::Stacked | ItemInventoryModel::YondelParts |
                                  ItemInventoryModel::Accessories | ItemInventoryModel::Others;
        update.changeitems.character = {};
        update.changeitems.stackitem.stackitems = one(owned.stackitem.stackitems);
        update.changeitems.yondelparts.parts = one(owned.yondelparts.parts);
        update.changeitems.accessory.accessories = one(owned.accessory.accessories);
        update.changeitems.another.items = one(owned.another.items);
        world.area.Send(update);
    }

    void CloseAll()
    {
        // Ten rounds, since closing one window can bring up a dialog or another window. There is
        // no early exit, so this takes five seconds of game time.
        for (int tries = 0; tries < 10; ++tries) {
            CommunicationWaiting::ForceClose();
            if (!Dialog().empty()) CommonDialogManager::ForceClose();
            const Windows open = Open();
            for (const WindowIndex index : open)
                if (index != WindowIndex::FieldMenu) WindowManager::Close(index);
            Wait(0.5f);
        }
    }

    std::array<double, ActionCount> slowest{}; // the longest frame during each action, in milliseconds
    // Frames outside of During count as Opening, the value that this starts with. Those of
    // CloseAll come after the line is printed, and the next Try clears them.
    Action now = Opening;
};

using Tab = InventoryTabs::InventoryTabType;

// The mode is a game setting that outlasts the window, so each entry states it instead of relying
// on the one before.
void OpenInventory(Tab tab, bool isAdvanced)
{
    Config::GetGameConfig().IsShowInventoryAdvancedMode = isAdvanced;
    ShowInventory({.category = InventoryTabs::CategoryOf(tab), .type = tab});
}
// Looked up when a window is opened, by which time the inventory has been filled; the table of
// windows itself is built before main.
Shared<AccessoryInventoryInfo> Ring()
{
    return ItemInventoryModel::Get().AccessoryInventoryDic().Find(SampleAnima::emberRing);
}
IYondelItemData Item(std::uint64_t code) { return ItemTableHelper::GetItemData(code, true); }

// Played in this order. The names are what the command line is compared with, in full, and fit the
// first column of 24 letters. "inventory_after_login" calls the model directly instead of opening
// a window, so mainly its opening and item columns matter.
const std::vector<OldAccount::Window> OldAccount::windows = {
    {"inventory_list", [] { OpenInventory(Tab::Equipment, false); }},
    {"inventory_grid", [] { OpenInventory(Tab::Equipment, true); }},
    {"warehouse_list", [] { OpenInventory(Tab::YondelParts, false); }},
    {"warehouse_grid", [] { OpenInventory(Tab::YondelParts, true); }},
    {"sale", [] { UISellGoldItemWindow::OpenSellGoldItemWindow(100); }},
    {"auto_sale", [] { WindowManager::CreateAndOpen<UIAutoSellSettingWindow>(); }},
    {"accessory_enhancement", [] { UIAccessoryEnhanceWindow::Create(Ring(), {}); }},
    {"accessory_composition", [] { UIAccessoryCompositionWindow::Create(Ring(), {}); }},
    {"accessories_to_wear",
        [] {
            WindowManager::CreateAndOpen<UIAccessorySelectListWindow>(
                [](auto& window) { window.Setup(true, [](std::uint32_t) {}); });
        }},
    {"item_synthesis", [] { SynthesisModel::Get().OpenSynthesisWindow(Item(SampleSmithing::riverSand), {}, {}); }},
    {"equipment_synthesis", [] { SynthesisModel::Get().OpenSynthesisWindow(Item(SampleEquipment::tideRing), {}, {}); }},
    {"anima_synthesis",
        [] { WindowManager::CreateAndOpen<&UIAnimaSynthesisWindow::Setup>(0u, WindowIndex::YondelFacilityEdit); }},
    {"smithing_by_material",
        [] {
            EquipSmithingModel::Get().OpenEquipSmithingWindowFromMaterialDetail(
                *ItemTableHelper::GetStackItem(SampleSmithing::tin));
        }},
    {"smithing_materials",
        [] {
            const auto type = ItemTableHelper::GetStackItem(SampleSmithing::tin)->materialType;
            WindowManager::CreateAndOpen<&UIEquipSmithingSelectMaterialWindow::Setup>(
                EquipSmithingMaterialInfo(type, 99), UIEquipSmithingSelectMaterialWindow::OnPicked());
        }},
    {"monster_recycling", [] { WindowManager::CreateAndOpen<UIRecycleMonsterWindow>(); }},
    {"inventory_after_login", [] { ItemInventoryModel::Get().InitializeData(); }},
    {"parts_synthesis", [] { WindowManager::CreateAndOpen<&UIYondelPartsSynthesisWindow::Setup>(); }},
    {"hero_equipment",
        [] {
            WindowManager::ShowCharacterWindow(
                [](WindowBase& window) { dynamic_cast<CharacterWindow&>(window).ToggleToEquipmentInfoTab(false); });
        }},
    {"hero_level_up",
        [] {
            WindowManager::ShowCharacterWindow(
                [](WindowBase& window) { dynamic_cast<CharacterWindow&>(window).ToggleToLevelUpTab(false); });
        }},
    {"heroes", [] { UIGameMenu::Show([](UIGameMenu& menu) { menu.OpenCharacterWindow(); }); }},
    {"yondel_exterior", [] { UIGameMenu::Show([](UIGameMenu& menu) { menu.OpenExterior(); }); }},
    {"yondel_interior", [] { UIGameMenu::Show([](UIGameMenu& menu) { menu.OpenInterior(); }); }},
    {"shop", [] { UIShopWindow::OpenShopWindow(ShopWorld::menuShop, 0); }},
    {"lotteries", [] { UILotteryWindow::OpenYondelLotteryWindow(); }},
    {"prizes",
        [] {
            WindowManager::CreateAndOpen<UILotteryInfoDialog>([](UILotteryInfoDialog& dialog) {
                dialog.SetUp(*LotteryTableHelper::GetLotteryData(LotteryWorld::oneHero), nullptr);
            });
        }},
    {"guild_requests", [] { WindowManager::CreateAndOpen<&UIGuildItemSupportWindow::Setup>(); }},
    {"mail", [] { WindowManager::CreateAndOpen(WindowIndex::MailMainWindow); }},
    {"presents", [] { WindowManager::CreateAndOpen<&UIPresentBoxWindow::SetUp>(); }},
};

} // namespace
} // namespace yondel

// The range leaves out the program's own name. Without arguments it is empty, which Play takes as
// all windows.
int main(int count, char** words) { yondel::OldAccount().Play({words + 1, words + count}); }
