#pragma once
#include "social/party/field_party_info.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/ui_view.h"

namespace yondel {

/// A party in the search results.
class UIFieldPartyCell final : public YondelBehaviour {
public:
    using Party = std::shared_ptr<const FieldPartyInfo>;
    void SetupCell(const Party& party, std::function<void(const Party&)> wantJoin);
    void OnClickJoin();
    void OnClickDetail();

private:
    Field<Ref<UIItemDataIcon>> characterIcon{"characterIcon"};
    Field<Ref<UILabel>> characterNameLabel{"characterNameLabel"}, characterLevelLabel{"characterLevelLabel"},
        partyNameLabel{"partyNameLabel"}, guildLabel{"guildLabel"}, areaInfoLabel{"areaInfoLabel"},
        purposeLabel{"purposeLabel"}, createTimeLabel{"createTimeLabel"}, playerCountLabel{"playerCountLabel"};
    Field<Ref<SceneObject>> inviteOnlyRootObj{"inviteOnlyRootObj"};
    Field<Ref<UIButton>> joinButton{"joinButton"};
    Field<Color> inviteOnlyJoinBtnColor{"inviteOnlyJoinBtnColor", Color{0.5f, 0.5f, 0.5f, 1}};
    Handlers<&UIFieldPartyCell::OnClickJoin, &UIFieldPartyCell::OnClickDetail> handlers;
    Party partyInfo;
    std::function<void(const Party&)> ActionWantJoin;
};

/// The tab in which the player searches for parties with the chosen purposes.
class UIFieldPartyPartExplorer final : public UIView {
public:
    /// Starts a new search.
    void UpdateList();
    /// Shows the results of the last search, filtered by purpose.
    void UpdateListByFilter();

    void OnClickOpenFilter();
    void OnClickCloseFilter();
    void OnClickConfirmAndCloseFilter();
    /// `index` is that of one of the six purposes.
    void OnClickFilterButton(int index);
    /// Takes effect without a confirmation.
    void OnClickFilterAllorNoth();

private:
    void OnAppear() override;
    void ActionWantJoinResult(bool success);
    void ShowFilter();

    Field<Template<UIFieldPartyCell>> fieldpartyCellTemplate{"fieldpartyCellTemplate"};
    Field<Ref<UITable>> uITable{"uITable"};
    Field<Ref<SceneObject>> noPartyMessage{"noPartyMessage"}, filterRootObj{"filterRootObj"};
    Field<Ref<SceneObject>> filterEnableMark{"filterEnableMark"}, allPurposesMark{"allPurposesMark"};
    Field<std::vector<Ref<SceneObject>>> purposeMarks{"purposeMarks"};
    Field<std::vector<Ref<UILabel>>> purposeLabels{"purposeLabels"};
    using Part = UIFieldPartyPartExplorer;
    Handlers<&Part::UpdateList, &Part::OnClickOpenFilter, &Part::OnClickCloseFilter,
        &Part::OnClickConfirmAndCloseFilter, &Part::OnClickFilterButton, &Part::OnClickFilterAllorNoth>
        handlers;
    CellList<UIFieldPartyCell> cellList;
    std::vector<FieldPartyPurposeType> selectingTypeListTemp; // the selection before it is confirmed
};

} // namespace yondel
