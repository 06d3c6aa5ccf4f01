/*
 * Keeps the status and progress of each achievement in `entities`, built from the master table and
 * updated by the replies to its requests. InitializeData creates the entities, then sets up the
 * listeners, then sends the requests. The reply handlers store what they learn through
 * UpdateStatus and UpdateProgress, and most then call UpdateEntity, which marks the running
 * achievement of each chain and starts a countdown. Refresh, driven by the field scene, counts
 * that down to report completed achievements to the device's games service, and repeats the
 * requests at intervals.
 */
#include "menus/achievements/achievement_model.h"

#include "boot/common_dialog_template.h"
#include "core/platform/device_services.h"
#include "engine/json_record.h"
#include "engine/object_template.h"
#include "field/field_scene.h"
#include "masterdata/helpers/mob_table_helper.h"
#include "protocol/field.h"
#include "protocol/quests.h"
#include "resources/resource_store.h"
#include <set>

namespace yondel {

namespace {

using Status = AchievementModel::AchievementItemStatus;
using Tab = AchievementModel::TabCategory;

Row<AchievementTable> RowOf(std::uint32_t code) { return DatabaseAsset::GetInstance().GetAchievementData(code); }

/// Which achievements the device's games service knows, and by which key.
struct PlayGameAchievements {
    struct AchievementContent {
        std::uint32_t unlockingPoint = 0;
        std::string key;
        void Fields(auto& f) { f("unlockingPoint", unlockingPoint), f("key", key); }
    };
    struct AchievementContainer {
        std::uint32_t index = 0; // as in AchievementTable's `index_1`
        std::vector<AchievementContent> contents;
        void Fields(auto& f) { f("index", index), f("contents", contents); }
    };
    std::vector<AchievementContainer> AchievementList;
    void Fields(auto& f) { f("AchievementList", AchievementList); }

    static PlayGameAchievements Load()
    {
        const auto file = ResourceStore::Instance().LoadResource<TextAsset>("Settings/Achievements.assets");
        // Without the file the list is empty, so no achievement is reported.
        return file ? FromJson<PlayGameAchievements>(Json::Parse(file->text, "achievements")) : PlayGameAchievements{};
    }
};

} // namespace

void AchievementModel::InitializeData()
{
    entities.clear();
    // Creates the entities for the codes in the master table; UpdateStatus and UpdateProgress
    // later ignore other codes.
    for (const auto& [code, row] : Master().AchievementTable) entities[code].Code = code;
    UpdateEntity();
    // Removed before they are set up, so that a repeated InitializeData does not leave two sets of
    // listeners.
    OnRemoveReceiver();
    OnSetupReceiver();
    RequestAll();
}

void AchievementModel::Listen()
{
    using Self = AchievementModel;
    Hear<A2C_area_initialize>([this](const auto&) { RequestAll(); });
    Hear<&Self::OnUnlockList, &Self::OnParam, &Self::OnReward, &Self::OnUnlock, &Self::OnUnReceiptCount>();
    // The timers in Refresh advance here only if a field scene exists at the time of this call.
    if (const auto& field = FieldScene::GetInstance())
        Hear(field->UpdateAction, [this] { Refresh(Scene::Current().time.delta); });
}

void AchievementModel::Refresh(float seconds)
{
    constexpr float RequestPerSecound = 300;
    // `nowTime` adds up the frame times; once it passes 300 seconds it starts again from 0 and the
    // counts and progress are requested anew.
    if ((nowTime += seconds) > RequestPerSecound) {
        nowTime = 0;
        RequestUnReceipt();
        RequestParam();
    }
    // An empty `untilReport` means that nothing is due. It is reset before the report, so one
    // countdown gives one report.
    if (untilReport && (*untilReport -= seconds) <= 0) {
        untilReport.reset();
        UnlockPlayServiceAchievement();
    }
}

std::vector<AchievementModel::Entity> AchievementModel::GetEntity(TabCategory category) const
{
    std::vector<Entity> listed;
    // Goes through the master table rather than `entities`, so the result has the table's order.
    // AllTab leaves out the BeatGuide rows, which are listed only when asked for by their own tab.
    for (const auto& [code, row] : Master().AchievementTable) {
        const Tab tab = Tab(row.tab_category);
        const auto entity = entities.find(code);
        if (entity != entities.end() && (category == Tab::AllTab ? tab != Tab::BeatGuide : tab == category))
            listed.push_back(entity->second);
    }
    return listed;
}

Status AchievementModel::ActiveStatus(std::uint32_t code) const
{
    const auto entity = entities.find(code);
    return entity == entities.end() ? Status::None : entity->second.Status;
}

bool AchievementModel::IsCompletedAchievement(std::uint32_t index, std::uint32_t value) const
{
    const Status status = ActiveStatus(DatabaseAsset::GetInstance().GetAchievementCode(index, value));
    // Completed means that the goal was reached, whether the reward is still waiting or was
    // already received. An unknown code has status None and counts as not completed.
    return status == Status::UnReceipt || status == Status::Receipt;
}

void AchievementModel::UpdateStatus(std::uint32_t code, Status status)
{
    const auto row = RowOf(code);
    const bool hasTab =
        row && (row->tab_category <= std::uint32_t(Tab::BeatGuide) || Tab(row->tab_category) == Tab::AllTab);
    // Without the check, the index operator would add an entity for a code that InitializeData did
    // not create.
    if (hasTab && entities.contains(code)) entities[code].Status = status;
}

void AchievementModel::UpdateProgress(std::uint32_t code, std::int64_t progress)
{
    if (entities.contains(code)) entities[code].Progress = progress;
}

void AchievementModel::UpdateEntity()
{
    // A chain is the rows with the same tab_category and inner_category. Its first row in table
    // order that is not completed becomes Running: with 11 received and 12 and 13 open, 12 runs
    // and 13 keeps its status. So the table must list a chain in the order it is to be played.
    std::set<std::pair<std::uint32_t, std::uint32_t>> runningChains;
    for (const auto& [code, row] : Master().AchievementTable) {
        const Status status = ActiveStatus(code);
        if (row.tab_category > std::uint32_t(Tab::BeatGuide) || status == Status::UnReceipt ||
            status == Status::Receipt)
            continue;
        // emplace reports success just for the first open row of a chain, so later ones are passed
        // over.
        if (runningChains.emplace(row.tab_category, row.inner_category).second) UpdateStatus(code, Status::Running);
    }
    untilReport = 5.0f; // so that a run of changes is reported once
}

void AchievementModel::UpdateUnReceiptBadgePoints(std::uint32_t count)
{
    UnReceiptBadgeCount = count;
    // Raised after the count is stored, so that listeners read the new value.
    FinishCountupUnReceipt();
}

void AchievementModel::UnlockLowEntity(std::uint32_t targetCode)
{
    const auto target = RowOf(targetCode);
    if (!target) return;
    for (const auto& [code, row] : Master().AchievementTable) {
        // Takes the rows of the target's chain with a lower code, and treats them as finished and
        // rewarded. For target 13 in a chain of 11, 12 and 13, these are 11 and 12; the target
        // itself stays as it is.
        if (code >= targetCode || row.tab_category != target->tab_category ||
            row.inner_category != target->inner_category)
            continue;
        UpdateProgress(code, row.index_1_value);
        UpdateStatus(code, Status::Receipt);
    }
}

void AchievementModel::RequestUnReceipt() { Sender().Send(C2A_request_unreceipt_achievement_count_list{}); }
void AchievementModel::RequestUnlockCategory() { Sender().Send(C2A_request_unlock_achievement_list{}); }
void AchievementModel::RequestReward(std::uint32_t code)
{
    Sender().Send(C2A_request_achievement_reward{.code = code});
}

void AchievementModel::RequestParam()
{
    C2A_request_achievement_param request;
    // AllTab excludes BeatGuide, so no progress is requested for those achievements.
    for (const Entity& entity : GetEntity(Tab::AllTab)) request.codes.push_back(entity.Code);
    Sender().Send(request);
}

void AchievementModel::RequestAll()
{
    RequestUnReceipt();
    RequestUnlockCategory();
    RequestParam();
}

void AchievementModel::OnUnlockList(const A2C_response_unlock_achievement_list& reply)
{
    // A receipt time outranks an unlock time: with both set the status is Receipt, with only the
    // unlock time UnReceipt. An entry with neither is left alone.
    for (const achievement_struct& one : reply.achievements)
        if (one.receipt_at != 0 || one.unlocked_at != 0)
            UpdateStatus(one.code, one.receipt_at != 0 ? Status::Receipt : Status::UnReceipt);
    // Comes after the loop, because the choice of running rows depends on the statuses just
    // stored.
    UpdateEntity();
}

void AchievementModel::OnParam(const A2C_response_achievement_param& reply)
{
    for (const achievement_param_struct& one : reply.data) {
        UpdateProgress(one.code, one.param);
        // Reaching the goal makes the reward available, but an achievement already received must
        // not fall back to UnReceipt. For a code without a row the comparison uses an empty row,
        // and UpdateStatus then ignores the code.
        if (one.param >= OrEmpty(RowOf(one.code)).index_1_value && ActiveStatus(one.code) != Status::Receipt)
            UpdateStatus(one.code, Status::UnReceipt);
    }
    UpdateEntity();
    OnRcvParam();
}

void AchievementModel::OnReward(const A2C_response_achievement_reward& reply)
{
    if (reply.result == enum_result_state::success) {
        // UpdateEntity treats UnReceipt and Receipt alike, so this step does not change which row
        // of the chain is running.
        UpdateStatus(reply.code, Status::Receipt);
        return OnRcvReward();
    }
    // Raised for every refusal, before the cause is looked at. A full inventory then has its own
    // event, and other causes are shown in a dialog.
    OnRewardRefused(reply.code);
    if (reply.result == enum_result_state::error_inventory_limit_over) return OnRcvOverflowReward();
    CommonDialogTemplate::TellRefusal(reply.result);
}

void AchievementModel::OnUnlock(const A2C_unlock_achievement& notice)
{
    for (const achievement_struct& one : notice.achievements) {
        const auto row = RowOf(one.code);
        if (!row) {
            Log(LogKind::Warning, Format("unknown achievement {0}", one.code));
        } else if (Tab(row->tab_category) == Tab::BeatGuide) {
            // For a BeatGuide row, index_1 is the code of a monster, whose name goes into the
            // message; an unknown monster gives the name of an empty row.
            const auto monster = MobTableHelper::GetMobData(static_cast<std::uint32_t>(row->index_1));
            OnUnlockNotify(TextOf("DIC_ACHIVEMENT_UNLOCK_BEAT_FORMAT", OrEmpty(monster).name), Tab::BeatGuide);
        } else {
            OnUnlockNotify(TextOf("DIC_ACHIVEMENT_UNLOCK_FORMAT", row->description), Tab(row->tab_category));
        }
    }
    // The notice itself only raises messages. The new statuses arrive with the list requested
    // here, in OnUnlockList.
    if (!notice.achievements.empty()) RequestUnlockCategory();
    UpdateEntity();
}

void AchievementModel::OnUnReceiptCount(const A2C_response_unreceipt_achievement_count_list& reply)
{
    // The badge shows the count of the first category in the reply, or 0 when there is none.
    UpdateUnReceiptBadgePoints(reply.categorydetails.empty() ? 0 : reply.categorydetails.front().unreceipt);
}

void AchievementModel::UnlockPlayServiceAchievement() const
{
    PlayGamesService* service = PlayGamesService::GetInstance();
    if (!service || !service->IsSupported()) return;
    std::vector<std::string> keys;
    const PlayGameAchievements known = PlayGameAchievements::Load();
    for (const auto& counter : known.AchievementList)
        for (const auto& content : counter.contents)
            if (IsCompletedAchievement(counter.index, content.unlockingPoint)) keys.push_back(content.key);
    service->UnlockAchievements(keys);
}

} // namespace yondel
