#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/base/ref.h"
#include "engine/task/task.h"

namespace client {

using namespace engine;

class BeastData;

/// A creature's model that was loaded ahead of time, and is held until a view takes it over or nobody wants it.
struct PreparedBeastSkeletonGraphic {
    virtual ~PreparedBeastSkeletonGraphic() = default;
    /// Gives back what no view took over; more than once does nothing.
    virtual void Dispose() = 0;
};

/// How a model on a screen comes up.
struct ModelStart {
    bool isAutoPlayIdle = true;  ///< else it waits for a clip
    bool isActive = true;
};

/// What shows a creature's model on a screen. A call that a newer one overtakes ends as cancelled.
struct IBeastModelView {
    using BeastPtr = std::shared_ptr<const BeastData>;
    using PreparedPtr = std::shared_ptr<PreparedBeastSkeletonGraphic>;
    using IsCurrent = std::function<bool()>;

    /// Loads it without showing it.
    virtual Task<PreparedPtr> PrepareSkeletonGraphic(BeastPtr beast, IsCurrent isCurrent) = 0;
    virtual Task<> ApplyPreparedSkeletonGraphic(PreparedPtr prepared, ModelStart start, IsCurrent isCurrent) = 0;
    /// Loads and shows it.
    virtual Task<> SetSkeletonGraphic(BeastPtr beast, ModelStart start, IsCurrent isCurrent) = 0;
    /// Whether that was possible.
    virtual bool SetSkeletonGraphicVisible(bool visible) = 0;

 protected:
    ~IBeastModelView() = default;
};

/// Swaps the creature on a screen while its content fades. Lines in the log begin with the given context.
struct SpineGraphicTransition {
    using View = Ref<IBeastModelView>;
    using BeastPtr = IBeastModelView::BeastPtr;
    using PreparedPtr = IBeastModelView::PreparedPtr;
    using IsCurrent = IBeastModelView::IsCurrent;

    /// Null when something is missing or another swap has overtaken this one.
    static Task<PreparedPtr> PrepareBeastAsync(View modelView, BeastPtr beast, std::string logContext,
                                               IsCurrent isCurrent = {});
    /// Shows the prepared model, or loads it now. True when it is there and still wanted.
    static Task<bool> ApplyPreparedBeastAsync(View modelView, BeastPtr beast, PreparedPtr prepared,
                                              std::string logContext, IsCurrent isCurrent = {});
    static bool SetSkeletonGraphicVisible(const View& modelView, bool visible, std::string_view logContext);
};

}  // namespace client
