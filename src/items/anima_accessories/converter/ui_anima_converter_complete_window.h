#pragma once
#include "masterdata/item_data.h"
#include "protocol/structs.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

/// Shows what a conversion has given.
class UIAnimaConverterCompleteWindow : public FieldWindow {
public:
    void Setup(const stack_item_struct& anima, std::uint32_t ownedBefore);
    /// Shows what the dismantling of a yondel part has given.
    void SetUpDismantle(std::uint64_t itemCode, std::uint32_t getCount);

private:
    void Show(const IYondelItemData& item, std::uint64_t before, std::uint32_t count);

    Field<Ref<UIItemDataIcon>> AnimaCharaIcon{"AnimaCharaIcon"};
    Field<Ref<UILabel>> BeforeNum{"BeforeNum"}, AfterNum{"AfterNum"}, titleLabel{"titleLabel"},
        descriptionLabel{"descriptionLabel"};
};

} // namespace yondel
