#pragma once
#include "core/common.h"

namespace yondel {

/// Starts the tutorials of menus and of new facilities. It keeps no progress: that is in the player's flags.
class TutorialManager : public ManagerBase<TutorialManager> {
public:
    void InitializeManager();
    void FinalizeManager();
    /// Unless the player has had it. By the key of its flag.
    void StartMenuTutorial(std::string_view flagKey);
    // Whether the player has had it, which the server remembers.
    static bool IsTutorialEnd(std::string_view flagKey);
    static void SendTutorialEnd(std::string_view flagKey);
    /// The drama that explains the menu; 0 for none.
    static int GetMenuDramaId(std::string_view flagKey);
    /// A tutorial leads through the character's pop-up menu.
    bool TutorialCharacterMenuPopup = false;
    /// A tutorial leads through menus, which then don't start their own.
    bool DisableMenuTutorial = false;
    /// Nobody is called when he has had it.
    void PlayTutorialReproductionEvent(std::function<void()> onDramaEnd);
    void PlayTutorialLumpCollect();
    void PlayTutorialBeastFloor();

private:
    void OnSmithingFacilityInstalled();
    void EndMenuTutorial(const std::string& flagKey, bool hasSeenIt);

    std::vector<std::string> startedMenuTutorials; // he stands still until all have ended
};

} // namespace yondel
