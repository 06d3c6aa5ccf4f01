/*
 * Loads three party settings into toggle groups and writes each choice back as soon as it is made.
 * Bind does both for each row, so there is no confirm step. Boolean settings use group value 1 for
 * true and 0 for false.
 */
#include "social/party/tabs/ui_field_party_part_option.h"

#include "core/settings/game_config.h"
#include "menus/options/option_widgets.h"
#include "social/party/field_party_model.h"
#include "ui/widgets.h"

namespace yondel {

UIFieldPartyPartOption::UIFieldPartyPartOption() = default;

void UIFieldPartyPartOption::OnAppear()
{
    Bind(*autoAnouce, FieldPartyModel::GetPartyAnounceTimeSetting(), FieldPartyModel::SetPartyAnounceTimeSetting);
    Bind(*neverRecvPTInvite, Config::GetGameConfig().IsNeverRecvPTInvite ? 1 : 0,
        [](int value) { Config::GetGameConfig().IsNeverRecvPTInvite = value == 1; });
    Bind(*autoJoinBattle, Config::GetGameConfig().IsAutoPartyBattleJoin ? 1 : 0,
        [](int value) { Config::GetGameConfig().IsAutoPartyBattleJoin = value == 1; });
}

void UIFieldPartyPartOption::Bind(UIOptionSettingToggleGroup& group, int value, std::function<void(int)> onValueChanged)
{
    // Set before the listeners are added, so that loading a value doesn't write it back.
    group.SetValue(value);
    for (const auto& toggle : group.toggles) {
        toggle->onChange.Add(WhileHearing(), [toggle, onValueChanged] {
            // A switch from 0 to 1 changes two toggles. Only the one now on may report, or the old
            // value could be stored last.
            if (toggle->Value()) onValueChanged(toggle->GroupValue);
        });
    }
}

} // namespace yondel
