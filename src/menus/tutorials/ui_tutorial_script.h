#pragma once
#include "menus/tutorials/ui_tutorial_menu_base.h"

namespace yondel {

class CharacterWindow;
class UIInventoryItemCell;
class UIInventoryWindow;
class UIShopWindow;
class UIYondelFacilityEdit;

/// A tutorial that runs once. The table has the flag and the drama for its window. This class also has the steps that
/// several tutorials share.
class UITutorialScript : public UITutorialMenuBase {
public:
    void Open() override;
    void Close() override;

protected:
    /// If false, the window closes unseen, and the tutorial may come another time.
    virtual bool CanBegin() { return true; }
    virtual Routine Script() = 0;

    /// Sets the tutorial's flag at once, for tutorials that don't wait until they end.
    void SendEnd();
    /// Plays a part of the tutorial's own drama.
    Routine Talk(int index, float alpha = BackgroundAlpha, std::vector<WindowIndex> hidden = {});

    static UIYondelFacilityEdit& Editor();
    static void CloseIfOpen(std::initializer_list<WindowIndex> windows);
    /// Lets the facility editor open with its default view.
    static void ForgetFacilityView();
    /// The species of the player's story.
    static std::int32_t SinarioSpecies();
    void HideFacilityUI();

    // Steps that lead the player, tap by tap, to a window or a place.
    Routine OpenGameMenu(std::string textKey, float height = 0);
    Routine OpenFacilityEditor(std::string textKey);
    RoutineOf<Ref<UIInventoryWindow>> OpenInventory(std::string menuKey, std::string inventoryKey);
    /// Looks on the page to which the inventory has just turned; may return none.
    static RoutineOf<Ref<UIInventoryItemCell>> FindItem(Ref<UIInventoryWindow> inventory, std::uint64_t itemCode);
    Routine OpenCoreShop(std::string textKey);
    /// For a place in the facility editor, which scrolls the floor until the place is visible.
    Routine TapFloor(Vec3 place, std::string textKey, float height);
    /// Opens the window without a tap of the player.
    RoutineOf<Ref<CharacterWindow>> ShowCharacterWindow();

    // Buying, step by step.
    /// Waits until the shop's offers have arrived.
    RoutineOf<Ref<UIShopWindow>> WaitForShop(float delay = WaitSecond);
    Routine ChooseOffer(std::uint64_t shopItemCode, std::string textKey, float height = 0);
    Routine ConfirmPurchase(std::string textKey = {}, float height = 0);
    /// Closes the window in which an editor presents a purchase.
    Routine ClosePurchaseInfo(WindowIndex window);
    /// Leads the player through a purchase: from opening the core's shop until the editor has put the facility on the
    /// floor. Returns the facility's item code.
    RoutineOf<std::uint64_t> BuyFacility(std::uint64_t shopItemCode, std::string offerKey, float height = 0);
    /// Points at the editor's confirm button, and waits for the server's reply.
    Routine ConfirmPlace(std::string textKey = {});

private:
    Routine TapMenuButton(std::string textKey, float height);

    Field<float> WaitPurchaseConfirmDialog{"WaitPurchaseConfirmDialog", 4};
    bool hasBegun = false;
};

// Register the tutorial scripts, grouped by what they explain.
void RegisterCharacterTutorials();
void RegisterEquipmentTutorials();
void RegisterFacilityTutorials();
void RegisterShopTutorials();
void RegisterInventoryTutorials();
void RegisterMapTutorials();
void RegisterQuestTutorials();
void RegisterSmithingTutorial();

} // namespace yondel
