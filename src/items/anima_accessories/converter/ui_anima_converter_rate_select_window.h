#pragma once
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIAnimaConverterRateCell : public YondelBehaviour {
public:
    /// Without `onSelect` the rate is shown as locked until the converter reaches `neededLevel`.
    void Setup(const ConvertAnimaData& rate, std::uint32_t neededLevel, std::function<void()> onSelect);
    void OnClickConvertButton() { SafeInvoke(OnSelect); }

private:
    Field<Ref<SceneObject>> unLockObj{"unLockObj"}, lockObj{"lockObj"}, recommendIcon{"recommendIcon"};
    Field<Ref<UILabel>> beforeRarityLabel{"beforeRarityLabel"}, beforeCountLabel{"beforeCountLabel"},
        afterRarityLabel{"afterRarityLabel"}, afterCountLabel{"afterCountLabel"}, unLockLevelLabel{"unLockLevelLabel"};
    Handlers<&UIAnimaConverterRateCell::OnClickConvertButton> handlers;
    std::function<void()> OnSelect;
};

/// Lists the conversion rates that the server offers at present.
class UIAnimaConverterRateSelectWindow : public FieldWindow {
public:
    void Setup(std::uint32_t facilitySerial, Row<YondelFacilityData> facilityData);
    void OnClickRenew();

private:
    void OnAppear() override;
    void OnUpdate() override;
    /// With `isChange`, the player is told that the rates have changed when the reply arrives.
    void Request(bool renew, bool isChange);
    void OnRecvAnimaConverterRateList(std::uint64_t changeTime, const std::vector<std::uint32_t>& candidateCodes);
    void OpenAnimaConverterSetWindow(const ConvertAnimaData& rate);

    Field<Ref<UITable>> cellAreaTable{"cellAreaTable"};
    Field<Template<UIAnimaConverterRateCell>> uiAnimaConverterRateCellBase{"uiAnimaConverterRateCellBase"};
    Field<Ref<UILabel>> remainTimeLavel{"remainTimeLavel"}, renewPriceLabel{"renewPriceLabel"};
    Handlers<&UIAnimaConverterRateSelectWindow::OnClickRenew> handlers;
    CellList<UIAnimaConverterRateCell> cellList;
    std::uint32_t animafacilitySerial = 0, converterLevel = 0;
    // When `rateChangeTime` (in seconds) has passed, the new rates are requested once; `askedChangeTime` remembers
    // that.
    std::optional<std::uint64_t> rateChangeTime, askedChangeTime, shownMinutes;
    bool isShowChangedDialog = false;
};

} // namespace yondel
