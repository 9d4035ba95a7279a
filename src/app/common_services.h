#pragma once

#include "core/common_services.h"  // moved
