// Boost.JSON comes as headers; its own sources are compiled here, once.
#include <boost/json/src.hpp>
