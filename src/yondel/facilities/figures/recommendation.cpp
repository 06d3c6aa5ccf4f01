/*
 * Supplies the text with which the guide leads the player, and tells whether an editor tutorial is
 * open.
 */
#include "yondel/facilities/figures/recommendation.h"

#include "masterdata/helpers/voice_table_helper.h"
#include "ui/widget/ui_text_analysis.h"
#include "ui/window/window_manager.h"

namespace yondel {

std::string NavigationText(Row<YondelTableData> body, NavigationTalk kind)
{
    const auto lines =
        RealTimeTalkTableHelper::GetData(OrEmpty(OrEmpty(body).personData).series, static_cast<std::uint32_t>(kind));
    // If several lines fit, the first is used, after UITextAnalysis has processed it.
    return lines.empty() ? "" : UITextAnalysis::Analysis(lines[0].text);
}

bool IsEditorTutorialOpen()
{
    return WindowManager::IsActiveWindow(WindowIndex::TutorialYondelFacility) ||
           WindowManager::IsActiveWindow(WindowIndex::TutorialYondelExterior);
}

} // namespace yondel
