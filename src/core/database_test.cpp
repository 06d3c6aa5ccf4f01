/*
 * Checks how models, managers and callbacks behave when they are removed while something still
 * refers to them. The models cover both ways of a reset: one is disposed of and replaced, the
 * other is kept and cleared.
 */
#include "core/common.h"

#include "engine/event.h"
#include "engine/main_queue.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

class MailModel : public Model {
public:
    static MailModel& Get() { return GetModel<MailModel>(); }
    void OnMail() { ++mails; }
    // Fails on purpose, to show that ResetModelAll drops the model regardless.
    void Dispose() override { throw Error(ErrorKind::Format, "broken"); }
    int mails = 0;
};

class AccountModel : public Model {
public:
    static AccountModel& Get() { return GetModel<AccountModel>("Account"); }
    bool IsResetOnDelete() const override { return false; }
    void Reset() override { name.clear(); }
    std::string name;
};

TEST(Database, ResetModelAllDestroysOrClearsEachModel)
{
    Event<> mail;
    MailModel& model = MailModel::Get();
    mail.Add<&MailModel::OnMail>(model);
    const Ref<MailModel> ref(&model);
    AccountModel& account = AccountModel::Get();
    account.name = "Bob";
    EXPECT_EQ(&GetModel<MailModel>("MailModel"), &model);
    // The key exists but belongs to another type, which has to raise an error instead of a wrong
    // cast.
    EXPECT_THROW(GetModel<AccountModel>("MailModel"), Error);

    Database::GetInstance().ResetModelAll();
    mail();
    EXPECT_EQ(model.mails, 0) << "dropped although Dispose failed; destroyed later, since its code may be running";
    EXPECT_FALSE(ref);
    EXPECT_EQ(&AccountModel::Get(), &account);
    EXPECT_EQ(account.name, "");
    // Runs the posted destruction. After this `model` dangles, so the last check asks Get for a
    // new one.
    RunPosted();
    mail();
    EXPECT_EQ(MailModel::Get().mails, 0);
}

class FieldManager : public ManagerBase<FieldManager> {
public:
    void FinalizeManager() { RemoveInstance(); }
};

TEST(ManagerBase, GetInstanceReturnsNoneAfterTheManagerIsDestroyed)
{
    EXPECT_THROW(FieldManager::GetInstance()->FinalizeManager(), Error);
    {
        FieldManager manager;
        FieldManager::SetInstance(manager);
        EXPECT_EQ(FieldManager::GetInstance(), &manager);
    }
    EXPECT_FALSE(FieldManager::GetInstance()) << "destroyed without having been finalized";
}

TEST(SafeInvoke, LetsARunningCallbackClearItself)
{
    std::function<void(int)> callback;
    // An empty callback is skipped.
    SafeInvoke(callback, 1);
    int heard = 0;
    // The long string lives in the callable itself. It is read after the callback has cleared
    // itself, so SafeInvoke must keep the callable alive until it returns: 2 + 100 = 102.
    callback = [&callback, &heard, big = std::string(100, 'x')](int value) {
        callback = nullptr;
        heard = value + static_cast<int>(big.size());
    };
    SafeInvoke(callback, 2);
    EXPECT_EQ(heard, 102);
}

} // namespace
} // namespace yondel
