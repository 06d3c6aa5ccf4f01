#pragma once
#include "menus/tutorials/ui_tutorial_menu_base.h"

namespace yondel {

class CharacterWindow;
class UIInventoryItemCell;
class UIInventoryWindow;
class UIShopWindow;
class UIYondelFacilityEdit;

/// A tutorial that runs once, with the flag and the drama that the table gives its window; and the passages that
/// several of them share.
class UITutorialScript : public UITutorialMenuBase {
public:
    void Open() override;
    void Close() override;

protected:
    /// If not, it closes unseen and may come another time.
    virtual bool CanBegin() { return true; }
    virtual Routine Script() = 0;

    /// For one that writes its flag on the way.
    void SendEnd();
    /// A part of its own drama.
    Routine Talk(int index, float alpha = BackgroundAlpha, std::vector<WindowIndex> hidden = {});

    static UIYondelFacilityEdit& Editor();
    static void CloseIfOpen(std::initializer_list<WindowIndex> windows);
    /// It opens with its default view the next time.
    static void ForgetFacilityView();
    /// The species of the player's story.
    static std::int32_t SinarioSpecies();
    void HideFacilityUI();

    // Each lets the player tap his way there.
    Routine OpenGameMenu(std::string textKey, float height = 0);
    Routine OpenFacilityEditor(std::string textKey);
    RoutineOf<Ref<UIInventoryWindow>> OpenInventory(std::string menuKey, std::string inventoryKey);
    /// On the page that the inventory has just turned to; perhaps none.
    static RoutineOf<Ref<UIInventoryItemCell>> FindItem(Ref<UIInventoryWindow> inventory, std::uint64_t itemCode);
    Routine OpenCoreShop(std::string textKey);
    /// In the editor, which moves the floor until this place is seen.
    Routine TapFloor(Vec3 place, std::string textKey, float height);
    /// Without a tap.
    RoutineOf<Ref<CharacterWindow>> ShowCharacterWindow();

    // Buying, step by step.
    /// Once its offers have come.
    RoutineOf<Ref<UIShopWindow>> WaitForShop(float delay = WaitSecond);
    Routine ChooseOffer(std::uint64_t shopItemCode, std::string textKey, float height = 0);
    Routine ConfirmPurchase(std::string textKey = {}, float height = 0);
    /// The window in which an editor presents what has been bought.
    Routine ClosePurchaseInfo(WindowIndex window);
    /// From the core's shop to where the editor has put it on the floor. Answers the facility's item code.
    RoutineOf<std::uint64_t> BuyFacility(std::uint64_t shopItemCode, std::string offerKey, float height = 0);
    /// Until the server has answered.
    Routine ConfirmPlace(std::string textKey = {});

private:
    Routine TapMenuButton(std::string textKey, float height);

    Field<float> WaitPurchaseConfirmDialog{"WaitPurchaseConfirmDialog", 4};
    bool hasBegun = false;
};

// The scripts, by what they lead through.
void RegisterCharacterTutorials();
void RegisterEquipmentTutorials();
void RegisterFacilityTutorials();
void RegisterShopTutorials();
void RegisterInventoryTutorials();
void RegisterMapTutorials();
void RegisterQuestTutorials();
void RegisterSmithingTutorial();

} // namespace yondel
