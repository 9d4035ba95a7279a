#pragma once

#include <string>

#include "app/settings/web_url.h"
#include "engine/task/cancellation.h"
#include "engine/task/task.h"

namespace client {

/// Shows a page that explains something, by its address, once the player sees what it is about: no curtain and no film
/// is in the way. Pages come one after the other: each waits until the one before is closed. False when it could not be
/// shown.
engine::Task<bool> ShowHelpPage(std::string address, engine::CancelToken token = {});

/// Shows a page that explains something, and goes on when the player has closed it; it closes by itself when the token
/// says that he has left what it is about. If it is a film, and would come
/// over mobile data, he may read an illustrated page instead; None stands for the one that belongs to the film.
engine::Task<> ReadTutorialPage(WebUrlType film, WebUrlType illustrated, engine::CancelToken token);

/// Goes on when no such page is open or on its way.
engine::Task<> AllPagesRead(engine::CancelToken token);

}  // namespace client
