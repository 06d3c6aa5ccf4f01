#pragma once
#include "core/shared.h"
#include "masterdata/item_data.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

class YondelPartsInventoryInfo;

/// What the player gives or gets, with the number owned before and after.
class UIAnimaConverterSlot : public YondelBehaviour {
public:
    /// Without an item the slot is empty.
    void Show(const IYondelItemData& item, std::uint32_t owned, std::int64_t change);
    void ShowRate(const std::string& grade, const std::string& count);

private:
    Field<Ref<UIItemDataIcon>> AnimaCharaIcon{"AnimaCharaIcon"};
    Field<Ref<SceneObject>> AnimaBlankIconObj{"AnimaBlankIconObj"};
    Field<Ref<UILabel>> RateRarityLabel{"RateRarityLabel"}, RateCountLabel{"RateCountLabel"}, BeforeNum{"BeforeNum"},
        AfterNum{"AfterNum"};
};

/// The player chooses the anima for a conversion. The same window dismantles a yondel part.
class UIAnimaConverterSetWindow : public FieldWindow {
public:
    void Setup(std::uint32_t facilitySerial, const ConvertAnimaData& rate);
    void SetUpDismantle(const Shared<YondelPartsInventoryInfo>& part);

    void OnClickBeforeIcon() { OpenAnimaSelectWindow(true); }
    void OnClickAfterIcon() { OpenAnimaSelectWindow(false); }
    void OnClickConvert();

private:
    using This = UIAnimaConverterSetWindow;
    void OnCreate() override;
    void OnAppear() override;
    void SetMode(const Shared<YondelPartsInventoryInfo>& part);
    void OpenAnimaSelectWindow(bool isBefore);
    void ShowAnima();
    void Dismantle();

    Field<Ref<UIAnimaConverterSlot>> beforeAnimaInfo{"beforeAnimaInfo"}, afterAnimaInfo{"afterAnimaInfo"};
    Field<Ref<UILabel>> convertTimeLavel{"convertTimeLavel"}, titleLabel{"titleLabel"},
        convertButtonLabel{"convertButtonLabel"};
    Field<Ref<SceneObject>> timeRow{"timeRow"};
    Field<Ref<UIButton>> convertButton{"convertButton"};
    Field<Ref<UIToggle>> checkBox{"checkBox"};
    Handlers<&This::OnClickBeforeIcon, &This::OnClickAfterIcon, &This::OnClickConvert> handlers;
    std::uint32_t animafacilitySerial = 0;
    ConvertAnimaData selectRateData;
    IYondelItemData beforeAnima, afterAnima;
    Shared<YondelPartsInventoryInfo> sendDismantlePartsInfo; // none for a conversion of anima
};

} // namespace yondel
