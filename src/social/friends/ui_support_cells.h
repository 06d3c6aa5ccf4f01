#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "protocol/structs_forward.h"
#include "ui/forward.h"

#include "engine/date_time.h"

namespace yondel {

struct FeedSupportInfo;

/// Help that the player has received from one person.
struct SupportResultInfo {
    explicit SupportResultInfo(const support_history_struct& record);
    std::uint32_t AccountId, Level;
    std::string Name;
    std::uint32_t HelpTime; // seconds that the help has saved
    std::uint32_t SupportType, GroupType;
    DateTime helpDate;
    std::uint64_t leaderCode;
    std::uint32_t leaderGender;
    Row<CharacterData> LeaderCharacterData() const;
};

/// Base of the cells in the support windows.
class UISupportCellBase : public YondelBehaviour {
protected:
    enum class Task { None, Yondel, Equipment, Training };
    void Show(Row<CharacterData> leader, std::uint32_t level, const std::string& name, const std::string& description,
        Task task, DateTime time);

private:
    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<UILabel>> nameLabel{"nameLabel"}, descriptionLabel{"descriptionLabel"}, timeLabel{"timeLabel"};
    Field<Ref<UISprite>> typeIcon{"typeIcon"};
    Field<std::string> strengthYondelImageName{"strengthYondelImageName"},
        equipProductImageName{"equipProductImageName"}, educateCharacterImageName{"educateCharacterImageName"};
};

/// A person who asks for help.
class UISupportCell : public UISupportCellBase {
public:
    /// `Person` is GuildMemberInfo or FriendInfo.
    template <class Person> void Setup(const Person& person, const FeedSupportInfo& feed);

private:
    Field<Ref<UILabel>> guildPointGetNum{"guildPointGetNum"};
};

class UISupportResultCell : public UISupportCellBase {
public:
    void Setup(const SupportResultInfo& info);
};

} // namespace yondel
