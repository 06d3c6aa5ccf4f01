/*
 * Shows progress on a button of an event's pages and leads from it to the shop, quests, story,
 * drama or another target. Setup stores the event's code and fills the label. A tap checks that
 * the pages are ready, closes them unless they must stay, and opens the target for the button's
 * type. If the button is set to return, the targets that accept a way back get an action that
 * reopens the event's pages.
 */
#include "menus/widgets/ui_event_info_button.h"

#include "core/platform/ui_web_view.h"
#include "masterdata/helpers/character_table_helper.h"
#include "menus/campaigns/ui_event_info_window.h"
#include "menus/game_menu/facility_windows.h"
#include "menus/web_windows.h"
#include "modes/raids/ui_raid_boss_list_menu.h"
#include "shop/lottery/ui_lottery_window.h"
#include "shop/ui_shop_window.h"
#include "story/chapters/story_model.h"
#include "story/chapters/ui_story_window.h"
#include "story/quests/list/ui_quest_window.h"
#include "story/quests/quest_model.h"
#include "story/ui_drama.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/yondel_facility_install_model.h"

#include "engine/numbers.h"

namespace yondel {
namespace {

// The button's parameters are texts; one that can't be read as a T throws instead of opening a
// wrong target.
template <class T> T Number(const std::string& text)
{
    if (const auto number = Parse<T>(text)) return *number;
    throw Error(ErrorKind::Format, "the button of an event's page has \"" + text + "\" for a number");
}

Row<CharacterData> CharacterOf(const std::string& code)
{
    return CharacterTableHelper::GetBaseCharacterData(Number<std::uint64_t>(code));
}

// Shows the wanted content first and then stores `back` in the window; it is empty if the button
// isn't set to return.
template <auto Show> void OpenAndReturn(std::function<void()> back)
{
    using Window = methods::ClassOf<Show>;
    WindowManager::CreateAndOpen<Window>([back = std::move(back)](Window& window) {
        (window.*Show)();
        window.SetWayBack(back);
    });
}

} // namespace

UIEventInfoButton::UIEventInfoButton() = default;

// Replaces an id by the check ids of its rows, or keeps it if it has none. With rows 7 to 70 and 7
// to 71, the ids 7 and 9 become 70, 71 and 9.
std::vector<std::uint64_t> UIEventInfoButton::ExpandCheckIds(const std::vector<std::uint64_t>& ids)
{
    std::vector<std::uint64_t> all;
    for (const std::uint64_t id : ids) {
        const std::size_t before = all.size();
        for (const EventInfoCheckIdsTableData& row : Master().PartialData->EventInfoCheckIdsTable)
            if (row.id == id) all.push_back(row.checkId);
        if (all.size() == before) all.push_back(id);
    }
    return all;
}

void UIEventInfoButton::Setup(std::uint32_t code)
{
    eventCode = code;
    if (!labelCount) return;
    if ((buttonType != EventQuest && buttonType != Story) || checkIds.empty()) return labelCount->SetText("");
    const auto checkIdsList = ExpandCheckIds(checkIds);
    SetTextKey(labelCount, "DIC_CMN_FRACTION_FORMAT5", CountCleared(checkIdsList), checkIdsList.size());
}

std::int64_t UIEventInfoButton::CountCleared(const std::vector<std::uint64_t>& ids) const
{
    // A story counts the cleared chapters of its character, so the ids only supply the total in
    // Setup: 3 chapters and 5 ids show 3 of 5.
    if (buttonType == Story)
        return StoryModel::Get().CountClearedChapters(OrEmpty(CharacterOf(param1)).baseCharacterCode);
    return std::ranges::count_if(
        ids, [](std::uint64_t id) { return QuestModel::Get().IsClearedQuest(static_cast<std::uint32_t>(id)); });
}

std::function<void()> UIEventInfoButton::GetMoveCloseAction() const
{
    if (!isReturn) return {};
    // The code is copied, since the button may be gone by the time the action runs.
    return [code = eventCode] { WindowManager::CreateAndOpen<&UIEventInfoWindow::Setup>(code); };
}

void UIEventInfoButton::OnClickMine()
{
    auto* pages = WindowManager::GetWindow<UIEventInfoWindow>(WindowIndex::EventInfo);
    // The character is looked up before the pages close, so an unknown one leaves them open and
    // the story case below can dereference its result.
    if (!pages || !pages->IsInitialize() || buttonType == None || (buttonType == Story && !CharacterOf(param1))) return;
    // Closing the pages destroys this button, but only at the end of the frame.
    if (buttonType != Help && !(buttonType == Drama && isReturn)) pages->OnClose();
    const auto back = GetMoveCloseAction();
    switch (buttonType) {
    case Shop:
        return UIShopWindow::OpenShopWindow(
            Number<std::uint32_t>(param1), Number<std::uint32_t>(param2), {}, back, false, {});
    case Help:
        return UIWebViewWindow::OpenWindow(UIWebView::GetUrl(param1));
    case Tutorial:
        return UIYondelFacilityDescriptionWindow::Create(Number<std::uint32_t>(param1), back);
    case Drama:
        return UIDrama::Play(Number<std::int32_t>(param1), Number<std::int32_t>(param2));
    case Gacha:
        // Without the facility a notice takes the place of the lottery window.
        if (!YondelFacilityInstallModel::Get().IsLotteryFacility()) return Tell("DIC_LOTTERY_MENU_DIALOG");
        return UILotteryWindow::OpenYondelLotteryWindow(true, Number<std::uint64_t>(param1));
    case EventQuest:
        return OpenAndReturn<&UIQuestWindow::ShowEventQuests>(back);
    case Story:
        return UIStoryWindow::OpenStoryWindow(*CharacterOf(param1), UIStoryWindow::TabType::MainStory, {}, back);
    case WeeklyRaid:
        return OpenAndReturn<&UIRaidBossListMenu::CallTabWeekly>(back);
    default:
        break;
    }
}

} // namespace yondel
