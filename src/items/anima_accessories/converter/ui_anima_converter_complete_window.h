#pragma once
#include "masterdata/item_data.h"
#include "protocol/structs.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

/// What came out of a conversion.
class UIAnimaConverterCompleteWindow : public FieldWindow {
public:
    void Setup(const stack_item_struct& anima, std::uint32_t ownedBefore);
    /// Of a yondel part.
    void SetUpDismantle(std::uint64_t itemCode, std::uint32_t getCount);

private:
    void Show(const IYondelItemData& item, std::uint64_t before, std::uint32_t count);

    Field<Ref<UIItemDataIcon>> AnimaCharaIcon{"AnimaCharaIcon"};
    Field<Ref<UILabel>> BeforeNum{"BeforeNum"}, AfterNum{"AfterNum"}, titleLabel{"titleLabel"},
        descriptionLabel{"descriptionLabel"};
};

} // namespace yondel
