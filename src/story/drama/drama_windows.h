#pragma once
#include "story/drama/drama_text.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/window_base.h"

// Windows above a drama: questions, backlog and documents.
namespace yondel {

class UIRemainingTime;

class UIDramaQuestionListItem final : public YondelBehaviour {
public:
    void Set(const DramaChoice& choice, std::function<void()> onChosen);
    void OnClick() { SafeInvoke(onSelected); }

private:
    Field<Ref<UILabel>> textLabel{"textLabel"};
    Handlers<&UIDramaQuestionListItem::OnClick> handlers;
    std::function<void()> onSelected;
};

class UIDramaQuestionList final : public YondelBehaviour {
public:
    /// `onSelected` receives the branch that the player chooses. Returns false, without opening, if there is no branch.
    bool Open(const DramaData& row, std::vector<DramaChoice> questions, std::function<void(std::int32_t)> onSelected);
    void Close();

private:
    void ShowHeading(std::uint64_t speaker, const std::string& heading);
    void UpdateEventRemainingTime(std::int64_t endSeconds);

    Field<Template<UIDramaQuestionListItem>> itemTemplate{"itemTemplate"};
    Field<Ref<UITable>> lineUp{"lineUp"};
    Field<Ref<UIScrollView>> scrollView{"scrollView"};
    Field<Ref<UIIcon>> characterIcon{"characterIcon"};
    Field<Ref<UILabel>> questionLabel{"questionLabel"}, centerQuestionLabel{"centerQuestionLabel"};
    Field<Ref<SceneObject>> eventRemainingTimeRoot{"eventRemainingTimeRoot"};
    Field<Ref<UIRemainingTime>> eventRemainingTime{"eventRemainingTime"};
    CellList<UIDramaQuestionListItem> items;
};

class UIDramaHistoryItem final : public YondelBehaviour {
public:
    void Set(Row<DramaData> row);

private:
    Field<Ref<UILabel>> nameLabel{"nameLabel"}, textLabel{"textLabel"};
};

/// The backlog: all lines that characters have spoken so far, newest first.
class UIDramaHistory final : public WindowBase {
public:
    /// Ignores narration. Also adds the line to the chat log.
    void Add(Row<DramaData> row);
    void Clear() { playList.clear(); }
    void Open() override;
    void OnClickClose() { Close(); }

private:
    Field<Template<UIDramaHistoryItem>> itemTemplate{"itemTemplate"};
    Field<Ref<UITable>> lineup{"lineup"};
    Field<Ref<UIScrollView>> scrollView{"scrollView"};
    Handlers<&UIDramaHistory::OnClickClose> handlers;
    std::vector<Row<DramaData>> playList;
    CellList<UIDramaHistoryItem> items;
};

/// Shows a document. Each document is a template in the game's content.
class UIDramaDescription final : public WindowBase {
public:
    void Open() override;
    void OnClickClose() { Close(); }

private:
    Handlers<&UIDramaDescription::OnClickClose> handlers;
};

} // namespace yondel
