#pragma once
#include "core/common.h"
#include "masterdata/records.h"

namespace yondel {

/// The arena.
class ArenaModel : public Model {
public:
    static ArenaModel& Get() { return GetModel<ArenaModel>(); }
    void OnSetupReceiver();
    void OnRemoveReceiver();
    /// In this season, by serial.
    bool IsCharacterUsed(std::uint32_t serial) const;
    /// Whether it gets a bonus in this season.
    bool IsBonusChara(Row<CharacterData> character) const;
    bool ReopenArenaOpponentWnd = false;
    void ReOpenArenaMenu();
    void ClearPrevOpponentDeckInfo();
    static void RequestOpenArenaTopMenu();
};

} // namespace yondel
