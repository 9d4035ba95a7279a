/*
 * Passes the frame's time to registered objects that are no components. The list holds bare
 * pointers, so the destructor of IUpdate takes its object out.
 */
#include "spare/tools/update_mgr.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/process_state.h"
#include "engine/scene/register.h"

namespace client {

REGISTER(UpdateMgr)

namespace {

struct Program {
    bool isQuit = false;
};
ProcessState<Program> program;

}  // namespace

IUpdate::~IUpdate() {
    // Instance() and not Get(), which could create a manager just for this removal.
    if (auto* manager = UpdateMgr::Instance()) manager->RemoveBehaviour(*this);
}

UpdateMgr* UpdateMgr::Get() {
    if (program->isQuit) return nullptr;
    if (!Instance()) SceneObject::Make("(Singleton)UpdateMgr").Add<UpdateMgr>();
    return Instance();
}

void UpdateMgr::AddBehaviour(IUpdate& behaviour) {
    if (std::ranges::count(behaviourList, &behaviour) == 0) behaviourList.push_back(&behaviour);
}

void UpdateMgr::RemoveBehaviour(IUpdate& behaviour) {
    std::erase(behaviourList, &behaviour);
}

void UpdateMgr::Update() {
    const float deltaTime = Clock::Delta();
    // An index, since OnUpdate may add a behaviour and so move the vector's storage.
    for (size_t i = 0; i < behaviourList.size(); ++i) behaviourList[i]->OnUpdate(deltaTime);
}

void UpdateMgr::Quit() {
    program->isQuit = true;
}

}  // namespace client
