/*
 * Loads a creature's model ahead of time and puts it on a view later, turning cancellation into
 * null or false so that callers need not catch it. What the first step returns belongs in the
 * second, which disposes of it however it ends; given null there, it loads the model from the
 * creature's data instead.
 */
#include "ui/framework/spine_graphic_transition.h"

#include "engine/base/log.h"
#include "engine/base/scope_exit.h"
#include "engine/task/cancellation.h"

namespace client {

Task<SpineGraphicTransition::PreparedPtr> SpineGraphicTransition::PrepareBeastAsync(View modelView, BeastPtr beast,
                                                                                    std::string logContext,
                                                                                    IsCurrent isCurrent) {
    if (!modelView || !beast) {
        Log::Error("{} 缺少{}，無法預載幻獸模型。", logContext, modelView ? "幻獸資料" : " SpineMD");
        co_return nullptr;
    }
    try {
        co_return co_await modelView.Get()->PrepareSkeletonGraphic(std::move(beast), std::move(isCurrent));
    } catch (const OperationCancelled&) {
        co_return nullptr;
    }
}

Task<bool> SpineGraphicTransition::ApplyPreparedBeastAsync(View modelView, BeastPtr beast, PreparedPtr prepared,
                                                           std::string logContext, IsCurrent isCurrent) {
    // Set up before the first check, so that a prepared model is given back even when the view is
    // gone. After a takeover, Dispose finds nothing left to give back.
    const ScopeExit giveBack([&] {
        if (prepared) prepared->Dispose();
    });
    const auto isWanted = [&] { return modelView && (!isCurrent || isCurrent()); };
    if (!isWanted()) co_return false;
    if (!prepared && !beast) {
        Log::Error("{} 缺少幻獸資料，無法套用模型。", logContext);
        co_return false;
    }
    try {
        if (prepared)
            co_await modelView.Get()->ApplyPreparedSkeletonGraphic(prepared, {}, isCurrent);
        else
            co_await modelView.Get()->SetSkeletonGraphic(std::move(beast), {}, isCurrent);
    } catch (const OperationCancelled&) {
        co_return false;
    }
    // Asked anew, since the view may have gone or a newer swap begun during the load.
    co_return isWanted();
}

bool SpineGraphicTransition::SetSkeletonGraphicVisible(const View& modelView, bool visible,
                                                       std::string_view logContext) {
    if (modelView) return modelView.Get()->SetSkeletonGraphicVisible(visible);
    Log::Error("{} 缺少 SpineMD，無法切換幻獸 Spine 顯示狀態。", logContext);
    return false;
}

}  // namespace client
