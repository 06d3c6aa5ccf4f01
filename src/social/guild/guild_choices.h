#pragma once
#include "core/yondel_behaviour.h"
#include "social/guild/guild_records.h"
#include "ui/forward.h"

#include <optional>

namespace yondel {

/// One of a guild's settings: buttons for its values, one of which is chosen.
class GuildChoices : public YondelBehaviour {
public:
    /// `offersAny` adds a last button for "no condition", and chooses it. Otherwise the first button is chosen.
    void Offer(GuildSettingInfo::Choices newChoices, bool offersAny = false);
    /// A value that isn't offered chooses the same default as Offer.
    void Select(std::optional<std::uint32_t> value);
    std::optional<std::uint32_t> Selected() const;
    void SetLocked(bool isLocked);
    void OnClickChoice(int index);

private:
    Field<std::vector<Ref<UIButton>>> buttons{"choiceButtons"};
    Field<std::vector<Ref<UILabel>>> labels{"choiceLabels"};
    Field<std::vector<Ref<SceneObject>>> marks{"choiceMarks"};
    Handlers<&GuildChoices::OnClickChoice> handlers;
    GuildSettingInfo::Choices choices;
    std::size_t chosen = 0, fallback = 0;
};

/// Mixin for forms that show a guild's settings: one group of buttons for each of the four fields below.
class GuildConditionsForm {
protected:
    GuildConditionsForm();
    std::array<GuildChoices*, 4> Groups() const { return {&*permit, &*style, &*infoLevel, &*needLevel}; }
    void OfferConditions(bool offersAny);

    Field<Ref<GuildChoices>> permit{"permitChoices"}, style{"styleChoices"}, infoLevel{"infoLevelChoices"},
        needLevel{"needLevelChoices"};
};

} // namespace yondel
