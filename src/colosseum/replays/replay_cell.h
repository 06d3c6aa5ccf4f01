#pragma once
#include "core/yondel_behaviour.h"
#include "protocol/enums.h"
#include "ui/forward.h"

namespace yondel {

/// Base of the cells that show a battle and offer its replay: to play, download, share, and call cool.
class ReplayCell : public YondelBehaviour {
public:
    ReplayCell(); // where the classes of its widgets are known
    void OnClickReplayStart();
    void OnClickDownload();
    virtual void OnClickShare();
    void OnClickAlreadyShared();
    void OnClickCool();
    /// The server shows others this battle of the player's own now.
    void OnShared(std::uint32_t id)
    {
        if (id == historyId) OfferSharing(true);
    }

protected:
    /// Forgets the last battle; no button shows.
    void SetBattle(std::uint32_t id, enum_colosseum_type::type type, std::uint64_t date = 0);
    /// Play, or else download.
    void OfferFile();
    /// For a battle of the player's own.
    void OfferSharing(bool isShared);
    /// While its season lasts.
    void OfferCool(std::uint32_t seasonId);
    /// By the left player's enum_colosseum_result_state.
    void ShowResult(std::uint32_t leftState);
    /// Takes the name of the first of these players whose recording the replay server has.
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
