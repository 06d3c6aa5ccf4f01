#pragma once
#include "field/effects/effect_handle.h"
#include "masterdata/item_data.h"
#include "modes/shared/pending_request.h"
#include "protocol/items_forward.h"
#include "protocol/structs.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

/// A lottery with a single button. Its layout names the lottery.
class UISimpleLotteryWindow : public FieldWindow {
public:
    void OnClickButton();

private:
    void OnAppear() override;
    void OnDisappear() override { drawing.End(); }
    void OnRecvLotteryResult(const A2C_lottery_result& result);

    Field<std::uint32_t> lotterycode{"lotterycode", 1}, lotterycount{"lotterycount", 1};
    Handlers<&UISimpleLotteryWindow::OnClickButton> handlers;

    PendingRequest drawing;
};

/// The treasure box of the simple lottery. A tap on the screen opens it. Then the prizes are shown, the lottery window
/// opens again and this object deletes itself.
class SimpleLotteryResult : public UIView {
public:
    void Play(std::vector<lottery_result_struct> resultList);

private:
    void OnAppear() override;
    void OnClickScreen();
    Routine PlayResult(std::vector<lottery_result_struct> resultList);

    Field<Ref<SceneObject>> closedBox{"closedBox"};

    EffectHandle treasureBoxEffect;
    bool isTreasureBoxOpen = false;
};

class UISimpleLotteryItemCell : public YondelBehaviour {
public:
    void SetUp(const IYondelItemData& item, std::uint32_t count);

private:
    Field<Ref<UIIcon>> itemIcon{"itemIcon"};
    Field<Ref<UILabel>> itemName{"itemName"}, itemNum{"itemNum"};
};

/// Lists as many prizes as the layout has cells.
class UISimpleLotteryItemWindow : public FieldWindow {
public:
    void Init(const std::vector<lottery_result_struct>& resultList);

private:
    Field<std::vector<Ref<UISimpleLotteryItemCell>>> itemCellList{"itemCellList"};
    Field<Ref<UILabel>> openMessageLabel{"openMessageLabel"};
};

} // namespace yondel
