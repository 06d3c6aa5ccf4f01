#pragma once
#include <functional>
#include <string>

namespace yondel::UIUtility {

/// Returns whether a word contains characters that a web address can't. If so, the player is asked whether to remove
/// them; OK calls `OnApproval` with the cleaned word.
bool CheckWebErrorWord(const std::string& word, std::function<void(const std::string& cleaned)> OnApproval);

} // namespace yondel::UIUtility
