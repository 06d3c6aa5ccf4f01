#pragma once
#include "masterdata/records.h"
#include "protocol/structs.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

/// Announces a new lottery or shop item, with a button that leads there. `onClose` is called by either button.
class UIFlagGachaAnnounceWindow : public FieldWindow {
public:
    void SetUp(const preparation_lottery_pack& pack, std::function<void()> onClose);
    void SetUp(Row<ShopTabLineUpItemData> item, std::uint32_t tabCategory, std::function<void()> onClose);
    void OnClickOpenLottery();
    void OnClickClose() override;

private:
    void Show(Row<IconData> picture, std::string_view name, std::string_view buttonKey, std::function<void()> onClose);

    Field<Ref<UITexture>> gachaTexture{"gachaTexture"};
    Field<Ref<UILabel>> okButtonLabel{"okButtonLabel"}, offerNameLabel{"offerNameLabel"};
    Handlers<&UIFlagGachaAnnounceWindow::OnClickOpenLottery> handlers;

    Row<LotteryData> lotteryData;
    std::optional<std::uint32_t> shopTabCategory;
    std::function<void()> onClickClose;
};

/// Tells a new player that lotteries are available now, with a button that leads there.
class UILotteryUnlockWindow : public FieldWindow {
public:
    void OnClickOpenLottery();

private:
    Handlers<&UILotteryUnlockWindow::OnClickOpenLottery> handlers;
};

} // namespace yondel
