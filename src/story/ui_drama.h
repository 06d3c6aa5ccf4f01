#pragma once
#include "core/lent.h"
#include "masterdata/types.h"
#include "protocol/structs.h"
#include "ui/forward.h"
#include "ui/window/window_base.h"

namespace masterdata {
struct DramaData;
struct QuestData;
struct YondelDatabase;
} // namespace masterdata

namespace yondel {

class DramaCast;
class UIDrama;
class UIDramaDescription;
class UIDramaHistory;
class UIDramaPart;
class UIDramaQuestionList;
class UIDramaTalkBalloon;

struct DramaEnd {
    int code = 0, index = 0; // the branch that was played last
    bool isCutShort = false; // the drama was closed or replaced by another one
};

struct DramaRequest {
    std::int32_t code = 0, index = 0;
    std::uint32_t option = 0; // the quest that the drama's commands refer to
    bool reset = false;
    /// Called first for each command. If it returns true, the drama ignores the command.
    std::function<bool(std::string_view word, UIDrama&)> analysis;
    /// Called once, however the drama ends. If another drama replaces this one, the call follows when that has ended,
    /// too. With a result callback, the window stays open after the last row until the caller closes it.
    std::function<void(const DramaEnd&)> result;
    bool stopMove = true;
    bool achievementCheckIrregular = false;
    bool isOfServer = false;
};

/// Plays conversations: the rows of one branch after the other, with their choices and commands.
class UIDrama final : public WindowBase {
public:
    UIDrama();

    static void Play(DramaRequest request);
    /// The window closes by itself; `then` is called afterwards.
    static void Play(std::int32_t code, std::int32_t index, std::function<void()> then = {});
    /// Plays a drama started by the server, which waits for the result and then tells the client when to close the
    /// window.
    static void PlayForServer(const protocol::drama_struct& drama);
    static void EndForServer();
    static bool IsDramaMode() { return isDramaMode; }
    static void ClearDramaMode() { isDramaMode = false; }
    static bool IsDramaModeAndUIActived() { return isDramaMode || (Instance && Instance->IsOpen()); }
    /// Marks the current drama as a replay. The weather is updated when the replay ends.
    static void SetDramaMemories(bool isReplay);
    static inline Lent<bool> IsDramaMemories;
    static inline bool AchievementCheckIrregular = false;
    static inline Ref<UIDrama> Instance;

    /// The last quest that a drama has offered, and whether the server has accepted the player's order.
    static inline Row<QuestData> questData;
    static inline bool IsSuccess = false;
    static std::optional<bool> QuestOrderStatus() { return questData ? std::optional(IsSuccess) : std::nullopt; }
    static void ResetQuestOrderStatus();
    void SyncOrderQuestResponse(std::uint32_t questCode, bool success);
    bool nextFlag = false; // the server has answered

    void Request(DramaRequest request);
    void OnTouch();
    void OnClickSkip();
    void OnClickAuto();
    void OnClickHistory();
    void OnBackButtonEvent() {}

    void SetActiveUI(bool show);
    void SwitchColliderObject(bool show);
    void HideCharacters();
    void OpenDescription(int id);
    void CloseDescription();
    Routine WaitFadeAndTap();
    bool isDark = false;    // the drama has darkened the screen and will fade it in again
    bool hidesMenu = false; // the field's menu stays hidden after the drama

    std::int32_t PlayingCode = 0, PlayingIndex = 0;
    std::uint32_t optionValue = 0;
    bool IsTouch = false, IsSkip = false, IsPause = false;

    // Set by a row's commands, and carried out at the end of the row.

    std::optional<std::int32_t> AnalysisChainIndex; // the next branch
    /// Replaces a routine that was set earlier in the same row, which then never runs.
    void SetAnalysisCoroutine(Routine routine) { analysisCoroutine = std::move(routine); }
    struct OutsideAnalysisCoroutinInfo {
        bool IsFinish = false;
    };
    void SetAnalysisCoroutineFromOutside(std::shared_ptr<const OutsideAnalysisCoroutinInfo> info);
    /// Pauses the drama until the routine has ended or failed.
    void PauseFor(Routine routine) { StartRoutine(Paused(std::move(routine), false)); }
    /// Also hides the drama, for a routine that shows a window.
    void PauseBehind(Routine routine) { StartRoutine(Paused(std::move(routine), true)); }

    // The parts of the stage that commands control.

    Field<Ref<UISprite>> filterSprite{"filterSprite"};
    Field<Ref<AnimationPlayer>> environmentAnimation{"environmentAnimation"}, flashAnimation{"flashAnimation"},
        flashBackAnimation{"flashBackAnimation"};
    Field<Ref<SceneObject>> oldTaleObject{"oldTaleObject"}, headlineObject{"headlineObject"};
    Field<Ref<UILabel>> headlineLabel{"headlineLabel"};
    Field<Ref<UIDramaTalkBalloon>> talkBalloon{"talkBalloon"};
    /// Resets the environment or flash animation if it is playing, or always with `forceReset`.
    void ResetAnimation(AnimationPlayer& animation, bool forceReset);

    WindowTag GetTags() const override { return WindowTag::Foreground; }
    void Open() override;
    void Close() override;
    void OnCreate() override;
    void OnDestroy() override;

private:
    void OnAppear() override;
    void Closed() override;
    float GetManageCloseWaitTime() const override { return 0; }

    static Routine OpenAndRequest(DramaRequest request);
    Routine DramaProcess(std::int32_t code, std::int32_t index, std::uint32_t option);
    Routine PlayRow(Row<DramaData> row);
    Routine UpdateState(Row<DramaData> row);
    Routine UpdateStateAnalysis(Row<DramaData> row);
    Routine AskQuestion(Row<DramaData> row);
    Routine WaitForTap(Row<DramaData> row);
    Routine Paused(Routine routine, bool givesWay);
    Routine CloseWait();
    void EndDrama();
    static void EndTint();
    void CutShort();
    void LeaveMenu();
    void LightUp();
    void ShowCharacters(const DramaData& row);
    void ShowPaceButtons(bool show);
    void UpdateAutoButtonStatus();
    void ResetAnimations(bool forceReset);
    void StopVoice();

    Field<Ref<SceneObject>> colliderParent{"colliderParent"}, pleaseTapObject{"pleaseTapObject"},
        dramaSkipObject{"dramaSkipObject"}, dramaAutoObject{"dramaAutoObject"}, historyOpenButton{"historyOpenButton"},
        objUIArea{"objUIArea"}, characterAnimationArea{"characterAnimationArea"};
    Field<Ref<UIDramaPart>> leftCharacter{"leftCharacter"}, rightCharacter{"rightCharacter"};
    Field<Ref<UISprite>> dramaAutoButtonSprite{"dramaAutoButtonSprite"};
    Field<Ref<UIDramaQuestionList>> questionButtonList{"questionButtonList"};
    Field<Ref<UIDramaHistory>> history{"history"};
    Handlers<&UIDrama::OnTouch, &UIDrama::OnClickSkip, &UIDrama::OnClickAuto, &UIDrama::OnClickHistory> handlers;
    BackKey<&UIDrama::OnBackButtonEvent> backKey;

    static inline bool isDramaMode = false, isTinted = false;
    static inline bool owesServerResult = false;
    bool isOfServer = false;
    std::function<void(const DramaEnd&)> onDaramaResult;
    std::vector<std::function<void()>> cutShort; // the result callbacks of interrupted dramas
    std::function<bool(std::string_view, UIDrama&)> onAnalysisProcess;
    Ref<DramaCast> cast;
    Ref<UIDramaDescription> dramaDescription;
    Row<DramaData> prevCharaDrama;        // the last row that a skip has passed over
    std::vector<Row<DramaData>> rowsLeft; // those of the current branch that haven't ended
    // Keeps the tables of previous dramas in memory, since the backlog still shows their lines.
    std::vector<std::shared_ptr<const YondelDatabase>> rowSources;
    Routine analysisCoroutine;
    Running rowLoop, command, closeWait;
    // identifies the current drama, since a command or callback may start another one during the row loop
    int playUniqueID = 0;
    int playingVoice = 0;
    float autoWaitTimer = 0;
};

void RegisterDrama();

} // namespace yondel
