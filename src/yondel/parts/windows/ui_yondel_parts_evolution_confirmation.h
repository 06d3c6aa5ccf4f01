#pragma once
#include "items/spending/requirement_cells.h"
#include "protocol/items_forward.h"
#include "ui/window/field_window.h"
#include "yondel/parts/windows/item_sheet.h"

namespace yondel {

class UICampaignBand;

/// One of the items that an upgrade consumes.
class UIYondelPartsEvolutionItemCount final : public YondelBehaviour {
public:
    struct Cost {
        IYondelItemData item;
        std::uint32_t owned = 0, needed = 0;
        // Only for parts: the one that would be consumed.
        std::uint32_t level = 0, serial = 0;
        bool isLock = false;
    };
    UIYondelPartsEvolutionItemCount();
    void Set(const Cost& cost);
    /// Only raised for materials.
    Event<> OnOpenItemDetailWindow;

private:
    Field<Ref<UIItemDataIcon>> itemIcon{"itemIcon"};
    Field<Ref<UILabel>> ownedCountLabel{"ownedCountLabel"}, neededCountLabel{"neededCountLabel"};
};

/// Asks whether a part or facility is to be upgraded, and shows the effects and the price. Closes when the server has
/// accepted.
class UIYondelPartsEvolutionConfirmation final : public FieldWindow, EvolutionSheet {
public:
    UIYondelPartsEvolutionConfirmation();
    /// Does nothing if the item is neither a part nor a facility.
    void Set(std::uint32_t serial, std::uint64_t itemCode, bool isEquip);
    void Refresh() { Set(Serial, ItemCode, IsEquip); }
    void OnClickEvolution();
    void OnClickHelp();
    UIButton* GetConfirmButton() const;

    std::uint32_t Serial = 0;
    std::uint64_t ItemCode = 0;
    bool IsEquip = false, CanEvolution = false;
    std::uint32_t NeedCrystal = 0, Crystal = 0;
    std::string ItemName, WebViewHelpPage;

private:
    using This = UIYondelPartsEvolutionConfirmation;
    void OnAppear() override;
    bool IsFacility() const;
    template <class Data> void Show(const Data& before, const Data& after, const YondelStats& stats);
    void ShowCost(std::uint32_t costCode, Row<CampaignData> campaign);
    void ShowCrystals();
    /// The text key of the reason why the upgrade can't start now; null if it can.
    const char* Hindrance() const;
    /// Sends nothing if something has changed since the price was shown.
    void Send(bool useStones, std::uint32_t shownCrystals);
    void OnAnswer(const A2C_response_evolution& reply);

    Field<Ref<SceneObject>> waitingTimeRoot{"waitingTimeRoot"}, useStoneRoot{"useStoneRoot"};
    Field<Ref<UILabel>> waitingTimeLabel{"waitingTimeLabel"}, crystalLabel{"crystalLabel"},
        needCrystalLabel{"needCrystalLabel"};
    Field<Ref<UITable>> costTable{"costTable"};
    Field<Template<UIYondelPartsEvolutionItemCount>> costTemplate{"costTemplate"};
    Field<Ref<UIButton>> confirmButton{"confirmButton"};
    Field<Ref<UICampaignBand>> campaignBand{"campaignBand"};
    Handlers<&This::OnClickEvolution, &This::OnClickHelp> handlers;
    CellList<UIYondelPartsEvolutionItemCount> costCells;
    std::vector<ShortageItemData> shortages;
    std::uint32_t campaignCode = 0;
};

} // namespace yondel
