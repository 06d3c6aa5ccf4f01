/*
 * Replays tutorials and edits the player's flags for developers. A tutorial button ends in Replay,
 * either directly or through ReplayWith, which grants items first and goes on from the grant's
 * callback. The field menu tutorial also waits for a flag update before that. The flag monitor
 * works by messages: a click clears the table and requests a category, Refresh fills the table
 * from the answer, and the category label then names the target for writing a flag.
 */
#include "tools/debug/pages/flag_pages.h"

#include "core/settings/game_settings_helper.h"
#include "menus/tutorials/tutorial_manager.h"
#include "player/user_flag_keys.h"
#include "player/user_flag_model.h"
#include "protocol/field.h"
#include "tools/debug/item_grants.h"
#include "tools/debug_manager.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/widgets.h"

namespace yondel {

// Sets the tutorial's flag to 0 before StartMenuTutorial, so that the start finds it unset even if
// the player has already seen the tutorial. Without a TutorialManager nothing is changed and the
// window stays open.
void UIDebugTutorial::Replay(std::string_view tutorialKey, bool inCharacterMenu)
{
    const auto& tutorials = TutorialManager::GetInstance();
    if (!tutorials) return;
    if (inCharacterMenu) tutorials->TutorialCharacterMenuPopup = true;
    UserFlagModel::GetInstance().Set(UserFlagKey::CategoryTutorial, tutorialKey, 0);
    tutorials->StartMenuTutorial(tutorialKey);
    CloseWindow();
}

// The tutorial starts from the grant's callback, so the items come first. The callback keeps
// tutorialKey as a view, so the text behind it must outlive the request; the callers here pass
// UserFlagKey constants.
void UIDebugTutorial::ReplayWith(const Items& items, std::string_view tutorialKey, bool inCharacterMenu)
{
    ItemGrants grants;
    // A negative count becomes 0 before the cast to an unsigned type. Without that, -1 would turn
    // into 18446744073709551615.
    for (const ItemCount& item : items)
        grants.emplace_back(std::uint64_t{item.ItemCode}, static_cast<std::uint64_t>(std::max<int>(item.count, 0)));
    GrantItems(grants,
        WhileAlive(*this, [this, tutorialKey, inCharacterMenu](std::size_t) { Replay(tutorialKey, inCharacterMenu); }));
}

/// The tutorial needs the menu's button, so that is shown first.
void UIDebugTutorial::StartFieldMenuTutorial()
{
    UserFlagModel& flags = UserFlagModel::GetInstance();
    // The exchange sets the flag and tells whether it was already set, so a second click while
    // waiting adds no second listener. The flag goes up before the request, so an immediate update
    // is not missed.
    if (!std::exchange(awaitsMenuFlags, true)) {
        Hear(flags.OnUpdateFlags, [this] {
            if (std::exchange(awaitsMenuFlags, false))
                ReplayWith(menuTutorialItems, UserFlagKey::IndexTutorialMenuCharaFirst, true);
        });
    }
    flags.Set(UserFlagKey::CategoryMenuItem, UserFlagKey::IndexMenuItemFieldMenuButton, 1);
    flags.Request(UserFlagKey::CategoryMenuItem);
}

void UIDebugTutorial::StartFormationMenuTutorial() { Replay(UserFlagKey::IndexTutorialMenuCharaFormation, true); }
void UIDebugTutorial::StartEvolutionMenuTutorial()
{
    ReplayWith(evolutionTutorialItems, UserFlagKey::IndexTutorialMenuCharaEvolution, true);
}
void UIDebugTutorial::StartYondelFacilityTutorial() { Replay(UserFlagKey::IndexTutorialYondelFacility); }
void UIDebugTutorial::StartYondelExterirorTutorial() { Replay(UserFlagKey::IndexTutorialYondelExterior); }
void UIDebugTutorial::StartAutoQuestTutorial() { Replay(UserFlagKey::IndexTutorialQuestAuto); }
void UIDebugTutorial::StartWarpPointTutorial() { Replay(UserFlagKey::IndexTutorialWarpPoint); }
void UIDebugTutorial::StartKibidangoTutorial()
{
    ReplayWith(kibidangoTutorialItems, UserFlagKey::IndexTutorialKibidango);
}
void UIDebugTutorial::StartSellGoldTutorial() { ReplayWith(sellGoldTutorialItems, UserFlagKey::IndexTutorialSellGold); }
void UIDebugTutorial::StartShopTutorial() { Replay(UserFlagKey::IndexTutorialShop); }
void UIDebugTutorial::StartYondelFacilityLevelUpTutorial() { Replay(UserFlagKey::IndexTutorialYondelFacilityLevelUp); }
void UIDebugTutorial::StartGuildTutorial() { Replay(UserFlagKey::IndexTutorialGuild); }
void UIDebugTutorial::StartStaminaEmptyTutorial() { Replay(UserFlagKey::IndexTutorialStaminaEmpty); }
void UIDebugTutorial::StartMapTutorial() { Replay(UserFlagKey::IndexTutorialMap); }
void UIDebugTutorial::StartLotterySettingTutorial() { Replay(UserFlagKey::IndexTotorialLotterySetting); }

namespace {

/// While the flag is set, the adventure guide is hidden. Only this device's copy changes: the server keeps its own
/// value.
void SetAdventrueGuideFlag(bool active)
{
    constexpr auto key = UserFlagKey::IndexMenuAdventureGuide;
    // The key's text holds two numbers: part 0 is passed as the index and part 1 as the bit. The
    // set bit means hidden, so active is inverted: AdventureGuideOn passes true and the bit is
    // written as false.
    UserFlagModel::GetCategory(UserFlagKey::CategoryMenuItem)
        .UpdateBit(GameSettingRows::Read_Num<std::uint64_t>(key, 0, "0"),
            GameSettingRows::Read_Num<std::uint32_t>(key, 1, "0"), !active);
}

} // namespace

void UIDebugTutorial::AdventureGuideOn() { SetAdventrueGuideFlag(true); }
void UIDebugTutorial::AdventureGuideOff() { SetAdventrueGuideFlag(false); }

void UIDebugUserFlagMonitorCell::Setup(const std::pair<const std::uint64_t, std::int64_t>& flag)
{
    indexLabel->SetText(std::to_string(flag.first));
    valueLabel->SetText(std::to_string(flag.second));
}

namespace {

constexpr auto defaultCategoryName = "---------";

/// The name of the last category with this number.
std::string CategoryName(std::uint64_t number)
{
    using Key = UserFlagKey;
    static constexpr std::pair<const char*, std::string_view> categories[] = {{"CategorySnario", Key::CategorySnario},
        {"CategoryTutorial", Key::CategoryTutorial}, {"CategoryWarpPoint", Key::CategoryWarpPoint},
        {"CategoryHonorTitle", Key::CategoryHonorTitle}, {"CategoryMenuMode", Key::CategoryMenuMode},
        {"CategoryMenuItem", Key::CategoryMenuItem}, {"CategoryGameSetting", Key::CategoryGameSetting},
        {"CategoryDuelPartsSet", Key::CategoryDuelPartsSet}, {"CategoryClientSetting", Key::CategoryClientSetting},
        {"CategoryQuestClear", Key::CategoryQuestClear}, {"CategoryPremiumCostume", Key::CategoryPremiumCostume},
        {"CategoryPerPlayerEventEndTime", Key::CategoryPerPlayerEventEndTime},
        {"CategoryWeeklyMissionCount", Key::CategoryWeeklyMissionCount},
        {"CategoryCumulativeItem", Key::CategoryCumulativeItem}, {"CategoryAvatarItem", Key::CategoryAvatarItem},
        {"CategoryStoryClear", Key::CategoryStoryClear}, {"CategorySyncStory", Key::CategorySyncStory},
        {"CategoryYondelCover", Key::CategoryYondelCover},
        {"CategoryAdventurerGuideReward", Key::CategoryAdventurerGuideReward},
        {"CategoryAdventurerGuideLooked", Key::CategoryAdventurerGuideLooked},
        {"CategoryWeeklyBoss", Key::CategoryWeeklyBoss}, {"CategoryMapSwitch", Key::CategoryMapSwitch},
        {"StoryProgressCategory", Key::StoryProgressCategory}};
    std::string name = defaultCategoryName;
    // There is no break, so when two keys give the same number, the later row wins. A number
    // without a row keeps the dashes.
    for (const auto& [constant, key] : categories)
        if (UserFlagModel::KeyToCategory(key) == number) name = constant;
    return name;
}

} // namespace

void UIDebugUserFlagMonitor::OnAppear() { Hear<&UIDebugUserFlagMonitor::Refresh>(); }

void UIDebugUserFlagMonitor::OnClickFilterByCategory()
{
    // Text that isn't a number counts as 0, which means no category: the table is emptied and
    // nothing is requested.
    filteringCategory = Parse<std::uint64_t>(categoryNumberInput->Value()).value_or(0);
    // Refresh merges into flags, so the rows of the former category must go first or they would
    // show among the new ones.
    flags.clear();
    cells.Clear();
    categoryNameLabel->SetText(defaultCategoryName);
    // Until the answer arrives this label holds dashes, which OnClickFlagUpdate can't parse, so it
    // refuses to write a flag to a category that isn't on display.
    categoryNumberLabel->SetText(defaultCategoryName);
    if (filteringCategory != 0) UserFlagModel::GetInstance().Request(filteringCategory);
}

void UIDebugUserFlagMonitor::Refresh(const A2C_request_flag& message)
{
    // Drops answers for other categories. If the user goes from category 3 to 5, a late answer for
    // 3 fails this test.
    if (filteringCategory == 0 || message.flagcategory != filteringCategory) return;
    for (const flag_struct& flag : message.flags) flags[flag.index] = flag.value;
    categoryNameLabel->SetText(CategoryName(filteringCategory));
    categoryNumberLabel->SetText(std::to_string(filteringCategory));
    cells.Refill(flagTable, userFlagMonitorCell, flags, &UIDebugUserFlagMonitorCell::Setup);
}

void UIDebugUserFlagMonitor::OnClickFlagUpdate()
{
    const auto category = Parse<std::uint64_t>(categoryNumberLabel->Text()).value_or(0);
    if (category == 0)
        return CommonDialogManager::Open_Ok(
            "Categoryに値が入っていません\n(表示を先に押してフラグ一覧を更新してください)");
    // An index or value that isn't a number becomes 0, so category 5 with two unreadable inputs
    // gives "flag set 5 0 0". The dialog shows the command before it is sent.
    const std::string command =
        Format("flag set {0} {1} {2}", category, Parse<std::uint64_t>(indexNumberInput->Value()).value_or(0),
            Parse<std::int64_t>(valueNumberInput->Value()).value_or(0));
    CommonDialogManager::Open_OkCancel(
        command + "\n を実行します\n(カテゴリ番号のみ入力中ではなく表示中の値を参照するので注意)", [command] {
            DebugManager::SendDebugCommand(command, [] {
                CommonDialogManager::Open_Ok(
                    "フラグを更新しました\n内容が更新されない場合は表示ボタンを押してください");
            });
        });
}

} // namespace yondel
