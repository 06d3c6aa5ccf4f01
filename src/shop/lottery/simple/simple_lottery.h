#pragma once
#include "field/effects/effect_handle.h"
#include "masterdata/item_data.h"
#include "modes/shared/pending_request.h"
#include "protocol/forward.h"
#include "protocol/structs.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

/// A lottery of its own, with one button. Which one the server runs for it is its layout's to say.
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

/// Its treasure box, which a tap anywhere opens. It leads to the prizes and back to the lottery, and then goes.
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

/// The first of its prizes, as many as it has cells.
class UISimpleLotteryItemWindow : public FieldWindow {
public:
    void Init(const std::vector<lottery_result_struct>& resultList);

private:
    Field<std::vector<Ref<UISimpleLotteryItemCell>>> itemCellList{"itemCellList"};
    Field<Ref<UILabel>> openMessageLabel{"openMessageLabel"};
};

} // namespace yondel
