#pragma once
#include "core/common.h"

#include "engine/error.h"
#include "engine/numbers.h"
#include "engine/text.h"

namespace yondel {

class UIDrama;

/// A command with its values, for example "/confirmation$Go on?$1$2". Value 0 is the command's name.
class DramaWord {
public:
    explicit DramaWord(std::string_view word) : values(Split(word, "$")) {}
    std::size_t size() const { return values.size(); }
    /// Empty if there is no such value.
    std::string_view operator[](std::size_t at) const { return at < size() ? values[at] : std::string_view(); }
    template <class T> std::optional<T> Try(std::size_t at) const { return Parse<T>((*this)[at]); }
    /// Throws if the value is missing or malformed, which ends the command.
    template <class T> T Get(std::size_t at) const
    {
        if (const auto value = Try<T>(at)) return *value;
        throw Error(ErrorKind::None, Format("value {0} is missing or malformed", at));
    }
    template <class T> T GetOr(std::size_t at, T missing) const { return at < size() ? Get<T>(at) : missing; }

private:
    std::vector<std::string_view> values;
};

/// Runs the first command whose name is a prefix of the word, if any.
void RunDramaCommand(UIDrama& drama, std::string_view word);

namespace drama_commands {
using Command = void(UIDrama& drama, const DramaWord& word);

// Commands for pictures, sound and waiting.
Command Fade, PlayEffect, PlayUIEffect, EnvAnimation, BackFlashAnimation, FlashAnimation, OldTale, SetPostEffect,
    PlaySE, PlayBGM, EndBGM, CurrentBgm, PlayMovie, PlayNpcJoin, Description, SetConfig, ResetBalloon, LoadEnd,
    LoadStart, HideMenu, ShowYondelFacilityModel, WaitSeconds, HeadlineText;
Command OpenMenu;
// Commands for questions, quests and stories.
Command Confirmation, DungeonExitConfirmation, OrderQuest, SendQuestClear, SendSynchronizeQuestClear, StoryStart,
    StoryEnd;
// Commands that lead to another part of the game.
Command OpenWorldMap, GoToAvatarSetup, GotoAvatarItemPurchase, StartTutorial, YondelBattleTopMenu;
} // namespace drama_commands

} // namespace yondel
