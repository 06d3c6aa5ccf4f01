#pragma once
#include "engine/tracked.h"
#include "engine/type_name.h"

#include <memory>
#include <string_view>

// The game's own code is in namespace `yondel`, where the names of the engine, the protocol and the master data need no
// prefix.
namespace engine {
}
namespace protocol {
}
namespace masterdata {
}
namespace yondel {
using namespace engine;
using namespace protocol;
using namespace masterdata;

/// State that the servers' messages fill. It is created on first use and ends when the player returns to the title:
///     class MailModel : public Model {
///     public:
///         static MailModel& Get() { return GetModel<MailModel>(); }
class Model : public Tracked {
public:
    Model() = default;
    Model(const Model&) = delete;
    virtual ~Model() = default;
    /// False for the few models that outlive the return to the title; those are emptied by Reset instead.
    virtual bool IsResetOnDelete() const { return true; }
    virtual void Reset() {}
    /// The model is being dropped. Its subscriptions end by themselves.
    virtual void Dispose() {}

private:
    friend class Database;
    /// References to the model are empty from now on, though its own code may still be running.
    virtual void OnDropped() {}
};

/// A service that is created on first use and never released.
template <class T> class SingletonClass {
public:
    static T& GetInstance()
    {
        static T& instance = *new T;
        return instance;
    }
};

/// Holds the registered models.
class Database : public SingletonClass<Database> {
public:
    Database();
    /// The model of this key, created when there is none. Don't keep the reference: a return to the title replaces it.
    template <class T> T& GetModel(std::string_view key = TypeName<T>())
    {
        Model* model = Find(key);
        if (!model) model = &Add(key, std::make_unique<T>());
        if (T* found = dynamic_cast<T*>(model)) return *found;
        throw Error(ErrorKind::WrongType, "model " + std::string(key) + " is not a " + std::string(TypeName<T>()));
    }
    /// Returns the model of this key, which must exist.
    Model& GetModel(std::string_view key);
    void DeleteModel(std::string_view key);
    void DeleteModelAll();
    /// Called whenever the title scene starts.
    void ResetModelAll();

private:
    Model* Find(std::string_view key) const;
    Model& Add(std::string_view key, std::unique_ptr<Model> model);
    void Drop(std::string_view key);
    struct Models;
    Models& models; // never released
};

/// Like Database::GetModel, but remembers the last model and so is quick enough for every frame.
template <class T> T& GetModel(std::string_view key = TypeName<T>())
{
    static Ref<T> last;
    static std::string lastKey;
    if (!last || lastKey != key) {
        last = &Database::GetInstance().GetModel<T>(key);
        lastKey = key;
    }
    return *last;
}

/// Base of a manager, which runs one part of the game. The scene that needs the manager owns it; this class only gives
/// access to the current one:
///     if (const auto& field = FieldManager::GetInstance()) field->...
template <class T> class ManagerBase : public Tracked {
public:
    ManagerBase() = default;
    ManagerBase(const ManagerBase&) = delete;
    static const Ref<T>& GetInstance() { return instance; }
    static void SetInstance(T& manager) { instance = &manager; }

protected:
    ~ManagerBase() = default;
    static void RemoveInstance() { instance = nullptr; }

private:
    static inline Ref<T> instance;
};

/// Second base of a component that a scene has only once. A component registers itself when it is created; the first
/// one stays registered:
///     class SoundManager : public YondelBehaviour, public MonoInstance<SoundManager>
template <class T> class MonoInstance {
public:
    static const Ref<T>& GetInstance() { return instance; }
    static bool isValid() { return static_cast<bool>(instance); }

protected:
    ~MonoInstance() = default;
    static void SetInstance(T& component)
    {
        if (!instance) instance = &component;
    }
    static void RemoveInstance(T& component)
    {
        if (instance == &component) instance = nullptr;
    }

private:
    static inline Ref<T> instance;
};

/// Calls a callback that may be empty. The callback may replace itself during the call.
template <class Callback, class... Arguments> void SafeInvoke(Callback callback, Arguments&&... arguments)
{
    if (callback) callback(std::forward<Arguments>(arguments)...);
}

} // namespace yondel
