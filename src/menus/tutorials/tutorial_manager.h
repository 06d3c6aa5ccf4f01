#pragma once
#include "core/common.h"

namespace yondel {

/// Starts the tutorials of menus and of new facilities. Progress is stored in the player's flags.
class TutorialManager : public ManagerBase<TutorialManager> {
public:
    void InitializeManager();
    void FinalizeManager();
    /// Does nothing if the player has already had the tutorial, or while DisableMenuTutorial is set.
    void StartMenuTutorial(std::string_view flagKey);
    // Whether the player has had the tutorial. The server remembers it.
    static bool IsTutorialEnd(std::string_view flagKey);
    static void SendTutorialEnd(std::string_view flagKey);
    /// The drama that explains the menu; 0 for none.
    static int GetMenuDramaId(std::string_view flagKey);
    /// Set while a tutorial with a script runs: the character button then always opens the pop-up menu.
    bool TutorialCharacterMenuPopup = false;
    /// While set, menus don't start their tutorials.
    bool DisableMenuTutorial = false;
    /// Does nothing if the player has already had this tutorial. `onDramaEnd` is called only if the drama isn't cut
    /// short.
    void PlayTutorialReproductionEvent(std::function<void()> onDramaEnd);
    void PlayTutorialLumpCollect();
    void PlayTutorialBeastFloor();

private:
    void OnSmithingFacilityInstalled();
    void EndMenuTutorial(const std::string& flagKey, bool hasSeenIt);

    std::vector<std::string> startedMenuTutorials; // the player can't move until all have ended
};

} // namespace yondel
