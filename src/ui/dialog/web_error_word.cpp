/*
 * The check answers at once, while the cleaned word reaches the caller only through the dialog's
 * OK callback.
 */
#include "ui/dialog/web_error_word.h"

#include "masterdata/helpers/ngword_table_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "ui/dialog/common_dialog_manager.h"

namespace yondel {

bool UIUtility::CheckWebErrorWord(const std::string& word, std::function<void(const std::string& cleaned)> OnApproval)
{
    // False means the word can be used as it is; `OnApproval` isn't called then.
    if (!NgwordTableHelper::CheckWebErrorWord(word)) return false;
    // The cleaned word is captured by value, so the answer doesn't depend on `word` still
    // existing.
    CommonDialogManager::Open_OkCancel(StringTableHelper::Get("DIC_CMN_ERROR_WORD_DIALOG"),
        [cleaned = NgwordTableHelper::AnalysisWebErrorWord(word), OnApproval = std::move(OnApproval)] {
            OnApproval(cleaned);
        });
    return true;
}

} // namespace yondel
