/*
 * Keeps locators by name, each holding one service per class, which is made at the first request
 * and kept until it is released. Making and releasing run under one shared mutex.
 */
#include "core/service.h"

#include <cxxabi.h>

#include <map>

#include "core/colorize.h"
#include "engine/base/process_state.h"

namespace client {
namespace {

ProcessState<std::map<std::string, ServiceLocator>> instances;

// One lock for all locators. Its holder may enter again: services request others while they are made.
std::recursive_mutex mutex;

}  // namespace

std::string ClassName(const std::type_info& type) {
    // The demangled name is allocated with malloc, hence the deleter; if demangling fails the raw
    // type name is used.
    const std::unique_ptr<char, decltype(&std::free)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                           &std::free);
    return name ? name.get() : type.name();
}

IService& ServiceLocator::GetOrCreate(const std::type_info& type, std::unique_ptr<IService> (*create)()) {
    std::lock_guard lock(mutex);
    if (const auto found = services.find(type); found != services.end()) return *found->second;
    LogIn(Colorize::Orange, "[此 services 不存在,動態建立] {}", ClassName(type));
    // Stored after Initialize returns, so one that throws leaves no entry. Services must therefore
    // not request each other in a circle while they are made.
    auto service = create();
    service->Initialize();
    return *services.emplace(type, std::move(service)).first->second;
}

bool ServiceLocator::Release(std::type_index type) {
    std::lock_guard lock(mutex);
    // Leaves the map before its Release runs, and is destroyed when this function ends.
    const auto service = services.extract(type);
    if (service.empty()) return false;
    service.mapped()->Release();
    return true;
}

ServiceLocator& ServiceInstance::GetInstance(const std::string& name) {
    std::lock_guard lock(mutex);
    return (*instances)[name];
}

}  // namespace client
