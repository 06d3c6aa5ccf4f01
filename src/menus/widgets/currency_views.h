/*
 * Declares the views that show what the player owns of a currency and lead to buying more or to
 * the facilities behind it. UICurrencyDisplay fills a configurable list of entries, UICurrencyData
 * explains one currency in a balloon, and UIStoneCount shows stones alone.
 */
#pragma once
#include "items/spending/ui_stack_item_count.h"
#include "ui/forward.h"
#include "ui/ui_view.h"

namespace yondel {

class UIInstalledExpantionBalloon;

/// How much the player has of some currencies.
class UICurrencyDisplay : public UIView {
public:
    struct CurrencyDisplayObject : Record {
        CurrencyDisplayObject();
        Field<int> currencyType{"currencyType"}; // ItemInventoryModel::CurrencyType
        Field<Ref<UILabel>> countLabel{"countLabel"};
        Field<Ref<SceneObject>> plusButton{"plusButton"};
        // May be left unset: it is tested before use.
        Field<Ref<UIItemDataIcon>> icon{"icon"};
    };
    UICurrencyDisplay();
    void OnClickBuyStone();
    void OnClickBuyGold();

private:
    void OnAppear() override;
    void Redraw();

    Field<std::vector<CurrencyDisplayObject>> objectList{"objectList"};
    Handlers<&UICurrencyDisplay::OnClickBuyStone, &UICurrencyDisplay::OnClickBuyGold> handlers;
};

/// The frame of a currency. A tap shows which facilities produce and store the currency.
class UICurrencyData : public YondelBehaviour {
public:
    // Compared with the number in `type`, so the order matters: Crystal is 0, Stone 1, Gold 2 and
    // Mana 3.
    enum DataType : int { Crystal, Stone, Gold, Mana };
    UICurrencyData();
    void OnClickFrame();

private:
    Field<int> type{"type"};
    Field<Ref<SceneObject>> balloonWidjet{"balloonWidjet"};
    Field<Template<UIInstalledExpantionBalloon>> installedExpantionBalloonBase{"installedExpantionBalloonBase"};
    // Handed to the balloon together with its contents.
    Field<std::uint32_t> balloonGroupId{"balloonGroupId", 1};
    Handlers<&UICurrencyData::OnClickFrame> handlers;
    Ref<UIInstalledExpantionBalloon> expantionBalloon;
};

class UIStoneCount : public UIStackItemCount {
public:
    void DisplayUpdate(bool animate) override;
    void OnClickAddStone();

private:
    Handlers<&UIStoneCount::OnClickAddStone> handlers;
};

} // namespace yondel
