/*
 * Fills the windows about facilities: explanatory pictures, the message for a first installation,
 * and the choice of a talk. For the last, GatherTalks collects the talks of the given series that
 * pass the flag and quest conditions, and Setup turns them into cells. Choosing a cell reports the
 * talk to the caller's callback and then closes the window, which also clears the cells.
 */
#include "menus/game_menu/facility_windows.h"

#include "masterdata/helpers/yondel_facility_talk_table_helper.h"
#include "player/user_flag_model.h"
#include "resources/resources_path.h"
#include "story/quests/quest_model.h"
#include "ui/widget/images_viewer.h"
#include "ui/widget/ui_text_analysis.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/ui_yondel_facility_select_talk_cell.h"

namespace yondel {
namespace {

/// Unlike in other conditions on flags, a bound of 0 is a real bound here, not "none".
bool IsOffered(const YondelFacilityTalkData& talk)
{
    const auto& flag = OrEmpty(talk.baseFlag);
    const std::int64_t value = UserFlagModel::GetCategory(flag.category).GetValue(flag.index);
    // Both bounds are included: with 1 and 3, the values 1, 2 and 3 pass. With both at 0, only the
    // value 0 does.
    if (value < flag.aboveValue || value > flag.belowValue) return false;
    // A quest code of 0 means no quest. A list that is empty or holds only zeros therefore sets no
    // condition; otherwise one ordered quest from the list is enough.
    return std::ranges::all_of(talk.orderedQuests, [](std::uint32_t quest) { return quest == 0; }) ||
           UIYondelFacilitySelectTalkWindow::IsQuestOrdered(talk.orderedQuests);
}

} // namespace

UIYondelFacilityDescriptionWindow::UIYondelFacilityDescriptionWindow() = default;

void UIYondelFacilityDescriptionWindow::Create(std::uint64_t bundleId, std::function<void()> onCloseButtonAction)
{
    WindowManager::CreateAndOpen<UIYondelFacilityDescriptionWindow>([=](UIYondelFacilityDescriptionWindow& window) {
        window.Initialize(bundleId);
        window.SetWayBack(onCloseButtonAction);
    });
}

void UIYondelFacilityDescriptionWindow::Initialize(std::uint64_t bundleId)
{
    imagesViewer->Initialize(ResourcesPath::GetYondelFacilityDescriptionBundlePath(bundleId));
}

void UIYondelFacilityFirstInstalledWindow::Setup(const YondelFacilityData& data)
{
    UIUtility::SetLabelText(messageLabel, UITextAnalysis::Analysis(data.firstInstalledMessage));
    SetTextKey(buttonLabel, "DIC_CMN_CLOSE");
}

UIYondelFacilitySelectTalkWindow::UIYondelFacilitySelectTalkWindow() = default;

bool UIYondelFacilitySelectTalkWindow::IsQuestOrdered(const List<std::uint32_t>& orderQuestConditionCodeList)
{
    // Quests of other categories are not looked at, so a talk that names only such quests is not
    // offered through this test.
    const auto ordered = QuestModel::Get().GetInfoByCategories(
        {enum_quest_category::main_quest, enum_quest_category::story_quest, enum_quest_category::sub_quest});
    return std::ranges::find_first_of(ordered, orderQuestConditionCodeList, {}, &QuestInfo::Code) != ordered.end();
}

UIYondelFacilitySelectTalkWindow::Talks UIYondelFacilitySelectTalkWindow::GatherTalks(
    const std::vector<std::uint32_t>& baseCharacterSeriesList)
{
    // Talks keep the order of the series list, and a series that is listed twice adds its talks
    // twice.
    Talks talks;
    for (const std::uint32_t series : baseCharacterSeriesList)
        for (const YondelFacilityTalkData& talk :
            YondelFacilityTalkTableHelper::GetYondelFacilityTalkData(series, true))
            if (IsOffered(talk)) talks.push_back(&talk);
    return talks;
}

void UIYondelFacilitySelectTalkWindow::Setup(
    const std::vector<std::uint32_t>& baseCharacterSeriesList, OnClickCell onClickCell)
{
    Setup(GatherTalks(baseCharacterSeriesList), std::move(onClickCell));
}

void UIYondelFacilitySelectTalkWindow::Setup(const Talks& talkDataList, OnClickCell onClickCell)
{
    const OnClickCell choose =
        WhileAlive(*this, [this, onClickCell](const YondelFacilityTalkData& talk, bool isChosen) {
            // The callback runs before Close, while the cells still exist. The window closes
            // whether isChosen is true or false.
            SafeInvoke(onClickCell, talk, isChosen);
            Close();
        });
    cells.Fill(table, cellPrefab, talkDataList,
        [&](UIYondelFacilitySelectTalkCell& cell, Row<YondelFacilityTalkData> talk) { cell.Setup(*talk, choose); });
}

// Overridden so that the close button, the back key and a chosen talk all clear the cells on the
// same path.
void UIYondelFacilitySelectTalkWindow::Close()
{
    WindowBase::Close();
    cells.Clear();
}

} // namespace yondel
