#pragma once
#include "core/common.h"

namespace yondel {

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
    void PlayTutorialReproductionEvent(std::function<void()> onDramaEnd);
    void PlayTutorialLumpCollect();
    void PlayTutorialBeastFloor();
};

} // namespace yondel
