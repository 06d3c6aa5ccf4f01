#pragma once
#include <functional>
#include <string>

namespace yondel::UIUtility {

/// Whether a word has characters that a web address can't carry. The player is then asked whether it may go on without
/// them; OK hands the cleaned word over.
bool CheckWebErrorWord(const std::string& word, std::function<void(const std::string& cleaned)> OnApproval);

} // namespace yondel::UIUtility
