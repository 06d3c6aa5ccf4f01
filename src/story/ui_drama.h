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
    bool isCutShort = false; // somebody has closed it, or another drama has taken its place
};

struct DramaRequest {
    std::int32_t code = 0, index = 0;
    std::uint32_t option = 0; // the quest that its commands are about
    bool reset = false;
    /// Asked first about every command; true takes it away from the drama.
    std::function<bool(std::string_view word, UIDrama&)> analysis;
    /// Told once, however the drama ends; who was replaced hears of it when the other one has gone, too. With a result
    /// the window stays open after the last row, until the caller closes it.
    std::function<void(const DramaEnd&)> result;
    bool stopMove = true;
    bool achievementCheckIrregular = false;
    bool isOfServer = false;
};

/// Plays what persons say to the player: the rows of one branch after the other, with their choices and commands.
class UIDrama final : public WindowBase {
public:
    UIDrama();

    static void Play(DramaRequest request);
    /// The window closes by itself; `then` comes after that.
    static void Play(std::int32_t code, std::int32_t index, std::function<void()> then = {});
    /// One that the server has begun. It waits for the result, and then says when the window may close.
    static void PlayForServer(const protocol::drama_struct& drama);
    static void EndForServer();
    static bool IsDramaMode() { return isDramaMode; }
    static void ClearDramaMode() { isDramaMode = false; }
    static bool IsDramaModeAndUIActived() { return isDramaMode || (Instance && Instance->IsOpen()); }
    /// The player looks at a drama of the past once more; the weather waits for its end.
    static void SetDramaMemories(bool isReplay);
    static inline Lent<bool> IsDramaMemories;
    static inline bool AchievementCheckIrregular = false;
    static inline Ref<UIDrama> Instance;

    /// The last quest that a drama has offered, and whether the server has given it to the player.
    static inline Row<QuestData> questData;
    static inline bool IsSuccess = false;
    static std::optional<bool> QuestOrderStatus() { return questData ? std::optional(IsSuccess) : std::nullopt; }
    static void ResetQuestOrderStatus();
    void SyncOrderQuestResponse(std::uint32_t questCode, bool success);
    bool nextFlag = false; // the server has answered

    void Request(DramaRequest request);
    void OnTouch();
    void OnClickSkip() { IsSkip = IsSkip || isDramaMode; }
    void OnClickAuto();
    void OnClickHistory();
    void OnBackButtonEvent() {}

    void SetActiveUI(bool show);
    void SwitchColliderObject(bool show);
    void HideCharacters();
    void OpenDescription(int id);
    void CloseDescription();
    Routine WaitFadeAndTap();
    bool isDark = false; // it has covered the screen and means to uncover it

    std::int32_t PlayingCode = 0, PlayingIndex = 0;
    std::uint32_t optionValue = 0;
    bool IsTouch = false, IsSkip = false, IsPause = false;

    // What the commands of a row leave for its end.

    std::optional<std::int32_t> AnalysisChainIndex; // the branch to go on with
    /// Takes the place of the row's earlier one, which then never runs.
    void SetAnalysisCoroutine(Routine routine) { analysisCoroutine = std::move(routine); }
    struct OutsideAnalysisCoroutinInfo {
        bool IsFinish = false;
    };
    void SetAnalysisCoroutineFromOutside(std::shared_ptr<const OutsideAnalysisCoroutinInfo> info);
    /// Pauses until the routine has ended or failed.
    void PauseFor(Routine routine) { StartRoutine(Paused(std::move(routine), false)); }
    /// The same for one that shows a window, to which the drama gives way.
    void PauseBehind(Routine routine) { StartRoutine(Paused(std::move(routine), true)); }

    // The stage, which the commands work on.

    Field<Ref<UISprite>> filterSprite{"filterSprite"};
    Field<Ref<AnimationPlayer>> environmentAnimation{"environmentAnimation"}, flashAnimation{"flashAnimation"},
        flashBackAnimation{"flashBackAnimation"};
    Field<Ref<SceneObject>> oldTaleObject{"oldTaleObject"}, headlineObject{"headlineObject"};
    Field<Ref<UILabel>> headlineLabel{"headlineLabel"};
    Field<Ref<UIDramaTalkBalloon>> talkBalloon{"talkBalloon"};
    /// One of the three, if it plays or with force.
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
    std::vector<std::function<void()>> cutShort; // the results of those that were
    std::function<bool(std::string_view, UIDrama&)> onAnalysisProcess;
    Ref<DramaCast> cast;
    Ref<UIDramaDescription> dramaDescription;
    Row<DramaData> prevCharaDrama; // the last that a skip has passed over
    // A drama of another group takes the place of the lines that the backlog still shows.
    std::vector<std::shared_ptr<const YondelDatabase>> rowSources;
    Routine analysisCoroutine;
    Running rowLoop, command, closeWait;
    int playUniqueID = 0; // a command or a callback may begin another drama from within the row loop
    int playingVoice = 0;
    float autoWaitTimer = 0;
};

void RegisterDrama();

} // namespace yondel
