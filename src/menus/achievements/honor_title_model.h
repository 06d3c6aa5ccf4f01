#pragma once
#include "masterdata/records.h"
#include "net/hearing.h"

namespace yondel {

/// The titles that the player has earned.
class HonorTitleModel : public ListeningModel {
public:
    static HonorTitleModel& Get() { return GetModel<HonorTitleModel>(); }

    void InitializeData() { OnSetupReceiver(); }
    static bool IsOpened(const TitleTableData& title);
    /// In the order of the master data. The first entry is null; choosing it means wearing no title.
    static std::vector<Row<TitleTableData>> HonorTitleList();
    Event<> OnUpdateHonorTitleList;

private:
    void Listen() override;
};

} // namespace yondel
