#pragma once
#include "core/yondel_behaviour.h"
#include "protocol/enums.h"
#include "ui/forward.h"

namespace yondel {

/// Base of the cells that show a battle and let the player play, download and share its replay, or mark it as cool.
class ReplayCell : public YondelBehaviour {
public:
    ReplayCell(); // defined where its widgets' classes are complete
    void OnClickReplayStart();
    void OnClickDownload();
    virtual void OnClickShare();
    void OnClickAlreadyShared();
    void OnClickCool();
    /// The server has made the player's own battle `id` visible to others.
    void OnShared(std::uint32_t id)
    {
        if (id == historyId) OfferSharing(true);
    }

protected:
    /// Sets the cell's battle and hides all buttons.
    void SetBattle(std::uint32_t id, enum_colosseum_type::type type, std::uint64_t date = 0);
    /// Shows the play button if the device has the file, otherwise the download button.
    void OfferFile();
    /// Shows the play button, and the share button or the mark of a shared battle, for the player's own battles.
    void OfferSharing(bool isShared);
    /// Shows the button that marks the battle as cool, or the mark, while the battle's season lasts.
    void OfferCool(std::uint32_t seasonId);
    /// `leftState` is the left player's enum_colosseum_result_state.
    void ShowResult(std::uint32_t leftState);
    /// Looks on the replay server for a recording by one of these players, in their order, and uses the first one
    /// found.
    RoutineOf<bool> SearchFile(std::uint64_t startTime, std::vector<std::uint32_t> accountIds);
    virtual void OnReplayStarted() {}

    Field<Ref<SceneObject>> shareButton{"shareButton"};
    std::uint32_t historyId = 0;
    std::string replayFilePath;
    Running searching;

private:
    static Routine DownloadAndPlay(Ref<ReplayCell> cell, std::string fileName, float pause);

    Field<Ref<SceneObject>> playButton{"playButton"}, downloadButton{"downloadButton"},
        alreadySharedButton{"alreadySharedButton"}, coolButton{"coolButton"}, cooledObj{"cooledObj"};
    Field<Ref<UILabel>> leftResultLabel{"leftResultLabel"}, rightResultLabel{"rightResultLabel"};
    Field<float> waitSeconds{"waitSeconds", 0.4f};
    Handlers<&ReplayCell::OnClickReplayStart, &ReplayCell::OnClickDownload, &ReplayCell::OnClickShare,
        &ReplayCell::OnClickAlreadyShared, &ReplayCell::OnClickCool>
        handlers;
    enum_colosseum_type::type colosseumType = enum_colosseum_type::unknown;
    std::uint64_t replayStartDate = 0;
    Running downloadRoutine;
};

} // namespace yondel
