#pragma once

#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <typeindex>
#include <unordered_map>

#include "engine/task/task.h"

namespace client {

using namespace engine;

class IService {
 public:
    virtual ~IService() = default;
    virtual void Initialize() = 0;
    virtual void Release() = 0;
};

/// "client::FightManager", for logs.
std::string ClassName(const std::type_info& type);

/// Base of the long-lived objects that the whole client shares, one per class.
class ServiceBase : public IService, public ProcessWide {
 public:
    void Initialize() override {}
    void Release() override {}
};

/// Creates services on first request and keeps them. A constructor or Initialize may request other services.
class ServiceLocator {
 public:
    template <class T>
    T& GetService() {
        return static_cast<T&>(GetOrCreate(typeid(T), [] { return std::unique_ptr<IService>(new T); }));
    }
    template <class T>
    bool HasService() const {
        return services.contains(typeid(T));
    }
    /// False when there was none.
    template <class T>
    bool ReleaseService() {
        return Release(typeid(T));
    }

 private:
    IService& GetOrCreate(const std::type_info& type, std::unique_ptr<IService> (*create)());
    bool Release(std::type_index type);

    std::unordered_map<std::type_index, std::unique_ptr<IService>> services;
};

/// The locators by name; the program uses the default one.
class ServiceInstance {
 public:
    static ServiceLocator& Default() { return GetInstance("Default"); }
    static ServiceLocator& GetInstance(const std::string& name);
};

}  // namespace client
