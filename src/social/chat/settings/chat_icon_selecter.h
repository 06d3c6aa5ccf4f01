#pragma once
#include "masterdata/records.h"

#include <functional>
#include <optional>

namespace yondel {

using masterdata::IconData;
struct CharacterLibraryData;
class UICharacterLibraryWindow;

/// Lets the player choose the icon for their chat lines from the library of characters.
class ChatIconSelecter {
public:
    /// `onClose` is called when the library closes, with or without a choice.
    static void Open(std::function<void()> onClose);

private:
    static void OnClickLibraryCell(const CharacterLibraryData& entry);
    static void Choose(const IconData& icon);
};

} // namespace yondel
