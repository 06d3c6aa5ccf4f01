/*
 * Fills a list cell for one talk and passes a tap on it to the callback given to Setup. The talk
 * is first looked up as a character story, then as a quest. OnClick does nothing until Setup has
 * stored a talk.
 */
#include "yondel/facilities/ui_yondel_facility_select_talk_cell.h"

#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/story_table_helper.h"
#include "masterdata/helpers/yondel_facility_talk_table_helper.h"
#include "ui/widget/ui_text_analysis.h"
#include "ui/widgets.h"

namespace yondel {

UIYondelFacilitySelectTalkCell::UIYondelFacilitySelectTalkCell() = default;

void UIYondelFacilitySelectTalkCell::Setup(
    const YondelFacilityTalkData& talk, std::function<void(const YondelFacilityTalkData&, bool)> onClick)
{
    talkData = &talk;
    ShowNpcTapEvent = std::move(onClick);
    UIUtility::SetActive(newCellBadge, YondelFacilityTalkTableHelper::IsNewTalk(talk.code));
    // Label and icon are emptied first because the story branch can return without a character and
    // the quest branch sets no icon.
    UIUtility::SetLabelText(orderInfoLabel, "");
    icon->Clear();
    if (const auto story = CharacterStoryTableHelper::GetCharacterStory(talk.storyTableCode)) {
        UIUtility::SetLabelText(titleLabel, UITextAnalysis::Analysis(story->title));
        const auto characters = CharacterTableHelper::GetByBaseCharacterCodes(story->baseCharacterCode);
        if (characters.empty()) return;
        SetTextKey(orderInfoLabel, "DIC_YONDEL_FACILITY_SELECT_TALK_CELL_ORDER_INFO_FORMAT", characters[0]->name,
            story->orderNo);
        return icon->Show(characters[0]);
    }
    // A quest belongs to the talk if its clearParam2 equals the talk's code; its category then
    // picks the text key, so category 3 reads the key ending in INFO_3.
    const auto quest = First(Master().QuestTable, Is(&QuestData::clearParam2, talk.code));
    if (!quest) return object.SetActive(false);
    UIUtility::SetLabelText(orderInfoLabel,
        StringTableHelper::Get(Format("DIC_YONDEL_FACILITY_SELECT_TALK_CELL_ORDER_INFO_{0}", quest->category), false));
    UIUtility::SetLabelText(titleLabel, UITextAnalysis::Analysis(quest->name));
}

void UIYondelFacilitySelectTalkCell::OnClick()
{
    if (talkData) SafeInvoke(ShowNpcTapEvent, *talkData, true);
}

} // namespace yondel
